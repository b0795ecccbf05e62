/*
 * Follows beers on a user's lists through adding, editing, moving, checking in and removing, and
 * compares the screen with what the service has kept. `addSelectedBeer` leads to the list picker,
 * the picker to the editor, and a successful `save` of a new entry closes both. `entriesOf` goes
 * round the app and reads the service with demo's token, so a test can tell a saved change from
 * one that is merely shown. The failure tests repeat a step after a refused or lost reply and
 * expect no duplicates.
 */
import type { Page } from '@playwright/test';
import { dismiss, expect, loseResponse, openBeerSheet, openPage, openTab, publish, refuse, test, tokenOf } from './app';

const picker = (app: Page) => app.locator('page-add-to-list');
const editor = (app: Page) => app.locator('list-item-editor');
const view = (app: Page) => app.locator('list-item-view');
const save = (app: Page) => editor(app).getByRole('button', { name: 'Save' }).first().click();
const detail = (app: Page, name: string) => view(app).locator('.row', { hasText: name }).locator('.value');

/** What the service keeps of the beers on one of demo's lists, or of one of them. */
async function entriesOf(app: Page, list: string, beer = '') {
  const params = await tokenOf(app, 'demo');
  const get = async (path: string) => (await (await app.request.get(`/v4/custom_lists/${path}`, { params })).json()).response;
  // The list is looked up by name in a reply requested without an offset. A name that is not in it
  // makes the destructuring throw, so a missing list fails here rather than passing for an empty
  // one.
  const { list_id } = (await get('userlists')).items.find(({ list_name }: { list_name: string }) => list_name === list);
  return (await get(`view/${list_id}`)).items.filter((item: { beer: { beer_name: string } }) => item.beer.beer_name.startsWith(beer));
}

async function addSelectedBeer(app: Page): Promise<void> {
  await openBeerSheet(app);
  await app.locator('page-quick-check-in').getByRole('button', { name: 'add to list' }).click();
}

// The zones lie on either side of UTC, so a purchase date that passed through a UTC time could
// slip by a day. Midnight of Dec 21 in Auckland is 11:00 on Dec 20 in UTC, and midnight UTC of Dec
// 21 is 16:00 on Dec 20 in Los Angeles.
for (const timezoneId of ['Pacific/Auckland', 'America/Los_Angeles']) {
  test.describe(`in ${timezoneId}`, () => {
    test.use({ timezoneId });

    test('a bottle is laid down, looked after, wished for again and drunk', async ({ app }) => {
      await addSelectedBeer(app);
      await picker(app).getByRole('button', { name: 'New List' }).click();
      const form = app.locator('page-create-custom-list');
      await form.getByLabel('Name (Required)').fill('Winter');
      await form.getByRole('button', { name: 'Create List' }).click();
      await picker(app).getByRole('button', { name: 'Winter' }).click();

      // The quantity starts at 1, so two taps make the 3 expected later.
      await editor(app).getByRole('button', { name: 'one more' }).click();
      await editor(app).getByRole('button', { name: 'one more' }).click();
      await editor(app).getByRole('button', { name: 'Purchase Price Select' }).click();
      await app.getByLabel('Price', { exact: true }).fill('8.5');
      await app.keyboard.press('Enter');
      await editor(app)
        .getByLabel(/^Purchase Date/)
        .fill('2026-12-21');
      // The angle brackets must come back as written and not be taken for markup.
      await editor(app).getByLabel('Notes').fill('One for New Year.\nHide <two> from Tomas.');
      await save(app);
      await expect(app.getByText('Item has been added to your list!')).toBeVisible();
      await expect(picker(app)).toHaveCount(0);

      await openTab(app, 'Profile');
      await app.locator('profile-lists').getByRole('button', { name: 'Lists', exact: true }).click();
      await app.locator('page-custom-lists').getByText('Winter').click();
      await app.locator('page-custom-list-detail list-item-row').click();
      const expectDetails = async (quantity: string, date: string) => {
        await expect(detail(app, 'Quantity')).toHaveText(quantity);
        await expect(detail(app, 'Purchase Date')).toHaveText(date);
        await expect(detail(app, 'Purchase Price')).toHaveText('8.50');
        await expect(view(app).getByText('Hide <two> from Tomas.')).toBeVisible();
      };
      await expectDetails('3', 'Dec 21, 2026');

      const edit = () => view(app).getByRole('button', { name: 'Edit' }).click();
      await edit();
      // Quantity, notes and date are changed and then cancelled; the view must show the former
      // details, untouched by the edits.
      await editor(app).getByRole('button', { name: 'one less' }).click();
      await editor(app).getByLabel('Notes').fill('Gone.');
      await editor(app).getByRole('button', { name: 'Clear Purchase Date' }).click();
      await editor(app).getByRole('button', { name: 'Cancel' }).click();
      await expectDetails('3', 'Dec 21, 2026');
      await edit();
      await editor(app).getByRole('button', { name: 'one less' }).click();
      await editor(app)
        .getByLabel(/^Purchase Date/)
        .fill('2026-12-31');
      await save(app);
      await expectDetails('2', 'Dec 31, 2026');
      // `toMatchObject` also compares the length of an array, so this asserts a single entry. 3
      // less 1 is 2, and the price typed as 8.5 is kept as 8.50.
      expect(await entriesOf(app, 'Winter')).toMatchObject([{ quantity: 2, purchase_date_iso: '2026-12-31', purchase_price: '8.50' }]);

      await view(app).getByRole('button', { name: 'more' }).click();
      await app.locator('ion-action-sheet').getByRole('button', { name: 'Move to List' }).click();
      await picker(app).getByRole('button', { name: 'Wish List' }).click();
      await app.getByRole('alertdialog').getByRole('button', { name: 'Move' }).click();
      const wishes = app.locator('page-custom-list-detail', { hasText: 'Wish List' });
      const wish = wishes.locator('list-item-row', { hasText: 'Fog Signal' });
      await expect(wish).toBeVisible();
      expect(await entriesOf(app, 'Winter')).toEqual([]);

      await openPage(app, 'BeerPage', { beer: (await entriesOf(app, 'Bring to the Quiz', 'Fog Signal'))[0].beer });
      await app.locator('page-beer').getByRole('button', { name: 'Check-in', exact: true }).first().click();
      await app.locator('page-checkin ion-footer').getByRole('button', { name: 'Check-in', exact: true }).click();
      const card = app.locator('list-removal-card');
      await expect(card).toContainText('Wish List (1)');
      await card.getByRole('button', { name: 'remove fewer from Bring to the Quiz' }).click();
      await card.getByRole('button', { name: 'Confirm' }).click();
      await expect(card).toHaveCount(0);
      await openTab(app, 'Profile');
      await app.locator('page-beer').getByRole('button', { name: 'Back' }).click();
      // The Wish List page was open before the check-in and is not opened anew, so it has to drop
      // the row by itself.
      await expect(wish).toHaveCount(0);
      expect((await entriesOf(app, 'Bring to the Quiz', 'Fog Signal'))[0].quantity).toBe(4);
    });
  });
}

test('a failed save keeps what was entered, and the next one does not add the beer twice', async ({ app }) => {
  await addSelectedBeer(app);
  await picker(app).getByRole('button', { name: 'Small but Mighty' }).click();
  await editor(app).getByLabel('Notes').fill('Lunch.');
  // The refusal meets `upsertitem` and not `additemenhanced`, the request that adds a beer, so the
  // beer may already be on the list when the second save goes out.
  await refuse(app, '**/upsertitem/*', 1);
  await save(app);
  await dismiss(app);
  await expect(editor(app).getByLabel('Notes')).toHaveValue('Lunch.');
  await editor(app).getByRole('button', { name: 'Back' }).click();
  await app.getByRole('alertdialog').getByRole('button', { name: 'Cancel' }).click();
  await save(app);
  await expect(picker(app)).toHaveCount(0);
  expect(await entriesOf(app, 'Small but Mighty', 'Fog Signal')).toMatchObject([{ notes: 'Lunch.' }]);
});

// With no status the app loses the reply altogether, with 504 it gets one from a gateway. The
// message differs, but the outcome has to be the same.
for (const { loss, status, told } of [
  { loss: 'a lost response', status: undefined, told: 'issues connecting' },
  { loss: 'a gateway that answers for the service', status: 504, told: 'Something has gone wrong' },
] as const)
  test(`${loss} neither doubles a list or a beer nor keeps the details from being saved`, async ({ app }) => {
    const params = await tokenOf(app, 'demo');
    // Twenty-five lists come before the new one, so the service has it on a later page, and a look
    // at the first page alone would miss it.
    for (let number = 1; number <= 25; number++)
      await app.request.post('/v4/custom_lists/add', { params, form: { list_name: `Box ${number}`, is_public: 1 } });
    await addSelectedBeer(app);
    await picker(app).getByRole('button', { name: 'New List' }).click();
    const form = app.locator('page-create-custom-list');
    await form.getByLabel('Name (Required)').fill('Winter');
    // The service may have made the list although the app hears of a failure, so the second tap
    // must end with that list instead of another one.
    await loseResponse(app, '**/custom_lists/add?*', status);
    await form.getByRole('button', { name: 'Create List' }).click();
    await dismiss(app, told);
    await form.getByRole('button', { name: 'Create List' }).click();
    await expect(form).toHaveCount(0);
    // The new list stands first, though the service has it on a later page.
    await expect(picker(app).locator('.row .name').first()).toHaveText('Winter');
    await picker(app).getByRole('button', { name: 'Winter' }).click();
    await editor(app).getByLabel('Notes').fill('Lunch.');
    await loseResponse(app, '**/additemenhanced/*', status);
    await save(app);
    await dismiss(app, told);
    await save(app);
    await expect(picker(app)).toHaveCount(0);
    const reply = await app.request.get('/v4/custom_lists/userlists', { params: { ...params, offset: 25 } });
    // `entriesOf` asks without an offset and would not find Winter, so the later page is read here
    // by hand. One list with one item shows that neither was doubled.
    const winters = (await reply.json()).response.items.filter((list: { list_name: string }) => list.list_name === 'Winter');
    expect(winters).toMatchObject([{ total_item_count: 1 }]);
    const [{ list_id }] = winters;
    // In this block `view` is a reply and hides the locator helper of the same name.
    const view = await app.request.get(`/v4/custom_lists/view/${list_id}`, { params });
    expect((await view.json()).response.items).toMatchObject([{ notes: 'Lunch.' }]);
  });

test('details are asked for before they are lost, also while a page covers them, and a price that is no number is told', async ({
  app,
}) => {
  await addSelectedBeer(app);
  await picker(app).getByRole('button', { name: 'Small but Mighty' }).click();
  await editor(app).getByLabel('Notes').fill('Lunch.');
  await editor(app).getByRole('button', { name: 'Purchase Price Select' }).click();
  const price = app.getByLabel('Price', { exact: true });
  await price.fill('about ten');
  // Leaving with text typed in raises the question. After Cancel the text is still there, and
  // Enter has it turned down as no amount.
  await app.keyboard.press('Escape');
  await app.getByRole('alertdialog', { name: 'Discard Edits' }).getByRole('button', { name: 'Cancel' }).click();
  await price.press('Enter');
  await expect(price).toHaveAccessibleDescription(/Please enter an amount/);
  // Here the point groups thousands and the comma starts the cents, so 1.250,50 is kept as
  // 1250.50.
  await price.fill('€1.250,50');
  await price.press('Enter');
  await expect(editor(app).getByLabel('Notes')).toHaveValue('Lunch.');
  await save(app);
  await expect(picker(app)).toHaveCount(0);
  expect(await entriesOf(app, 'Small but Mighty', 'Fog Signal')).toMatchObject([{ notes: 'Lunch.', purchase_price: '1250.50' }]);
});

test("an item's page stays when the item cannot be read again, and leaves when it is off its list", async ({ app }) => {
  const [item] = await entriesOf(app, 'Cellar');
  await openPage(app, 'CustomListEditItemPage', { item, authUser: true });
  await view(app).getByRole('button', { name: 'Edit' }).click();
  await editor(app).getByLabel('Notes').fill('Behind the door.');
  await refuse(app, '**/viewitemenhanced/*', 1);
  const failed = app.waitForResponse('**/viewitemenhanced/*');
  await save(app);
  await failed;
  await expect(editor(app)).toHaveCount(0);
  await view(app).getByRole('button', { name: 'Edit' }).click();
  // The save went through and just the reading after it failed, so the page must hold the new
  // notes without a fresh copy from the server.
  await expect(editor(app).getByLabel('Notes')).toHaveValue('Behind the door.');
  await editor(app).getByRole('button', { name: 'Cancel' }).click();

  const { item_id, item_type, list_meta } = item;
  const params = await tokenOf(app, 'demo');
  // The item is removed without the app taking part; the event published next is what makes the
  // page look again and close.
  await app.request.post(`/v4/custom_lists/removeitemenhanced/${list_meta.list_id}`, { params, form: { item_id, item_type } });
  await publish(app, 'customlist:newbeer');
  await expect(view(app)).toHaveCount(0);
});

test('a beer stays on its list when it cannot be added to the other, and the user hears when it is on both', async ({ app }) => {
  // An entry with notes is needed, because they are compared after the failed move and looked for
  // on the page at the end.
  const item = (await entriesOf(app, 'Cellar')).find(({ notes }: { notes: string }) => notes);
  const move = async () => {
    await view(app).getByRole('button', { name: 'more' }).click();
    await app.locator('ion-action-sheet').getByRole('button', { name: 'Move to List' }).click();
  };
  const toWishList = async () => {
    await picker(app).getByRole('button', { name: 'Wish List' }).click();
    await app.getByRole('alertdialog').getByRole('button', { name: 'Move' }).click();
  };
  await openPage(app, 'CustomListEditItemPage', { item, authUser: true });
  // Two refusals serve two attempts. The first attempt fails at adding, so the old entry must be
  // untouched, down to its `list_item_id`. The second gets past adding and fails at removing,
  // which leaves the beer on both lists.
  await refuse(app, '**/wishlist/add?*', 1);
  await refuse(app, '**/removeitemenhanced/*', 1);
  await move();
  await expect(picker(app).getByRole('button', { name: 'Cellar' })).toBeDisabled();
  await toWishList();
  await dismiss(app);
  expect(await entriesOf(app, 'Cellar')).toContainEqual(expect.objectContaining({ list_item_id: item.list_item_id, notes: item.notes }));
  await toWishList();
  await dismiss(app, 'could not be removed from its former list');
  await expect(view(app).getByText(item.notes)).toBeVisible();
});

test.describe('on a phone', () => {
  test.use({ device: 'ios', settings: { photo_editor: false } });

  test('a photo waits for its item, then changes at once, and a price is typed from its cents', async ({ app, phone }) => {
    const addPhoto = async () => {
      await editor(app).getByRole('button', { name: 'ADD PHOTO' }).click();
      await app.getByRole('button', { name: 'Photo Gallery' }).click();
    };
    const photo = app.getByAltText('Photo for Custom Item');
    await addSelectedBeer(app);
    await picker(app).getByRole('button', { name: 'Small but Mighty' }).click();
    await addPhoto();
    await expect(photo).toBeVisible();
    await editor(app).getByRole('button', { name: 'Purchase Price Select' }).click();
    const price = app.getByLabel('Price', { exact: true });
    // A dispatched paste event inserts nothing by itself, so what the field holds afterwards was
    // put there by the app's own handler. `cancelable` lets a handler prevent the default.
    const paste = (text: string) =>
      price.evaluate((field, text) => {
        const clipboardData = new DataTransfer();
        clipboardData.setData('text', text);
        field.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }));
      }, text);
    await paste('12.50 €');
    await expect(price).toHaveValue('12.50');
    await paste('cheap');
    await expect(price).toHaveAccessibleDescription(/Please enter an amount/);
    await price.clear();
    // Digits fill the amount from the right, so 499 typed without a point reads 4.99.
    await price.pressSequentially('499');
    await expect(price).toHaveValue('4.99');
    await app.keyboard.press('Enter');
    await save(app);
    await expect(picker(app)).toHaveCount(0);
    const [item] = await entriesOf(app, 'Small but Mighty', 'Fog Signal');
    // The photo was chosen before the beer was on the list; a URL in the entry shows that it was
    // uploaded once the item existed.
    expect(item).toMatchObject({ purchase_price: '4.99', photo: expect.stringMatching(/^http/) });

    await openPage(app, 'CustomListEditItemPage', { item, authUser: true });
    await view(app).getByRole('button', { name: 'Edit' }).click();
    await editor(app).getByRole('button', { name: 'REMOVE PHOTO' }).click();
    await app.getByRole('alertdialog').getByRole('button', { name: 'Remove' }).click();
    await refuse(app, '**/addphoto/*', 1);
    await addPhoto();
    await dismiss(app, 'Unable to upload your photo.');
    await expect(photo).toHaveCount(0);
    await addPhoto();
    await expect(app.getByText('Your photo has been uploaded.')).toBeVisible();
    // Cancel drops edits to the fields, but a photo of an existing item is stored as soon as it is
    // chosen and therefore survives.
    await editor(app).getByRole('button', { name: 'Cancel' }).click();
    await expect(view(app).getByAltText('Photo for Custom Item')).toBeVisible();
    // No file of a chosen photo may be left on the phone, neither from the failed upload nor from
    // those that succeeded.
    await expect.poll(() => Object.keys(phone.state.files)).toEqual([]);
  });
});
