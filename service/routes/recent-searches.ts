/*
 * Keeps a short history of opened search results for each person, as pairs of kind and id. Records
 * are built from the world on every read, so a renamed beer shows its present name. Reading and
 * adding answer with the same list, made by `recent`.
 */
import type { RecentItem } from '../../src/core/records';
import type { Router } from '../router';
import { ApiError } from '../api-error';
import { items } from '../format';
import type { Person } from '../world/types';
import type { Records } from '../records';

const kinds = ['Beer', 'Brewery', 'Venue'] as const;

/** The search results that the caller opened lately. */
export function recentSearchRoutes({ world, get, post }: Router): void {
  const recent = (person: Person, records: Records) =>
    items(
      person.recentItems.flatMap(({ item_type, id }): RecentItem[] => {
        // Each kind has its own map, so the id means nothing without `item_type`. An entry that is
        // no longer found yields an empty array and vanishes from the answer, but stays stored.
        const beer = item_type === 'Beer' && world.beers.get(id);
        if (beer) return [{ item_type, meta: { beer: records.beer(beer), brewery: records.brewery(beer.brewery) } }];
        const brewery = item_type === 'Brewery' && world.breweries.get(id);
        if (brewery) return [{ item_type, meta: records.brewery(brewery) }];
        const venue = item_type === 'Venue' && world.venues.get(id);
        return venue ? [{ item_type, meta: records.venue(venue) }] : [];
      }),
    );
  get('/account/recently_added', request => recent(request.caller, request.records));
  post('/account/recently_added', request => {
    // Finding the value in `kinds` both checks the text and gives it the narrow type.
    const item_type = kinds.find(kind => kind === request.text('item_type'));
    const id = request.number('item_id');
    // An id of 0 is refused like a missing one.
    if (!item_type || !id) throw new ApiError('This search result could not be kept.');
    // Removing the same pair first moves a reopened result to the front instead of listing it
    // twice. With ten kept, a new one pushes out the oldest, while a reopened one leaves all ten.
    const others = request.caller.recentItems.filter(item => item.item_type !== item_type || item.id !== id);
    request.caller.recentItems = [{ item_type, id }, ...others].slice(0, 10);
    return recent(request.caller, request.records);
  });
  // Accepted, but nothing is stored.
  post('/account/recently_added_bulk', () => ({}));
  post('/account/delete_recently_added', request => {
    request.caller.recentItems = [];
    return {};
  });
}
