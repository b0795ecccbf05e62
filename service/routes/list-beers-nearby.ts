/*
 * Finds places for the beers of one list and answers with one row for each pair of beer and venue.
 * The wanted beers come from a list of the caller, the venues from a search around the request's
 * position, and the two meet in the flatMap over venues. Each pair is kept as a Found, which holds
 * the raw values for sorting beside the finished record that is sent. Sorting comes before the cut
 * to the maximum, so the chosen order decides which rows survive.
 */
import type { TrendingBeer, Venue as VenueRecord } from '../../src/core/records';
import { ApiError } from '../api-error';
import type { ApiRequest } from '../api-request';
import { groupBy } from '../collections';
import { dateText, items } from '../format';
import type { Router } from '../router';
import { sortOptions, sorted, type SortOrders } from '../sort-orders';
import { wishListOf } from '../world/lists';
import type { Beer } from '../world/types';
import { checkinsByVenue, countUsers, publicVenues, sightingSpan } from './nearby';

const radii = [1, 5, 10, 15, 20, 25, 30, 50, 75];
const most = 100;

interface Found {
  beer: Beer;
  seen: number;
  distance: number;
  record: TrendingBeer & { venue: VenueRecord };
}

const orders: SortOrders<Found> = {
  distance: { label: 'Nearest First', compare: (a, b) => a.distance - b.distance },
  date: { label: 'Last Seen', compare: (a, b) => b.seen - a.seen },
  name: { label: 'Name (A-Z)', compare: (a, b) => a.beer.name.localeCompare(b.beer.name) },
};

/** Where the beers of a list are to be had: on the menus of verified venues, or checked in lately at others. */
export function listBeersNearbyRoutes({ world, get }: Router): void {
  // An id of 0 or none at all means the wish list. Other ids are looked up among the caller's own
  // lists, so the id of somebody else's list is answered as missing. Entries that are breweries or
  // venues drop out of the set.
  const beersOf = (request: ApiRequest): Set<Beer> => {
    const { caller } = request;
    const id = Number(request.param());
    const list = id ? world.listsOf(caller, caller).find(one => one.list_id === id) : wishListOf(world, caller);
    if (!list) throw new ApiError('This list is no longer here.');
    return new Set(list.items.flatMap(({ beer }) => beer ?? []));
  };

  get('/custom_lists/nearby/:id?', request => {
    const { records, unit } = request;
    const wanted = beersOf(request);
    const visits = checkinsByVenue(world, sightingSpan);
    const found = request
      .near(publicVenues(world), venue => venue.at, request.number('radius') ?? 20)
      .flatMap(({ item: venue, distance }): Found[] => {
        // Check-ins of beers that are not wanted get undefined as their key, since the keys of
        // this map are used as beers below.
        const checkins = new Map(groupBy(visits.get(venue) ?? [], one => (wanted.has(one.beer) ? one.beer : undefined)));
        const taps = new Map(venue.verified ? venue.taps.map(tap => [tap.beer, tap.since]) : []);
        // At a verified venue the menu alone decides which beers appear; check-ins there only add
        // to the users and the last sighting. Elsewhere a beer needs a check-in.
        const beers = venue.verified ? [...taps.keys()].filter(beer => wanted.has(beer)) : [...checkins.keys()];
        return beers.map(beer => {
          const drunk = checkins.get(beer) ?? [];
          const since = taps.get(beer);
          // The later of menu date and check-ins counts: on the menu since 100 and drunk at 80 and
          // 130 gives 130. A beer without a menu date has a check-in, so the 0 never wins.
          const seen = Math.max(since ?? 0, ...drunk.map(one => one.at));
          const record = {
            ...records.beerItem(beer),
            venue: records.venue(venue),
            distance,
            distinct_users: countUsers(drunk),
            recent_created_at: dateText(seen),
            ...(since ? { created_at: dateText(since) } : {}),
          };
          return { beer, seen, distance, record };
        });
      });
    // Object.hasOwn looks at the table's own keys, so a text such as toString falls back to
    // distance instead of reaching an inherited member.
    const sort = Object.hasOwn(orders, request.text('sort')) ? request.text('sort') : 'distance';
    return {
      ...items(
        sorted(found, orders, sort)
          .slice(0, most)
          .map(one => one.record),
      ),
      sort,
      distance: String(request.number('radius') ?? 20),
      distances: items(radii.map(one => ({ radius_name: `${one} ${unit === 'km' ? 'km' : 'mi'}`, radius_key: String(one) }))),
      sorting_options: sortOptions(orders),
      max_items: found.length > most,
    };
  });
}
