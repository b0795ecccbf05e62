/*
 * Tests the lists of beers, venues and photos, first with the data of a seasoned user and then for
 * a newcomer. The beer test records the queries sent from the start and compares them with what
 * the screen says is applied; its steps build on each other, so their order matters. The venue
 * test makes single requests fail and checks what stays on the screen. The last test makes a first
 * check-in and looks for it in the lists and the statistics.
 */
import { dismiss, earnNothing, expect, openPage, openTab, refresh, refuse, test } from './app';
import { applyFilter, button, queriesOf, scrollToEnd, search } from './lists';

test('the beer list pages, searches, filters and sorts', async ({ app }) => {
  // Has to start before the page opens, since the first request is part of what is checked. The
  // steps below read the latest entry with `at(-1)`.
  const queries = queriesOf(app, '/user/beers');
  const list = app.locator('page-user-beer-list');
  const rows = list.locator('beer-item');
  const applied = list.locator('filter-toolbar').getByRole('status');
  await openPage(app, 'UserBeerListPage', { start_date: '2020-01-01' }); // half a range is none
  await expect(list.locator('ion-title')).toContainText('56 Beers');
  await expect(rows.filter({ hasText: 'Eldest Daughter' })).toContainText(/Check-in Count: 2\s*Most Recent: \w+ \d+, \d{4}\s*First Had: /);
  // Each scroll brings one more page of 25: 25 rows at first, then 50, then the remaining 6.
  for (const count of [50, 56]) {
    await scrollToEnd(list);
    await expect(rows).toHaveCount(count);
  }
  // The offset is the number of rows already loaded, and is left out at first. Only the first
  // request asks for the styles, and the lone start date is sent as 'false'.
  expect(queries.map(({ offset, styles, start_date }) => [offset, styles, start_date])).toEqual([
    [undefined, 'true', 'false'],
    ['25', undefined, 'false'],
    ['50', undefined, 'false'],
  ]);

  await test.step('the dates that the panel only offers are no filter', async () => {
    await applyFilter(list, 'Sort by', /highest.*rat/i);
    // Anchored at both ends, so a mention of a date range after the sort order would fail.
    await expect(applied).toHaveText(/^SORTED BY "HIGHEST RATED"$/);
    expect(queries.at(-1)).toMatchObject({ start_date: 'false', end_date: 'false' });
  });

  await test.step('a search shows its results from the top, and closes the panel above them', async () => {
    // Moves the first row out of view; otherwise finding it in the viewport later would prove
    // nothing.
    await scrollToEnd(list);
    await button(list, 'filters').click();
    await search(list, 'a');
    await expect.poll(() => queries.at(-1)).toMatchObject({ q: 'a' });
    await expect(list.locator('dropdown-filters')).toBeHidden();
    await expect(rows.first()).toBeInViewport();
  });

  await test.step('"Apply" keeps the search', async () => {
    await search(list, 'no such beer');
    await expect(list).toContainText('No beers found for no such beer.');
    await expect(applied).toContainText('SHOWING 0 FILTERED');
    // The message below names both the search and the filters, which shows that applying one kept
    // the other.
    await applyFilter(list, 'Filter by Brewery', /^Hollin Yard/);
    await expect(list).toContainText('No beers found for no such beer and your filters.');
  });

  await test.step('"Apply" does not bring back a search that was cancelled', async () => {
    await button(list, 'filters').click();
    await button(list, 'Cancel search').click();
    // The brewery filter survives the cancelled search, so its rows are back before the date is
    // set.
    await expect(rows.first()).toContainText('Hollin Yard');
    await list.getByLabel('End Date').fill('2001-01-01');
    await button(list, 'Apply').click();
    await expect(list).toContainText('No beers match the current filters.');
    expect(queries.at(-1)).not.toHaveProperty('q');
    await expect(applied).toContainText('BY DATE RANGE');
  });

  await test.step('one date limits the list too, and is named', async () => {
    await button(list, 'filters').click();
    // Leaves the end date as the only limit. Unlike the lone date given when the page was opened,
    // one applied in the panel does count.
    await list.getByLabel('Start Date').fill('');
    await button(list, 'Apply').click();
    await expect.poll(() => queries.at(-1)).toMatchObject({ start_date: 'false', end_date: '2001-01-01' });
    await expect(applied).toContainText('BY DATE RANGE');
    await button(list, 'filters').click();
    await expect(list.locator('label', { hasText: 'Start Date' })).toContainText('All');
    // The same button opens and closes the panel; the next step expects it closed.
    await button(list, 'filters').click();
  });

  await test.step('"Clear" ends the range for good', async () => {
    await button(list, 'filters').click();
    await button(list, 'Clear').click();
    await expect(list.locator('ion-title')).toContainText('56 Beers');
    await expect(applied).toHaveCount(0);
    // Applies the panel once more: dates that it still held would now come back as a filter and
    // lower the count of 56.
    await applyFilter(list, 'Sort by', /highest.*rat/i);
    await expect(rows.first()).toContainText(/Rating:\s*5\.00/);
    await expect(list.locator('ion-title')).toContainText('56 Beers');
  });
  // Holds for the whole test: no search, filter or sort asked for the styles again.
  expect(queries.filter(query => query['styles'])).toHaveLength(1);
});

test('the venue list gets its filters after a failed start, and keeps its rows when a reload fails', async ({ app }) => {
  const list = app.locator('page-user-venue-list');
  const rows = list.locator('venue-item');
  // Fails the very first load, the one with which the page starts.
  await refuse(app, '**/user/venues/demo?*', 1);
  await openPage(app, 'UserVenueListPage', { username: 'demo' });
  await dismiss(app);
  // A failed load must not pass for an empty list.
  await expect(list).not.toContainText('no venues');
  await button(list, 'Try again?').click();
  await scrollToEnd(list);
  await expect(rows).toHaveCount(37);

  await applyFilter(list, 'Filter by Category', /^Train Station/);
  // An array of one pattern demands exactly one row as well as its text.
  await expect(rows).toHaveText([/Skerrymouth Station.*Check-in Count: 3\s*Most Recent Visit: .*First Visit: /]);
  await expect(list.locator('ion-title')).toHaveText(/1 Venue\s*$/);

  await refuse(app, '**/user/venues/demo?*', 1);
  await refresh(list);
  await dismiss(app);
  // After a failed refresh the filtered row stays, and so does the line that describes it.
  await expect(rows).toHaveCount(1);
  const applied = list.locator('.applied-filters');
  await expect(applied).toContainText('SHOWING 1 FILTERED');

  await refuse(app, '**/user/venues/demo?*', 1);
  await search(list, 'quay');
  await dismiss(app);
  await expect(rows).toHaveCount(1);
  // After a failed search the old row stays too, but the line about filters goes.
  await expect(applied).toHaveCount(0);
});

test('the photos come page by page and open the viewer', async ({ app }) => {
  await openPage(app, 'UserPhotosPage', { user: { user_name: 'demo' } });
  const tiles = app.locator('page-user-photos photo-grid button');
  // The test does not scroll here; the expectation waits until all 27 tiles have come.
  await expect(tiles).toHaveCount(27);
  await tiles.last().click();
  await expect(app.locator('page-photo-detail')).toBeVisible();
});

test("a newcomer's lists are empty until the first check-in, which the statistics count too", async ({ newcomer: app }) => {
  const back = () => button(app, 'Back').last().click();
  const empty = [
    ['UserBeerListPage', 'This user has not checked in any beers.'],
    ['UserVenueListPage', 'This user has no venues yet.'],
    ['UserPhotosPage', 'No Photos'],
    ['UserStatisticsPage', 'New Beers Ratio'],
  ] as const;
  // The photo page is told whose photos to show, while the others are opened without parameters.
  for (const [name, text] of empty) {
    await openPage(app, name, name === 'UserPhotosPage' ? { user: { user_name: 'newcomer' } } : undefined);
    await expect(app.getByText(text)).toBeVisible();
    await back();
  }

  await earnNothing(app);
  // The newcomer has no beers yet, so one is picked from the list of another user.
  await openPage(app, 'UserBeerListPage', { username: 'demo' });
  const row = app.locator('page-user-beer-list beer-item').first();
  const beer = (await row.locator('.name').innerText()).trim();
  await button(row, 'more').click();
  await button(app, 'Check-in').click();
  await app
    .locator('page-checkin ion-footer')
    .getByRole('button', { name: /^check-in$/i })
    .click();
  await expect(app.locator('page-activity')).toContainText(beer);

  await openTab(app, 'Profile');
  await button(app, 'Beers').click();
  // That other user's list may still be in the document, hidden, so only the visible one is read.
  await expect(app.locator('page-user-beer-list:visible beer-item')).toHaveText([new RegExp(`${beer}.*Check-in Count: 1\\s*First Had: `)]);
  await back();
  await button(app, 'Statistics').click();
  // One new beer in one check-in makes the ratio 100%.
  await expect(app.locator('.figure:visible')).toContainText([/^1\s*New Beers/, /^1\s*Check-ins/, /^100%\s*New Beers Ratio/]);
  const day = app.getByRole('slider', { name: 'check-ins and venues per day' });
  // End moves the slider to its last day, the one on which the check-in was just made. It was made
  // without a venue, hence the 0 below.
  await day.press('End');
  await expect(day).toHaveAttribute('aria-valuetext', /Total Check-ins: 1, Total Venues: 0$/);
  await button(app, 'Top Beers').click();
  await expect(app.locator('page-top-beers')).toContainText(beer);
});
