import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { CheckinData, present } from '../../core/data/checkin-data';
import { CheckinService } from '../../core/data/checkin-service';
import { NearbyVenues, VenueService, recentFirst } from '../../core/data/venue-service';
import { loader } from '../../core/lists/loader';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { Checkin, Id, Venue } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { Network } from '../../platform/network';
import { Platform } from '../../platform/platform';
import type { Coordinates } from '../../platform/position';
import { CheckinSharing } from './checkin-sharing';

/** A check-in may carry only the id and name of its event. */
type CheckinEvent = Extract<Checkin['event'], { event_id: Id }>;

/** Where the beer is drunk, at which event, and where it was bought. */
@Injectable()
export class CheckinPlace {
  private readonly data = inject(CheckinData);
  private readonly sharing = inject(CheckinSharing);
  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly venueSvc = inject(VenueService);
  private readonly stack = inject(PageStack);
  private readonly network = inject(Network);
  private readonly platform = inject(Platform);

  coordinates?: Coordinates;
  nearby?: NearbyVenues;
  nearbyRetailVenues?: Venue[];
  selectedVenue?: Venue;
  selectedVenuePurchased?: Venue;
  selectedEvent?: CheckinEvent;
  /** The events of the chosen venue. */
  readonly venueEvents = loader(
    () => this.checkinSvc.getVenueEvents(this.selectedVenue!.foursquare.foursquare_id),
    error => this.qv.logError(error),
  );
  private readonly surroundings = loader(
    () => this.lookAround(),
    error => this.qv.logError(error),
  );
  /** The position was estimated from the IP address. */
  private ipAddressGPS = false;

  get loading(): boolean {
    return this.surroundings.loading;
  }

  get nearbyVenues(): Venue[] {
    return recentFirst(this.nearby);
  }

  /** Loads the nearby venues: around the place of an edited check-in, or else around the phone. */
  async load(checkinId?: Id): Promise<void> {
    await this.surroundings.load(() => this.lookAround(checkinId));
  }

  /** Fills in the values of an edited check-in. */
  show(checkin: Checkin): void {
    const venue = present(checkin.venue);
    if (venue && venue.venue_id !== this.selectedVenue?.venue_id) void this.getEvents(venue, checkin.checkin_id);
    this.selectedVenue = venue;
    this.selectedVenuePurchased = present(checkin.retail_venue);
    this.selectedEvent = present(checkin.event);
  }

  /** A venue without a Foursquare id is not taken: the check-in could not name it. */
  selectVenue(venue: Venue): void {
    if (!venue.foursquare?.foursquare_id) return;
    if (venue.venue_id !== this.selectedVenue?.venue_id) {
      this.clearEvent();
      void this.getEvents(venue);
    }
    this.selectedVenue = venue;
    this.data.foursquare_id = venue.foursquare.foursquare_id;
    this.sharing.startSwarm();
    this.offerPurchaseAt(venue);
  }

  clearVenue(): void {
    this.clearEvent();
    this.selectedVenue = undefined;
    this.data.foursquare_id = null;
    this.data.foursquare = 'off';
  }

  /** See `selectVenue`. */
  selectVenuePurchased(venue: Venue): void {
    if (!venue.foursquare?.foursquare_id) return;
    this.selectedVenuePurchased = venue;
    this.data.purchase_foursquare_id = venue.foursquare.foursquare_id;
  }

  clearVenuePurchased(): void {
    this.selectedVenuePurchased = undefined;
    this.data.purchase_foursquare_id = null;
  }

  selectEvent(event: CheckinEvent): void {
    this.selectedEvent = event;
    this.data.event_id = event.event_id;
  }

  clearEvent(): void {
    this.selectedEvent = undefined;
    this.data.event_id = null;
  }

  async viewAddLocation(isPurchased = false): Promise<void> {
    if (!this.coordinates) {
      const outcome = await this.qv.attempt(
        () => this.findPosition(isPurchased),
        'We were unable to obtain your location. Please try again.',
      );
      if (outcome === 'refused')
        void this.qv.displayError('We could not get your location. Please make sure you have enabled location in your settings.');
      if (outcome === 'unknown') void this.qv.geolocationWarning();
      if (outcome !== 'found') return;
    }
    await this.stack.push('AddLocationPage', {
      coordinates: this.coordinates,
      isPurchased,
      ipLocation: this.ipAddressGPS,
      cachedVenues: this.nearby?.venues,
      cachedRecentVenues: this.nearby?.recentVenues,
      onVenueSelected: venue => (isPurchased ? this.selectVenuePurchased(venue) : this.selectVenue(venue)),
    });
  }

  async viewLocationEvents(): Promise<void> {
    await this.stack.push('EventSelectPage', {
      events: this.venueEvents.value,
      foursquareVenueId: this.data.foursquare_id!,
      onEventSelected: event => this.selectEvent(event),
    });
  }

  private async lookAround(checkinId?: Id): Promise<void> {
    if (!checkinId || !(await this.returnTo(checkinId))) await this.updatePosition();
    if (this.coordinates) await this.getLocations(this.coordinates);
  }

  private async returnTo(checkinId: Id): Promise<boolean> {
    const { result, lat, lng } = await this.checkinSvc.validateLocation(checkinId);
    if (result === 'success') this.coordinates = { latitude: lat, longitude: lng };
    return result === 'success';
  }

  private async updatePosition(): Promise<void> {
    const here = await this.geolocationSvc.locateSilently();
    if (!here) return;
    this.setPosition(here);
    this.nearby = (await this.venueSvc.lastNearby()) ?? undefined;
  }

  private setPosition({ latitude, longitude }: Coordinates, isEstimate = false): void {
    this.coordinates = { latitude, longitude };
    this.ipAddressGPS = isEstimate;
    this.data.geolat = latitude;
    this.data.geolng = longitude;
  }

  private async getLocations({ latitude, longitude }: Coordinates): Promise<void> {
    await Promise.all([
      this.venueSvc.offerRetail(latitude, longitude).then(({ venues }) => {
        this.nearbyRetailVenues = venues;
        if (this.selectedVenue) this.offerPurchaseAt(this.selectedVenue);
      }),
      this.venueSvc.offerNearby(latitude, longitude).then(nearby => (this.nearby = nearby)),
    ]);
  }

  /** Suggests the venue as the place of purchase too, as it often is. */
  private offerPurchaseAt(venue: Venue): void {
    const others = this.nearbyRetailVenues?.filter(({ venue_id }) => venue_id !== venue.venue_id);
    if (others) this.nearbyRetailVenues = [venue, ...others];
  }

  private async getEvents({ foursquare, is_verified }: Venue, checkinId?: Id): Promise<void> {
    this.venueEvents.reset();
    if (is_verified) await this.venueEvents.load(() => this.checkinSvc.getVenueEvents(foursquare.foursquare_id, checkinId));
  }

  /** Tries the phone's position, then the server's estimate from the IP address. */
  private async findPosition(isPurchased: boolean): Promise<'found' | 'refused' | 'unknown'> {
    const here = await this.geolocationSvc.locateSilently();
    if (here) {
      this.setPosition(here);
      return 'found';
    }
    try {
      const connection = this.platform.isDevice ? await this.network.type() : 'wifi';
      const { http_code, data } = await this.checkinSvc.ip(connection, isPurchased ? 'retail' : 'venue');
      if (http_code !== 200) return 'refused';
      if (data.latitude && data.longitude) {
        this.setPosition(data, true);
        return 'found';
      }
    } catch (error) {
      this.qv.logError(error);
    }
    return 'unknown';
  }
}
