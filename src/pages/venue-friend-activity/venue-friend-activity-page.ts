/*
 * Shows the recent check-ins of the user's friends that relate to one venue, in two segments:
 * those made there and those that name it as the place of purchase. Each segment has its own
 * loader. The first is loaded when the page opens, the second only when its segment is chosen, and
 * a pull to refresh reloads just the one on screen.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { FeedHead } from '../../components/checkin/feed-head';
import { PagedFeed } from '../../components/checkin/paged-feed';
import { PAGE_FRAME } from '../../components/page-frame';
import { VENUE_FEEDS, type VenueFeed } from '../../components/places/venue-texts';
import { VenueService } from '../../core/data/venue-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { Venue } from '../../core/records';

/** What the user's friends drank at a venue, and what they bought there. */
@Component({
  selector: 'page-venue-friend-activity',
  imports: [PAGE_FRAME, FeedHead, PagedFeed],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Activity</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-refresher slot="fixed" [refresh]="(segment === 'here' ? friendsCheckins : friendsPurchaseCheckins).reload" />
      <feed-head
        [style.visibility]="isFirstLoad ? 'hidden' : null"
        [options]="segments"
        [(value)]="segment"
        (valueChange)="onSegmentChange()"
        >Friend activity</feed-head
      >
      @if (segment === 'here') {
        <paged-feed [source]="friendsCheckins">
          <p>None of your friends have checked in here, in the last 30 days.</p>
        </paged-feed>
      } @else {
        <paged-feed [source]="friendsPurchaseCheckins">
          <p>None of your friends have tagged this location as a purchase location, in the last 30 days.</p>
        </paged-feed>
      }
    </ion-content>
  `,
})
export class VenueFriendActivityPage implements OnInit {
  @Input() params!: { venue: Pick<Venue, 'venue_id'> };

  private readonly venueSvc = inject(VenueService);

  protected readonly segments = VENUE_FEEDS;
  protected segment: VenueFeed = 'here';
  /**
   * Hides the segment head through its visibility, so its space stays reserved and the feed does
   * not jump when the head appears.
   */
  protected isFirstLoad = true;
  /**
   * Both loaders read the venue id at request time, because the input is not set yet when the
   * fields are created.
   */
  protected readonly friendsCheckins = loader(() => this.venueSvc.checkins(this.params.venue.venue_id, 'friends'));
  protected readonly friendsPurchaseCheckins = loader(() => this.venueSvc.retail_checkins(this.params.venue.venue_id, 'friends'));

  constructor() {
    trackPageViews('VenueFriendAcivityPage');
  }

  async ngOnInit(): Promise<void> {
    // The head stays hidden until this load is over, so nobody can switch segments before the
    // first feed has settled.
    await this.friendsCheckins.load();
    this.isFirstLoad = false;
  }

  protected onSegmentChange(): void {
    // Only the purchases need loading here, as the other segment was loaded on opening. A list
    // that already has entries is kept when switching back to it. An empty or missing one is
    // requested again on each switch, so a load that brought nothing gets another chance.
    if (this.segment === 'purchased' && !this.friendsPurchaseCheckins.value?.length) void this.friendsPurchaseCheckins.load();
  }
}
