/*
 * Takes the network away by holding or aborting requests, and checks how the app recovers: by
 * pinging the server again after set waits, and by fetching code anew when a failed tap is
 * repeated. The first test runs on a fake clock, so the waits need not be sat out; the second
 * blocks and frees the app's scripts by route.
 */
import type { Route } from '@playwright/test';
import { expect, openPage, openTab, test } from './app';

test('the server is asked again at growing distances, until the user has tried in vain', async ({ app }) => {
  const pings: Route[] = [];
  const retry = app.getByRole('button', { name: 'Retry' });
  const fail = async (count: number) => {
    await expect.poll(() => pings.length).toBe(count);
    await pings[count - 1].abort();
    await expect(retry).toBeVisible();
  };
  // The route is only stored, neither answered nor aborted, so each ping stays open until `fail`
  // ends it.
  await app.route('**/v4/ping*', route => void pings.push(route));
  await app.clock.install();
  await app.reload();
  await openPage(app, 'NoConnectionPage');
  await expect(app.getByText('Trying connection...')).toBeVisible();
  // From here on only the test moves the time, however slow the machine is.
  await app.clock.pauseAt(Date.now() + 60_000);
  await fail(1);

  // The first failure is followed by a ping after 500 ms, the second by one after 2000 ms. Index 0
  // thus fails ping 2, and index 1 ping 3.
  for (const [index, wait] of [500, 2000].entries()) {
    await app.clock.runFor(wait);
    await expect(retry).toBeHidden();
    await fail(index + 2);
  }
  await app.clock.runFor(4000);
  expect(pings).toHaveLength(3);
  await retry.click();
  await fail(4);
  await app.clock.runFor(60_000);
  expect(pings).toHaveLength(4);
});

test('each tap tells that its code could not be fetched, and works once the network is back', async ({ app }) => {
  const lazyScripts = '**/chunk-*.js';
  const feed = app.locator('page-activity');
  const taps = [
    { tap: () => feed.getByRole('button', { name: 'more' }).first().click(), opens: 'ion-action-sheet' },
    { tap: () => openTab(app, 'Profile'), opens: 'page-profile' },
    { tap: () => openTab(app, 'Activity').then(() => feed.locator('.name').first().click()), opens: 'page-activity ~ page-profile' },
  ];
  await app.route(lazyScripts, route => route.abort());
  await app.reload();
  // Blocked only now, because the reload above has to fetch this address itself.
  await app.route('/', route => route.abort());
  await openTab(app, 'Activity');
  for (const { tap } of taps) {
    await tap();
    await expect(app.getByRole('alert')).toHaveText('This could not be loaded. Please check your connection and try again.');
    await expect(feed).toBeVisible();
  }

  await app.unroute('/');
  await app.unroute(lazyScripts);
  for (const { tap, opens } of taps) {
    await tap();
    await expect(app.locator(opens)).toBeVisible();
    await app.keyboard.press('Escape');
  }

  // A part of a page was to be fetched ahead of its first tap, and only a reload fetches it again.
  await openTab(app, 'Activity');
  await feed.getByRole('tab', { name: 'Groups' }).click();
  await Promise.all([app.waitForEvent('domcontentloaded'), feed.getByRole('button', { name: 'Try again?' }).click()]);
  await openTab(app, 'Activity');
  await feed.getByRole('tab', { name: 'Groups' }).click();
  await expect(feed.locator('group-list')).toBeVisible();
});
