/*
 * Serves lists from creation to deletion, together with their entries and the wish list. A handler
 * first resolves the id through one of the guards at the top, which throw an ApiError when the
 * list or entry is missing or not open to the caller, and only then reads or changes it. Lists
 * live in world.lists and are changed in place, so checks that can fail have to run before the
 * first write. Reading goes through matchesFilters, then sorting, then paging, while
 * filterSections works out the choices offered beside the result.
 */
import type { Day } from '../../src/core/records';
import { ApiError } from '../api-error';
import type { ApiRequest } from '../api-request';
import { beerFilterLists, matchesBeerFilters } from '../beer-filters';
import { groupBy } from '../collections';
import { dateText, items, matchesSearch } from '../format';
import { entryRecord, ordersOf, wishListOrders } from '../list-records';
import type { Router } from '../router';
import { sortOptions, sorted } from '../sort-orders';
import { storePicture } from '../uploads';
import { categoryCounts, categoryId } from '../venue-categories';
import { countryId } from '../world/countries';
import { addEntry, entryOf, kindOf, newList, removeEntry, wishListOf, type Subject } from '../world/lists';
import { servings } from '../world/servings';
import type { ItemList, ListEntry } from '../world/types';
import { unknownBeer } from './beers';

const gone = 'This list is no longer here.';
const entryGone = 'This item is no longer on the list.';
const pageSize = 25;
/**
 * A single one of these flags in the request is enough to get the whole set of filter sections.
 */
const sections = ['styles', 'breweries', 'countries', 'brewery_types', 'categories', 'brewery_countries', 'filters'];

/** Lists of beers, breweries and venues, and the wish list. */
export function listRoutes({ world, get, post }: Router): void {
  // Two conditions must hold: the list is among those of its owner that the caller gets to see,
  // and the caller may see the owner at all. The caller passes the message for a missing list,
  // because some routes look for a list and others for an entry.
  const visible = (request: ApiRequest, list: ItemList | undefined, notFound: string): ItemList => {
    if (!list) throw new ApiError(notFound);
    const mayView = world.listsOf(list.owner, request.caller).includes(list) && request.canSee(list.owner);
    if (!mayView) throw new ApiError('You cannot see this list.');
    return list;
  };
  /** Wish lists have no id of their own. */
  const listWith = (id: number) => world.lists.find(list => id !== 0 && list.list_id === id);
  const visibleList = (request: ApiRequest) => visible(request, listWith(Number(request.param())), gone);
  // For changes, being able to see a list is not enough: the caller must be its owner.
  const ownList = (request: ApiRequest, id = Number(request.param())): ItemList => {
    const list = listWith(id);
    if (!list) throw new ApiError(gone);
    if (list.owner !== request.caller) throw new ApiError('This list belongs to somebody else.');
    return list;
  };
  // Searches the lists of all people, so the result says nothing about access. Callers have to
  // check the owner or pass it through visible.
  const holderOf = (id: number) => world.lists.find(list => list.items.some(entry => entry.list_item_id === id));
  // An entry on somebody else's list gives the same message as one that does not exist.
  const ownEntry = (request: ApiRequest, id = Number(request.param())): { list: ItemList; entry: ListEntry } => {
    const list = holderOf(id);
    const entry = list?.items.find(one => one.list_item_id === id);
    if (!list || !entry || list.owner !== request.caller) throw new ApiError(entryGone);
    return { list, entry };
  };
  // Type and id default to the request's own fields; routes that name their subject differently,
  // such as by bid, pass both themselves.
  const subjectOf = (request: ApiRequest, type = request.text('item_type'), id = request.text('item_id')): Subject => {
    if (type === 'beer') return { beer: request.find(world.beers, unknownBeer, id) };
    if (type === 'brewery') return { brewery: request.find(world.breweries, 'We do not know this brewery.', id) };
    if (type === 'venue') return { venue: request.find(world.venues, 'We do not know this place.', id) };
    throw new ApiError('Only beers, breweries and venues can be on a list.');
  };

  get('/custom_lists/userlists/:name?', request => {
    const person = request.visiblePerson;
    // The result is not used. The call stands here for its effect on the person's lists, so it
    // must come before listsOf reads them.
    wishListOf(world, person);
    // The first of the three keys that is present wins. Without one, the rows carry no is_in_list
    // field at all, which differs from false.
    const key = ['bid', 'brewery_id', 'vid'].find(name => request.has(name));
    const wanted = key && subjectOf(request, { bid: 'beer', brewery_id: 'brewery', vid: 'venue' }[key], request.text(key));
    return items(
      request.page(world.listsOf(person, request.caller), pageSize).map(list => ({
        ...request.records.list(list),
        ...(wanted ? { is_in_list: !!entryOf(list, wanted) } : {}),
      })),
    );
  });

  get('/custom_lists/view/:id', request => {
    const list = visibleList(request);
    const kinds = new Set(list.items.map(kindOf));
    // Without a requested type, a list of one kind reports that kind, so a list of three beers
    // gives beer. A mixed or empty list gives an empty text, which lets all entries through.
    const filter_type = request.text('filter_type') || (kinds.size === 1 ? [...kinds][0] : '');
    const ofKind = list.items.filter(entry => !filter_type || kindOf(entry) === filter_type);
    // The filter sections are handed ofKind and not this narrower result, so choosing a filter
    // does not remove entries from their input. The total is that of all matches, before paging.
    const found = ofKind.filter(entry => matchesFilters(request, entry));
    const sort = request.text('sort');
    return {
      list: request.records.list(list),
      total_count: found.length,
      filter_type,
      items: request.page(sorted(found, ordersOf(list), sort), pageSize).map(entry => entryRecord(request.records, list, entry, sort)),
      ...(sections.some(name => request.flag(name)) ? filterSections(request, list, ofKind) : {}),
    };
  });

  // Shared by adding and editing, so both demand a name. An is_public other than 0, 1 or 2 becomes
  // 1, for example 7 or a missing value; a 0 survives because ?? replaces only null and undefined.
  const listForm = (request: ApiRequest) => {
    const name = request.text('list_name');
    if (!name) throw new ApiError('Please give your list a name.');
    return {
      name,
      text: request.text('list_description'),
      isPublic: ([0, 1, 2] as const).find(one => one === request.number('is_public')) ?? 1,
      keepsDetails: request.flag('edit_item_view'),
      offersRemoval: request.flag('is_remove_checkin'),
    };
  };
  post('/custom_lists/add', request => {
    const list = newList(request.caller, { list_id: world.nextId(), ...listForm(request) }, world.now());
    world.lists.push(list);
    return { list_id: list.list_id };
  });
  post('/custom_lists/edit/:id', request => {
    // The arguments are evaluated before anything is assigned, so a foreign list or a missing name
    // leaves the list as it was.
    Object.assign(ownList(request), listForm(request), { changed: world.now() });
    return {};
  });
  post('/custom_lists/delete/:id', request => {
    const list = ownList(request);
    world.lists = world.lists.filter(other => other !== list);
    return {};
  });
  post('/custom_lists/duplicatelist/:id', request => {
    const original = visibleList(request);
    const { caller } = request;
    const now = world.now();
    // The later fields override those of the original. The empty items matter most: without them
    // the copy would start with the original's own array, and the loop below would add to what it
    // is reading.
    const copy = newList(caller, { ...original, list_id: world.nextId(), owner: caller, items: [], created: now, changed: now }, now);
    for (const entry of original.items) addEntry(world, copy, entry);
    world.lists.push(copy);
    return {};
  });

  post('/custom_lists/additemenhanced/:id', request => {
    const list = ownList(request);
    const subject = subjectOf(request);
    if (entryOf(list, subject)) throw new ApiError(`This is already on "${list.name}".`);
    return entryRecord(request.records, list, addEntry(world, list, subject));
  });
  post('/custom_lists/removeitemenhanced/:id', request => {
    const list = ownList(request);
    const entry = entryOf(list, subjectOf(request));
    if (!entry) throw new ApiError(entryGone);
    removeEntry(world, list, entry);
    return {};
  });
  // Both lists must belong to the caller, and the target is checked before the entry leaves its
  // old list, so a refused move changes nothing. The same entry object is pushed, not a new one.
  // Moving an entry to the list it is on already is refused as a duplicate.
  post('/custom_lists/moveitem/:id', request => {
    const { list, entry } = ownEntry(request);
    const target = ownList(request, request.number('list_id'));
    if (entryOf(target, entry)) throw new ApiError(`This is already on "${target.name}".`);
    removeEntry(world, list, entry);
    target.items.push(entry);
    target.changed = world.now();
    return {};
  });

  // visible throws when no list holds the entry, so the lookup of the same id in that list cannot
  // come up empty.
  get('/custom_lists/viewitemenhanced/:id', request => {
    const id = Number(request.param());
    const list = visible(request, holderOf(id), entryGone);
    return entryRecord(
      request.records,
      list,
      list.items.find(entry => entry.list_item_id === id)!,
    );
  });
  // Replaces the details as a whole: a field left out of the request falls back to its default or
  // is cleared. A quantity of 0 is stored here and the entry stays, unlike in updatequantity.
  post('/custom_lists/upsertitem/:id', request => {
    const { list, entry } = ownEntry(request);
    // The prefix is cut off before the lookup, so fsq-12 searches for venue 12. An empty text
    // becomes the number 0 and means no place.
    const place = request.text('purchase_location_id').replace('fsq-', '');
    const [quantity = 1, container = 0, price = 0] = ['quantity', 'container', 'purchase_price'].map(name => request.number(name));
    if (!Number.isInteger(quantity) || quantity < 0) throw new ApiError('This quantity is not a whole number.');
    // Containers count from 1, and 0 means none: container 3 is servings[2].
    if (container && !servings[container - 1]) throw new ApiError('We do not know this serving style.');
    if (price < 0) throw new ApiError('A price cannot be below 0.');
    // The venue lookup and the three dates can still throw while this object is being built, which
    // is before the entry is touched.
    Object.assign(entry, {
      quantity,
      container,
      price,
      notes: request.text('notes'),
      boughtAt: Number(place) ? request.find(world.venues, 'We do not know this place.', place) : undefined,
      bought: dayField(request, 'purchase_date'),
      bottled: dayField(request, 'bottled_date'),
      bestBy: dayField(request, 'best_by_date'),
    } satisfies Partial<ListEntry>);
    list.changed = world.now();
    return entryRecord(request.records, list, entry);
  });
  post('/custom_lists/updatequantity', request => {
    let rows: unknown;
    try {
      // Unreadable JSON ends up at the same message as JSON that is not an array.
      rows = JSON.parse(request.text('data'));
    } catch {
      rows = undefined;
    }
    if (!Array.isArray(rows)) throw new ApiError('The quantities could not be read.');
    for (const { list_item_id, quantity } of rows as { list_item_id: unknown; quantity: unknown }[]) {
      const list = holderOf(Number(list_item_id));
      const entry = list?.items.find(one => one.list_item_id === Number(list_item_id));
      const left = Number(quantity);
      // A row with an unknown entry, another owner or an invalid quantity is skipped and the
      // remaining rows still apply, so the answer does not tell which ones took effect.
      if (!list || !entry || list.owner !== request.caller || !Number.isInteger(left) || left < 0) continue;
      entry.quantity = left;
      // Nothing left means that the entry goes: 2 stays on the list as 2, while 0 removes it.
      if (left === 0) removeEntry(world, list, entry);
    }
    return {};
  });
  post('/custom_lists/addphoto/:id', async request => {
    // Ownership is settled before the upload is stored, so a refused request leaves no picture
    // behind.
    const { entry } = ownEntry(request);
    entry.photo = (await storePicture(world, request.raw)).path;
    return {};
  });
  post('/custom_lists/deletephoto/:id', request => {
    ownEntry(request).entry.photo = undefined;
    return {};
  });

  get('/user/wishlist/:name', request => {
    const list = wishListOf(world, request.visiblePerson);
    // The filter choices are built from all beers on the wish list, not from the matches. The
    // flatMap also drops entries without a beer, for which the type allows.
    const rows = list.items.flatMap(({ beer, created }) => (beer ? { beer, created } : []));
    const isFound = (entry: ListEntry) => matchesFilters(request, entry);
    const found = sorted(list.items.filter(isFound), wishListOrders, request.text('sort'));
    return {
      total_count: found.length,
      created_at: dateText(list.created),
      updated_at: dateText(list.changed),
      beers: items(
        request
          .page(found, pageSize)
          .flatMap(({ beer, created }) => (beer ? { ...request.records.beerItem(beer), created_at: dateText(created) } : [])),
      ),
      ...beerFilterLists(request, rows, sortOptions(wishListOrders)),
    };
  });
  post('/user/wishlist/add', request => {
    addEntry(world, wishListOf(world, request.caller), subjectOf(request, 'beer', request.text('bid')));
    return {};
  });
  post('/user/wishlist/delete', request => {
    const list = wishListOf(world, request.caller);
    const entry = entryOf(list, subjectOf(request, 'beer', request.text('bid')));
    if (!entry) throw new ApiError('This beer is no longer on your wish list.');
    removeEntry(world, list, entry);
    return {};
  });
}

/**
 * An entry is judged by the filters of its own kind only, so a country filter has no effect on a
 * venue. Beers go to the beer filters shared with the menus. An entry with none of the three
 * subjects never matches.
 */
function matchesFilters(request: ApiRequest, { beer, brewery, venue }: ListEntry): boolean {
  if (beer) return matchesBeerFilters(request, { beer });
  const search = request.text('q');
  if (brewery)
    return (
      request.allows('brewery_id', brewery.brewery_id) &&
      request.allows('country_id', countryId(brewery.country)) &&
      matchesSearch(search, brewery.name, brewery.type, brewery.country)
    );
  return !!venue && request.allows('category_id', categoryId(venue.category)) && matchesSearch(search, venue.name, venue.category);
}

/** The choices of all filters, also of those that do not fit the kinds on this list. */
function filterSections(request: ApiRequest, list: ItemList, entries: ListEntry[]) {
  const beers = entries.flatMap(({ beer }) => (beer ? { beer } : []));
  const breweries = entries.flatMap(({ brewery }) => brewery ?? []);
  const venues = entries.flatMap(({ venue }) => venue ?? []);
  const beerLists = beerFilterLists(request, beers, [], name => name !== 'containers');
  // The kinds come from the whole list, while entries may be narrowed to one kind already. That
  // way somebody looking at the beers is still offered the breweries.
  const kinds = new Set(list.items.map(kindOf));
  // The order of the spreads matters: without beers, the breweries on the list replace what
  // beerLists has under that key, and with beers that key is left alone.
  return {
    ...beerLists,
    ...(beers.length
      ? {}
      : { breweries: items(breweries.map(one => ({ brewery_name: one.name, brewery_id: one.brewery_id, total_count: 1 }))) }),
    brewery_types: items(
      groupBy(breweries, one => one.type).map(([name, group]) => ({ brewery_type_name_plain: name, total_count: group.length })),
    ),
    brewery_countries: items(
      groupBy(breweries, one => one.country).map(([name, group]) => ({
        country_name: name,
        country_id: countryId(name),
        total_count: group.length,
      })),
    ),
    categories: items(
      categoryCounts(venues).items.map(({ sub_category, total_count }) => ({
        category_id: sub_category.sub_category_id,
        category_name: sub_category.sub_category_name,
        total_count,
      })),
    ),
    filters: items(
      (['beer', 'brewery', 'venue'] as const)
        .filter(kind => kinds.has(kind))
        .map(kind => ({ filter_name: kind[0].toUpperCase() + kind.slice(1) })),
    ),
    sorting_options: sortOptions(ordersOf(list)),
  };
}

/**
 * Gives undefined for an empty text and for one that starts with 0000, so both clear the date on
 * the entry.
 */
function dayField(request: ApiRequest, name: string): Day | undefined {
  const text = request.text(name);
  if (!text || text.startsWith('0000')) return undefined;
  // Both tests are needed. The pattern refuses other notations that Date.parse might accept, and
  // Date.parse refuses 2024-13-01, which has the right shape but no such month.
  if (!/^\d{4}-\d\d-\d\d$/.test(text) || isNaN(Date.parse(text))) throw new ApiError('This date could not be read.');
  return text;
}
