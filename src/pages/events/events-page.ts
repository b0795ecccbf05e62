/*
 * Shows the user's own events above those of an area, which can be sorted in two ways.
 * `NearbySearch` decides on the area and calls `getNearbyEvents`, whose result holds one lazy list
 * for each sort. The template works with `shown`, the list of the current segment, and `ngDoCheck`
 * loads that list once it turns up idle. Lists of the same area are kept across searches, while a
 * new area starts with fresh ones. The own events have a separate loader, so either half can fail
 * alone.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, DoCheck, Injector, OnInit, ViewEncapsulation, inject, runInInjectionContext } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { QvCard } from '../../components/controls/qv-card';
import { SegmentBar } from '../../components/controls/segment-bar';
import { Tappable } from '../../components/controls/tappable';
import { TrackClick } from '../../components/controls/track-click';
import { EventCard } from '../../components/events/event-card';
import { EVENTS_FAILURE } from '../../components/events/event-lists';
import { NearbySearch, type SearchArea } from '../../components/nearby/nearby-search';
import { PlaceSearchbar } from '../../components/nearby/place-searchbar';
import { PAGE_FRAME } from '../../components/page-frame';
import { EmptyItem } from '../../components/state/empty-item';
import { LoadFailure } from '../../components/state/load-failure';
import { DistancePipe } from '../../components/text/distance-pipe';
import { UserService } from '../../core/data/user-service';
import { VenueService } from '../../core/data/venue-service';
import { utcOffset } from '../../core/dates';
import { type Loader, loader } from '../../core/lists/loader';
import type { PagedList } from '../../core/lists/paged-list';
import { trackPageViews } from '../../core/phone/page-views';
import type { Event } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { PageStack } from '../../navigation/page-stack';

/**
 * These values are at once the segments, the keys of the lists in `AreaEvents` and the sort sent
 * with the request.
 */
type Sort = 'upcoming' | 'popular';

/** The events of one area, the next ones or the most popular ones first. Each list is loaded when it is first shown. */
type AreaEvents = Record<Sort, Loader<PagedList<Event>>> & { area: SearchArea };

/** The user's own events, and those around the user or a typed place. */
@Component({
  selector: 'page-events',
  imports: [
    PAGE_FRAME,
    DistancePipe,
    EmptyItem,
    EventCard,
    IonButton,
    IonButtons,
    LoadFailure,
    NgTemplateOutlet,
    PlaceSearchbar,
    QvCard,
    SegmentBar,
    Tappable,
    TrackClick,
  ],
  templateUrl: './events-page.html',
  styleUrl: './events-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class EventsPage implements OnInit, DoCheck {
  /**
   * Kept for `eventsIn`, which creates loaders long after construction, when there is no injection
   * context any more.
   */
  private readonly injector = inject(Injector);
  private readonly settingsSvc = inject(SettingsService);
  private readonly stack = inject(PageStack);
  private readonly userSvc = inject(UserService);
  private readonly venueSvc = inject(VenueService);

  protected readonly segments = [
    { value: 'upcoming', text: 'Upcoming' },
    { value: 'popular', text: 'Trending' },
  ] as const;
  protected segment: Sort = 'upcoming';
  protected recentEvents?: PagedList<Event>;
  protected readonly userEvents = loader(() => this.userSvc.events(undefined, utcOffset()), 'Could not load your events');
  protected readonly nearby = new NearbySearch<AreaEvents>({
    radius: { key: () => this.settingsSvc.NEARBY_EVENTS_RADIUS, title: 'Find events within' },
    request: area => this.getNearbyEvents(area),
    failure: EVENTS_FAILURE,
    positionFailure: 'We could not get your location. Please try again.',
    loadEndsSearch: true,
  });

  constructor() {
    trackPageViews('NearbyEventsPage');
  }

  ngOnInit(): void {
    void this.load();
  }

  /** Another segment, another area or a cancelled search can bring up a list that has not been loaded. */
  ngDoCheck(): void {
    // Only the idle state starts a load. A failed list is in another state, so it waits for the
    // user's retry instead of being requested again at each check.
    if (this.shown.state === 'idle') void this.shown.load();
  }

  /**
   * An arrow function in a field, so it keeps its `this` when the template passes it on as a
   * value. The same holds for `retry`.
   */
  protected readonly refresh = (): Promise<void> => this.nearby.refresh(() => this.load());

  /** The user's own events have no "Try again?" of their own. */
  protected readonly retry = (): void => {
    // Own events that loaded well are left alone, whereas the list on screen is reloaded in any
    // case.
    if (this.userEvents.state === 'failed') void this.userEvents.load();
    void this.shown.reload();
  };

  protected get shown(): Loader<unknown> {
    // Until a first search has succeeded there are no lists for an area, and the search's own
    // loader takes their place. Loading and failure of that search therefore show in the same spot
    // as those of a list.
    return this.nearby.results.value?.[this.segment] ?? this.nearby.results;
  }

  /** The radius that the events on screen were loaded with. */
  protected get radius(): number {
    return this.nearby.results.value?.area.radius ?? this.nearby.radius.value;
  }

  /** The user's own events stand above the others, which wait for them, or they would be pushed down. */
  protected get isFirstLoad(): boolean {
    return this.userEvents.loading && !this.userEvents.hasLoaded && !this.nearby.refreshing;
  }

  protected changeDistance(): Promise<void> {
    // The callback reloads the user's own events along with the change of distance, without
    // waiting for them.
    return this.nearby.changeDistance(() => void this.userEvents.load());
  }

  protected readonly viewYourEvents = (): void => void this.stack.push('UserEventsPage', { isProfilePage: true, isAuthedProfile: true });

  protected readonly viewRecentlyAdded = (): void => void this.stack.push('VenueEventsPage', { title: 'Recently Added' });

  private load(): Promise<unknown> {
    // Both requests start together, and the promise settles for a refresh once both have finished
    // or one has rejected.
    return Promise.all([this.userEvents.load(), this.nearby.load()]);
  }

  private async getNearbyEvents(area: SearchArea): Promise<AreaEvents> {
    // Read before the request, because the user may switch segments while it runs. Reading it
    // afterwards could file upcoming events under "popular".
    const sort = this.segment;
    const events = await this.request(area, sort);
    const held = this.nearby.results.value;
    // Areas are compared by content, since each search may bring a new object. If "popular" is
    // already loaded for the same area, a search under "upcoming" replaces just the upcoming list
    // and keeps the other. A different area gets new loaders, so no events of the old place
    // remain.
    const around = held && JSON.stringify(held.area) === JSON.stringify(area) ? held : this.eventsIn(area);
    // Fills only the list that was requested; in a new area the other one stays idle until its
    // segment is shown and `ngDoCheck` loads it.
    around[sort].set(events);
    return around;
  }

  private eventsIn(area: SearchArea): AreaEvents {
    // Each loader is bound to its area, so a later load or reload asks for the same place even if
    // the search has moved on.
    const list = (sort: Sort) => loader(() => this.request(area, sort), EVENTS_FAILURE);
    return runInInjectionContext(this.injector, () => ({ area, upcoming: list('upcoming'), popular: list('popular') }));
  }

  private async request({ lat, lng, radius, unit }: SearchArea, sort: Sort): Promise<PagedList<Event>> {
    // True only for exactly the user's coordinates, not for a typed place nearby. Without a known
    // position the first comparison is already false, so the second never reads a missing object.
    const isAtUser = lat === this.nearby.userCoords?.latitude && lng === this.nearby.userCoords.longitude;
    // The last argument is true just for upcoming events at the user's own position.
    const { events, recent } = await this.venueSvc.nearbyEvents(lat, lng, 0, unit, radius, sort, isAtUser && sort === 'upcoming');
    // A response without recent events leaves the earlier ones in place, so a change of sort or
    // area does not remove them.
    if (recent) this.recentEvents = recent;
    return events;
  }
}
