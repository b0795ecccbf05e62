/*
 * Lays out a badge's picture, distance and name, and adds the venue without its image when there
 * is one. The distance is cut to at most one decimal before the distance pipe gets it, so 2.34
 * becomes 2.3; a missing distance goes in as an empty string. Without encapsulation the styles
 * apply to the whole page, so each selector must keep its `nearby-badge` prefix.
 */
import { DecimalPipe } from '@angular/common';
import { Component, Input, ViewEncapsulation } from '@angular/core';
import type { Badge } from '../../core/records';
import { RowPicture } from '../rows/row-picture';
import { VenueItem } from '../rows/venue-item';
import { DistancePipe } from '../text/distance-pipe';

/** The row of a local badge that can be earned nearby, with the venue that holds it. The page handles the tap. */
@Component({
  selector: 'nearby-badge',
  imports: [DecimalPipe, DistancePipe, RowPicture, VenueItem],
  encapsulation: ViewEncapsulation.None,
  host: { class: 'row' },
  styles: `
    nearby-badge .row {
      min-height: 0;
      padding: 0;
    }
    /* The badge is the row's subject. */
    nearby-badge .row .name {
      font: var(--qv-type-small);
      font-weight: 500;
    }
  `,
  template: `
    <row-picture class="disc" [src]="badge.badge_image?.sm" placeholder="assets/icons/placeholder-badge.svg" />
    <div class="body">
      <span class="s3">{{ (badge.distance | number: '1.0-1') ?? '' | distance: 'abbr' }}</span>
      <span class="name">{{ badge.badge_name }}</span>
      @if (badge.venue) {
        <venue-item [venue]="badge.venue" [showImage]="false" />
      }
    </div>
  `,
})
export class NearbyBadge {
  @Input({ required: true }) badge!: Badge;
}
