/*
 * Drives the app on a simulated iPhone and checks how it deals with the services of the system:
 * stored secrets, position, haptics, web pages, photos and the status bar. A test sets fields of
 * `phone.state`, acts on the page as a user would, then looks at the screen, at the changed state
 * or at the plugin calls that `phone.asked` returns. The simulated plugins read the state at the
 * moment of a call, so a change takes effect without a reload.
 */
import { compose, dismiss, expect, openPage, openTab, signIn, test } from './app';

test.use({ device: 'ios' });

test('the token of an older version moves into the keychain, and is gone after the sign-out', async ({ page, phone }) => {
  const reply = await page.request.post('/v4/xauth', { form: { user_name: 'demo', user_password: 'demo' } });
  const { access_token } = (await reply.json()).response;
  // The old place held the token as JSON, with quotes around it, while the keychain must end up
  // with the bare string. A `checkinWarning` of 'false' keeps the introduction from covering the
  // tabs.
  phone.state.preferences = { access_token: JSON.stringify(access_token), checkinWarning: 'false' };
  await page.goto('/');
  await expect(page.getByRole('tab', { name: 'Discover' })).toBeVisible();
  expect(Object.values(phone.state.secure)).toEqual([access_token]);
  expect(JSON.stringify([phone.state.preferences, await page.evaluate(() => ({ ...localStorage }))])).not.toContain(access_token);

  // The 401 replies must start only now, since the first load has to succeed with the moved token.
  await page.route('**/v4/**', route => route.fulfill({ status: 401, json: {} }));
  await openTab(page, 'Activity');
  await expect(page.getByLabel('Username')).toBeVisible();
  expect(phone.state.secure).toEqual({});
});

test('installed anew, the app asks who is there, although the keychain still has the token', async ({ app, phone }) => {
  await expect(app.getByRole('tab', { name: 'Discover' })).toBeVisible();
  // Leaving the app first means that it is not running while its preferences vanish. The secure
  // store is left as it was, which is the state after a reinstallation.
  await app.goto('about:blank');
  phone.state.preferences = {};
  await app.goto('/');
  await expect(app.getByLabel('Username')).toBeVisible();
  expect(phone.state.secure).toEqual({});

  // The emptied preferences would bring the introduction back after the sign-in. The reload
  // further down shows that a second start is not taken for another new installation.
  phone.state.preferences['checkinWarning'] = 'false';
  await signIn(app);
  await expect(app.getByRole('tab', { name: 'Discover' })).toBeVisible();
  await app.reload();
  await expect(app.getByRole('tab', { name: 'Discover' })).toBeVisible();
});

test('a phone that another account holds is taken over when the user says so', async ({ app }) => {
  await app.route('**/helpers/check_push_device*', route => route.fulfill({ json: { response: { result: 'duplicate-register' } } }));
  await app.reload();
  // The wait begins before the click, so that a quick request is not missed.
  const sent = app.waitForRequest('**/helpers/primary_push*');
  await app.getByRole('button', { name: 'Yes' }).click();
  expect((await sent).postData()).toBe('push_platform=iOS&push_token=push-token');
});

test('without leave to know the position, the way leads to the settings of the phone', async ({ app, phone }) => {
  await openTab(app, 'Activity');
  await app.evaluate(() => localStorage.clear());
  // Only 'prompt' can turn into another answer, so a request for the position now gets 'denied'
  // whatever `userAllows` says.
  phone.state.permissions.location = 'denied';
  await app.getByText('Nearby', { exact: true }).click();
  const alert = app.getByRole('alertdialog');
  await expect(alert).toContainText('You have not allowed Quorvel to access your location.');
  await alert.getByRole('button', { name: 'Settings' }).click();
  await expect.poll(() => phone.asked('NativeSettings.open')).toHaveLength(1);
});

test('taps are felt until the user switches that off', async ({ app, phone }) => {
  await openTab(app, 'Activity');
  const toast = async () => {
    const answer = app.waitForResponse('**/checkin/toast/**');
    await app.getByRole('button', { name: 'Toast' }).first().click();
    await answer;
  };
  await toast();
  await expect.poll(() => phone.asked('Haptics.selectionChanged')).toHaveLength(1);
  phone.state.preferences['hapticEnabled'] = 'false';
  await toast();
  // One call in total, counted after the second reply has arrived, means that the second tap added
  // none.
  expect(phone.asked('Haptics.selectionChanged')).toHaveLength(1);
});

test('web pages open within the app', async ({ app, phone }) => {
  await openPage(app, 'FollowUsPage');
  await app.locator('page-follow-us').getByRole('button', { name: 'Instagram' }).click();
  await expect
    .poll(() => phone.asked('InAppBrowser.openInSystemBrowser'))
    .toEqual([{ url: expect.stringMatching(/^https:/), options: expect.objectContaining({ iOS: expect.anything() }) }]);
});

test('the newest photo needs access to all photos, and the user is told why there is none', async ({ app, phone }) => {
  // Access to some photos is not enough: `getMedias` refuses everything but 'granted'.
  phone.state.permissions.photos = 'limited';
  await compose(app);
  const form = app.locator('page-checkin');
  const choose = async () => {
    await form.getByRole('button', { name: 'add photo' }).click();
    await app.getByRole('button', { name: 'Last Photo Taken' }).click();
  };
  await choose();
  await expect(app.getByRole('alertdialog')).toContainText(
    'You do not appear to have the required permissions enabled to use the Gallery.',
  );
  await app.getByRole('button', { name: 'Not Now' }).click();
  phone.state.permissions.photos = 'granted';
  // With access granted and no photo, `getMedias` returns an empty list instead of an error, which
  // needs a message of its own.
  phone.state.photo = null;
  await choose();
  await dismiss(app, 'We could not find a photo on your phone.');
  phone.state.photo = 'image:48';
  phone.failing.add('Camera.editURIPhoto');
  await choose();
  await dismiss(app, 'Could not get the photo');
  phone.failing.clear();
  await choose();
  await expect(form.getByRole('button', { name: 'Remove' })).toBeVisible();
});

test('the clock is dark on the pages and light on the dark header of a modal', async ({ app, phone }) => {
  // Read afresh at each poll. On iOS `setStyle` records every call under `StatusBar`.
  const style = () => phone.state.bars.StatusBar;
  await expect.poll(style).toBe('LIGHT');
  await compose(app);
  await expect.poll(style).toBe('DARK');
  for (const name of ['Cancel', 'Discard']) await app.getByRole('button', { name }).click();
  await expect.poll(style).toBe('LIGHT');
});
