/*
 * Shows two feeds for a venue: the latest check-ins of friends, if there are any, and below them
 * those of everyone. Each feed has its own choice between check-ins made there and purchases. The
 * friends' lists come in complete as an input, while the lists for everyone start from pages
 * inside the venue's details and go through loaders that the paged feed can continue. A new venue
 * object refreshes both of these loaders.
 */
import { Component, Input, OnChanges, SimpleChanges, inject } from '@angular/core';
import { CheckinFeed } from '../../components/checkin/checkin-feed';
import { FeedHead } from '../../components/checkin/feed-head';
import { PagedFeed } from '../../components/checkin/paged-feed';
import { QvCard } from '../../components/controls/qv-card';
import { TrackClick } from '../../components/controls/track-click';
import { VENUE_FEEDS, VenueFeed } from '../../components/places/venue-texts';
import { MoreArrow } from '../../components/rows/more-arrow';
import { Message } from '../../components/state/message';
import { ListRequests } from '../../core/lists/list-requests';
import { loader } from '../../core/lists/loader';
import { Checkin, VenueDetails } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';

/** The friends' latest check-ins at a venue, and everyone's. */
@Component({
  selector: 'venue-activity',
  imports: [CheckinFeed, FeedHead, Message, MoreArrow, PagedFeed, QvCard, TrackClick],
  template: `
    @if (friends && (friends.checkins.length || friends.retail_checkins.length)) {
      <feed-head [options]="segments" [(value)]="segmentFriend">Friend activity</feed-head>
      @let latest = segmentFriend === 'here' ? friends.checkins : friends.retail_checkins;
      @if (latest.length) {
        <checkin-feed [checkins]="latest" />
        <button
          type="button"
          class="btn text"
          qvTrack="VenuePage:FriendActiviySeeMore"
          (click)="stack.push('VenueFriendActivityPage', { venue })"
        >
          Show More <more-arrow />
        </button>
      } @else {
        <qv-card>
          <qv-message>
            @if (segmentFriend === 'here') {
              <p>None of your friends have checked-in here!</p>
            } @else {
              <p>None of your friends have purchased from this location in the last 30 days.</p>
            }
          </qv-message>
        </qv-card>
      }
    }
    <feed-head [options]="segments" [(value)]="segment">Recent activity</feed-head>
    @if (segment === 'here') {
      <paged-feed [source]="allCheckins"><p>No one has checked in a beer here yet. Will you be the first?</p></paged-feed>
    } @else {
      <paged-feed [source]="allPurchaseCheckins"><p>No one has purchased from this location.</p></paged-feed>
    }
  `,
})
export class VenueActivity implements OnChanges {
  @Input({ required: true }) venue!: VenueDetails;
  /**
   * Optional, since it may come later than the venue or not at all. The friends' part is left out
   * if it is missing or if both of its lists are empty. With just one of them empty the part
   * stays, and the empty segment shows a message.
   */
  @Input() friends?: { checkins: Checkin[]; retail_checkins: Checkin[] };

  protected readonly stack = inject(PageStack);
  private readonly lists = inject(ListRequests);

  protected readonly segments = VENUE_FEEDS;
  protected segment: VenueFeed = 'here';
  /**
   * Kept apart from the segment of the general feed, so switching one does not switch the other.
   */
  protected segmentFriend: VenueFeed = 'here';
  // The first pages are embedded in the venue's details.
  protected readonly allCheckins = loader(async () => this.lists.embeddedCheckins(this.venue.checkins));
  /**
   * The async wrapper gives the loader the promise it works with and turns anything thrown inside
   * into a rejection. The venue is read when the function runs, so an update sees the current
   * input and not the one from creation.
   */
  protected readonly allPurchaseCheckins = loader(async () => this.lists.embeddedCheckins(this.venue.retail_checkins));

  /**
   * Angular calls this before the first render as well, with the venue among the changes, so it
   * also does the initial filling and no separate hook is needed.
   */
  ngOnChanges({ venue }: SimpleChanges): void {
    // A change of the friends alone does not concern the loaders. Without this check it would
    // reset the general feeds to their first pages.
    if (!venue) return;
    // Inputs are compared by reference: a new venue object triggers this, while changing the
    // fields of the same object does not.
    void this.allCheckins.update();
    void this.allPurchaseCheckins.update();
  }
}
