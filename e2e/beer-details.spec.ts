/*
 * Follows a user from a beer to its ratings and its style guide, then changes a beer subscription
 * while the server refuses or delays the request. The locators are made up front and Playwright
 * resolves them anew at each use, so one locator serves before and after a list reloads. The steps
 * of the second test build on each other: the refused tap leaves the bell pressed, which is where
 * the quick taps start.
 */
import { dismiss, expect, hold, openPage, openTab, refresh, refuse, test } from './app';
import { applyFilter, button, queriesOf, search } from './lists';

test("a beer leads to its ratings and its style, and the style to the user's beers of it", async ({ app }) => {
  const beer = app.locator('page-beer');
  const ratings = app.locator('page-beer-rating-detail');
  const style = app.locator('page-style-detail');
  await openPage(app, 'BeerPage', { beer: { bid: 5027 } });
  await beer.getByRole('button', { name: /^Everyone/ }).click();
  await expect(ratings).toContainText(/Overall\s*\d\.\d\d\s+[\d,]+ Ratings\s*Weighted\s*\d\.\d\d\s*By Serving Style/);
  await button(ratings, 'Back').click();

  await beer.getByRole('button', { name: /^Style Guide/ }).click();
  await expect(style.getByRole('heading')).toHaveText([
    'Style',
    'About Style',
    'Pale Ale - English',
    'Your Similar Beers',
    'Similar Beers',
  ]);
  const yours = style.locator('beer-item').filter({ hasText: 'Check-in Count' });
  await expect(yours.filter({ hasText: 'Lantern Hill Pale Ale' }).first()).toContainText(/Rating:.*Global:.*Most Recent: \w+ \d+, \d{4}/s);
  // `count()` does not wait, so the assertion above must first have seen a rendered item.
  const count = await yours.count();
  await button(style, 'Show All').click();
  await expect(app.locator('page-user-beer-list beer-item')).toHaveCount(count);
});

test('the bell of a subscription changes at once, and is put back when the server refuses', async ({ app }) => {
  const list = app.locator('page-beer-subscriptions');
  const names = list.locator('beer-item .name');
  const bell = button(list, 'subscribe to beer');
  const toggles = queriesOf(app, '/beer/subscribe/5001');
  await openTab(app, 'Profile');
  await app.getByRole('button', { name: 'Beer Subscriptions' }).click();
  await expect(names).toHaveCount(3);
  await search(list, 'no such beer');
  await expect(list).toContainText('No beers found.');
  await button(list, 'Cancel search').click();
  await expect(names).toHaveCount(3);
  await applyFilter(list, 'Filter by Brewery', /^Vesper Row/);
  await expect(names).toHaveText(['Copperline']);

  await refuse(app, '**/beer/subscribe/**', 1);
  await bell.click();
  await dismiss(app);
  await expect(bell).toHaveAttribute('aria-pressed', 'true');

  await test.step('quick taps send no more than the last one needs', async () => {
    const release = await hold(app, '**/beer/subscribe/**');
    for (const pressed of ['false', 'true', 'false']) {
      await bell.click();
      await expect(bell).toHaveAttribute('aria-pressed', pressed);
    }
    await Promise.all([app.waitForResponse('**/beer/subscribe/**'), release()]);
    await expect(bell).toHaveAttribute('aria-pressed', 'false');
    // One request comes from the refused tap and one from the three quick taps, whose net effect
    // is a single change from true to false.
    expect(toggles).toHaveLength(2);
  });

  // Each round refreshes again and gives the list one second to empty, so a reload that still
  // brings the beer leads to another try rather than to a long wait.
  await expect(async () => {
    await refresh(list);
    await expect(names).toHaveCount(0, { timeout: 1000 });
  }).toPass();
});
