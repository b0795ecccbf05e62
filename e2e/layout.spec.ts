import type { Page } from '@playwright/test';
import { expect, inside, openBeerSheet, openPage, openTab, test } from './app';

const list = {
  list_id: 1035,
  list_name: 'Bottles for the Long Winter Evenings',
  list_description: `Rules:\nsee https://bottles.example/${'a-long-way-to-go/'.repeat(6).replaceAll('-', '')}\nمرحبا`,
};

/** Opens demo's cellar, with a name and a description that need more than one line. */
async function openLongList(app: Page): Promise<void> {
  await app.route('**/custom_lists/view/*', async route => {
    const reply = await (await route.fetch()).json();
    Object.assign(reply.response.list, list);
    await route.fulfill({ json: reply });
  });
  await openPage(app, 'CustomListDetailPage', { customList: list, isAuthUser: true });
}

test.describe('on a phone in landscape', () => {
  test.use({ viewport: { width: 844, height: 390 }, geolocation: { latitude: 55.42, longitude: -1.6 }, permissions: ['geolocation'] });

  test('the rating of a quick check-in and the buttons of the map are not covered', async ({ app }) => {
    await openTab(app, 'Maps');
    await expect(app.locator('map-venue-card').first()).toBeInViewport();
    await app.getByRole('button', { name: 'refresh search' }).click();

    await openBeerSheet(app);
    const sheet = app.locator('page-quick-check-in');
    await expect(sheet.locator('.answers')).toBeInViewport({ ratio: 0.99 });
    const buttons = (await sheet.locator('.answers').boundingBox())!;
    const rating = (await sheet.getByRole('slider').boundingBox())!;
    expect(rating.y + rating.height).toBeLessThanOrEqual(buttons.y);
  });
});

test('a description shows typed line breaks, wraps a long web address, and starts Arabic at the right', async ({ app }) => {
  await openLongList(app);
  const text = app.locator('page-custom-list-detail .said');
  await expect(text).toHaveText(list.list_description, { useInnerText: true });
  const card = (await app.locator('page-custom-list-detail qv-card').first().boundingBox())!;
  const { x, width } = (await text.boundingBox())!;
  expect(x + width).toBeLessThan(card.x + card.width);
  const endOfArabic = await text.evaluate(({ firstChild }) => {
    const word = document.createRange();
    word.setStart(firstChild!, (firstChild as Text).data.indexOf('م'));
    word.setEndAfter(firstChild!);
    return word.getBoundingClientRect().right;
  });
  expect(endOfArabic).toBeCloseTo(x + width, 0);
});

test.describe('on an iPhone', () => {
  test.use({ device: 'ios' });

  test('a long title makes its bar higher, and stays in the middle', async ({ app }) => {
    await openLongList(app);
    const toolbar = app.locator('page-custom-list-detail ion-toolbar');
    const bar = (await toolbar.boundingBox())!;
    const title = (await toolbar.getByRole('heading').boundingBox())!;
    expect(title.height).toBeGreaterThan(44);
    expect(title.y).toBeGreaterThanOrEqual(bar.y);
    expect(title.y + title.height).toBeLessThanOrEqual(bar.y + bar.height);
    expect(title.x + title.width / 2).toBeCloseTo(195, -1);
  });

  test('a button at the end of a bar stays there when none is at the start', async ({ app }) => {
    await (await inside(app)).evaluate(({ qv }) => void qv.overlays.modal('GroupsPage', { target_id: 3 }));
    const bar = app.locator('page-groups ion-toolbar');
    const title = (await bar.getByRole('heading').boundingBox())!;
    const button = (await bar.getByRole('button', { name: 'Cancel' }).boundingBox())!;
    expect(title.x + title.width / 2).toBeCloseTo(195, -1);
    expect(button.x + button.width).toBeGreaterThan(375);
  });
});

test.describe('with reduced motion', () => {
  test.use({ contextOptions: { reducedMotion: 'reduce' } });

  test('pages and sheets appear without moving', async ({ app }) => {
    await app.evaluate(() => {
      const { animate } = Element.prototype;
      Element.prototype.animate = function (frames, options) {
        if (typeof options === 'object' && Number(options.duration) > 0) document.title += ` ${this.className}`;
        return animate.call(this, frames, options);
      };
      document.title = 'moved:';
    });
    await openBeerSheet(app);
    await app.locator('page-quick-check-in').getByRole('button', { name: 'Beer Details' }).click();
    await app.locator('page-beer').getByRole('button', { name: 'beer actions' }).click();
    await app.locator('ion-action-sheet').getByRole('button', { name: 'Cancel' }).click();
    await expect(app.locator('ion-action-sheet')).toHaveCount(0);
    expect(await app.title()).toBe('moved:');
  });
});
