import { expect, test } from './app';

test.use({ device: 'ios' });

test('the link that starts the app opens when the tabs are there', async ({ app, phone }) => {
  await app.goto('about:blank');
  await phone.openLink('quorvel://beer/5027');
  await app.goto('/');
  await expect(app.getByRole('button', { name: 'Back' })).toBeVisible();
});

test("a push's own button toasts the check-in and opens it", async ({ app, phone }) => {
  const ask = async (path: string) =>
    (await (await app.request.get(`/v4${path}?access_token=${phone.state.secure['capacitor-storage_access_token']}`)).json()).response;
  const { checkins } = await ask('/checkin/recent');
  const { checkin_id } = checkins.items.find((checkin: { toasts: { auth_toast: unknown } }) => !checkin.toasts.auth_toast);

  await phone.openPush('Somebody is having a beer', { pushType: 'checkin', action_id: String(checkin_id) }, 'toastCheckin');
  await expect(app.getByText('You have toasted this check-in!')).toBeVisible();
  await expect(app.getByRole('button', { name: 'Back' })).toBeVisible();
  expect((await ask(`/checkin/view/${checkin_id}`)).checkin.toasts.auth_toast).toBeTruthy();
});
