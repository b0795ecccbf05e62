/*
 * Describes the featured lists as plain data, where a list holds no items but a test, either
 * `beers` or `venues`, that picks its members.
 */
import type { Beer, Venue } from './types';

interface FeaturedList {
  id: number;
  title: string;
  text: string;
  /** The beer whose label stands for the list. */
  art: string;
  sponsored?: true;
  beers?: (beer: Beer) => boolean;
  venues?: (venue: Venue) => boolean;
}

/** Lists of beers or of venues that the search tab offers. */
export const featured: FeaturedList[] = [
  {
    id: 1,
    title: 'Slow Thaw Week',
    text: 'Check in any bock before Sunday and thaw out a badge',
    art: 'Slow Thaw',
    sponsored: true,
    // Matches the start of the style's name, so a style that merely ends in "bock" stays out.
    beers: beer => beer.style.type_name.startsWith('Bock'),
  },
  {
    id: 2,
    title: 'First Warm Evenings',
    text: 'Saisons and wheat beers for the balcony',
    art: 'Wild Quince',
    beers: beer => beer.style.family === 'wheat' || beer.style.type_name === 'Saison',
  },
  {
    id: 3,
    title: 'Dark and Not Heavy',
    text: 'Stouts and porters under six percent',
    art: 'Night Ferry',
    // A beer of exactly 6 percent is left out.
    beers: beer => beer.style.family === 'dark' && beer.abv < 6,
  },
  {
    id: 4,
    title: 'Within Earshot',
    text: 'Where you can hear the foghorn over your glass',
    art: 'Fog Signal',
    // Tests the street, not the venue's name, and minds capitals.
    venues: venue => /Quay|Pier|Foghorn|Ferry|Slipway/.test(venue.street),
  },
];
