/*
 * Checks in the showcase page that a row and the "more" button inside it answer separately, by
 * pointer and by keyboard. Taps on a row are counted in the test itself, through a function
 * exposed to the page.
 */
import { expect, test } from './showcase-app';

test('the signs of a row act for themselves', async ({ page }) => {
  await page.goto('/?only=rows');
  let taps = 0;
  await page.exposeFunction('tapped', () => taps++);
  for (const kind of ['beer-item', 'venue-item']) {
    const row = page.locator(kind).nth(1);
    await row.evaluate(element => element.addEventListener('click', () => (window as unknown as { tapped(): void }).tapped()));
    await row.getByRole('button', { name: 'more' }).click();
    const entries = page.locator('ion-action-sheet').getByRole('button');
    const beer = ['Check-in', 'Add to List', 'View Your Check-ins', 'Find It', 'View Beer Details', 'Cancel'];
    await expect(entries).toHaveText(kind === 'beer-item' ? beer : ['Add to List', 'Details', 'Cancel']);
    await entries.last().click();
    await expect(entries).toHaveCount(0);
  }
  // Neither the button nor the action sheet may set off the click of the row around it.
  expect(taps).toBe(0);

  await page.locator('beer-item').nth(1).getByRole('img').first().click();
  await page.locator('venue-item').nth(1).press('Enter');
  // One tap by pointer and one by key make 2, which also proves that the listeners work. Polled,
  // since the calls cross over from the browser.
  await expect.poll(() => taps).toBe(2);
});

test('a venue answers the press, and opens its actions once', async ({ page }) => {
  await page.goto('/?only=rows');
  const more = page.locator('venue-item').getByRole('button', { name: 'more' }).first();
  await more.hover();
  await page.mouse.down();
  // The sheet opens before the button is released, and the release must not open a second one.
  await expect(page.locator('ion-action-sheet')).toHaveCount(1);
  await page.mouse.up();
  await page.locator('ion-action-sheet').getByRole('button', { name: 'Cancel' }).click();
  await expect(page.locator('ion-action-sheet')).toHaveCount(0);
  await more.press('Enter');
  await expect(page.locator('ion-action-sheet')).toHaveCount(1);
});
