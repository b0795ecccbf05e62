import type { Locator, Page } from '@playwright/test';
import { expect, openTab, test } from './app';

const title = (app: Page, name: string) => app.getByRole('heading', { name, level: 1, exact: true });

/** Presses a key until it has led to the control. */
async function reach(control: Locator, key = 'Tab'): Promise<void> {
  await expect(control).toBeVisible();
  for (let presses = 0; presses < 25 && !(await control.evaluate(element => element.matches(':focus-within'))); presses++)
    await control.page().keyboard.press(key);
  await expect(control).toBeFocused();
}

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
  await expect(more).toBeFocused();

  await activate(skip, 'Shift+Tab');
  await expect(app.getByRole('tab', { name: 'Activity' })).toBeFocused();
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
    await app.keyboard.type('Cheers', { delay: 50 });
    await expect(field).toHaveValue('Cheers');
  });
});
