import { NgTemplateOutlet } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { CustomListItem } from '../../core/records';
import { BeerItem } from '../rows/beer-item';
import { BreweryItem } from '../rows/brewery-item';
import { MoreButton } from '../rows/more-button';
import { VenueItem } from '../rows/venue-item';

/** The row of an item of a list, whatever its kind. What it contains stands under the item's own text. */
@Component({
  selector: 'list-item-row',
  imports: [BeerItem, BreweryItem, MoreButton, NgTemplateOutlet, VenueItem],
  styles: ':host { display: block }',
  template: `
    @switch (item.item_type) {
      @case ('beer') {
        <beer-item [beer]="item.beer!" [hasHad]="showHad && item.beer!.has_had" [showAbvIbu]="false" rating="none" [showMore]="false">
          <ng-container slot="custom-content-subheader" [ngTemplateOutlet]="line" />
          <ng-container slot="custom-content-header" [ngTemplateOutlet]="button" />
        </beer-item>
      }
      @case ('venue') {
        <venue-item [venue]="item.venue!">
          <ng-container slot="custom-content-subheader" [ngTemplateOutlet]="line" />
          <ng-container slot="custom-content-header" [ngTemplateOutlet]="button" />
        </venue-item>
      }
      @case ('brewery') {
        <brewery-item [brewery]="item.brewery!" [showBreweryType]="true">
          <ng-container slot="custom-content-subheader" [ngTemplateOutlet]="line" />
          <ng-container slot="custom-content-header" [ngTemplateOutlet]="button" />
        </brewery-item>
      }
    }
    <ng-template #line><ng-content /></ng-template>
    <ng-template #button>
      @if (more.observed) {
        <more-button (open)="more.emit()" />
      }
    </ng-template>
  `,
})
export class ListItemRow {
  @Input({ required: true }) item!: Pick<CustomListItem, 'item_type' | 'beer' | 'brewery' | 'venue'>;
  /** Marks a beer that the user has had. */
  @Input() showHad = true;
  /** Listening to it shows the "more" button. */
  @Output() readonly more = new EventEmitter<void>();
}
