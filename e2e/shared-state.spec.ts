/*
 * Checks that a change made on one page reaches the pages already open in other tabs, without
 * their being loaded again. A typical test opens the same beer, event, list or friend in several
 * tabs, changes it in one, and goes back to look at the others. Several tests hold or refuse
 * requests, so that a fresh answer from the service cannot hide a page that was not updated.
 * Others act directly on the service with another user's token to bring about news from outside
 * the app.
 */
import type { Locator, Page, Route } from '@playwright/test';
import { dismiss, earnNothing, expect, hold, openPage, openTab, refresh, refuse, test, tokenOf, waitForQuiet } from './app';
import { button, scrollTop, search } from './lists';

/**
 * Pages of unselected tabs stay in the DOM, so a selector can match several. The visible ones are
 * kept, and the last of them is the page on top.
 */
const visible = (page: Page, selector: string) => page.locator(`${selector}:visible`).last();
const bell = (page: Page, inside: string) => visible(page, inside).getByRole('button', { name: 'subscribe to beer' });
const friendRow = (page: Page, name: string) => page.locator('page-friends user-row', { hasText: name });
const answer = (page: Page, name: string) => page.getByRole('alertdialog').getByRole('button', { name, exact: true }).click();

test('the bell of a beer is the same in every tab, whichever page has changed it', async ({ app }) => {
  await openPage(app, 'BeerPage', { beer: { bid: 5001 } });
  await expect(bell(app, 'page-beer')).toHaveAttribute('aria-pressed', 'true');
  await openTab(app, 'Profile');
  await app.getByRole('button', { name: 'Beer Subscriptions' }).click();
  const row = app.locator('page-beer-subscriptions beer-item', { hasText: 'Copperline' });
  const rowBell = row.getByRole('button', { name: 'subscribe to beer' });
  // The wait for the response starts together with the click, so a quick answer cannot be missed,
  // and the tab is left only after the service has replied.
  await Promise.all([app.waitForResponse('**/beer/subscribe/5001?*'), rowBell.click()]);

  await openTab(app, 'Discover');
  // The beer page has been open in this tab since the start, so its bell must have followed the
  // change made in the subscriptions list.
  await expect(bell(app, 'page-beer')).toHaveAttribute('aria-pressed', 'false');
  // Only one request is refused. After the alert the bell must be back at unsubscribed, so that
  // the second tap subscribes; had it kept the failed state, that tap would unsubscribe.
  await refuse(app, '**/beer/subscribe/5001?*', 1);
  await bell(app, 'page-beer').click();
  await dismiss(app);
  await Promise.all([app.waitForResponse('**/beer/subscribe/5001?*'), bell(app, 'page-beer').click()]);
  await openTab(app, 'Profile');
  await expect(rowBell).toHaveAttribute('aria-pressed', 'true');
  // The service is asked directly as well, since the pages could agree with each other and still
  // be wrong.
  const { response } = await (await app.request.get('/v4/beer/subscribes', { params: await tokenOf(app, 'demo') })).json();
  expect(response.items.map(({ beer }: { beer: { bid: number } }) => beer.bid)).toContain(5001);
});

/** Checks in the beer whose page is open. Returns the card of the check-in there. */
async function checkIn(app: Page, comment: string): Promise<Locator> {
  await button(app.locator('page-beer'), 'Check-in').click();
  await app.locator('page-checkin').getByRole('textbox').fill(comment);
  await button(app.locator('page-checkin'), 'Check-in').click();
  // The beer page is usable again only once the check-in page has gone. The returned locator is
  // looked up anew at each use, so callers still have to wait for the card itself.
  await expect(app.locator('page-checkin')).toHaveCount(0);
  return app.locator('page-beer checkin-content', { hasText: comment });
}

async function deleteCheckin(card: Locator): Promise<void> {
  // The buttons of the detail page and the alert lie outside the card, so the page is needed to
  // reach them.
  const app = card.page();
  await button(card, 'view details').click();
  await button(app, 'delete check-in').click();
  await answer(app, 'Delete');
  await expect(card).toHaveCount(0);
}

test.describe('with "Keep place after check-in"', () => {
  test.use({ settings: { placeHolderEnabled: true }, permissions: ['geolocation'], geolocation: { latitude: 55.42, longitude: -1.6 } });

  test('a check-in shows on the pages below it, and its deletion too', async ({ newcomer: app }) => {
    await earnNothing(app);
    await openTab(app, 'Inbox');
    // This page is opened before the check-in and stays in its tab, so its row for the beer dates
    // from before the change.
    await openPage(app, 'VenuePage', { venue: { venue_id: 305 } });
    const served = app.locator('page-venue beer-item', { hasText: 'Copperline' });
    await expect(served).toBeVisible();
    await openTab(app, 'Discover');
    await app.getByRole('searchbox').fill('Copperline');
    const hit = app.locator('page-discover beer-item', { hasText: 'Copperline' }).first();
    await hit.click();
    const beer = app.locator('page-beer');
    // The newcomer starts with no check-ins, so the own count can be followed from 0 to 1 and back
    // to 0.
    const own = beer.getByRole('button', { name: /^You/ });
    await expect(own).toContainText('0 check-ins');
    const card = await checkIn(app, 'My very first.');
    await expect(own).toContainText('1 check-in');
    await expect(card).toBeVisible();

    await deleteCheckin(card);
    await expect(own).toContainText('0 check-ins');
    await beer.getByRole('button', { name: 'Back' }).click();
    // The search page lies below the beer page and the venue page in another tab. Neither may keep
    // the mark of a check-in that has been deleted.
    await expect(hit.getByAltText('previously checked-in')).toHaveCount(0);
    await openTab(app, 'Inbox');
    await expect(served.getByAltText('previously checked-in')).toHaveCount(0);
  });

  test('lists on other tabs count it, and what a search had replaced is marked', async ({ app }) => {
    const title = app.locator('page-user-beer-list ion-title');
    const row = (page: string) => app.locator(`${page} beer-item`, { hasText: 'Copperline' });
    const count = row('page-brewery-beer-list').getByText('Your Check-in Count: 1');
    const mark = (page: string) => row(page).getByAltText('previously checked-in');
    await earnNothing(app);
    await openTab(app, 'Profile');
    await openPage(app, 'UserBeerListPage', { username: 'demo', authUser: true });
    await expect(title).toContainText('56 Beers');
    await openTab(app, 'Inbox');
    await openPage(app, 'BreweryBeerListPage', { brewery: { brewery_id: 101 } });
    await expect(row('page-brewery-beer-list')).toBeVisible();
    await openTab(app, 'Activity');
    await openPage(app, 'MenusPage', { venue: { venue_id: 305 } });
    await expect(row('page-menus')).toBeVisible();
    // The search replaces the rows, so the beer is not on show when it is checked in. The same is
    // done with the trending beers below.
    await search(app.locator('page-menus'), 'ferry');
    await expect(row('page-menus')).toHaveCount(0);
    await openTab(app, 'Maps');
    await openPage(app, 'TrendingBeersPage');
    await expect(row('page-trending-beers')).toBeVisible();
    await search(app.locator('page-trending-beers'), 'Ammerbrunn');
    await expect(row('page-trending-beers')).toHaveCount(0);

    await openTab(app, 'Discover');
    await openPage(app, 'BeerPage', { beer: { bid: 5001 } });
    const card = await checkIn(app, 'Copper indeed.');
    for (const [tab, page] of [
      ['Activity', 'page-menus'],
      ['Maps', 'page-trending-beers'],
    ] as const) {
      await openTab(app, tab);
      // Cancelling brings back the rows the search had replaced. They must carry the mark although
      // they were out of sight during the check-in.
      await button(app.locator(page), 'Cancel search').click();
      await expect(mark(page)).toBeVisible();
    }
    await openTab(app, 'Profile');
    // The beer is new to this user, so the total goes from 56 to 57, and deleting the check-in
    // takes it back to 56.
    await expect(title).toContainText('57 Beers');
    await openTab(app, 'Inbox');
    await expect(count).toBeVisible();

    await openTab(app, 'Discover');
    // `card` is looked up by its comment, so after the switch it means the one in this tab's list.
    await app.locator('page-beer').getByRole('tab', { name: 'All' }).click();
    await deleteCheckin(card);
    await openTab(app, 'Profile');
    await expect(title).toContainText('56 Beers');
    await openTab(app, 'Inbox');
    await expect(count).toHaveCount(0);
    await openTab(app, 'Activity');
    await expect(mark('page-menus')).toHaveCount(0);
    await openTab(app, 'Maps');
    await expect(mark('page-trending-beers')).toHaveCount(0);
  });

  test('a list that counts it keeps the reader’s place and the focus, though the beer moves to the top', async ({ app }) => {
    await earnNothing(app);
    await openPage(app, 'UserBeerListPage', { username: 'demo', authUser: true });
    const list = app.locator('page-user-beer-list');
    const rows = list.locator('beer-item');
    // The name is read beforehand because `nth(20)` is resolved at each use and will mean a
    // different beer once this one has moved to the top.
    const name = await rows.nth(20).locator('.name').first().innerText();
    await rows.nth(20).evaluate(row => row.scrollIntoView({ block: 'center' }));
    const place = await scrollTop(list);
    await rows.nth(20).click();
    await checkIn(app, 'Once more.');
    await button(app.locator('page-beer'), 'Back').click();
    await expect(rows.first()).toContainText(name);
    // The focus follows the beer and not the position: the row that was opened was the 21st and is
    // now the first.
    await expect(rows.first()).toBeFocused();
    // The first part guards the second: if the list had not scrolled at all, both positions would
    // be 0 and the comparison would prove nothing.
    expect([place > 0, await scrollTop(list)]).toEqual([true, place]);
  });
});

test('an event shows in every tab whether the user attends', async ({ app }) => {
  const interested = (page: string) => app.locator(page).getByRole('button', { name: 'interested in event' }).first();
  await openTab(app, 'Inbox');
  await openPage(app, 'UserEventsPage', { user: { user_name: 'joelindner' }, isProfilePage: true, userFirstName: 'Joe' });
  // This card belongs to another user's events, so its text has to combine that user's attendance
  // with one's own.
  const card = app.locator('page-user-events event-card', { hasText: 'Foghorn Sounding' });
  await expect(card).toContainText('Joe is going');
  await openTab(app, 'Profile');
  await openPage(app, 'EventDetailPage', { event_id: 805 });
  await expect(interested('page-event-detail')).toHaveAttribute('aria-pressed', 'false');
  await openTab(app, 'Discover');
  await openPage(app, 'VenueEventsPage', { venue: { venue_id: 304 } });
  // The button is the first on the page, so the event must head this venue's list for the detail
  // page to react.
  await interested('page-venue-events').click();
  await openTab(app, 'Profile');
  // The detail page was opened before the tap in the other tab and has to show its result now.
  await expect(interested('page-event-detail')).toHaveAttribute('aria-pressed', 'true');
  await app.getByRole('button', { name: 'going to event' }).click();
  await openTab(app, 'Inbox');
  // Going was chosen on the detail page, and the card in the third tab must name both people.
  await expect(card).toContainText('You and Joe are going');
});

test('a toast shows on every card of the check-in, and a removed friend leaves the feed', async ({ app }) => {
  await openTab(app, 'Activity');
  const { response } = await (await app.request.get('/v4/checkin/recent', { params: await tokenOf(app, 'demo') })).json();
  // The signed-in user has uid 1, so this takes the first check-in of the feed that belongs to
  // someone else.
  const { beer, user } = response.checkins.items.find(({ user }: { user: { uid: number } }) => user.uid !== 1);
  const author = app.locator('checkin-author', { hasText: `${user.first_name} ${user.last_name}` });
  const cardOn = (page: string) => app.locator(`${page} checkin-content`).filter({ has: author }).first();
  const toastOn = (page: string) => cardOn(page).getByRole('button', { name: 'toast', exact: true });
  // The goal is the opposite of the present state: "true" gives "false", and everything else gives
  // "true". The test therefore works whether or not the check-in has been toasted already.
  const wanted = String((await toastOn('page-activity').getAttribute('aria-pressed')) !== 'true');

  await openTab(app, 'Discover');
  await openPage(app, 'BeerPage', { beer: { bid: beer.bid } });
  await toastOn('page-beer').click();
  // The same check-in has a card of its own under this tab, which must show the toast too.
  await app.locator('page-beer').getByRole('tab', { name: 'All' }).click();
  await expect(toastOn('page-beer')).toHaveAttribute('aria-pressed', wanted);
  await openTab(app, 'Activity');
  await expect(toastOn('page-activity')).toHaveAttribute('aria-pressed', wanted);

  await openTab(app, 'Discover');
  await openPage(app, 'ProfilePage', { username: user.user_name });
  await app.locator('page-profile').getByRole('button', { name: 'more options' }).click();
  await app.getByRole('button', { name: 'Remove Friend' }).click();
  await Promise.all([app.waitForResponse('**/friend/remove/*'), answer(app, 'Delete')]);
  // With the feed request held, the card can only disappear because the app itself drops the
  // former friend's check-ins.
  await hold(app, '**/checkin/recent?*');
  await openTab(app, 'Activity');
  await expect(cardOn('page-activity')).toHaveCount(0);
});

test('the dot goes with the last friend request, wherever that is answered', async ({ newcomer: app }) => {
  // The request goes straight to the service in the name of another user; 2 is the newcomer's uid.
  // The open app learns of it only with a later response.
  const ask = async (name: string) => app.request.get('/v4/friend/request/2', { params: await tokenOf(app, name) });
  const tab = app.getByRole('tab', { name: 'Profile' });
  // Two profile pages exist later on, the own one and that of the person asking, hence the
  // restriction to the visible one.
  const profile = app.locator('page-profile:visible');
  const friends = profile.getByRole('button', { name: 'friends' });
  await ask('demo');
  await openTab(app, 'Profile');
  await expect(friends).toHaveAccessibleName('friends, 1 new');
  await openTab(app, 'Discover');
  await openPage(app, 'ProfilePage', { username: 'demo' });
  await expect(tab).toHaveClass(/news/);
  await app.getByRole('button', { name: 'Accept Friend Request' }).click();
  // Accepting on the other person's profile must clear the dot of the tab, and the own profile
  // must drop its count as well.
  await expect(tab).not.toHaveClass(/news/);
  await openTab(app, 'Profile');
  await expect(friends).toHaveAccessibleName('friends');

  await ask('miraholt');
  await refresh(profile);
  await expect(friends).toHaveAccessibleName('friends, 1 new');
  // This time the request is accepted outside the app, so the count can only go once the refresh
  // brings the new state.
  await app.request.get('/v4/friend/accept/3', { params: await tokenOf(app, 'newcomer') });
  await refresh(profile);
  await expect(friends).toHaveAccessibleName('friends');
});

test('a deleted list leaves every tab', async ({ app }) => {
  const name = { hasText: 'Small but Mighty' };
  const listed = app.locator('page-custom-lists list-row', name);
  const tile = app.locator('page-profile:visible .list-tile', name);
  // This matches the detail page in every tab. The deletion therefore picks the visible one, while
  // the count of 0 afterwards also demands that the copy left open in the Profile tab has gone.
  const open = app.locator('page-custom-list-detail');
  await openTab(app, 'Inbox');
  await openPage(app, 'CustomListsPage', { username: 'demo', isAuthUser: true });
  await expect(listed).toBeVisible();
  await openTab(app, 'Profile');
  await tile.click();
  await expect(open.locator('list-item-row').first()).toBeVisible();
  await openTab(app, 'Discover');
  await openPage(app, 'ProfilePage', { username: 'demo' });
  await tile.click();
  await open.filter({ visible: true }).getByRole('button', { name: 'list actions' }).click();
  await app.locator('ion-action-sheet').getByRole('button', { name: 'Delete' }).click();
  await answer(app, 'Delete');
  await expect(open).toHaveCount(0);
  await expect(tile).toHaveCount(0);
  // Before any reload.
  await hold(app, '**/custom_lists/userlists*');
  await hold(app, '**/custom_lists/userlists/**');
  await openTab(app, 'Profile');
  await expect(tile).toHaveCount(0);
  await openTab(app, 'Inbox');
  await expect(listed).toHaveCount(0);
});

test('what a dot announces is there when its page is entered, behind the rows that were', async ({ app }) => {
  const newcomer = await tokenOf(app, 'newcomer');
  const demo = await tokenOf(app, 'demo');
  const announce = () => refresh(app.locator('page-profile'));
  await openTab(app, 'Inbox');
  const rows = app.locator('page-inbox notification-row');
  await expect(rows.first()).toBeVisible();
  await openTab(app, 'Profile');
  await app.getByRole('button', { name: 'friends, 3 new' }).click();
  await expect(friendRow(app, 'Kofi Mensah')).toBeVisible();
  // The request is made behind the app's back while the friends page, with its 3 open requests, is
  // already loaded.
  await app.request.get('/v4/friend/request/1', { params: newcomer });

  await openTab(app, 'Discover');
  await openPage(app, 'UserBlockPage'); // any response brings the counts
  // The 3 known requests and the new one make 4. The friends page must then show the new row when
  // its tab is entered again.
  await expect(app.getByRole('tab', { name: 'Profile, 4 new' })).toBeVisible();
  await openTab(app, 'Profile');
  await expect(friendRow(app, 'Kim Marlow')).toBeVisible();

  // A request that was withdrawn meanwhile does not come back.
  await app.request.get('/v4/friend/removerequest/1', { params: newcomer });
  // The row is out of date by now, so accepting it brings up an alert, and the row has to go once
  // that is closed.
  await friendRow(app, 'Kim Marlow').getByRole('button', { name: 'Accept' }).click();
  await app.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(friendRow(app, 'Kim Marlow')).toHaveCount(0);

  await app.request.get('/v4/friend/request/1', { params: newcomer });
  await app.request.get('/v4/friend/accept/2', { params: demo });
  const { response } = await (await app.request.get('/v4/user/info', { params: { ...demo, compact: 'enhanced' } })).json();
  const { checkin_id } = response.user.checkins.items[0];
  // The comment goes on a check-in of the signed-in user, which gives the newcomer's action a
  // place in that user's inbox.
  await app.request.post(`/v4/checkin/addcomment/${checkin_id}`, { params: newcomer, form: { comment: 'Cheers!' } });
  await app.getByRole('button', { name: 'Back' }).click();
  await announce();
  await expect(app.getByRole('tab', { name: 'Inbox' })).toHaveClass(/news/);
  // Holding the answer separates two stages: on entering, the rows from before must still be
  // visible, and the new one comes first only after the release.
  const release = await hold(app, '**/v4/notifications?*');
  await openTab(app, 'Inbox');
  await expect(rows.first()).toBeVisible();
  release();
  await expect(rows.first()).toContainText('Kim Marlow');
  // What the user has not looked at since the last time is still marked.
  await expect(app.locator('page-inbox qv-segment .news')).toHaveText(['Activity', 'Venues', 'News']);
});

test('a refresh that is under way does not undo what is done meanwhile', async ({ app }) => {
  await openPage(app, 'FriendsPage', { user: { uid: 1, user_name: 'demo' }, isAuthedProfile: true });
  await expect(friendRow(app, 'Kofi Mensah')).toBeVisible();
  // The service answers at once, but its answers take their time.
  let release!: () => void;
  // The promise runs its callback at once, so `release` is set before anything can use it, as the
  // `!` above promises.
  const released = new Promise<void>(done => (release = done));
  const late = async (route: Route) => {
    // The answer is fetched first and delivered only after the release, so it describes the
    // friends as they were when the refresh asked.
    const response = await route.fetch();
    await released;
    await route.fulfill({ response });
  };
  // Each route applies once, so only the refresh is slowed down. The routes are added after the
  // page has loaded, or they would catch its first requests instead.
  await app.route('**/user/friends/**', late, { times: 1 });
  await app.route('**/user/pending?*', late, { times: 1 });
  // Both requests must have left before the friends are changed, otherwise the refresh would not
  // be under way when that happens.
  await Promise.all([
    app.waitForRequest('**/user/friends/**'),
    app.waitForRequest('**/user/pending?*'),
    refresh(app.locator('page-friends')),
  ]);
  await friendRow(app, 'Sven Dahl').getByRole('button', { name: 'Remove friend' }).click();
  await answer(app, 'Remove');
  await friendRow(app, 'Kofi Mensah').getByRole('button', { name: 'Accept' }).click();
  release();
  // The rows are already right before the release, so checking at once would pass without the old
  // answers having had a chance to do harm.
  await waitForQuiet(app);
  await expect(friendRow(app, 'Sven Dahl')).toHaveCount(0);
  // The old answers still list this person as a pending request. Exactly one row, without an
  // Accept button, shows that the new friend was neither lost nor listed twice.
  await expect(friendRow(app, 'Kofi Mensah')).toHaveCount(1);
  await expect(friendRow(app, 'Kofi Mensah').getByRole('button', { name: 'Accept' })).toHaveCount(0);
});
