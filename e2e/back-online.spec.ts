/*
 * Compares what pages show with a network to what they show after being opened without one and
 * then getting it back. The first test records each page through `settled`, opens the same pages
 * again offline, reconnects, and polls `look` until every recording is matched. Pages lie on top
 * of each other, so they are compared from the top down, each one uncovered by going back. The
 * second test types into forms offline and reads the same fields again after the network has
 * returned.
 */
import type { Page } from '@playwright/test';
import type { PageName } from '../src/pages/page-table';
import { discardCheckin, expect, inside, openPage, openTab, selectorOf, test, tokenOf, waitForQuiet } from './app';

const beer = { bid: 5027, beer_name: 'Lantern Hill', brewery: {} };
const comment = { comment_id: 1, comment: 'Nice.' };
/** The first bottle of demo's cellar. */
const bottle = { list_item_id: 1036, item_type: 'beer', beer, list_meta: { list_id: 1035, is_notes: 1 } };
/** All pages with something to type, other than searches. They are opened on top of each other. */
const forms: [PageName, params: object, isPushed?: 'pushed'][] = [
  ['CheckinDetailPage', {}, 'pushed'],
  ['EditProfilePage', {}, 'pushed'],
  ['ChangeUsernamePage', {}, 'pushed'],
  ['ChangePasswordPage', {}, 'pushed'],
  ['CustomListEditSetPricePage', { price: '8.50' }, 'pushed'],
  ['CheckinPage', { beer }],
  ['CustomListEditItemPage', { item: bottle, edit: true, override: true }],
  ['CreateCustomListPage', { customList: { list_id: 1035, list_name: 'Cellar', is_public: 1 } }],
  ['CreateBeerPage', { options: { beerName: 'Paper Moon' } }],
  ['CreateBreweryPage', {}],
  ['NewGroupPage', {}],
  ['CommentEditModalPage', { comment }],
];

const BAR = /^Looks like you don't have a network connection/;
const FORM = 'page-checkin';

/** Pages that load in different ways. They are opened on top of each other. */
const pages: [PageName, string, object?][] = [
  ['BeerPage', 'page-beer', { beer: { bid: 5027 } }],
  ['BeerPhotosPage', 'page-beer-photos', { beer: { bid: 5027 } }],
  ['EventsPage', 'page-events'],
  ['VenuePage', 'page-venue', { venue: { venue_id: 304 } }],
  ['FriendsPage', 'page-friends', { user: { uid: 1, user_name: 'demo' }, isAuthedProfile: true }],
  ['BadgesPage', 'page-badges', { username: 'demo', authUser: true }],
  ['ChangeBeerPage', 'page-change-beer', {}],
];
/**
 * The third entry is a text that `settled` waits for, needed only for the map. Discover comes last
 * so that it is the active tab afterwards, and the pages of the test are pushed onto its stack
 * both times.
 */
const tabs: [Parameters<typeof openTab>[1], string, sign?: string][] = [
  ['Activity', 'page-activity'],
  ['Maps', 'page-map', 'Get a Ride'],
  ['Profile', 'page-profile'],
  ['Inbox', 'page-inbox'],
  ['Discover', 'page-discover'],
];

/** Runs in the page: the text of a page and its pictures on the screen. Nothing while some of it is loading. */
function look(selector: string): string | undefined {
  // Only the lower and right edges count: an element scrolled out above still passes, and so does
  // one that another page covers.
  const isOnScreen = (element: Element) => {
    const { top, left } = element.getBoundingClientRect();
    return element.checkVisibility({ visibilityProperty: true }) && top < innerHeight && left < innerWidth;
  };
  const page = [...document.querySelectorAll<HTMLElement>(selector)].find(isOnScreen);
  // Undefined makes the callers look again. A spinner below the visible part does not hold the
  // page up.
  if (!page || [...page.querySelectorAll('ion-spinner, qv-skeleton, [aria-busy=true]')].some(isOnScreen)) return undefined;
  const pictures = [...page.querySelectorAll('img')].filter(isOnScreen);
  // A width of 0 means that the picture has failed or has not arrived yet. `settled` refuses a
  // page with such a picture.
  const shown = pictures.map(({ src, naturalWidth }) => (naturalWidth ? new URL(src).pathname : 'missing')).sort();
  // The recommended beers come in another order each time.
  const lines = page.innerText
    .replace(/\d+ \w+ ago/g, 'ago')
    .split('\n')
    .sort();
  // Lines are sorted and ages shortened, "3 hours ago" to "ago", so neither order nor passing time
  // makes two looks differ.
  return [...lines, ...shown].join('\n');
}

/** What a page shows once it has stopped changing. It has to have this text, where nothing else tells that it is waiting. */
async function settled(app: Page, selector: string, sign = ''): Promise<string> {
  await waitForQuiet(app);
  let last: string | undefined;
  // Two looks in a row, 150 ms apart, have to agree. The first round can't pass because `last` is
  // still undefined, and an empty page doesn't pass either.
  await expect(async () => {
    const before = last;
    last = await app.evaluate(look, selector);
    expect(last && last === before && last.includes(sign) && !last.includes('missing')).toBe(true);
  }).toPass({ intervals: [150] });
  return last!;
}

/** An alert tells of the missing network. Closing one may let the next page's appear. */
async function closeAlerts(app: Page): Promise<void> {
  const alert = app.getByRole('alertdialog');
  // Each round closes one alert at most. With two open, the first round closes the last one, fails
  // on the count and is repeated. The short limits keep a round from hanging on an alert that has
  // just gone.
  await expect(async () => {
    if (await alert.count()) await alert.last().getByRole('button').first().click({ timeout: 1000 });
    await expect(alert).toHaveCount(0, { timeout: 300 });
  }).toPass();
}

const goBack = async (app: Page) => (await inside(app)).evaluate(({ qv }) => qv.goBack());

async function openForm(app: Page): Promise<void> {
  const params = { beer: { bid: 5027, beer_name: 'Lantern Hill' }, brewery: {} };
  // `void` keeps `evaluate` from waiting for the promise of the modal; the visible form is the
  // sign to go on. The parameters are handed over because the function runs in the page, where
  // variables of the test don't exist.
  await (await inside(app)).evaluate(({ qv }, params) => void qv.overlays.modal('CheckinPage', params), params);
  await expect(app.locator(FORM)).toBeVisible();
}

for (const device of ['android', 'browser'] as const)
  test.describe(`on ${device}`, () => {
    test.use({ device, geolocation: { latitude: 40.7128, longitude: -74.006 }, permissions: ['geolocation'] });

    test('what was opened without a network loads by itself once there is one', async ({ app, context, phone }) => {
      const isPhone = device !== 'browser';
      const expected = new Map<string, string>();
      if (isPhone)
        for (const [tab, selector, sign] of tabs) {
          await openTab(app, tab);
          expected.set(selector, await settled(app, selector, sign));
        }
      for (const [name, selector, params] of pages) {
        await openPage(app, name, params);
        expected.set(selector, await settled(app, selector));
      }
      await openForm(app);
      expected.set(FORM, await settled(app, FORM));
      // The form lies above everything else and would cover what is opened next.
      await discardCheckin(app);

      if (isPhone) {
        await phone.loseNetwork();
        await app.reload();
        // Not by `openTab`: an alert lies above them by now.
        for (const [name] of tabs) await app.locator('.tab-bar').getByRole('tab', { name }).dispatchEvent('click');
      } else {
        // Takes away the pages of the recording, so that those opened offline are new ones. On the
        // phone the reload does this. Here the app keeps running, and only its later requests
        // fail.
        await (await inside(app)).evaluate(({ stacks }) => stacks.active.popToRoot(false));
        const devTools = await context.newCDPSession(app);
        await devTools.send('Network.enable');
        // Otherwise pictures from the first round could come out of the cache and hide that they
        // were not loaded again.
        await devTools.send('Network.setCacheDisabled', { cacheDisabled: true });
        await context.setOffline(true);
      }
      await expect(app.getByRole('button', { name: BAR })).toBeVisible();
      for (const [name, , params] of pages) await openPage(app, name, params);
      await closeAlerts(app);
      await openForm(app);
      await closeAlerts(app);

      // Starts before the network returns, so the list holds what its return sets off and none of
      // the failed attempts before.
      const requests: string[] = [];
      app.on('request', request => requests.push(new URL(request.url()).pathname));
      if (isPhone) await phone.findNetwork();
      else await context.setOffline(false);
      const expectAsOnline = (selector: string) => expect.poll(() => app.evaluate(look, selector), selector).toBe(expected.get(selector));
      await expectAsOnline(FORM);
      // The beer page is the lowest of the stack and still covered here. Covered pages have to
      // wait with their requests until they are uncovered.
      expect(requests, 'requests of covered pages').not.toContain('/v4/beer/info/5027');
      await discardCheckin(app);
      // The copy matters: `reverse` works in place, and the array also serves the test of the
      // other device.
      for (const [, selector] of [...pages].reverse()) {
        await expectAsOnline(selector);
        await goBack(app);
      }
      if (!isPhone) return;
      for (const [tab, selector] of tabs) {
        await openTab(app, tab);
        await expectAsOnline(selector);
      }
      await expect(app.getByRole('button', { name: BAR })).toBeHidden();
      // The reload took place without a network, so what the app asks for at its start has to be
      // made up for now.
      for (const path of ['helpers/appKeys', 'helpers/appInit', 'account/messages', 'helpers/check_push_device', 'user/user_beer_list'])
        expect(requests).toContain(`/v4/${path}`);
    });
  });

test.describe('on a phone', () => {
  test.use({ device: 'android' });

  test('nothing that was typed without a network is lost when it returns', async ({ app, phone }) => {
    const feed = await app.request.get('/v4/checkin/recent', { params: await tokenOf(app, 'demo') });
    const [checkin] = (await feed.json()).response.checkins.items;
    const tabs = await inside(app);
    await waitForQuiet(app);
    // Each form goes through its own loss and return of the network. The forms stay open, so the
    // next one lies above them.
    for (const [name, own, isPushed] of forms)
      await test.step(name, async () => {
        const params = name === 'CheckinDetailPage' ? { checkin } : own;
        await phone.loseNetwork();
        if (isPushed) await openPage(app, name, params);
        else await tabs.evaluate(({ qv }, [name, params]) => void qv.overlays.modal(name, params), [name, params] as const);
        const fields = app.locator(selectorOf(name)).locator('input, textarea, [contenteditable]');
        await expect(fields.first()).toBeVisible();
        await closeAlerts(app);
        const typed: string[] = [];
        for (const field of await fields.all()) {
          if (!(await field.isVisible())) continue;
          // The visible fields get 7, 8, 9 and so on, so a value that ends up in the wrong field
          // is noticed.
          await field.fill(`${typed.length + 7}`);
          // Read back instead of assumed, as a field may change the form of what is typed.
          typed.push(await field.inputValue());
        }
        // Without a visible field, two empty lists would be compared below and the test would
        // prove nothing.
        expect(typed.length).toBeGreaterThan(0);
        await phone.findNetwork();
        await waitForQuiet(app);
        const left = [];
        // Asks for the fields anew, so inputs that were drawn again after the return are read as
        // well.
        for (const field of await fields.all()) if (await field.isVisible()) left.push(await field.inputValue());
        expect(left).toEqual(typed);
      });
  });
});
