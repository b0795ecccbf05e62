/*
 * Starts scans from the app's buttons and links with Playwright and checks where the reading
 * leads: a beer page, a choice of beers, another page or a message. A barcode or QR test first
 * puts the next reading into the phone's state with read and then starts the scan, so that order
 * matters. NFC tests work the other way round: the app has to be listening before phone.readTag
 * delivers a tag. The first two tests name no device, while the groups after them run as Android
 * and iOS.
 */
import type { Page } from '@playwright/test';
import { dismiss, expect, inside, openPage, openTab, test } from './app';
import type { Phone } from './phone';

const KNOWN = '5901234123457'; // Lantern Hill Pale Ale
/**
 * The codes differ in the answer they get: SHARED offers several beers to choose from, DISPUTED
 * lists two that the user can reject, DOUBTFUL ends in "No Match", and NEW is unknown until a test
 * attaches it to a beer.
 */
const SHARED = '5012345678900';
const DISPUTED = '4006381333931';
const DOUBTFUL = '9780201379624';
const NEW = '5012345000008';

const discover = (app: Page) => app.locator('page-discover');
const list = (app: Page) => app.locator('page-barcode-beer-list');
const picker = (app: Page) => app.locator('page-beer-search');
/**
 * Several beer pages can be in the DOM at once, so this takes the last one in document order.
 */
const beer = (app: Page) => app.locator('page-beer').last();
/**
 * Without exact, a name matches as a part of a longer one, and "Cancel" would also find "Cancel
 * search".
 */
const button = (app: Page, name: string) => app.getByRole('button', { name, exact: true });

/**
 * The reading stays in place after a scan, so a test that scans the same code twice sets it once.
 * The void keeps the arrow from returning the assigned object.
 */
const read = (phone: Phone, text: string, qr = false) => void (phone.state.code = { text, qr });

/**
 * Goes through the action sheet that asks what to scan. Tests with a scanSettingOption click the
 * button directly instead, because no sheet is expected there.
 */
async function scan(app: Page, kind = 'Barcode'): Promise<void> {
  await button(app, 'scan barcode').click();
  await app.locator('ion-action-sheet').getByRole('button', { name: kind, exact: true }).click();
}

test('a browser has no scanner', async ({ app }) => {
  await button(app, 'scan barcode').click();
  await dismiss(app, 'This feature is not available via the web');
});

test('the picker for lists finds breweries too, and searches without a text', async ({ app }) => {
  // Left without await on purpose: the promise settles with the picked item, which is clicked only
  // at the end of the test. Awaiting it here would block all the steps between.
  const picked = (await inside(app)).evaluate(({ qv }) => qv.overlays.modal('BeerSearchPage', { searchType: 'all' }));
  const [box, beers] = [picker(app).getByRole('searchbox'), picker(app).locator('beer-item')];
  await expect(box).toBeFocused();
  await app.keyboard.type('zzz');
  await expect(picker(app)).toContainText('Oh no! We could not find any beers.');
  await box.clear();
  await expect(beers.first()).toBeVisible();
  // Clearing the box has brought beers back by itself. Enter on the empty box then replaces them
  // with a result that has no beers.
  await app.keyboard.press('Enter');
  await expect(beers).toHaveCount(0);

  await box.fill('hollin');
  await picker(app).getByRole('tab', { name: 'Brewery' }).click();
  await expect(picker(app).getByRole('button', { name: 'scan barcode' })).toHaveCount(0);
  await picker(app).getByRole('button', { name: 'add Hollin Yard Brewery' }).click();
  expect(await picked).toEqual({ item_type: 'brewery', item_id: 103 });
});

test.describe('on Android', () => {
  test.use({ device: 'android' });

  test('a beer that is searched for an unknown code is found by the next scan', async ({ app, phone }) => {
    read(phone, NEW);
    await scan(app);
    await expect(app.getByRole('alertdialog')).toContainText('We couldn’t find any beers that match that barcode.');
    await button(app, 'Search').click();
    await expect(list(app).getByRole('searchbox')).toBeFocused();
    await app.keyboard.type('gull with');
    // Only the first proposal is aborted. The alert about it is closed, and the second click on
    // the same beer goes through, so the list has to survive the failure.
    await app.route('**/beer/proposenewbarcode*', route => route.abort(), { times: 1 });
    await list(app).locator('beer-item').first().click();
    await app.getByRole('alertdialog').getByRole('button').last().click();
    await list(app).locator('beer-item').first().click();
    await expect(app.locator('ion-toast')).toContainText('The barcode you scanned has been associated with this beer.');
    await expect(beer(app)).toContainText('Gull With a Plan');
    // The question belongs to a beer that the scan itself found. Here the user picked it by hand,
    // so it must be absent, while the next scan has to show it.
    await expect(beer(app)).not.toContainText('Is this the beer you just scanned?');

    await button(app, 'Back').click();
    // The phone still holds NEW, so this scan proves that the association was stored: the same
    // code now leads straight to the beer.
    await scan(app);
    await expect(beer(app)).toContainText('Gull With a Plan');
    await expect(beer(app)).toContainText('Is this the beer you just scanned?');
  });

  test('several beers with one code are offered, a single doubtful one is not', async ({ app, phone }) => {
    read(phone, SHARED);
    await scan(app);
    await expect(list(app)).toContainText('Choose the beer you just scanned.');
    await list(app).locator('beer-item').last().click();
    await expect(beer(app)).toContainText('Frost on the Anvil (2024)');

    await button(app, 'Back').click();
    read(phone, DISPUTED);
    await scan(app);
    await expect(list(app).locator('beer-item')).toHaveCount(2);
    // Rejecting both candidates turns the list into an empty, focused search. Cancelling that
    // search closes the page and does not bring the two beers back.
    await list(app).getByRole('button', { name: 'See the beer you just scanned?' }).click();
    await expect(list(app).getByRole('searchbox')).toBeFocused();
    await expect(list(app).locator('beer-item')).toHaveCount(0);
    await button(app, 'Cancel search').click();
    await expect(list(app)).toHaveCount(0);

    read(phone, DOUBTFUL);
    await scan(app);
    await expect(app.getByRole('alertdialog')).toContainText('No Match');
    await button(app, 'Cancel').click();
    await expect(discover(app)).toContainText('Need a ride?');
  });

  test('a QR code opens the page that it names', async ({ app, phone }) => {
    read(phone, 'https://quorvel.example/qr/brewery/102', true);
    // The reading is marked as a QR code although the scan is started as "Barcode", so that one
    // entry has to cope with both.
    await scan(app);
    await expect(app.locator('page-brewery')).toContainText('Drumlin Beerworks');
  });

  test('an NFC tag opens its page after the prompt has closed', async ({ app, phone }) => {
    const prompt = app.locator('page-nfc-scan-ready');
    await expect(button(app, 'scan barcode')).toBeVisible();
    // This compares a plain value once, without retrying, which is why the visible button is
    // awaited first.
    expect(phone.state.readsTags).toBe(false);
    await scan(app, 'NFC');
    await expect(prompt).toContainText('Hold your phone near the tag');
    await button(app, 'Cancel').click();
    await expect(prompt).toHaveCount(0);
    // The prompt has been cancelled, so this tag must open nothing. A page for beer 5010 would
    // break the count of one page at the end.
    await phone.readTag('https://quorvel.example/beer/5010');

    await scan(app, 'NFC');
    await expect(prompt).toBeVisible();
    expect(phone.state.readsTags).toBe(true);
    const start = Date.now();
    // Two tags arrive almost together and only the first may count: 5027 is the pale ale, and a
    // page for 5011 would make the count two.
    await Promise.all([phone.readTag('https://quorvel.example/beer/5027'), phone.readTag('https://quorvel.example/beer/5011')]);
    await expect.poll(() => phone.state.readsTags, 'nobody could pay by phone').toBe(false);
    // The clock started before the tags were read. Reading has to stop, but only after about two
    // seconds, since a tag still at the phone would otherwise be opened by Android itself.
    expect(Date.now() - start, 'Android would open a tag that is still there').toBeGreaterThan(1900);
    await expect(app.locator('page-beer')).toContainText('Lantern Hill Pale Ale');
    await expect(app.locator('page-beer')).toHaveCount(1);
  });

  test.describe('with NFC off at the start', () => {
    test.use({ settings: { nfcEnabled: true, scanSettingOption: 'nfc' } });

    test('a tag is read as soon as NFC is on', async ({ app, phone }) => {
      phone.state.nfc = 'NFC_DISABLED';
      await app.reload();
      await button(app, 'scan barcode').click();
      await dismiss(app, 'NFC is turned off.');
      await expect(app.locator('page-nfc-scan-ready')).toHaveCount(0);

      phone.state.nfc = 'NFC_OK';
      // There is no reload after NFC is turned on, so the app has to notice the new state on this
      // click.
      await button(app, 'scan barcode').click();
      await expect(app.locator('page-nfc-scan-ready')).toBeVisible();
      await phone.readTag('https://quorvel.example/beer/5027');
      await expect(beer(app)).toContainText('Lantern Hill Pale Ale');
    });
  });

  test('the shortcut scans at once, and leaves the search open when the user backs out', async ({ app, phone }) => {
    await openTab(app, 'Activity');
    // A null reading plays the user who backs out of the scanner.
    phone.state.code = null;
    await phone.openLink('quorvel://scan/view');
    // Without waiting for the scanner call, the search could pass the next check although no scan
    // had ever started.
    await expect.poll(() => phone.asked('CapacitorBarcodeScanner.scanBarcode')).toHaveLength(1);
    await expect(discover(app)).toContainText('Recently Selected');

    read(phone, KNOWN);
    await openPage(app, 'DiscoverPage', { scanForBeer: true });
    await expect(beer(app)).toContainText('Lantern Hill Pale Ale');
  });

  test('the picker of a venue takes a scanned beer, and back closes only the scanner', async ({ app, phone }) => {
    await openPage(app, 'VenuePage', { venue: { venue_id: 301 } });
    await app.locator('check-in-card').getByRole('button', { name: 'Check-In' }).click();
    await expect(picker(app).locator('beer-item').first()).toBeVisible();

    let leave!: () => void;
    // The scan stays pending until leave is called, so the back button is pressed while the
    // scanner is still open. The promise runs its callback at once, so leave is assigned by the
    // time it is used, which the compiler cannot see.
    phone.state.code = new Promise(done => (leave = () => done(null)));
    await button(app, 'scan barcode').last().click();
    await expect.poll(() => phone.asked('CapacitorBarcodeScanner.scanBarcode')).toHaveLength(1);
    await phone.press('back');
    leave();
    await expect(picker(app)).toBeVisible();

    read(phone, KNOWN);
    await button(app, 'scan barcode').last().click();
    await expect(app.locator('page-checkin')).toContainText('Lantern Hill Pale Ale');
  });

  test.describe('with a scanner chosen in the settings', () => {
    test.use({ settings: { scanSettingOption: 'barcode' } });

    test('Scan starts it, and a failure is told', async ({ app, phone }) => {
      phone.failing.add('CapacitorBarcodeScanner.scanBarcode');
      await button(app, 'scan barcode').click();
      await dismiss(app, 'The phone has failed.');
    });
  });
});

test.describe('on iOS', () => {
  test.use({ device: 'ios' });

  test('the system reads an NFC tag', async ({ app, phone }) => {
    await scan(app, 'NFC');
    // A tag can be read only after the app has asked the system to start, so the call is awaited
    // before the tag is presented.
    await expect.poll(() => phone.asked('CapacitorNfc.startScanning')).toHaveLength(1);
    await phone.readTag('https://quorvel.example/beer/5027');
    await expect(beer(app)).toContainText('Lantern Hill Pale Ale');
  });
});
