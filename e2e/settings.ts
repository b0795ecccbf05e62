/*
 * Steps the settings tests share: reaching a settings page from the Profile tab, changing a value
 * there, and signing out. Each change waits for its visible result, so a caller can carry on at
 * once.
 */
import type { Page } from '@playwright/test';
import { expect, openTab } from './app';
import { button } from './lists';

/**
 * A row's accessible name goes on with its current value, as in "Distance Format Miles", so only
 * the start is matched. The name enters the pattern unescaped.
 */
const rowStartingWith = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) });

export const toggle = (page: Page, name: string) => page.getByRole('switch', { name, exact: true });

/** Goes from the own profile to the settings, and on through the named rows. */
export async function openSettings(page: Page, ...rows: string[]): Promise<void> {
  await openTab(page, 'Profile');
  // A tap on the selected tab leads back to its first page.
  if (await page.locator('page-settings').count()) await openTab(page, 'Profile');
  await button(page, 'settings').click();
  for (const name of rows) await rowStartingWith(page, name).click();
}

export async function flip(page: Page, name: string, to: boolean): Promise<void> {
  const control = page.locator('switch-row', { hasText: name }).locator('ion-toggle');
  // The switch must start in the opposite state, or the click would turn it the wrong way.
  await expect(control).toBeChecked({ checked: !to });
  await control.click();
  await expect(control).toBeChecked({ checked: to });
}

export async function choose(page: Page, name: string, option: string): Promise<void> {
  await rowStartingWith(page, name).click();
  await page.locator('ion-action-sheet').getByRole('button', { name: option, exact: true }).click();
  await expect(button(page, `${name} ${option}`)).toBeVisible();
}

export async function signOut(page: Page): Promise<void> {
  await openSettings(page, 'Account');
  await button(page, 'Log Out').last().click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Log Out' }).click();
  await expect(page.locator('page-login')).toBeVisible();
  // The tabs have to leave the DOM too, not just be covered by the login page.
  await expect(page.locator('page-main-tabs')).toHaveCount(0);
}
