/*
 * These tests grow the activity feed to a great length, then check that few elements stay in the
 * document and that what the reader looks at does not move. The helpers work on the scroll element
 * inside ion-content, so the Activity tab has to be open before they are called. lengthen() feeds
 * on height() and scrollTo(), and the tests then jump to parts of the measured height and probe
 * fixed points of the screen for a card. Rendering follows a jump with some delay, which is why
 * most checks poll.
 */
import type { Page } from '@playwright/test';
import { expect, openTab, test, tokenOf } from './app';

const feed = (page: Page) => page.locator('page-activity checkin-feed').first();
const scrollTo = (page: Page, top: number) =>
  page.locator('page-activity ion-content').evaluate(async (content, top) => {
    // ion-content scrolls an inner element, which it hands out asynchronously. The browser cuts a
    // value beyond the end down to the last possible position.
    (await (content as HTMLIonContentElement).getScrollElement()).scrollTop = top;
  }, top);
const height = (page: Page) => feed(page).evaluate(element => element.scrollHeight);
/** Either point may lie between two cards. */
const isCardInMidScreen = (page: Page) =>
  page.evaluate(() => [400, 420].some(y => document.elementFromPoint(195, y)?.closest('.checkin-card')));

/** Jumps to the end until the feed is long. The cards between have never been rendered then. */
async function lengthen(page: Page): Promise<void> {
  await openTab(page, 'Activity');
  await expect(feed(page).locator('checkin-content').first()).toBeVisible();
  // One jump to the end may bring just one more load, so the jump and the check are repeated
  // together until the height suffices.
  await expect(async () => {
    await scrollTo(page, 1e6);
    expect(await height(page)).toBeGreaterThan(40_000);
  }).toPass();
}

test('a long feed keeps few elements, and shows a card wherever one jumps to', async ({ app }) => {
  await lengthen(app);
  // The jumps go down, far down and back up. The height is measured again for each, since it can
  // change as cards are rendered.
  for (const part of [0.2, 0.9, 0.5]) {
    await scrollTo(app, (await height(app)) * part);
    await expect.poll(() => isCardInMidScreen(app)).toBe(true);
  }
  await app.waitForTimeout(500); // the cards around it are rendered meanwhile
  // The feed is over 40,000 pixels high here, so fewer than 30 rendered contents means that
  // distant cards have given theirs up.
  await expect.poll(() => feed(app).locator('checkin-content').count()).toBeLessThan(30);
  expect(await app.evaluate(() => document.querySelectorAll('*').length)).toBeLessThan(4000);
});

test('the reader’s place holds when unseen cards appear above it', async ({ app }) => {
  await lengthen(app);
  // As in browsers that do not anchor the scroll position themselves.
  await app.locator('page-activity ion-content').evaluate(async content => {
    (await (content as HTMLIonContentElement).getScrollElement()).style.overflowAnchor = 'none';
  });
  // Half of more than 40,000 pixels leaves room for the 80 steps of 120 below, 9600 in total,
  // without reaching the top.
  await scrollTo(app, (await height(app)) / 2);
  await expect.poll(() => isCardInMidScreen(app)).toBe(true);
  const jumps = await app.locator('page-activity ion-content').evaluate(async content => {
    const scroller = await (content as HTMLIonContentElement).getScrollElement();
    const jumps: number[] = [];
    for (let step = 0; step < 80; step++) {
      // The card is picked anew in each step, because the previous one moves down by 120 pixels
      // and soon leaves the screen.
      const card = [400, 420].map(y => document.elementFromPoint(195, y)?.closest('.checkin-card')).find(found => found)!;
      const { top } = card.getBoundingClientRect();
      scroller.scrollTop -= 120;
      // Cards that have just come near need some frames to render, and their effect on the
      // position must be in before it is measured.
      for (let frame = 0; frame < 4; frame++) await new Promise(requestAnimationFrame);
      // Scrolling up by 120 should move the card down by 120. From 300 it should get to 420; if it
      // lands at 455, the jump is 35.
      jumps.push(Math.abs(card.getBoundingClientRect().top - top - 120));
    }
    return jumps;
  });
  expect(Math.max(...jumps)).toBeLessThan(2);
});

test('the reader’s place holds when new check-ins come in above it', async ({ app }) => {
  await openTab(app, 'Activity');
  // With the fourth card attached the feed has some length, so that the jump to 1500 is not cut
  // short.
  await expect(feed(app).locator('checkin-content').nth(3)).toBeAttached();
  await scrollTo(app, 1500);
  await expect.poll(() => isCardInMidScreen(app)).toBe(true);
  const place = () =>
    app.evaluate(() => {
      const card = document.elementFromPoint(195, 400)?.closest('.checkin-card');
      return card && [Math.round(card.getBoundingClientRect().top), card.querySelector('.box')?.textContent];
    });
  const before = await place();
  const params = await tokenOf(app, 'joelindner');
  // The check-ins go straight to the server, so the open page learns of them when it next updates.
  for (let bid = 5001; bid <= 5008; bid++) await app.request.post('/v4/checkin/add', { params, form: { bid, shout: 'News.' } });
  await openTab(app, 'Inbox');
  await app.waitForTimeout(2000); // updates within two seconds of the last one are skipped
  // Waiting starts before the tab is opened, or a quick response would be missed.
  const update = app.waitForResponse(/checkin\/recent/);
  await openTab(app, 'Activity');
  await (await update).finished();
  // Without this pause the next check could pass on the feed as it was before the new cards went
  // in.
  await app.waitForTimeout(500);
  await expect.poll(place).toEqual(before);
  // Finding the news at the top proves that the place held although cards were really added.
  await scrollTo(app, 0);
  await expect(feed(app).locator('checkin-content').first()).toContainText('News.');
});

test('a toast and a comment are still there when their card comes back from far away', async ({ app }) => {
  await openTab(app, 'Activity');
  const card = feed(app).locator('checkin-content').first();
  await card.getByRole('button', { name: 'toast', exact: true }).click();
  await card.getByRole('button', { name: 'Comment' }).click();
  const detail = app.locator('page-checkin-detail');
  await detail.getByRole('textbox').fill('From far below.');
  await detail.getByRole('button', { name: 'Send comment' }).click();
  await expect(detail.locator('checkin-comment', { hasText: 'From far below.' })).toBeVisible();
  await app.getByRole('button', { name: 'Back' }).click();
  await lengthen(app);
  // The content of the card has left the document, so what is found after the return cannot come
  // from old elements.
  await expect(feed(app).getByText('From far below.')).toHaveCount(0);
  await scrollTo(app, 0);
  await expect(card).toContainText('From far below.');
  await expect(card.getByRole('button', { name: 'toast', exact: true })).toHaveAttribute('aria-pressed', 'true');
});

test('cards that have lost their pictures leave memory when they leave the page', async ({ app, context }) => {
  await app.clock.install();
  await lengthen(app);
  const devTools = await context.newCDPSession(app);
  const countNodes = async () => {
    // Collecting garbage first leaves nodes in the count that something still holds on to.
    await devTools.send('HeapProfiler.collectGarbage');
    return (await devTools.send('Memory.getDOMCounters')).nodes;
  };
  const scrollThrough = async () => {
    for (let part = 0; part < 1; part += 0.04) {
      await scrollTo(app, (await height(app)) * part);
      await app.clock.runFor(100);
    }
  };
  await app.route('**/pictures/**', route => route.abort());
  await scrollThrough();
  // By now nobody waits for the first of them any more.
  await app.clock.runFor(64_000);
  // The first pass counts as warm-up. Two more passes over the same cards may add less than 5000
  // nodes, which growth with each pass would exceed.
  const before = await countNodes();
  await scrollThrough();
  await scrollThrough();
  expect(await countNodes()).toBeLessThan(before + 5000);
});
