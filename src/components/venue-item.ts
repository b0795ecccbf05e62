import { Component, Input } from '@angular/core';
import type { Venue } from '../core/records';

@Component({ selector: 'venue-item', host: { class: 'row' }, template: '{{ venue.venue_name }}<ng-content />' })
export class VenueItem {
  @Input({ required: true }) venue!: Venue;
  @Input() showImage = true;
  @Input() showLocation = true;
  @Input() showVerifiedIndicator = true;
  /** The category line names all categories instead of the main one. */
  @Input() showAllCategories = false;
  /** Says so when the venue has closed. */
  @Input() checkClosed = false;
  @Input() showMore = false;
  /** A chevron at the end. */
  @Input() isDetailPush = false;
}
