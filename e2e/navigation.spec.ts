/*
 * Drives a showcase of nested pages through tabs, pushes, modals and the Android back button, and
 * reads the outcome mostly from titles. Every test starts on the Profile tab's page `First`; a
 * push adds ` next` to the title, so the title tells the depth. Pages below stay in the document
 * with the same buttons, which is why `top`, `title` and `tap` look for the page in front anew at
 * each use. A test therefore waits for the new title before it taps on a page just opened.
 */
import type { Page } from '@playwright/test';
import { hold, openTab, watchErrors } from './app';
import { expect, test } from './showcase-app';
import { setAnimationSpeed } from './stable-screen';

/** The page in front of the user. */
const top = (page: Page) => page.locator('test-page:not(.ion-page-hidden)').filter({ visible: true }).last();
const title = (page: Page) => top(page).locator('ion-title');
/**
 * The name must match exactly: `Close` would otherwise also find `Close with a result` and `Close
 * after a response`.
 */
const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click();

/** Waits for the modal's page: before that, a tap would hit the page below, which has the same buttons. */
async function openModal(page: Page): Promise<void> {
  await tap(page, 'Open modal');
  await expect(title(page)).toHaveText('Modal');
}

test.beforeEach(async ({ app }) => {
  await app.goto('/navigation');
  await openTab(app, 'Profile');
  await expect(title(app)).toHaveText('First');
});

test('a page is pushed once, and the one below is as it was left', async ({ app }) => {
  const checkbox = app.getByRole('checkbox', { name: 'May close' });
  await checkbox.uncheck();
  // Two quick taps reach the button; a second pushed page would read `First next next`.
  await top(app).getByRole('button', { name: 'Push' }).dblclick();
  await expect(title(app)).toHaveText('First next');
  await tap(app, 'Back');
  await expect(title(app)).toHaveText('First');
  await expect(checkbox).not.toBeChecked();
  await expect(top(app).getByRole('button', { name: 'Back' })).toHaveCount(0);
});

test('a page that closes after a late response removes itself and no other', async ({ app }) => {
  const pages = app.locator('test-page');
  const closeLate = async (meanwhile: string) => {
    const release = await hold(app, '**/late-response');
    await tap(app, 'Close after a response');
    await tap(app, meanwhile);
    // The wait for the response is set up before the request is let go, so that it cannot be
    // missed.
    await Promise.all([app.waitForResponse('**/late-response'), release()]);
  };
  await tap(app, 'Push');
  await expect(title(app)).toHaveText('First next');
  // The page asks to close while another is pushed over it. Once the response is in, it leaves
  // from the middle: of `First`, `First next` and `First next next`, two pages remain.
  await closeLate('Push');
  await expect(title(app)).toHaveText('First next next');
  await expect(pages).toHaveCount(2);

  await tap(app, 'Push');
  await expect(pages).toHaveCount(3);
  // Here Back has already removed the asking page, so the late close must find nothing to remove.
  // The next Back leads straight to `First`, since `First next` went earlier.
  await closeLate('Back');
  await expect(title(app)).toHaveText('First next next');
  await tap(app, 'Back');
  await expect(title(app)).toHaveText('First');
});

test('a modal has a stack of its own and closes from any depth with a result', async ({ app }) => {
  await openModal(app);
  await tap(app, 'Push');
  await expect(title(app)).toHaveText('Modal next');
  await tap(app, 'Close with a result');
  await expect(top(app).locator('.answer')).toHaveText('modal: from Modal next');

  await openModal(app);
  await tap(app, 'Close');
  await expect(top(app).locator('.answer')).toHaveText('modal: undefined');
});

test('pages hear when their tab is left and entered', async ({ app }) => {
  const lifecycle = top(app).locator('.lifecycle');
  await expect(lifecycle).toHaveText('will enter, did enter');
  await openTab(app, 'Inbox');
  // The locator follows the page in front, so this reads the log of the Inbox page, not of the one
  // just left.
  await expect(lifecycle).toHaveText('will enter, did enter');
  await openTab(app, 'Profile');
  // The log continues instead of starting again: the tab kept its page.
  await expect(lifecycle).toHaveText('will enter, did enter, will leave, did leave, will enter, did enter');
});

test("a second tap on a tab leads to the tab's first page, and then to its top", async ({ app }) => {
  await tap(app, 'Push');
  await expect(title(app)).toHaveText('First next');
  await tap(app, 'Push');
  await expect(title(app)).toHaveText('First next next');
  await openTab(app, 'Profile');
  await expect(title(app)).toHaveText('First');

  await top(app).getByText('The end').scrollIntoViewIfNeeded();
  await expect(top(app).locator('.lifecycle')).not.toBeInViewport();
  await openTab(app, 'Profile');
  await expect(top(app).locator('.lifecycle')).toBeInViewport();
});

test.describe('on Android', () => {
  test.use({ device: 'android' });

  test('back leaves one level after the other', async ({ app, phone }) => {
    await tap(app, 'Push');
    await expect(title(app)).toHaveText('First next');
    await openModal(app);
    await tap(app, 'Push');
    await expect(title(app)).toHaveText('Modal next');
    await tap(app, 'Ask');
    await expect(app.getByRole('alertdialog')).toBeVisible();

    // Back undoes the levels from the outermost inwards: alert, page within the modal, modal,
    // pushed page, tab, and at last the app.
    await phone.press('back');
    await expect(top(app).locator('.answer')).toHaveText('alert: undefined');
    await phone.press('back');
    await expect(title(app)).toHaveText('Modal');

    // The pages below have the same checkbox; the modal's comes last.
    await app.getByRole('checkbox', { name: 'May close' }).last().uncheck();
    await phone.press('back');
    await expect(title(app)).toHaveText('Modal');
    await app.getByRole('checkbox', { name: 'May close' }).last().check();
    await phone.press('back');
    await expect(title(app)).toHaveText('First next');
    await phone.press('back');
    await expect(title(app)).toHaveText('First');

    await phone.press('back');
    await expect(app.getByRole('tab', { name: 'Discover' })).toHaveAttribute('aria-selected', 'true');
    expect(phone.asked('App.exitApp')).toHaveLength(0);
    await phone.press('back');
    await expect.poll(() => phone.asked('App.exitApp')).toHaveLength(1);
  });

  test('back while a page is leaving does not take the first one away too', async ({ app, phone }) => {
    const errors = watchErrors(app);
    await tap(app, 'Push');
    await expect(title(app)).toHaveText('First next');
    // At the tests' usual speed the page could have left before the second press.
    await setAnimationSpeed(app, 0.2);
    await phone.press('back');
    await phone.press('back');
    await expect(title(app)).toHaveText('First');
    // A further push shows that the stack still works after the two presses.
    await tap(app, 'Push');
    await expect(title(app)).toHaveText('First next');
    expect(errors).toEqual([]);
  });
});
