/*
 * Turns beers, breweries, venues and people into searchable entries and ranks them against a
 * query. Each builder in indexes pairs the texts to match and a weight with the hit to return, so
 * findHits works the same way for all four kinds and never looks inside a hit.
 */
import { normalize } from './format';
import type { Records } from './records';
import type { World } from './world/world';

export type Hit = Record<string, unknown>;

interface Entry {
  hit: Hit;
  /** The texts that are searched; the name comes first. */
  texts: string[];
  /**
   * Decides between entries of equal rank, higher first: ratings for beers and breweries, taps for
   * venues, friends for people.
   */
  weight: number;
}

/** The searchable records. Built for each search, so that they are always up to date. */
export const indexes = {
  beer: (world: World, records: Records): Entry[] =>
    [...world.beers.values()].map(beer => {
      const record = records.beer(beer);
      const { brewery_id, name: brewery_name, type } = beer.brewery;
      return {
        texts: [beer.name, brewery_name, beer.style.type_name],
        weight: beer.ratings.count,
        hit: {
          bid: beer.bid,
          beer_name: beer.name,
          beer_label: record.beer_label,
          type_name: beer.style.type_name,
          beer_abv: beer.abv,
          beer_ibu: beer.ibu,
          rating_score: record.rating_score,
          in_production: record.is_in_production,
          homebrew: type === 'Home Brewery' ? 1 : 0,
          brewery_id,
          brewery_name,
        },
      };
    }),

  brewery: (world: World, records: Records): Entry[] =>
    [...world.breweries.values()].map(brewery => ({
      texts: [brewery.name, brewery.city],
      weight: records.brewery(brewery).rating?.count ?? 0,
      hit: {
        brewery_id: brewery.brewery_id,
        brewery_name: brewery.name,
        brewery_image: records.brewery(brewery).brewery_label,
        brewery_city: brewery.city,
        brewery_state: brewery.state,
        brewery_country: brewery.country,
        brewery_lat: brewery.at.lat,
        brewery_lng: brewery.at.lng,
      },
    })),

  venue: (world: World, records: Records): Entry[] =>
    [...world.venues.values()].map(venue => ({
      texts: [venue.name, venue.category],
      weight: venue.taps.length,
      hit: {
        venue_id: venue.venue_id,
        venue_name: venue.name,
        // Without a scheme: the app asks for https wherever it reads http.
        venue_picture: records.categoryIcon(venue.category).replace(/^https?:/, ''),
        venue_primary_category: venue.category,
        venue_categories: [venue.category],
        venue_address: venue.street,
        venue_city: 'Skerrymouth',
        venue_state: 'North Shore',
        venue_country: 'United Kingdom',
        is_verified: venue.verified ? 1 : 0,
        is_closed: venue.closed ? 1 : 0,
        is_testing_venue: 0,
        is_hidden: venue.home ? 1 : 0,
        _geoloc: venue.at,
      },
    })),

  user: (world: World, records: Records): Entry[] =>
    [...world.people.values()].map(person => ({
      texts: [`${person.first_name} ${person.last_name}`, person.user_name],
      weight: person.friends.size,
      hit: {
        uid: person.uid,
        user_name: person.user_name,
        first_name: person.first_name,
        last_name: person.last_name,
        user_avatar: records.avatar(person),
        is_supporter: person.supporter,
        user_friends: [...person.friends],
        is_search: person.settings.settings.is_search,
      },
    })),
};

/** Every word of the query must occur: at the start of the name best, at the start of a word next, else anywhere. */
export function findHits(entries: Entry[], query: string, exact: boolean): Hit[] {
  // Splits on anything but letters and digits of any script, so punctuation in the query never has
  // to match.
  const words = normalize(query)
    .split(/[^\p{L}\p{N}]+/u)
    .filter(Boolean);
  const rank = ({ texts }: Entry) => {
    // The padding makes a space mark the start of a word, and one on each side a whole word, even
    // at the ends of the text. The bar survives the clean-up, so a phrase cannot run on from the
    // name into the next text.
    const spaced = ` ${texts
      .map(normalize)
      .join(' | ')
      .replace(/[^\p{L}\p{N}|]+/gu, ' ')} `;
    // A query without words passes here and gets rank 3 below for every entry, which leaves the
    // weight alone to order them.
    if (!words.every(word => spaced.includes(exact ? ` ${word} ` : word))) return 0;
    // The words must open the name in the order typed, though the last may be incomplete unless
    // exact is set. For Night Ferry, "Night Fer" ranks 3, "Ferry Night" ranks 2 and "erry" ranks
    // 1.
    if (spaced.startsWith(` ${words.join(' ')}`)) return 3;
    return words.every(word => spaced.includes(` ${word}`)) ? 2 : 1;
  };
  // Rank decides first, and weight only where the ranks are equal. Entries that tie on both keep
  // the order in which they were built, as the sort is stable.
  return entries
    .map(entry => ({ entry, rank: rank(entry) }))
    .filter(one => one.rank > 0)
    .sort((a, b) => b.rank - a.rank || b.entry.weight - a.entry.weight)
    .map(one => one.entry.hit);
}
