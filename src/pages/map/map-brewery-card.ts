/*
 * Shows one brewery as a row with two buttons below it. The row and the buttons each push a
 * different page and hand over the whole `brewery` object, so the card loads nothing itself.
 */
import { Component, Input, inject } from '@angular/core';
import { Tappable } from '../../components/controls/tappable';
import { BreweryItem } from '../../components/rows/brewery-item';
import type { Brewery } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { Icon } from '../../theme/icon';

/** A brewery's card under the map. */
@Component({
  selector: 'map-brewery-card',
  imports: [BreweryItem, Icon, Tappable],
  host: { class: 'card' },
  template: `
    <brewery-item
      qvTap
      [brewery]="brewery"
      [showLocation]="true"
      [showBreweryType]="true"
      [showRating]="true"
      (click)="stack.push('BreweryPage', { brewery })"
    />
    <div class="actions">
      <button type="button" class="tap" (click)="stack.push('BreweryBeerListPage', { brewery })">
        <qv-icon class="i22" name="bottle" />Beers
      </button>
      <button type="button" class="tap" (click)="stack.push('BreweryDetailPage', { brewery })">
        <qv-icon class="i22" name="info" />Details
      </button>
    </div>
  `,
})
export class MapBreweryCard {
  /**
   * `required` makes Angular's compiler reject a use without a brewery, which the template relies
   * on.
   */
  @Input({ required: true }) brewery!: Brewery;

  /**
   * Protected, not private, because the template calls `push` on it.
   */
  protected readonly stack = inject(PageStack);
}
