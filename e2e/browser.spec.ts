/*
 * Exercises what belongs to the browser rather than to one page: addresses, Back, Forward, reload,
 * new tabs and links inside texts. The first three tests take the bare `page` and meet the sign-in
 * page; the others start from the `app` fixture. Visiting `/nothing.txt` first puts an entry
 * outside the app below it in the history, so leaving the app can be told from moving within it.
 * The history is state that a test carries along: what a Back does depends on the steps before it.
 */
import type { Page } from '@playwright/test';
import { expect, openPage, openTab, signIn, test } from './app';

const beerName = (page: Page) => page.locator('page-beer').last().locator('beer-head').getByRole('heading');
/** Playwright's own `goBack` would wait for a navigation that the app immediately reverses. */
const pressBack = (page: Page) => page.evaluate(() => history.back());

test('an address waits for the sign-in, is followed once, and gives a page nothing but an id', async ({ page }) => {
  await page.goto('/nothing.txt');
  // The plain text page has the origin of the app, so the storage can be filled before the app
  // itself starts.
  await page.evaluate(() => localStorage.setItem('CapacitorStorage.checkinWarning', 'false'));
  await page.goto('/#/beer?beer={"bid":5027}');
  await page.getByRole('button', { name: 'Sign Up!' }).click();
  await expect(page.locator('page-create-account')).toBeVisible();
  await pressBack(page);
  await expect(page.locator('page-create-account')).toHaveCount(0);
  await signIn(page);
  await expect(beerName(page)).toBeVisible();
  // The id has left the address once it was followed, so the next Back closes the beer instead of
  // opening it again.
  await expect(page).toHaveURL('/');
  await pressBack(page);
  await expect(page.locator('page-beer')).toHaveCount(0);

  // None of these may open a page: they lack an id, belong before the sign-in or name a page by
  // parameter. The feed visited after them shows that a plain address still works.
  for (const address of ['beer', 'login', 'create-account?userData={}', 'cheers?checkin={}', 'modal-root?rootPage=LoginPage']) {
    await page.goto(`/#/${address}`);
    await expect(page).toHaveURL('/');
  }
  await page.goto('/#/global-feed');
  await expect(page.locator('page-global-feed')).toBeVisible();
  await pressBack(page);
  await expect(page.getByRole('searchbox')).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('Back on the sign-in page leads to where the user came from', async ({ page }) => {
  await page.goto('/nothing.txt');
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign Up!' }).click();
  await expect(page.locator('page-create-account')).toBeVisible();
  await pressBack(page);
  await expect(page.locator('page-create-account')).toHaveCount(0);
  await pressBack(page);
  await expect(page).toHaveURL('/nothing.txt');
});

test('Back on the sign-in page closes a tab that was opened for it', async ({ page }) => {
  await page.goto('/nothing.txt');
  // `void` keeps the new window out of the result, which Playwright would otherwise try to
  // serialize.
  const [tab] = await Promise.all([page.waitForEvent('popup'), page.evaluate(() => void open('/'))]);
  await tab.getByLabel('Username').fill('de');
  await tab.getByLabel('Username').press('m');
  const canGoBack = () => tab.evaluate(() => (window as unknown as { navigation: { canGoBack: boolean } }).navigation.canGoBack);
  expect(await canGoBack()).toBe(true);
  await pressBack(tab);
  // From its first entry, the browser itself closes the tab.
  await expect.poll(canGoBack).toBe(false);
  await expect(tab.getByLabel('Username')).toHaveValue(/^de/);
});

test('Back leaves one level after the other, also after a reload and after Forward', async ({ app }) => {
  const discover = app.getByRole('tab', { name: 'Discover', selected: true });
  const note = app.locator('page-checkin').getByRole('textbox');
  await openTab(app, 'Activity');
  await app.locator('checkin-content').first().getByRole('button', { name: 'more' }).click();
  await app.locator('ion-action-sheet').getByRole('button', { name: 'Check-in', exact: true }).click();
  await note.fill('Not to be lost.');
  // Taken with the check-in page open, this length must be met again in both rounds below: levels
  // reuse entries instead of piling up new ones.
  const entries = await app.evaluate(() => history.length);

  await pressBack(app);
  await expect(app.getByRole('alertdialog')).toContainText('Discard Check-in');
  // The second Back closes the question and not the check-in; the third one asks again and is then
  // confirmed.
  await pressBack(app);
  await expect(app.getByRole('alertdialog')).toHaveCount(0);
  await expect(note).toHaveValue('Not to be lost.');
  await pressBack(app);
  await app.getByRole('button', { name: 'Discard' }).click();
  await expect(note).toHaveCount(0);

  // Each round ends on `/nothing.txt`, so the reload starts inside the app and the Forward from
  // outside it.
  for (const comeAgain of [() => app.reload(), () => app.goForward()]) {
    await comeAgain();
    await openTab(app, 'Activity');
    await expect(app.locator('checkin-content').first()).toBeVisible();
    await pressBack(app);
    await expect(discover).toBeVisible();
    expect(await app.evaluate(() => history.length)).toBe(entries);
    await pressBack(app);
    await expect(app).toHaveURL('/nothing.txt');
  }
});

test('links and mentions in a text of the server open their own place, by tap and by keyboard', async ({ app }) => {
  await app.route('**/beer/info/**', async route => {
    const reply = await (await route.fetch()).json();
    // The link and the mention both wrap their words in another element, so a click on the link
    // lands on its child.
    reply.response.beer.beer_description = `<a class="first-picture" href="https://elsewhere.example/"><b>Our story</b></a>,
      told by <span rel="deep-link-user"><strong title="joelindner">Joe</strong></span>`;
    await route.fulfill({ json: reply });
  });
  await app.context().route('https://elsewhere.example/', route => route.fulfill({ body: 'Elsewhere' }));
  await openPage(app, 'BeerPage', { beer: { bid: 5027 } });

  const opened = app.context().waitForEvent('page');
  await app.getByRole('link', { name: 'Our story' }).click();
  await expect(await opened).toHaveURL('https://elsewhere.example/');
  // The keyboard steps need the app in front again after the new tab. Tab then moves from the
  // clicked link to the mention.
  await app.bringToFront();
  await app.keyboard.press('Tab');
  await expect(app.getByRole('link', { name: 'Joe', exact: true })).toBeFocused();
  await app.keyboard.press('Enter');
  await expect(app.locator('page-beer')).toBeHidden();
  await expect(app).toHaveURL('/');
});

test.describe('on Android', () => {
  test.use({ device: 'android' });

  test('the id of a link stays one segment, for the service and on the web site', async ({ app, phone }) => {
    await expect(app.getByRole('searchbox')).toBeVisible();
    const asked = app.waitForRequest('**/beer/info/**');
    await phone.openLink('quorvel://beer/42/../../short');
    // Each slash of the id becomes `%2F`. Left as they are, the `..` parts would be resolved, and
    // `/beer/info/42/../../short` would end up as `/beer/short`.
    expect((await asked).url()).toContain('/beer/info/42%2F..%2F..%2Fshort?');
    await app.getByRole('alertdialog').getByRole('button').last().click();
    await app.locator('page-beer ion-header').getByRole('button').last().click();
    await app.getByRole('button', { name: 'Propose an Edit' }).click();
    await expect
      .poll(() => phone.asked('InAppBrowser.openInExternalBrowser'))
      .toMatchObject([{ url: 'https://quorvel.example/beer/propose_edit/42%2F..%2F..%2Fshort' }]);
  });
});
