/*
 * Pins down two pure functions of the map page with tables of cases: the search radius worked out
 * from the map's view, and the kind and rank of a venue's pin.
 */
import { expect, it } from 'vitest';
import type { MapVenue } from '../../core/records';
import { calculateRadius } from './map-radius';
import { mapVenuePin } from './map-results';

// At zoom 14 a pixel on the equator covers 156543.03392 / 16384, about 9.555 metres. Half of 600
// is 300 pixels, or 2866 metres, and divided by 1610 that gives 1.780. At 45 degrees the cosine
// shrinks it to 1.259.
it.each([
  ['half the height on a dense screen', 45, 600, 2, '1.259'],
  ['farther on the equator', 0, 600, 2, '1.780'],
  ['no more than the width', 0, 600, 1, '2.225'],
  ['nothing new while the map is hidden', 45, 0, 2, undefined],
])('searches %s', (_case, latitude, height, pixelRatio, radius) => {
  expect(calculateRadius({ latitude, zoom: 14, width: 375, height, pixelRatio })).toBe(radius);
});

// Kind and rank follow different fields: items decide the kind of a verified venue, count alone
// raises the rank to 3. The fourth row, with an item but a count of 0, keeps the two apart.
it.each([
  [false, undefined, 'Normal', 1],
  [false, { count: 1, items: [{}] }, 'Normal', 3],
  [true, { count: 0, items: [] }, 'Verified', 2],
  [true, { count: 0, items: [{}] }, 'VerifiedLocal', 2],
  [true, { count: 1, items: [{}] }, 'VerifiedLocal', 3],
])('gives a venue (verified: %s, badges: %j) the pin %s with rank %i', (is_verified, local_badges, kind, rank) => {
  expect(mapVenuePin({ venue: { is_verified }, local_badges } as MapVenue)).toMatchObject({ kind, rank });
});
