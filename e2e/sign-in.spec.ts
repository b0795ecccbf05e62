/*
 * Walks through signing in, creating an account, losing a session and losing the network, and
 * checks what the user is told each time. Failures are staged by routes that abort, answer 401 or
 * lose a response, and are set before the step that should meet them. Tests with `page` begin
 * signed out at the start address, while those with `app` begin in the app itself.
 */
import type { Locator, Page } from '@playwright/test';
import { dismiss, expect, inside, loseResponse, openTab, signIn, test } from './app';

const tabs = (page: Page) => page.getByRole('tab', { name: 'Discover' });

test('a wrong password is told in the server’s words, and the right one leads through the introduction into the app', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Log in' })).toBeDisabled();
  await signIn(page, 'wrong');
  await expect(page.getByRole('alertdialog')).toContainText('Your username or password is not right.');
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await expect(page.getByLabel('Username')).toHaveValue('demo');

  await signIn(page);
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('button', { name: "Let's Go!" }).click();
  await expect(tabs(page)).toHaveAttribute('aria-selected', 'true');

  // The reload shows that the session was stored and that the introduction is not repeated.
  await page.reload();
  await expect(tabs(page)).toBeVisible();
  await expect(page.getByText('Check-in Your Beers')).toBeHidden();
});

test('who loses the network once the password was accepted is signed in when it is back', async ({ page }) => {
  await page.goto('/');
  // Blocked before the sign-in, so the password is accepted but the user's data cannot be loaded.
  await page.route('**/user/info*', route => route.abort());
  await signIn(page);
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('button', { name: "Let's Go!" }).click();
  await expect(page.getByRole('heading', { name: 'No Connection' })).toBeVisible();
  // Nothing is tapped after this: the app has to try again by itself.
  await page.unroute('**/user/info*');
  await expect(tabs(page)).toBeVisible();
});

test('an account is created with a country and a birthday, and once, also when the response is lost', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign Up!' }).click();
  const create = page.getByRole('button', { name: 'Create Account' });
  await expect(create).toBeDisabled();
  // The time makes the name new for each run. The search is limited to this page because the
  // sign-in form has a Username field too.
  await page.locator('page-create-account').getByLabel('Username').fill(`taster${Date.now()}`);
  await page.locator('page-create-account').getByLabel('Password').fill('a good one');
  await page.getByLabel('Birthday').fill('1990-02-28');
  await page.getByRole('button', { name: 'Country' }).click();
  await page.locator('page-country-filters').getByRole('button', { name: 'Belgium' }).click();
  await expect(page.getByRole('button', { name: 'Belgium' })).toBeVisible();
  // The day must not shift on its way: '1990-02-28' is entered, 'Feb 28, 1990' is shown and
  // '1990-02-28' is sent.
  await expect(page.getByText('Feb 28, 1990')).toBeVisible();

  await page.getByLabel('Email Address').fill(`taster${Date.now()}@mail.example`);
  // Started before the click and awaited after it, or the request could be missed.
  const sent = page.waitForRequest('**/account/add*');
  await loseResponse(page, '**/account/add*');
  await create.click();
  const form = new URLSearchParams((await sent).postData()!);
  expect(form.get('user_birthday')).toBe('1990-02-28');
  // A missing country gives 0 and a name instead of an id gives NaN; both fail here.
  expect(Number(form.get('user_country'))).toBeGreaterThan(0);
  // The account exists by now, with this name and this address.
  await dismiss(page, 'issues connecting');
  // The same form is sent again, and must lead to the introduction instead of an error about a
  // name already taken.
  await create.click();
  await expect(page.getByRole('button', { name: 'Next' })).toBeVisible();
});

const noSession = { status: 401, json: { meta: { error_detail: 'Please sign in again.' }, response: {} } };

test('a token that the server no longer knows ends in one sign-out, and the introduction does not come again', async ({ app }) => {
  const stored = (key: string) => app.evaluate(key => localStorage.getItem(key), key);
  // The app starts with the stored user, if there is one, and refreshes it meanwhile.
  for (const hasUser of [true, false]) {
    // The user is stored some time after the tabs show, so the first reload must wait for it, and
    // so must the second round after its sign-in.
    await expect.poll(() => stored('_qv_local/user')).toContain('user_name');
    await app.route('**/v4/**', route => route.fulfill(noSession));
    // Leaves the token in place, so the app starts with a session but without a user.
    if (!hasUser) await app.evaluate(() => localStorage.removeItem('_qv_local/user'));
    await app.reload();
    await expect(app.getByLabel('Username')).toBeVisible();
    // Several requests may get the 401, yet only one alert may come of them.
    await expect(app.getByRole('alertdialog')).toHaveCount(1);
    await app.getByRole('button', { name: 'OK', exact: true }).click();
    expect(await stored('CapacitorStorage.access_token')).toBeNull();

    // Without this the requests after the new sign-in would be answered with 401 too. That sign-in
    // goes straight to the tabs, with no 'Next' to press.
    await app.unrouteAll();
    await signIn(app);
    await expect(tabs(app)).toBeVisible();
  }
});

test('a session that ends while the app is open is told before a check-in is written', async ({ app }) => {
  await openTab(app, 'Activity');
  await app.locator('checkin-content').first().getByRole('button', { name: 'more' }).click();
  // Set only once the action sheet is open, so that the feed and the sheet come from a working
  // session.
  await app.route('**/v4/**', route => route.fulfill(noSession));
  await app.locator('ion-action-sheet').getByRole('button', { name: 'Check-in', exact: true }).click();
  await dismiss(app, 'Please sign in again.');
  await expect(app.getByLabel('Username')).toBeVisible();
});

test.describe('on a phone', () => {
  test.use({ device: 'android' });

  test('a lost network is told above the tabs until it is back', async ({ app, phone }) => {
    await openTab(app, 'Inbox');
    const bar = app.getByRole('button', { name: 'Please tap here to try to re-connect' });
    const ok = (text: string) => app.locator('ion-alert', { hasText: text }).locator('button');
    // Requests in flight also raise this alert, before or after the other one, and a second time once it has been closed.
    const close = (buttons: Locator) => buttons.evaluateAll(all => all.forEach(button => (button as HTMLElement).click()));
    // By default Playwright waits after a handler until its locator is hidden, which a second
    // alert of this kind could hold up.
    await app.addLocatorHandler(ok('You do not appear to be connected'), close, { noWaitAfter: true });
    await phone.pause();
    await phone.resume();
    await phone.loseNetwork();
    await bar.click();
    await ok('We were unable to connect to Quorvel.').click();
    await phone.findNetwork();
    await expect(bar).toBeHidden();

    // What changes while the app is in the background, no event tells.
    await phone.pause();
    await phone.loseNetwork();
    await phone.resume();
    await expect(bar).toBeVisible();
    await phone.pause();
    await phone.findNetwork();
    await phone.resume();
    await expect(bar).toBeHidden();
  });
});

test('a double tap on a step of the introduction does not answer the next one', async ({ app }) => {
  // `void` drops the modal's promise, so that `evaluate` returns without waiting for it.
  await (
    await inside(app)
  ).evaluate(({ qv }) => void qv.overlays.modal('IntroExplainerPage', { firstTime: true, locationPermission: true }));
  // Two taps may move on by one step only: were the second one counted, the first heading would
  // already be gone. The taps fall at x + 20 for the first step and x + 120 for the second.
  for (const [index, heading] of ['Check-in Your Beers', 'FIND IT ON THE MAP'].entries()) {
    const { x, y } = (await app.getByRole('button', { name: 'Next' }).boundingBox())!;
    // In another place for each step, or it would count as a third tap.
    for (let tap = 0; tap < 2; tap++) await app.touchscreen.tap(x + 20 + 100 * index, y + 9);
    await expect(app.getByRole('heading', { name: heading })).toBeVisible();
  }
});
