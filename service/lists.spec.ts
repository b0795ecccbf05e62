/*
 * Checks custom lists and the wish list from the outside: moving and editing items, membership,
 * filters, privacy and alerts. A fresh sign-in as demo comes before each test, and lists are found
 * by their names, so ids needn't be known. Where access matters, a second user, newcomer, sends
 * the same kind of requests.
 */
import type { BeerDetails, CustomList, CustomListItem, Items } from '../src/core/records';
import { beforeEach, expect, it } from 'vitest';
import { signIn, type Client } from './test-client';

/**
 * The answer is the page of items itself, with the data of the list beside it. `filters` is there
 * only on request.
 */
type View = Items<CustomListItem> & {
  list: CustomList;
  total_count: number;
  filter_type: string;
  filters?: Items<{ filter_name: string }>;
};

let demo: Client;

beforeEach(async () => {
  demo = await signIn('demo');
});

const listsOf = async (client: Client, query = '') => (await client.get<Items<CustomList>>(`/custom_lists/userlists${query}`)).items;
/**
 * A name that isn't found gives undefined despite the `!`, and the test then fails where it reads
 * the list.
 */
const listNamed = async (name: string) => (await listsOf(demo)).find(list => list.list_name === name)!;
const view = (id: number, query = '') => demo.get<View>(`/custom_lists/view/${id}?${query}`);

it('keeps what was noted about an item through a move, and clears what an edit leaves out', async () => {
  const { list_id } = await demo.post<{ list_id: number }>('/custom_lists/add', 'list_name=Shelf&is_public=0&edit_item_view=1');
  const cellar = await listNamed('Cellar');
  // The item's id is kept because it stays valid on the other list: the edit after the move uses
  // it again.
  const [{ beer, list_item_id }] = (await view(cellar.list_id)).items;
  // A location id of 0 means none and comes back as null.
  const details = 'quantity=3&container=2&purchase_price=4.5&purchase_location_id=0&notes=Dark&best_by_date=2031-02-28';
  await demo.post(`/custom_lists/upsertitem/${list_item_id}`, details);
  await demo.post(`/custom_lists/moveitem/${list_item_id}`, `list_id=${list_id}`);
  const [moved] = (await view(list_id)).items;
  expect(moved).toMatchObject({
    quantity: 3,
    purchase_price: '4.50',
    notes: 'Dark',
    best_by_date_iso: '2031-02-28',
    purchase_location: null,
  });
  expect(moved).toMatchObject({ container: { container_name: 'Bottle' }, list_meta: { list_id }, purchase_date: '0000-00-00 00:00:00' });
  expect((await view(cellar.list_id)).items.some(item => item.beer?.bid === beer?.bid)).toBe(false);

  // Unlike the profile form, this one replaces everything: notes and the best-by date are left out
  // here and end up empty.
  const edited = await demo.post<CustomListItem>(`/custom_lists/upsertitem/${list_item_id}`, 'quantity=2&container=0&purchase_price=0');
  expect(edited).toMatchObject({ quantity: 2, container: 0, purchase_price: '0.00', notes: '', best_by_date_iso: '0000-00-00' });
});

it('puts an item on a list once, and says which lists have it', async () => {
  const [list, { list_id }] = [await listNamed('Worth the Detour'), await listNamed('Small but Mighty')];
  // The filter makes sure that the first item is a venue, since this list has several kinds.
  const venue = (await view(list.list_id, 'filter_type=venue')).items[0].item_id;
  const form = `item_id=${venue}&item_type=venue`;
  await demo.post(`/custom_lists/additemenhanced/${list_id}`, form);
  // A second attempt is refused with 400, not ignored.
  expect(await demo.request('POST', `/custom_lists/additemenhanced/${list_id}`, form)).toMatchObject({ status: 400 });
  const marked = (await listsOf(demo, `?vid=${venue}`)).filter(one => one.is_in_list).map(one => one.list_name);
  expect(marked).toEqual(['Small but Mighty', 'Worth the Detour']);
  // Somebody who has made no lists still has a wish list, which is marked as such and doesn't
  // contain the venue.
  const rows = await listsOf(await signIn('newcomer'), `?vid=${venue}`);
  expect(rows.map(one => [one.is_wish_list, one.is_in_list, one.is_notes])).toEqual([[1, false, 0]]);
});

it('narrows a list of several kinds, and brings every filter section with any flag', async () => {
  const { list_id } = await listNamed('Worth the Detour');
  // One flag is enough to bring the sections for beers, breweries and venues alike.
  const mixed = await view(list_id, 'filters=true');
  expect(Object.keys(mixed)).toEqual(
    expect.arrayContaining(['styles', 'breweries', 'countries', 'brewery_types', 'categories', 'brewery_countries', 'filters']),
  );
  expect(mixed.filters?.items.map(one => one.filter_name)).toEqual(['Beer', 'Brewery', 'Venue']);
  expect(mixed).toMatchObject({ filter_type: '', total_count: 8 });
  // The total follows the filter: 2 of the 8 items are breweries.
  expect(await view(list_id, 'filter_type=brewery')).toMatchObject({ filter_type: 'brewery', total_count: 2 });
  expect((await view(list_id)).filters).toBeUndefined();
});

it("hides private lists, and lets nobody change another user's", async () => {
  const [cellar, mighty] = [await listNamed('Cellar'), await listNamed('Small but Mighty')];
  const newcomer = await signIn('newcomer');
  // Cellar is missing here because it is private, so reading it by its id has to fail as well.
  expect((await listsOf(newcomer, '/demo')).map(list => list.list_name)).toEqual(['Wish List', 'Small but Mighty']);
  const [item] = (await view(cellar.list_id)).items;
  // The first three would reveal a private list or its item, the last two would change what
  // belongs to demo. Deleting is tried on a public list, because being allowed to see it must not
  // be enough.
  for (const [method, path] of [
    ['GET', `/custom_lists/view/${cellar.list_id}`],
    ['GET', `/custom_lists/viewitemenhanced/${item.list_item_id}`],
    ['POST', `/custom_lists/duplicatelist/${cellar.list_id}`],
    ['POST', `/custom_lists/delete/${mighty.list_id}`],
    ['POST', `/custom_lists/upsertitem/${item.list_item_id}`],
  ] as const)
    expect(await newcomer.request(method, path, method === 'POST' ? '' : undefined), path).not.toMatchObject({ status: 200 });
  // Copying a public list is allowed. The copy belongs to the newcomer and has all five items.
  await newcomer.post(`/custom_lists/duplicatelist/${mighty.list_id}`, '');
  expect(await listsOf(newcomer)).toMatchObject([{ is_wish_list: 1 }, { list_name: 'Small but Mighty', is_owner: 1, total_item_count: 5 }]);
});

it('adds beers to the wish list and takes them off', async () => {
  const { bid } = (await view((await listNamed('Cellar')).list_id)).items[0].beer!;
  const newcomer = await signIn('newcomer');
  const wishes = async () =>
    (await newcomer.get<{ beers: Items<{ beer: { bid: number } }> }>('/user/wishlist/newcomer')).beers.items.map(one => one.beer.bid);
  // Adding the same beer twice succeeds, unlike on other lists, but leaves one entry.
  for (const _ of [1, 2]) await newcomer.post('/user/wishlist/add', `bid=${bid}&is_rec=0`);
  expect(await wishes()).toEqual([bid]);
  await newcomer.post('/user/wishlist/delete', `bid=${bid}`);
  expect(await wishes()).toEqual([]);
});

it('sends alerts about a wished beer until it is checked in, if the user wants them', async () => {
  // Alerts are read from the beer's own page, as the signed-in user sees it.
  const hasAlerts = async () => (await demo.get<{ beer: BeerDetails }>('/beer/info/5030')).beer.subscribe_status.is_subscribed;
  const wish = (step: 'add' | 'delete') => demo.post(`/user/wishlist/${step}`, 'bid=5030');
  await wish('add');
  expect(await hasAlerts()).toBe(false);
  // The beer is taken off and added again after the setting is turned on, so the test covers beers
  // wished from then on, not those already on the list.
  await wish('delete');
  await demo.post('/beer/subscribewish', 'toggle_option=on');
  await wish('add');
  expect(await hasAlerts()).toBe(true);
  // The check-in alone ends the alerts; the test doesn't take the beer off the list.
  await demo.post('/checkin/add', 'bid=5030');
  expect(await hasAlerts()).toBe(false);
});
