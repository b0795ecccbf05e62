/*
 * Keeps people's lists of beers, breweries and venues, including the wish list, which is made on
 * first use. Entries are found by the thing they hold, so a thing is added just once, and adding
 * or removing updates the list's `changed` time.
 */
import type { Beer, Brewery, ItemList, ListEntry, Person, Venue } from './types';
import type { World } from './world';

export type Subject = Pick<ListEntry, 'beer' | 'brewery' | 'venue'>;

/**
 * Compares by object identity in `entryOf`, so a copy of a beer does not count as the same one.
 */
const thingOf = ({ beer, brewery, venue }: Subject): Beer | Brewery | Venue | undefined => beer ?? brewery ?? venue;

export const kindOf = ({ beer, brewery }: Subject) => (beer ? 'beer' : brewery ? 'brewery' : 'venue');

export const entryOf = (list: ItemList, subject: Subject): ListEntry | undefined =>
  list.items.find(entry => thingOf(entry) === thingOf(subject));

/** Everybody has a wish list from the first time that it is needed. */
export function wishListOf(world: World, owner: Person): ItemList {
  // The id 0 marks a wish list for every owner, so it identifies a list only together with the
  // owner.
  const held = world.lists.find(list => list.owner === owner && list.list_id === 0);
  if (held) return held;
  const list = newList(owner, { list_id: 0, name: 'Wish List', isPublic: 1, offersRemoval: true }, world.now());
  world.lists.unshift(list);
  return list;
}

export function newList(owner: Person, facts: Pick<ItemList, 'list_id' | 'name'> & Partial<ItemList>, created: number): ItemList {
  // `facts` comes last and so overrides the defaults.
  return { owner, text: '', isPublic: 1, keepsDetails: false, offersRemoval: false, created, changed: created, items: [], ...facts };
}

/** Adds the subject unless the list has it already. */
export function addEntry(world: World, list: ItemList, { beer, brewery, venue }: Subject): ListEntry {
  const held = entryOf(list, { beer, brewery, venue });
  if (held) return held;
  const entry: ListEntry = { list_item_id: world.nextId(), beer, brewery, venue, quantity: 1, created: world.now() };
  list.items.push(entry);
  list.changed = entry.created;
  // Only the wish list does this, and only for beers.
  if (beer && list.list_id === 0 && list.owner.settings.wish_list_subscribe_status) list.owner.beerAlerts.add(beer.bid);
  return entry;
}

export function removeEntry(world: World, list: ItemList, entry: ListEntry): void {
  list.items = list.items.filter(other => other !== entry);
  list.changed = world.now();
}
