import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Venue } from '../../core/records';
import { Icon } from '../../theme/icon';
import { VenueItem } from '../rows/venue-item';

/** Suggests venues by name, and shows the chosen one. */
@Component({
  selector: 'venue-choice',
  imports: [Icon, VenueItem],
  template: `
    @if (selected) {
      <venue-item [venue]="selected">
        <button slot="custom-content-header" class="ib clear" [attr.aria-label]="removeLabel" (click)="clear.emit()">
          <qv-icon name="close" />
        </button>
      </venue-item>
    } @else {
      <div class="chips">
        @for (venue of venues; track $index) {
          <button class="chip tap" [attr.aria-label]="ariaLabel(venue)" (click)="choose.emit(venue)">{{ venue.venue_name }}</button>
        }
      </div>
    }
  `,
})
export class VenueChoice {
  @Input() venues?: Venue[];
  @Input() selected?: Venue;
  @Input() removeLabel = 'remove location';
  @Output() readonly choose = new EventEmitter<Venue>();
  @Output() readonly clear = new EventEmitter<void>();

  protected ariaLabel({ venue_name, location }: Venue): string {
    // Not every venue has a street.
    return `${venue_name} ${(typeof location === 'object' ? location.venue_address : location) ?? ''}`.trim();
  }
}
