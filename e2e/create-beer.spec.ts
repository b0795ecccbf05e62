/*
 * Walks through adding a beer that the search does not find: from the Discover tab or a page
 * opened directly, through the form and its pickers for brewery and style, to the page of the
 * finished beer. The helpers at the top expect the page they act on to be open already. Along the
 * way requests are refused or their responses lost, and the tests check that input survives and
 * that retries create nothing twice.
 */
import type { Locator, Page } from '@playwright/test';
import { dismiss, earnNothing, expect, loseResponse, openPage, openTab, refuse, test } from './app';
import { button } from './lists';

const form = (app: Page) => app.locator('page-create-beer');
const picker = (app: Page) => app.locator('page-brewery-search');

async function search(app: Page, text: string): Promise<void> {
  await openTab(app, 'Discover');
  await app.locator('page-discover').getByRole('searchbox').fill(text);
}

async function pickBrewery(app: Page, name: string): Promise<void> {
  await button(form(app), 'Select').click();
  await picker(app).getByRole('searchbox').fill(name);
  await picker(app).locator('brewery-item', { hasText: name }).click();
}

async function pickStyle(app: Page): Promise<void> {
  await button(form(app), 'Style Choose').click();
  await app.locator('page-style-picker').getByRole('searchbox').fill('GOS');
  // Waiting for the single row makes sure the list has been narrowed before the click. The
  // capitals also show that the search ignores case.
  await expect(app.locator('page-style-picker .row')).toHaveText(['Gose']);
  await button(app, 'Gose').click();
}

async function keepEditing(app: Page): Promise<void> {
  const question = app.getByRole('alertdialog');
  await expect(question).toContainText('You will lose what you have entered');
  await button(question, 'Cancel').click();
  // The question must be gone before a test goes on, or a later call could find this one and take
  // it for a new one.
  await expect(question).toHaveCount(0);
}

test('a beer that nobody knows is added with its brewery, checked in and found again', async ({ app }) => {
  // Triples the timeout, as this test passes through many pages.
  test.slow();
  await search(app, 'Paper Zeppelin');
  await app.getByText("Can't find the beer?").click();
  await expect(form(app)).toContainText('Search first.');
  await button(app, 'Agree and Continue').click();
  // The text searched for has become the name of the beer. A brewery and a style are still
  // missing, so it cannot be added yet.
  await expect(form(app).getByLabel('Name')).toHaveValue('Paper Zeppelin');
  await expect(button(app, 'Add Beer')).toBeDisabled();

  await button(form(app), 'Select').click();
  // `keyboard.type` writes to whatever has the focus, so the field must have it first.
  await expect(picker(app).getByRole('searchbox')).toBeFocused();
  await expect(picker(app).locator('empty-item')).toHaveCount(0);
  await app.keyboard.type('Quiet');
  await expect(picker(app)).toContainText('Tap here to add Quiet.');
  await picker(app).getByRole('searchbox').clear();
  await expect(picker(app)).toContainText('Tap here to add it.');
  await app.keyboard.type('Quiet Quarry');
  // The offer repeats the typed name, so looking for the full one waits until the picker has
  // caught up with the typing.
  await picker(app).getByText('Tap here to add Quiet Quarry.').click();
  await button(app, 'Country Select').click();
  await app.locator('page-country-filters').getByRole('searchbox').fill('ice');
  await button(app, 'Iceland').click();
  await button(app, 'Type Select').click();
  await button(app, 'Nano Brewery').click();
  // The sheet has to be gone before Escape is pressed, so that the key reaches the form and not
  // the sheet.
  await expect(app.locator('ion-action-sheet')).toHaveCount(0);
  await app.keyboard.press('Escape');
  await keepEditing(app);
  // The brewery is sent three times: refused, then with its response lost, then with success. The
  // picker must afterwards find one brewery of this name, because clicking a locator that matches
  // two fails.
  await refuse(app, '**/brewery/add?*', 1);
  await button(app, 'Add Brewery').click();
  await dismiss(app);
  await loseResponse(app, '**/brewery/add?*');
  await button(app, 'Add Brewery').click();
  await dismiss(app, 'issues connecting');
  await button(app, 'Add Brewery').click();
  await button(form(app), 'Quiet Quarry').click();
  await picker(app).getByRole('searchbox').fill('Quiet Quarry');
  await picker(app).locator('brewery-item').click(); // the only one of this name

  await pickStyle(app);
  // Free text with a decimal comma; the request below must carry it as 4.20.
  await form(app).getByLabel('ABV (ex. 4.2)').fill('about 4,20 %');
  const sending = app.waitForRequest('**/beer/add?*');
  await button(app, 'Add Beer').dblclick();
  // The pattern is anchored at both ends, so it also shows that the empty description is not sent.
  expect((await sending).postData()).toMatch(/^beer_name=Paper%20Zeppelin&brewery_id=\d+&beer_type=\d+&beer_abv=4\.20&bypassError=true$/);

  const beer = app.locator('page-beer');
  await expect(beer).toContainText('Quiet Quarry');
  // An image that failed to load has a natural width of 0, so its presence alone would prove
  // little.
  await expect(beer.locator('img[src*="/pictures/beers/"]').first()).not.toHaveJSProperty('naturalWidth', 0);
  await earnNothing(app);
  await beer.getByRole('button', { name: /^Check-in$/i }).click();
  await button(app.locator('page-checkin ion-footer'), 'Check-in').click();
  await expect(app.locator('page-activity checkin-content').first()).toContainText('Paper Zeppelin');

  await search(app, 'zeppelin');
  await app.locator('page-discover beer-item', { hasText: 'Quiet Quarry' }).click();
  await beer.locator('brewery-item').click();
  await expect(app.locator('page-brewery')).toContainText('Iceland');
  await expect(app.locator('page-brewery beer-item')).toContainText(['Paper Zeppelin']);
});

test.describe('after the rules were agreed to', () => {
  test.use({ settings: { beerRulesToDisplay: false } });

  test('nothing typed is lost by back, Escape, the duplicate check or a failed request', async ({ app }) => {
    test.slow();
    // The refusal hits the list of styles as the form opens. `pickStyle` works further down, so
    // the styles must have been requested again by then.
    await refuse(app, '**/list_beer_types?*', 1);
    await search(app, 'Third');
    await app.getByText("Can't find the beer?").click();
    await dismiss(app);
    const description = form(app).getByLabel('Description');
    // The emoji takes two UTF-16 units, the 750th and 751st. The field has to drop it whole and
    // end at 749 instead of keeping half of a character.
    await description.fill(`${'a'.repeat(749)}🍺 and more`);
    await expect(description).toHaveValue('a'.repeat(749));

    await button(form(app), 'Select').click();
    await expect(picker(app).getByRole('searchbox')).toBeFocused();
    // Escape asks about the form even while the picker covers it. Going back first closes just the
    // picker, and asks once the form is on top.
    await app.keyboard.press('Escape');
    await keepEditing(app);
    await app.goBack();
    await expect(picker(app)).toHaveCount(0);
    await app.goBack();
    await keepEditing(app);
    await pickBrewery(app, 'Vesper Row');
    await pickStyle(app);

    const check = app.locator('page-create-beer-check');
    await button(app, 'Create').click();
    await expect(check.locator('beer-item').first()).toContainText('Third Bell');
    // Cancelling the check for duplicates and having the request refused both lead back to the
    // filled form, from which "Create" works again.
    await button(check, 'Cancel').click();
    await refuse(app, '**/beer/add?*', 1);
    await button(app, 'Create').click();
    await check.getByText("Still can't find a match?").click();
    await dismiss(app);

    // Registered after the refused attempt, so it catches the request that goes through.
    const sending = app.waitForRequest('**/beer/add?*');
    await button(app, 'Create').click();
    await check.getByText("Still can't find a match?").click();
    // The "&" at the end shows that nothing follows the 749 letters.
    expect((await sending).postData()).toContain(`beer_description=${'a'.repeat(749)}&`);
    await expect(app.locator('page-beer')).toContainText('Gose');
  });
});

test('from the page of the guidelines, taking an existing beer replaces the form with that beer', async ({ app }) => {
  // Adding is refused here, so the beer page at the end can only come from the existing beer.
  await refuse(app, '**/beer/add?*');
  await openPage(app, 'CreateBeerGuidelinesPage');
  await button(app, 'Agree and Continue').click();
  await form(app).getByLabel('Name').fill('third bell');
  await app.goBack();
  await keepEditing(app);
  await pickBrewery(app, 'Vesper Row');
  await pickStyle(app);
  await button(app, 'Add Beer').click();
  await app.locator('page-create-beer-check beer-item').first().click();
  await expect(app.locator('page-beer')).toContainText('Third Bell');
  // The form must have left the DOM, not merely be covered by the beer page.
  await expect(form(app)).toHaveCount(0);
});

test.describe('on iOS', () => {
  test.use({ device: 'ios' });

  test('a swipe back leaves a picker, but not the form with what was typed', async ({ app }) => {
    const swipeBack = async (top: Locator) => {
      await top.locator('ion-title').hover(); // waits for the end of the slide
      // The drag starts 5 pixels from the left edge, where iOS begins its back gesture, and
      // crosses the screen in 12 steps so that the page receives intermediate moves.
      await app.mouse.move(5, 400);
      await app.mouse.down();
      await app.mouse.move(350, 400, { steps: 12 });
      await app.mouse.up();
    };
    await openPage(app, 'CreateBeerPage');
    await form(app).getByLabel('Name').fill('Paper Zeppelin');
    await button(form(app), 'Select').click();
    await expect(picker(app).getByRole('searchbox')).toBeFocused();
    await swipeBack(picker(app));
    await expect(picker(app)).toHaveCount(0);
    // On the form the same gesture must have no effect: the style can still be picked right after
    // it, and the name is still there.
    await swipeBack(form(app));
    await pickStyle(app);
    await expect(form(app).getByLabel('Name')).toHaveValue('Paper Zeppelin');
  });
});
