import type { Brewery, Venue } from '../../core/records';

/** "12 Quay Street Porthaven, CW", without what is missing. */
export function addressLine(address: string | undefined, city: string | undefined, state: string | undefined): string {
  return [address, [city, state].filter(Boolean).join(', ')].filter(Boolean).join(' ');
}

/** The same for a venue, whose location may be a ready line of text, or missing. */
export function venueAddressLine({ location }: Pick<Venue, 'location'>): string {
  if (!location) return '';
  return typeof location === 'object' ? addressLine(location.venue_address, location.venue_city, location.venue_state) : location;
}

/** A brewery's town, region and country in one line. Its location may be a ready line of text, or missing. */
export function breweryLocationLine({ location, country_name }: Partial<Pick<Brewery, 'location' | 'country_name'>>): string {
  if (typeof location === 'string') return location;
  return [addressLine('', location?.brewery_city, location?.brewery_state), country_name].filter(Boolean).join(' ');
}
