/*
 * Draws a venue from its input and flags, and holds no state of its own. The template asks
 * `formattedLocation` and `handleCategory` for their text whenever it is checked, so both only
 * read the venue. A press on the more button goes through `venueActions` to `ItemActions`,
 * together with a callback that pushes the venue's page.
 */
import { Component, Input, inject } from '@angular/core';
import type { Venue } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { venueAddressLine } from './address-line';
import { ItemActions } from './item-actions';
import { MoreArrow } from './more-arrow';
import { MoreButton } from './more-button';
import { RowPicture } from './row-picture';

/** The row of one venue. Taps and slots work as in `BeerItem`. */
@Component({
  selector: 'venue-item',
  imports: [MoreArrow, MoreButton, RowPicture],
  host: { class: 'row' },
  template: `
    @if (showImage) {
      <row-picture [src]="venue.venue_icon?.sm" placeholder="assets/icons/placeholder-venue.svg" />
    }
    <div class="body">
      <div class="top">
        <div class="t">
          <span class="name">
            {{ venue.venue_name }}
            @if (showVerifiedIndicator && venue.is_verified) {
              <img class="i i14" src="assets/icons/verified.png" alt="verified" />
            }
          </span>
          @if (showLocation) {
            <span class="s2">{{ formattedLocation() }}</span>
          }
          <span class="s2 cut">{{ handleCategory() }}</span>
          @if (checkClosed && venue.is_closed === 1) {
            <span class="s2 bad">Closed</span>
          }
          <ng-content select="[slot=custom-content-subheader]" />
        </div>
        @if (showMore) {
          <more-button (open)="venueActions()" />
        }
        <ng-content select="[slot=custom-content-header]" />
        @if (isDetailPush) {
          <more-arrow />
        }
      </div>
      <ng-content />
    </div>
  `,
})
export class VenueItem {
  private readonly actions = inject(ItemActions);
  private readonly stack = inject(PageStack);

  /**
   * The type leaves out `foursquare`, so a venue without that field can be passed too, and nothing
   * here may read it.
   */
  @Input({ required: true }) venue!: Omit<Venue, 'foursquare'>;
  @Input() showImage = true;
  @Input() showLocation = true;
  @Input() showVerifiedIndicator = true;
  /** The category line names all categories instead of the main one. */
  @Input() showAllCategories = false;
  /** Shows "Closed" for a closed venue. */
  @Input() checkClosed = false;
  @Input() showMore = false;
  /** A chevron at the end. */
  @Input() isDetailPush = false;

  protected formattedLocation(): string {
    return venueAddressLine(this.venue);
  }

  protected handleCategory(): string {
    // Without categories both branches below work on an empty list.
    const categories = this.venue.categories?.items ?? [];
    if (this.showAllCategories) {
      const names = categories.map(category => category.category_name).join(', ');
      // An empty join is returned as it is, so that no bare "Category: " appears. Two names, "Bar"
      // and "Brewery", give "Category: Bar, Brewery".
      return names && `Category: ${names}`;
    }
    // The first category flagged as primary wins, wherever it stands; if none is flagged, the
    // first in the list does.
    const main = categories.find(category => category.is_primary) ?? categories[0];
    // `primary_category` counts only when the list is empty, not when the chosen category lacks a
    // name.
    const name = main ? main.category_name : this.venue.primary_category;
    return name ? `Category: ${name}` : '';
  }

  protected venueActions(): void {
    const { venue } = this;
    const item = { item_id: venue.venue_id, item_type: 'venue' } as const;
    // The callback keeps the venue read above, so a row that is given another venue meanwhile
    // still opens the one that was pressed.
    void this.actions.offer(venue.venue_name, item, () => void this.stack.push('VenuePage', { venue }));
  }
}
