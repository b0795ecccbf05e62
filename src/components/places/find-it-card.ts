import { Component, EventEmitter, Input, Output, inject } from '@angular/core';
import type { BeerDetails } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { Tappable } from '../controls/tappable';
import { TrackClick } from '../controls/track-click';
import { MoreArrow } from '../rows/more-arrow';
import { VenueItem } from '../rows/venue-item';
import { NumberFormatPipe } from '../text/number-pipes';

/** Where a beer, or any beer of a brewery, was seen near the user. The projected content is the heading. */
@Component({
  selector: 'find-it-card',
  imports: [MoreArrow, NumberFormatPipe, Tappable, TrackClick, VenueItem],
  host: { class: 'card' },
  template: `
    @let unit = nearby.dist_pref === 'm' ? 'mi' : 'km';
    <div class="cardhead">
      <ng-content />
      <span class="s2">Within {{ nearby.radius }} {{ unit }}</span>
    </div>
    @for (place of nearby.items; track place) {
      <venue-item qvTap [venue]="place.venue" [qvTrack]="trackVenue" (click)="stack.push('VenuePage', { venue: place.venue })">
        <span slot="custom-content-header" class="num">{{ place.distance | numberFormat: '0.0' }}&nbsp;{{ unit }}</span>
      </venue-item>
    }
    @if (nearby.items.length >= moreFrom) {
      <button type="button" class="cardfoot tap" [qvTrack]="trackMore" (click)="more.emit()">Show More <more-arrow /></button>
    }
  `,
})
export class FindItCard {
  @Input({ required: true }) nearby!: NonNullable<BeerDetails['nearby']>;
  /** "Show More" follows this many venues. */
  @Input() moreFrom = 1;
  /** The analytics event of a venue's row. */
  @Input() trackVenue?: string;
  /** The analytics event of "Show More". */
  @Input() trackMore?: string;
  @Output() readonly more = new EventEmitter<void>();

  protected readonly stack = inject(PageStack);
}
