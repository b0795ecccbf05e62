/*
 * Plays whole journeys through the app by keys and touches, and checks where the focus lands,
 * whether it can be seen and what an open overlay shuts off. `reach` presses one key until a
 * control has the focus and asks `showsFocus` after each press; `activate` builds on it and then
 * presses Enter. Steps within a test depend on each other, as each starts from the focus, the page
 * and the overlays that the one before has left. Where a journey opens and closes something, the
 * focus is expected back on the control that opened it.
 */
import type { Locator, Page } from '@playwright/test';
import { compose, earnNothing, expect, inside, openTab, publish, signIn, test } from './app';

/**
 * A name given to `getByRole` also matches longer headings and ignores upper and lower case unless
 * `exact` is set.
 */
const title = (app: Page, name: string) => app.getByRole('heading', { name, level: 1, exact: true });

/** Whether the focus is on the screen and marked: by an outline, or in a text field by its cursor. */
const showsFocus = (page: Page) =>
  page.evaluate(() => {
    let focused = document.activeElement!;
    // For focus inside a web component, `document.activeElement` stops at the host. The loop goes
    // down through nested open shadow roots to the element that really has it.
    while (focused.shadowRoot?.activeElement) focused = focused.shadowRoot.activeElement;
    const { top, right, bottom, left } = focused.getBoundingClientRect();
    // The outline may be drawn by a wrapper, so the ancestors count too. The walk ends at the top
    // element of a shadow root, whose `parentElement` is null; an outline on the host itself is
    // not seen from inside.
    const isMarked = (element: Element | null): boolean =>
      !!element && (getComputedStyle(element).outlineStyle !== 'none' || isMarked(element.parentElement));
    // Overlapping the window by a fraction of a pixel is enough here. It says nothing about
    // whether something else lies on top. Text fields pass without an outline, since their cursor
    // marks them.
    return bottom > 0 && right > 0 && top < innerHeight && left < innerWidth && (focused.matches('input, textarea') || isMarked(focused));
  });

/** Presses a key until it has led to the control. The user sees each step. */
async function reach(control: Locator, key = 'Tab'): Promise<void> {
  await expect(control).toBeVisible();
  // No key is pressed if the control already has the focus. `:focus-within` also stops the loop
  // when the focus is on something inside the control, and 40 presses are the limit, so a missing
  // control can't make it run on.
  for (let presses = 0; presses < 40 && !(await control.evaluate(element => element.matches(':focus-within'))); presses++) {
    await control.page().keyboard.press(key);
    // Polled, because scrolling into view and styling may lag behind the key. A control on the way
    // that is off the screen or unmarked fails the test, even if the target would be reached
    // later.
    await expect.poll(() => showsFocus(control.page())).toBe(true);
  }
  // Stricter than the loop's condition: this fails after 40 vain presses, and also when only a
  // descendant has the focus.
  await expect(control).toBeFocused();
}

/**
 * Enter goes to whatever has the focus, so it is pressed only after `reach` has confirmed that
 * this is the control.
 */
async function activate(control: Locator, key = 'Tab'): Promise<void> {
  await reach(control, key);
  await control.page().keyboard.press('Enter');
}

test('the keyboard leads to the feed, into a check-in, back to its card and past the feed to the tab bar', async ({ app }) => {
  const skip = app.getByRole('button', { name: 'Skip to the tab bar' });
  await expect(title(app, 'Discover')).toBeFocused();
  await activate(skip, 'Shift+Tab');
  await expect(app.getByRole('tab', { name: 'Discover' })).toBeFocused();
  await activate(app.getByRole('tab', { name: 'Activity' }), 'Shift+Tab');
  await expect(title(app, 'Activity')).toBeFocused();

  const details = app.getByRole('button', { name: 'view details' }).first();
  await activate(details);
  await expect(title(app, 'Check-in Detail')).toBeFocused();
  // A page opened by Enter shows the ring on its title. The phone test below expects `none` for
  // the same title after a tap.
  await expect(title(app, 'Check-in Detail')).toHaveCSS('outline-style', 'solid');
  await activate(app.getByRole('button', { name: 'Back' }), 'Shift+Tab');
  await expect(details).toBeFocused();
  await expect(details).toHaveCSS('outline-style', 'solid');

  const more = app.locator('page-activity').getByRole('button', { name: 'more', exact: true }).first();
  await activate(more, 'Shift+Tab');
  await activate(app.locator('ion-action-sheet').getByRole('button', { name: 'Check-in', exact: true }));
  await expect(app.getByRole('dialog', { name: 'Check-in' })).toBeVisible();
  await reach(app.getByRole('slider'));
  await expect(app.getByRole('slider')).toHaveCSS('outline-style', 'solid');
  await app.keyboard.press('Escape');
  await activate(app.getByRole('button', { name: 'Discard' }));
  // The focus has to find its way back past two overlays: the action sheet that `more` opened, and
  // the dialog that was opened from that sheet.
  await expect(more).toBeFocused();

  await activate(skip, 'Shift+Tab');
  await expect(app.getByRole('tab', { name: 'Activity' })).toBeFocused();
});

test('the keys scroll the page from its title, and an open sheet holds it still', async ({ app }) => {
  const content = app.locator('page-activity ion-content');
  // `ion-content` scrolls an element inside itself, which it hands out asynchronously; the host's
  // own `scrollTop` would tell nothing.
  const scrolled = () => content.evaluate(async (element: HTMLIonContentElement) => (await element.getScrollElement()).scrollTop);
  await app.getByRole('tab', { name: 'Activity' }).press('Enter');
  await expect(title(app, 'Activity')).toBeFocused();
  // With the third card in place there is enough content to scroll. Keys pressed earlier could
  // find a page that is still too short.
  await expect(app.locator('checkin-content').nth(2)).toBeAttached();
  for (const [there, back] of [
    ['PageDown', 'PageUp'],
    ['Space', 'Shift+Space'],
    ['ArrowDown', 'ArrowUp'],
    ['End', 'Home'],
  ]) {
    await app.keyboard.press(there);
    // One press has to pass 30 pixels, so the limit must stay below the step of a single
    // ArrowDown, the shortest of the four.
    await expect.poll(scrolled, there).toBeGreaterThan(30);
    await app.keyboard.press(back);
    // Back at 0, the next pair starts from the top again. The second argument of `poll` names the
    // key in a failure.
    await expect.poll(scrolled, back).toBe(0);
  }

  await app.locator('checkin-content').first().getByRole('button', { name: /^more/ }).click();
  await expect(app.locator('ion-action-sheet')).toBeVisible();
  await app.keyboard.press('PageDown');
  // Nothing is supposed to happen, so there is no change to wait for. Reading at once would pass
  // before a scroll had begun.
  await app.waitForTimeout(300);
  expect(await scrolled()).toBe(0);
});

test('only the topmost overlay can be read and reached, and what it covers comes back however it closes', async ({ app }) => {
  // Lists the direct children of `ion-app` that are not `inert`, by tag name. Comparing the whole
  // list checks both sides at once: the top layer is usable, and the layers below it are shut off
  // from focus and screen readers.
  const usable = () =>
    app.evaluate(() =>
      [...document.querySelectorAll<HTMLElement>('ion-app > *')].filter(layer => !layer.inert).map(layer => layer.localName),
    );
  const page = ['qv-page-stack'];
  const form = ['ion-modal'];
  const question = ['ion-alert'];

  await compose(app);
  await expect.poll(usable).toEqual(form);
  await app.keyboard.press('Escape');
  await expect.poll(usable).toEqual(question);
  for (let presses = 0; presses < 4; presses++) {
    await app.keyboard.press('Tab');
    // Checked after each press, since the focus could slip into a covered layer and out again.
    // Focus on the body passes, as the body is inside neither of the two.
    expect(await app.evaluate(() => !document.activeElement?.closest('ion-modal, qv-page-stack'))).toBe(true);
  }
  const tabs = await inside(app);
  // Going back closes the question but not the form below it. Further down, a button, a sign-out
  // and Escape close overlays, and each time the layer beneath has to become usable again.
  await tabs.evaluate(({ qv }) => qv.goBack());
  await expect.poll(usable).toEqual(form);
  await app.keyboard.press('Escape');
  await app.getByRole('button', { name: 'Discard' }).click();
  await expect.poll(usable).toEqual(page);

  // Two at once, and the lower one closes first: a sign-out closes the modals only.
  await app.locator('checkin-content').first().getByRole('button', { name: /^more/ }).click();
  await expect.poll(usable).toEqual(['ion-action-sheet']);
  // `void` drops the promise of the modal; `evaluate` would otherwise wait for whatever it
  // resolves to.
  await tabs.evaluate(({ qv }) => void qv.overlays.modal('CountryFiltersPage'));
  await expect.poll(usable).toEqual(form);
  await publish(app, 'user:logout');
  // With the modal gone, it is the turn of the sheet that is still open, not of the page.
  await expect.poll(usable).toEqual(['ion-action-sheet']);
  await app.keyboard.press('Escape');
  await expect.poll(usable).toEqual(page);
  await app.getByLabel('Username').fill('demo');
});

test.describe('on a phone', () => {
  test.use({ device: 'ios' });

  test('focus follows touches without a ring, and stays in a field that the page has focused', async ({ app }) => {
    await openTab(app, 'Activity');
    const card = app.locator('checkin-content').first();
    const details = card.getByRole('button', { name: 'view details' });
    await details.tap();
    await expect(title(app, 'Check-in Detail')).toBeFocused();
    await expect(title(app, 'Check-in Detail')).toHaveCSS('outline-style', 'none');
    await app.getByRole('button', { name: 'Back' }).tap();
    await expect(details).toBeFocused();
    await expect(details).toHaveCSS('outline-style', 'none');

    await card.getByRole('button', { name: 'Comment', exact: true }).tap();
    const field = app.locator('page-checkin-detail').getByRole('textbox');
    await expect(field).toBeFocused();
    // Six letters at 50 ms each spread the typing over about 300 ms, so a focus that is taken away
    // in the meantime would cost letters.
    await app.keyboard.type('Cheers', { delay: 50 });
    await expect(field).toHaveValue('Cheers');
  });

  test('what the on-screen keyboard has opened has no ring', async ({ page }) => {
    await page.goto('/');
    await signIn(page, 'wrong');
    const ok = page.getByRole('button', { name: 'OK', exact: true });
    await expect(ok).toBeFocused();
    await expect(ok).toHaveCSS('outline-style', 'none');
    await ok.tap();
    await signIn(page);
    const heading = page.getByRole('heading', { name: 'Discover Beers, Breweries, and Venues!' });
    await expect(heading).toBeFocused();
    await expect(heading).toHaveCSS('outline-style', 'none');
  });
});

test.describe('without a mouse or a finger', () => {
  test.use({ hasTouch: false });

  test('a beer is found, checked in, toasted, talked about and put on a list', async ({ page }) => {
    const { keyboard } = page;
    const friends = page.getByRole('option');
    await earnNothing(page);
    await page.goto('/');
    await reach(page.getByLabel('Username'));
    await keyboard.type('demo');
    await reach(page.getByLabel('Password', { exact: true }));
    await keyboard.type('demo');
    await expect(page.getByRole('button', { name: 'Log in' })).toBeEnabled();
    await keyboard.press('Enter');
    await activate(page.getByRole('button', { name: 'Next' }));
    await expect(page.getByRole('button', { name: "Let's Go!" })).toBeFocused();
    await keyboard.press('Enter');

    await reach(page.getByRole('searchbox'));
    // Each letter searches anew, and takes the earlier results away.
    const found = page.waitForResponse(response => !!response.request().postData()?.includes('"query":"fog signal"'));
    await keyboard.type('fog signal');
    await found;
    await keyboard.press('Enter');
    await activate(page.locator('page-discover beer-item').first().getByRole('button', { name: /^more/ }));
    await activate(page.locator('page-quick-check-in').getByRole('button', { name: 'Check-in, full Checkin' }), 'Shift+Tab');

    const form = page.locator('page-checkin');
    await reach(form.locator('textarea'));
    await keyboard.type('With @jo');
    // A single expected text needs a single match, so this also waits until the list is down to
    // one friend. Enter before that could pick somebody else.
    await expect(friends).toHaveText(/^Joe Lindner/);
    await keyboard.press('Enter');
    // Typed without a leading space, though the card is later expected to have one between the
    // name and "at last": taking the suggestion has to add it.
    await keyboard.type('at last');
    await keyboard.press('Tab');
    await expect(form.getByRole('button', { name: 'add photo' })).toBeFocused();
    await reach(form.getByRole('slider'));
    // Each press adds a quarter: 15 × 0.25 = 3.75, counted from an untouched slider at 0.
    for (let quarters = 0; quarters < 15; quarters++) await keyboard.press('ArrowRight');
    await expect(form.getByText('3.75')).toBeVisible();
    await activate(form.getByRole('button', { name: 'Can', exact: true }));
    await expect(form.getByRole('button', { name: 'Serving Style' })).toBeFocused();
    await activate(form.getByRole('button', { name: 'Check-in', exact: true }));

    const card = page.locator('checkin-content').first();
    // The `s` flag lets `.*` run across line breaks. Comment, rating and serving style must come
    // in this order.
    await expect(card).toContainText(/With Joe L. at last.*3.75.*Can/s);
    const toast = card.locator('checkin-buttons').getByRole('button', { name: /toast/i });
    await activate(toast);
    await expect(toast).toHaveAttribute('aria-pressed', 'true');
    await activate(card.locator('checkin-buttons').getByRole('button', { name: /comment/i }), 'Shift+Tab');
    const detail = page.locator('page-checkin-detail');
    await expect(detail.locator('textarea')).toBeFocused();
    await keyboard.type('Next time @mira');
    await expect(friends).toHaveText(/^Mira Holt/);
    // Tab comes first here, where the check-in form had Enter, so both keys are tried while
    // suggestions are open.
    await keyboard.press('Tab');
    await keyboard.press('Enter');
    await expect(detail.locator('checkin-comment')).toContainText('Next time Mira H.');
    await activate(detail.getByRole('button', { name: 'Back' }), 'Shift+Tab');

    await activate(card.getByRole('button', { name: /^more/ }), 'Shift+Tab');
    await activate(page.locator('ion-action-sheet').getByRole('button', { name: 'Add to List' }));
    await activate(page.locator('page-add-to-list').getByRole('button', { name: 'Small but Mighty' }));
    const item = page.locator('list-item-editor');
    await reach(item.getByLabel('Notes'));
    await keyboard.type('Lunch.');
    await activate(item.getByRole('button', { name: 'one more' }));
    await reach(item.getByLabel(/^Purchase Date/));
    // The digits fill the parts of the date field in turn, 12, 24 and 2026. This needs a browser
    // locale that puts the month first, as "Dec 24, 2026" below confirms.
    await keyboard.type('12242026');
    await reach(item.getByRole('button', { name: 'Clear Purchase Date' }));
    await reach(item.getByRole('button', { name: 'Purchase Location' }).first());
    await expect(item.getByText('Dec 24, 2026')).toBeVisible();
    await expect(item.getByText('Purchase Date', { exact: true })).toBeInViewport({ ratio: 1 });
    await activate(item.locator('.btn.main'));
    await expect(page.getByText('Item has been added to your list!')).toBeVisible();
  });
});
