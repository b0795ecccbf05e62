/*
 * Checks that pages keep working when the service leaves fields out, sends empty lists in place of
 * records or writes numbers as text. A table pairs the end of a test title with a check, and one
 * loop turns its entries into tests that also demand an empty error log. A check either strips
 * replies through `omit` or hands incomplete data straight to a page or modal. The last test sends
 * the replies under `/v4/` through `loosely` and walks the app from its start to a finished
 * check-in.
 */
import type { Page } from '@playwright/test';
import type { PageName } from '../src/pages/page-table';
import { expect, inside, openBeerSheet, openPage, openTab, test, watchErrors } from './app';

test.use({ permissions: ['geolocation'], geolocation: { latitude: 55.42, longitude: -1.6 } });

/**
 * The callback runs in the browser and sees none of the test's variables, so name and parameters
 * travel as the second argument and must be serialisable. `void` makes it return nothing, so the
 * test does not wait for the modal's result.
 */
const openModal = async (app: Page, name: PageName, params: object) =>
  (await inside(app)).evaluate(({ qv }, { name, params }) => void qv.overlays.modal(name, params), { name, params });

/** Leaves a field out of every response of an address, wherever it stands. */
const omit = (app: Page, address: string, field: string) =>
  app.route(address, async route => {
    const reply = await (await route.fetch()).text();
    // The reviver runs for nested values too, and a property for which it returns undefined is
    // deleted: with `size`, `{"a":{"size":1,"b":2}}` becomes `{"a":{"b":2}}`.
    await route.fulfill({ json: JSON.parse(reply, (name, value) => (name === field ? undefined : value)) });
  });

const beer = { bid: 5011, beer_name: 'Night Ferry' };
const place = { venue_id: 7, venue_name: 'Nowhere Inn' };
/** The service may send an empty list in place of a missing record. */
const offer = { promo_image: [], promo_type_enhanced: 'standard', promo_name: 'Wheat Week', promo_description: 'A pretzel on the house.' };

/**
 * A check has to set up its route before it opens the page, or the first reply would arrive whole.
 */
const cases: Record<string, (app: Page) => Promise<void>> = {
  'a promotion without its picture': async app => {
    await omit(app, '**/promotions/view/*', 'promo_image');
    await openPage(app, 'PromoDetailPage', { promoId: 1 });
    await expect(app.getByRole('heading', { name: 'Wheat Week' })).toBeVisible();
  },
  'a promotion whose picture has no size': async app => {
    await omit(app, '**/promotions/view/*', 'size');
    await openPage(app, 'PromoDetailPage', { promoId: 1 });
    await expect(app.locator('page-promo-detail img')).toBeVisible();
    await expect(app.getByText(/^Unlocked/)).toBeVisible();
  },
  'an offer whose picture has no size after a check-in': async app => {
    const promo_image = { image: '/pictures/beers/5001' };
    await openModal(app, 'CheersPage', { checkin: { badges: { items: [] }, promotions: { items: [{ ...offer, promo_image }] } } });
    await expect(app.locator('page-cheers .banner')).toBeVisible();
    await expect(app.getByText('A pretzel on the house.')).toBeVisible();
  },
  'a beer without its number of ratings': async app => {
    await omit(app, '**/beer/info/*', 'rating_count');
    await openPage(app, 'BeerPage', { beer });
    await expect(app.locator('rating-row')).toHaveText([/You *0 check-ins/, /Friends *\d+ ratings?/, /Everyone *[1-5]\.\d\d/]);
    await expect(app.locator('rating-row .sk')).toHaveCount(0);
  },
  'an offer without its picture after a check-in': async app => {
    await openModal(app, 'CheersPage', { checkin: { badges: { items: [] }, promotions: { items: [offer] } } });
    await expect(app.getByText('A pretzel on the house.')).toBeVisible();
    await app.getByRole('button', { name: 'Dismiss' }).click();
    await expect(app.locator('page-cheers')).toHaveCount(0);
  },
  'badges that can be sorted in one way only': async app => {
    await omit(app, '**/user/badges/*', 'sorting_options');
    await openPage(app, 'BadgeListPage', { username: 'demo', segment: 'beer', authUser: true });
    await expect(app.locator('badge-grid')).toBeVisible();
    await expect(app.getByRole('button', { name: 'Sort' })).toBeDisabled();
  },
  'a featured list of an unknown kind': async app => {
    await openPage(app, 'ListViewPage', { endpoint: '/featured/2' });
    await expect(app.locator('page-list-view .feed-head')).toContainText(/\d+ (beer|venue)s?/);
    await expect(app.locator('page-list-view').locator('beer-item, venue-item').first()).toBeVisible();
  },
  'places that a check-in cannot name': async app => {
    const params = { beer, fromMenu: true, menuMeta: { venue: place }, fromList: true, listMeta: { purchase_location: place } };
    await openModal(app, 'CheckinPage', params);
    await expect(app.locator('page-checkin beer-item')).toContainText('Night Ferry');
    await expect(app.locator('page-checkin')).toContainText('Purchased Location');
    // Absence would also hold on a page that is not drawn yet, so the two checks for text that
    // must appear come first.
    await expect(app.locator('page-checkin')).not.toContainText('Nowhere Inn');
  },
  'statistics without an entry': async app => {
    await openPage(app, 'TopBeersPage', { beers: [] });
    await expect(app.locator('page-top-beers')).toContainText('There is nothing here yet.');
  },
};

for (const [name, check] of Object.entries(cases))
  test(`a page can be used in spite of ${name}`, async ({ app }) => {
    // Listening starts before the check, since errors from opening the page count too.
    const errors = watchErrors(app);
    await check(app);
    expect(errors).toEqual([]);
  });

/** Writes numbers as text, and `[]` where there is nothing. */
function loosely(value: unknown): unknown {
  if (typeof value === 'number') return String(value);
  if (Array.isArray(value)) return value.map(loosely);
  // `typeof null` is 'object', so null has to leave here: the `in` below would throw on it.
  // Strings and booleans pass unchanged.
  if (!value || typeof value !== 'object') return value;
  // The whole record gives way to the list, its other fields included: `{ id: 5, held: { count: 0,
  // items: [] } }` becomes `{ id: '5', held: [] }`.
  if ('items' in value && Array.isArray(value.items) && !value.items.length) return [];
  return Object.fromEntries(Object.entries(value).map(([name, held]) => [name, loosely(held)]));
}

test('the app starts, shows its pages and checks a beer in while the service is loose about types', async ({ app }) => {
  await app.route('**/v4/**', async route => {
    const response = await route.fetch();
    const reply = await response.json();
    if (route.request().url().includes('/checkin/add'))
      Object.assign(reply.response, { badges: undefined, promotions: { items: [offer] }, list_remove_options: { items: [] } });
    // `response` keeps the status and headers, while `json` replaces the body. On the way `badges:
    // undefined` drops out of the JSON and `list_remove_options` shrinks to `[]`.
    await route.fulfill({ response, json: loosely(reply) });
  });
  const errors = watchErrors(app);
  // The wait is set up before the reload, or a quick response could be missed. The reload makes
  // the app start again with the loose replies in place.
  const messages = app.waitForResponse('**/account/messages*');
  await app.reload();
  await messages;
  await openTab(app, 'Activity');
  await expect(app.locator('page-activity rating-stars').first()).toBeVisible();
  for (const [name, params] of [
    ['BeerPage', { beer }],
    ['BreweryPage', { brewery: { brewery_id: 103 } }],
    ['VenuePage', { venue: { venue_id: 302 } }],
    ['ProfilePage', undefined],
  ] as [PageName, object | undefined][]) {
    await openPage(app, name, params);
    await expect(app.locator('checkin-content:visible').first()).toBeVisible();
  }
  await openBeerSheet(app);
  await app.locator('page-quick-check-in').getByRole('button', { name: 'check-in', exact: true }).click();
  await app.locator('page-cheers').getByRole('button', { name: 'Dismiss' }).click();
  await expect(app.getByText(/^Success!/)).toBeVisible();
  expect(errors).toEqual([]);
});
