/*
 * Checks the event lists of the hub, of a venue and of a user: what they ask the service for, what
 * they keep, and how they recover from a refused request. Most tests collect the queries sent to
 * an address in an array that keeps growing, and compare it with what the tabs, searches and
 * scrolling should have caused. An array given to toMatchObject must have the same length, so a
 * superfluous request fails the test too, while parameters that are not named are ignored.
 */
import type { Locator, Page } from '@playwright/test';
import { dismiss, expect, openPage, refresh, refuse, test, tokenOf } from './app';
import { button, queriesOf, scrollToEnd, search } from './lists';

/**
 * The position set for the browser below, as text, because query parameters arrive as strings. The
 * two have to be changed together.
 */
const atHarbour = { lat: '55.42', lng: '-1.6' };
const nearby = '**/inventory/nearby_events*';

const tab = (page: Locator, name: string) => page.getByRole('tab', { name });
const card = (page: Locator, heading: string) =>
  page.locator('qv-card').filter({ has: page.page().getByRole('heading', { name: heading }) });

async function choose(app: Page, opener: string, text: string): Promise<void> {
  await button(app, opener).click();
  await button(app.locator('ion-action-sheet'), text).click();
  // Waits for the sheet to close, so the next step neither hits the closing sheet nor reads its
  // buttons.
  await expect(app.locator('ion-action-sheet')).toHaveCount(0);
}

test.describe('at the harbour', () => {
  test.use({ permissions: ['geolocation'], geolocation: { latitude: 55.42, longitude: -1.6 } });

  test('the hub loads each list once for each area, and a cancelled search brings both back', async ({ app }) => {
    const queries = queriesOf(app, '/inventory/nearby_events');
    const page = app.locator('page-events');
    // Reads the names as they are at this moment, without waiting, which is why most uses are
    // polled.
    const names = () => page.locator('qv-loaded event-item .name').allTextContents();
    await openPage(app, 'EventsPage');
    await expect(card(page, 'Your Events').locator('event-card')).not.toHaveCount(0);
    await expect(card(page, 'Recently Added').locator('event-card')).toHaveCount(10);
    await expect(card(page, 'All Events')).toContainText('Within 10 mi');
    await scrollToEnd(page);
    // The first page has 25 events, so a greater number proves that scrolling brought the next
    // one.
    await expect.poll(async () => (await names()).length).toBeGreaterThan(25);
    const upcoming = await names();
    await tab(page, 'Trending').click();
    await expect.poll(async () => (await names()).length).toBe(25);
    const trending = await names();
    expect(trending[0]).not.toBe(upcoming[0]);
    // Three requests in all: the first page, the one at offset 25 and the first page of the other
    // order. Recent events are asked for with the first one and not again for the trending list.
    expect(queries).toMatchObject([
      { ...atHarbour, radius: '10', sort: 'upcoming', offset: '0', show_recents: 'true' },
      { sort: 'upcoming', offset: '25' },
      { ...atHarbour, sort: 'popular', offset: '0', show_recents: 'false' },
    ]);

    await refuse(app, nearby, 1);
    await search(page, 'Ammerbrunn');
    await dismiss(app);
    // The refused search leaves the trending list of the harbour in place, along with the user's
    // own events.
    expect(await names()).toEqual(trending);
    await expect(card(page, 'Your Events')).toBeVisible();

    await search(page, 'Ammerbrunn');
    await expect(page).toContainText("Couldn't find any trending events within 10 miles of Ammerbrunn.");
    await expect(card(page, 'Your Events')).toHaveCount(0);
    await tab(page, 'Upcoming').click();
    await expect(page).toContainText("Couldn't find any events within 10 miles of Ammerbrunn.");
    expect(queries.slice(-2)).toMatchObject([
      { sort: 'popular' },
      { lat: queries.at(-2)!['lat'], sort: 'upcoming', show_recents: 'false' },
    ]);

    const asked = queries.length;
    await button(page, 'Cancel search').click();
    // The list comes back with the events loaded by scrolling, not just its first 25. The
    // unchanged number of requests below shows that both lists were kept.
    await expect.poll(names).toEqual(upcoming);
    await tab(page, 'Trending').click();
    await expect.poll(names).toEqual(trending);
    expect(queries).toHaveLength(asked);
  });

  test('a new radius holds for both lists, for a searched place and after its search', async ({ app }) => {
    const queries = queriesOf(app, '/inventory/nearby_events');
    const page = app.locator('page-events');
    await openPage(app, 'EventsPage');
    await tab(page, 'Trending').click();
    // Both lists must have been asked for at the old radius first; the slice below skips these two
    // requests.
    await expect.poll(() => queries.length).toBe(2);
    await choose(app, 'Distance', '1 mile');
    await expect(card(page, 'All Events')).toContainText('Within 1 mi');
    // The change was made on the other tab, yet this list has to load again with radius 1, not
    // show what it kept.
    await tab(page, 'Upcoming').click();
    await expect
      .poll(() => queries.slice(2))
      .toMatchObject([
        { radius: '1', sort: 'popular' },
        { radius: '1', sort: 'upcoming' },
      ]);

    await search(page, 'Ammerbrunn');
    await expect(page).toContainText('within 1 mile of Ammerbrunn.');
    await choose(app, 'Distance', '5 miles');
    await expect(page).toContainText('within 5 miles of Ammerbrunn.');
    await button(page, 'Cancel search').click();
    await expect(page.locator('qv-loaded event-card')).not.toHaveCount(0);
    // The lists kept from before the search were loaded for 1 mile. Since the radius is now 5,
    // they are loaded again at the harbour instead of being brought back.
    expect(queries.at(-1)).toMatchObject({ ...atHarbour, radius: '5' });

    await refuse(app, nearby, 1);
    await choose(app, 'Distance', '1 mile');
    await dismiss(app);
    // A radius whose request was refused is not kept: the card still says 5, which matches the
    // events on the screen.
    await expect(card(page, 'All Events')).toContainText('Within 5 mi');
  });

  test("nearby events load when the user's own fail, and both can be tried again", async ({ app }) => {
    const page = app.locator('page-events');
    await refuse(app, '**/user/events*', 1);
    await openPage(app, 'EventsPage');
    await dismiss(app);
    await expect(page.locator('qv-loaded event-card')).toHaveCount(25);
    await expect(card(page, 'Your Events')).toHaveCount(0);

    await refuse(app, nearby, 1);
    await tab(page, 'Trending').click();
    await dismiss(app);
    // One tap repeats both failed requests, so the user's own events appear as well as the
    // trending ones.
    await button(page, 'Try again?').click();
    await expect(page.locator('qv-loaded event-card')).toHaveCount(25);
    await expect(card(page, 'Your Events')).toBeVisible();
    await refresh(page);

    await tab(page, 'Upcoming').click();
    // Looks for a recent event that is not marked yet, so the tap below switches it on.
    const recent = card(page, 'Recently Added')
      .locator('event-card')
      .filter({ has: app.locator('[aria-pressed=false]') });
    // Kept as text, since the locator above no longer matches this event once its button is
    // pressed.
    const name = await recent.first().locator('.name').textContent();
    const same = page.locator('event-card').filter({ hasText: name! }).locator('[aria-pressed]');
    // The event is in two places, among the recent ones and in the full list. Marking one must
    // mark the other.
    await expect(same).toHaveCount(2);
    await same.first().click();
    await expect(same.last()).toHaveAttribute('aria-pressed', 'true');
  });
});

test("a venue's past events load when first shown; an alert that was not saved is taken back", async ({ app }) => {
  const queries = queriesOf(app, '/inventory/events/308');
  const page = app.locator('page-venue-events');
  await openPage(app, 'VenueEventsPage', { venue: { venue_id: '308' } });
  // An array with one pattern also requires that there is exactly one card.
  await expect(page.locator('event-card')).toHaveText([/Bottles From the Back Shelf/]);
  await tab(page, 'Past').click();
  await expect(page).toContainText("This venue doesn't have any past events");
  await tab(page, 'Current').click();
  await tab(page, 'Past').click();
  await refresh(page);
  // The current list sends no type, hence undefined. The first past is the first visit to the tab,
  // the second is the refresh; returning to the tab in between asks for nothing.
  await expect.poll(() => queries.map(({ type }) => type)).toEqual([undefined, 'past', 'past']);

  // Looked up at the time of the check, so it may be defined while no sheet is open.
  const checked = app.locator('ion-action-sheet [aria-current]');
  await choose(app, 'Alerts', 'New Events');
  await refuse(app, '**/venue/subscribe/*', 1);
  await choose(app, 'Alerts', 'None');
  await dismiss(app);
  await button(app, 'Alerts').click();
  // The sheet is opened again because the mark in it shows which choice is held: the saved one,
  // not the refused None.
  await expect(checked).toHaveText('New Events');
});

test.describe('with a 24-hour clock', () => {
  test.use({ settings: { timeFormat: '24' } });

  test("a user's events page on, and the past ones keep 12-hour times", async ({ app }) => {
    const queries = queriesOf(app, '/user/events');
    const page = app.locator('page-user-events');
    const cards = page.locator('event-card');
    await openPage(app, 'UserEventsPage', { isProfilePage: true, isAuthedProfile: true });
    await expect(cards.first()).toContainText('• 20:00');
    await tab(page, 'Past').click();
    // The pattern accepts whatever kind of space stands before PM, including a no-break one, which
    // date formatting may use.
    await expect(cards.first()).toContainText(/• \d+:\d\d\sPM/);
    await expect(button(cards.first(), 'event details')).toHaveCount(0);
    await scrollToEnd(page);
    await expect.poll(() => cards.count()).toBeGreaterThan(25);
    // Paging continues within the past events: the request at offset 25 still carries their type.
    expect(queries).toMatchObject([{ offset: '0' }, { type: 'past', offset: '0' }, { type: 'past', offset: '25' }]);
  });
});

test("on another user's list the buttons are about the user's own plans", async ({ app }) => {
  const page = app.locator('page-user-events');
  const user = { user_name: 'miraholt' };
  await openPage(app, 'UserEventsPage', { user, isProfilePage: true, isAuthedProfile: false, userFirstName: 'Mira' });
  // Picks an event that Mira attends and the signed-in user has not marked, so the two states can
  // be told apart.
  const event = page
    .locator('event-card')
    .filter({ hasText: 'Mira is going' })
    .filter({ has: app.locator('[aria-pressed=false]') })
    .first();
  const name = await event.locator('.name').textContent();
  await button(event, 'interested in event').click();
  // Asks the service itself, with the token of demo, whether the event is now among that user's
  // plans. The screen alone would not prove that it was saved.
  const own = async () => {
    const reply = await app.request.get('/v4/user/events', { params: { ...(await tokenOf(app, 'demo')), timezone: 0, offset: 0 } });
    return (await reply.json()).response.items.map(({ event_name }: { event_name: string }) => event_name);
  };
  await expect.poll(own).toContain(name);
  // Marking the event for oneself leaves the line about Mira as it was.
  await expect(page.locator('event-card').filter({ hasText: name! })).toContainText('Mira is going');
});
