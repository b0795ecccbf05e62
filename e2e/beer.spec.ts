/*
 * Checks the beer page from several entrances: a search, an address, a page opened directly and a
 * scan. The helpers aim at the newest beer page, since one beer can open another on top of it.
 * Several tests delay, abort or replace the answer of `/beer/info/` to see the page while it loads
 * and after it failed. A route stays in force until it is removed or used up, so the order of
 * routes and taps matters. The last two groups set a device for gestures and sharing.
 */
import type { Page } from '@playwright/test';
import { dismiss, expect, hold, inside, openPage, refresh, test, watchErrors } from './app';

const beer = (app: Page) => app.locator('page-beer').last();
/**
 * A name given as a string matches part of a label regardless of case, so `first()` settles it
 * where several buttons fit.
 */
const tap = (app: Page, name: string | RegExp) => beer(app).getByRole('button', { name }).first().click();

/** Opens a beer by searching for it. */
async function open(app: Page, name: string): Promise<void> {
  await app.getByRole('searchbox').fill(name);
  await app.locator('beer-item').filter({ hasText: name }).first().click();
}

test('a beer shows what is known of it, and nothing moves when the rest comes', async ({ app }) => {
  // The executor of a Promise runs synchronously, so `release` is set by the time it is called;
  // the `!` tells TypeScript so.
  let release!: () => void;
  const held = new Promise<void>(done => (release = done));
  await app.route('**/beer/info/**', async route => {
    await held;
    await route.continue();
  });
  await open(app, 'Lantern Hill Pale Ale');
  const everyone = beer(app).getByRole('button', { name: 'Everyone' });
  await expect(beer(app).locator('beer-head').getByRole('heading')).toHaveText('Lantern Hill Pale Ale');
  await expect(beer(app)).toContainText('5.2% ABV');
  await expect(beer(app).locator('qv-skeleton')).toBeVisible();
  // The position is taken while the skeleton still stands for the details and compared with the
  // one after they have arrived; a skeleton of another height would let the button move.
  const before = await everyone.boundingBox();
  release();
  await expect(beer(app).getByRole('button', { name: /^You/ })).toContainText('check-ins');
  expect(await everyone.boundingBox()).toEqual(before);
});

test('its sections lead on', async ({ app }) => {
  await open(app, 'Lantern Hill Pale Ale: Fresh Hop');
  await tap(app, /^Variant of/);
  await expect(beer(app).locator('beer-head').getByRole('heading')).toHaveText('Lantern Hill Pale Ale');

  const feed = beer(app).locator('checkin-feed');
  await expect(feed).toContainText('Lantern Hill Pale Ale');
  await beer(app).getByRole('tab', { name: 'All' }).click();
  await expect(feed).toContainText('Lantern Hill Pale Ale');

  await tap(app, /^You/);
  await expect(app.locator('page-checkin-filter')).toContainText('Lantern Hill Pale Ale');
});

test('a beer without friends among its drinkers shows everybody', async ({ newcomer: app }) => {
  await open(app, 'Lantern Hill Pale Ale');
  await expect(beer(app).getByRole('tab', { name: 'All' })).toHaveAttribute('aria-selected', 'true');
  await expect(beer(app).locator('checkin-feed')).toContainText('Lantern Hill Pale Ale');
  await beer(app).getByRole('tab', { name: 'Friends' }).click();
  await expect(beer(app)).toContainText('None of your friends have checked-in this beer.');
});

test('what could not be loaded can be tried again', async ({ app }) => {
  await app.route('**/beer/info/**', route => route.abort());
  await open(app, 'Lantern Hill Pale Ale');
  await dismiss(app, 'Please check your network connectivity'); // a browser does not know that it is on WiFi
  await expect(beer(app).locator('beer-head').getByRole('heading')).toHaveText('Lantern Hill Pale Ale');
  // The route would abort the retry as well, so it has to go first.
  await app.unroute('**/beer/info/**');
  await tap(app, 'Try again?');
  await expect(beer(app)).toContainText('Highlights');

  const invalid = 'This Beer ID is invalid.';
  await app.route('**/beer/info/**', route => route.fulfill({ status: 404, json: { meta: { error_detail: invalid } } }));
  await refresh(beer(app));
  await dismiss(app, invalid);
  await expect(beer(app)).toContainText('Something has gone wrong.');
  // The 404 also takes away what was on show, unlike the aborted request above, which left the
  // head of the beer standing.
  await expect(beer(app).locator('beer-head, beer-facts, paged-feed')).toHaveCount(0);
});

test('an address with an id that no beer has says so', async ({ app }) => {
  await app.goto('/#/beer?beer={"bid":99999999}');
  await expect(app.getByRole('alertdialog')).toContainText('This Beer ID is invalid.');
  await app.getByRole('alertdialog').getByRole('button').last().click();
  await expect(beer(app)).toContainText('Something has gone wrong.');
});

test('after a scan the page asks whether it is the right beer, once', async ({ app }) => {
  await openPage(app, 'BeerPage', { beer: { bid: 5027 }, barcode: '4006381333931' });
  const question = beer(app).getByRole('button', { name: 'Is this the beer you just scanned?' });
  await expect(question).toBeVisible();
  await tap(app, /^Everyone/);
  // Without this wait, the last Back button could still be the one of the beer page itself.
  await expect(beer(app)).toBeHidden();
  await app.getByRole('button', { name: 'Back' }).last().click();
  await expect(beer(app).locator('beer-head').getByRole('heading')).toBeVisible();
  await expect(question).toHaveCount(0);
});

test.describe('on Android', () => {
  test.use({ device: 'android' });

  test('the page may close while a short pull springs back', async ({ app }) => {
    const errors = watchErrors(app);
    await openPage(app, 'BeerPage', { beer: { bid: 5027 } });
    const control = beer(app).locator('ion-refresher.refresher-native');
    // The listener is in place before the pull begins. Wrapped in an object, the promise is not
    // awaited by Playwright, so the handle comes back at once and the end can be awaited later.
    const pull = await control.evaluateHandle(element => ({ end: new Promise(done => element.addEventListener('ionPullEnd', done)) }));
    // The page is popped on the very release of the mouse, from inside the browser, because a
    // separate call from the test could come after the control has sprung back.
    await (
      await inside(app)
    ).evaluate(({ stacks: { active } }) =>
      addEventListener('mouseup', () => active.zone.run(() => void active.popToRoot(false)), { once: true }),
    );
    await app.mouse.move(200, 300);
    await app.mouse.down();
    await app.mouse.move(200, 360, { steps: 6 });
    await app.mouse.up();
    await pull.evaluate(({ end }) => end);
    await expect(beer(app)).toHaveCount(0);
    expect(errors).toEqual([]);
  });
});

test.describe('on iOS', () => {
  test.use({ device: 'ios' });

  test('a beer is shared by its short address', async ({ app, phone }) => {
    await open(app, 'Lantern Hill Pale Ale');
    await expect(beer(app)).toContainText('Highlights');
    const share = async () => {
      await tap(app, 'beer actions');
      await app.locator('ion-action-sheet').getByRole('button', { name: 'Share' }).click();
    };
    // This reply makes the first share fail; `times: 1` lets the second one through to the
    // service.
    await app.route('**/helpers/shorten?*', route => route.fulfill({ body: '' }), { times: 1 });
    await share();
    await dismiss(app, 'Could not share the beer.');
    await share();
    await expect.poll(() => phone.asked('Share.share')).toHaveLength(1);
    expect(phone.asked('Share.share')[0]).toMatchObject({
      text: 'Lantern Hill Pale Ale Hollin Yard Brewery on Quorvel ',
      url: expect.stringMatching(/^http.*\/s\/\w+$/),
    });

    // While its details load, a beer may be known without its brewery.
    await hold(app, '**/beer/info/5011?compact=enhanced*');
    // The details are held back, so the brewery's name cannot come from them, yet the text of this
    // second successful share (index 1) must carry it.
    await openPage(app, 'BeerPage', { beer: { bid: 5011, beer_name: 'Velvet Timetable', beer_slug: 'velvet-timetable' } });
    await share();
    await expect.poll(() => phone.asked('Share.share')[1]).toMatchObject({ text: 'Velvet Timetable Vesper Row on Quorvel ' });
  });
});
