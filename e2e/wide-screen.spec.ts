/*
 * Checks the app in a wide window with a mouse and no touch. The first test turns the wheel at
 * several places and reads which page has scrolled, also with a modal on top and just after it has
 * gone. The second measures that the app and its overlays stay in the middle column, and drags a
 * row of cards with the mouse.
 */
import type { Locator } from '@playwright/test';
import { expect, inside, openBeerSheet, openPage, test, waitForQuiet, watchErrors } from './app';

test.use({ viewport: { width: 1440, height: 900 }, hasTouch: false });

test('the wheel scrolls what is on top, wherever the pointer is', async ({ app }) => {
  // The part that scrolls lies inside `ion-content`, which has to be asked for it; the element's
  // own `scrollTop` would not tell.
  const scrolled = (page: string) =>
    app.locator(`${page} ion-content`).evaluate(async (element: HTMLIonContentElement) => (await element.getScrollElement()).scrollTop);
  // Without its content the page might be too short to scroll.
  await expect(app.locator('recommended-card').first()).toBeAttached();
  const places = { 'beside the column': [100, 450], 'on the header': [720, 20], 'on the tab bar': [720, 880], 'on the page': [720, 450] };
  let before = 0;
  for (const [place, [x, y]] of Object.entries(places)) {
    await app.mouse.move(x, y);
    for (let turns = 0; turns < 2; turns++) await app.mouse.wheel(0, 50);
    // Two turns of 50 add 100 at each place, so the exact positions are 100, 200, 300 and 400. A
    // turn that is lost or counted twice fails.
    await expect.poll(() => scrolled('page-discover'), place).toBe((before += 100));
  }

  await openPage(app, 'TopRatedBeersPage');
  await waitForQuiet(app);
  const tabs = await inside(app);
  // `void` drops the result of the call, so that `evaluate` does not wait for it.
  await tabs.evaluate(({ qv }) => void qv.overlays.modal('CountryFiltersPage'));
  await expect(app.getByRole('button', { name: 'Austria' })).toBeVisible();
  await app.mouse.move(100, 450);
  await app.mouse.wheel(0, 100);
  await expect.poll(() => scrolled('page-country-filters')).toBe(100);
  expect(await scrolled('page-top-rated-beers')).toBe(0);

  // The modal closes while it is still moving.
  const errors = watchErrors(app);
  // Both turns happen in one go, with no frame between them. The first belongs to the modal, the
  // second to the page below, which must end at 100 and not at 200.
  await app.evaluate(() => {
    const turn = () => document.body.dispatchEvent(new WheelEvent('wheel', { deltaY: 100, bubbles: true }));
    turn();
    document.querySelector('ion-modal')!.remove();
    document.querySelectorAll<HTMLElement>('[inert]').forEach(covered => (covered.inert = false));
    turn();
  });
  await expect.poll(() => scrolled('page-top-rated-beers')).toBe(100);
  expect(errors).toEqual([]);
});

/**
 * A column of 430 in a window of 1440 leaves (1440 - 430) / 2 = 505 on its left.
 */
const expectInColumn = (part: Locator) => expect.poll(() => part.boundingBox()).toMatchObject({ x: 505, width: 430 });

test('on a desktop the app and its overlays keep to one column, and a mouse drags a row without opening anything', async ({ app }) => {
  await expectInColumn(app.locator('.tab-bar'));

  const row = app.locator('.recs');
  const cards = row.locator('recommended-card');
  const scrolled = () => row.evaluate(element => element.scrollLeft);
  await app.locator('recommended-beers').scrollIntoViewIfNeeded();
  await cards.nth(1).locator('img').first().hover();
  const { x, y, width } = (await cards.nth(1).boundingBox())!;
  const cardStep = x - (await cards.first().boundingBox())!.x;
  await app.mouse.down();
  await app.mouse.move(x + width / 2 - 140, y + 70, { steps: 5 });
  // A precision of -1 allows a difference of less than 5 pixels.
  await expect.poll(scrolled).toBeCloseTo(140, -1);
  await app.mouse.up();
  // Once released, the row moves on from about 140 to the start of the second card, which is one
  // card and its gap.
  await expect.poll(scrolled).toBe(cardStep);
  await expect(app.locator('page-beer')).toHaveCount(0);

  // The same card does open when it is clicked without a drag.
  await cards.nth(1).locator('img').first().click();
  await app.locator('page-beer').getByRole('button', { name: 'beer actions' }).click();
  await expectInColumn(app.locator('ion-action-sheet .action-sheet-wrapper'));
  await app.getByRole('button', { name: 'Cancel' }).click();

  await openBeerSheet(app);
  await expectInColumn(app.locator('page-quick-check-in'));
  await app.getByRole('button', { name: 'full Checkin' }).click();
  await expect.poll(() => app.locator('page-checkin').boundingBox()).toEqual({ x: 505, y: 0, width: 430, height: 900 });
});
