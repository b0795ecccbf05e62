import { expect, test } from './showcase-app';

test.use({ device: 'android' });

test('a photo from the phone is cut to a square and sent, unless the user backs out', async ({ app, phone }) => {
  await app.goto('/?only=avatar');
  const change = app.getByRole('button', { name: 'Change avatar' });
  const state = app.getByRole('status');

  await change.click();
  await expect(app.getByRole('dialog')).toBeVisible();
  await phone.press('back');
  await expect(state).toHaveText('User cancelled');
  phone.state.photo = null;
  await change.click();
  await expect(state).toHaveText('Selection cancelled.');

  phone.state.photo = 'file:///phone/photo.jpg';
  await change.click();
  const sending = app.waitForRequest(/updateavatar/);
  await app.getByRole('button', { name: 'Choose' }).click();
  expect((await sending).postData()).toMatch(/name="file"; filename="crop-\d+\.jpg"\r\nContent-Type: image\/jpeg/);
  await expect(state).toHaveText('100 % sent');
  await expect(app.getByRole('dialog')).toHaveCount(0);
});
