/*
 * Covers venue lists and Find It: which position, radius and page they ask the service for, and
 * what stays on screen when a search, a refusal or a late response comes between. `queriesOf` is
 * called before a page opens and its array grows with the requests, so a test compares it with the
 * expected list; `toMatchObject` needs arrays of equal length, which rules out extra requests, but
 * ignores further parameters. Late responses are held, overtaken by a search and then let go by
 * `deliver`. The first group runs with a granted position, the later tests without it.
 */
import type { Locator, Page } from '@playwright/test';
import { askForPosition, dismiss, expect, hold, openPage, openTab, refresh, refuse, test, tokenOf, waitForQuiet } from './app';
import { applyFilter, button, queriesOf, scrollToEnd, search } from './lists';

const harbour = { latitude: 55.42, longitude: -1.6 };
const atHarbour = { lat: '55.42', lng: '-1.6' };
/** On tap at four verified venues, and lately checked in at four others. */
const beer = { bid: 5011, beer_name: 'Night Ferry' };

const sheet = (app: Page) => app.locator('ion-action-sheet');
const checked = (app: Page) => sheet(app).locator('[aria-current]');

async function choose(app: Page, text: string): Promise<void> {
  await button(sheet(app), text).click();
  // The closing sheet has to be gone first, or the next lookup of a sheet could still find it.
  await expect(sheet(app)).toHaveCount(0);
}

async function chooseRadius(page: Locator, text: string): Promise<void> {
  await button(page, 'Distance').click();
  await choose(page.page(), text);
}

/** Lets a held request go, and waits until the app has had the time to draw its response. */
async function deliver(app: Page, address: string, release: () => void): Promise<void> {
  const response = app.waitForResponse(address);
  release();
  await (await response).finished();
  // The first frame callback runs before a paint and the second after it, so a response that
  // changes the list would show by then. Without this, checks that nothing changed could pass too
  // early.
  await app.evaluate(() => new Promise(done => requestAnimationFrame(() => requestAnimationFrame(done))));
}

test.describe('at the harbour', () => {
  test.use({ permissions: ['geolocation'], geolocation: harbour });

  test.describe('in kilometers', () => {
    test.use({ settings: { distance_pref: 'km' } });

    test('verified venues page on, and remember their radius and the closed banner', async ({ app }) => {
      const queries = queriesOf(app, '/venue/verifiedvenues');
      const page = app.locator('page-verified-venue-list');
      const rows = page.locator('venue-item');
      await openPage(app, 'VerifiedVenueListPage');
      await expect(rows).toHaveCount(15);
      await expect(rows.first()).toContainText(/0\.\d kilometers away/);
      await scrollToEnd(page);
      // The second request starts at offset 15, right after the 15 rows of the first page; 20 is
      // the radius in use before one is chosen.
      await expect.poll(() => queries).toMatchObject([{ ...atHarbour, dis_pref: 'km', radius: '20' }, { offset: '15' }]);

      await button(page, 'Distance').click();
      await expect(sheet(app).getByRole('button')).toHaveText([
        '1 kilometer',
        ...[5, 15, 20, 25, 30, 50, 75].map(radius => `${radius} kilometers`),
        'Cancel',
      ]);
      await expect(checked(app)).toHaveText('20 kilometers');
      await choose(app, '1 kilometer');
      await expect(rows).not.toHaveCount(15);
      await button(page.locator('suggest-venue'), 'Close').click();

      await button(page, 'Back').click();
      await expect(page).toHaveCount(0);
      await openPage(app, 'VerifiedVenueListPage');
      await expect(rows.first()).toBeVisible();
      // The first two requests are skipped. Of the rest, one follows the choice of 1 kilometer and
      // one the reopening, which shows that the radius outlives the page.
      expect(queries.slice(2)).toMatchObject([{ radius: '1' }, { radius: '1' }]);
      await expect(page.locator('suggest-venue')).toHaveCount(0);
    });
  });

  test('trending locations follow a typed place until the search is cancelled', async ({ app }) => {
    const queries = queriesOf(app, '/venue/trending');
    const lookups = queriesOf(app, '/location/coords');
    const page = app.locator('page-tending-locations');
    const rows = page.locator('venue-item');
    const village = [/The Wayward Goose|Windmill Inn/, /The Wayward Goose|Windmill Inn/];
    await openPage(app, 'TrendingLocationsPage');
    await expect(rows.first()).toContainText(/\d+ people have checked in recently \(.+ miles? away\)/);

    // The ampersand must reach the service inside `q`, not split the query in two. A failed lookup
    // leaves the 25 rows as they were.
    await search(page, 'Nowhere & back');
    await dismiss(app, 'We could not find a location for that result. Please try again.');
    expect(lookups).toMatchObject([{ q: 'Nowhere & back' }]);
    await expect(rows).toHaveCount(25);

    await search(page, 'Ammerbrunn');
    await page.getByText("Couldn't find any trending locations within 20 miles of your location.").click();
    await choose(app, '1 mile');
    await expect(page).toContainText('within 1 mile of');
    await search(page, 'nether sallow');
    await expect(rows).toHaveText(village);
    // A new radius keeps the place, also for the next refresh.
    await Promise.all([app.waitForResponse(/venue\/trending/), chooseRadius(page, '1 mile')]);
    await refresh(page);
    // Three typed places account for three lookups; two changes of radius and a refresh add just
    // one.
    await expect.poll(() => lookups.length).toBe(4);
    await expect(rows).toHaveText(village);
    // Each refresh is for the list on screen.
    const worldwide = () => queries.filter(query => !query['lat']).length;
    // A global request carries no `lat`, which is what `worldwide` counts: one loads the list and
    // the refresh here makes the second.
    await page.getByRole('tab', { name: 'Global' }).click();
    await refresh(page);
    await expect.poll(worldwide).toBe(2);
    await page.getByRole('tab', { name: 'Local' }).click();

    await button(page, 'Cancel search').click();
    await expect(rows).toHaveCount(25);
    // Remembers how many requests came before, so that `slice` leaves the one for the new radius.
    // It must carry the harbour's coordinates again, not the village's.
    const asked = queries.length;
    await chooseRadius(page, '5 miles');
    await expect.poll(() => queries.slice(asked)).toMatchObject([{ ...atHarbour, radius: '5' }]);

    await page.getByRole('tab', { name: 'Global' }).click();
    await expect(rows.first()).toHaveText(/have checked in recently\s*$/);
    await expect(button(page, 'Distance')).toHaveCount(0);
    expect(worldwide()).toBe(2);
  });

  test('two lists that fail alike show one alert', async ({ app }) => {
    const page = app.locator('page-tending-locations');
    // One refusal for each list. A second alert would stand over `Try again?` and stop the tap.
    await refuse(app, '**/venue/trending*', 2);
    await openPage(app, 'TrendingLocationsPage');
    await expect(page.locator('load-failure')).toBeAttached();
    await dismiss(app);
    await button(page, 'Try again?').click();
    await expect(page.locator('venue-item')).toHaveCount(25);
  });

  test("a late response for the user's position does not replace a searched place", async ({ app }) => {
    const page = app.locator('page-tending-locations');
    const first = '**/venue/trending?lat=55.42&*';
    const release = await hold(app, first);
    const isAsked = app.waitForRequest(first);
    await openPage(app, 'TrendingLocationsPage');
    // The search has to start after this request is on its way, or there would be no late response
    // to test.
    await isAsked;
    await search(page, 'Ammerbrunn');
    await expect(page).toContainText("Couldn't find any trending locations");
    await deliver(app, first, release);
    await expect(page.locator('venue-item')).toHaveCount(0);

    await button(page, 'Cancel search').click();
    await expect(page.locator('venue-item')).toHaveCount(25);
  });

  test('Find It lists the venues of a beer, and a pin leads to its row', async ({ app }) => {
    const queries = queriesOf(app, `/beer/find/${beer.bid}`);
    const page = app.locator('page-find-it');
    const card = (heading: string) => page.locator('qv-card', { hasText: heading }).locator('venue-item');
    const map = page.locator('qv-map');
    await openPage(app, 'FindItPage', { beer });
    await expect(card('Verified Venues')).toHaveCount(4);
    await expect(card('Recent Activity').first()).toContainText(/Last Seen: \w+ \d+, \d{4} at \d+:\d\d [ap]m by (1 Person|\d+ People)/);

    await button(page, 'Show Map').click();
    await expect(map.locator('.map-box').getByRole('button')).toHaveCount(await page.locator('venue-item').count());
    await button(page, 'Distance').click();
    await expect(checked(app)).toHaveText('10 miles');
    await choose(app, '1 mile');
    await waitForQuiet(app);
    // The number in the picture path follows the area shown: 14 with a radius of 1 mile, 10 after
    // the reset below.
    await expect(map.locator('img[src*="/map/14/"]').first()).toBeVisible();
    const row = card('Verified Venues').filter({ hasText: 'The Depot' });
    await button(map, 'The Depot').press('Enter');
    // Both tops are measured in the window, so their difference is the row's place below the map's
    // upper edge. A precision of -1 allows less than 5 pixels off 245; polling gives the scrolling
    // time to end.
    await expect.poll(async () => (await row.boundingBox())!.y - (await map.boundingBox())!.y).toBeCloseTo(245, -1);

    await search(page, 'Ammerbrunn');
    await expect(page).toContainText("Couldn't find Night Ferry within 1 mile of your location.");
    await expect(page).not.toContainText('distributed');
    await expect(map).toHaveCount(0);
    await button(page, 'Cancel search').click();
    await expect(button(map, 'The Depot')).toBeAttached();
    // Three requests: the opening, the new radius and the typed place. Cancelling the search
    // brought the pins back without another one.
    expect(queries).toMatchObject([{ ...atHarbour, radius: '10', mode: 'enhanced' }, { ...atHarbour, radius: '1' }, { radius: '1' }]);

    await button(map, 'reset location').click();
    await expect.poll(() => queries[3]).toMatchObject(atHarbour);
    await expect(map.locator('img[src*="/map/10/"]').first()).toBeVisible();
    await button(map, 'hide map').click();
    await row.click();
    await expect(page).toBeHidden();
  });

  test('Find It says that a beer is not distributed only after a search that succeeded', async ({ app }) => {
    const page = app.locator('page-find-it');
    const nothing = { items: [] };
    await app.route('**/beer/find/*', route =>
      route.fulfill({ json: { meta: {}, response: { distro_check: { available: false }, verified: nothing, unverified: nothing } } }),
    );
    // Playwright tries the newest route first, so this refusal goes after the empty answer: it
    // takes the first request, and the retry gets the empty lists.
    await refuse(app, '**/beer/find/*', 1);
    await openPage(app, 'FindItPage', { beer });
    await dismiss(app);
    await expect(page).not.toContainText('distributed');
    await button(page, 'Try again?').click();
    await expect(page).toContainText("it doesn't appear to be distributed in your local area.");

    // This reply has no `distro_check`, so the page has no ground for speaking of distribution.
    await app.route('**/brewery/find/*', route => route.fulfill({ json: { meta: {}, response: nothing } }));
    await openPage(app, 'FindItPage', { brewery: { brewery_id: 101, brewery_name: 'Vesper Row' } });
    await expect(page.last()).toContainText("Couldn't find beers by Vesper Row");
    await expect(page.last()).not.toContainText('distributed');
  });
});

test("without a position, a typed place still finds a brewery's beers", async ({ app }) => {
  const queries = queriesOf(app, '/brewery/find/101');
  const page = app.locator('page-find-it');
  // The alert must be gone before the test goes on, since a second refusal shows the same text.
  const closeRefusal = async () => {
    await expect(app.getByRole('alertdialog')).toContainText('You have not allowed Quorvel to access your location.');
    await button(app, 'Ok').click();
    await expect(app.getByRole('alertdialog')).toHaveCount(0);
  };
  await openPage(app, 'FindItPage', { brewery: { brewery_id: 101, brewery_name: 'Vesper Row' } });
  await closeRefusal();
  await expect(page).toContainText("Couldn't find beers by Vesper Row within 20 miles of your location.");
  await expect(page).not.toContainText('distributed');
  await chooseRadius(page, '5 miles');
  await closeRefusal();
  // Without coordinates no request is sent, though the chosen radius is kept: the search below
  // asks with 5.
  expect(queries).toEqual([]);

  await search(page, 'Skerrymouth');
  await expect(page.getByRole('heading', { level: 2 })).toHaveText(['Verified Venues', 'Recent Activity']);
  await button(page, 'Cancel search').click();
  await expect(page.locator('venue-item')).toHaveCount(0);
  expect(queries).toMatchObject([{ radius: '5', limit: '25' }]);
});

test('a place can be typed while the browser still asks for the position', async ({ app }) => {
  const page = app.locator('page-find-it');
  await askForPosition(app);
  await openPage(app, 'FindItPage', { beer });
  await search(page, 'Skerrymouth');
  await expect(page.locator('venue-item').first()).toBeVisible();
});

test('venue subscriptions are searched, filtered and switched off; a late next page is dropped', async ({ app }) => {
  const params = await tokenOf(app, 'demo');
  // Ids 316 to 341 make 26 subscriptions, one more than a page of 25, so that scrolling asks for
  // offset 25.
  for (let id = 316; id < 342; id++) await app.request.post(`/v4/venue/subscribe/${id}`, { params, form: { notification_type: 1 } });
  const page = app.locator('page-venue-subscriptions');
  const rows = page.locator('venue-item');
  const nextPage = '**/venue/subscribes?*offset=25*';
  const release = await hold(app, nextPage);
  const isAsked = app.waitForRequest(nextPage);
  await openTab(app, 'Profile');
  await app.getByRole('button', { name: 'Venue Subscriptions' }).click();
  await expect(rows).toHaveCount(25);
  await scrollToEnd(page);
  await isAsked;
  await search(page, 'depot');
  await expect(rows).toHaveText([/The Depot/]);
  await deliver(app, nextPage, release);
  // The held page belongs to the list before the search; its rows must not be added to this one.
  await expect(rows).toHaveText([/The Depot/]);

  const bell = button(rows, 'subscribe to venue');
  await bell.click();
  await expect(checked(app)).toHaveText('New Beers');
  await Promise.all([app.waitForResponse('**/venue/subscribe/*'), choose(app, 'None')]);
  await expect(bell).toHaveAttribute('aria-pressed', 'false');
  // The row stays after the subscription ends, with its bell off; the refresh takes it away.
  await refresh(page);
  await expect(page).toContainText('No venues found.');

  await button(page, 'Cancel search').click();
  await expect(rows).toHaveCount(25);
  await applyFilter(page, 'Filter by Category', /Bottle Shop/);
  await expect(rows).toHaveText([/Cask & Compass/, /Grape, Grain & Gossip/, /Bottle & Barometer/]);
});

test("friends' purchases at a venue load when first selected, and refresh alone", async ({ app }) => {
  const [had, bought] = [queriesOf(app, '/venue/checkins/308'), queriesOf(app, '/venue/retailcheckins/308')];
  const page = app.locator('page-venue-friend-activity');
  const select = (name: string) => page.getByRole('tab', { name }).click();
  await openPage(app, 'VenueFriendActivityPage', { venue: { venue_id: 308 } });
  await expect(page.locator('checkin-feed')).toContainText('Bottle & Barometer');
  // Checked after the feed has content, so a request sent along with the first list would be seen.
  expect(bought).toEqual([]);

  await select('Purchased Here');
  await expect(page.locator('checkin-feed')).toContainText(/Purchased/i);
  await select('Had Here');
  await select('Purchased Here');
  await refresh(page);
  const firstPage = { type: 'friends', limit: '15' };
  // Requests with `max_id` fetch further pages and are left out. The two that remain are the first
  // selection and the refresh; switching to and fro adds none.
  await expect.poll(() => bought.filter(query => !query['max_id'])).toMatchObject([firstPage, firstPage]);
  expect(had).toMatchObject([firstPage]);
});
