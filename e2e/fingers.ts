import { expect, type Page } from '@playwright/test';

/** For each finger, its distance from the left edge. */
type Places = number[];

/** Real touches along one line of the screen: `drag([170, 230], [100, 300])` puts two fingers down, moves and lifts them. */
export async function fingersOn(page: Page, y: number): Promise<(...way: Places[]) => Promise<void>> {
  const screen = await page.context().newCDPSession(page);
  const received = await page.evaluateHandle(() => {
    const received = { places: [] as Places };
    const note = ({ touches }: TouchEvent) => (received.places = Array.from(touches, touch => Math.round(touch.clientX)));
    for (const type of ['touchstart', 'touchmove', 'touchend'] as const) addEventListener(type, note, { capture: true, passive: true });
    return received;
  });
  const touch = async (type: 'touchStart' | 'touchMove' | 'touchEnd', places: Places) => {
    await screen.send('Input.dispatchTouchEvent', { type, touchPoints: places.map((x, id) => ({ x, y, id })) });
    // Wait for each move to arrive, or the browser would coalesce them into one.
    await expect.poll(() => received.evaluate(({ places }) => places)).toEqual(places);
  };
  return async (start, ...moves) => {
    await touch('touchStart', start);
    for (const places of moves) await touch('touchMove', places);
    await touch('touchEnd', []);
  };
}
