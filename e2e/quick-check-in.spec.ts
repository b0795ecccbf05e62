/*
 * Takes a beer from the check-in sheet through posting to the cards shown afterwards. Answers of
 * the service are replaced, held back or refused by routes, and the form body that the app posts
 * is read back, so both the screen and the data sent are checked. Routes and request waits are set
 * up before the tap that triggers them, because a request that has already gone out can no longer
 * be caught.
 */
import type { Page, Route } from '@playwright/test';
import { dismiss, expect, hold, openBeerSheet, openTab, refuse, test } from './app';

test.use({ permissions: ['geolocation'], geolocation: { latitude: 55.42, longitude: -1.6 } });

const checkIn = (page: Page) => page.locator('page-quick-check-in').getByRole('button', { name: 'check-in', exact: true }).click();

test('the sheet checks a beer in, and stays when the server refuses', async ({ app }) => {
  await hold(app, '**/beer/userrating/**'); // with a rating set by the user, the check-in does not wait for this request
  await openBeerSheet(app);
  const sheet = app.locator('page-quick-check-in');
  // From no rating, each key press adds 0.25, so two presses give the '0.5' expected below.
  for (const _ of [1, 2]) await sheet.getByRole('slider').press('ArrowRight');
  await sheet.getByRole('button', { name: /^The Leaning Lighthouse/ }).click();
  // Kept in a constant because unroute below takes away only the route with this very function.
  // Within this test it hides the imported helper of the same name.
  const refuse = (route: Route) => route.fulfill({ status: 500, json: { meta: { error_detail: 'The cellar is flooded.' } } });
  await app.route('**/checkin/add?*', refuse);
  await checkIn(app);
  await expect(app.getByRole('alertdialog')).toContainText('The cellar is flooded.');
  await app.getByRole('button', { name: 'OK' }).click();
  await app.unroute('**/checkin/add?*', refuse);

  // Not awaited yet: the wait has to be running before the tap, or a quick request would slip past
  // it.
  const request = app.waitForRequest('**/checkin/add?*');
  await checkIn(app);
  const fields = new URLSearchParams((await request).postData()!);
  // The sheet was not filled in again after the refusal, so these values also show that the rating
  // and the venue outlived it. Form fields arrive as text, hence '0.5' and not 0.5.
  expect(Object.fromEntries(fields)).toMatchObject({
    rating: '0.5',
    foursquare: 'off',
    foursquare_id: expect.stringMatching(/^fsq-/),
    geolat: '55.42',
  });
  await expect(sheet).toHaveCount(0);
});

test('a quick tap on a slow network posts the earlier rating', async ({ app }) => {
  await app.route('**/beer/userrating/**', route => route.fulfill({ json: { meta: {}, response: { rating_score: 4.25 } } }));
  // Has to come after the route above: Playwright asks the route registered last first, so the
  // request is held before 4.25 can be given as the answer.
  const release = await hold(app, '**/beer/userrating/**');
  await openBeerSheet(app);
  const request = app.waitForRequest('**/checkin/add?*');
  await checkIn(app);
  // Shows that the check-in is waiting for the rating. Releasing earlier could let the answer
  // arrive before the tap's wait was ever tested.
  await expect(app.locator('ion-loading')).toBeVisible();
  release();
  expect(new URLSearchParams((await request).postData()!).get('rating')).toBe('4.25');
});

test('"Not Rated" is a choice, which the earlier rating does not replace', async ({ app }) => {
  // 0.25 is one step above no rating, so a single press to the left reaches "Not Rated".
  const earlier = { rating_score: 0.25, show_warning: 'https://quorvel.example/badge', warning_text: 'A badge is near.' };
  await app.route('**/beer/userrating/**', route => route.fulfill({ json: { meta: {}, response: earlier } }));
  await openBeerSheet(app);
  const sheet = app.locator('page-quick-check-in');
  // The earlier rating must be in place before the key press, or there would be nothing for the
  // user's choice to override.
  await expect(sheet.locator('rating-input')).toContainText('0.25');
  await sheet.getByRole('slider').press('ArrowLeft');
  await sheet.getByRole('button', { name: 'full Checkin' }).click();
  await expect(app.getByText('A badge is near.')).toBeVisible();
  await expect(app.locator('page-checkin rating-input')).not.toContainText('0.25');
});

test('"Add to list" leads from the sheet to the lists, and back', async ({ app }) => {
  await openBeerSheet(app);
  await app.locator('page-quick-check-in').getByRole('button', { name: 'add to list' }).click();
  await app.locator('page-add-to-list').getByRole('button', { name: 'Cancel' }).click();
  // Counts every modal, not just the one with the lists, so none may stay open behind it.
  await expect(app.locator('ion-modal')).toHaveCount(0);
});

test('a double tap opens one sheet, and what is chosen there goes on into the whole form', async ({ app }) => {
  await openTab(app, 'Discover');
  await app.getByRole('searchbox').click();
  // If the second click opened another sheet, the steps below would fail, since a Playwright
  // action refuses a locator that matches two elements.
  await app.locator('beer-item').first().getByRole('button', { name: 'more' }).dblclick();
  const sheet = app.locator('page-quick-check-in');
  await sheet.getByRole('slider').press('ArrowRight');
  await sheet.getByRole('button', { name: /^The Leaning Lighthouse/ }).click();
  await sheet.getByRole('button', { name: 'full Checkin' }).click();
  const form = app.locator('page-checkin');
  await expect(form.getByText('0.25')).toBeVisible();
  await expect(form.locator('venue-item')).toContainText('The Leaning Lighthouse');
  await expect(sheet).toHaveCount(0);
});

test('what a check-in has brought goes card by card, and lists lose what was drunk', async ({ app }) => {
  const tip = {
    promo_name: '',
    promo_type: '',
    promo_type_enhanced: 'did_you_know',
    promo_image: { image: '', size: { width: 9, height: 1 } },
  };
  const badge = { badge_id: 1, user_badge_id: 2, badge_name: 'Night Owl', badge_description: 'Twit.', badge_image: { lg: '' } };
  // The quantities are typed unknown because the lists below mix a number, a numeric text and a
  // word.
  const onList = (list_item_id: number, quantity: unknown, quantity_to_remove: unknown) => ({
    list_item_id,
    list_name: `List ${list_item_id}`,
    quantity,
    quantity_to_remove,
  });
  await app.route('**/checkin/add?*', async route => {
    // The request really goes through, and only the parts that matter here are put into its reply.
    const reply = await (await route.fetch()).json();
    const lists = [onList(1, '3', 1), onList(2, 1, 5), onList(3, 'some', 1)];
    Object.assign(reply.response, {
      badges: { items: [badge] },
      promotions: { items: [tip, { ...tip }] },
      list_remove_options: { items: lists },
    });
    await route.fulfill({ json: reply });
  });
  await openBeerSheet(app);
  await checkIn(app);
  const cards = app.locator('page-cheers swipe-away');
  // One badge, two tips and one card for all the lists make 4. The tips are equal, yet each gets
  // its own card.
  await expect(cards).toHaveCount(4);

  const sent: unknown[] = [];
  await app.route('**/custom_lists/updatequantity?*', route => {
    sent.push(JSON.parse(new URLSearchParams(route.request().postData()!).get('data')!));
    // The request is recorded before the count is read, so the first one sees length 1 and fails,
    // and later ones succeed.
    return route.fulfill(sent.length === 1 ? { status: 500, json: { meta: {} } } : { json: { meta: {}, response: {} } });
  });
  await app.getByRole('button', { name: 'remove more from List 1' }).click();
  await app.getByRole('button', { name: 'Confirm' }).click();
  await app.getByRole('button', { name: 'OK' }).click();
  await app.getByRole('button', { name: 'Confirm' }).click();
  await expect(cards).toHaveCount(3);
  // List 1 holds 3, loses the suggested 1 and one more by the tap, which leaves 1. List 2 would
  // fall to 1 - 5, but stops at 0. List 3 has no numeric quantity and is not sent.
  const left = [
    { list_item_id: 1, quantity: 1 },
    { list_item_id: 2, quantity: 0 },
  ];
  // The retry sends the same quantities, so the failed attempt has not been subtracted a second
  // time.
  expect(sent).toEqual([left, left]);

  await app.getByRole('button', { name: 'Dismiss' }).first().click();
  await expect(cards).toHaveCount(2);
  // The browser may scroll a card by itself while it lays it out; only the user dismisses it.
  const badgeCard = cards.filter({ hasText: 'Night Owl' });
  await badgeCard.evaluate(card => (card.scrollLeft = 0));
  // A card rests scrolled by its own width, and position 0 means swiped away. Without a pointer
  // press it has to return to rest.
  await expect.poll(() => badgeCard.evaluate(card => card.scrollLeft === card.clientWidth)).toBe(true);
  // The same scroll to 0 now follows a press, so it counts as the user's swipe and removes the
  // card.
  await badgeCard.dispatchEvent('pointerdown');
  await badgeCard.evaluate(card => card.scrollTo({ left: 0, behavior: 'smooth' }));
  await expect(cards).toHaveCount(1);
  // The success message holds back until the last card is gone.
  await expect(app.getByText(/^Success!/)).toHaveCount(0);
  await app.getByRole('button', { name: 'Dismiss' }).click();
  await expect(app.locator('page-cheers')).toHaveCount(0);
  await expect(app.getByText(/^Success!/)).toBeVisible();
});

test('the alerts that a card offers are turned on and off there, and are off again when the service refuses', async ({ app }) => {
  const venue = { venue_id: 304, venue_name: 'Ropewalk Taproom', subscribe_status: { is_subscribed: false } };
  const promotion = { promo_type: 'verified_venue', promo_type_enhanced: '', promo_image: { image: '' }, venue };
  await app.route('**/checkin/add?*', async route => {
    const reply = await (await route.fetch()).json();
    Object.assign(reply.response, { badges: { items: [] }, promotions: { items: [promotion] } });
    await route.fulfill({ json: reply });
  });
  await openTab(app, 'Activity'); // the feed below the card holds the same record
  await expect(app.locator('page-activity checkin-content').first()).toBeVisible();
  await openBeerSheet(app);
  await checkIn(app);

  const turnOn = app.getByRole('button', { name: 'Turn on notifications' });
  const isOn = app.getByRole('button', { name: 'Notifications on' });
  // A function, since every tap needs a fresh wait. Promise.all starts that wait before the click.
  const saved = () => app.waitForResponse('**/venue/subscribe/**');
  await Promise.all([saved(), turnOn.click()]);
  await Promise.all([saved(), isOn.click()]);
  await expect(turnOn).toBeVisible();

  await refuse(app, '**/venue/subscribe/**');
  const release = await hold(app, '**/venue/subscribe/**');
  await turnOn.click();
  // The answer is still held here, so this click succeeds only if the button changes at once,
  // without waiting for the service.
  await isOn.click();
  release();
  await dismiss(app);
  await expect(turnOn).toBeVisible();
});
