/*
 * Drives the event pages in a browser through the user's plans for an event: going, interested,
 * leaving, sharing and adding to the calendar. Most checks compare two places that show one event,
 * such as the detail page and the card beneath it, so a change made on one has to reach the other
 * without reopening the list. Helpers from the app module make the service refuse, delay or lose
 * an answer before the click that needs it. The last tests run once per device and read what the
 * app asked of the native plugins.
 */
import type { Page } from '@playwright/test';
import { dismiss, expect, hold, loseResponse, openPage, openTab, refresh, refuse, test } from './app';
import { button } from './lists';

const DRUMLIN = { venue: { venue_id: 304 } };

const event = (app: Page) => app.locator('page-event-detail');
/**
 * Limited to the venue's list, because the profile names the same event. Locators are looked up
 * anew at each use, so this finds the card again after pages have opened and closed above it.
 */
const card = (app: Page) => app.locator('page-venue-events event-card').filter({ hasText: 'Foghorn Sounding' });
const profileEvents = (app: Page) => app.locator('profile-events');

test('an event that the user goes to says so on its card, its page, among its guests and on the profile', async ({ app }) => {
  await openTab(app, 'Profile');
  await expect(profileEvents(app)).not.toContainText('Foghorn Sounding');
  await openTab(app, 'Discover');
  await openPage(app, 'VenueEventsPage', DRUMLIN);
  await button(card(app), 'event details').click();
  await button(event(app), 'going to event').click();
  await button(event(app), 'View Going').click();
  await expect(app.locator('page-event-attend-list user-row').filter({ hasText: 'demo' })).toBeVisible();
  await app.goBack();
  // The refreshed record is still the card's.
  await Promise.all([app.waitForResponse(/inventory\/event\/\d/), refresh(event(app))]);
  // Choosing interest takes going back without a question. Going is then chosen again, so the card
  // below has to follow a change made after the record was read anew.
  await button(event(app), 'interested in event').click();
  await expect(button(event(app), 'going to event')).toHaveAttribute('aria-pressed', 'false');
  await button(event(app), 'going to event').click();
  await app.goBack();
  await expect(card(app)).toContainText(/Going • \d+ people/);
  await expect(button(card(app), 'share event')).toBeVisible();
  await openTab(app, 'Profile');
  await expect(profileEvents(app)).toContainText('Foghorn Sounding');

  // Leaving is asked for first.
  await profileEvents(app).getByText('Foghorn Sounding').click();
  const going = button(event(app), 'going to event');
  // The first round answers Cancel and the second OK, which shows that the button changes on the
  // answer and not on the click.
  await going.click();
  await app.getByRole('alertdialog').getByRole('button', { name: 'Cancel' }).click();
  await expect(going).toHaveAttribute('aria-pressed', 'true');
  await going.click();
  await app.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(going).toHaveAttribute('aria-pressed', 'false');
  await app.goBack();
  await expect(profileEvents(app)).not.toContainText('Foghorn Sounding');
});

test('interest shows at once on a card, and goes when the service refuses it', async ({ app }) => {
  await openPage(app, 'VenueEventsPage', DRUMLIN);
  await refuse(app, '**/inventory/event/attend/*', 1);
  // The answer waits until answer() is called. The pressed state seen before that can therefore
  // come from the app alone, and the refusal has to undo it.
  const answer = await hold(app, '**/inventory/event/attend/*');
  const interested = button(card(app), 'interested in event');
  await interested.click();
  await expect(interested).toHaveAttribute('aria-pressed', 'true');
  answer();
  await dismiss(app);
  await expect(interested).toHaveAttribute('aria-pressed', 'false');

  await refuse(app, '**/inventory/event/attend/*');
  // Two quick clicks with every request refused must still end where they began, at not pressed.
  await interested.dblclick();
  await dismiss(app);
  await expect(interested).toHaveAttribute('aria-pressed', 'false');
});

test('a plan holds although its response was lost, and the guests are counted anew', async ({ app }) => {
  await openPage(app, 'VenueEventsPage', DRUMLIN);
  await button(card(app), 'event details').click();
  const going = button(event(app), 'going to event');
  await loseResponse(app, '**/inventory/event/attend/*');
  // The wait is set up before the click, otherwise a quick reading of the event could be missed.
  // That reading is what gives the card its count.
  await Promise.all([app.waitForResponse(/inventory\/event\/\d/), going.click()]);
  await app.goBack();
  await expect(card(app)).toContainText(/Going • \d+ people/);
  await expect(app.getByRole('alertdialog')).toHaveCount(0);
});

test('an event that cannot be loaded can be tried again', async ({ app }) => {
  // One refusal is spent on the first load, so "Try again?" gets through.
  await refuse(app, '**/inventory/event/*', 1);
  await openPage(app, 'EventDetailPage', { event_id: 801 });
  await dismiss(app);
  await button(event(app), 'Try again?').click();
  await expect(event(app).locator('checkin-content')).toContainText('Lantern Hill Pale Ale');
  await event(app).getByText('See All').click();
  const guests = app.locator('page-event-attend-list');
  await expect(guests.locator('user-row').first()).toBeVisible();
  await guests.getByRole('tab', { name: 'Interested' }).click();
  // Either one guest or one notice that there is none will do, but not both and not neither.
  await expect(guests.locator('user-row, empty-item')).toHaveCount(1);
});

for (const device of ['android', 'ios'] as const)
  test.describe(`on ${device}`, () => {
    test.use({ device });

    test('an event goes to the calendar and to others', async ({ app, phone }) => {
      await openPage(app, 'EventDetailPage', { event_id: 805 });
      const add = button(event(app), '+ Add to Calendar');
      await add.click();
      await expect(app.getByText('You have added this event to your calendar!')).toBeVisible();
      const [entry] = phone.asked('CapacitorCalendar.createEventWithPrompt') as { startDate: number; endDate: number }[];
      expect(entry).toMatchObject({
        title: 'Foghorn Sounding',
        location: 'Drumlin Taproom',
        description: expect.stringContaining('provided.\n\nThe horn'),
      });
      // Four hours in milliseconds: 4 * 3,600,000 = 14,400,000.
      expect(entry.endDate - entry.startDate).toBe(4 * 3_600_000);

      // Set after the first entry has succeeded, so the same button is seen to report both
      // outcomes.
      phone.failing.add('CapacitorCalendar.createEventWithPrompt');
      await add.click();
      await expect(app.getByText('We had an error adding this event to your calendar.')).toBeVisible();

      await button(event(app), 'share event').click();
      await expect
        .poll(() => phone.asked('Share.share'))
        .toEqual([{ text: expect.stringMatching(/^Foghorn Sounding by Drumlin Taproom on Quorvel - http.*\/event\/805$/) }]);
    });
  });
