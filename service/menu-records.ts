/*
 * Turns the world's menus into the API's records, from a single item up to a whole menu. Items are
 * built through the caller's Records, so has_had and your_count are that caller's, and sections
 * and summaries reuse the same item record.
 */
import type * as Api from '../src/core/records';
import { dateText, items } from './format';
import type { Records } from './records';
import { entriesOf, menusOf, newestFirst, type Menu, type MenuEntry, type Section } from './world/menus';
import type { Venue } from './world/types';

export const menuPageSize = 15;

/**
 * The 0 gives an empty menu the date of time 0, where Math.max of nothing would be -Infinity.
 */
export const lastChange = (entries: MenuEntry[]): Api.DateText => dateText(Math.max(0, ...entries.map(entry => entry.since)));

/**
 * A price of 4.5 is sent as '4.50', and a serving without a price as 'N/A'.
 */
export function menuItemRecord(records: Records, { beer, since, servings }: MenuEntry): Api.MenuItem {
  const item = records.beerItem(beer);
  const created_at = dateText(since);
  return {
    ...item,
    your_count: item.your_count ?? 0,
    created_at,
    containers: servings.map(({ name, price }) => ({
      serving_type: name,
      created_at,
      price: { value: price?.toFixed(2) ?? 'N/A', currency_symbol: '£' },
    })),
  };
}

/** A section with its first beers. */
export const sectionRecord = (records: Records, { section_id, name, text, entries }: Section): Api.MenuSection => ({
  section_id,
  section_name: name,
  section_description: text,
  total_count: entries.length,
  items: entries.slice(0, menuPageSize).map(entry => menuItemRecord(records, entry)),
});

/**
 * The total and the date come from all entries of the menu, whatever sections are passed, so a
 * bare heading still tells the full count.
 */
export function menuRecord(menu: Menu, sections: Api.MenuSection[] = []): Api.Menu {
  const entries = entriesOf(menu);
  return {
    menu_id: menu.menu_id,
    ng_menu_id: menu.menu_id,
    menu_name: menu.name,
    menu_description: menu.text,
    total_item_count: entries.length,
    updated_at: lastChange(entries),
    sections: items(sections),
  };
}

/** What the venue's own record says of its menus: their headings and the newest beers. */
export function menuSummary(records: Records, venue: Venue): { menus: Api.Menu[]; recently_added: Api.Items<Api.MenuItem> } {
  const menus = menusOf(venue);
  const newest = entriesOf(...menus).sort(newestFirst);
  return {
    menus: menus.map(menu => menuRecord(menu)),
    recently_added: items(newest.slice(0, 3).map(entry => menuItemRecord(records, entry))),
  };
}
