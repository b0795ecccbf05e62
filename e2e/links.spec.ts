/*
 * Opens pages from outside the app, by link, push, NFC tag and browser address, and checks that
 * the right page shows the right record. One table, `targets`, feeds these tests; each takes the
 * form of address it needs and leaves out rows without it. `expectOnTop` then looks at the last
 * visible page of the expected kind. Further tests cover what the table can't: a push to an inbox
 * in use, two links at once and a double tap.
 */
import type { Page } from '@playwright/test';
import { expect, openPage, openTab, refuse, test, watchErrors } from './app';

/**
 * Only `link` is required. The tests for tags and browser addresses skip a target that lacks
 * `site` or `address`.
 */
interface Target {
  /** As in quorvel://beer/5027, or the type and id of a push. */
  link: `${string}/${string}`;
  /** The same page on the web site, as NFC tags name it. */
  site?: string;
  /** The same page in a browser, after "#/". */
  address?: string;
  /**
   * The tag name of the page without its prefix: `menus` stands for `page-menus`.
   */
  page: string;
  /** What the page shows once it has the record. */
  text: string;
}

/**
 * No two rows share both `page` and `text`. Pages pile up during a test, so two such rows in a row
 * would let the earlier page pass for the later one.
 */
const targets: Target[] = [
  {
    link: 'profile/joelindner',
    site: 'https://quorvel.example/user/joelindner',
    address: 'profile?username=joelindner',
    page: 'profile',
    text: 'Owner of a shed.',
  },
  {
    link: 'brewery/102',
    site: 'quorvel.example/DrumlinBeerworks',
    address: 'brewery?brewery={"brewery_id":102}',
    page: 'brewery',
    text: 'Drumlin Beerworks',
  },
  {
    link: 'venue/301',
    site: 'quorvel.example/V/quay-and-barrel/301',
    address: 'venue?venue={"venue_id":301}',
    page: 'venue',
    text: 'Quay & Barrel',
  },
  { link: 'venuemenu/302', page: 'venue', text: 'The Late Heron' },
  { link: 'venueuber/303', page: 'venue', text: 'Ropewalk Taproom' },
  { link: 'venuemenuview/301', page: 'menus', text: 'On Tap' },
  {
    link: 'beer/5027',
    site: 'https://quorvel.example/b/lantern-hill-pale-ale/5027',
    address: 'beer?beer={"bid":5027}',
    page: 'beer',
    text: 'Lantern Hill Pale Ale',
  },
  { link: 'wishlist/demo', page: 'custom-list-detail', text: 'Sint-Wolbert 11' },
  {
    link: 'customlist/1035',
    address: 'custom-list-detail?customList={"list_id":1035}',
    page: 'custom-list-detail',
    text: 'Under the stairs, behind the skis.',
  },
  {
    link: 'eventview/801',
    site: 'qv-eventview-801',
    address: 'event-detail?event_id=801',
    page: 'event-detail',
    text: 'Tap Takeover: Hollin Yard',
  },
  {
    link: 'eventlist/302',
    address: 'venue-events?venue={"venue_id":302}',
    page: 'venue-events',
    text: 'Tap Takeover: Hollin Yard',
  },
  { link: 'detail/2317', address: 'checkin-detail?checkin_id=2317', page: 'checkin-detail', text: 'Tomas W. finally agrees.' },
  { link: 'checkin/2324', page: 'checkin-detail', text: 'Would miss a train for this.' },
];

/** The pages are opened on top of one another. */
const expectOnTop = (app: Page, { page, text }: Pick<Target, 'page' | 'text'>) =>
  expect(app.locator(`page-${page}:not(.ion-page-hidden)`).last()).toContainText(text);

test.describe('on Android', () => {
  test.use({ device: 'android' });

  // Makes two tests from one body, which differ only in how `open` delivers the target.
  for (const source of ['link', 'push'] as const) {
    test(`each ${source} opens its page, with the record that it names`, async ({ app, phone }) => {
      const errors = watchErrors(app);
      const open = (link: Target['link']) => {
        // A push carries the two halves separately: `beer/5027` becomes the type `beer` and the id
        // `5027`, which stays a string.
        const [pushType, action_id] = link.split('/');
        return source === 'link' ? phone.openLink(`quorvel://${link}`) : phone.openPush('News', { pushType, action_id });
      };

      await openTab(app, 'Activity');
      for (const target of targets) {
        // Nothing is closed between targets, so each page also has to open above those before it.
        await open(target.link);
        await expectOnTop(app, target);
      }
      // The same check-in as `detail/2317`, but the focus must be in the comment field. `last()`
      // is needed because other check-in pages are still open below.
      await open('detail-comment/2317');
      await expect(app.getByPlaceholder('Leave a Comment').last()).toBeFocused();

      phone.state.code = null; // the user backs out of the scanner
      await open('scan/view');
      // Nothing is scanned, so the request to the scanner is the only trace of this link.
      await expect.poll(() => phone.asked('CapacitorBarcodeScanner.scanBarcode')).toHaveLength(1);
      await open('map/view');
      await expect(app.locator('page-map')).toBeVisible();
      await open('search/view');
      await expect(app.getByRole('searchbox')).toBeFocused();
      await open('inbox/view');
      await expect(app.locator('page-inbox')).toBeVisible();
      // Compared at the end, so an error during whichever of the steps fails the test.
      expect(errors).toEqual([]);
    });
  }

  test('a push leads to the inbox itself and to what is new there, whatever was left open', async ({ app, phone }) => {
    const inbox = app.locator('page-inbox');
    const opened = app.locator('page-beer');
    await openTab(app, 'Inbox');
    // Three rounds, each leaving more behind: the bare list, a beer opened over it, and that beer
    // with another tab in front. Each round ends at the plain inbox, where the next one starts.
    for (const left of ['the list', 'a page', 'the tab']) {
      await expect(inbox.locator('notification-row').first()).toBeVisible();
      if (left !== 'the list') await openPage(app, 'BeerPage', { beer: { bid: 5027 } });
      await expect(opened).toHaveCount(left === 'the list' ? 0 : 1);
      if (left === 'the tab') await openTab(app, 'Activity');
      // Set up before the push, so that the request it causes can't be missed. Showing the inbox
      // without loading it anew would not be enough.
      const update = app.waitForResponse(/v4\/notifications\?/);
      await phone.openPush('Somebody toasted', { pushType: 'inbox', action_id: 'view' });
      await update;
      await expect(inbox, left).toBeVisible();
      await expect(opened).toHaveCount(0);
    }
  });

  test('a link that comes while another page opens is not lost', async ({ app, phone }) => {
    await expect(app.getByRole('searchbox')).toBeVisible();
    // Both links are sent without waiting for the first page. The later one has to end up on top.
    await Promise.all([phone.openLink('quorvel://beer/5027'), phone.openLink('quorvel://venue/301')]);
    await expectOnTop(app, { page: 'venue', text: 'Quay & Barrel' });
  });
});

test.describe('on iOS', () => {
  test.use({ device: 'ios', settings: { nfcEnabled: true, scanSettingOption: 'nfc' } });

  test('addresses of the web site open in the app', async ({ app, phone }) => {
    const read = async (text: string) => {
      await app.getByRole('button', { name: 'scan barcode' }).click();
      // A tag held to the phone before it is reading could go unnoticed, so the test waits for the
      // reader.
      await expect.poll(() => phone.state.readsTags).toBe(true);
      await phone.readTag(text);
    };
    for (const target of targets) {
      if (!target.site) continue;
      await read(target.site);
      await expectOnTop(app, target);
      // Goes back to the page with the scan button, which the next round needs.
      await app.getByRole('button', { name: 'Back' }).last().click();
    }
    // An address outside the web site goes to the system browser in a form it can use: `http` is
    // put in front, the host is written in Punycode, and in the path `ö` becomes `%C3%B6` and `|`
    // becomes `%7C`.
    await read('bräu.example/öl|fass');
    await expect
      .poll(() => phone.asked('InAppBrowser.openInSystemBrowser'))
      .toMatchObject([{ url: 'http://xn--bru-rla.example/%C3%B6l%7Cfass' }]);
  });
});

test('the second tap of a double tap does not follow a link that has come below it', async ({ app }) => {
  await openTab(app, 'Activity');
  await refuse(app, '**/user/info/*');
  await app.locator('page-activity checkin-content .name').first().click();
  const { x, y } = (await app.getByRole('alertdialog').getByRole('link').first().boundingBox())!;
  await app.mouse.move(x + 9, y + 9);
  // A click count of 2 tells the page that this press belongs to a double click. The first click
  // was the one on the name, before the dialog appeared.
  await app.mouse.down({ clickCount: 2 });
  await app.mouse.up({ clickCount: 2 });
  await app.waitForTimeout(500); // the browser would leave the page
  await expect(app.getByRole('alertdialog')).toBeVisible();
});

test("a browser's address opens its page", async ({ app }) => {
  for (const target of targets) {
    if (!target.address) continue;
    // The record is passed as JSON in the query, as in `beer={"bid":5027}`. When only the part
    // after `#` changes, the browser does not reload, so the running app has to notice the new
    // address.
    await app.goto(`/#/${target.address}`);
    await expectOnTop(app, target);
  }
});
