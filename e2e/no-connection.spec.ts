import type { Route } from '@playwright/test';
import { expect, openPage, test } from './app';

test('the server is asked again at growing distances, until the user has tried in vain', async ({ app }) => {
  const pings: Route[] = [];
  const retry = app.getByRole('button', { name: 'Retry' });
  const fail = async (count: number) => {
    await expect.poll(() => pings.length).toBe(count);
    await pings[count - 1].abort();
    await expect(retry).toBeVisible();
  };
  await app.route('**/v4/ping*', route => void pings.push(route));
  await app.clock.install();
  await app.reload();
  await openPage(app, 'NoConnectionPage');
  await expect(app.getByText('Trying connection...')).toBeVisible();
  // From here on only the test moves the time, however slow the machine is.
  await app.clock.pauseAt(Date.now() + 60_000);
  await fail(1);

  for (const [index, wait] of [500, 2000].entries()) {
    await app.clock.runFor(wait);
    await expect(retry).toBeHidden();
    await fail(index + 2);
  }
  await app.clock.runFor(4000);
  expect(pings).toHaveLength(3);
  await retry.click();
  await fail(4);
  await app.clock.runFor(60_000);
  expect(pings).toHaveLength(4);
});
