import { expect, test } from './app';

test('the server is asked again at growing distances, until the user has tried in vain', async ({ app }) => {
  let asked = 0;
  await app.route('**/v4/ping*', route => {
    asked++;
    return route.abort();
  });
  await app.clock.install();
  await app.goto('/nothing.txt');
  await app.goto('/#/no-connection');
  await expect(app.getByRole('heading', { name: 'No Connection' })).toBeVisible();

  for (const [index, wait] of [1000, 500, 2000].entries()) {
    await app.clock.runFor(wait);
    await expect.poll(() => asked).toBe(index + 1);
    await expect(app.getByRole('button', { name: 'Retry' })).toBeVisible();
  }
  await app.clock.runFor(4000);
  expect(asked).toBe(3);
  await app.getByRole('button', { name: 'Retry' }).click();
  await expect.poll(() => asked).toBe(4);
  await app.clock.runFor(60_000);
  expect(asked).toBe(4);
});
