/*
 * Pins the address shown on a venue's pages for full, partial, ready-made and missing locations.
 */
import { expect, it } from 'vitest';
import { formattedLocation } from './venue-texts';

/**
 * Country and coordinates only complete the type; the address text does not use them.
 */
const at = (venue_address: string, venue_city: string, venue_state: string) => ({
  venue_address,
  venue_city,
  venue_state,
  venue_country: '',
  lat: 0,
  lng: 0,
});
const quay = at('3 Quay', 'Porthaven', 'CW');

// The street goes only if the store is both online and verified. Three empty parts would join to
// two spaces, which must come out as an empty text.
it.each([
  [{ location: quay }, '3 Quay  Porthaven, CW'],
  [{ location: at('3 Quay', 'Porthaven', '') }, '3 Quay  Porthaven'],
  [{ location: quay, business_type: 'online_store', is_verified: true }, 'Porthaven, CW'],
  [{ location: quay, business_type: 'online_store', is_verified: false }, '3 Quay  Porthaven, CW'],
  [{ location: 'By the sea' }, 'By the sea'],
  [{ location: at('', '', '') }, ''],
  [{}, ''],
])('the address of %j is "%s"', (venue, expected) => {
  expect(formattedLocation(venue)).toBe(expected);
});
