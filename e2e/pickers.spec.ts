/*
 * The pages on which a user picks friends, places, flavours, beers and other values are tested
 * here for what they show during a search and what they hand back to the check-in form. Most tests
 * open the form with `compose` and a picker with `open`, while others open the picker page
 * directly. Where the order of answers matters, `holdSearches` stops the search requests and the
 * test releases them one by one. The position is granted for the whole file, except in the group
 * that starts without permission.
 */
import type { Page, Route } from '@playwright/test';
import { expect, openBeerSheet, openPage, test } from './app';

const harbour = { latitude: 55.42, longitude: -1.6 };
test.use({ permissions: ['geolocation'], geolocation: harbour });

const form = (page: Page) => page.locator('page-checkin');
const open = (page: Page, heading: string) => form(page).getByRole('button', { name: heading, exact: true }).click();

async function compose(page: Page): Promise<void> {
  await openBeerSheet(page);
  await page.getByRole('button', { name: 'full Checkin' }).click();
  await expect(form(page)).toBeVisible();
}

/** Holds back search requests, so that the test can answer each one. */
async function holdSearches(page: Page): Promise<Route[]> {
  // Requests are added in the order in which they are made, so `held[0]` is the oldest. Each stays
  // unanswered until the test continues it, and later ones are held too until the route is
  // removed.
  const held: Route[] = [];
  await page.route('**/search/1/indexes/**', route => void held.push(route));
  return held;
}

test('tagged friends survive searches and reach the form with "Done" alone', async ({ app }) => {
  await compose(app);
  await open(app, 'Tag Friends');
  const picker = app.locator('page-tag-friends');
  const rows = picker.getByRole('checkbox');
  const search = picker.getByRole('searchbox');
  await expect(rows.first()).toBeVisible();
  const everybody = await rows.count();

  const joe = picker.getByRole('checkbox', { name: 'Joe Lindner' });
  // A friend can have more than one row. Only the last one is clicked, yet all of them must show
  // the check mark.
  await joe.last().click();
  for (const row of await joe.all()) await expect(row).toBeChecked();

  const held = await holdSearches(app);
  await search.fill('j');
  await search.fill('joe');
  await expect.poll(() => held.length).toBe(2);
  // The answer for "joe" is released before the older one for "j". The late answer must not
  // replace the newer result, so the single row has to remain when `held[0]` follows, and also
  // while the search for "mira" is waiting.
  await held[1].continue();
  await expect(rows).toHaveCount(1);
  await expect(joe).toBeChecked();
  await held[0].continue();
  await search.fill('mira');
  await expect.poll(() => held.length).toBe(3);
  await expect(rows).toHaveCount(1);
  await held[2].continue();
  await app.unroute('**/search/1/indexes/**');
  await search.fill('zzz');
  await expect(picker).toContainText('No friends found for zzz.');
  await picker.getByRole('button', { name: 'Clear' }).click();
  // An emptied search field shows neither friends nor a message. The full list returns only when
  // the search is cancelled.
  await expect(rows.or(picker.locator('qv-message:visible'))).toHaveCount(0);
  await picker.getByRole('button', { name: 'Cancel search' }).click();
  await expect(rows).toHaveCount(everybody);

  await picker.getByRole('button', { name: 'Done' }).click();
  const tagged = form(app).getByAltText(/^friend /);
  await expect(tagged).toHaveCount(1);

  // The button's accessible name now includes the tagged friend, and `open` matches names exactly,
  // so the longer name is needed.
  await open(app, 'Tag Friends friend Joe Lindner');
  await expect(joe.first()).toBeChecked();
  // This removes the check mark, but "Cancel" discards the change, and the form must still show
  // one friend.
  await joe.first().click();
  await picker.getByRole('button', { name: 'Cancel', exact: true }).click();
  await expect(picker).toHaveCount(0);
  await expect(tagged).toHaveCount(1);
});

test.describe('without leave to know the position', () => {
  // Replaces the permission that is granted for the whole file. The position itself stays set, but
  // the page may not read it.
  test.use({ permissions: [] });

  test('a place is found by the network address, until the phone may tell', async ({ app, context }) => {
    await compose(app);
    await open(app, 'Purchased Location');
    const picker = app.locator('page-add-location');
    const notice = picker.getByRole('button', { name: 'Your current location is estimated' });
    const [name, place] = [picker.getByRole('searchbox').first(), picker.getByRole('searchbox').last()];

    await expect(notice).toBeVisible();
    await place.fill('Skerrymouth');
    await place.press('Enter');
    // A place that was typed in is no estimate, so the notice goes away. It returns with "Current
    // Location" when the search is cancelled.
    await expect(picker.getByRole('heading', { name: 'Retail Venues Around Skerrymouth' })).toBeVisible();
    await expect(notice).toBeHidden();
    await picker.getByRole('button', { name: 'Cancel search' }).click();
    await expect(place).toHaveValue('Current Location');
    await expect(notice).toBeVisible();

    await notice.click();
    await expect(app.getByRole('alertdialog')).toContainText('You have not allowed Quorvel to access your location.');
    await app.getByRole('button', { name: 'Ok' }).click();
    // Permission is granted while the picker is open, so a second tap on the notice must ask for
    // the position again instead of relying on the earlier refusal.
    await context.grantPermissions(['geolocation']);
    await context.setGeolocation(harbour);
    await notice.click();
    await expect(notice).toBeHidden();

    await name.fill('cask');
    await name.press('Enter');
    await expect(picker.locator('venue-item')).toHaveText([/Cask & Compass/]);
    await picker.locator('venue-item').click();
    await expect(form(app).getByRole('button', { name: 'remove purchased location' })).toBeVisible();
  });
});

test('a picker says so when nothing is found', async ({ app }) => {
  const styles = [{ type_id: 1, type_name: 'Gose' }];
  for (const [name, params] of [
    ['AddFlavorProfilePage', { beer: { bid: 5027 } }],
    ['ChangeBeerPage', {}],
    ['CountryFiltersPage', {}],
    ['StylePickerPage', { styles }],
  ] as const) {
    await openPage(app, name, params);
    // The pages are opened one after another without going back, so the last one that is not
    // hidden is the one just opened.
    const picker = app.locator('.ion-page:not(.ion-page-hidden)').last();
    await picker.getByRole('searchbox').fill('no such thing');
    await expect(picker).toContainText('Nothing found.');
    await picker.getByRole('searchbox').fill('');
    await expect(picker).not.toContainText('Nothing found.');
  }
});

test('flavours are handed back by the back button too', async ({ app }) => {
  await compose(app);
  await open(app, 'Flavor Profile');
  const picker = app.locator('page-add-flavor-profile');
  const smoky = picker.getByRole('button', { name: 'smoky' });
  // The leading space and the capital letter must not keep the search from finding "smoky".
  await picker.getByRole('searchbox').fill(' Smo');
  await smoky.click();
  await expect(picker.getByRole('heading', { name: 'All Tags' })).toBeVisible();
  // `all()` does not wait for elements, so the heading is awaited first. The flavour may appear in
  // several places, and each must be shown as pressed.
  for (const tag of await smoky.all()) await expect(tag).toHaveAttribute('aria-pressed', 'true');
  await picker.getByRole('button', { name: 'Back' }).click();
  await expect(form(app).getByRole('button', { name: 'smoky', pressed: true })).toBeVisible();
});

test('a late answer does not bring back a search for another beer', async ({ app }) => {
  await openPage(app, 'ChangeBeerPage');
  const picker = app.locator('page-change-beer');
  const rows = picker.locator('beer-item');
  const search = picker.getByRole('searchbox');
  await expect(rows.first()).toBeVisible();
  const recent = await rows.count();
  const held = await holdSearches(app);
  await search.fill('lantern');
  await expect.poll(() => held.length).toBe(1);
  await search.fill('');
  // Waiting starts before the request is released, otherwise the response could arrive unnoticed.
  // The count of 0 is then checked after the late answer has come in, with the search field
  // already empty.
  const answered = app.waitForResponse('**/search/1/indexes/**');
  await held[0].continue();
  await answered;
  await expect(rows).toHaveCount(0);
  await picker.getByRole('button', { name: 'Cancel search' }).click();
  await expect(rows).toHaveCount(recent);
});
