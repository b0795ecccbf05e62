import type { Page, Request } from '@playwright/test';

/** After this long the step goes ahead anyway: a page that never settles is for the test to detect. */
const MAX_WAIT_MS = 5000;

/**
 * Makes each step of a test wait until animations and script loading have finished. Without this, on a busy machine Playwright clicks a
 * button of the page that is leaving, or one that is about to move. API responses are not waited for, since tests hold them back.
 * Animations run at 20 times their speed.
 */
export async function waitForStableScreen(page: Page): Promise<void> {
  await setAnimationSpeed(page, 20);

  const scripts = new Set<Request>();
  page.on('request', request => request.resourceType() === 'script' && scripts.add(request));
  page.on('requestfinished', request => scripts.delete(request));
  page.on('requestfailed', request => scripts.delete(request));
  page.on('domcontentloaded', () => scripts.clear());

  const waitUntilStable = async () => {
    for (const end = Date.now() + MAX_WAIT_MS; Date.now() < end;) {
      const isLoading = scripts.size > 0;
      // A page that is being replaced has nothing to wait for.
      const wasStable = await page.evaluate(isStable).catch(() => undefined);
      if (wasStable === undefined || (wasStable && !isLoading && !scripts.size)) return;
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
