/*
 * Photos travel from the phone's camera or gallery to the server, and these tests check the form
 * in which they arrive and that the phone's file store ends up empty. A table of system, source
 * and settings drives one check-in test per row. Another test restarts the app while a photo is
 * being taken, and the avatar test runs the cropping dialog in the showcase app. They read or set
 * `phone.state`, which outlives the page.
 */
import sharp from 'sharp';
import { compose, earnNothing, expect, test } from './app';
import type { System } from './phone-plugins';
import { test as showcase } from './showcase-app';

const roads: [System, source: string, settings: Record<string, boolean>][] = [
  ['android', 'Camera', { photo_editor: false }],
  ['android', 'Photo Gallery', { photo_editor: true }],
  ['ios', 'Camera', { photo_editor: true }],
  ['ios', 'Photo Gallery', { photo_editor: false }],
  ['ios', 'Photo Gallery', { photo_editor: true }],
  ['ios', 'Last Photo Taken', { photo_editor: false }],
];
for (const [device, source, settings] of roads)
  test.describe(`on ${device}, with ${JSON.stringify(settings)}`, () => {
    test.use({ device, settings });

    test(`${source}: an upright JPEG of at most 2000 px is sent, and its copies are deleted`, async ({ app, phone }) => {
      await compose(app);
      const form = app.locator('page-checkin');
      await form.getByRole('button', { name: 'add photo' }).click();
      await app.getByRole('button', { name: source }).click();
      await expect(form.getByRole('button', { name: 'Remove' })).toBeVisible();

      await earnNothing(app);
      await form.locator('ion-footer').getByRole('button', { name: 'Check-in', exact: true }).click();
      const photo = app.locator('checkin-content').first().locator('img[src*="/uploads/"]');
      const sent = await app.request.get((await photo.getAttribute('src'))!);
      // Metadata has no orientation when the image carries no such tag, so a missing value counts
      // as 1, upright.
      const { format, width, height, orientation = 1 } = await sharp(await sent.body()).metadata();
      expect({ format, width, height, orientation }).toEqual({ format: 'jpeg', width: 1500, height: 2000, orientation: 1 });
      // Polled, because the copies may be deleted only after the check-in has appeared.
      await expect.poll(() => Object.keys(phone.state.files)).toEqual([]);
    });
  });

test.describe('on android', () => {
  test.use({ device: 'android' });

  test('a photo that was taken while the system had ended the app is not left behind', async ({ app, phone }) => {
    await compose(app);
    // The photo is taken without the page's help and its result retained. After the reload the app
    // gets it when it adds its listener for `appRestoredResult`.
    await phone.restartFromCamera();
    await expect.poll(() => Object.keys(phone.state.files)).toEqual([]);
  });
});

showcase.describe('an avatar', () => {
  showcase.use({ device: 'android' });

  showcase('is cut to a square and sent, unless the user backs out', async ({ app, phone }) => {
    await app.goto('/?only=avatar');
    const change = app.getByRole('button', { name: 'Change avatar' });
    const state = app.getByRole('status');

    await change.click();
    await expect(app.getByRole('dialog')).toBeVisible();
    await phone.press('back');
    await expect(state).toHaveText('User cancelled');
    // Without a photo the choice itself ends, which has a different text from leaving the cropping
    // dialog with the back button.
    phone.state.photo = null;
    await change.click();
    await expect(state).toHaveText('Selection cancelled.');

    phone.state.photo = 'image:48';
    await change.click();
    const sending = app.waitForRequest(/updateavatar/);
    await app.getByRole('button', { name: 'Choose' }).click();
    expect((await sending).postData()).toMatch(/name="file"; filename="crop-\d+\.jpg"\r\nContent-Type: image\/jpeg/);
    await expect(state).toHaveText('100 % sent');
    await expect(app.getByRole('dialog')).toHaveCount(0);
  });
});
