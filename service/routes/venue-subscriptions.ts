/*
 * Lists the caller's venue alerts, filtered by category and search text, then sorted and paged by
 * 25. Each row joins a stored id and alert type with its venue.
 */
import { matchesSearch } from '../format';
import type { Router } from '../router';
import { sortOptions, sorted, type SortOrders } from '../sort-orders';
import { categoryCounts, categoryId } from '../venue-categories';
import type { Venue } from '../world/types';

/** `position` counts up in the order of subscribing. */
const orders: SortOrders<{ venue: Venue; position: number }> = {
  date: { label: 'Most Recent', compare: (a, b) => b.position - a.position },
  date_asc: { label: 'Oldest First', compare: (a, b) => a.position - b.position },
  name: { label: 'Name (A-Z)', compare: (a, b) => a.venue.name.localeCompare(b.venue.name) },
};

/** The venues that the caller gets alerts from. */
export function venueSubscriptionRoutes({ world, get }: Router): void {
  get('/venue/subscribes', request => {
    // The map's insertion order supplies the position. Changing the type of an existing alert
    // keeps its place, while deleting it and subscribing again moves it to the end. Every stored
    // id must exist in world.venues.
    const all = [...request.caller.venueAlerts].map(([id, type], position) => ({ venue: world.venues.get(id)!, type, position }));
    const matching = all.filter(
      ({ venue }) => request.allows('sub_category_id', categoryId(venue.category)) && matchesSearch(request.text('q'), venue.name),
    );
    // The count is taken before paging. Categories are counted over all alerts, so filtering does
    // not shrink the choices.
    return {
      count: matching.length,
      items: request.page(sorted<(typeof all)[number]>(matching, orders, request.text('sort')), 25).map(({ venue, type }) => ({
        venue: request.records.venue(venue),
        subscribe_status: { is_subscribed: true, subscribe_type: type },
      })),
      ...(request.flag('categories') && { categories: categoryCounts(all.map(row => row.venue)), sorting_options: sortOptions(orders) }),
    };
  });
}
