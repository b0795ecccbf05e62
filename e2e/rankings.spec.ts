/*
 * Checks the ranked, trending, recommended and featured lists, both by the rows on screen and by
 * the queries sent for them. Most tests start collecting queries before the page opens and compare
 * them by position at the end, so a needless reload fails a test just as a missing request does.
 * The collected arrays keep growing while a test runs, which is why some checks poll them. Tests
 * that need the user's position sit in a group that grants it.
 */
import { dismiss, expect, openPage, openTab, refresh, refuse, test } from './app';
import { applyFilter, button, queriesOf, scrollToEnd, search } from './lists';

const harbour = { latitude: 55.42, longitude: -1.6 };
/**
 * The same position as it appears in a query, where numbers are text. Change both together.
 */
const atHarbour = { lat: '55.42', lng: '-1.6' };
/**
 * Matches for instance "4.12 Avg 1,234 ratings", with the comma of English grouping.
 */
const ratings = /\d\.\d\d\s*Avg\s*\d[\d,]* ratings/;

test('the best rated beers are narrowed by style, country and production', async ({ app }) => {
  const queries = queriesOf(app, '/beer/top_rated');
  const page = app.locator('page-top-rated-beers');
  const rows = page.locator('beer-item');
  const notice = page.getByText('Curious about Top Rated Beers?');
  const styles = app.locator('page-filter-modal');
  await openPage(app, 'TopRatedBeersPage');
  await expect(rows.first()).toContainText(ratings);
  await expect(notice).toBeVisible();

  await button(page, 'filters').click();
  await page.getByRole('button', { name: 'Filter by Style' }).click();
  // Clears the selection first, so that only the two styles picked next remain.
  await button(styles, 'Deselect All').click();
  for (const name of ['Gose', 'Saison']) await styles.getByText(name, { exact: true }).click();
  await button(styles, 'Apply').click();
  await page.getByRole('checkbox', { name: 'Beers in production' }).click();
  await button(page, 'Apply').click();
  await expect(page.getByRole('status')).toHaveText('Showing Filtered Results');
  await expect(rows.filter({ hasNotText: /Gose|Saison/ })).toHaveCount(0);
  // The check above also holds for an empty list, so at least one row has to be there.
  await expect(rows.first()).toBeVisible();
  await expect(notice).toHaveCount(0);

  await applyFilter(page, 'Filter by Country', /Germany/);
  // Adding the country to the two styles leaves nothing, and the click waits until the text for
  // that case is shown.
  await page.getByText("There don't appear to be any top rated beers with that style or country.").click();
  await button(page, 'Clear').click();
  await expect(notice).toBeVisible();
  await expect(rows).toHaveCount(50);
  const narrowed = { type_id: expect.stringMatching(/^\d+,\d+$/), in_production: 'true' };
  // Compared in full apart from the token, so an extra parameter fails too. Styles and countries
  // are requested with the first load alone, the country is added to the styles already chosen,
  // and clearing sends no filter at all.
  expect(queries.map(({ access_token: _, ...query }) => query)).toEqual([
    { styles: 'true', countries: 'true' },
    narrowed,
    { ...narrowed, country_id: expect.any(String) },
    {},
  ]);
});

test('filters that could not be applied do not leave the old rows behind', async ({ app }) => {
  const page = app.locator('page-top-rated-breweries');
  const rows = page.locator('brewery-item');
  // Only the first request is refused, so the refresh below gets a real answer.
  await refuse(app, '**/brewery/top_rated?*', 1);
  await openPage(app, 'TopRatedBreweriesPage');
  await dismiss(app);
  await expect(button(page, 'filters')).toBeDisabled();
  await refresh(page);
  await expect(rows.first()).toContainText(ratings);

  // This refusal meets the request for the filtered list. Rows left from before would pass for
  // Belgian breweries, so they have to go.
  await refuse(app, '**/brewery/top_rated?*', 1);
  await applyFilter(page, 'Filter by Country', 'Belgium');
  await dismiss(app);
  await expect(rows).toHaveCount(0);
  await button(page, 'Try again?').click();
  // An array also fixes the number of rows. Exactly one shows that the retry still carried the
  // country.
  await expect(rows).toHaveText([/Abdij Sint-Wolbert/]);
});

test.describe('at the harbour', () => {
  test.use({ permissions: ['geolocation'], geolocation: harbour });

  test('the best rated beers around a typed place, until the search is cancelled', async ({ app }) => {
    const queries = queriesOf(app, '/beer/trending');
    const lookups = queriesOf(app, '/location/coords');
    const page = app.locator('page-top-rated-beers');
    const rows = page.locator('beer-item');
    const chooseRadius = async (text: string) => {
      await button(page, 'Distance').click();
      await button(app.locator('ion-action-sheet'), text).click();
      await expect(app.locator('ion-action-sheet')).toHaveCount(0);
    };
    await openPage(app, 'TopRatedBeersPage');
    for (const segment of ['Local', 'Global', 'Local']) await page.getByRole('tab', { name: segment }).click();
    await expect(rows.first()).toContainText(
      /(1 person has|\d+ people have) checked in recently\s+Last Seen \w+ \d+, \d{4} at .+ \(.+ miles?\)/,
    );
    // An array has to match in length as well: returning to Local from Global sends no second
    // query.
    expect(queries).toMatchObject([{ ...atHarbour, type: 'local', radius: '20', sort: 'rating', range: '15' }]);

    await search(page, 'Ammerbrunn');
    // The text for an empty result is itself a button to the choice of distance.
    await page.getByText("There don't appear to be any top rated beers in the area you specified.").click();
    await button(app.locator('ion-action-sheet'), '1 mile').click();
    // Query 0 was for the harbour, 1 for the typed place and 2 for the new radius. Waiting here
    // keeps the refresh as query 3.
    await expect.poll(() => queries.length).toBe(3);
    await refresh(page);
    await expect.poll(() => queries.length).toBe(4);
    // Skips the harbour's query and takes the coordinates found for the typed place, which the two
    // later queries have to repeat.
    const [, { lat, lng }] = queries;
    expect(queries.slice(2)).toMatchObject([
      { lat, lng, radius: '1' },
      { lat, lng, radius: '1' },
    ]);
    // The place is looked up once, and its coordinates serve the new radius and the refresh too.
    expect(lookups).toHaveLength(1);

    await button(page, 'Cancel search').click();
    await expect(rows.first()).toBeVisible();
    // The radius of 1 mile chosen during the search outlives it, so cancelling loads the harbour
    // with 1, and this choice then loads it with 5.
    await chooseRadius('5 miles');
    // The list from before the search was for another radius.
    await expect
      .poll(() => queries.slice(4))
      .toMatchObject([
        { ...atHarbour, radius: '1' },
        { ...atHarbour, radius: '5' },
      ]);
  });

  test.describe('on a German phone', () => {
    test.use({ locale: 'de-DE', settings: { distance_pref: 'km' } });

    test('trending and top rated beers are measured in kilometers, and their ratings counted in German', async ({ app }) => {
      const queries = queriesOf(app, '/beer/trending');
      await openPage(app, 'TrendingBeersPage');
      await expect(app.locator('page-trending-beers beer-item').first()).toContainText(/kilometers?\)/);
      await openPage(app, 'TopRatedBeersPage');
      const page = app.locator('page-top-rated-beers');
      // German groups thousands with a dot, as in "1.234 ratings".
      await expect(page.getByText(/^\d\.\d{3} ratings$/).first()).toBeVisible();
      await page.getByRole('tab', { name: 'Local' }).click();
      await expect(page.locator('beer-item').first()).toContainText(/kilometers?\)/);
      const inKilometers = { ...atHarbour, radius: '20', dis_pref: 'km' };
      // Queries without a position are left out. The remaining two follow the order in which the
      // pages were used, and the radius stays 20 while dis_pref carries the unit.
      expect(queries.filter(query => query['lat'])).toMatchObject([inKilometers, { ...inKilometers, sort: 'rating' }]);
    });
  });

  test('the best rated breweries nearby', async ({ app }) => {
    const queries = queriesOf(app, '/brewery/top_rated_local');
    const page = app.locator('page-top-rated-breweries');
    await openPage(app, 'TopRatedBreweriesPage');
    await page.getByRole('tab', { name: 'Local' }).click();
    await page.locator('brewery-item', { hasText: 'Vesper Row' }).click();
    await expect(app.locator('page-brewery')).toContainText('Vesper Row');
    expect(queries).toMatchObject([{ ...atHarbour, radius: '20', brewery_types: 'false', sort: 'rating', dis_pref: 'm', limit: '15' }]);
  });

  test('trending beers of one style are those around the user, and the box no longer names another place', async ({ app }) => {
    const queries = queriesOf(app, '/beer/trending');
    const page = app.locator('page-trending-beers');
    const rows = page.locator('beer-item');
    // Keeps the queries that carry a position. A function, because more arrive during the test.
    const local = () => queries.filter(query => query['lat']);
    const pickStyle = async (name: string) => {
      await button(page, 'filters').click();
      await button(app, 'Filter By Style').click();
      await button(app.locator('page-style-picker'), name).click();
      // Waits until the picker is gone, so that the following steps act on the list again.
      await expect(app.locator('page-style-picker')).toHaveCount(0);
    };
    await openPage(app, 'TrendingBeersPage');
    await expect(rows.first()).toContainText('checked in recently');
    await search(page, 'Ammerbrunn');
    await expect(page).toContainText("Couldn't find any trending beers within 20 miles of your location.");

    await pickStyle('Saison');
    await expect(page).toContainText('Filtered by Saison');
    await expect(rows.filter({ hasNotText: 'Saison' })).toHaveCount(0);
    await expect(rows.first()).toBeVisible();
    await expect(page.getByRole('searchbox')).toHaveValue('');
    // Index 0 is the first load, 1 the search and 2 the style. The last one is back at the
    // harbour, in line with the emptied search box.
    expect(local()[2]).toMatchObject({ ...atHarbour, type_id: expect.any(String), range: '15' });

    await search(page, 'Ammerbrunn');
    await expect(page).toContainText("Couldn't find any trending beers within 20 miles under that particular style.");
    await button(page, 'Cancel search').click();
    // Cancelling the search drops the place but keeps the style.
    await expect(rows.first()).toContainText('Saison');
    // As long as these are the beers on screen, the filter is named.
    await refuse(app, '**/beer/trending*', 1);
    // This attempt is refused, and the same text has to remain for the second one, which succeeds.
    await page.getByText('Tap here to clear this filter.').click();
    await dismiss(app);
    await expect(rows.first()).toContainText('Saison');
    await expect(page).toContainText('Filtered by Saison');
    await page.getByText('Tap here to clear this filter.').click();
    await expect(rows).toHaveCount(25);
    await expect(page).not.toContainText('Filtered by');

    await page.getByRole('tab', { name: 'Global' }).click();
    await expect(rows).toHaveCount(25);
    // One global query in the whole test: neither the searches nor the style made that list load
    // again.
    expect(queries.filter(query => query['global'])).toHaveLength(1);
  });
});

test('recommendations go on from those of the Discover page, to the last one', async ({ app }) => {
  const queries = queriesOf(app, '/beer/recommend');
  const page = app.locator('page-recommended');
  const rows = page.locator('beer-item');
  await openTab(app, 'Discover');
  await button(app, 'see all recommendations').click();
  await expect(rows.first()).toBeVisible();
  // Each pass scrolls once more and compares again, since a single scroll need not reach the end.
  await expect(async () => {
    await scrollToEnd(page);
    // The query without an offset is Discover's own, and its ten beers are not requested again.
    // Offsets 10, 20 and 30 bring the list to 40 rows, and the one at 40 adds none, which ends the
    // loading.
    expect(queries.map(query => query['offset'])).toEqual([undefined, '10', '20', '30', '40']);
  }).toPass();
  await expect(rows).toHaveCount(40);
  await expect(page).toContainText(/Your friends? .+ recently/);

  await button(page, 'Back').click();
  // Discover still shows its ten, although the list grew to 40 on the other page.
  await expect(app.locator('recommended-card')).toHaveCount(10);
});

test('featured lists hold beers or venues', async ({ app }) => {
  const page = app.locator('page-list-view');
  await openTab(app, 'Discover');
  await app.getByRole('button', { name: 'Dark and Not Heavy' }).click();
  await expect(page).toContainText(/Dark and Not Heavy\s*\d+ beers/);
  await page.locator('beer-item', { hasText: 'Night Ferry' }).click();
  await expect(app.locator('page-beer')).toContainText('Night Ferry');
  // Limited to the beer's page, because the list it was opened from has a Back button too.
  await button(app.locator('page-beer'), 'Back').click();
  await button(page, 'Back').click();

  // The same page element now has to show venues and count them as such.
  await app.getByRole('button', { name: 'Within Earshot' }).click();
  await expect(page).toContainText(/Within Earshot\s*\d+ venues/);
  await page.locator('venue-item', { hasText: 'Quay & Barrel' }).click();
  await expect(app.locator('page-venue')).toContainText('Quay & Barrel');
});
