/*
 * Checks when a list goes back to its start and when it keeps its place: another text, segment,
 * place or radius must show its results from the top, while a further page or a refresh must leave
 * the position alone. `expectFromStart` carries the first half, scrolling away before each change
 * so that a 0 afterwards comes from that change. The tests differ in how a page is opened and what
 * is asked of it, and the last one checks the result counts told to screen readers.
 */
import type { Locator } from '@playwright/test';
import type { PageName } from '../src/pages/page-table';
import { expect, inside, openPage, openTab, refresh, test } from './app';
import { button, scrollTop, search } from './lists';

const harbour = { latitude: 55.42, longitude: -1.6 };
// Low, so that short lists scroll too.
test.use({ viewport: { width: 390, height: 380 }, permissions: ['geolocation'], geolocation: harbour });

/** Scrolls the list away from its start, and checks that what `ask` asks for is shown from there. */
async function expectFromStart(page: Locator, ask: () => Promise<unknown>): Promise<void> {
  // The scrolling is part of the poll, so a list that is still too short to move is scrolled again
  // until it does. Without that, the 0 below would prove nothing.
  await expect.poll(() => scrollTop(page, 100)).toBeGreaterThan(0);
  await ask();
  await expect.poll(() => scrollTop(page)).toBe(0);
}

test('another text or segment on Discover starts at the top, a next page does not', async ({ app }) => {
  await openTab(app, 'Discover');
  const page = app.locator('page-discover');
  const beers = page.locator('beer-item');
  await page.getByRole('searchbox').fill('a');
  await expect(beers.first()).toBeVisible();
  const shown = await beers.count();
  // A million pixels lies past the end, so the browser stops at the last possible position. That
  // value must still hold once more beers have been added below.
  const end = await scrollTop(page, 1e6);
  await expect.poll(() => beers.count()).toBeGreaterThan(shown);
  expect(await scrollTop(page)).toBe(end);
  await expectFromStart(page, () => page.getByRole('searchbox').fill('al'));
  await expectFromStart(page, () => page.getByRole('tab', { name: 'Brewery' }).click());
});

/**
 * Index 0 gives 'Brown Ale 0' and index 1 'Amber Ale 1'. Each name has both an a and a b in it, so
 * the two texts that the picker test enters occur in all 20.
 */
const names = Array.from({ length: 20 }, (_, index) => `${index % 2 ? 'Amber' : 'Brown'} Ale ${index}`);

/** Pages with a search. The modals come last, since they lie above the others. */
const pickers: { name: PageName; params?: object; isModal?: boolean }[] = [
  { name: 'AddLocationPage', params: { coordinates: harbour } },
  { name: 'BrewerySearchPage' },
  { name: 'ChangeBeerPage' },
  { name: 'FriendsPage', params: { user: { uid: 1, user_name: 'demo' }, isAuthedProfile: true } },
  { name: 'GroupAddPage', params: { group: { list_name: 'Harbour Wall' } } },
  { name: 'StylePickerPage', params: { styles: names.map(type_name => ({ type_name })) } },
  { name: 'BarcodeBeerListPage', params: { barcode: '1' }, isModal: true },
  { name: 'BeerSearchPage', params: { searchType: 'all' }, isModal: true },
  { name: 'FilterModalPage', params: { items: names.map(key => ({ key, value: key })) }, isModal: true },
  { name: 'FriendsFindPage', isModal: true },
  { name: 'TagFriendsPage', isModal: true },
];

test('another text in a picker starts at the top', async ({ app }) => {
  const tabs = await inside(app);
  for (const { name, params, isModal } of pickers)
    await test.step(name, async () => {
      if (isModal) await tabs.evaluate(({ qv }, [name, params]) => void qv.overlays.modal(name, params), [name, params] as const);
      else await openPage(app, name, params);
      // No step closes what it opened, so earlier pages may match as well; the last in document
      // order is the one on top.
      const page = app.locator('.ion-page:has(> ion-content)').last();
      await search(page, 'a');
      await expectFromStart(page, () => search(page, 'b'));
    });
});

const byText = (page: Locator) => search(page, 'a');
const byPlace = (page: Locator) => search(page, 'nether sallow');
const byRadius = async (page: Locator) => {
  await button(page, 'Distance').click();
  await button(page.page().locator('ion-action-sheet'), '25 miles').click();
};

test('another search or radius starts at the top, a refresh does not', async ({ app }) => {
  const lists: [PageName, string, RegExp, ((page: Locator) => Promise<void>)[]][] = [
    ['EventsPage', 'page-events', /nearby_events/, [byPlace, byRadius]],
    ['TrendingBeersPage', 'page-trending-beers', /beer\/trending/, [byPlace]],
    ['TrendingLocationsPage', 'page-tending-locations', /venue\/trending/, [byPlace, byRadius]],
    ['UserBeerListPage', 'page-user-beer-list', /user\/beers/, [byText]],
  ];
  for (const [name, selector, address, asks] of lists)
    await test.step(name, async () => {
      const page = app.locator(selector);
      const idle = () => expect(app.locator('ion-loading')).toHaveCount(0);
      await openPage(app, name);
      for (const ask of asks) await expectFromStart(page, () => ask(page));
      await idle();
      await scrollTop(page, 100);
      // Set up before the refresh, since a quick answer could otherwise be missed, and awaited
      // only after it, since the refresh is what sends the request.
      const answer = app.waitForResponse(address);
      await refresh(page);
      // A response counts as received once its headers are there; `finished` waits for the body
      // too.
      await (await answer).finished();
      await idle();
      expect(await scrollTop(page)).toBe(100);
    });
});

test('screen readers hear how many results there are, or that there are none', async ({ app }) => {
  const expectNews = async (page: Locator) => {
    await search(page, 'pale');
    await expect(page.locator('[aria-live]')).toHaveText(/^\d+ results$/);
    await search(page, 'zzz');
    await expect(page.locator('[aria-live]')).toHaveText('No results');
  };
  await openTab(app, 'Discover');
  await expectNews(app.locator('page-discover'));
  await openPage(app, 'UserBeerListPage');
  await expectNews(app.locator('page-user-beer-list'));
});
