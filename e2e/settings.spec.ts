/*
 * Drives the settings pages through a signed-in app and checks what each choice leaves in storage,
 * in other tabs and on the phone. The browser tests read localStorage afresh through `stored`. The
 * Android tests use the `phone` fixture instead: they change its state between taps, make named
 * calls fail, and read back the preferences and calls it has recorded. Most steps depend on the
 * ones before them, because a test walks one app through several states.
 */
import type { Page } from '@playwright/test';
import { compose, discardCheckin, dismiss, expect, hold, openBeerSheet, openPage, openTab, signIn, test } from './app';
import { button } from './lists';
import { choose, flip, openSettings, signOut, toggle } from './settings';

const harbour = { latitude: 55.42, longitude: -1.6 };
const radio = (page: Page, name: string) => page.getByRole('radio', { name });
/**
 * Spreading copies the entries into a plain object that can be handed from the page to the test.
 * The result is a snapshot, so checks that have to wait call this again through a poll.
 */
const stored = (page: Page) => page.evaluate(() => ({ ...localStorage }));

test.describe('in a browser', () => {
  test.use({ permissions: ['geolocation'], geolocation: harbour });

  test('after a sign-out the next person finds nothing of the first', async ({ app }) => {
    // Fill the stores and the cache.
    await compose(app);
    // The keys are joined into one string because only the end of the key is given here; its full
    // form is `_qv_cachestorage/_qv_cache/checkinNearbyVenues`. Without the join, toContain would
    // look for an array element equal to the short name.
    await expect.poll(async () => Object.keys(await stored(app)).join()).toContain('checkinNearbyVenues');
    await discardCheckin(app);
    await openSettings(app, 'General', 'Localization');
    await choose(app, 'Distance Format', 'Kilometers');
    // Values are stored as JSON, so the token has to be parsed to lose its quotes before it can be
    // searched for in URLs. It is read now because the sign-out removes it.
    const token = JSON.parse((await stored(app))['CapacitorStorage.access_token']) as string;

    // Responses whose data the app stores arrive only after the sign-out. It waits 30 s for them.
    await expect.poll(async () => Object.keys(await stored(app))).toContain('_qv_local/user');
    const late = ['user/info*compact=true', 'checkin/recent', 'venue/around'].map(request => `**/v4/${request}*`);
    // With the cached venues gone the app has to ask for them again after the reload, which gives
    // the third pattern a request to hold.
    await app.evaluate(() => localStorage.removeItem('_qv_cachestorage/_qv_cache/checkinNearbyVenues'));
    // The holds have to be in place before the reload, or the requests it sets off would be
    // answered while the first user is still signed in.
    const releases = await Promise.all(late.map(request => hold(app, request)));
    await app.reload();
    await openTab(app, 'Activity');
    await openBeerSheet(app);
    await button(app, 'cancel').click();

    // Fill the tabs.
    await expect(app.locator('page-discover beer-item').first()).toBeVisible();
    await openTab(app, 'Inbox');
    await expect(app.locator('notification-row').first()).toBeVisible();

    await openSettings(app, 'Account');
    // Cancelling the alert must change nothing: `signOut` below starts from the Profile tab and so
    // needs the session to be intact.
    await button(app, 'Log Out').first().click();
    await button(app, 'Cancel').click();
    await expect(app.getByRole('alertdialog')).toHaveCount(0);
    await signOut(app);
    // The waits are set up before the release, since waitForResponse does not see a response that
    // has already arrived.
    const responses = late.map(request => app.waitForResponse(request));
    for (const release of releases) release();
    // finished() resolves once the body has arrived too, so storage is not read while the late
    // data is still on its way.
    for (const response of responses) await (await response).finished();
    await app.getByLabel('Username').click();
    // Only the part after the last dot or slash counts: `CapacitorStorage.access_token` becomes
    // `access_token` and `_qv_local/user` becomes `user`. The comparison is exact, so a single
    // additional key that outlives the sign-out fails the test.
    const kept = Object.keys(await stored(app)).map(key => key.split(/[./]/).at(-1));
    expect(kept.sort()).toEqual(['checkinWarning', 'currenLocation', 'disableAppRateV2', 'hasCheckedInBefore', 'searchWarning']);

    const requests: string[] = [];
    // Listening starts before the second sign-in, so the check at the end covers the URLs of that
    // whole session.
    app.on('request', request => requests.push(request.url()));
    await signIn(app, 'newcomer', 'newcomer');
    await app.getByRole('searchbox').click();
    await openTab(app, 'Activity');
    await expect(app.locator('page-activity')).toContainText("You don't appear to have any Friends Activity.");
    await openTab(app, 'Inbox');
    // The skeletons have to be gone first; otherwise the next check could pass simply because the
    // inbox is still loading.
    await expect(app.locator('page-inbox qv-skeleton')).toHaveCount(0);
    await expect(app.locator('notification-row, checkin-content, page-discover beer-item, page-account')).toHaveCount(0);
    await openSettings(app, 'General', 'Localization');
    await expect(button(app, 'Distance Format Miles')).toBeVisible();
    await expect(app.locator('page-profile')).toContainText('Kim');
    // The text of the body includes hidden elements, so a page left behind in an unselected tab
    // would be found as well.
    await expect(app.locator('body')).not.toContainText('Robin');
    expect(requests.join()).not.toContain(token);
  });

  test('a second tab of the browser signs out too', async ({ app }) => {
    // Pages of one context share localStorage, so this one is signed in without going through the
    // login.
    const second = await app.context().newPage();
    await second.goto('/');
    await openTab(second, 'Profile');
    await expect(second.locator('page-profile')).toContainText('Robin');
    await signOut(app);
    // Nothing is done in the second page after the sign-out; it has to notice the change by
    // itself.
    await expect(second.getByLabel('Username')).toBeVisible();
    await expect(second.locator('body')).not.toContainText('Robin');
    // The first page must be able to start a new session while the second one is still open.
    await signIn(app, 'newcomer', 'newcomer');
    await expect(app.getByRole('tab', { name: 'Discover' })).toBeVisible();
  });

  test.describe('with stored values that no option offers', () => {
    test.use({ settings: { distanceBeer: '20', dateformat_pref_v2: 'D.M.YYYY', locationAccepted: false } });

    test('they show as they are; "Save Changes" stores a choice, and the reset keeps the distance', async ({ app }) => {
      await openPage(app, 'RegionAndLanguagePage');
      await expect(button(app, 'Date Format Select')).toBeVisible();
      await choose(app, 'Distance Format', 'Kilometers');
      // The choice is only held by the page so far: storage keeps miles until "Save Changes" is
      // tapped. The inner quotes belong to the stored JSON.
      expect(await stored(app)).toMatchObject({ 'CapacitorStorage.distance_pref': '"m"' });
      await button(app, 'Save Changes').click();
      // Saving writes the new unit but must leave the unknown date format alone, although its row
      // showed only "Select".
      await expect
        .poll(() => stored(app))
        .toMatchObject({ 'CapacitorStorage.distance_pref': '"km"', 'CapacitorStorage.dateformat_pref_v2': '"D.M.YYYY"' });

      await openSettings(app, 'General', 'Location');
      // The number comes from the seeded value 20 and the unit from the choice just saved.
      await expect(button(app, 'Distance 20 km')).toBeVisible();
      await choose(app, 'Distance', '1 km');
      await button(app, 'Troubleshoot Locations').click();
      await dismiss(app, 'You have disabled Quorvel from gaining access to your location.');

      await button(app, 'Back').last().click();
      await button(app, 'Reset Settings to Default').click();
      await button(app, 'OK').click();
      await dismiss(app, 'Settings Reset to Default');
      await button(app, 'Location').click();
      // The reset keeps the number and restores the unit, so the 1 km chosen above now reads 1
      // mile. The location switch, seeded as off, comes back on.
      await expect(button(app, 'Distance 1 mile')).toBeVisible();
      await expect(toggle(app, 'Enable Location')).toBeChecked();
    });
  });
});

test('a browser has no version and no device to show', async ({ app }) => {
  await openSettings(app);
  // Waiting for a row that is present proves the page has rendered; the negative check after it
  // would also pass on an empty page.
  await expect(app.locator('page-settings')).toContainText('Rate Us');
  await expect(app.locator('page-settings')).not.toContainText(/Version|Device ID/);
});

test('the alert about the position does not open the page again that it leads to', async ({ app }) => {
  await openSettings(app, 'General', 'Location');
  // The geolocation permission is granted only inside the browser group above, so switching on
  // here brings up the alert.
  await flip(app, 'Enable Location', false);
  await flip(app, 'Enable Location', true);
  await button(app.getByRole('alertdialog'), 'Settings').click();
  await expect(app.getByRole('alertdialog')).toHaveCount(0);
  await button(app.locator('page-location-settings').last(), 'Back').click();
  // One tap on Back must leave no location page at all. Had the alert opened a second copy, the
  // first would still be in the DOM.
  await expect(app.locator('page-location-settings')).toHaveCount(0);
});

test.describe('on Android', () => {
  test.use({ device: 'android', settings: { locationAccepted: false, nfcChecked: true } });

  test('feedback, the review and the links leave the app', async ({ app, phone }) => {
    await openSettings(app);
    await expect(app.locator('page-settings')).toContainText('Quorvel Version: 3.2.9 (329)');
    await expect(app.locator('page-settings')).toContainText('Device ID: phone-1');
    phone.state.mailAccount = false;
    await button(app, 'Feedback').click();
    await dismiss(app, 'You do not currently have any Email Accounts');
    phone.state.mailAccount = true;
    await button(app, 'Feedback').click();
    // toMatchObject compares array lengths, so the tap made without a mail account must not have
    // opened the composer. The `s` flag lets the pattern run across line breaks, and `$` requires
    // the app version to end the body.
    await expect
      .poll(() => phone.asked('EmailComposer.open'))
      .toMatchObject([
        { subject: 'Quorvel Android App - Feedback', body: expect.stringMatching(/Pixel 9 .*Version: 15.*3\.2\.9 \(329\)$/s) },
      ]);

    for (const name of ['Rate Us', 'Help', 'System Status']) await button(app, name).click();
    // Three taps are expected to give exactly two calls here, in this order.
    await expect
      .poll(() => phone.asked('InAppBrowser.openInExternalBrowser'))
      .toEqual([{ url: 'https://play.google.com/store/apps/details?id=example.quorvel.app' }, { url: 'https://status.quorvel.example/' }]);
  });

  test('location is on only when the user allows it, and the check names what is in the way', async ({ app, phone }) => {
    await openSettings(app, 'General', 'Location');
    phone.state.permissions.location = 'prompt';
    phone.state.userAllows = false;
    // A plain click instead of `flip`, which would insist on the switch ending up on.
    await toggle(app, 'Enable Location').click();
    await dismiss(app, 'You have denied access for Quorvel');
    await expect(toggle(app, 'Enable Location')).not.toBeChecked();
    expect(phone.state.preferences['locationAccepted']).toBe('false');

    // The system does not ask a second time: the switch stays on, and the alert leads to the phone's settings.
    await flip(app, 'Enable Location', true);
    await expect(app.getByRole('alertdialog')).toContainText('You have not allowed Quorvel to access your location.');
    await button(app, 'Ok').click();

    // Each run below removes one obstacle and expects the next to be named: the denied permission,
    // a failing permission check, then a position that takes too long. Once a position is
    // available, a modal opens.
    const troubleshoot = () => button(app, 'Troubleshoot Locations').click();
    await troubleshoot();
    await dismiss(app, 'either disabled overall, or disabled for Quorvel');
    phone.state.permissions.location = 'granted';
    phone.failing.add('Geolocation.checkPermissions');
    await troubleshoot();
    await dismiss(app, 'We were not able to check your permissions');
    phone.failing.clear();
    phone.state.position = 'slow';
    await troubleshoot();
    // Code 3 is the timeout of the Geolocation API.
    await dismiss(app, 'The error returned was: {"code":3');
    phone.state.position = harbour;
    await troubleshoot();
    await expect(app.locator('ion-modal')).toBeVisible();
  });

  test('the map app and the scan option are offered as far as the phone has them', async ({ app, phone }) => {
    await openSettings(app, 'General', 'Advanced');
    await radio(app, 'Google Maps').click();
    await dismiss(app, 'Google Maps is not installed');
    await expect(radio(app, 'Ask Every Time')).toBeChecked();
    phone.state.apps = ['com.google.android.apps.maps'];
    // Now the app is installed but the question whether it is fails. That must give a different
    // message and still not select the option.
    phone.failing.add('AppLauncher.canOpenUrl');
    await radio(app, 'Google Maps').click();
    await dismiss(app, 'We were not able to determine');
    await expect(radio(app, 'Google Maps')).not.toBeChecked();
    phone.failing.clear();
    await radio(app, 'Google Maps').click();
    await expect(radio(app, 'Google Maps')).toBeChecked();
    await expect.poll(() => phone.state.preferences['mapSettingOption']).toBe('"gmaps"');

    const recheck = () => button(app, 'Re-Check NFC Settings').click();
    phone.state.nfc = 'NFC_DISABLED';
    await recheck();
    await dismiss(app, 'Either your phone does not support NFC');
    // With NFC off there is no choice between ways to scan, so the barcode option is missing until
    // a re-check finds NFC working.
    await expect(radio(app, 'Barcode')).toHaveCount(0);
    phone.state.nfc = 'NFC_OK';
    await recheck();
    await dismiss(app, 'Your NFC settings have been updated.');
    await radio(app, 'Barcode').click();
    // Checking again while NFC already works must not overwrite the scan choice just made.
    await recheck();
    await dismiss(app, 'Your NFC settings were already enabled.');
    expect(phone.state.preferences).toMatchObject({ nfcEnabled: 'true', scanSettingOption: '"barcode"' });
    expect(phone.state.readsTags).toBe(false);
  });
});
