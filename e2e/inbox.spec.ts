/*
 * Follows notifications from the act that causes them to the row, the dots and the page that a row
 * opens. Dots exist on two levels, one on the tab bar and one on each segment of the inbox, and
 * they are cleared separately. Some tests use a second session or another tab to change what the
 * inbox shows, then come back to it. Others compare rows with the server's response, or feed
 * pushes to a phone and look at what it was asked to open.
 */
import type { Page } from '@playwright/test';
import { dismiss, expect, inside, openPage, openTab, refresh, refuse, test } from './app';
import { button } from './lists';

const inbox = (page: Page) => page.locator('page-inbox');
const segment = (page: Page, name: string) => inbox(page).getByRole('tab', { name });
/**
 * Comparing the texts of the whole list makes a dot too many fail as well as a missing one.
 */
const dotted = (page: Page) => inbox(page).locator('qv-segment .news');
const tabDot = (page: Page) => page.locator('.tab-bar .news[aria-label^=Inbox]');
/**
 * Several rows can match the same text, and the topmost is taken.
 */
const row = (page: Page, text: string | RegExp) => inbox(page).locator('notification-row', { hasText: text }).first();

test('a newcomer becomes a friend of demo, toasts and comments, and the inbox leads demo to the check-in', async ({ app, secondUser }) => {
  const profileTab = app.getByRole('tab', { name: 'Profile' });
  const accept = app.getByRole('button', { name: 'Accept' });

  // Demo clears both dots first, so that only the newcomer can bring them back.
  await openTab(app, 'Inbox');
  // Rows on screen show that the inbox has loaded before the test leaves it for the next tab.
  await expect(inbox(app).locator('notification-row').first()).toBeVisible();
  await openTab(app, 'Profile');
  await app.getByRole('button', { name: 'friends, 3 new' }).click();
  // Each acceptance is answered before the next tap, because `first` finds a different button once
  // a row has gone.
  for (let left = 3; left > 0; left--) await Promise.all([app.waitForResponse('**/friend/accept/*'), accept.first().click()]);
  await app.getByRole('button', { name: 'Back' }).click();
  await expect(app.locator('.tab-bar .news')).toHaveCount(0);

  await openTab(secondUser, 'Activity');
  await secondUser.getByRole('button', { name: 'Add Friends' }).click();
  const finder = secondUser.locator('page-friends-find');
  await finder.getByRole('searchbox').fill('robin');
  const add = finder.locator('user-row', { hasText: 'Robin Vale' }).getByRole('button', { name: 'Add friend' });
  // The response shows that the request has been dealt with before demo refreshes and looks for
  // it.
  await Promise.all([secondUser.waitForResponse('**/friend/request/*'), add.click()]);
  await secondUser.keyboard.press('Escape');

  // Any response brings the counts.
  await refresh(app.locator('page-profile'));
  await expect(profileTab).toHaveClass(/news/);
  await app.getByRole('button', { name: 'friends, 1 new' }).click();
  await Promise.all([
    app.waitForResponse('**/friend/accept/*'),
    app.locator('user-row', { hasText: 'Kim Marlow' }).getByRole('button', { name: 'Accept' }).click(),
  ]);
  await expect(profileTab).not.toHaveClass(/news/);

  await refresh(secondUser.locator('page-activity'));
  const [viewed] = await Promise.all([
    secondUser.waitForResponse('**/checkin/view/*'),
    secondUser.locator('checkin-content', { hasText: 'Robin' }).first().getByRole('button', { name: 'view details' }).click(),
  ]);
  // The test takes whichever check-in of Robin's stands first, so the beer and brewery for the
  // expected sentence are read from the response.
  const { beer, brewery } = (await viewed.json()).response.checkin;
  const detail = secondUser.locator('page-checkin-detail');
  // `exact` keeps out buttons whose name merely contains 'toast'. Waiting for the response puts
  // the toast in place before demo's refresh.
  await Promise.all([secondUser.waitForResponse('**/checkin/toast/*'), detail.getByRole('button', { name: 'toast', exact: true }).click()]);
  await detail.getByRole('textbox').fill('Cheers, Robin!');
  await detail.getByRole('button', { name: 'Send comment' }).click();
  await expect(detail.locator('checkin-comment', { hasText: 'Cheers, Robin!' })).toBeVisible();

  await refresh(app.locator('page-friends'));
  await expect(tabDot(app)).toBeVisible();
  await openTab(app, 'Inbox');
  const what = `your check-in of ${beer.beer_name} by ${brewery.brewery_name}.`;
  await expect(row(app, /Kim Marlow.* toasted/)).toContainText(`toasted ${what}`);
  await expect(row(app, /Kim Marlow.* commented/)).toContainText(`commented on ${what}`);
  // Demo has not looked at the others since the first time.
  await expect(dotted(app)).toHaveText(['Activity', 'Venues', 'News']);
  // Opening the inbox clears the dot on the tab bar, though three segments still have theirs.
  await expect(tabDot(app)).toHaveCount(0);

  await row(app, /Kim Marlow.* commented/).click();
  await expect(app.locator('page-checkin-detail')).toContainText('Cheers, Robin!');
  await app.getByRole('button', { name: 'Back' }).click();
  await expect(row(app, 'Kim Marlow')).toBeVisible();
  // The way to the check-in and back has cleared Activity, the segment on screen; the two that
  // were not opened keep their dots.
  await expect(dotted(app)).toHaveText(['Venues', 'News']);
});

test('each segment clears its dot, and a failed refresh keeps the rows', async ({ app }) => {
  await expect(tabDot(app)).toBeVisible();
  await openTab(app, 'Inbox');
  await expect(dotted(app)).toHaveText(['Activity', 'Venues', 'News']);
  await expect(tabDot(app)).toHaveCount(0);
  await segment(app, 'News').click();
  // Activity still had its dot when the inbox opened. The tap on News clears it together with News
  // itself, so three dots become one.
  await expect(dotted(app)).toHaveText(['Venues']);
  await segment(app, 'Venues').click();
  await expect(dotted(app)).toHaveCount(0);
  await segment(app, 'Activity').click();

  await refuse(app, '**/v4/notifications?*');
  await refresh(inbox(app));
  await dismiss(app);
  await expect(row(app, 'Hana Kimura')).toBeVisible();
});

test('who is blocked leaves the inbox, and friends in common stay where they are named', async ({ app }) => {
  const names = inbox(app).getByText('Hana Kimura');
  const profile = app.locator('page-profile:visible');
  await openTab(app, 'Inbox');
  await expect(names).not.toHaveCount(0);
  // Taken before the block, as the last check compares the rows left with this number.
  const rows = await inbox(app).locator('notification-row').count();
  // The profile is opened on another tab, so that the way back leads to the inbox opened earlier,
  // which then has to have dropped the rows.
  await openTab(app, 'Discover');
  await openPage(app, 'ProfilePage', { username: 'hanakimura' });
  await button(profile, 'more options').click();
  await button(app, 'Block User').click();
  await app.getByRole('alertdialog').getByRole('button').last().click();
  await expect(button(profile, 'Un-Block User')).toBeVisible();
  await button(profile, 'Friends in Common').click();
  await expect(app.locator('page-friends ion-title')).toHaveText('Friends in Common');
  await expect(app.locator('page-friends user-row')).toHaveCount(11);

  await openTab(app, 'Inbox');
  await expect(names).toHaveCount(0);
  // She alone had commented on a check-in and mentioned demo in it.
  await expect(inbox(app).locator('notification-row')).toHaveCount(rows - 2);
});

test.describe('near verified venues', () => {
  // The permission and the position belong together: without the first, the page could not read
  // the second.
  test.use({ permissions: ['geolocation'], geolocation: { latitude: 55.42, longitude: -1.6 } });

  test('what was subscribed to by way of an empty list is on it afterwards', async ({ newcomer: app }) => {
    const alerts = (kind: 'beer' | 'venue') => app.locator(`page-${kind}-subscriptions`);
    // Each alerts page is opened on a tab of its own and left there while empty, to be looked at
    // again at the end.
    await openTab(app, 'Profile');
    await openPage(app, 'VenueSubscriptionsPage');
    await expect(alerts('venue')).toContainText('You are not subscribed to any venues');
    await openTab(app, 'Activity');
    await openPage(app, 'BeerSubscriptionsPage');
    await expect(alerts('beer')).toContainText('You are not subscribed to any beers');

    await openTab(app, 'Inbox');
    await segment(app, 'Venues').click();
    await button(inbox(app), 'Find a Venue').click();
    await app.locator('page-verified-venue-list venue-item').first().click();
    const venue = app.locator('page-venue');
    await button(venue, 'Turn On Notifications').click();
    await button(app.locator('ion-action-sheet'), 'All Alerts').click();
    await venue.locator('beer-item .name').first().click();
    await button(app.locator('page-beer'), 'subscribe to beer').click();
    // Goes back from the innermost page outwards: the beer was opened from the venue, and the
    // venue from the list.
    for (const page of ['page-beer', 'page-venue', 'page-verified-venue-list']) await button(app.locator(page), 'Back').click();
    await expect(inbox(app).locator('venue-update-card').first()).toBeVisible();

    await openTab(app, 'Profile');
    // No refresh comes before this check, so the list that was empty must have taken in the new
    // subscription by itself.
    await expect(alerts('venue').locator('venue-item')).toHaveCount(1);
    await openTab(app, 'Activity');
    await expect(alerts('beer').locator('beer-item')).toHaveCount(1);
  });
});

test('every kind of row opens its page with its own record', async ({ app }) => {
  // Has to be called before the tap that causes the request, and resolves with the `response` part
  // of the JSON body.
  const response = (address: RegExp) => app.waitForResponse(address).then(async reply => (await reply.json()).response);
  const [loaded] = await Promise.all([response(/v4\/notifications\?/), openTab(app, 'Inbox')]);
  // Pushes are recorded and not carried out, so that the inbox stays on screen.
  const pushes = await (
    await inside(app)
  ).evaluateHandle(({ stacks }) => {
    const pushes: unknown[] = [];
    // The array stays in the browser behind the handle, and later taps add to it through this
    // replaced `push`.
    stacks.active.push = async (name, params) => pushes.push([name, params]);
    return pushes;
  });
  // `pop` takes the entry away, so a row that pushes nothing gives undefined and not the page of
  // the row before.
  const lastPush = () => pushes.evaluate(pushes => pushes.pop());

  const notifications: { notification_type: string; checkin_id: number }[] = loaded.notifications.items;
  for (const [type, sentence] of [
    ['toast', / toasted your check-in of .+ by .+\./],
    ['comment', / commented on (your|their) check-in of /],
    ['checkinTag', 'Hana Kimura mentioned you on their check-in of '],
    ['commentTag', / mentioned you in the comment of (your|their) check-in of /],
    ['checkinFriendTag', ' tagged you in their check-in of '],
  ] as const) {
    await row(app, sentence).click();
    // The topmost row with the sentence has to belong to the first record of its type, so this
    // relies on rows in the order of the response.
    const { checkin_id } = notifications.find(one => one.notification_type === type)!;
    expect(await lastPush(), type).toEqual(['CheckinDetailPage', { checkin_id }]);
  }

  const [{ items: updates }] = await Promise.all([response(/notifications\/subscriptions/), segment(app, 'Venues').click()]);
  const firstOf = (type: string) => {
    // The position in the response also picks the card: an update at index 2 belongs to the third
    // card.
    const index = updates.findIndex((update: { objects: { type: string } }) => update.objects.type === type);
    const { venue, objects } = updates[index];
    return { card: app.locator('venue-update-card').nth(index), venue, item: objects.items[0] };
  };
  const [beers, events] = [firstOf('beer'), firstOf('events')];
  for (const [target, name, params] of [
    [beers.card.getByText(/has added \d+ beers? to their menu/), 'VenuePage', { venue: beers.venue }],
    [beers.card.locator('beer-item').first(), 'BeerPage', { beer: { bid: beers.item.beer.bid, brewery: beers.item.brewery } }],
    [beers.card.getByText('See Menu'), 'MenusPage', { venue: beers.venue, sort: 'date' }],
    [events.card.locator('.date-tile').first(), 'EventDetailPage', { venue: events.item.event.venue, event: events.item.event }],
    [events.card.getByText('See Events'), 'VenueEventsPage', { venue: events.venue }],
  ] as const) {
    await target.click();
    // `toMatchObject` lets the pushed records carry further fields; for the beer, its bid and
    // brewery are compared.
    expect(await lastPush(), name).toMatchObject([name, params]);
  }
});

test.describe('on a phone', () => {
  test.use({ device: 'android' });

  test('promotions, news and the suggestion open the browser, and pushes set the dots', async ({ app, phone }) => {
    // Looks at the latest call alone. Before the first call `at(-1)` is undefined and the poll
    // goes on. The type `unknown` also admits a matcher in place of an address.
    const opens = (url: unknown) => expect.poll(() => phone.asked('InAppBrowser.openInExternalBrowser').at(-1)).toEqual({ url });
    const promotion = app.locator('page-promo-detail');
    await openTab(app, 'Inbox');
    await row(app, 'You checked in a wheat beer during Wheat Week.').click();
    await promotion.getByRole('button', { name: 'Find a Pretzel' }).click();
    await opens('https://skerrymouth.example/wheat-week');
    await promotion.getByRole('link', { name: 'bar that takes part' }).click();
    await opens('https://skerrymouth.example/wheat-week/bars');
    await expect(promotion).not.toContainText('Retired');
    await phone.press('back');
    await row(app, 'Dark Nights at the Harbour').click();
    await expect(promotion).toContainText(/Unlocked \w{3} \d+, \d{4}\s*Retired/);
    // The retired promotion has no button, unlike the one before it, which offered 'Find a
    // Pretzel'.
    await expect(promotion.locator('.btn')).toHaveCount(0);
    await phone.press('back');
    await expect(dotted(app)).toHaveText(['Venues', 'News']);

    await segment(app, 'News').click();
    await inbox(app).getByText('Slow Thaw Week has begun').click();
    await inbox(app).getByText('How to rate a beer').click();
    await opens('https://skerrymouth.example/ratings');
    // Two openings came from the promotion and one from the text on rating. The tap on 'Slow Thaw
    // Week has begun' added none.
    expect(phone.asked('InAppBrowser.openInExternalBrowser')).toHaveLength(3);

    await segment(app, 'Venues').click();
    const suggestion = inbox(app).getByText('Tap here to suggest a venue.');
    await suggestion.click();
    await opens(expect.stringMatching(/\/venue\/suggest\?access_token=[^&]+&source=inbox$/));
    await inbox(app).getByRole('button', { name: 'Close' }).click();
    await expect(suggestion).toHaveCount(0);
    // Closing the suggestion is remembered as the text 'false', not as a boolean.
    await expect.poll(() => phone.state.preferences['suggestVerifiedVenue']).toBe('false');

    await phone.receivePush('New on tap', { pushType: 'venue' });
    // Venues is the segment on screen, and the push marks it even so.
    await expect(dotted(app)).toHaveText(['Venues']);
    await phone.receivePush('A toast', { pushType: 'checkin' });
    // The second push adds Activity and leaves the dot on Venues alone.
    await expect(dotted(app)).toHaveText(['Activity', 'Venues']);
  });
});
