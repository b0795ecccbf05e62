/*
 * Leads groups of friends through creation, renaming, changes of members and deletion, starting
 * from the feed, from a group's own page or from a profile. A change is followed back to the feed,
 * whose friend count has to agree with the title of the group's page. Refused, lost and late
 * responses are set up before the tap that they concern. The locators are tied to a page or list,
 * because several pages of the stack can be in the document together.
 */
import type { Page } from '@playwright/test';
import { dismiss, expect, hold, loseResponse, openPage, openTab, refuse, test } from './app';
import { button } from './lists';

const listed = (page: Page, name: string) => page.locator('group-list button', { hasText: name });
const title = (page: Page) => page.locator('page-group-activity ion-title');
const more = (page: Page) => page.locator('page-group-activity ion-header').getByRole('button', { name: 'more' });
const members = (page: Page) => page.locator('page-group-edit user-row .s2');
const offered = (page: Page) => page.locator('page-group-add user-row');

async function openGroups(page: Page): Promise<void> {
  await openTab(page, 'Activity');
  await page.getByRole('tab', { name: 'Groups' }).click();
}

async function choose(page: Page, action: string): Promise<void> {
  await more(page).click();
  await button(page, action).click();
}

test("a group is created, renamed, changed and deleted, and the feed's list follows", async ({ app }) => {
  await openGroups(app);
  await button(app, 'New Group').click();
  await expect(button(app, 'Create Group')).toBeDisabled();
  await app.getByLabel('Group Name').fill('Darts & <b>');
  await button(app, 'Create Group').click();
  // A name alone is not enough: Done stays off while nobody has been added.
  await expect(button(app, 'Done')).toBeDisabled();

  const search = app.getByRole('searchbox', { name: 'Search your friends' });
  await search.fill('nora');
  await expect(offered(app)).toHaveCount(1);
  await button(app, 'Add norafalk').click();
  await search.fill('nobody');
  await expect(app.getByText('No friends found for nobody.')).toBeVisible();
  // A late response to an older text does not replace the full list.
  const release = await hold(app, '**/search/friends?q=joe*');
  await search.fill('joe');
  await search.fill('  ');
  const late = app.waitForResponse(/search\/friends\?q=joe/);
  release();
  // `finished` waits for the whole body, so the late response is complete before the rows are
  // counted.
  await (await late).finished();
  await button(app, 'Add miraholt').click();
  // 18 rows are the full list, with those already chosen included: norafalk keeps a row but no
  // longer has an Add button.
  await expect(offered(app)).toHaveCount(18);
  await expect(button(app, 'Add norafalk')).toHaveCount(0);

  await refuse(app, '**/activitylist/create?*', 1);
  await button(app, 'Done').click();
  await dismiss(app);
  const created = app.waitForRequest(/activitylist\/create/);
  await button(app, 'Done').dblclick();
  // `created` was set up before the double click, so it cannot miss the request. Decoded, the body
  // holds the name with its markup intact and one id for each of the two friends.
  expect([...new URLSearchParams((await created).postData()!).values()]).toEqual(['Darts & <b>', '7', '3']);
  await expect(app.locator('ion-modal')).toHaveCount(0);
  await expect(title(app)).toHaveText(/^Darts & <b>\s*2 Friends$/);
  await expect(app.locator('page-group-activity checkin-content').first()).toContainText(/Mira|Nora/);
  await button(app, 'Back').click();
  await listed(app, 'Darts').click();

  await choose(app, 'Edit Group Name');
  await app.getByRole('alertdialog').getByPlaceholder('Name').fill('Oche');
  await button(app, 'Save').click();
  await expect(title(app)).toContainText('Oche');
  await button(app, 'Back').click();
  await listed(app, 'Oche').click();

  await choose(app, 'Edit Group Members');
  await refuse(app, '**/activitylist/removefriend/**', 1);
  await button(app, 'Remove miraholt').click();
  await dismiss(app);
  // An array in `toHaveText` checks number and order as well, so the refused removal has left both
  // members.
  await expect(members(app)).toHaveText(['miraholt', 'norafalk']);
  await button(app, 'Remove miraholt').click();
  await button(app, 'Remove norafalk').click();
  await button(app, 'Add').click();
  await refuse(app, '**/activitylist/addfriend/**', 1);
  await button(app, 'Add joelindner').click();
  await dismiss(app);
  await button(app, 'Add joelindner').click();
  await button(app, 'Back').click();
  await expect(members(app)).toHaveText(['joelindner']);
  await button(app, 'Back').click();
  // The `$` makes the singular count: '1 Friends' would not match.
  await expect(title(app)).toHaveText(/^Oche\s*1 Friend$/);
  await button(app, 'Back').click();
  await expect(listed(app, 'Oche')).toHaveText(/1 Friend$/);

  await listed(app, 'Oche').click();
  await choose(app, 'Delete Group');
  await button(app, 'Delete').click();
  // Another group is awaited first to show that the list is on screen; otherwise a count of 0
  // could pass too early.
  await expect(listed(app, 'Quiz Team')).toBeVisible();
  await expect(listed(app, 'Oche')).toHaveCount(0);
});

test('a friend who is removed leaves the groups', async ({ app }) => {
  await openGroups(app);
  await listed(app, 'Quiz Team').click();
  await expect(title(app)).toHaveText(/3 Friends$/);
  await app.locator('page-group-activity checkin-author .name').first().click();
  await app.locator('page-profile').getByRole('button', { name: 'more options' }).click();
  await button(app, 'Remove Friend').click();
  await button(app.getByRole('alertdialog'), 'Delete').click();
  // Waits until the removal has gone through, so that the count behind this page does not depend
  // on how quickly Back is tapped.
  await expect(button(app, 'Send Friend Request')).toBeVisible();
  await button(app.locator('page-profile'), 'Back').click();
  await expect(title(app)).toHaveText(/2 Friends$/);
  await button(app, 'Back').click();
  await expect(listed(app, 'Quiz Team')).toHaveText(/2 Friends$/);
});

test('a group whose response was lost is not created again, but gets the friend chosen since', async ({ app }) => {
  await openGroups(app);
  await button(app, 'New Group').click();
  await app.getByLabel('Group Name').fill('Darts');
  await button(app, 'Create Group').click();
  await button(app, 'Add norafalk').click();
  await loseResponse(app, '**/activitylist/create?*');
  await button(app, 'Done').click();
  await dismiss(app, 'issues connecting');
  await button(app, 'Add miraholt').click();
  await button(app, 'Done').click();
  await expect(title(app)).toHaveText(/^Darts\s*2 Friends$/);
  await button(app, 'Back').click();
  // One pattern in the array demands exactly one group called Darts, so a second creation would
  // fail here.
  await expect(listed(app, 'Darts')).toHaveText([/2 Friends$/]);
});

test('a late response to a deletion closes its own page and no other', async ({ app }) => {
  await openGroups(app);
  await listed(app, 'Quiz Team').click();
  const release = await hold(app, '**/activitylist/delete/**');
  // The clicks below run inside the page and do not wait by themselves, and a disabled button
  // ignores them.
  await expect(more(app)).toBeEnabled();
  // Two taps before the first sheet is there open only one.
  await more(app).evaluate((element: HTMLElement) => [element.click(), element.click()]);
  await button(app, 'Delete Group').click();
  await button(app, 'Delete').click();
  // Another page covers the group before its deletion is answered, so the late response has to
  // take away a page that is no longer on top.
  await openPage(app, 'PromoDetailPage', { promoId: 1 });
  release();
  await expect(app.locator('page-group-activity')).toHaveCount(0);
  await expect(app.locator('page-promo-detail')).toBeVisible();
  await button(app, 'Back').click();
  await expect(listed(app, 'Harbour Wall')).toBeVisible();
  await expect(listed(app, 'Quiz Team')).toHaveCount(0);
});

test("from a profile a friend joins a group that they are not in, or a new one, and the feed's list follows", async ({ app }) => {
  const offer = (name: string) => app.locator('page-groups button', { hasText: name });
  const openPicker = async () => {
    await app.locator('page-profile ion-header').getByRole('button', { name: 'more' }).click();
    await button(app, 'Add to Group').click();
  };
  await openGroups(app);
  await expect(listed(app, 'Quiz Team')).toContainText('3 Friends');
  await openPage(app, 'ProfilePage', { username: 'miraholt' });

  await openPicker();
  // Mira is a member here already, so this group cannot be chosen, while Quiz Team grows from 3 to
  // 4.
  await expect(offer('Harbour Wall')).toBeDisabled();
  await offer('Quiz Team').click();
  await openPicker();
  await offer('New Group').click();
  const name = app.getByLabel('Group Name');
  await name.fill('Darts');
  await name.press('Enter');
  await expect(app.locator('ion-modal')).toHaveCount(0);

  await button(app, 'Back').click();
  await expect(listed(app, 'Quiz Team')).toContainText('4 Friends');
  await expect(listed(app, 'Darts')).toContainText('1 Friend');
});

test('a double tap removes one member, not the next one too', async ({ app }) => {
  await openPage(app, 'GroupEditPage', { group: { list_id: 1064, list_name: 'Harbour Wall' } });
  await expect(members(app)).toHaveCount(6);
  const removals: string[] = [];
  app.on('request', request => request.url().includes('/removefriend/') && removals.push(request.postData()!));
  // Measured once and tapped twice by coordinates, because a locator would look for miraholt
  // again. After the first tap another member's row may have moved to this place.
  const { x, y } = (await button(app, 'Remove miraholt').boundingBox())!;
  await app.touchscreen.tap(x + 9, y + 9);
  await app.touchscreen.tap(x + 9, y + 9);
  await button(app, 'Remove joelindner').click();
  // Six members less miraholt and joelindner leave four. Two recorded removals mean that the
  // second tap sent none.
  await expect(members(app)).toHaveCount(4);
  expect(removals).toHaveLength(2);
});
