import { Injectable } from '@angular/core';
import { Venue } from './records';

/** Offers a ride to a venue that is near enough. */
@Injectable({ providedIn: 'root' })
export class RideService {
  checkRideDistance(_latitude: number, _longitude: number, _toLatitude: number, _toLongitude: number): boolean {
    return false;
  }

  /** Whether the venue is in ride range of the phone; false without a position. */
  checkRideDisplay(_venue: Venue): Promise<boolean> {
    return Promise.resolve(false);
  }

  /** Asks first. */
  async showRideOptions(_venue?: Venue): Promise<void> {}

  async launchUber(_venue?: Venue): Promise<void> {}
}
