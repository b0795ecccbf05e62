import { Injectable, inject } from '@angular/core';
import { Overlays } from '../../navigation/overlays';
import { Apps } from '../../platform/apps';
import { Browser } from '../../platform/browser';
import { Platform } from '../../platform/platform';
import { withQuery } from '../api/paths';
import { buildSettings } from '../build-settings';
import { Venue } from '../records';
import { GeolocationService } from './geolocation-service';

const MAX_RIDE_DISTANCE = 32;
const EARTH_RADIUS = 6371;

const deg2rad = (degrees: number): number => (degrees * Math.PI) / 180;

/** Offers a ride to a venue that is near enough. */
@Injectable({ providedIn: 'root' })
export class RideService {
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly apps = inject(Apps);
  private readonly browser = inject(Browser);

  /** Whether two points, in degrees, are close enough for a ride. */
  checkRideDistance(latitude: number, longitude: number, toLatitude: number, toLongitude: number): boolean {
    const a =
      Math.sin(deg2rad(toLatitude - latitude) / 2) ** 2 +
      Math.cos(deg2rad(latitude)) * Math.cos(deg2rad(toLatitude)) * Math.sin(deg2rad(toLongitude - longitude) / 2) ** 2;
    return 2 * EARTH_RADIUS * Math.atan2(Math.sqrt(a), Math.sqrt(1 - a)) < MAX_RIDE_DISTANCE;
  }

  /** Whether the venue is close enough for a ride from here; false without a position. */
  async checkRideDisplay(venue: Pick<Venue, 'location'>): Promise<boolean> {
    await this.geolocationSvc.whenLocated();
    return !!this.wasNear(venue);
  }

  /** The same by the phone's last answer: undefined before there is one, or without the venue's place. */
  wasNear({ location }: Pick<Venue, 'location'>): boolean | undefined {
    const { lastPosition: last } = this.geolocationSvc;
    if (last === null) return false;
    if (!last || !location || typeof location === 'string') return undefined;
    return this.checkRideDistance(last.latitude, last.longitude, location.lat, location.lng);
  }

  /** Asks the user to confirm before opening the ride app. */
  async showRideOptions(venue?: Venue): Promise<void> {
    const yes = await this.overlays.sheet('Do you want to get a ride with Uber?', [{ text: 'Yes', value: true }, { text: 'No' }]);
    if (yes) await this.launchUber(venue);
  }

  async launchUber(venue?: Venue): Promise<void> {
    const request = { client_id: buildSettings.uberClientId, action: 'setPickup' };
    if (await this.apps.isInstalled(this.platform.isIos ? 'uber://' : 'com.ubercab')) {
      await this.apps.open(withQuery('uber://', { ...request, ...dropOff(venue) }));
    } else await this.browser.openInSystem(withQuery(`${buildSettings.uberSite}/sign-up`, request));
  }
}

function dropOff(venue?: Venue): Record<string, string | number> {
  if (!venue || !venue.location || typeof venue.location === 'string') return {};
  return {
    'dropoff[latitude]': venue.location.lat,
    'dropoff[longitude]': venue.location.lng,
    'dropoff[nickname]': venue.venue_name,
    'dropoff[formatted_address]': venue.location.venue_address,
  };
}
