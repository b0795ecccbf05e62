import type { Page } from '@playwright/test';
import { dismiss, expect, inside, openTab, refuse, test, tokenOf } from './app';

const inbox = (page: Page) => page.locator('page-inbox');
const segment = (page: Page, name: string) => inbox(page).getByRole('tab', { name });
const dotted = (page: Page) => inbox(page).locator('qv-segment .news');
const tabDot = (page: Page) => page.locator('.tab-bar .news[aria-label^=Inbox]');
const row = (page: Page, text: string | RegExp) => inbox(page).locator('notification-row', { hasText: text }).first();
const pull = (page: Page) => inbox(page).locator('ion-refresher').dispatchEvent('ionRefresh');

test("a new friend's toast and comment bring the dots, and lead to the check-in", async ({ app }) => {
  await expect(tabDot(app)).toBeVisible();
  await openTab(app, 'Inbox');
  await expect(dotted(app)).toHaveText(['Activity', 'Venues', 'News']);
  await expect(tabDot(app)).toHaveCount(0);
  await segment(app, 'News').click();
  await expect(dotted(app)).toHaveText(['Venues']);
  await segment(app, 'Venues').click();
  await expect(dotted(app)).toHaveCount(0);
  await segment(app, 'Activity').click();

  const demo = { params: await tokenOf(app, 'demo') };
  const newcomer = { params: await tokenOf(app, 'newcomer') };
  await app.request.get('/v4/friend/request/1', newcomer);
  await app.request.get('/v4/friend/accept/2', demo);
  const added = await app.request.post('/v4/checkin/add', { ...demo, form: { bid: 5012, shout: 'To new friends.' } });
  const { checkin_id, beer, brewery } = (await added.json()).response;
  await app.request.post(`/v4/checkin/toast/${checkin_id}`, newcomer);
  await app.request.post(`/v4/checkin/addcomment/${checkin_id}`, { ...newcomer, form: { comment: 'Cheers, Robin!' } });

  // Any response brings the count; the list waits for a pull.
  await openTab(app, 'Activity');
  await expect(tabDot(app)).toBeVisible();
  await openTab(app, 'Inbox');
  await expect(row(app, 'Kim Marlow')).toHaveCount(0);
  await pull(app);
  const what = `your check-in of ${beer.beer_name} by ${brewery.brewery_name}.`;
  await expect(row(app, 'Kim Marlow toasted')).toContainText(`Kim Marlow toasted ${what}`);
  await expect(dotted(app)).toHaveText(['Activity']);
  await expect(tabDot(app)).toHaveCount(0);

  await row(app, `Kim Marlow commented on ${what}`).click();
  await expect(app.locator('page-checkin-detail')).toContainText('Cheers, Robin!');
  await app.getByRole('button', { name: 'Back' }).click();
  await expect(row(app, 'Kim Marlow')).toBeVisible();
  await expect(dotted(app)).toHaveCount(0);

  await refuse(app, '**/v4/notifications?*');
  await pull(app);
  await dismiss(app);
  await expect(row(app, 'Kim Marlow')).toBeVisible();
});

test('every kind of row opens its page with its own record', async ({ app }) => {
  const response = (address: RegExp) => app.waitForResponse(address).then(async reply => (await reply.json()).response);
  const [loaded] = await Promise.all([response(/v4\/notifications\?/), openTab(app, 'Inbox')]);
  // Pushes are recorded and not carried out, so that the inbox stays on screen.
  const pushes = await (
    await inside(app)
  ).evaluateHandle(({ stacks }) => {
    const pushes: unknown[] = [];
    stacks.active.push = async (name, params) => pushes.push([name, params]);
    return pushes;
  });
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
    const { checkin_id } = notifications.find(one => one.notification_type === type)!;
    expect(await lastPush(), type).toEqual(['CheckinDetailPage', { checkin_id }]);
  }

  const [{ items: updates }] = await Promise.all([response(/notifications\/subscriptions/), segment(app, 'Venues').click()]);
  const firstOf = (type: string) => {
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
    expect(await lastPush(), name).toMatchObject([name, params]);
  }
});

test.describe('on a phone', () => {
  test.use({ device: 'android' });

  test('promotions, news and the suggestion open the browser, and pushes set the dots', async ({ app, phone }) => {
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
    await expect(promotion.locator('.btn')).toHaveCount(0);
    await phone.press('back');
    await expect(dotted(app)).toHaveText(['Venues', 'News']);

    await segment(app, 'News').click();
    await inbox(app).getByText('Slow Thaw Week has begun').click();
    await inbox(app).getByText('How to rate a beer').click();
    await opens('https://skerrymouth.example/ratings');
    expect(phone.asked('InAppBrowser.openInExternalBrowser')).toHaveLength(3);

    await segment(app, 'Venues').click();
    const suggestion = inbox(app).getByText('Tap here to suggest a venue.');
    await suggestion.click();
    await opens(expect.stringMatching(/\/venue\/suggest\?access_token=[^&]+&source=inbox$/));
    await inbox(app).getByRole('button', { name: 'Close' }).click();
    await expect(suggestion).toHaveCount(0);
    await expect.poll(() => phone.state.preferences['suggestVerifiedVenue']).toBe('false');

    await phone.receivePush('New on tap', { pushType: 'venue' });
    await expect(dotted(app)).toHaveText(['Venues']);
    await phone.receivePush('A toast', { pushType: 'checkin' });
    await expect(dotted(app)).toHaveText(['Activity', 'Venues']);
  });
});
