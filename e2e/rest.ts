import type { Page, Request } from '@playwright/test';

/** A page that never rests is the test's to find out about. */
const PATIENCE = 5000;

/**
 * Makes each step of a test wait, as a person does, until the screen has come to rest. Playwright alone is quicker than a frame: on
 * a busy machine it takes hold of a button of the page that is just leaving, or aims at one that is about to move. Answers of the
 * service are not waited for, since tests hold them back.
 */
export async function stepAtRest(page: Page): Promise<void> {
  const scripts = new Set<Request>();
  page.on('request', request => request.resourceType() === 'script' && scripts.add(request));
  page.on('requestfinished', request => scripts.delete(request));
  page.on('requestfailed', request => scripts.delete(request));
  page.on('domcontentloaded', () => scripts.clear());

  const rest = async () => {
    for (const end = Date.now() + PATIENCE; Date.now() < end;) {
      const isLoading = scripts.size > 0;
      // A page that is being replaced has nothing to wait for.
      const isStill = await page.evaluate(staysStill).catch(() => undefined);
      if (isStill === undefined || (isStill && !isLoading && !scripts.size)) return;
    }
  };
  await page.addLocatorHandler(page.locator('body'), rest, { noWaitAfter: true });
}

/** Runs in the page: whether, a frame from now, nothing moves and no page or overlay is about to show. */
async function staysStill(): Promise<boolean> {
  // Timers and frames may belong to a test's clock; animations never do.
  await document.body.animate([], 1).finished;
  const moves = (animation: Animation) => animation.playState === 'running' && animation.effect?.getTiming().iterations !== Infinity;
  return (
    !document.getAnimations().some(moves) &&
    !document.querySelector('.ion-page-invisible, .overlay-hidden, .ion-page[style*=pointer-events]')
  );
}
