import type { Venue, VenueDetails } from '../../core/records';
import { addressLine } from '../rows/address-line';

type Described = Partial<Pick<VenueDetails, 'business_type' | 'categories' | 'is_verified' | 'location'>>;

/** The segments above a venue's check-ins. */
export const VENUE_FEEDS = [
  { value: 'here', text: 'Had Here' },
  { value: 'purchased', text: 'Purchased Here' },
] as const;
export type VenueFeed = (typeof VENUE_FEEDS)[number]['value'];

/** An address as it is copied: two spaces part the street from the town. */
export const postalAddress = (street?: string, city?: string, state?: string): string => `${street ?? ''}  ${addressLine('', city, state)}`;

export function venuePostalAddress({ location }: Partial<Pick<Venue, 'location'>>): string {
  if (!location || typeof location === 'string') return location ?? '';
  return postalAddress(location.venue_address, location.venue_city, location.venue_state);
}

export const isOnlineStore = (venue: Described): boolean => venue.business_type === 'online_store';

/** The address on a venue's own pages. A verified online store shows no street. */
export function formattedLocation(venue: Described): string {
  const { location } = venue;
  if (location && typeof location === 'object' && venue.is_verified && isOnlineStore(venue))
    return addressLine('', location.venue_city, location.venue_state);
  const address = venuePostalAddress(venue);
  return address.trim() ? address : '';
}

export function formattedCategories(venue: Described): string {
  return isOnlineStore(venue) ? 'Online Store' : (venue.categories?.items ?? []).map(category => category.category_name).join(', ');
}
