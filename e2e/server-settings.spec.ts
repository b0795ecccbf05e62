/*
 * Checks the settings that live on the server, such as privacy, badges, lists, notifications and
 * linked accounts, and the account messages that pop up at the start. Much of it is about what a
 * page shows when a request is slow, refused or loses its response. Tests arrange this with hold,
 * refuse and loseResponse before the click that sends the request. They compare the posted forms
 * to see which changes were sent and in what order, and reopen a page to tell a stored value from
 * one that was only drawn.
 */
import type { Page } from '@playwright/test';
import { dismiss, expect, hold, inside, loseResponse, openPage, refuse, test, tokenOf, waitForQuiet } from './app';
import { toggle } from './settings';

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click();
/**
 * Looks inside the alert only, and exactly, so that a short word such as "No" cannot hit another
 * button.
 */
const answer = (page: Page, name: string) => page.getByRole('alertdialog').getByRole('button', { name, exact: true }).click();
/**
 * Gives the raw text from the browser's storage, in which the tests look for account names.
 */
const storedUser = (page: Page) => page.evaluate(() => localStorage.getItem('_qv_local/user'));

/** Collects the forms that the app posts to an endpoint. */
function formsTo(page: Page, endpoint: string): string[] {
  // The caller gets this array while it is still empty, and the listener goes on filling it. Call
  // this before the first click that matters and poll the result. A request is recorded when it is
  // sent, so held and refused ones count too.
  const forms: string[] = [];
  // The endpoint may be any part of the URL, so "/account/hidemessage/" also covers whatever
  // follows it.
  page.on('request', request => request.method() === 'POST' && request.url().includes(endpoint) && forms.push(request.postData()!));
  return forms;
}

/**
 * Makes the page load its settings from the server again. The old page has to be gone first, or
 * the locators could still match its switches and the values they had.
 */
async function reopen(page: Page, name: Parameters<typeof openPage>[1]): Promise<void> {
  await press(page, 'Back');
  await expect(page.locator('settings-section')).toHaveCount(0);
  await openPage(page, name);
}

test('privacy: fast taps end as the last one, and a refused one goes back without an alert', async ({ app }) => {
  const sent = formsTo(app, '/account/updatesettings');
  const isPrivate = toggle(app, 'Make Account Private');
  const search = toggle(app, 'Enable Public Search');
  const comments = toggle(app, 'Allow breweries to comment on my check-ins to their beer');
  await openPage(app, 'PrivacyPage');
  await expect(app.getByRole('button', { name: 'Blocked Users 1' })).toBeVisible();

  // With the answers held back, all four taps fall into the time of the first request.
  const release = await hold(app, '**/account/updatesettings?*');
  for (const checked of [true, false, true, false]) {
    await isPrivate.click();
    await expect(isPrivate).toBeChecked({ checked });
  }
  await comments.click();
  // Only the first tap has been sent; the three after it wait for its answer. The other switch is
  // not held up by that. Its value is reversed: turning comments off posts oc_privacy=1.
  await expect.poll(() => sent).toEqual(['account_private=1', 'oc_privacy=1']);
  // The wait is set up before the release, because the follow-up may be answered at once. Of the
  // waiting taps (off, on, off) only the last state is posted.
  const undone = app.waitForResponse(response => response.request().postData() === 'account_private=0');
  release();
  await undone;

  await refuse(app, '**/account/updatesettings?*', 1);
  await search.click();
  // The first two forms were compared above. The new ones are the final state of the fast taps and
  // the search change that is about to be refused.
  await expect.poll(() => sent.slice(2)).toEqual(['account_private=0', 'is_search=0']);
  await expect(search).toBeChecked();

  await reopen(app, 'PrivacyPage');
  await expect(search).toBeChecked();
  await expect(isPrivate).not.toBeChecked();
  await expect(comments).not.toBeChecked();

  // Without settings to show, the page must not stay open: the alert is closed and the page
  // leaves.
  await refuse(app, '**/account/usersettings?*');
  await reopen(app, 'PrivacyPage');
  await dismiss(app);
  await expect(app.locator('page-privacy')).toHaveCount(0);
  // The four are account_private=1, oc_privacy=1, account_private=0 and is_search=0. Reopening the
  // page, or failing to, has posted nothing more.
  expect(sent).toHaveLength(4);
});

// Both pages go through the same steps. The order of the forms tells how each switch starts:
// badges are on and turned off first, the wish list is off and turned on first. The as const keeps
// each name a literal type instead of a plain string.
for (const { name, page, label, endpoint, forms, failure } of [
  {
    name: 'BadgeSettingsPage',
    page: 'page-badge-settings',
    label: 'Earn Core Badges Retroactively',
    endpoint: '/account/retroactive_badges',
    forms: ['is_retro=0', 'is_retro=1'],
    failure: 'Could not perform this action Oh no!',
  },
  {
    name: 'ListSettingsPage',
    page: 'page-list-settings',
    label: 'Subscribe to Wish List Beers',
    endpoint: '/beer/subscribewish',
    forms: ['toggle_option=on', 'toggle_option=off'],
    failure: 'Error Could not perform this action',
  },
] as const) {
  test(`${name}: the switch ends on what the server has accepted`, async ({ app }) => {
    const sent = formsTo(app, endpoint);
    const control = toggle(app, label);
    await openPage(app, name);
    // The state is read once below, without retrying, so loading has to be over or the value could
    // be a provisional one.
    await expect(app.locator('ion-loading')).toHaveCount(0);
    const initial = await control.isChecked();
    const saved = app.waitForResponse(`**${endpoint}?*`);
    await control.click();
    await saved;
    // The first change is accepted and the second refused. Both are sent, but the switch has to
    // end on the first one, the opposite of where it started.
    await refuse(app, `**${endpoint}?*`, 1);
    await control.click();
    await expect.poll(() => sent).toEqual(forms);
    await expect(control).toBeChecked({ checked: !initial });

    await reopen(app, name);
    await expect(control).toBeChecked({ checked: !initial });
    await refuse(app, '**/account/usersettings?*');
    await reopen(app, name);
    // The alert's text runs its heading and message together with unknown white space between
    // them, so each space of the expected text may match any amount, even none.
    await expect(app.getByRole('alertdialog')).toHaveText(new RegExp(failure.replaceAll(' ', '\\s*')));
    await dismiss(app, 'Could not perform this action');
    await expect(app.locator(page)).toHaveCount(0);
    expect(sent).toHaveLength(2);
  });
}

test('e-mail choices are not shown as off before they are known', async ({ app }) => {
  await refuse(app, '**/account/usersettings?*', 1);
  await openPage(app, 'NotificationSettingsPage');
  await dismiss(app);
  await expect(app.getByText('Friend Requests')).toBeVisible();
  // The row is there but its switch is not: a switch that is drawn off would claim something that
  // the page does not know yet.
  await expect(toggle(app, 'Friend Requests')).toHaveCount(0);
  // Only one request was refused, so this attempt loads the real values.
  await press(app, 'Try again?');
  await expect(toggle(app, 'Friend Requests')).toBeChecked();
});

test('in a browser: e-mail switches, and developer rows that lead to records of the sample data', async ({ app }) => {
  await openPage(app, 'NotificationSettingsPage');
  await expect(app.getByText('Push Notifications are not supported on the Web')).toBeVisible();
  await expect(app.getByText('Friend Check-in Alerts')).toHaveCount(0);
  await expect(toggle(app, 'Friend Requests')).toBeChecked();
  const saved = app.waitForResponse('**/account/updatesettings?*');
  await toggle(app, 'Friend Requests').click();
  // A switch posts its own field only, not the whole set of choices.
  expect((await saved).request().postData()).toBe('is_friend_option=0');

  for (const [row, page, text] of [
    ['NFC (Beer)', 'page-beer', 'Lantern Hill Pale Ale'],
    ['Checkin Focus Comment', 'page-checkin-detail', 'Mira'],
  ]) {
    await press(app, row);
    await expect(app.locator(page)).toContainText(text);
    // Back is looked for inside the opened page, since the settings page has such a button of its
    // own.
    await app.locator(page).getByRole('button', { name: 'Back' }).click();
  }

  await press(app, 'Clear All Data');
  await expect(app.locator('page-login')).toBeVisible();
});

test.describe('on a phone', () => {
  test.use({ device: 'android' });

  test('social accounts are linked, posted to and unlinked', async ({ app, phone }) => {
    // Completes the sign-in in the web view that the pressed row has opened, then brings the app
    // to the front again. Call it only after that row has been pressed.
    const authorize = async (account: string) => {
      const view = await phone.webView();
      await view.getByLabel('Account name').fill(account);
      await view.getByRole('button', { name: 'Authorize' }).click();
      await app.bringToFront();
    };
    await openPage(app, 'SocialSettingsPage');
    await expect(app.locator('settings-section h2')).toHaveText(['Accounts']);

    await press(app, 'Connect Swarm');
    await authorize('robin-in-town');
    await expect(app.locator('switch-row')).toHaveText(['Post check-ins to Swarm']);
    await expect(app.locator('settings-section h2')).toHaveText(['Accounts', 'Check-ins']);

    await press(app, 'Connect Twitter');
    await answer(app, 'Ok');
    await authorize('@miraholt');
    // The first name is already linked elsewhere. The refusal must leave the row usable, so that a
    // second attempt with another name works without reopening the page.
    await dismiss(app, 'This social account has already been linked to a Quorvel account.');
    await press(app, 'Connect Twitter');
    await answer(app, 'Ok');
    await authorize('@robinvale');
    await expect(toggle(app, 'Post badges to Twitter')).toBeChecked();

    phone.failing.add('FacebookLogin.login');
    await press(app, 'Connect Facebook');
    await dismiss(app, 'Your Facebook session has been invalidated.');
    phone.failing.clear();
    phone.state.facebookToken = null;
    await press(app, 'Connect Facebook');
    // The cancelled sign-in has to reach the plugin before the token is put back, or it would
    // succeed instead. The count is two because the failed call before it is included.
    await expect.poll(() => phone.asked('FacebookLogin.login')).toHaveLength(2);
    phone.state.facebookToken = 'facebook-token';
    await press(app, 'Connect Facebook');
    await expect(app.locator('switch-row')).toHaveCount(5);
    // Three sign-ins were tried: one failed, one was cancelled and one worked. Only the failure
    // may log out.
    expect(phone.asked('FacebookLogin.logout'), 'a cancelled sign-in is no failure').toHaveLength(1);
    await expect.poll(() => storedUser(app)).toContain('Fenna Brook');

    const sent = formsTo(app, '/account/updatesettings');
    const saved = app.waitForResponse('**/account/updatesettings?*');
    await toggle(app, 'Post check-ins to Swarm').click();
    await saved;
    await refuse(app, '**/account/updatesettings?*', 1);
    // Playwright tries the route added last first, so the hold comes after the refusal: the
    // request waits, and is refused once released.
    const release = await hold(app, '**/account/updatesettings?*');
    await toggle(app, 'Post check-ins to Facebook').click();
    // The phone's copy is written before the server has answered. It reads 'true' while the
    // request is held and must return to 'false' after the refusal.
    await expect.poll(() => phone.state.preferences).toMatchObject({ checkinsToSwarm: 'true', checkinsToFacebook: 'true' });
    release();
    await expect(toggle(app, 'Post check-ins to Facebook')).not.toBeChecked();
    await expect.poll(() => phone.state.preferences['checkinsToFacebook']).toBe('false');
    expect(sent).toEqual(['checkins_to_4sq=1', 'checkins_to_facebook=1']);

    // The Swarm account goes last, because each round begins by checking that its switch is still
    // on. This also shows that unlinking one account leaves the others' choices alone.
    for (const account of ['@robinvale', 'Fenna Brook', 'robin-in-town']) {
      await expect(toggle(app, 'Post check-ins to Swarm')).toBeChecked();
      await press(app, account);
      await answer(app, 'Yes');
      await expect(app.locator('page-social-settings')).not.toContainText(account);
      await expect.poll(() => storedUser(app)).not.toContain(account);
    }
    await expect(app.locator('settings-section h2')).toHaveText(['Accounts']);
  });

  test('push is turned off and on again, also when the server or the phone refuses', async ({ app, phone }) => {
    const badges = toggle(app, 'New badges');
    const enable = app.getByRole('button', { name: 'Enable Push Notifications' });
    const disable = async () => {
      await press(app, 'Disable Push Notifications');
      await answer(app, 'Yes');
    };
    // The phone registers in the background after the start. Waiting until the server lists it
    // keeps the page from opening with push still off.
    await expect
      .poll(async () => (await app.request.get('/v4/account/usersettings', { params: await tokenOf(app, 'demo') })).text())
      .toContain('phone-1');

    await refuse(app, '**/account/usersettings?*', 1);
    await openPage(app, 'NotificationSettingsPage');
    await dismiss(app);
    // A failed load must not look like push being off, so there is no button to enable it.
    await expect(enable).toHaveCount(0);
    await press(app, 'Try again?');
    await expect(badges).toBeChecked();
    await expect(app.getByText('Notifications Test')).toHaveCount(0);
    const saved = app.waitForResponse('**/account/updatepush?*');
    await badges.click();
    // The form names the platform and the device, since push choices are kept for each phone, and
    // carries only the changed field.
    expect((await saved).request().postData()).toBe('push_platform=GCM&udid=phone-1&push_badges=0');

    await refuse(app, '**/helpers/removedevice?*', 1);
    // The server refuses to remove the phone, so push has to stay on: the switches remain, with
    // badges still off from before, and disablePush keeps 'false'.
    await disable();
    await dismiss(app);
    await expect(badges).not.toBeChecked();
    await expect.poll(() => phone.state.preferences['disablePush']).toBe('false');
    // The same steps succeed now that the single refusal is used up.
    await disable();
    await expect(enable).toBeVisible();
    await expect.poll(() => phone.state.preferences['disablePush']).toBe('true');

    // Each click needs the overlay of the attempt before it to have gone.
    phone.state.permissions.notifications = 'denied';
    await enable.click();
    await dismiss(app, 'Notifications are turned off for Quorvel.');
    phone.state.permissions.notifications = 'granted';
    // The permission is granted this time, and it is the server that refuses the registration. The
    // button has to remain for another try.
    await refuse(app, '**/helpers/register?*', 1);
    await enable.click();
    await waitForQuiet(app);

    const form = { push_token: 'push-token', device_udid: 'phone-1' };
    // Registers the same phone for another user, so that the app has to ask before it takes the
    // phone over. "No" leaves everything as it is, and "Yes" moves it to this account.
    await app.request.post('/v4/helpers/register', { params: await tokenOf(app, 'miraholt'), form });
    await enable.click();
    await answer(app, 'No');
    await enable.click();
    await answer(app, 'Yes');
    await expect(badges).toBeChecked();
    await expect(app.locator('ion-loading')).toHaveCount(0);
    await expect.poll(() => phone.state.preferences['disablePush']).toBe('false');
  });

  test('the notification settings that were opened before the phone had registered learn of it', async ({ app }) => {
    // Set before the reload, so that the check at the start is caught and the page opens while the
    // phone still counts as unregistered.
    const release = await hold(app, '**/helpers/checkvalidtoken*');
    await app.reload();
    await openPage(app, 'NotificationSettingsPage');
    await expect(app.getByRole('button', { name: 'Enable Push Notifications' })).toBeVisible();
    release();
    // The page is not opened again, so the open one has to pick up the registration itself.
    await expect(toggle(app, 'New badges')).toBeVisible();
  });

  test('a page ends on what the server holds when the response to a change is lost', async ({ app }) => {
    await expect
      .poll(async () => (await app.request.get('/v4/account/usersettings', { params: await tokenOf(app, 'demo') })).text())
      .toContain('phone-1');
    await openPage(app, 'NotificationSettingsPage');
    const badges = toggle(app, 'New badges');
    await expect(badges).toBeChecked();
    // The server carries out the change, but the app never hears of it. It has to read the
    // settings again to find out which state holds.
    await loseResponse(app, '**/account/updatepush?*');
    const read = app.waitForResponse('**/account/usersettings?*');
    await badges.click();
    // The switch is already off right after the tap. Waiting for the whole response makes the next
    // check look at the value that was read back.
    await (await read).finished();
    await expect(badges).not.toBeChecked();

    await loseResponse(app, '**/user/prefs?*');
    await press(app, /^Distance/);
    await app.locator('ion-action-sheet').getByRole('button', { name: '5 miles' }).click();
    await expect(app.getByRole('button', { name: 'Distance 5 miles' })).toBeVisible();
    await expect(app.locator('ion-loading')).toHaveCount(0);

    await loseResponse(app, '**/helpers/removedevice?*');
    await press(app, 'Disable Push Notifications');
    await answer(app, 'Yes');
    await expect(app.getByRole('button', { name: 'Enable Push Notifications' })).toBeVisible();
    // The phone is gone from the server, which is what the user wanted, so the lost response is
    // not reported as an error.
    await expect(app.getByRole('alertdialog')).toHaveCount(0);

    await openPage(app, 'SocialSettingsPage');
    await press(app, 'Connect Facebook');
    await loseResponse(app, '**/account/removesocial?*');
    await press(app, /Fenna Brook/);
    await answer(app, 'Yes');
    // Here the lost response is told, and yet the row has to offer a new connection, because the
    // account was unlinked on the server.
    await dismiss(app, 'having issues connecting');
    await expect(app.getByRole('button', { name: 'Connect Facebook' })).toBeVisible();
  });

  test.describe('with kilometres', () => {
    test.use({ settings: { distance_pref: 'km' } });

    test('the alert distance stays at what the server confirmed; a new sound is for the phone, or on an old one for a restart', async ({
      app,
      phone,
    }) => {
      const sent = formsTo(app, '/user/prefs');
      const distance = app.getByRole('button', { name: /^Distance/ });
      // The exact name keeps "5 kms" from also matching a longer label that ends the same way.
      const choose = async (row: RegExp, name: string) => {
        await press(app, row);
        await app.locator('ion-action-sheet').getByRole('button', { name, exact: true }).click();
      };
      await openPage(app, 'NotificationSettingsPage');
      await expect(distance).toContainText('20 kms');
      await waitForQuiet(app);
      // No count is given, so every such request is refused until the route is removed below.
      await refuse(app, '**/user/prefs?*');
      await choose(/^Distance/, '5 kms');
      await dismiss(app);
      await expect(distance).toContainText('20 kms');

      await app.unroute('**/user/prefs?*');
      await choose(/^Distance/, '1 km');
      await expect.poll(() => phone.state.preferences['userNotificationDistance']).toBe('1');
      // Index 0 is the refused choice of 5 kms. The number and its unit travel in separate fields.
      expect(sent[1]).toBe('pref_name=user_notification_distance&pref_value=1&pref_attr=km');

      await press(app, /^Sound/);
      // Since Android 8 the sound belongs to a notification channel, which the user changes in the
      // system settings, so the app only opens those.
      await expect.poll(() => phone.asked('NativeSettings.open')).toMatchObject([{ optionAndroid: 'app_notification' }]);

      // On this older version the app offers its own list of sounds, and the choice needs a
      // restart. The version is set before the page is reopened.
      phone.state.osVersion = '7.1.2';
      await reopen(app, 'NotificationSettingsPage');
      await choose(/^Sound/, 'None');
      await dismiss(app, 'Please restart the application');
      await reopen(app, 'NotificationSettingsPage');
      await expect(distance).toContainText('1 km');
      await expect(app.getByRole('button', { name: /^Sound/ })).toContainText('None');
    });
  });

  test('an account message tells the server how it was closed, and does not come again', async ({ app, phone }) => {
    const reasons = formsTo(app, '/account/hidemessage/');
    const popup = app.locator('page-info-popup');
    await inside(app);
    const params = await tokenOf(app, 'svendahl');
    // Replacing the stored token makes the reload start as another user, without the sign-in form.
    phone.state.secure['capacitor-storage_access_token'] = params.access_token;
    phone.state.preferences['disablePush'] = 'true'; // or the phone would be offered to this second account
    await app.reload();
    await expect(popup.getByRole('heading')).toHaveText('Is this still your address?');
    // Two quick clicks must count as one answer. The list of reasons further down contains a
    // single entry for them.
    await popup.getByRole('button', { name: 'Edit Profile' }).dblclick();
    await expect(app.locator('page-edit-profile')).toBeVisible();
    expect(await (await app.request.get('/v4/account/messages', { params })).json()).toMatchObject({ response: { count: 0 } });

    // From here on each load gets this message, whatever has been hidden before, so every reload
    // can close it in another way. It has no title, which is why the heading falls back to
    // "Information".
    const message = { message_id: 7, message_type: 'facebook', message: 'Link it again.', button_enabled: true, button_text: 'Link' };
    await app.route('**/account/messages?*', route => route.fulfill({ json: { response: { count: 1, items: [message] } } }));
    await app.reload();
    await expect(popup.getByRole('heading')).toHaveText('Information');
    await phone.press('back');
    await expect.poll(() => reasons).toEqual(['reason=action', 'reason=backbutton']);

    await app.reload();
    phone.state.facebookToken = null;
    await popup.getByRole('button', { name: 'Link' }).click();
    await dismiss(app, 'Could not authorize Facebook');
    // Both clicks happen in one call inside the page, without the waits that Playwright puts
    // before a click. Only one 'reason=close' may be posted.
    await popup.getByRole('button', { name: 'Close' }).evaluate((close: HTMLElement) => [close.click(), close.click()]);
    // Pressing Link is reported as 'action' even though the Facebook sign-in failed, and the popup
    // stays open until it is closed.
    await expect.poll(() => reasons.slice(2)).toEqual(['reason=action', 'reason=close']);

    await app.reload();
    // The phone holds an expired session beside a fresh token, and the fresh one must be sent. The
    // refused report on the message must not keep the popup open either.
    Object.assign(phone.state, { facebookToken: 'facebook-token', facebookSession: 'expired-token', facebookExpired: true });
    await refuse(app, '**/account/hidemessage/*');
    const linked = app.waitForRequest('**/account/addsocial*');
    await popup.getByRole('button', { name: 'Link' }).click();
    expect((await linked).postData()).toContain('=facebook-token');
    await expect(app.getByText('You have connected your Facebook account.')).toBeVisible();
    await expect(popup).toHaveCount(0);
  });
});
