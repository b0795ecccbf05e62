/*
 * Checks the list of nearby badges and the lists by category, both by the rows on the page and by
 * the queries that reach the service. `queriesOf` is called before a page opens, so the first
 * request is recorded too. Several tests note the rows or their number first, then search, sort or
 * let one request fail, and expect the same rows again.
 */
import type { Page } from '@playwright/test';
import { dismiss, expect, openPage, openTab, refresh, refuse, test } from './app';
import { button, queriesOf, search } from './lists';

test.use({ permissions: ['geolocation'], geolocation: { latitude: 55.42, longitude: -1.6 } });

/**
 * With `from`, the sheet first has to mark that radius as the current one. Waiting for the sheet
 * to go keeps it from covering the next click.
 */
async function chooseRadius(app: Page, text: string, from?: string): Promise<void> {
  const sheet = app.locator('ion-action-sheet');
  if (from) await expect(sheet.locator('[aria-current]')).toHaveText(from);
  await button(sheet, text).click();
  await expect(sheet).toHaveCount(0);
}

test('nearby badges: the notice comes once, a place can be searched, and a new radius is about the user', async ({ app }) => {
  const asked = queriesOf(app, '/venue/localbadges/');
  const page = app.locator('page-local-badges');
  const rows = page.locator('nearby-badge');
  const notice = page.getByRole('button', { name: /^By default we are showing you Local Badges/ });
  await openPage(app, 'LocalBadgesPage', { showSearchBar: true });
  await expect(rows.first()).toContainText(/0\.\d mi/);
  await expect(notice).toBeVisible();
  // The count for the user's own position, which later steps have to reach again.
  const all = await rows.count();

  await search(page, 'Ammerbrunn');
  // The message for an empty list is itself the button that opens the choice of radius.
  await page.getByText("Couldn't find any local badges within 20 miles of your location.").click();
  await expect(notice).toHaveCount(0);
  await chooseRadius(app, '5 miles', '20 miles');
  await expect(rows).toHaveCount(all);
  // The position is the one set at the top, not that of the place searched for, although its name
  // is still in the box.
  expect(asked.at(-1)).toMatchObject({ lat: '55.42', lng: '-1.6', radius: '5', dist_pref: 'm' });
  // The place is still in the box, and a refresh searches there again.
  await refresh(page);
  await expect(page).toContainText('within 5 miles of');
  await button(page, 'Cancel search').click();
  await expect(rows).toHaveCount(all);

  // Just one request is refused. The rows already there have to outlast the failed refresh.
  await refuse(app, '**/venue/localbadges/*', 1);
  await refresh(page);
  await dismiss(app);
  await expect(rows).toHaveCount(all);
  await rows.first().click();
  await expect(page).toBeHidden();
});

test('nearby badges that Discover has found show at once, and come back after a search', async ({ app }) => {
  const page = app.locator('page-local-badges');
  const rows = page.locator('nearby-badge');
  await openTab(app, 'Discover');
  await app.getByRole('button', { name: /^Nearby Local Badges/ }).click();
  await expect(rows.first()).toBeVisible();
  const all = await rows.count();
  await search(page, 'Ammerbrunn');
  await expect(rows).toHaveCount(0);
  await button(page, 'Cancel search').click();
  await expect(rows).toHaveCount(all);
});

test.describe('with location switched off', () => {
  // The browser still grants the position, as set for the whole file, so it is the app's own
  // setting that is tested here.
  test.use({ settings: { locationAccepted: false } });

  test('the nearby page says why it is empty, and the own list has no nearby card', async ({ app }) => {
    await openPage(app, 'BadgeListPage', { username: 'demo', segment: 'local_badges', authUser: true });
    await expect(app.locator('badge-tile').first()).toBeVisible();
    // An array has to match all headings, so a second one for nearby badges would fail.
    await expect(app.locator('page-badge-list h2')).toHaveText(['Unlocked']);
    await openPage(app, 'LocalBadgesPage');
    await dismiss(app, 'We were unable to obtain your location. Please try again.');
    await expect(app.getByText("Couldn't find any local badges")).toBeVisible();
  });
});

test('each category of badges remembers its own order', async ({ app }) => {
  const asked = queriesOf(app, '/user/badges/demo');
  const page = app.locator('page-badge-list');
  const names = page.locator('badge-tile .name');
  // `from` is the order that has to be selected when the dialog opens, which shows what the
  // category remembers.
  const sortBy = async (name: string, from: string) => {
    await button(page, 'Sort').click();
    await expect(app.getByRole('radio', { name: from })).toBeChecked();
    await app.getByRole('radio', { name }).click();
    await expect(app.locator('page-badge-sort')).toHaveCount(0);
  };
  const list = (segment: string) => openPage(app, 'BadgeListPage', { username: 'demo', segment, authUser: true });

  await list('beer');
  await expect(page.getByRole('button', { name: 'Retroactive Badges Enabled' })).toBeVisible();
  await sortBy('Name (A-Z)', 'Recently Unlocked');
  await expect(page).toContainText('Sorting Badges by Name (A-Z)');
  const shown = await names.allTextContents();
  expect(shown).toEqual([...shown].sort((a, b) => a.localeCompare(b)));

  await refuse(app, '**/user/badges/demo?*', 1);
  // Choosing the same order again still sends a request. This one fails, and the list has to stay
  // as it was.
  await sortBy('Name (A-Z)', 'Name (A-Z)');
  await dismiss(app);
  await expect(names).toHaveText(shown);

  await button(page, 'Back').click();
  await expect(page).toHaveCount(0);
  await list('venue');
  await expect(page).toContainText('Sorting Badges by Recently Unlocked');
  await button(page, 'Back').click();
  await expect(page).toHaveCount(0);
  await list('beer');
  await expect(names).toHaveText(shown);
  // One entry for each request: the first opening, the sorting, the refused repeat, the venue list
  // with its own order, and the beer list opened again, which asks for names at once.
  expect(asked.map(({ segment, sort }) => `${segment} ${sort}`)).toEqual([
    'beer unlocked',
    'beer name',
    'beer name',
    'venue unlocked',
    'beer name',
  ]);
});

test('only the own list of local badges shows two that are near, and leads on to all', async ({ app }) => {
  const page = app.locator('page-badge-list');
  const asked = queriesOf(app, '/venue/localbadges/');
  // Somebody else's list comes first, where the nearby part must be missing even though the
  // position is known.
  await openPage(app, 'BadgeListPage', { username: 'svendahl', segment: 'local_badges', authUser: false });
  await expect(page.locator('badge-tile').first()).toBeVisible();
  await expect(page.locator('h2')).toHaveText(['Unlocked']);
  await button(page, 'Back').click();
  await expect(page).toHaveCount(0);

  await openPage(app, 'BadgeListPage', { username: 'demo', segment: 'local_badges', authUser: true });
  await expect(page.locator('nearby-badge')).toHaveCount(2);
  const before = asked.length;
  await button(page, 'Show More').click();
  await expect(app.locator('page-local-badges nearby-badge')).not.toHaveCount(2);
  // The full page uses the badges already fetched for the two on the list, so opening it must not
  // ask the service again.
  expect(asked).toHaveLength(before);
});
