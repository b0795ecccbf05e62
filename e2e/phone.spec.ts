/*
 * Runs the app on a simulated iPhone and a simulated Android phone, mostly through events that
 * come from outside the page: links, pushes, the back button, permission questions and failures.
 * Tests of a cold start go to `about:blank`, hand over the link or push, and only then load the
 * app, so that it finds the event waiting. Afterwards they check the page that opened, the
 * requests sent, the phone's state or the log of plugin calls. That log keeps counting across
 * reloads, so an expected length covers the whole test.
 */
import { readFileSync } from 'node:fs';
import {
  compose,
  discardCheckin,
  dismiss,
  expect,
  hold,
  openPage,
  openTab,
  refresh,
  refuse,
  signIn,
  test,
  waitForQuiet,
  watchErrors,
} from './app';
import { signOut } from './settings';

test.describe('on iOS', () => {
  test.use({ device: 'ios' });

  test('the link that starts the app opens when the tabs are there', async ({ app, phone }) => {
    await app.goto('about:blank');
    await phone.openLink('quorvel://beer/5027');
    await app.goto('/');
    await expect(app.getByRole('button', { name: 'Back' })).toBeVisible();
  });

  test('the push that starts the app opens its page once', async ({ app, phone }) => {
    const opened: (string | null)[] = [];
    // Notes the body of each report and still passes the request on to the server, so the app gets
    // a real reply.
    await app.route('**/helpers/store_push*', route => (opened.push(route.request().postData()), route.continue()));
    await app.goto('about:blank');
    await phone.openPush('Somebody is having a beer', { pushType: 'checkin', action_id: '2318', push_id: '42' });
    await app.goto('/');
    await expect(app.locator('page-checkin-detail')).toBeVisible();
    // The second push arrives while the app is running. It must open its own page without bringing
    // up the first one again, hence the count of one check-in page and exactly two reports in
    // order.
    await phone.openPush('Somebody is having another', { pushType: 'beer', action_id: '5027', push_id: '43' });
    await expect(app.locator('page-beer')).toBeVisible();
    await expect(app.locator('page-checkin-detail')).toHaveCount(1);
    expect(opened).toEqual(['push_id=42', 'push_id=43']);
  });

  test("a push's own button toasts the check-in and opens it", async ({ app, phone }) => {
    // Asks the server directly, with the token that the app itself has put into secure storage, so
    // the answer does not depend on what the page shows.
    const ask = async (path: string) =>
      (await (await app.request.get(`/v4${path}?access_token=${phone.state.secure['capacitor-storage_access_token']}`)).json()).response;
    const { checkins } = await ask('/checkin/recent');
    // Takes the first check-in without a toast from this user, because toasting one that already
    // has it could prove nothing.
    const { checkin_id } = checkins.items.find((checkin: { toasts: { auth_toast: unknown } }) => !checkin.toasts.auth_toast);

    // The toast is dismissed with the page half a second after it appears, too soon to find it with a locator.
    const told = await app.evaluateHandle(() => {
      // The array stays in the page and the handle points to it, so `jsonValue` later also returns
      // messages added after this call. The listener has to be in place before the push is opened.
      const messages: unknown[] = [];
      addEventListener('ionToastWillPresent', ({ target }) => messages.push((target as HTMLIonToastElement).message));
      return messages;
    });
    await phone.openPush('Somebody is having a beer', { pushType: 'checkin', action_id: String(checkin_id) }, 'toastCheckin');
    await expect.poll(() => told.jsonValue()).toEqual(['You have toasted this check-in!']);
    await expect(app.getByRole('button', { name: 'Back' })).toBeVisible();
    expect((await ask(`/checkin/view/${checkin_id}`)).checkin.toasts.auth_toast).toBeTruthy();
  });

  test('what the phone does not allow yet is explained before the system asks', async ({ page, phone }) => {
    // A 'denied' position is refused without a question, while 'prompt' leaves the one for
    // notifications still to be asked. Both must be set before the app loads.
    phone.state.permissions.location = 'denied';
    phone.state.permissions.notifications = 'prompt';
    await page.goto('/');
    await signIn(page);
    await page.getByRole('button', { name: 'Next' }).click();
    await page.getByRole('button', { name: 'Next' }).click();
    await page.getByRole('button', { name: 'Allow' }).click();
    await expect(page.getByText('You have not allowed Quorvel to access your location.')).toBeVisible();
    await page.getByRole('button', { name: 'Ok' }).click();
    // The explanation for notifications is on the screen by now, but the system must not have been
    // asked before the user taps "Allow".
    expect(phone.asked('PushNotifications.requestPermissions')).toHaveLength(0);
    await page.getByRole('button', { name: 'Allow' }).click();
    await expect.poll(() => phone.asked('PushNotifications.requestPermissions')).toHaveLength(1);
    await expect(page.getByRole('tab', { name: 'Discover' })).toBeVisible();
  });

  test('who declines notifications is not asked again, and finds the way to the settings of the phone', async ({ app, phone }) => {
    phone.state.permissions.notifications = 'prompt';
    // The next request turns 'prompt' into 'denied', and nothing in the simulated phone turns it
    // back.
    phone.state.userAllows = false;
    await app.reload();
    await expect(app.getByText('Get Notified')).toBeVisible();
    await app.getByRole('button', { name: 'Allow' }).click();
    await expect.poll(() => phone.state.permissions.notifications).toBe('denied');

    await app.reload();
    await openPage(app, 'NotificationSettingsPage');
    // An absent text is found absent at once, so without this wait the check could pass before the
    // app had a chance to ask again.
    await waitForQuiet(app);
    await expect(app.getByText('Get Notified')).toHaveCount(0);
    expect(phone.asked('PushNotifications.requestPermissions')).toHaveLength(1);
    await app.getByRole('button', { name: 'Enable Push Notifications' }).click();
    await app.getByRole('alertdialog').getByRole('button', { name: 'Settings' }).click();
    await expect.poll(() => phone.asked('NativeSettings.open')).toHaveLength(1);
  });

  test('after a sign-out, "Connect with Facebook" asks who is there', async ({ app, phone }) => {
    // A session left on the phone could let the app in without asking. The sign-out has to end it,
    // so that the button leads to a real call of `login`.
    phone.state.facebookSession = 'facebook-token';
    await signOut(app);
    // The user backs out this time: on iOS `login` then answers with `undefined`, and the app has
    // to stay on the sign-in page.
    phone.state.facebookToken = null;
    await app.getByRole('button', { name: 'Connect with Facebook' }).click();
    await expect.poll(() => phone.asked('FacebookLogin.login')).toHaveLength(1);
    await expect(app.locator('page-login')).toBeVisible();
  });
});

test.describe('on Android', () => {
  test.use({ device: 'android' });

  test('whoever does not allow the position is asked once, although the question itself pauses the app', async ({ app, phone }) => {
    await expect(app.locator('start-view')).toBeVisible();
    // The start-up runs with the position still allowed. Changing the permission earlier could let
    // those requests use up the question that the refresh is meant to cause.
    await waitForQuiet(app);
    phone.state.permissions.location = 'prompt';
    // On Android a request without permission emits `pause` and `resume`, even after a refusal. An
    // app that asked again on each `resume` would therefore go round in circles.
    phone.state.userAllows = false;
    await refresh(app.locator('page-discover'));
    await expect.poll(() => phone.asked('Geolocation.requestPermissions')).toHaveLength(1);
    await app.waitForTimeout(1000); // each resume would ask at once
    expect(phone.asked('Geolocation.requestPermissions')).toHaveLength(1);
    // `getCurrentPosition` asks for the permission as well and so pauses the app too, which is why
    // its calls are limited along with the requests.
    expect(phone.asked('Geolocation.getCurrentPosition').length).toBeLessThan(3);
  });

  test('back leads from the sign-up to the sign-in, and out of the app from there', async ({ page, phone }) => {
    await page.goto('/');
    await page.getByRole('button', { name: 'Sign Up!' }).click();
    await expect(page.locator('page-create-account')).toBeVisible();
    await phone.press('back');
    await expect(page.locator('page-create-account')).toHaveCount(0);
    // Checked once the sign-up page has gone, so the first press has had its effect. It may close
    // that page but not the app.
    expect(phone.asked('App.exitApp')).toHaveLength(0);
    await phone.press('back');
    await expect.poll(() => phone.asked('App.exitApp')).toHaveLength(1);
  });

  test('a push that starts the app waits for the introduction, also with the location services off', async ({ app, phone }) => {
    await app.goto('about:blank');
    // With 'off', even `checkPermissions` throws for the position, so the introduction has to cope
    // with an error where it expects an answer.
    phone.state.position = 'off';
    // This brings up the introduction although the user is already signed in.
    phone.state.preferences['checkinWarning'] = 'true';
    await phone.openPush('Somebody is having a beer', { pushType: 'checkin', action_id: '2318' });
    await app.goto('/');
    await expect(app.getByRole('button', { name: 'Next' })).toBeVisible();
    await app.waitForTimeout(1000); // the push is handled after 500 ms
    // The buttons are clicked in this order, one for each step. The page of the push may open only
    // after the last one.
    for (const name of ['Next', 'Next', /no thanks/i]) await app.getByRole('button', { name }).click();
    await expect(app.locator('page-checkin-detail')).toBeVisible();
  });

  test('built without a Firebase project, the app works and registers for no pushes', async ({ page, phone }) => {
    // The plugin has to be missing before the first load, because the app must also start without
    // it.
    await phone.lacks('PushNotifications');
    phone.state.preferences['checkinWarning'] = 'false';
    // Watching begins before the page loads, so that errors during the start count too.
    const errors = watchErrors(page);
    await page.goto('/');
    await signIn(page);
    await openPage(page, 'NotificationSettingsPage');
    await page.getByRole('button', { name: 'Enable Push Notifications' }).click();
    await dismiss(page, 'Notifications are turned off for Quorvel.');
    expect(errors).toEqual([]);
  });

  test("the system's buttons can be seen on white pages and on black ones, also in the phone's dark mode", async ({ app, phone }) => {
    // `setStyle` changes this object in place, so the one reference shows each later value. Both
    // bars begin as 'DEFAULT', which means that the app must have set them itself to pass the
    // first check.
    const { bars } = phone.state;
    await expect.poll(() => bars).toEqual({ StatusBar: 'LIGHT', NavigationBar: 'LIGHT' });
    await compose(app);
    // Only the top of the composer is dark, so the two bars differ here. On the black image page
    // below, both have to change.
    await expect.poll(() => bars).toEqual({ StatusBar: 'DARK', NavigationBar: 'LIGHT' });
    await discardCheckin(app);
    await openPage(app, 'ImageDetailPage', { photo_url: 'assets/icons/cover.svg' });
    await expect.poll(() => bars).toEqual({ StatusBar: 'DARK', NavigationBar: 'DARK' });
  });

  test('a user that cannot be refreshed is reported without the token', async ({ app }) => {
    // The user must have been stored before the reload, or there would be none to refresh.
    await expect.poll(() => app.evaluate(() => Object.values(localStorage).join())).toContain('user_name');
    await app.route('**/user/info?*', route => route.fulfill({ status: 500, json: {} }));
    const report = app.waitForEvent('console', message => message.text().includes('Could not refresh user.'));
    await app.reload();
    // The whole text is compared: the address ends before the query, which is where requests carry
    // the `access_token`.
    expect((await report).text()).toBe('Could not refresh user. 500 GET /v4/user/info');
  });

  test('a start without a network is told once, and the latest link waits until somebody has signed in', async ({ page, phone }) => {
    Object.assign(phone.state.preferences, { checkinWarning: 'false', defaultLoadPattern: 'false' });
    phone.state.online = false;
    await page.goto('about:blank');
    await phone.openLink('quorvel://beer/5027');
    // The later link replaces the earlier one, so after the sign-in the search has the focus and
    // the beer page does not open.
    await phone.openLink('quorvel://search/view');
    await page.goto('/');
    await expect(page.getByRole('alertdialog')).toContainText('You do not appear to have network connectivity.');
    await page.getByRole('button', { name: 'OK', exact: true }).click();
    await expect(page.getByRole('alertdialog')).toHaveCount(0);

    phone.state.online = true;
    await signIn(page);
    await expect(page.getByRole('searchbox')).toBeFocused();

    await signOut(page);
    // Holding back the user's data stretches the moment in which the sign-in page has gone but the
    // sign-in is not complete. A link that arrives in between must wait and then open.
    const release = await hold(page, '**/user/info?*');
    await signIn(page);
    await expect(page.locator('page-login')).toHaveCount(0);
    await phone.openLink('quorvel://beer/5027');
    release();
    await expect(page.locator('page-beer')).toContainText('Lantern Hill Pale Ale');
  });

  test('the return from Facebook leaves the composer alone, any other link asks to close it', async ({ app, phone }) => {
    await openTab(app, 'Activity');
    await app.locator('checkin-content').first().getByRole('button', { name: 'more' }).click();
    await app.locator('ion-action-sheet').getByRole('button', { name: 'Check-in', exact: true }).click();
    const composer = app.locator('page-checkin');
    await expect(composer).toBeVisible();
    // The scheme contains the app id from the build settings, so the link matches the app under
    // test.
    const { facebookAppId } = JSON.parse(readFileSync('build-settings.json', 'utf8'));
    await phone.openLink(`fb${facebookAppId}://bridge/share`);
    // The composer is still usable, so the link from Facebook has neither closed it nor put a
    // question in front of it.
    await expect(composer.getByRole('textbox')).toBeEditable();
    await phone.openLink('quorvel://beer/5027');
    await app.getByRole('button', { name: 'Discard' }).click();
    await expect(composer).toHaveCount(0);
    await expect(app.locator('page-beer')).toBeVisible();
  });

  test('whoever comes from Facebook signs up with what it tells, at the second attempt if need be', async ({ page, phone }) => {
    phone.state.preferences['checkinWarning'] = 'false';
    let asked = 0;
    // `asked++` gives the count before the call: 0 for the first request, which fails with a 500,
    // then 1 and more, which go through to the server.
    await page.route('**/helpers/facebook_call*', route => (asked++ ? route.continue() : route.fulfill({ status: 500, json: {} })));
    await page.goto('/');
    await page.getByRole('button', { name: 'Connect with Facebook' }).click();
    const form = page.locator('page-create-account');
    await expect(form.getByLabel('First Name')).toHaveValue('Fenna');
    // The test clicks once, so the second `login` is the app's own new attempt after the failed
    // request.
    expect(phone.asked('FacebookLogin.login')).toHaveLength(2);

    // The time makes the name a new one on each run, as the account is really created on the
    // server.
    await form.getByLabel('Username').fill(`fenna${Date.now()}`);
    await form.getByLabel('Password').fill('a good one');
    const linked = page.waitForRequest('**/account/addsocial*');
    await form.getByRole('button', { name: 'Create Account' }).click();
    expect((await linked).postData()).toContain('account_name=Fenna');
    await expect(page.getByRole('tab', { name: 'Discover' })).toBeVisible();
  });

  test('a photo that could not be uploaded at the sign-up is told before the introduction', async ({ page }) => {
    await refuse(page, '**/account/updateavatar*');
    await page.goto('/');
    await page.getByRole('button', { name: 'Connect with Facebook' }).click();
    const form = page.locator('page-create-account');
    await form.getByLabel('Username').fill(`fenna${Date.now()}`);
    await form.getByLabel('Password').fill('a good one');
    await form.getByRole('button', { name: 'Create Account' }).click();
    // The message about the photo has to be closed first; only then can the introduction go on
    // with "Next".
    await dismiss(page);
    await page.getByRole('button', { name: 'Next' }).click();
    await expect(page.getByRole('heading', { name: 'Check-in Your Beers' })).toBeVisible();
  });

  test('a sign-out forgets the token and shows the sign-in, whatever fails on the way', async ({ app, phone }) => {
    await expect(app.getByRole('tab', { name: 'Discover' })).toBeVisible();
    await waitForQuiet(app); // let the start-up requests finish, so that they do not fail too
    // These are the calls with which a sign-out would clear what is stored. The reload at the end
    // shows that the sign-in page stays even when none of them works.
    phone.failing.add('SecureStorage.internalRemoveItem').add('Preferences.get').add('Preferences.remove');
    await app.route('**/v4/**', route => route.fulfill({ status: 401, json: { meta: { error_detail: 'Please sign in again.' } } }));
    await openTab(app, 'Activity');
    await app.getByRole('button', { name: 'OK', exact: true }).click();
    await expect(app.getByLabel('Username')).toBeVisible();
    await app.reload();
    await expect(app.getByLabel('Username')).toBeVisible();
  });

  test.describe('after seven starts and a check-in', () => {
    // The question depends on stored settings, so they are given to the app before it starts.
    test.use({ settings: { appRateCounterV2: 7, hasCheckedInBefore: true } });

    test('the app asks how it is liked, and back does nothing until that is answered', async ({ app, phone }) => {
      const answer = (name: string) => app.getByRole('button', { name }).click();
      await expect(app.getByText('Enjoying Quorvel?')).toBeVisible();
      // This press must have no effect: the question is still there to be answered, and the single
      // `App.exitApp` counted further down belongs to the second press.
      await phone.press('back');
      await answer('Yes, I am');
      await answer('Maybe Later');
      // "Maybe Later" starts the count again from 0 and leaves the question enabled. Preferences
      // hold strings, hence '0' and 'false'.
      await expect.poll(() => phone.state.preferences).toMatchObject({ appRateCounterV2: '0', disableAppRateV2: 'false' });
      await phone.press('back');
      await expect.poll(() => phone.asked('App.exitApp')).toHaveLength(1);

      // Puts the count back to where the question appears, so that the reload asks again and the
      // other answer can be tried.
      phone.state.preferences['appRateCounterV2'] = '7';
      await app.reload();
      await answer('Not Really');
      await answer('Okay!');
      await expect.poll(() => phone.asked('EmailComposer.open')).toHaveLength(1);
      await app.reload();
      await expect(app.getByRole('tab', { name: 'Discover' })).toBeVisible();
      // After "Not Really" the question is turned off for good, unlike after "Maybe Later".
      expect(phone.state.preferences).toMatchObject({ disableAppRateV2: 'true', appRateOpenV2: 'false' });
    });
  });
});
