/*
 * Shows events in one of two modes, decided by whether the page was given a venue. With a venue,
 * its events are loaded by type; without one, a search around the user's position within a chosen
 * radius takes over. Both sources are created up front, but the load function starts only the one
 * that fits the parameters.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { SegmentBar } from '../../components/controls/segment-bar';
import { TrackClick } from '../../components/controls/track-click';
import { EventList } from '../../components/events/event-list';
import { EVENTS_FAILURE, EventLists } from '../../components/events/event-lists';
import { NearbySearch } from '../../components/nearby/nearby-search';
import { PAGE_FRAME } from '../../components/page-frame';
import { type AlertingVenue, VenueAlerts } from '../../components/places/venue-alerts';
import { VenueService } from '../../core/data/venue-service';
import { utcOffset } from '../../core/dates';
import { trackPageViews } from '../../core/phone/page-views';
import { SettingsService } from '../../core/settings/settings-service';

/** The events of a venue or, without one, those lately added around the user. */
@Component({
  selector: 'page-venue-events',
  imports: [PAGE_FRAME, EventList, IonButton, IonButtons, SegmentBar, TrackClick],
  templateUrl: './venue-events-page.html',
  styles: 'ion-button qv-icon { margin-inline-end: var(--qv-space-4) }',
})
export class VenueEventsPage implements OnInit {
  /**
   * The union makes the title compulsory when there is no venue to name the page after.
   */
  @Input() params!: { venue: AlertingVenue; title?: string } | { venue?: undefined; title: string };

  private readonly settingsSvc = inject(SettingsService);
  private readonly venueSvc = inject(VenueService);
  protected readonly venueAlerts = inject(VenueAlerts);

  protected readonly events = new EventLists(async type => {
    // The assertion relies on the load function, which turns to this source only if a venue was
    // given.
    const venue = this.params.venue!;
    // The first event also supplies the venue's alert status, when the venue came without one. It
    // is written into the venue object that the page was opened with. An existing status is kept,
    // and with no events it stays undefined.
    const events = await this.venueSvc.events(venue.venue_id, utcOffset(), type);
    // A venue that a link names has only its id.
    venue.subscribe_status ??= events.items[0]?.venue.subscribe_status;
    return events;
  });
  protected readonly nearby = new NearbySearch({
    radius: { key: () => this.settingsSvc.NEARBY_EVENTS_RADIUS, title: 'Find events within' },
    // The response wraps the events, and only that inner list is handed to the search.
    request: async ({ lat, lng, radius, unit }) => (await this.venueSvc.nearbyEvents(lat, lng, 0, unit, radius, 'recent', false)).events,
    failure: EVENTS_FAILURE,
    positionFailure: 'We could not get your location. Please try again.',
  });

  constructor() {
    trackPageViews('VenueEventPage');
  }

  ngOnInit(): void {
    void this.load();
  }

  /**
   * Written as a property so that it keeps its context when passed on as a function. The
   * parameters are checked on each call, not when the page is built.
   */
  protected readonly load = (): Promise<unknown> => (this.params.venue ? this.events.reload() : this.nearby.load());
}
