/*
 * Shows one event and starts the requests that depend on it. The record comes either from the
 * opener or from a request by id, and both ways end in `show`, which loads the check-ins and asks
 * whether the ride icon should appear. The loaders hold the state, and the id for later requests
 * is taken from the loaded record first. A reload writes into the record already held instead of
 * replacing it, so others that hold the same object see the new values.
 */
import { Component, Input, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { PagedFeed } from '../../components/checkin/paged-feed';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { TrackClick } from '../../components/controls/track-click';
import { PAGE_FRAME } from '../../components/page-frame';
import { MapService } from '../../components/places/map-service';
import { VenueAlertsButton } from '../../components/places/venue-alerts-button';
import { MoreArrow } from '../../components/rows/more-arrow';
import { VenueItem } from '../../components/rows/venue-item';
import { NumberFormatPipe } from '../../components/text/number-pipes';
import { ServerText } from '../../components/text/server-text';
import { LineBreakPipe } from '../../components/text/text-pipes';
import { ApiService } from '../../core/api/api-service';
import { VenueService } from '../../core/data/venue-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import { RideService } from '../../core/phone/ride-service';
import type { Event, Id, Venue } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { EventGuests } from './event-guests';
import { EventHead } from './event-head';

/** One event: when and where it is, who attends, and what was drunk there. */
@Component({
  selector: 'page-event-detail',
  imports: [
    PAGE_FRAME,
    EventGuests,
    EventHead,
    LineBreakPipe,
    MoreArrow,
    NumberFormatPipe,
    PagedFeed,
    QvCard,
    ServerText,
    Tappable,
    TrackClick,
    VenueAlertsButton,
    VenueItem,
  ],
  templateUrl: './event-detail-page.html',
  styleUrl: './event-detail-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class EventDetailPage implements OnInit {
  /**
   * The opener's record is shown and changed, so that its card follows. Without one the event is requested by its id. `venue` has no
   * effect.
   */
  @Input() params!: { event?: Event; event_id?: Id | string; venue?: Partial<Venue> };

  protected readonly qv = inject(ApiService);
  protected readonly rideSvc = inject(RideService);
  protected readonly stack = inject(PageStack);
  private readonly mapSvc = inject(MapService);
  private readonly venueSvc = inject(VenueService);

  /**
   * The titles belong to the two filters that `viewAttendingList` accepts; `as const` keeps the
   * filter values as literals, so that they fit its parameter type.
   */
  protected readonly figures = [
    { filter: 'going', title: 'Going' },
    { filter: 'interested', title: 'Interested' },
  ] as const;
  protected showRideIcon = false;

  /**
   * `show` runs after a load by request; a record handed over by the opener goes through
   * `ngOnInit` instead.
   */
  protected readonly details = loader(() => this.fetch(), 'Could not load event').onLoaded(event => this.show(event));
  protected readonly checkins = loader(() => this.venueSvc.eventCheckins(this.eventId), 'Could not load event check-ins');

  private get eventId(): Id {
    // The opener may pass a record and no separate id, so the record in the loader is asked first.
    // Before the first response only `event_id` can answer.
    return (this.details.value?.event_id ?? this.params.event_id) as Id;
  }

  constructor() {
    trackPageViews('EventDetailPage');
  }

  ngOnInit(): void {
    const { event } = this.params;
    if (event) {
      // The record must be in the loader before `show` runs, because the check-ins request reads
      // `eventId`, which may have no other source.
      this.details.set(event);
      this.show(event);
    } else void this.details.load();
  }

  protected viewAttendingList(mode: 'friends' | 'non-friends', filter: 'going' | 'interested', title?: string): void {
    void this.stack.push('EventAttendListPage', { eventId: this.eventId, mode, filter, title });
  }

  protected launchMap(event: Event): void {
    this.qv.trackEventView('EventDetail:LaunchMap');
    void this.mapSvc.launchAny(event);
  }

  private async fetch(): Promise<Event> {
    const event = await this.venueSvc.viewEvent(this.eventId);
    // Copies the response over the held record and returns that same object. Fields that the
    // response lacks keep their old values, and on a first load without a record a new object is
    // filled.
    return Object.assign(this.details.value ?? {}, event);
  }

  private show({ venue }: Event): void {
    void this.checkins.load();
    // The icon stays hidden until the answer arrives, and the page does not wait for it.
    void this.rideSvc.checkRideDisplay(venue).then(isNear => (this.showRideIcon = isNear));
  }
}
