/*
 * Serves the menus of one venue in two shapes: nested as menus, sections and items, or flat as one
 * list of matching entries. Both start from venueMenus, which throws when the venue is unknown.
 * Filtering and sorting happen in matches and so affect only the flat shape and the search; the
 * nested shape keeps the order of the menu. Each level is cut into pages, sections by s_offset and
 * items by the request's own paging, and the two seemore routes fetch what follows.
 */
import { ApiError } from '../api-error';
import type { ApiRequest } from '../api-request';
import { beerFilterLists, matchesBeerFilters } from '../beer-filters';
import { items } from '../format';
import { lastChange, menuItemRecord, menuPageSize, menuRecord, sectionRecord } from '../menu-records';
import type { Router } from '../router';
import { sortOptions, sorted, type SortOrders } from '../sort-orders';
import { entriesOf, menusOf, newestFirst, type Menu, type MenuEntry } from '../world/menus';

/**
 * A beer without ratings is divided by 1 instead of 0, since a NaN would leave the sort without a
 * usable order. A sum of 12 from 3 ratings gives 4.
 */
const meanRating = ({ beer: { ratings } }: MenuEntry) => ratings.sum / (ratings.count || 1);

/**
 * The keys are the values that the sort field of a request may hold. Oldest first is newestFirst
 * with its arguments swapped, so the two stay exact opposites.
 */
const orders: SortOrders<MenuEntry> = {
  name: { label: 'Name (A-Z)', compare: (a, b) => a.beer.name.localeCompare(b.beer.name) },
  date: { label: 'Newest First', compare: newestFirst },
  date_asc: { label: 'Oldest First', compare: (a, b) => newestFirst(b, a) },
  highest_rated: { label: 'Highest Rated', compare: (a, b) => meanRating(b) - meanRating(a) },
  highest_abv: { label: 'Highest ABV', compare: (a, b) => b.beer.abv - a.beer.abv },
  lowest_abv: { label: 'Lowest ABV', compare: (a, b) => a.beer.abv - b.beer.abv },
};

/** The menus of verified venues: in sections, or as one list that is filtered, sorted or searched. */
export function menuRoutes({ world, get, post }: Router): void {
  const venueMenus = (request: ApiRequest) => menusOf(request.find(world.venues, 'We do not know this place.'));

  get('/inventory/view/:id', request => {
    const menus = venueMenus(request);
    const all = entriesOf(...menus);
    // The last change and the filter choices are taken from all entries of the venue, also when
    // the flat list below is narrowed by filters.
    const common = { updated_at: lastChange(all), ...beerFilterLists(request, all, sortOptions(orders)) };
    if (request.text('format') === 'flat_containers') return { ...common, format: 'flat_containers', ...matches(request, all) };
    return {
      ...common,
      format: 'pagination',
      total_count: all.length,
      items: menus.map(menu => ({ menu: menuRecord(menu, sectionPage(request, menu)) })),
    };
  });

  get('/inventory/searchmenu/:id', request => {
    const found = matches(request, entriesOf(...venueMenus(request)));
    return { total_count: found.total_count, beers: items(found.items) };
  });

  get('/inventory/seemoremenu/:id', request => {
    // Only the menus of the venue in the address are searched, so a valid menu_id of another venue
    // counts as gone.
    const menu = venueMenus(request).find(one => one.menu_id === request.number('menu_id'));
    if (!menu) throw new ApiError('This menu is gone.');
    return { sections: items(sectionPage(request, menu)) };
  });

  get('/inventory/seemore/:id', request => {
    const sections = venueMenus(request).flatMap(menu => menu.sections);
    const section = sections.find(one => one.section_id === request.number('section_id'));
    if (!section) throw new ApiError('This part of the menu is gone.');
    // The total is that of the whole section and not of the page, so it can be compared with
    // offset and limit to see whether more items follow.
    return {
      meta: { offset: request.number('offset') ?? 0, limit: request.limit(menuPageSize), venue_id: Number(request.param()) },
      section_id: section.section_id,
      total_count: section.entries.length,
      items: itemPage(request, section.entries),
    };
  });

  post('/helpers/track_menu', () => ({}));
}

const itemPage = (request: ApiRequest, entries: MenuEntry[]) =>
  request.page(entries, menuPageSize).map(entry => menuItemRecord(request.records, entry));

function sectionPage(request: ApiRequest, { sections }: Menu) {
  // A negative offset would make slice count from the end of the sections, so it is raised to 0.
  // An offset past the end gives an empty page.
  const offset = Math.max(0, request.number('s_offset') ?? 0);
  return sections.slice(offset, offset + menuPageSize).map(section => sectionRecord(request.records, section));
}

/**
 * The total is counted before paging. Sorting the complete result before taking a page keeps the
 * order consistent from one page to the next.
 */
function matches(request: ApiRequest, all: MenuEntry[]) {
  const found = all.filter(entry => matchesBeerFilters(request, entry));
  return { total_count: found.length, items: itemPage(request, sorted(found, orders, request.text('sort'))) };
}
