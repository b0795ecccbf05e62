/*
 * Takes breweries through browsing, liking, photos, sharing and details, and compares what the
 * pages show with the requests they sent. `queriesOf` is set up before the pages it watches are
 * opened, and its lists grow as requests go out, so they are read at chosen moments. Failures are
 * arranged before the tap or scroll that meets them, then dismissed and retried. Some tests alter
 * or invent replies to get a known number of likes or pages; another asks the service directly for
 * the count to expect.
 */
import { dismiss, expect, hold, openPage, refuse, test, tokenOf } from './app';
import { applyFilter, button, queriesOf, scrollToEnd, search } from './lists';

test('from a beer to its brewery, and through its beers with search, filters and sort', async ({ app }) => {
  const queries = queriesOf(app, '/brewery/beer_list/102');
  const brewery = app.locator('page-brewery');
  const list = app.locator('page-brewery-beer-list');
  const names = list.locator('beer-item .name');
  await app.getByRole('searchbox').fill('Fog Signal');
  await app.locator('beer-item').first().click();
  await app.locator('page-beer brewery-item').first().click();
  await expect(brewery.locator('brewery-head')).toContainText(/Drumlin Beerworks.*Subsidiary of Ropewalk Cellars/s);
  await expect(brewery).toContainText('28 Beers');

  await test.step('the choices of the filters are requested until a load has succeeded', async () => {
    await refuse(app, '**/brewery/beer_list/**', 1);
    await button(brewery, 'See All Beers').click();
    await dismiss(app);
    await button(list, 'Try again?').click();
    await expect(names.first()).toBeVisible();
    await scrollToEnd(list);
    await expect(names).toHaveCount(22);
    // The refused load and its retry both ask for the styles; once the retry has succeeded, the
    // next page starts at offset 15 and leaves them out. The 22 names are thus a first page of 15
    // and a second of 7.
    expect(queries.map(({ offset, styles, showAllBeers }) => [offset, styles, showAllBeers])).toEqual([
      [undefined, 'true', 'false'],
      [undefined, 'true', 'false'],
      ['15', undefined, 'false'],
    ]);
  });

  await test.step('"Apply" keeps the search', async () => {
    // Neither the spaces around the words nor the small letters may keep the beer from being
    // found.
    await search(list, ' fog signal ');
    await expect(names).toHaveText(['Fog Signal']);
    await button(list, 'filters').click();
    await list.getByRole('checkbox', { name: 'Vintages, Variants' }).click();
    // The search text is not typed again: one result becomes three because variants now count,
    // while the search still holds.
    await button(list, 'Apply').click();
    await expect(names).toHaveCount(3);
    await applyFilter(list, 'Sort by', 'Highest ABV');
    await expect(names).toHaveText(['Fog Signal: Extra Fog', 'Fog Signal', 'Fog Signal: Morning Shift']);
  });

  await test.step('two styles are one filter, and a cancelled search stays away', async () => {
    await button(list, 'Cancel search').click();
    await expect(names.first()).toHaveText('Do Not Touch the Horn');
    await button(list, 'filters').click();
    await list.getByRole('button', { name: 'Filter by Style' }).click();
    const picker = app.locator('page-filter-modal');
    // The picker is emptied first, so the two ticks alone decide the result. Two Applies follow,
    // one in the picker and one in the filters of the list.
    await button(picker, 'Deselect All').click();
    for (const name of [/^Gose/, /^Wild Ale/]) await picker.getByRole('checkbox', { name }).click();
    await button(picker, 'Apply').click();
    await button(list, 'Apply').click();
    await expect(names).toHaveText(['Wild Quince (2024)', 'Wild Quince', 'Salt Meadow: Rhubarb', 'Salt Meadow']);
  });

  await names.last().click();
  await expect(app.locator('beer-head').last()).toContainText('Salt Meadow');
});

test('a brewery that failed to load is tried again, and its heart follows the server', async ({ app }) => {
  const brewery = app.locator('page-brewery');
  const heart = button(brewery, 'like');
  const details = app.locator('page-brewery-detail');
  const unlikes = queriesOf(app, '/friend/remove/900102');
  // Few enough likes to be shown in full.
  await app.route('**/brewery/info/**', async route => {
    // The reply is fetched from the service and one number in it is replaced, so the rest of the
    // brewery stays as the service knows it.
    const json = await (await route.fetch()).json();
    json.response.brewery.claimed_status.follower_count = 40;
    await route.fulfill({ json });
  });
  await refuse(app, '**/brewery/info/**', 1);
  await app.goto('/#/brewery?brewery={"brewery_id":102}');
  await dismiss(app);
  await expect(button(brewery, 'brewery actions')).toBeDisabled();
  await button(brewery, 'Try again?').click();
  await expect(heart).toHaveAttribute('aria-pressed', 'true');

  await refuse(app, '**/friend/remove/**', 1);
  const release = await hold(app, '**/friend/remove/**');
  await heart.click();
  await expect(heart).toHaveAttribute('aria-pressed', 'false');
  // A dispatched click skips Playwright's wait for an enabled button and arrives while the first
  // request is still held. It must send nothing: the two `unlikes` counted below are the refused
  // request and that of the next click.
  await heart.dispatchEvent('click');
  release();
  await dismiss(app);
  await expect(heart).toHaveAttribute('aria-pressed', 'true');
  await heart.click();
  await expect.poll(() => unlikes).toHaveLength(2);
  await expect(heart).toBeEnabled();
  await expect(heart).toHaveAttribute('aria-pressed', 'false');
  await button(brewery, 'More Info').click();
  // The count starts at 40 from the altered reply, and the one unlike that went through makes 39.
  await expect(details).toContainText(/Likes\s*39/);
  await button(details, 'Back').click();

  await button(brewery, 'brewery actions').click();
  await button(app.locator('ion-action-sheet'), 'Share').click();
  await dismiss(app, 'Unable to access this feature via the web');

  await button(brewery, 'See All Collaborations').click();
  await expect(app.locator('page-simple-beer-list beer-item')).toHaveCount(4);
});

test("a brewery's photos come page by page, each once, also after a failure", async ({ app }) => {
  const params = { ...(await tokenOf(app, 'demo')), limit: 50 };
  // The expected total comes from the service itself; a photo shown twice would make the grid
  // exceed it.
  const { media } = (await (await app.request.get('/v4/brewery/photos/101', { params })).json()).response;
  const photos = app.locator('page-brewery-photos');
  // The pattern needs a `max_id`, which the first request lacks, so 18 photos load and the next
  // page fails until the route is removed.
  await app.route('**/brewery/photos/*max_id*', route => route.fulfill({ body: '' }));
  await openPage(app, 'BreweryPage', { brewery: { brewery_id: 101 } });
  await button(app.locator('page-brewery'), 'Photos').click();
  await dismiss(app, 'Could not load next page of photos.');
  await expect(photos.locator('photo-grid img')).toHaveCount(18);
  await app.unroute('**/brewery/photos/*max_id*');
  await button(photos, 'Try again?').dispatchEvent('click');
  await expect(photos.locator('photo-grid img')).toHaveCount(media.count);
});

test('two pages of photos come at once and the third after scrolling, one request at a time', async ({ app }) => {
  const reply = await (await app.request.get('/v4/beer/photos/5001', { params: await tokenOf(app, 'demo') })).json();
  const [photo] = reply.response.media.items;
  const photos = app.locator('page-beer-photos');
  const queries = queriesOf(app, '/beer/photos/5001');
  await app.route('**/beer/photos/**', route => {
    const url = new URL(route.request().url());
    // The first request has no `max_id`, and `Number(null)` is 0. The pages therefore start at 0,
    // 18 and 36 with 18 photos each, and `first < 36` lets the first two name a successor: 54
    // photos with distinct ids.
    const first = Number(url.searchParams.get('max_id'));
    const items = Array.from({ length: 18 }, (_, index) => ({ ...photo, photo_id: first + index }));
    const next_url = first < 36 ? `${url.origin}${url.pathname}?max_id=${first + 18}` : '';
    return route.fulfill({ json: { response: { media: { items }, pagination: { next_url } } } });
  });
  const release = await hold(app, '**/beer/photos/*max_id=18*');
  await openPage(app, 'BeerPhotosPage', { beer: { bid: 5001 } });
  await expect.poll(() => queries).toHaveLength(2);
  // The second page is still held here, so scrolling to the end must not start the third.
  await scrollToEnd(photos);
  release();
  await expect(photos.locator('photo-grid img')).toHaveCount(36);
  // Hovering scrolls the first photo into view, which takes the list away from its end before the
  // requests are counted.
  await photos.locator('photo-grid img').first().hover();
  expect(queries).toHaveLength(2);
  await scrollToEnd(photos);
  await expect(photos.locator('photo-grid img')).toHaveCount(54);
  expect(queries).toHaveLength(3);
});

test('a brewery that was just added shows only what it has', async ({ app }) => {
  const added = await app.request.post('/v4/brewery/add', { params: await tokenOf(app, 'demo'), form: { brewery_name: 'Back Garden' } });
  const brewery = app.locator('page-brewery');
  await openPage(app, 'BreweryPage', (await added.json()).response);
  await expect(brewery).toContainText('No one has checked in any beer by this brewery yet.');
  await expect(brewery.getByRole('heading', { level: 2 })).toHaveText(['Back Garden', 'Beers', 'Recent activity']);
  // The pattern would match a like button too, so the single entry also shows that there is none.
  await expect(brewery.locator('brewery-head').getByRole('button', { name: /like|More Info/ })).toHaveText(['More Info']);
  await button(brewery, 'More Info').click();
  await expect(app.locator('page-brewery-detail .figure')).toHaveText([/Total\s*0/, /Unique\s*0/, /Beers\s*0/, /You\s*0/]);
});

test.describe('on Android', () => {
  test.use({ device: 'android' });

  test('a brewery is shared, and its details lead to your check-ins', async ({ app, phone }) => {
    const loads = queriesOf(app, '/brewery/info/102');
    const details = app.locator('page-brewery-detail');
    await openPage(app, 'BreweryPage', { brewery: { brewery_id: 102 } });
    await button(app, 'brewery actions').click();
    await button(app.locator('ion-action-sheet'), 'Share').click();
    await expect
      .poll(() => phone.asked('Share.share'))
      .toEqual([{ text: 'Drumlin Beerworks on Quorvel', url: 'https://quorvel.example/w/drumlin-beerworks/102' }]);

    await button(app, 'More Info').click();
    await expect(details).toContainText('40 Foghorn Lane Skerrymouth, North Shore');
    // Opening the details must not load the brewery again, since the page before had already
    // fetched it.
    expect(loads).toHaveLength(1);
    await details.getByRole('button', { name: /^You/ }).click();
    await expect(app.locator('page-checkin-filter checkin-feed')).toContainText('Drumlin Beerworks');
  });
});

test('details that are opened without counts fetch them, and offer the rest of a long description', async ({ app }) => {
  const details = app.locator('page-brewery-detail');
  await refuse(app, '**/brewery/info/**', 1);
  await openPage(app, 'BreweryDetailPage', { brewery: { brewery_id: 102, brewery_name: 'Drumlin Beerworks' } });
  await dismiss(app);
  await button(details, 'Try again?').click();
  await expect(details).toContainText('Likes');
  await button(details, 'More').click();
  await expect(button(details, 'More')).toHaveCount(0);

  // The link opens in a new tab, which a route on `app` alone would not cover, so the route is set
  // on the context.
  await app.context().route('https://twitter.com/**', route => route.fulfill({ body: '' }));
  const opened = app.context().waitForEvent('page');
  await button(details, 'Twitter').click();
  await expect(await opened).toHaveURL('https://twitter.com/drumlinbeerworks');
});
