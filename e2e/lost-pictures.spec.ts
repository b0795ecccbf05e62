/*
 * These tests answer picture requests with 404 and read from the img elements which pictures have
 * finished loading without showing anything. The page clock is installed before the pages open, so
 * that the waits between attempts can be run through quickly. The first test follows the attempts
 * on two stacked pages, and the others compare screenshots of a place whose picture is lost.
 */
import type { Page } from '@playwright/test';
import { expect, inside, openPage, publish, test, waitForQuiet } from './app';

const PICTURES = '**/pictures/**';
const lose = (app: Page) => app.route(PICTURES, route => route.fulfill({ status: 404 }));

/** The pictures that a page has asked for and does not show. */
const missing = (app: Page, selector: string) =>
  app
    .locator(`${selector} img`)
    .evaluateAll(pictures =>
      (pictures as HTMLImageElement[])
        .filter(picture => picture.complete && !(picture.naturalWidth && getComputedStyle(picture).content === 'normal'))
        .map(({ src }) => new URL(src).pathname),
    );

test('lost pictures return, also beside one that is missing for good', async ({ app }) => {
  const requests: string[] = [];
  app.on('request', request => request.resourceType() === 'image' && requests.push(new URL(request.url()).pathname));
  const user = { user_name: 'demo' };
  await app.clock.install();
  await lose(app);
  await openPage(app, 'UserPhotosPage', { user });
  await expect.poll(() => missing(app, 'page-user-photos')).not.toEqual([]);
  // The first lost picture stays lost to the end of the test, while the others are to return.
  const [gone, ...others] = await missing(app, 'page-user-photos');

  // Nothing is asked for any more after a while.
  for (let second = 0; second < 64; second += 4) await app.clock.runFor(4000);
  await waitForQuiet(app);
  expect(requests.filter(path => path === gone).length).toBeLessThan(6);
  // Emptying the array in place keeps the listener above filling the same one. Two more minutes
  // must then add nothing.
  requests.length = 0;
  await app.clock.runFor(120_000);
  await waitForQuiet(app);
  expect(requests).toEqual([]);

  await openPage(app, 'ProfilePage', { username: 'joelindner' });
  await expect.poll(() => missing(app, 'page-profile')).not.toEqual([]);
  // This lifts the 404 for all pictures, and the next route puts it back for a single path, with
  // any query.
  await app.unroute(PICTURES);
  await app.route(`**${gone}*`, route => route.fulfill({ status: 404 }));
  await app.clock.runFor(4000);
  await expect.poll(() => missing(app, 'page-profile')).toEqual([]);

  // The photos page lies beneath the profile now, so its pictures must wait until the user goes
  // back.
  await publish(app, 'system:network-correct');
  await app.clock.runFor(4000);
  expect(
    requests.filter(path => others.includes(path)),
    'requests of a covered page',
  ).toEqual([]);
  await (await inside(app)).evaluate(({ qv }) => qv.goBack());
  await expect.poll(() => missing(app, 'page-user-photos')).toEqual([gone]);
});

// The cast gives `app` its type in the openers.
for (const [name, selector, open] of [
  ['photos', 'photo-grid button', app => openPage(app, 'UserPhotosPage', { user: { user_name: 'demo' } })],
  ['serving styles', 'page-serving-style .row', app => openPage(app, 'ServingStylePage', { editCheckin: true })],
] as [string, string, (app: Page) => Promise<void>][])
  test(`nothing is drawn in place of missing ${name}`, async ({ app }) => {
    await lose(app);
    await open(app);
    await expect.poll(() => missing(app, selector)).not.toEqual([]);
    await waitForQuiet(app);
    const place = app.locator(selector).first();
    // Hiding the img must not change a single byte of the screenshot, so a broken-picture icon or
    // a frame would fail the test.
    const seen = await place.screenshot();
    await place.locator('img').evaluate(picture => (picture.style.visibility = 'hidden'));
    expect(seen.equals(await place.screenshot())).toBe(true);
  });
