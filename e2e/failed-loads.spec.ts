/*
 * Checks what pages with a search show while the network or the service fails: a failure has to be
 * told as one, must not pass for an empty result, and must leave a way to try again. Two tables
 * name the pages, one for those that search during typing and one for those that search on
 * sending, and each table is run through one test in named steps. Every step breaks the requests,
 * searches, looks at the page, lifts the block and retries. Pages pile up within a test, so the
 * newest is taken as the last one on screen.
 */
import type { PageName } from '../src/pages/page-table';
import { dismiss, expect, inside, openPage, openTab, refuse, test, waitForQuiet } from './app';
import { button, search } from './lists';

const harbour = { latitude: 55.42, longitude: -1.6 };
test.use({ permissions: ['geolocation'], geolocation: harbour });

/** The app's code still comes: a phone has it. */
const network = /\/(v4|search)\//;

/** Pages that search while the user types, with what they must not say while there is no answer. The modals lie above the others. */
const pickers: { name: PageName; params?: object; isModal?: boolean; finds: string; never: string }[] = [
  { name: 'BrewerySearchPage', finds: 'Hollin Yard Brewery', never: "Can't find the brewery?" },
  { name: 'ChangeBeerPage', finds: 'Hollin Yard Brewery', never: 'Recently Selected' },
  { name: 'FriendsPage', params: { user: { uid: 1, user_name: 'demo' }, isAuthedProfile: true }, finds: 'Mira Holt', never: 'Joe Lindner' },
  { name: 'GroupAddPage', params: { group: { list_name: 'Harbour Wall' } }, finds: 'Mira Holt', never: 'Joe Lindner' },
  { name: 'FriendsFindPage', isModal: true, finds: 'Mira Holt', never: "We couldn't find anyone" },
  { name: 'TagFriendsPage', isModal: true, finds: 'Mira Holt', never: 'Joe Lindner' },
];

test('whoever types without a network keeps the field, is told once, and can try again', async ({ app }) => {
  const tabs = await inside(app);
  // Else the app would try again by itself.
  await app.route('**/v4/ping*', route => route.abort());
  for (const { name, params, isModal, finds, never } of pickers)
    await test.step(name, async () => {
      // Names and parameters are handed over as arguments because the function runs in the browser
      // and cannot see this loop. The void keeps evaluate from waiting for what the modal call
      // returns.
      if (isModal) await tabs.evaluate(({ qv }, [name, params]) => void qv.overlays.modal(name, params), [name, params] as const);
      else await openPage(app, name, params);
      const page = app.locator('.ion-page:has(> ion-content)').last();
      const box = page.getByRole('searchbox');
      const retry = button(page, 'Try again?');
      const notice = app.locator('ion-toast');
      // The first four letters in lower case: "Hollin Yard Brewery" gives "holl", "Mira Holt"
      // gives "mira".
      const text = finds.slice(0, 4).toLowerCase();
      // The page's own first requests must be over before the network is cut, or their failure
      // would be mixed up with that of the search.
      await waitForQuiet(app);

      await app.route(network, route => route.abort());
      await box.click();
      await app.keyboard.type(text, { delay: 80 });
      // A list with one pattern demands exactly one toast, however many requests the typing has
      // set off.
      await expect(notice).toHaveText([/issues connecting/]);
      await notice.getByRole('button', { name: 'Close' }).click();
      await expect(retry).toHaveCount(1);
      await expect(box).toHaveValue(text);
      await expect(app.getByRole('alertdialog')).toHaveCount(0);
      await expect(page).not.toContainText(never);

      // The ping stays blocked, so the results below come from the click on the retry button.
      await app.unroute(network);
      await retry.click();
      await expect(page.getByText(finds).first()).toBeVisible();
      await expect(retry).toHaveCount(0);
    });
});

test('a town whose venues could not be loaded is not told as one without any', async ({ app }) => {
  const page = app.locator('page-map');
  await openTab(app, 'Maps');
  await expect(page.locator('map-venue-card').first()).toBeVisible();
  await button(page, 'switch to list view').click();
  const former = await page.locator('venue-item .name').first().innerText();
  // Two refusals: one for the search and one for the first retry. The second retry gets an answer.
  await refuse(app, '**/venue/map?*', 2);
  await search(page, 'Ammerbrunn');
  await dismiss(app);
  // The former town's venue must go as well, or it would seem to lie in the town just searched.
  await expect(page).not.toContainText(former);
  await expect(button(page, 'Try again?')).toBeVisible();
  // The failure belongs to both views, so changing from list to map must not turn it into an empty
  // town.
  await button(page, 'switch to map view').click();
  await expect(page).not.toContainText('No Venues Found');
  await button(page, 'Try again?').click();
  await dismiss(app);
  // There really is nothing in that town.
  await button(page, 'Try again?').click();
  await expect(page).toContainText('No Venues Found');
});

/** Pages that search when the text is sent. Until then, and after a failure, they show other rows. */
const lists: { name: PageName; params?: object; address: string }[] = [
  { name: 'AddLocationPage', params: { coordinates: harbour }, address: '**/v4/**venue**' },
  { name: 'EventsPage', address: '**/nearby_events?*' },
  { name: 'MenusPage', params: { venue: { venue_id: 308 } }, address: '**/v4/**menu**' },
  { name: 'TrendingLocationsPage', address: '**/venue/trending?*' },
  { name: 'UserBeerListPage', address: '**/user/beers*' },
];

test('a search that has failed says so above the rows of another one', async ({ app }) => {
  for (const { name, params, address } of lists)
    await test.step(name, async () => {
      await openPage(app, name, params);
      const page = app.locator('.ion-page:has(> ion-content)').last();
      await waitForQuiet(app);
      // No count is given here: the address stays refused until unroute below.
      await refuse(app, address);
      await search(page, 'nether sallow');
      await dismiss(app, 'Error');
      await expect(button(page, 'Try again?')).toBeVisible();
      await app.unroute(address);
      await button(page, 'Try again?').click();
      // The button's going is the sign of success. What the search finds differs from page to page
      // and is not checked.
      await expect(button(page, 'Try again?')).toHaveCount(0);
    });
});
