import { expect, hold, test } from './app';

const scripts = '**/chunk-*.js';

// Starts on the feed.
test.use({ settings: { defaultLoadPattern: false } });

for (const isLost of [false, true])
  test(`a tap shows that its page is coming, ${isLost ? 'and tells when it does not come' : 'and a second one opens it only once'}`, async ({
    app,
  }) => {
    if (isLost) await app.route(scripts, route => route.abort());
    const release = await hold(app, scripts);
    await app.reload();
    // While scripts are on their way, a step with a locator would wait for them.
    await app.waitForFunction(() => document.querySelector('checkin-content'));
    const tap = () => app.evaluate(() => document.querySelector<HTMLElement>('checkin-content [aria-label="view details"]')!.click());
    await tap();
    await app.waitForFunction(() => document.querySelector('.coming')?.checkVisibility());
    await tap();

    release();
    if (isLost) await expect(app.getByRole('alert')).toContainText('This could not be loaded.');
    await expect(app.locator('page-checkin-detail')).toHaveCount(isLost ? 0 : 1);
    await expect(app.locator('.coming')).toHaveCount(0);
    // The feed's pictures stood back for the page.
    await expect(app.locator('checkin-feed img[srcset]')).toHaveCount(0);
    // The server can be reached, so only a reload may help.
    if (isLost) await Promise.all([app.waitForEvent('domcontentloaded'), app.getByRole('button', { name: 'Reload' }).click()]);
  });
