import type { Page } from '@playwright/test';
import type { PageName } from '../src/pages/page-table';
import { expect, inside, openPage, test, watchErrors } from './app';

test.use({ permissions: ['geolocation'], geolocation: { latitude: 55.42, longitude: -1.6 } });

const openModal = async (app: Page, name: PageName, params: object) =>
  (await inside(app)).evaluate(({ qv }, { name, params }) => void qv.overlays.modal(name, params), { name, params });

/** Leaves a field out of every response of an address. */
const omit = (app: Page, address: string, field: string) =>
  app.route(address, async route => {
    const { response, ...reply } = await (await route.fetch()).json();
    await route.fulfill({ json: { ...reply, response: { ...response, [field]: undefined } } });
  });

const beer = { bid: 5011, beer_name: 'Night Ferry' };
const place = { venue_id: 7, venue_name: 'Nowhere Inn' };
/** The service may send an empty list in place of a missing record. */
const offer = { promo_image: [], promo_type_enhanced: 'standard', promo_name: 'Wheat Week', promo_description: 'A pretzel on the house.' };

const cases: Record<string, (app: Page) => Promise<void>> = {
  'a promotion without its picture': async app => {
    await omit(app, '**/promotions/view/*', 'promo_image');
    await openPage(app, 'PromoDetailPage', { promoId: 1 });
    await expect(app.getByRole('heading', { name: 'Wheat Week' })).toBeVisible();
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
    await expect(app.locator('page-checkin')).not.toContainText('Nowhere Inn');
  },
  'statistics without an entry': async app => {
    await openPage(app, 'TopBeersPage', { beers: [] });
    await expect(app.locator('page-top-beers')).toContainText('There is nothing here yet.');
  },
};

for (const [name, check] of Object.entries(cases))
  test(`a page can be used in spite of ${name}`, async ({ app }) => {
    const errors = watchErrors(app);
    await check(app);
    expect(errors).toEqual([]);
  });
