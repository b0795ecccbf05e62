/*
 * Profiles, the user's own and those of others, are tested for staying true to the server while
 * check-ins, friendships, blocks and lists change. The same user can be open on several pages at
 * once, so the helpers look up the visible profile anew at each use, and many tests go back to a
 * covered page to see whether the change has reached it. Requests are refused or held to observe
 * the state in between, and the buttons must then neither claim a success nor allow a second
 * action.
 */
import type { Page } from '@playwright/test';
import { dismiss, earnNothing, expect, hold, openPage, openTab, publish, refresh, refuse, test } from './app';
import { button } from './lists';

test.use({ permissions: ['geolocation'], geolocation: { latitude: 55.42, longitude: -1.6 } });

/**
 * Covered pages and other tabs can keep their own `page-profile` in the document. The filter drops
 * the hidden ones and `last()` takes the topmost. Locators built on this are evaluated at each
 * use, so they follow the navigation.
 */
const profile = (page: Page) => page.locator('page-profile').filter({ visible: true }).last();
const head = (page: Page) => profile(page).locator('profile-head');
const total = (page: Page) => head(page).locator('.figure', { hasText: 'Total' }).locator('b');
const sheet = (page: Page) => page.locator('ion-action-sheet');
const answer = (page: Page, name: string) => button(page.getByRole('alertdialog'), name).click();
const checkins = (page: Page) => profile(page).locator('checkin-content');
/** Grows with each page that is loaded, although only the cards near the viewport exist. */
const feedHeight = (page: Page) =>
  profile(page)
    .locator('checkin-feed')
    .evaluate(feed => feed.clientHeight);

/**
 * The wait for the heading keeps the next steps from running before the profile's head shows this
 * user.
 */
async function visit(page: Page, username: string): Promise<void> {
  await openPage(page, 'ProfilePage', { username });
  await expect(head(page).getByRole('heading')).toHaveText(username);
}

async function choose(page: Page, option: string): Promise<void> {
  await button(profile(page), 'more options').click();
  await button(sheet(page), option).click();
}

/** Goes back from the pushed copy of the own profile to the tab's own. */
async function backToRoot(page: Page): Promise<void> {
  // The count covers the whole document, so this fits only tests in which no other tab holds a
  // profile. It also proves that the pushed page is gone before the next step looks for the
  // visible one.
  await button(profile(page), 'Back').click();
  await expect(page.locator('page-profile')).toHaveCount(1);
}

/** Fills in the check-in form and posts it. */
async function checkIn(page: Page): Promise<void> {
  // The form must already be open. `earnNothing` has to come before the post whose outcome it
  // concerns.
  await earnNothing(page);
  await page.locator('page-checkin').getByRole('textbox').fill('One for the journal.');
  await button(page.locator('page-checkin ion-footer'), 'Check-in').click();
  await expect(page.getByText(/^Success!/)).toBeVisible();
}

test('the own profile follows a check-in from posting to deletion, also when it is open twice', async ({ app }) => {
  await openTab(app, 'Profile');
  await expect(total(app)).toHaveText('66');
  await expect(button(profile(app), 'friends, 3 new')).toHaveText('3');
  const firstPage = await feedHeight(app);
  await profile(app).locator('qv-load-more').scrollIntoViewIfNeeded();
  // More than twice the height of the first page shows that further check-ins were loaded. The
  // same bound is used after posting, to show that the new check-in did not throw the loaded pages
  // away.
  await expect.poll(() => feedHeight(app)).toBeGreaterThan(2 * firstPage);

  await visit(app, 'demo');
  await expect(button(profile(app), 'Statistics')).toBeVisible();
  await expect(profile(app).locator('ion-header').getByRole('button')).toHaveCount(1); // only "Back"
  await checkins(app).first().scrollIntoViewIfNeeded();
  await button(checkins(app).first(), 'more').click();
  await button(sheet(app), 'Check-in').click();
  await checkIn(app);
  await openTab(app, 'Profile');
  await expect(total(app)).toHaveText('67');
  // This locator starts from the visible profile, so the same constant later finds the check-in in
  // the pushed copy as well as in the tab's own page.
  const added = checkins(app).filter({ hasText: 'One for the journal.' });
  await expect(added).toHaveCount(1);
  await backToRoot(app);
  await expect(total(app)).toHaveText('67');
  await expect(checkins(app).first()).toContainText('One for the journal.');
  await expect.poll(() => feedHeight(app)).toBeGreaterThan(2 * firstPage);

  await visit(app, 'demo');
  // Only cards near the viewport exist, so the card has to be brought into view before its button
  // can be used.
  await added.scrollIntoViewIfNeeded();
  await button(added, 'toast').click();
  await expect(added).toContainText('Robin Vale toasted this.');
  await backToRoot(app);
  await added.scrollIntoViewIfNeeded();
  await expect(added).toContainText('Robin Vale toasted this.');

  await visit(app, 'demo');
  await added.scrollIntoViewIfNeeded();
  await button(added, 'view details').click();
  await button(app, 'delete check-in').click();
  // With the reload of the user held back, the check-in must already disappear from the list. The
  // total is checked after the release: 66 at first, 67 with the new check-in, and 66 again.
  const release = await hold(app, '**/user/info/demo?*');
  await answer(app, 'Delete');
  await expect(app.locator('page-checkin-detail')).toHaveCount(0);
  await expect(added).toHaveCount(0);
  release();
  await expect(total(app)).toHaveText('66');
  await backToRoot(app);
  await expect(added).toHaveCount(0);
  await expect(total(app)).toHaveText('66');
});

test('the own lists and events follow changes that are made elsewhere', async ({ app }) => {
  await openTab(app, 'Profile');
  const lists = profile(app).locator('.list-tile');
  await expect(lists).toHaveCount(5);
  await expect(profile(app).locator('event-card')).toHaveCount(3);
  // One list with one item and one label takes the place of the five. The text must then use the
  // singular, "1 Item", and the tile must still have four label places although only one picture
  // is given.
  const short = { list_id: 7, list_name: 'Short', total_item_count: 1, list_image: { items: [{ beer_label: 'assets/icons/badge.svg' }] } };
  await app.route('**/custom_lists/userlists?*', route => route.fulfill({ json: { meta: {}, response: { items: [short] } } }));
  await publish(app, 'customlist:update');
  // The two messages concern different parts of the page: the first makes the lists load again,
  // the second takes the event cards from three to two.
  await publish(app, 'profile:removeEvent');
  await expect(lists).toHaveText([/Short\s*1 Item(?!s)/]);
  await expect(lists.locator('.labels > *')).toHaveCount(4);
  await expect(profile(app).locator('event-card')).toHaveCount(2);
});

test('a friendship is requested, withdrawn, accepted and ended, and a step that fails changes nothing', async ({ app }) => {
  await visit(app, 'wrenatkins');
  for (const [address, step, next] of [
    ['**/friend/request/*', 'Send Friend Request', 'Delete Friend Request'],
    ['**/friend/removerequest/*', 'Delete Friend Request', 'Send Friend Request'],
  ]) {
    // The first attempt fails. While it is held, the button already bears the next label but is
    // disabled. After the failure the old label must be back, since the second attempt clicks it.
    await refuse(app, address, 1);
    const release = await hold(app, address);
    await button(head(app), step).click();
    await expect(button(head(app), next)).toBeDisabled();
    release();
    await dismiss(app);
    await button(head(app), step).click();
    await expect(button(head(app), next)).toBeEnabled();
    // Opening the profile again shows that the step was stored by the server and not just drawn on
    // the page. The second row of the table starts from the state that the first one leaves.
    await visit(app, 'wrenatkins');
    await expect(button(head(app), next)).toBeEnabled();
  }

  await visit(app, 'kofimensah');
  await button(head(app), 'Accept Friend Request').click();
  await expect(button(head(app), 'Turn On Notifications')).toBeVisible();

  // An existing group goes into the path, which leaves the body as `users_id[]=26`. A new group is
  // named in the body instead, which gives `list_name=Tuesdays&users_id[]=26`.
  for (const [choice, path, field] of [
    [{ list_id: 1065 }, 'addfriend/1065', ''],
    [{ list_name: 'Tuesdays', target_id: 26 }, 'create', 'list_name=Tuesdays&'],
  ] as const) {
    await choose(app, 'Add to Group');
    const request = app.waitForRequest(`**/activitylist/${path}?*`);
    await expect(app.locator('ion-modal ion-title')).toBeVisible();
    // The test closes the modal itself with the chosen value, so only the profile's handling of
    // the result is tested here, not the choice inside the modal. The value is passed as an
    // argument because the function runs in the page and cannot see the test's variables.
    await app.locator('ion-modal').evaluate((modal: HTMLIonModalElement, choice) => modal.dismiss(choice, 'done'), choice);
    expect((await request).postData()).toBe(`${field}users_id[]=26`);
    // The message of the first round may still be on screen, hence `last()`.
    await expect(app.getByText('This user was added to your group!').last()).toBeVisible();
  }

  // An empty body counts as a failure even though the status is 200. The route serves one request,
  // so the second attempt reaches the server.
  await app.route('**/friend/remove/*', route => route.fulfill({ body: '' }), { times: 1 });
  await choose(app, 'Remove Friend');
  await answer(app, 'Delete');
  await dismiss(app, 'Could not remove friend.');
  await choose(app, 'Remove Friend');
  await answer(app, 'Delete');
  await expect(button(head(app), 'Send Friend Request')).toBeVisible();
});

test.describe('on a phone', () => {
  test.use({ device: 'android' });

  test("a friend's alerts are changed, and their links open", async ({ app, phone }) => {
    await visit(app, 'miraholt');
    await refuse(app, '**/user/subscribe/*', 1);
    await button(head(app), 'Notifications On').click();
    await button(sheet(app), 'Nearby').click();
    await dismiss(app);
    await button(head(app), 'Notifications On').click();
    // The refused change to "Nearby" must leave "All" as the current choice.
    await expect(sheet(app).locator('[aria-current]')).toHaveText('All');
    await button(sheet(app), 'None').click();
    await expect(button(head(app), 'Turn On Notifications')).toBeVisible();

    await button(head(app), 'Twitter').click();
    await choose(app, 'Report User');
    // The whole list is compared, so each link must have been opened exactly once and in this
    // order.
    await expect
      .poll(() => phone.asked('InAppBrowser.openInExternalBrowser'))
      .toEqual([{ url: 'https://twitter.com/miraholt' }, { url: 'https://quorvel.example/report/user?username=miraholt' }]);
    // "Report User" leaves the sheet open, so it has to be closed separately.
    await button(sheet(app), 'Cancel').click();
    await expect(sheet(app)).toHaveCount(0);
  });
});

test('a block is offered only as the server has it, even when a response was lost', async ({ app }) => {
  await openTab(app, 'Profile');
  const friends = app.locator('profile-menu').getByRole('button', { name: 'Friends' });
  await expect(friends).toContainText('18');
  // The other user is visited in a different tab, so that the own profile stays open in its tab
  // and its number of friends can be seen to drop from 18 to 17.
  await openTab(app, 'Discover');
  await visit(app, 'miraholt');
  await choose(app, 'Block User');
  await answer(app, 'OK');
  await expect(total(app)).toHaveText('•');
  await expect(checkins(app)).toHaveCount(0);
  await openTab(app, 'Profile');
  await expect(friends).toContainText('17');
  await openTab(app, 'Discover');

  // The server lifts the block, but the app hears of a failure and cannot reload either.
  await app.route('**/account/block?*', route => route.fetch().then(() => route.fulfill({ status: 502, body: '' })), { times: 1 });
  await refuse(app, '**/user/info/miraholt?*', 2);
  await button(head(app), 'Un-Block User').click();
  await answer(app, 'OK');
  await dismiss(app, 'Could not perform this action');
  await expect(button(profile(app), 'Try again?')).toBeVisible();
  await expect(button(head(app), 'Un-Block User')).toBeDisabled();
  await button(profile(app), 'more options').click();
  // As long as it is unknown whether the block still stands, the sheet offers neither blocking nor
  // unblocking.
  await expect(sheet(app).getByRole('button')).toHaveText(['Report User', 'Cancel']);
  await button(sheet(app), 'Cancel').click();

  // "Try again?" is not pressed. The sheet is merely opened a second time, and by then the profile
  // must know from the server that the block is gone.
  await button(profile(app), 'more options').click();
  await expect(sheet(app).getByRole('button')).toHaveText(['Block User', 'Report User', 'Cancel']);
  await button(sheet(app), 'Cancel').click();
  await expect(button(head(app), 'Send Friend Request')).toBeVisible();
});

test('lifting a block reaches the covered pages, whose buttons would block again', async ({ app }) => {
  await visit(app, 'rexbarlow');
  await openPage(app, 'UserBlockPage');
  // This opens the profile a second time above the list of blocked users, which itself lies above
  // the first profile. Both covered pages are checked on the way back.
  await app.getByText('Blocked On:').click();
  // Both clicks happen within one call in the page, before a dialog could cover the button. One
  // answer must be enough, so the second click may not leave another dialog behind.
  await button(head(app), 'Un-Block User').evaluate((tapped: HTMLElement) => [1, 2].forEach(() => tapped.click()));
  await answer(app, 'OK');
  await expect(button(head(app), 'Send Friend Request')).toBeVisible();
  await expect(app.getByRole('alertdialog')).toHaveCount(0);
  await button(profile(app), 'Back').click();
  await expect(app.getByText('You have not blocked any users.')).toBeVisible();
  await button(app.locator('page-user-block'), 'Back').click();
  await expect(button(head(app), 'Send Friend Request')).toBeVisible();
});

test('a refresh during a friend request does not undo it on screen', async ({ app }) => {
  await visit(app, 'wrenatkins');
  const release = await hold(app, '**/friend/request/*');
  await button(head(app), 'Send Friend Request').click();
  // The refresh arrives while the request is still under way. The label is the old one again, but
  // the button must stay disabled, and the answer to the request then decides the label.
  await refresh(profile(app));
  await expect(button(head(app), 'Send Friend Request')).toBeDisabled();
  release();
  await expect(button(head(app), 'Delete Friend Request')).toBeEnabled();
});

test('a profile shows as much as its owner allows', async ({ app }) => {
  // `isOpen` and `isLocked` are not opposites: the first user's details are hidden without a
  // notice that the account is private. An empty `offers` means that the head shows no button at
  // all.
  const cases = [
    { username: 'ivyrennick', offers: ['Send Friend Request'], isOpen: false, isLocked: false },
    { username: 'veraquist', offers: [], isOpen: false, isLocked: true },
    { username: 'benhalloran', offers: ['Turn On Notifications'], isOpen: true, isLocked: false },
    { username: 'oscarlund', offers: ['Confirm Friend Request'], isOpen: true, isLocked: false },
  ];
  for (const { username, offers, isOpen, isLocked } of cases) {
    await visit(app, username);
    await expect(head(app).locator('.btn')).toHaveText(offers);
    await expect(total(app)).toHaveText(isOpen ? /^\d+$/ : '•');
    // `Number` turns the flag into the expected count, 1 for an open profile and 0 for a closed
    // one.
    await expect(head(app).getByText(/^Joined/)).toHaveCount(Number(isOpen));
    await expect(profile(app).locator('profile-menu .name')).toHaveText(isOpen ? ['Beers', 'Venues', 'Friends'] : []);
    await expect(profile(app).locator('.msg')).toHaveText(isLocked ? ["This user's account is private."] : []);
    await expect(button(profile(app), 'Friends in Common')).toBeVisible();
  }
});

test('a newcomer is led to the beer search, and back to a profile with the first check-in', async ({ newcomer }) => {
  const search = newcomer.locator('page-discover').filter({ visible: true });
  await openTab(newcomer, 'Profile');
  await expect(profile(newcomer)).toContainText('You do not have any activity yet!');
  await button(profile(newcomer), 'Search').click();
  await expect(search.getByRole('searchbox')).toBeFocused();
  // The search was reached from the profile, so cancelling it must lead back there.
  await button(search, 'Cancel search').click();
  await expect(button(profile(newcomer), 'settings')).toBeVisible();

  await button(profile(newcomer), 'Check-In').click();
  await search.getByRole('searchbox').fill('pale');
  await newcomer.keyboard.press('Enter');
  await button(search.locator('beer-item').first(), 'more').click();
  await newcomer.getByRole('button', { name: 'full Checkin' }).click();
  await checkIn(newcomer);
  await openTab(newcomer, 'Profile');
  await openTab(newcomer, 'Profile');
  await expect(total(newcomer)).toHaveText('1');
  await expect(checkins(newcomer)).toContainText('One for the journal.');
  await expect(profile(newcomer)).not.toContainText('You do not have any activity yet!');
});

test.describe('behind UTC', () => {
  test.use({ timezoneId: 'America/New_York' });

  test('a failed load keeps what is known of the user and claims nothing', async ({ app }) => {
    await app.route('**/user/info?compact=enhanced*', async route => {
      const reply = await (await route.fetch()).json();
      // Half past midnight in UTC is 19:30 on February 28 in New York. The page must still show
      // March 1, so the date may not be converted to the local time zone.
      reply.response.user.date_joined = 'Wed, 01 Mar 2023 00:30:00 +0000';
      await route.fulfill({ json: reply });
    });
    await refuse(app, '**/user/info?compact=enhanced*', 1);
    await openTab(app, 'Profile');
    await dismiss(app);
    await expect(total(app)).toHaveText('66');
    await expect(button(profile(app), 'settings')).toBeVisible();
    // After a failed load, nothing is known about activity, ratings or items, so the texts for
    // empty lists would be false.
    await expect(profile(app)).not.toContainText(/any activity|0 ratings|any items/);

    await button(profile(app), 'Try again?').click();
    await expect(head(app)).toContainText('Joined Mar 1, 2023');
    // The card has to exist but may lie below the visible part of the page, so visibility is not
    // required.
    await expect(checkins(app).first()).toBeAttached();

    await refuse(app, '**/user/info/joelindner?*', 1);
    await openPage(app, 'ProfilePage', { username: 'joelindner' });
    await dismiss(app);
    // Nothing of this user was loaded, so the title falls back on the name with which the page was
    // opened.
    await expect(profile(app).locator('ion-title')).toHaveText('joelindner');
  });
});
