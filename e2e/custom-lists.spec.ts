/*
 * Exercises custom lists and the wish list against the app: paging, filters, sorting, editing,
 * moving items, sharing and searching nearby. The short helpers open a list, work its action
 * sheets and answer its dialogs, and look up elements afresh on each use. Many tests cut off or
 * refuse a request and then count rows, because a repeated action must take effect exactly once.
 */
import type { Locator, Page } from '@playwright/test';
import { dismiss, expect, hold, loseResponse, openPage, openTab, refuse, test } from './app';
import { applyFilter, button, queriesOf, scrollToEnd, search } from './lists';

const overview = { username: 'demo', isAuthUser: true };
/**
 * Pages below the current one can stay in the DOM, so the last match is the one on top.
 */
const page = (app: Page) => app.locator('page-custom-list-detail').last();
const rows = (app: Page) => page(app).locator('list-item-row');
const choose = (app: Page, action: string) => button(app.locator('ion-action-sheet'), action).click();
/**
 * Reads the texts once, without retrying, so the sheet must be open already.
 */
const sheet = (app: Page) => app.locator('ion-action-sheet').getByRole('button').allInnerTexts();
const confirm = (app: Page, answer: string) => button(app.getByRole('alertdialog'), answer).click();

async function openList(app: Page, name: string): Promise<void> {
  await openPage(app, 'CustomListsPage', overview);
  await app.locator('page-custom-lists list-row', { hasText: name }).click();
  // Later steps rely on the header showing the right list, since the list page may still be
  // sliding in.
  await expect(page(app).locator('.cardhead')).toContainText(name);
}

/**
 * Ends with the confirmation and does not wait for the row to go. Callers check the outcome, which
 * may also be a refusal.
 */
async function remove(app: Page, item: Locator): Promise<void> {
  await button(item, 'more').click();
  await choose(app, 'Remove from List');
  await confirm(app, 'Delete');
}

test('a long list keeps its place while items are taken off, and skips none', async ({ app }) => {
  await openList(app, 'Rainy Day Fund');
  // The list arrives in parts, so it has to be scrolled to its end before all 47 rows exist.
  await scrollToEnd(page(app));
  await expect(rows(app)).toHaveCount(47);
  const names = await rows(app).locator('.name').allInnerTexts();
  // With 47 distinct names, the names alone can later show whether a row was skipped or repeated.
  expect(new Set(names).size).toBe(47);

  await refuse(app, '**/custom_lists/removeitemenhanced/*', 1);
  // The first attempt is refused and must leave all 47 rows; the second takes off the row at index
  // 40.
  await remove(app, rows(app).nth(40));
  await dismiss(app);
  await expect(rows(app)).toHaveCount(47);
  await remove(app, rows(app).nth(40));
  await expect(rows(app)).toHaveCount(46);
  await expect(page(app).locator('.cardsub')).toContainText('46 Items');
  // The row that moved up into index 40 must be on screen, so the list has not jumped to its top.
  await expect(rows(app).nth(40)).toBeInViewport();
  // Compares the whole order with the names noted before: just index 40 may be missing, and
  // nothing between loaded parts.
  expect(await rows(app).locator('.name').allInnerTexts()).toEqual(names.filter((_, index) => index !== 40));
});

test('a list of several kinds is searched, narrowed and sorted', async ({ app }) => {
  // Recording starts before the list is opened. The array fills as requests are made, which is why
  // `queries.at(-1)` further down gives the latest one.
  const queries = queriesOf(app, '/custom_lists/view/2348');
  await openList(app, 'Worth the Detour');
  await expect(page(app).locator('filter-toolbar').getByRole('status')).toHaveCount(0);
  await search(page(app), 'lighthouse');
  // An array makes this check the number of rows too: exactly one may be left.
  await expect(rows(app)).toHaveText([/The Leaning Lighthouse/]);
  await search(page(app), 'nothing like it');
  await expect(page(app)).toContainText(/No items in this list found for nothing like it\.\s*Please try again\./);
  await button(page(app), 'Cancel search').click();
  await expect(rows(app)).toHaveCount(8);

  await button(page(app), 'filters').click();
  await page(app).getByRole('button', { name: 'Filter by Type' }).click();
  await app.getByRole('radio', { name: 'Brewery' }).click();
  await expect(rows(app)).toHaveText([/Abdij Sint-Wolbert/, /Undertow & Daughters/]);
  await applyFilter(page(app), 'Filter by Country', /^Belgium/);
  await expect(rows(app)).toHaveCount(1);
  // Other parameters of the request are ignored by `toMatchObject`.
  expect(queries.at(-1)).toMatchObject({ filter_type: 'brewery', mode: 'v2', filters: 'true' });
  await expect(page(app).locator('filter-toolbar')).toContainText('"BREWERY", "BELGIUM"');

  // Opens the filters and then leaves the tab: they are hidden with it, and must still be open on
  // return, as "Clear" is clicked without opening them again.
  await button(page(app), 'filters').click();
  await openTab(app, 'Inbox');
  await expect(button(page(app), 'Clear')).toBeHidden();
  await openTab(app, 'Discover');
  await button(page(app), 'Clear').click();
  await expect(rows(app)).toHaveCount(8);

  // "All" ends the filters that only one kind has.
  const chooseType = async (name: string | RegExp) => {
    await button(page(app), 'filters').click();
    await page(app).getByRole('button', { name: 'Filter by Type' }).click();
    await app.getByRole('radio', { name }).click();
  };
  await chooseType('Beer');
  // This filter exists just for beers. Choosing "All" must drop it together with the type, or the
  // list would stay at one row and not return to 8.
  await applyFilter(page(app), 'Filter by Brewery', /^Hollin Yard/);
  await expect(rows(app)).toHaveCount(1);
  await chooseType(/^All$/);
  await expect(rows(app)).toHaveCount(8);
  await expect(page(app).locator('.applied-filters')).toHaveCount(0);
});

test('a list shows what it is sorted and narrowed by, and what was added to it', async ({ app }) => {
  const applied = page(app).locator('.applied-filters');
  await openList(app, 'Cellar');
  await applyFilter(page(app), 'Sort by', 'Best By Date');
  // The `s` flag lets the dots run across line breaks, so name and date may stand in different
  // lines of the same row.
  await expect(rows(app).first()).toContainText(/Night Ferry.*Best By Date\s+\w{3} \d+, \d{4}/s);

  // The filter keeps its name when the last beer that it has found is taken off the list.
  await applyFilter(page(app), 'Filter by Brewery', 'Vesper Row');
  // Night Ferry is the single match for Vesper Row here, so taking it off leaves the filter with
  // nothing to show.
  await remove(app, rows(app).filter({ hasText: 'Night Ferry' }));
  await expect(page(app)).toContainText('There are no items that match your filter.');
  await expect(applied).toContainText('SHOWING 0 FILTERED RESULTS FOR"VESPER ROW"');

  // With a venue, this is no list of beers any more, and has no filter for breweries.
  await button(page(app), 'list actions').click();
  await choose(app, 'Add To List');
  const picker = app.locator('page-beer-search');
  // The kind of item may be offered as a button or as a tab. `or` accepts either, and `first`
  // avoids an error when both match.
  await button(picker, 'Venue')
    .or(picker.getByRole('tab', { name: 'Venue' }))
    .first()
    .click();
  await picker.getByRole('searchbox').fill('heron');
  await picker.getByRole('button', { name: 'add The Late Heron' }).click();
  // Cancel on this page skips the extra details and not the adding itself, as the toast and the
  // new row show.
  await button(app.locator('page-custom-list-edit-item'), 'Cancel').click();
  await expect(app.locator('ion-toast')).toContainText('Item has been added to your list!');
  await expect(rows(app)).toHaveCount(6);
  // A venue has no best-by date, so its row shows N/A while the sorting by that date stays in
  // force.
  await expect(rows(app).filter({ hasText: 'The Late Heron' })).toContainText('N/A');
  // The whole text is compared, so no trace of the brewery filter may remain.
  await expect(applied).toHaveText('SORTED BY "BEST BY DATE"');
});

test('lists are created, edited, copied and deleted', async ({ app }) => {
  const lists = app.locator('page-custom-lists list-row');
  const form = app.locator('page-create-custom-list');
  await openPage(app, 'CustomListsPage', overview);
  await expect(lists).toHaveCount(6);
  await button(app.locator('page-custom-lists'), 'New').click();
  await expect(button(form, 'Create')).toBeDisabled();
  await form.getByLabel('Name (Required)').fill('Attic');
  // The first request is refused. The form has to stay open with its name, so that a second click
  // is enough to create the list.
  await refuse(app, '**/custom_lists/add?*', 1);
  await button(form, 'Create List').click();
  await dismiss(app);
  await expect(form.getByLabel('Name (Required)')).toHaveValue('Attic');
  await button(form, 'Create List').click();
  await expect(lists).toHaveCount(7);
  await lists.last().click();
  await expect(page(app)).toContainText('There are no items in this list');

  await test.step('only what was saved shows', async () => {
    await button(page(app), 'list actions').click();
    await choose(app, 'Edit Details');
    await form.getByLabel('Name (Required)').fill('Loft');
    await button(form, 'Cancel').click();
    // The form must be gone before the title is read, or the check could pass before the cancelled
    // name had a chance to show.
    await expect(form).toHaveCount(0);
    await expect(page(app).locator('ion-title')).toHaveText('Attic');
    await button(page(app), 'list actions').click();
    await choose(app, 'Edit Details');
    await form.getByLabel('Name (Required)').fill('Loft');
    await button(form, 'Save').first().click();
    await expect(page(app).locator('ion-title')).toHaveText('Loft');
  });

  await test.step('a copy and a deletion show on the page below', async () => {
    await button(page(app), 'list actions').click();
    await choose(app, 'Duplicate');
    await confirm(app, 'Duplicate');
    await expect(app.locator('ion-toast')).toContainText('This list has been duplicated!');
    await button(page(app), 'list actions').click();
    await choose(app, 'Delete');
    await confirm(app, 'Delete');
    // Copy and original are both called Loft, so one of them must be left. The count goes from 7
    // to 8 and back to 7.
    await expect(lists.filter({ hasText: 'Loft' })).toHaveCount(1);
    await expect(lists).toHaveCount(7);
  });
});

test('a change that was not answered, or with nothing, is done, and once', async ({ app }) => {
  const lost = 'issues connecting';
  await openList(app, 'Small but Mighty');
  const count = await rows(app).count();
  // A locator is looked up anew each time, so once the first row is gone `item` means the next
  // one. That is why the name is read beforehand.
  const item = rows(app).first();
  const name = await item.locator('.name').first().innerText();
  // The request does reach the server, and the browser gets an empty body in place of the answer.
  // The move has happened, and the app must still report it as done.
  await app.route('**/custom_lists/moveitem/*', route => route.fetch().then(() => route.fulfill({ body: '' })));
  await button(item, 'more').click();
  await choose(app, 'Move to List');
  await app.locator('page-add-to-list').getByRole('button', { name: 'Worth the Detour' }).click();
  await expect(app.locator('ion-toast')).toContainText('Item has been moved to your list!');
  await expect(rows(app)).toHaveCount(count - 1);
  await expect(rows(app).filter({ hasText: name })).toHaveCount(0);

  await loseResponse(app, '**/removeitemenhanced/*');
  await remove(app, item);
  await dismiss(app, lost);
  // Two fewer than at the start: one item moved, one removed. The second is gone although its
  // removal ended in an error message.
  await expect(rows(app)).toHaveCount(count - 2);

  const act = async (action: string, answer: string) => {
    await button(page(app), 'list actions').click();
    await choose(app, action);
    await confirm(app, answer);
  };
  await loseResponse(app, '**/duplicatelist/*');
  await act('Duplicate', 'Duplicate');
  await dismiss(app, 'Could not duplicate list');
  // The first copy was made but its response was lost. Asking again must end in success without
  // making another.
  await act('Duplicate', 'Duplicate');
  // The toast of the earlier move may still be on screen, hence the last one.
  await expect(app.locator('ion-toast').last()).toContainText('This list has been duplicated!');
  await loseResponse(app, '**/custom_lists/delete/*');
  await act('Delete', 'Delete');
  await dismiss(app, lost);
  // The list is already deleted on the server by now; deleting it again must close the page
  // instead of failing.
  await act('Delete', 'Delete');
  await expect(page(app)).toHaveCount(0);
  // The original is deleted, so this one row is the copy. Two rows would mean that the repeated
  // request had copied twice.
  await expect(app.locator('page-custom-lists list-row', { hasText: 'Small but Mighty' })).toHaveCount(1);
});

test('a move from the wish list is done, whichever response is lost', async ({ app }) => {
  await openPage(app, 'CustomListDetailPage', { customList: { list_id: 0, is_wish_list: 1 }, username: 'demo' });
  const picker = app.locator('page-add-to-list');
  const target = picker.getByRole('button', { name: 'Worth the Detour' });
  await expect(rows(app)).toHaveCount(8);
  // Moving from the wish list takes two requests, one adding to the target and one deleting from
  // the wish list. Each round loses the response to one of them, and the rows still go from 8 to 7
  // to 6 without any alert.
  for (const [left, lost] of [
    [7, '**/additemenhanced/*'],
    [6, '**/wishlist/delete?*'],
  ] as const) {
    await button(rows(app).first(), 'more').click();
    await choose(app, 'Move to List');
    await loseResponse(app, lost);
    await target.click();
    await expect(picker).toHaveCount(0);
    await expect(rows(app)).toHaveCount(left);
    await expect(app.getByRole('alertdialog')).toHaveCount(0);
  }

  // Nor can the service be asked at once whether it has the beer.
  await button(rows(app).first(), 'more').click();
  await choose(app, 'Move to List');
  // Waiting for the target first keeps the abort below from hitting a request made while the
  // picker opens.
  await expect(target).toBeEnabled();
  await loseResponse(app, '**/additemenhanced/*');
  const lists = '**/custom_lists/userlists?*';
  // With the lists unreachable, the app cannot find out whether the lost request took effect. It
  // has to report the problem and keep the picker open for another try.
  await app.route(lists, route => route.abort());
  await target.click();
  await dismiss(app, 'issues connecting');
  // The lists must be reachable again before the second click, which then completes the move.
  await app.unroute(lists);
  await target.click();
  await expect(picker).toHaveCount(0);
  await expect(rows(app)).toHaveCount(5);
  await openList(app, 'Worth the Detour');
  // The target began with 8 items and three were moved, so 11 shows that no retry added a beer
  // twice.
  await expect(rows(app)).toHaveCount(11);
});

test('a new list is one, also when its name changes while responses are lost', async ({ app }) => {
  const form = app.locator('page-create-custom-list');
  await openPage(app, 'CustomListsPage', overview);
  await button(app.locator('page-custom-lists'), 'New').click();
  for (const [name, lost] of [
    ['Attic', '**/custom_lists/add?*'],
    ['Loft', '**/custom_lists/edit/*'],
  ] as const) {
    await form.getByLabel('Name (Required)').fill(name);
    // The first round creates the list but loses the response. The second has a new name and must
    // reach the edit request, not create a second list. That response is lost as well, and the
    // click after the loop completes it.
    await loseResponse(app, lost);
    await button(form, 'Create List').click();
    await dismiss(app, 'issues connecting');
  }
  await button(form, 'Create List').click();
  await expect(form).toHaveCount(0);
  const lists = app.locator('page-custom-lists list-row');
  // Six lists exist at the start, so seven means that the three clicks made one list, under its
  // last name.
  await expect(lists).toHaveCount(7);
  await expect(lists.filter({ hasText: /Loft/ })).toHaveCount(1);
});

test('what was chosen in the row of a list begins once the list is there', async ({ app }) => {
  await openPage(app, 'CustomListsPage', overview);
  // The list fails to load at first. The chosen action must outlast the error and open the search
  // by itself after "Try again?", without being chosen again.
  await refuse(app, '**/custom_lists/view/*', 1);
  await button(app.locator('page-custom-lists list-row', { hasText: 'Cellar' }), 'more').click();
  await choose(app, 'Add To List');
  await dismiss(app);
  await button(page(app), 'Try again?').click();
  await expect(app.locator('page-beer-search')).toBeVisible();
});

test('a wish list offers its owner more than others', async ({ app, secondUser }) => {
  // Both users open the wish list of "demo", so the differences below come from who is looking.
  const open = (who: Page) => openPage(who, 'CustomListDetailPage', { customList: { list_id: 0, is_wish_list: 1 }, username: 'demo' });
  await open(app);
  await expect(page(app).locator('ion-title')).toHaveText('Wish List');
  await remove(app, rows(app).filter({ hasText: 'Polite Thunder' }));
  await expect(rows(app).filter({ hasText: 'Polite Thunder' })).toHaveCount(0);
  await expect(page(app)).toContainText('7 Beers');

  await open(secondUser);
  // The second user gets the list from the server, so 7 also confirms that the owner's removal was
  // stored there.
  await expect(rows(secondUser)).toHaveCount(7);
  await expect(button(page(secondUser), 'list actions')).toHaveCount(0);
  await button(rows(secondUser).first(), 'more').click();
  // Compares the complete sheet, so that no action reserved for the owner can slip in.
  expect(await sheet(secondUser)).toEqual(['Find It', 'Cancel']);
});

test.describe('on a phone', () => {
  test.use({ device: 'android' });

  test('a private list is shared after a warning, with its link', async ({ app, phone }) => {
    await openPage(app, 'CustomListDetailPage', { customList: { list_id: 1035, is_wish_list: 0 } });
    await button(page(app), 'list actions').click();
    await choose(app, 'Share List');
    await expect(app.getByRole('alertdialog')).toContainText('This list is only viewable by you on Quorvel.');
    // Registered before the dialog is confirmed, because the confirmation sends the request.
    const request = app.waitForRequest('**/helpers/shorten?*');
    await confirm(app, 'OK');
    // The body is URL-encoded and has to be decoded before the link in it can be matched.
    expect(decodeURIComponent((await request).postData() ?? '')).toMatch(/\/user\/demo\/lists\/1035&listId=1035$/);
    await expect
      .poll(() => phone.asked('Share.share'))
      .toMatchObject([{ text: "See Robin's Cellar on Quorvel ", dialogTitle: 'Share This List' }]);
  });
});

test.describe('near the user', () => {
  // The browser needs both: the coordinates to report and the permission to hand them to the page.
  test.use({ geolocation: { latitude: 55.42, longitude: -1.6 }, permissions: ['geolocation'] });
  const nearby = (app: Page) => app.locator('page-custom-list-nearby');

  test('the beers of a list are found within the chosen distance', async ({ app }) => {
    const queries = queriesOf(app, '/custom_lists/nearby/1035');
    await openPage(app, 'CustomListNearbyPage', { listId: 1035 });
    await expect(nearby(app).locator('beer-item').first()).toContainText(/(Added on|Last Seen) \w+ \d+, \d{4} at .*\(.*mile/s);
    // The answer is held back until the new distance has been chosen, so the choice is made while
    // the service has not yet replied.
    const release = await hold(app, '**/custom_lists/nearby/1035?*');
    await applyFilter(nearby(app), 'Change Distance', '50 mi');
    release();
    // Values taken from a query are strings, hence '50' in quotes.
    await expect.poll(() => queries.at(-1)).toMatchObject({ radius: '50', sort: 'distance' });
    // In this list a beer leads to the venue that has it, not to the page of the beer.
    await nearby(app).locator('beer-item').first().click();
    await expect(app.locator('page-venue')).toBeVisible();
  });

  test.describe('with location switched off', () => {
    test.use({ settings: { locationAccepted: false } });
    test('the page says why it shows nothing', async ({ app }) => {
      await openPage(app, 'CustomListNearbyPage', { listId: 0 });
      await dismiss(app, 'You have disabled Quorvel from accessing your location.');
      // Nothing was searched without a location, so the page must not claim that nothing was
      // found, and offers another try instead.
      await expect(nearby(app)).not.toContainText("Couldn't find");
      await expect(button(nearby(app), 'Try again?')).toBeVisible();
    });
  });
});
