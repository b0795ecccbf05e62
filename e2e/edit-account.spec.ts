/*
 * Edits an account through its profile, user name and password pages, and checks that failed or
 * lost requests neither discard what was typed nor undo what the service has taken. Faults are set
 * up just before the action they should hit, mostly for a single request, so the same step can be
 * repeated and succeed. The phone object records the calls made to the device and holds its files,
 * which lets the first test look at the uploaded picture and at what is left behind. The later
 * tests run in the plain browser.
 */
import type { Page } from '@playwright/test';
import { dismiss, expect, hold, loseResponse, openPage, openTab, refuse, test, watchErrors } from './app';
import { button } from './lists';

/** A JPEG's finest step of brightness, which tells its quality: 8 at 75 %, and 3 at what browsers take by default. */
function firstStep(written: unknown): number {
  const jpeg = Buffer.from((written as { data: string }).data, 'base64');
  // The table of steps starts with the two bytes ffdb, then two for its length and one for its
  // kind, so the first step is at offset 5. At 75 % the standard luminance value 16 is halved to
  // 8; at 92 % it is scaled to 2.56 and rounded to 3.
  return jpeg[jpeg.indexOf('ffdb', 0, 'hex') + 5];
}

test.describe('the profile', () => {
  test.use({ device: 'android', settings: { photo_editor: false } });

  const avatar = (app: Page) => app.locator('page-edit-profile .portrait');
  const background = (app: Page) => app.locator('page-edit-profile .background');

  test('what is typed survives every change of photo and every failure, and shows on the profile', async ({ app, phone }) => {
    await openTab(app, 'Profile');
    await expect(app.locator('page-profile')).toContainText('Robin');
    await openPage(app, 'EditProfilePage');
    await expect(app.getByLabel('Email Address')).toHaveValue('demo@skerrymouth.example');
    await app.getByLabel('First Name').fill('Robyn');
    await app.getByLabel('Bio').fill('Stouts, mostly.');

    await avatar(app).click();
    await button(app, 'Delete').click();
    await expect(avatar(app).locator('img')).toHaveAttribute('src', /gravatar/);
    // Used after a deletion and again after a failed upload. An avatar has the extra step Choose,
    // which the background below does without.
    const pickAvatar = async () => {
      await button(app, 'Edit Photo').click();
      await button(app, 'Photo Gallery').click();
      await button(app, 'Choose').click();
    };
    await refuse(app, '**/updateavatar?*', 1);
    await pickAvatar();
    await dismiss(app, 'Could not upload avatar image.');
    // After the refused upload the avatar is back to what the deletion left, not to the picture
    // that was picked.
    await expect(avatar(app).locator('img')).toHaveAttribute('src', /gravatar/);
    await pickAvatar();
    await expect(avatar(app)).toHaveText('Remove Photo');
    // Index 0 is the file written for the first pick, the one whose upload was refused. A step of
    // 3 here would mean that the quality had been left to the browser.
    expect(firstStep(phone.asked('Filesystem.writeFile')[0])).toBe(8);

    await background(app).getByRole('button', { name: 'Remove Photo' }).click();
    await button(app, 'Delete').click();
    // The hold has to be in place before the photo is picked, or the upload could finish before
    // the spinner is seen.
    const finishUpload = await hold(app, '**/updatecover?*');
    await button(app, 'Add Photo').click();
    await button(app, 'Photo Gallery').click();
    await expect(background(app).locator('centered-spinner')).toBeVisible();
    // While the upload runs there is nothing to tap, so no second change can overlap it.
    await expect(background(app).getByRole('button')).toHaveCount(0);
    finishUpload();
    await expect(background(app).locator('img')).toHaveAttribute('src', /uploads/);
    // Temporary files must be gone after the failed upload as well as after the successful ones.
    // Polled, because the removal may come after the picture is shown.
    await expect.poll(() => Object.keys(phone.state.files)).toEqual([]);

    await refuse(app, '**/updateprofile?*', 1);
    await button(app, 'Save Profile').click();
    await dismiss(app);
    await button(app, 'Save Profile').click();
    await expect(app.getByText('Your information has been saved.')).toBeVisible();

    // The avatar that was picked on this visit leaves the screen, even if the record cannot be refreshed.
    await expect(app.locator('ion-loading')).toHaveCount(0);
    await refuse(app, '**/user/info?*', 1);
    await app.getByLabel('First Name').fill('Robin'); // an edit back to the name before the save
    await avatar(app).click();
    await button(app, 'Delete').click();
    await expect(avatar(app)).toHaveText('Edit Photo');
    // With the refresh refused, the placeholder stands in, whereas the first deletion above led to
    // a gravatar address.
    await expect(avatar(app).locator('img')).toHaveAttribute('src', /placeholder-avatar/);
    await pickAvatar();
    await expect(avatar(app)).toHaveText('Remove Photo');
    await expect(app.locator('ion-loading')).toHaveCount(0);
    // The unsaved edit is still in the field after the avatar changes, although the saved name is
    // Robyn.
    await expect(app.getByLabel('First Name')).toHaveValue('Robin');

    await button(app, 'Back').click();
    // Shows the saved name: the later edit to Robin was never sent.
    await expect(app.locator('page-profile')).toContainText('Robyn');
    await expect(app.locator('page-profile')).toContainText('Stouts, mostly.');
  });
});

test('a new user name is confirmed first, and passwords stay out of the console and of addresses', async ({ app }) => {
  const errors = watchErrors(app);
  // Filled by the listener from here on, so it covers the requests of both pages. The list is
  // checked after the cancelled dialog and again at the end.
  const addresses: string[] = [];
  app.on('request', request => addresses.push(request.url()));

  await openPage(app, 'ChangeUsernamePage');
  await expect(button(app, 'Save Username')).toBeDisabled();
  await app.getByLabel('Enter new username').fill('robinvale');
  await button(app, 'Save Username').click();
  await button(app, 'Cancel').click();
  await expect(app.getByRole('alertdialog')).toHaveCount(0);
  // Cancel must not send anything. The dialog has gone by now, so a request sent on closing would
  // be listed.
  expect(addresses.join()).not.toContain('updateusername');
  await button(app, 'Save Username').click();
  await button(app, 'Yes').click();
  await expect(app.getByText('Your username has been updated!')).toBeVisible();

  await openPage(app, 'ChangePasswordPage');
  const confirmation = app.getByLabel('Confirm new password');
  await app.getByLabel('Current password').fill('hunter-wrong');
  await app.getByLabel('New password', { exact: true }).fill('hunter-two');
  const difference = 'The two new passwords are not the same.';
  // A beginning of the right password, as it looks halfway through typing. The difference is not
  // reported until the field is left.
  await confirmation.fill('hunter');
  await expect(confirmation).not.toHaveAccessibleDescription(difference);
  await confirmation.blur();
  await expect(confirmation).toHaveAccessibleDescription(difference);
  // Differs from the new password in one capital letter. Now that the field has been left once,
  // the difference is reported without another blur.
  await confirmation.fill('hunter-Two');
  await expect(confirmation).toHaveAccessibleDescription(difference);
  await expect(button(app, 'Change Password')).toBeDisabled();
  await confirmation.fill('hunter-two');
  await expect(confirmation).not.toHaveAccessibleDescription(difference);
  await confirmation.press('Enter');
  await dismiss(app, 'Your current password is not right.');
  // The current password alone is entered again, so the two new ones must have survived the
  // refusal.
  await app.getByLabel('Current password').fill('demo');
  await button(app, 'Change Password').click();
  await expect(app.getByText('Your password has been updated!')).toBeVisible();
  // The passwords typed as wrong, new and mistyped all begin with hunter, so one search covers
  // them. Only the current one, demo, is not looked for.
  expect([...errors, ...addresses, app.url()].join()).not.toContain('hunter');
});

test('changes whose response was lost are not undone, and can be sent again', async ({ app }) => {
  const reopenProfile = async () => {
    await button(app, 'Back').click();
    // Waits until the old page is gone, so the next lookup cannot find its field with the typed
    // text still in it.
    await expect(app.locator('page-edit-profile')).toHaveCount(0);
    await openPage(app, 'EditProfilePage');
  };
  await openPage(app, 'EditProfilePage');
  await app.getByLabel('Bio').fill('Stouts, mostly.');
  await loseResponse(app, '**/updateprofile?*');
  // Listens before the save, because the record is fetched again as a result of the lost response.
  // Waiting for the end of that response below means that the reopened page can show what the
  // service holds.
  const refreshed = app.waitForResponse('**/user/info?*');
  await button(app, 'Save Profile').click();
  await dismiss(app, 'having issues connecting');
  await (await refreshed).finished();
  await reopenProfile();
  await expect(app.getByLabel('Bio')).toHaveValue('Stouts, mostly.');

  await openPage(app, 'ChangePasswordPage');
  await app.getByLabel('Current password').fill('demo');
  await app.getByLabel('New password', { exact: true }).fill('hunter-two');
  await app.getByLabel('Confirm new password').fill('hunter-two');
  await loseResponse(app, '**/changepassword?*');
  await button(app, 'Change Password').click();
  await dismiss(app, 'having issues connecting');
  // Sends the same form again, still with demo as the current password, though the first request
  // may already have replaced it. This has to end in success, not in a complaint about the current
  // password.
  await button(app, 'Change Password').click();
  await expect(app.getByText('Your password has been updated!')).toBeVisible();
});
