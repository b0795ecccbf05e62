/*
 * Loads the showcase at two phone widths and fails if the browser logs an error or warning, a
 * script throws, or an element reaches past the right edge.
 */
import { expect, test, waitForQuiet } from './showcase-app';

for (const width of [390, 320]) {
  test(`the shared components fit ${width} px and report nothing`, async ({ page }) => {
    const problems: string[] = [];
    // Attached before goto, so messages from startup are caught too.
    page.on('console', message => ['error', 'warning'].includes(message.type()) && problems.push(message.text()));
    page.on('pageerror', error => problems.push(String(error)));
    await page.setViewportSize({ width, height: 844 });
    await page.goto('/');
    await expect(page.locator('checkin-content').first()).toBeVisible();
    await waitForQuiet(page);
    const tooWide = await page.evaluate(async () => {
      const scroller = await document.querySelector('ion-content')!.getScrollElement();
      const reach = (element: Element) => element.getBoundingClientRect().right;
      // One pixel of slack lets fractional edges pass: at 390 px, 390.6 is accepted and 391.5 is
      // reported.
      return [...scroller.querySelectorAll('*')]
        .filter(element => reach(element) > innerWidth + 1)
        .map(element => element.outerHTML.slice(0, 90));
    });
    expect(problems).toEqual([]);
    expect(tooWide).toEqual([]);
  });
}
