/*
 * Plays friendships through the app's pages: requests that are sent, answered, refused or lost,
 * friends who are removed and paged, networks linked on a phone, alerts and blocks. Rows are found
 * by their text, and dialogs are answered through one helper that waits until they are gone.
 * Failures and late responses are arranged before the tap that they concern; the checks then
 * compare lists, the dot on the Profile tab and the requests that left the page. Counts build on
 * one another within a test, so moving a step changes the numbers after it.
 */
import type { Page } from '@playwright/test';
import { dismiss, expect, hold, loseResponse, openPage, openTab, refuse, test, tokenOf, waitForQuiet } from './app';

const demo = { uid: 1, user_name: 'demo' };
/**
 * Pages further down the stack can stay in the document, so `:visible` keeps their rows out. The
 * text may match any part of a row: 'Kofi Mensah' and 'kofimensah' find the same one.
 */
const row = (page: Page, name: string) => page.locator('user-row:visible', { hasText: name });
const press = (page: Page, name: string, button: string) => row(page, name).getByRole('button', { name: button }).click();
/**
 * The find page can lie over the friends page with a search box of its own, and the last match is
 * then the upper one. `fill` replaces the old text in one go, so '' clears the box.
 */
const search = (page: Page, text: string) => page.locator('page-friends, page-friends-find').last().getByRole('searchbox').fill(text);
const openOwnFriends = (page: Page) => openPage(page, 'FriendsPage', { user: demo, isAuthedProfile: true });

/**
 * Any part of the question is enough to find the alert, but the button's name must match exactly.
 * Two such alerts at once make the click fail, so this also shows that a double tap opened one.
 * The final wait keeps the next tap from landing on a dialog that is still closing.
 */
async function confirm(page: Page, question: string, button: string): Promise<void> {
  const alert = page.getByRole('alertdialog').filter({ hasText: question });
  await alert.getByRole('button', { name: button, exact: true }).click();
  await expect(alert).toHaveCount(0);
}

/** The steps of a friendship that the app has sent, as "accept/26". */
function watchSteps(page: Page): string[] {
  // Handed out while still empty and filled as requests leave, so the call belongs before the
  // first tap that matters. Refused requests are listed too.
  const steps: string[] = [];
  // The match starts after the friend path and stops at the query: `/v4/friend/accept/26?a=b`
  // gives 'accept/26'. For other addresses `exec` returns null, and the empty array adds nothing.
  page.on('request', request => steps.push(...(/(?<=\/v4\/friend\/)[^?]+/.exec(request.url()) ?? [])));
  return steps;
}

test('a friend request is sent once, whatever fails and however often it is tapped', async ({ newcomer: page }) => {
  const steps = watchSteps(page);
  await openTab(page, 'Activity');
  await page.getByRole('button', { name: 'Add Friends' }).click();
  await search(page, 'robin');
  await refuse(page, '**/friend/request/*', 1);
  await press(page, 'Robin Vale', 'Add friend');
  await dismiss(page);
  await row(page, 'Robin Vale').getByRole('button', { name: 'Add friend' }).dblclick();
  await expect(row(page, 'Robin Vale').getByLabel('Pending')).toBeVisible();
  await waitForQuiet(page);

  // A hit does not know of the open request: the lookup finds it, and no second one is sent.
  await search(page, '');
  await search(page, 'vale');
  await press(page, 'Robin Vale', 'Add friend');
  await dismiss(page, "You have already requested to be this user's friend.");
  // One entry is the refused try and one the double click; the tap after the second search adds
  // none.
  expect(steps).toEqual(['request/1', 'request/1']);
  const cancel = page.getByRole('button', { name: 'Cancel', exact: true });
  // The locator is looked up anew for each click: the first Cancel ends the search and brings the
  // networks back, the second closes the modal.
  await cancel.click();
  await expect(page.getByText('Scan Networks')).toBeVisible();
  await cancel.click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
});

test('demo answers every request, and the dot goes with the last', async ({ app: page }) => {
  // Sent from outside the page with the newcomer's token, so it adds a fourth open request for
  // demo without appearing in `steps`.
  await page.request.get('/v4/friend/request/1', { params: await tokenOf(page, 'newcomer') });
  const steps = watchSteps(page);
  const profileTab = page.getByRole('tab', { name: 'Profile' });
  await expect(profileTab).toHaveClass(/news/);

  await openOwnFriends(page);
  const pending = page.locator('page-friends qv-card', { hasText: 'Pending' }).locator('user-row');
  const friends = page.locator('page-friends qv-loaded user-row');
  await expect(pending).toHaveCount(4);
  await expect(friends).toHaveCount(18);
  await press(page, 'Kim Marlow', 'Accept');
  await expect(friends.first()).toContainText('Kim Marlow');

  await refuse(page, '**/friend/accept/25?*', 1);
  await press(page, 'tildegrove', 'Accept');
  await dismiss(page);
  await expect(pending.filter({ hasText: 'tildegrove' })).toHaveCount(1);
  // 18 friends and Kim Marlow make 19. The refused acceptance adds nobody and gives tildegrove
  // back to the pending rows.
  await expect(friends).toHaveCount(19);

  // The double tap may open one dialog. Cancelling it sends nothing, so 'reject/24' appears once
  // in the steps.
  await row(page, 'pauljansen').getByRole('button', { name: 'Decline' }).dblclick();
  await confirm(page, 'from Paul Jansen?', 'Cancel');
  await press(page, 'pauljansen', 'Decline');
  await confirm(page, 'Decline Request?', 'Confirm');
  await expect(profileTab).toHaveClass(/news/);

  // The response for the last but one arrives after the last tap, and still counts one request.
  const releaseFirst = await hold(page, '**/friend/accept/25?*');
  const releaseLast = await hold(page, '**/friend/accept/26?*');
  await press(page, 'tildegrove', 'Accept');
  await press(page, 'kofimensah', 'Accept');
  // Both responses are still held, so the dot has to go by the taps alone.
  await expect(profileTab).not.toHaveClass(/news/);
  // Each wait starts before its release, or a quick response could pass unseen. Releasing in turn
  // makes the response for 25 arrive when the count is already down to nothing.
  for (const release of [releaseFirst, releaseLast]) await Promise.all([page.waitForResponse('**/friend/accept/*'), release()]);
  await expect(friends).toHaveCount(21);
  await expect(page.locator('page-friends h2')).toHaveCount(0);
  await expect(profileTab).not.toHaveClass(/news/);
  expect(steps).toEqual(['accept/2', 'accept/25', 'reject/24', 'accept/25', 'accept/26']);
});

test('who was accepted is among the friends, also when the response was lost', async ({ app }) => {
  await openOwnFriends(app);
  const friends = app.locator('page-friends qv-loaded user-row');
  await expect(friends).toHaveCount(18);
  await loseResponse(app, '**/friend/accept/26?*');
  await press(app, 'Kofi Mensah', 'Accept');
  await dismiss(app, 'issues connecting');
  await expect(friends.filter({ hasText: 'Kofi Mensah' })).toHaveCount(1);
  // This locator covers pending rows as well as friends, so a single match means that the request
  // has left the page.
  await expect(row(app, 'Kofi Mensah')).toHaveCount(1);
});

test('friends are searched and removed, and a search without a match goes on among all users', async ({ app }) => {
  await app.route('**/user/pending?*', route => route.fulfill({ json: { response: { items: [] } } }));
  const profileTab = app.getByRole('tab', { name: 'Profile' });
  await expect(profileTab).toHaveClass(/news/);
  await waitForQuiet(app); // a late start-up response would bring the count back
  // With the friends held back, the dot can go by the empty pending list alone.
  const releaseFriends = await hold(app, '**/user/friends/demo?*');
  await openOwnFriends(app);
  await expect(profileTab).not.toHaveClass(/news/);
  releaseFriends();
  const rows = app.locator('page-friends user-row');
  await expect(rows).toHaveCount(18);

  await refuse(app, '**/friend/remove/*', 1);
  await press(app, 'Sven Dahl', 'Remove friend');
  await confirm(app, 'remove Sven Dahl from your friends list?', 'Remove');
  await dismiss(app);
  await expect(rows.first()).toContainText('Sven Dahl');

  await search(app, 'sven');
  await expect(rows).toHaveCount(1);
  await press(app, 'Sven Dahl', 'Remove friend');
  await confirm(app, 'Remove Friend?', 'Remove');
  // The response to 'mira' arrives when the box holds just blanks, which count as no search. The
  // 17 friends, 18 less Sven Dahl, must stay in place of its hits.
  const releaseSearch = await hold(app, '**/search/1/indexes/**');
  await search(app, 'mira');
  await search(app, '  ');
  await Promise.all([app.waitForResponse('**/search/1/indexes/**'), releaseSearch()]);
  await expect(rows).toHaveCount(17);
  await expect(row(app, 'Sven Dahl')).toHaveCount(0);

  // Kofi has asked demo, so adding him accepts.
  const steps = watchSteps(app);
  await search(app, 'kofi');
  await app.getByText("We couldn't find any current friends with the name of kofi").click();
  await press(app, 'Kofi Mensah', 'Add friend');
  await expect.poll(() => steps).toEqual(['accept/26']);
  await expect(row(app, 'Kofi Mensah').locator('.ib')).toHaveCount(0);
  // Typed markup has to come back as plain text in the message, not as an element.
  await search(app, '<i>nobody');
  await expect(app.getByText("We couldn't find anyone with that name: <i>nobody")).toBeVisible();
  await app.getByRole('button', { name: 'Cancel', exact: true }).click();
  await expect(app.locator('page-friends-find')).toHaveCount(0);
  await expect(rows).toHaveCount(18);

  await row(app, 'Kofi Mensah').click();
  await app.locator('page-profile').getByRole('button', { name: 'more options' }).click();
  await app.getByRole('button', { name: 'Remove Friend' }).click();
  await confirm(app, 'Delete Friend', 'Delete');
  await app.getByRole('button', { name: 'Back' }).click();
  await expect(rows).toHaveCount(17);
});

test('a next page skips nobody after a removal, and for a search uses the text that made the list', async ({ app }) => {
  // Name and id advance together: `people(25, 2)` gives user25 and user26 with the ids 125 and
  // 126.
  const people = (from: number, length: number) =>
    Array.from({ length }, (_, at) => ({ uid: 100 + from + at, user_name: `user${from + at}`, first_name: 'Some', last_name: 'One' }));
  const friends = people(0, 45).map(user => ({ user }));
  await app.route('**/user/friends/demo?*', route => {
    // Without an offset this is the first page, since `Number(null)` is 0.
    const offset = Number(new URL(route.request().url()).searchParams.get('offset'));
    return route.fulfill({ json: { response: { items: friends.slice(offset, offset + 25) } } });
  });
  // The removal shortens the same array that the list route slices, so the others move up: user25
  // goes from index 25 to 24.
  await app.route('**/friend/remove/100?*', route => route.fulfill({ json: { response: { target_user: friends.shift()!.user } } }));
  await openOwnFriends(app);
  await press(app, 'user0', 'Remove friend');
  await Promise.all([app.waitForResponse('**/friend/remove/*'), confirm(app, 'Remove Friend?', 'Remove')]);
  // 24 of the first 25 rows are left. Going on at offset 24 starts with user25 and ends at 44
  // rows; offset 25 would leave user25 out and end at 43.
  await row(app, 'user24').scrollIntoViewIfNeeded();
  await expect(app.locator('page-friends qv-loaded user-row')).toHaveCount(44);

  const searches: string[] = [];
  await app.route('**/search/1/indexes/**', route => {
    const { query, page = 0 } = route.request().postDataJSON().requests[0];
    searches.push(`${query} ${page}`);
    // The length is read after the push, so the second search to arrive, page 1 of 'some', is the
    // one that fails.
    if (searches.length === 2 || query === 'other') return route.fulfill({ status: 400, json: { message: 'No.' } });
    return route.fulfill({
      json: { results: [{ page, hits: people(page * 25, page ? 2 : 25).map(user => ({ ...user, user_friends: [] })) }] },
    });
  });
  await openPage(app, 'FriendsFindPage', { searchTerm: ' some ' });
  const hits = app.locator('page-friends-find user-row');
  await dismiss(app, 'Could not load next page of friends.');
  await search(app, 'other');
  await expect(app.locator('ion-toast')).toContainText('Could not search for friends');
  // The failed search for 'other' leaves the 25 hits of 'some'. Scrolling then has to ask for
  // 'some 1' although the box reads 'other', and the two hits of that page make 27.
  await expect(hits).toHaveCount(25);
  await hits.last().hover();
  await app.mouse.wheel(0, 500);
  await expect(hits).toHaveCount(27);
  expect(searches).toEqual(['some 0', 'some 1', 'other 0', 'some 1']);
});

test.describe('on a phone', () => {
  test.use({ device: 'android' });

  test('a network is linked and scanned, a failed scan claims nothing, and the invitation is shared', async ({ app, phone }) => {
    await openPage(app, 'FriendsFindPage');
    const twitter = app.getByRole('button', { name: 'Twitter' });
    const nobody = app.getByText('We could not find any of your friends');
    const link = async (result: string) => {
      // Counted before the tap, so that the wait below looks for one window more than earlier
      // links have opened. The result can be loaded once that window is there.
      const opened = phone.asked('InAppBrowser.openInWebView').length;
      await twitter.click();
      await confirm(app, 'Badges will automatically share', 'Ok');
      await expect.poll(() => phone.asked('InAppBrowser.openInWebView')).toHaveLength(opened + 1);
      await phone.loadInWindow(`https://quorvel.example/account/settings/social?result=${result}`);
    };
    await link('dupe');
    await dismiss(app, 'has already been linked');
    await expect(twitter).toContainText('Connect');

    // `times: 1` gives an empty answer to a single scan, so the last scan below can still find
    // Kofi.
    await app.route('**/search/social/twitter?*', route => route.fulfill({ json: { response: { items: [] } } }), { times: 1 });
    await link('success');
    await expect(nobody).toBeVisible();
    await expect(twitter).not.toContainText('Connect');

    await refuse(app, '**/search/social/twitter?*', 1);
    // Twitter is linked by now, so the tap scans at once, without the warning that `link`
    // confirms.
    await twitter.click();
    await dismiss(app);
    await expect(nobody).toHaveCount(0);
    await expect(app.getByRole('searchbox', { name: 'Search all users' })).toBeVisible();

    await twitter.click();
    await expect(row(app, 'Kofi Mensah').getByLabel('Pending')).toBeVisible();
    await expect(app.getByRole('searchbox', { name: 'Search all users' })).toHaveCount(0);
    await app.getByRole('button', { name: 'Cancel', exact: true }).click();

    await app.getByRole('button', { name: 'Invite Friends' }).dblclick();
    // An array in `toMatchObject` has to agree in length, so the double tap may share once.
    await expect
      .poll(() => phone.asked('Share.share'))
      .toMatchObject([{ url: 'https://quorvel.example/?invite=true', files: [expect.stringMatching(/^file:.*\/joinme\.jpg$/)] }]);
  });

  test('Facebook and Swarm are linked without a warning, and only once after a double tap', async ({ newcomer: page, phone }) => {
    const requests: string[] = [];
    // Cuts 'addsocial' or a part such as 'social/facebook' out of the address. The page that
    // reports success has `social?result=` and matches neither.
    page.on('request', request => requests.push(...(/addsocial|social\/\w+/.exec(request.url()) ?? [])));
    await page.route('**/search/social/*', route => route.fulfill({ json: { response: { items: [] } } }));
    await openPage(page, 'FriendsFindPage');
    await page.getByRole('button', { name: 'Facebook' }).dblclick();
    await expect(page.getByText('We could not find any of your friends')).toBeVisible();

    await page.getByRole('button', { name: 'Swarm' }).dblclick();
    await expect
      .poll(() => phone.asked('InAppBrowser.openInWebView'))
      .toMatchObject([{ url: expect.stringContaining('https://quorvel.example/auth/foursquare/?access_token=') }]);
    await phone.loadInWindow('https://quorvel.example/account/settings/social?result=success');
    await expect.poll(() => requests).toEqual(['addsocial', 'social/facebook', 'social/foursquare']);
    await expect(page.getByRole('button', { name: 'Connect' })).toHaveText([/Twitter/]);
  });
});

test("a friend's alerts change lists, and a failed change restores the bell", async ({ app }) => {
  const choose = async (name: string, type: string) => {
    await press(app, name, 'subscribe to user');
    const sheet = app.locator('ion-action-sheet');
    // Checked on each opening, so after a failed change the sheet must still mark the old choice.
    await expect(sheet.locator('[aria-current]')).toHaveText('All');
    await sheet.getByRole('button', { name: type }).click();
  };
  const rows = app.locator('page-user-subscriptions user-row');
  await openPage(app, 'UserSubscriptionsPage', { user: demo });
  await expect(rows).toHaveCount(3);

  for (const type of ['None', 'Nearby']) {
    await refuse(app, '**/user/subscribe/*', 1);
    await choose('Mira Holt', type);
    await dismiss(app);
    await expect(row(app, 'Mira Holt').getByRole('button')).toHaveAttribute('aria-pressed', 'true');
  }
  await choose('Mira Holt', 'Nearby');
  await expect(rows).toHaveCount(2);
  await choose('Joe Lindner', 'None');
  await expect(rows).toHaveCount(1);
  await app.getByRole('tab', { name: 'Nearby' }).click();
  await expect(rows).toHaveCount(3);
  await expect(row(app, 'Mira Holt')).toBeVisible();

  // A failed first list stands for both: one alert, and neither segment claims to be empty.
  await refuse(app, '**/user/subscribes?*');
  await openPage(app, 'UserSubscriptionsPage', { user: demo });
  await dismiss(app);
  await app.getByRole('tab', { name: 'Nearby' }).click();
  await expect(app.getByRole('button', { name: 'Try again?' })).toBeVisible();
  await expect(app.getByRole('alertdialog')).toHaveCount(0);
});

test('a block is lifted, and no failure leaves a row whose button would block again', async ({ app }) => {
  const unblock = async () => {
    await press(app, 'Rex Barlow', 'Un-block');
    await confirm(app, 'Un-Block User', 'OK');
  };
  const nobody = app.getByText('You have not blocked any users.');
  await openPage(app, 'UserBlockPage');
  await expect(row(app, 'Rex Barlow')).toContainText(/Blocked On: \w+ \d+, \d{4}/);

  await refuse(app, '**/account/block?*', 1);
  await unblock();
  await dismiss(app, 'Could not unblock user');

  await expect(row(app, 'Rex Barlow')).toBeVisible();
  // This time the block is lifted and the reload of the list fails. The row must go all the same,
  // and the page may not say that nobody is blocked until the list has loaded again.
  await refuse(app, '**/user/blockusers?*', 1);
  await unblock();
  await dismiss(app, 'Could not load blocked users');
  await expect(row(app, 'Rex Barlow')).toHaveCount(0);
  await expect(nobody).toHaveCount(0);
  await app.getByRole('button', { name: 'Try again?' }).click();
  await expect(nobody).toBeVisible();
});
