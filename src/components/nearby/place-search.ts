import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { VenueService } from '../../core/data/venue-service';
import type { Coordinates } from '../../platform/position';

export interface PlaceSearchTexts {
  /** Told to the user when the request fails. */
  failure?: string;
  /** Told to the user when no place matches. */
  noMatch?: string;
}

/** Turns a typed place into coordinates. */
@Injectable({ providedIn: 'root' })
export class PlaceSearch {
  private readonly qv = inject(ApiService);
  private readonly venueSvc = inject(VenueService);

  /** The best match, or undefined after the user has been told why there is none. */
  async find(text: string, texts: PlaceSearchTexts = {}): Promise<Coordinates | undefined> {
    const { failure = 'Could not search for location', noMatch = 'We could not find a location for that result. Please try again.' } =
      texts;
    try {
      const [place] = await this.venueSvc.searchLocations(text);
      if (place) return { latitude: place.lat, longitude: place.lon };
      this.qv.handleError(undefined, noMatch);
    } catch (error) {
      this.qv.handleError(error, failure);
    }
    return undefined;
  }
}
