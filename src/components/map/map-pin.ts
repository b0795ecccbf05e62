import type { Venue } from '../../core/records';
import type { Coordinates } from '../../platform/position';

/** One place on a map. */
export interface MapPin {
  /** A place whose position is unknown gets no pin. */
  at?: Coordinates;
  /** Names the picture in `assets/pins/`. */
  kind: 'Normal' | 'Verified' | 'VerifiedLocal' | 'Brewery';
  /** The pin's name for screen readers. */
  label: string;
  /** A pin with a higher rank is drawn above one with a lower. The selected pin is above all. */
  rank: number;
}

export enum VenueMarkerZIndex {
  Default = 1,
  VerifiedVenue = 2,
  LocalBadge = 3,
}

export function coordsOf({ location }: { location?: { lat?: number; lng?: number } | string }): Coordinates | undefined {
  if (typeof location !== 'object') return undefined;
  const [latitude, longitude] = [Number(location?.lat), Number(location?.lng)];
  return Number.isFinite(latitude + longitude) && (latitude || longitude) ? { latitude, longitude } : undefined;
}

export function venuePin(venue: Venue): MapPin {
  return {
    at: coordsOf(venue),
    kind: venue.is_verified ? 'Verified' : 'Normal',
    label: venue.venue_name,
    rank: venue.is_verified ? VenueMarkerZIndex.VerifiedVenue : VenueMarkerZIndex.Default,
  };
}
