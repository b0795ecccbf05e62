import type { Page, Request } from '@playwright/test';

/** After this long the step goes ahead anyway: a page that never settles is for the test to detect. */
const MAX_WAIT_MS = 5000;

const trafficOf = new WeakMap<Page, { requests: Set<Request>; last: number }>();

/** Waits until nothing has been under way for half a second. Playwright's "networkidle" waits only once after a page was opened. */
export async function waitForQuiet(page: Page): Promise<void> {
  const traffic = trafficOf.get(page)!;
  traffic.last = Date.now();
  while (traffic.requests.size || Date.now() - traffic.last < 500) await page.waitForTimeout(50);
}

/**
 * Makes each step of a test wait until animations and script loading have finished. Without this, on a busy machine Playwright clicks a
 * button of the page that is leaving, or one that is about to move. API responses are not waited for, since tests hold them back.
 * Animations run at 20 times their speed.
 */
export async function waitForStableScreen(page: Page): Promise<void> {
  await setAnimationSpeed(page, 20);

  const requests = new Set<Request>();
  const traffic = { requests, last: 0 };
  trafficOf.set(page, traffic);
  page.on('request', request => requests.add(request));
  const end = (request: Request) => requests.delete(request) && (traffic.last = Date.now());
  page.on('requestfinished', end);
  page.on('requestfailed', end);
  page.on('domcontentloaded', () => requests.clear());
  const isLoadingScripts = () => [...requests].some(request => request.resourceType() === 'script');

  const waitUntilStable = async () => {
    for (const end = Date.now() + MAX_WAIT_MS; Date.now() < end;) {
      const isLoading = isLoadingScripts();
      // A page that is being replaced has nothing to wait for.
      const wasStable = await page.evaluate(isStable).catch(() => undefined);
      if (wasStable === undefined || (wasStable && !isLoading && !isLoadingScripts())) return;
    }
  };
  await page.addLocatorHandler(page.locator('body'), waitUntilStable, { noWaitAfter: true });
}

export async function setAnimationSpeed(page: Page, playbackRate: number): Promise<void> {
  const devTools = await page.context().newCDPSession(page);
  // Only an enabled agent keeps the speed when the page loads again.
  await devTools.send('Animation.enable');
  await devTools.send('Animation.setPlaybackRate', { playbackRate });
}

/** Runs in the page: whether, one frame from now, nothing is animating and no page or overlay is about to show. */
export async function isStable(): Promise<boolean> {
  // Timers and animation frames may be faked by a test's clock; animations never are.
  await document.body.animate([], 1).finished;
  const moves = (animation: Animation) => animation.playState === 'running' && animation.effect?.getTiming().iterations !== Infinity;
  return (
    !document.getAnimations().some(moves) &&
    !document.querySelector('.ion-page-invisible, .overlay-hidden, .ion-page[style*=pointer-events]')
  );
}
