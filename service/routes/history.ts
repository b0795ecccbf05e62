/*
 * Boils a person's check-ins down to one row per beer or venue, then sorts and pages the rows.
 * Beers are filtered as check-ins before the tally, so their counts and dates cover only matching
 * check-ins. Venues are tallied first and filtered as rows, so their counts cover all visits. The
 * sort tables work on the finished rows and also supply the sort options sent to the client.
 */
import type { Day } from '../../src/core/records';
import { ApiError } from '../api-error';
import type { ApiRequest } from '../api-request';
import { beerFilterLists, matchesBeerFilters } from '../beer-filters';
import { dateText, items, matchesSearch } from '../format';
import type { Router } from '../router';
import { sortOptions, sorted, type SortOrders } from '../sort-orders';
import { categoryCounts, categoryId } from '../venue-categories';
import { tally, type Tally } from '../world/tally';
import { dayOf } from '../world/time';
import type { Beer, Venue } from '../world/types';

const pageSize = 25;

const commonOrders: SortOrders<Tally<{ name: string }>> = {
  date: { label: 'Most Recent', compare: (a, b) => b.lastAt - a.lastAt },
  date_asc: { label: 'Oldest First', compare: (a, b) => a.firstAt - b.firstAt },
  checkin: { label: 'Most Check-ins', compare: (a, b) => b.count - a.count },
  name: { label: 'Name (A-Z)', compare: (a, b) => a.subject.name.localeCompare(b.subject.name) },
};

// Beers without a rating come last in both directions.
const beerOrders: SortOrders<Tally<Beer>> = {
  ...commonOrders,
  highest_rated: { label: 'Highest Rated', compare: (a, b) => (b.ratings[0] ?? 0) - (a.ratings[0] ?? 0) },
  lowest_rated: { label: 'Lowest Rated', compare: (a, b) => (a.ratings[0] ?? 6) - (b.ratings[0] ?? 6) },
  highest_abv: { label: 'Highest ABV', compare: (a, b) => b.subject.abv - a.subject.abv },
};

/** The distinct beers and venues of a user's check-ins, with search, filters and sort orders. */
export function historyRoutes({ world, get }: Router): void {
  get('/user/beers/:name?', request => {
    const all = world.checkinsOf(request.visiblePerson);
    const utcOffset = request.utcOffset;
    const [start_date, end_date] = [sentDay(request, 'start_date'), sentDay(request, 'end_date')];
    // A bound that is not set falls back to the date itself, so that side always passes. Both
    // bounds are inclusive, and the days compare correctly as text because year, month and day
    // have a fixed width.
    const inRange = (date: Day) => date >= (start_date ?? date) && date <= (end_date ?? date);
    // The day is worked out with the requester's offset, so a check-in close to midnight falls on
    // the day it has in that offset.
    const matching = all.filter(checkin => inRange(dayOf(checkin.at, utcOffset)) && matchesBeerFilters(request, checkin));
    const rows = sorted(
      tally(matching, one => one.beer),
      beerOrders,
      request.text('sort'),
    );
    // `total_count` is the number of distinct beers before any filter, `found` the number after.
    // The first check-in date is taken from the last element, which relies on `checkinsOf` listing
    // the newest first; with no check-ins at all it is today.
    return {
      total_count: new Set(all.map(one => one.beer)).size,
      found: rows.length,
      dates: { first_checkin_date: dayOf(all.at(-1)?.at ?? Date.now(), utcOffset), start_date, end_date },
      beers: items(request.page(rows, pageSize).map(row => ({ ...hadBeerItem(request, row), rating_score: row.ratings[0] ?? 0 }))),
      ...beerFilterLists(request, all, sortOptions(beerOrders)),
    };
  });

  get('/user/venues/:name?', request => {
    const all = tally(world.checkinsOf(request.visiblePerson), one => one.venue);
    const matching = all.filter(
      ({ subject }) => request.allows('sub_category_id', categoryId(subject.category)) && matchesSearch(request.text('q'), subject.name),
    );
    // Categories are counted over all rows, not the matching ones, so choosing one category does
    // not make the others vanish from the list. They and the sort options are sent only if the
    // `categories` flag is set.
    return {
      total_count: all.length,
      found: matching.length,
      venues: items(
        request.page(sorted<Tally<Venue>>(matching, commonOrders, request.text('sort')), pageSize).map(row => ({
          venue: request.records.venue(row.subject),
          total_count: row.count,
          first_visit: dateText(row.firstAt),
          recent_visit: dateText(row.lastAt),
        })),
      ),
      ...(request.flag('categories') && {
        categories: categoryCounts(all.map(row => row.subject)),
        sorting_options: sortOptions(commonOrders),
      }),
    };
  });

  // Sends a bare array of distinct beer ids, without paging and without the `items` wrapper.
  get('/user/user_beer_list', request => [...new Set(world.checkinsOf(request.caller).map(one => one.beer.bid))]);
}

/** A beer with the number and dates of a person's check-ins of it. */
export const hadBeerItem = (request: ApiRequest, row: Tally<Beer>) => ({
  ...request.records.beerItem(row.subject),
  count: row.count,
  first_created_at: dateText(row.firstAt),
  recent_created_at: dateText(row.lastAt),
});

/** The app sends `false` for a date that is not set. */
function sentDay(request: ApiRequest, name: string): Day | undefined {
  const text = request.text(name);
  // Undefined leaves that end of the range open.
  if (text === '' || text === 'false') return undefined;
  // The comparison in the beers route needs this exact form: without leading zeros, month 9 would
  // sort after month 10.
  if (!/^\d{4}-\d\d-\d\d$/.test(text)) throw new ApiError(`The value of ${name} is not a date.`);
  return text;
}
