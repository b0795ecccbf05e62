/*
 * Checks one shop's menus through the inventory requests. The first test walks the pages of both
 * layouts, sections and flat list, and compares the beers they yield. The second compares the
 * totals promised by the filter choices with those of filtered requests.
 */
import { expect, it } from 'vitest';
import type { FilterLists, Items, Menu, MenuItem, MenuSection } from '../src/core/records';
import { signIn } from './test-client';

type Flat = { total_count: number; items: MenuItem[] };
const shop = 308;
/**
 * The default sort compares ids as text, which is enough to compare two lists regardless of their
 * order.
 */
const bids = (items: MenuItem[]) => items.map(item => item.beer.bid).sort();

it('has the same beers, each once, in the pages of the sections and of the flat list', async () => {
  const { get } = await signIn('demo');
  const view = await get<{ total_count: number; items: { menu: Menu }[] }>(`/inventory/view/${shop}?format=pagination`);
  const sectioned: MenuItem[] = [];
  for (const { menu } of view.items) {
    // The view holds the first sections and this request those after the 15th. Both bring the
    // first beers of a section, so seemore continues at 15.
    const more = await get<{ sections: Items<MenuSection> }>(`/inventory/seemoremenu/${shop}?menu_id=${menu.menu_id}&s_offset=15`);
    for (const { section_id, items } of [...menu.sections.items, ...more.sections.items])
      sectioned.push(...items, ...(await get<Flat>(`/inventory/seemore/${shop}?section_id=${section_id}&offset=15`)).items);
  }
  const flat: MenuItem[] = [];
  for (let offset = 0; offset < view.total_count; offset += 15)
    flat.push(...(await get<Flat>(`/inventory/view/${shop}?format=flat_containers&sort=date&offset=${offset}`)).items);

  expect(new Set(bids(flat)).size).toBe(60);
  expect(bids(sectioned)).toEqual(bids(flat));
  const dates = flat.map(item => Date.parse(item.created_at));
  expect(dates).toEqual([...dates].sort((a, b) => b - a));
});

it('finds as many beers as the choices of the filters promise', async () => {
  const { get } = await signIn('demo');
  const { styles, countries } = await get<Required<FilterLists>>(`/inventory/view/${shop}?format=pagination&styles=true&countries=true`);
  const [first, second] = styles.items;
  const count = async (query: string) => (await get<Flat>(`/inventory/view/${shop}?format=flat_containers&${query}`)).total_count;
  // The sum is right only because a beer has a single style, so no beer counts under both choices.
  expect(await count(`type_id=${first.type_id},${second.type_id}`)).toBe(first.total_count! + second.total_count!);
  expect(await count(`country_id=${countries.items[0].country_id}`)).toBe(countries.items[0].total_count);
});
