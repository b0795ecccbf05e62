/*
 * Turns list entries into the records that clients get, and defines the orders in which lists can
 * be sorted. `ordersOf` picks the orders that a list offers; `entryRecord` builds one entry and
 * lets `sortRecord` add the detail it was sorted by. The keys of `sortDetails` have to match those
 * of `listOrders`, because the label is looked up there.
 */
import type { CustomListItem, Day, SqlDate } from '../src/core/records';
import { dateText } from './format';
import type { Records } from './records';
import { sortOptions, type SortOrders } from './sort-orders';
import { kindOf } from './world/lists';
import type { ItemList, ListEntry } from './world/types';

/**
 * A missing date becomes a date of zeros rather than null, in the same text format.
 */
const sqlDate = (date?: Day): SqlDate => `${date ?? '0000-00-00'} 00:00:00`;
const nameOf = ({ beer, brewery, venue }: ListEntry) => (beer ?? brewery ?? venue)?.name ?? '';
const newestFirst = (a: ListEntry, b: ListEntry) => b.created - a.created;

/** Entries without the date come last. */
const byDate = (dateOf: (entry: ListEntry) => Day | undefined) => (a: ListEntry, b: ListEntry) =>
  (dateOf(a) ?? '9999').localeCompare(dateOf(b) ?? '9999');

/**
 * Oldest first is the same comparison with its arguments swapped.
 */
export const wishListOrders: SortOrders<ListEntry> = {
  date: { label: 'Newest First', compare: newestFirst },
  date_asc: { label: 'Oldest First', compare: (a, b) => newestFirst(b, a) },
  name: { label: 'Name (A-Z)', compare: (a, b) => nameOf(a).localeCompare(nameOf(b)) },
};

/**
 * Adds the orders that need noted details. Price and quantity go from high to low, and an entry
 * without a price counts as 0, so it comes last.
 */
const listOrders: SortOrders<ListEntry> = {
  ...wishListOrders,
  best_by: { label: 'Best By Date', compare: byDate(entry => entry.bestBy) },
  bottled: { label: 'Bottled Date', compare: byDate(entry => entry.bottled) },
  purchased: { label: 'Purchase Date', compare: byDate(entry => entry.bought) },
  price: { label: 'Purchase Price', compare: (a, b) => (b.price ?? 0) - (a.price ?? 0) },
  quantity: { label: 'Quantity', compare: (a, b) => b.quantity - a.quantity },
};

export const ordersOf = ({ keepsDetails }: ItemList) => (keepsDetails ? listOrders : wishListOrders);

/** The detail that a list is sorted by is shown with each entry. An empty type means that the entry has none. */
const sortDetails: Record<string, (entry: ListEntry) => [type: string, value: string]> = {
  best_by: entry => ['date', sqlDate(entry.bestBy)],
  bottled: entry => ['date', sqlDate(entry.bottled)],
  purchased: entry => ['date', sqlDate(entry.bought)],
  // A price of 0 is treated like a missing one; 4.5 becomes "4.50".
  price: ({ price }) => (price ? ['price', price.toFixed(2)] : ['', '']),
  quantity: ({ quantity }) => ['number', String(quantity)],
};

export function entryRecord(records: Records, list: ItemList, entry: ListEntry, sort = ''): CustomListItem {
  // An entry for a beer also gets the beer's brewery. That is why `item_id` below tries the beer
  // and the venue before the brewery: otherwise a beer would be given its brewery's id.
  const { beer, brewery = beer?.brewery, venue, bought, bottled, bestBy, boughtAt, photo } = entry;
  const images = photo ? records.images(photo) : undefined;
  // Without a container this asks for number 0. The record then has 0 as its container unless the
  // serving has a `container_id`.
  const serving = records.serving(entry.container ?? 0);
  return {
    list_item_id: entry.list_item_id,
    item_id: beer?.bid ?? venue?.venue_id ?? brewery?.brewery_id ?? 0,
    item_type: kindOf(entry),
    ...(beer ? { beer: records.beer(beer) } : {}),
    ...(brewery ? { brewery: records.brewery(brewery), brewery_name: brewery.name } : {}),
    ...(venue ? { venue: records.venue(venue), venue_name: venue.name } : {}),
    created_at: dateText(entry.created),
    list_meta: records.list(list),
    quantity: entry.quantity,
    container: 'container_id' in serving ? serving : 0,
    notes: entry.notes ?? null,
    purchase_price: (entry.price ?? 0).toFixed(2),
    purchase_location: boughtAt ? records.venue(boughtAt) : null,
    purchase_date: sqlDate(bought),
    bottled_date: sqlDate(bottled),
    best_by_date: sqlDate(bestBy),
    purchase_date_iso: bought ?? '0000-00-00',
    bottled_date_iso: bottled ?? '0000-00-00',
    best_by_date_iso: bestBy ?? '0000-00-00',
    photo: images?.photo_img_md ?? null,
    photo_raw: images?.photo_img_lg ?? null,
    ...sortRecord(list, entry, sort),
  };
}

function sortRecord(list: ItemList, entry: ListEntry, sort: string) {
  // `sort` can be any text. `hasOwn` keeps names that every object inherits, such as `toString`,
  // from being taken for a detail. Orders without a detail, such as `name`, add no fields.
  if (!list.keepsDetails || !Object.hasOwn(sortDetails, sort)) return {};
  const [custom_sort_type, custom_sort_value] = sortDetails[sort](entry);
  const custom_sort_field = sortOptions(listOrders).find(option => option.sort_key === sort)?.sort_name;
  return { custom_sort_field, custom_sort_type, custom_sort_value };
}
