/*
 * Tries the filter panel and the search bar on a showcase page that prints its request options as
 * text. Choices are made in a picker, gathered in the panel and handed to the list with "Apply",
 * so the tests compare the printed model before and after that step. Each test starts with the
 * first panel open, which the shared setup sees to.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, test } from './showcase-app';

/**
 * Set anew before each test and read by the helper below at each call. A test that assigns another
 * panel thereby redirects the helper as well.
 */
let panel: Locator;
/**
 * The name is matched as a part, because the button also shows the value chosen, such as "All" or
 * "Vesper Row".
 */
const choice = (title: string) => panel.getByRole('button', { name: title });
const picker = (page: Page) => page.locator('page-filter-modal');
const toggle = (page: Page) => page.getByRole('button', { name: 'filters' }).first().click();

/** The page's request options, which are the filter model too. */
const expectModel = (page: Page) =>
  expect.poll(async () => JSON.parse((await page.locator('#model').textContent())!.replace(/^[^{]*/, '')));

test.beforeEach(async ({ page }) => {
  await page.goto('/?only=filters');
  panel = page.locator('dropdown-filters').first();
  // The panel is now open, so the next toggle in a test closes it.
  await toggle(page);
});

test('choices reach the list with "Apply", and only those', async ({ page }) => {
  await choice('Filter by Brewery').click();
  await picker(page).getByRole('radio', { name: 'Vesper Row' }).click();
  await expect(choice('Filter by Brewery')).toContainText('Vesper Row');
  await choice('Sort by').click();
  await picker(page).getByRole('radio', { name: 'Recent' }).click();
  await panel.getByLabel('Start Date').fill('2025-01-02');
  await expect(panel).toContainText('Jan 2, 2025');
  await panel.getByRole('checkbox').click();
  // Four choices are made by now, and the whole model is compared to show that none has got
  // through.
  await expectModel(page).toEqual({ q: null, includeMeta: true });

  await panel.getByRole('button', { name: 'Apply' }).click();
  await expect(panel).toBeHidden();
  // The test fills in just the start date. The end date is the one that the panel supplies.
  const dates = { startDate: '2025-01-02', endDate: '2026-12-24' };
  // The model holds values and not labels: "Vesper Row" becomes 1, and "Recent" becomes "date".
  await expectModel(page).toEqual({ q: null, includeMeta: true, breweryId: 1, sort: 'date', showAllBeers: true, ...dates });
  await expect(page.getByRole('status').first()).toContainText('SORTED BY "RECENT"');

  await toggle(page);
  await choice('Filter by Brewery').click();
  await picker(page).getByRole('radio', { name: 'All' }).click();
  await panel.getByRole('button', { name: 'Apply' }).click();
  // Choosing "All" removes the key, whereas "Clear" below leaves the keys in place with null.
  await expectModel(page).not.toHaveProperty('breweryId');

  await toggle(page);
  await panel.getByRole('button', { name: 'Clear' }).click();
  await expect(page.locator('#model')).toContainText('clear');
  await expectModel(page).toMatchObject({ q: null, includeMeta: true, sort: null, showAllBeers: null, startDate: null, endDate: null });
});

test('leaving the picker or the panel changes nothing', async ({ page }) => {
  await choice('Filter by Brewery').click();
  await picker(page).getByRole('button', { name: 'Close', exact: true }).click();
  await expect(choice('Filter by Brewery')).toContainText('All');
  await choice('Filter by Brewery').click();
  await picker(page).getByRole('radio', { name: 'Vesper Row' }).click();
  await expect(choice('Filter by Brewery')).toContainText('Vesper Row');
  // Closes the panel and opens it again. A choice that was not applied is forgotten on the way.
  await toggle(page);
  await toggle(page);
  await expect(choice('Filter by Brewery')).toContainText('All');
  await expectModel(page).toEqual({ q: null, includeMeta: true });
});

test('several styles are found, ticked and handed back in order', async ({ page }) => {
  await choice('Filter by Style').click();
  const boxes = picker(page).getByRole('checkbox');
  await expect(boxes).toHaveCount(18);
  // Starts from nothing ticked, so the count further down can be foreseen.
  await picker(page).getByRole('button', { name: 'Deselect All' }).click();
  await picker(page).getByRole('checkbox', { name: 'Märzen' }).click();

  const search = picker(page).getByRole('searchbox');
  await search.fill('ale -');
  await expect(boxes).toHaveCount(3);
  // Ticks the three styles that the search shows and none of the hidden ones. With the one ticked
  // before, that makes 3 + 1 = 4.
  await picker(page).getByRole('button', { name: 'Select All' }).click();
  await search.fill('kolsch');
  await expect(boxes).toHaveCount(1);
  await picker(page).getByRole('button', { name: 'Cancel search' }).click();
  await expect(boxes).toHaveCount(18);
  // Ticks outlast the searches that hide them: all 18 styles are back, with the same four chosen.
  await expect(picker(page).getByRole('checkbox', { checked: true })).toHaveCount(4);
  await picker(page).getByRole('button', { name: 'Apply' }).click();

  await expect(choice('Filter by Style')).toContainText('Multiple Values');
  await panel.getByRole('button', { name: 'Apply' }).click();
  // The ids are joined in ascending order, whatever the order of ticking.
  await expectModel(page).toMatchObject({ styleId: '4,8,13,14' });

  await toggle(page);
  await choice('Filter by Style').click();
  await expect(picker(page).getByRole('checkbox', { checked: true })).toHaveCount(4);
  await picker(page).getByRole('button', { name: 'Select All' }).click();
  await picker(page).getByRole('button', { name: 'Apply' }).click();
  // Ticking every style counts as no filter, so the button says "All" and not "Multiple Values".
  await expect(choice('Filter by Style')).toContainText('All');
});

test('a search is submitted, shown and cancelled', async ({ page }) => {
  const bar = page.locator('filter-toolbar').first();
  await bar.getByRole('searchbox').fill('  pale ');
  // Typing alone sends nothing. Enter does, and the spaces around the word are cut off: "  pale "
  // becomes "pale".
  await expectModel(page).toMatchObject({ q: null });
  await bar.getByRole('searchbox').press('Enter');
  await expect(bar.getByRole('status')).toContainText('SHOWING 1204 FILTERED RESULTS FOR');
  await expectModel(page).toMatchObject({ q: 'pale' });
  await bar.getByRole('button', { name: 'Cancel search' }).click();
  await expect(bar.getByRole('status')).toBeHidden();
  await expect(bar.getByRole('searchbox')).toHaveValue('');
  await expectModel(page).toMatchObject({ q: null });
});

test('another kind of list drops the other filters at once', async ({ page }) => {
  // The page's last panel needs no toggle here, and the helper for choices now looks inside it.
  panel = page.locator('dropdown-filters').last();
  const applied = page.getByRole('status').last();
  await expect(applied).toContainText('BEER GARDEN');
  await choice('Filter by Type').click();
  await picker(page).getByRole('radio', { name: 'beer' }).click();
  // The panel closes by itself on this choice, without "Apply".
  await expect(panel).toBeHidden();
  // The full text is compared, so a filter left over from the former kind of list would show up
  // here.
  await expect(applied).toHaveText('SHOWING FILTERED RESULTS FOR"BEER"');
});
