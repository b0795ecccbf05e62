/*
 * Drives the Discover tab in a browser: search while typing or on Enter, the start view with its
 * recommendations and recent picks, and the same search on simulated phones. The small locator
 * helpers look the page up anew at the moment of use, so they stay valid across reloads and new
 * results. Tests that need a late, failed or altered reply put a route in place before the action
 * that sends the request. Checks that something is absent mostly follow one that shows the page
 * has settled, since an absence check passes at once on a page that has not drawn yet.
 */
import type { Page, Route } from '@playwright/test';
import { earnNothing, expect, openTab, refuse, test, waitForQuiet } from './app';

const box = (app: Page) => app.getByRole('searchbox', { name: 'Beers, breweries, or venues' });
const page = (app: Page) => app.locator('page-discover');
const beers = (app: Page) => page(app).locator('beer-item');
const results = (app: Page, kind: string) => page(app).getByRole('tab', { name: kind });

/** Intercepts the searches for one text; all others go to the service. */
const answer = (app: Page, text: string, how: (route: Route) => Promise<void>) =>
  app.route('**/queries', route => (route.request().postData()?.includes(`"query":"${text}"`) ? how(route) : route.fallback()));

test('typing finds beers, breweries and places; words in quotes count as they are', async ({ app }) => {
  // Typed key by key, unlike the fill calls below, so the search has to cope with a text that
  // grows.
  await box(app).pressSequentially('lant');
  await expect(beers(app).first()).toContainText('Lantern Hill Pale Ale');
  await box(app).fill('hollin');
  await results(app, 'Brewery').click();
  await expect(page(app).locator('brewery-item')).toContainText('Hollin Yard Brewery');
  await results(app, 'Venue').click();
  await expect(page(app).locator('venue-item').first()).toContainText('Hollin Yard');

  await results(app, 'Beer').click();
  // In quotes, lant has to be a word of its own: Lantern no longer matches, and the page offers to
  // add the beer instead.
  await box(app).fill('“lant”');
  await expect(page(app)).toContainText('Tap here to add “lant”.');
  await expect(beers(app)).toHaveCount(0);
  await box(app).fill('“lantern hill”');
  await expect(beers(app).first()).toContainText('Lantern Hill Pale Ale');
});

test('after a tap on the cross, other words can be typed at once', async ({ app }) => {
  await box(app).fill('hollin');
  await results(app, 'Brewery').click();
  await page(app).getByRole('button', { name: 'Clear' }).click();
  // The keyboard types into whatever has the focus, so this works only if the tap on Clear put the
  // focus back into the box.
  await app.keyboard.type('lant');
  await expect(box(app)).toHaveValue('lant');
});

test('whoever has verified the e-mail address is not asked again', async ({ app }) => {
  // The route handler reads this variable at the time of a request, so changing it later changes
  // the reply to the next reload.
  let is_email_verified = false;
  await app.route('**/helpers/appInit*', async route => {
    // The service's own reply is kept and emailVerify alone is replaced, so the rest of the
    // start-up runs on real data.
    const json = await (await route.fetch()).json();
    Object.assign(json.response, { emailVerify: { is_email_verified } });
    await route.fulfill({ json });
  });
  const question = page(app).getByRole('button', { name: 'Verify your email' });
  await app.reload();
  await expect(question).toBeVisible();
  is_email_verified = true;
  await app.reload();
  // Waits for the start view first. The count of zero below would otherwise pass on a page that is
  // still loading.
  await expect(page(app).getByText('Need a ride?')).toBeVisible();
  await expect(question).toHaveCount(0);
});

test('Tab passes the search box, and Escape leads back to it from the results', async ({ app }) => {
  const start = page(app).getByText('Need a ride?');
  await box(app).focus();
  await app.keyboard.press('Tab');
  await app.keyboard.press('Tab');
  await expect(page(app).getByRole('button', { name: /^Verified Venues/ })).toBeFocused();
  // Moving through the box with Tab must not open the search: the start view is still there.
  await expect(start).toBeVisible();

  // Runs once with the focus in the box and once on the first result. The second locator finds its
  // beer when it is used, so it can be written down before there are results.
  for (const from of [box(app), beers(app).first()]) {
    await box(app).focus();
    await app.keyboard.type('lant');
    await expect(beers(app).first()).toContainText('Lantern');
    await from.focus();
    await app.keyboard.press('Escape');
    await expect(start).toBeVisible();
    await expect(box(app)).toBeFocused();
    // The empty box is also what the next round needs, because it types without clearing first.
    await expect(box(app)).toHaveValue('');
  }
});

test('a list goes on below its first page', async ({ app }) => {
  await box(app).fill('a');
  await expect(beers(app).first()).toBeVisible();
  // Unlike expect, count does not wait, hence the visibility check before it. The number is
  // compared rather than fixed, so the test does not depend on the page size.
  const first = await beers(app).count();
  await beers(app).last().scrollIntoViewIfNeeded();
  await expect.poll(() => beers(app).count()).toBeGreaterThan(first);
});

test('the newest text counts, and a failed search is told in place', async ({ app }) => {
  let release!: () => void;
  // The function given to a Promise runs at once, so release is set before anyone calls it. The
  // exclamation mark tells TypeScript so.
  const held = new Promise<void>(done => (release = done));
  let arrived = false;
  await answer(app, 'fog', async route => {
    // The reply is fetched first and then held back, which makes it a genuine result that merely
    // comes too late.
    const response = await route.fetch();
    await held;
    await route.fulfill({ response });
    arrived = true;
  });
  await answer(app, 'lan', route => route.abort());

  // Both texts follow each other without a pause. A search for fog still has to go out, or the
  // poll for arrived would time out.
  await box(app).fill('fog');
  await box(app).fill('night');
  await expect(beers(app).first()).toContainText('Night');
  release();
  // The old reply must have been delivered before the list is checked again. Without this wait the
  // second check could pass before fog had a chance to replace night.
  await expect.poll(() => arrived).toBe(true);
  await expect(beers(app).first()).toContainText('Night');

  await box(app).fill('lan');
  await expect(page(app)).toContainText('The search cannot be reached.');
  await expect(app.getByRole('alertdialog')).toHaveCount(0);
  // Adds one letter to make lant, which the route for lan does not catch, so this search succeeds
  // and the message has to go.
  await box(app).pressSequentially('t');
  await expect(beers(app).first()).toContainText('Lantern');
  await expect(page(app)).not.toContainText('The search cannot be reached.');
});

test('when a text that found nothing is deleted, the recent picks come back, without the segments of results', async ({ app }) => {
  await box(app).fill('zzz');
  await expect(page(app)).toContainText("Can't find the beer?");
  await box(app).clear();
  await expect(page(app)).toContainText('Recently Selected');
  // Even a search without results shows the segments, so they have to be removed when the box is
  // emptied.
  await expect(results(app, 'Beer')).toHaveCount(0);
});

test.describe('without search as you type', () => {
  test.use({ settings: { disable_auto: false } });

  test('Enter searches, and a failure is told once', async ({ app }) => {
    await box(app).fill('fog signal');
    // Gives a search that starts by itself time to show up. Without the pause the count of zero
    // would pass right after the typing.
    await app.waitForTimeout(300);
    await expect(results(app, 'Beer')).toHaveCount(0);
    await app.keyboard.press('Enter');
    await expect(beers(app).first()).toContainText('Fog Signal');

    await answer(app, 'lan', route => route.abort());
    await box(app).fill('lan');
    await app.keyboard.press('Enter');
    // A click fails if several elements match, so this also requires a single dialog with a single
    // button. The count below then shows that no second dialog follows.
    await app.getByRole('alertdialog').getByRole('button').click();
    await expect(app.getByRole('alertdialog')).toHaveCount(0);
    // The failed search leaves the earlier results on the screen.
    await expect(beers(app).first()).toContainText('Fog Signal');
  });
});

// Inside this test the page fixture hides the helper of the same name, which is why the locators
// start from app.
test('what the service could not load can be tried again, and the lists come with the recommendations', async ({ page, app }) => {
  const addresses = ['**/beer/recommend?*', '**/helpers/cms?*'];
  for (const address of addresses) await refuse(page, address);
  await page.reload();
  const again = app.locator('recommended-beers').getByRole('button', { name: 'Try again?' });
  await expect(again).toBeVisible();
  // A route is removed by the same pattern it was added with, so both loops share one list.
  for (const address of addresses) await page.unroute(address);
  // One tap has to load both refused parts again, the recommendations and the featured lists.
  await again.click();
  await expect(app.locator('recommended-card').first()).toBeVisible();
  await expect(app.locator('start-view')).toContainText('Featured Lists');
});

test('what was opened is offered again, until it is cleared', async ({ app }) => {
  await box(app).fill('hollin');
  await results(app, 'Brewery').click();
  await page(app).locator('brewery-item').click();
  await app.getByRole('button', { name: 'Back' }).click();
  await app.getByRole('button', { name: 'Cancel search' }).click();
  await expect(page(app)).toContainText('Need a ride?');

  await box(app).click();
  await expect(page(app).locator('search-view .row').first()).toContainText('Hollin Yard Brewery');
  await page(app).getByRole('button', { name: 'Clear' }).click();
  await expect(page(app).locator('search-view .row')).toHaveCount(0);
  // Choosing the tab that is already open leaves the search and leads back to the start view.
  await openTab(app, 'Discover');
  await expect(page(app)).toContainText('Need a ride?');
});

test('a recommended beer leaves the list once it has been checked in, and is marked in the search', async ({ newcomer: app }) => {
  await earnNothing(app);
  const cards = page(app).locator('recommended-card');
  await expect(cards).toHaveCount(10);
  // The name is kept as text, because the first card will be a different beer after the check-in.
  const name = (await cards.first().locator('.name').textContent())!;
  await cards.first().getByRole('button', { name }).first().click();
  await app.getByRole('button', { name: 'Check-in', exact: true }).click();
  // Starts listening before the tap that leads to this request, so a quick response is not missed.
  // It is awaited further down, before the search, because the mark on a beer depends on that
  // list.
  const hadBeers = app.waitForResponse('**/user/user_beer_list?*');
  await app.locator('page-checkin').getByRole('button', { name: 'Check-in', exact: true }).click();
  await expect(app.locator('page-checkin')).toHaveCount(0);
  await openTab(app, 'Discover');
  // Nine, not ten: the place of the beer is not filled by another one.
  await expect(cards).toHaveCount(9);
  await expect(cards.filter({ hasText: name })).toHaveCount(0);
  await hadBeers;
  await box(app).fill(name);
  await expect(beers(app).filter({ hasText: name }).getByAltText('previously checked-in')).toBeVisible();
});

test('a bell that the server refuses to ring goes back', async ({ app }) => {
  await app.route('**/beer/subscribe/**', route => route.abort());
  const bell = page(app).getByRole('button', { name: 'subscribe to notifications' }).first();
  const before = (await bell.getAttribute('aria-pressed'))!;
  // The second tap comes while the first request may still be under way. After both refusals the
  // bell must show what it showed at the start, whichever state that was.
  await bell.dblclick();
  await expect(app.getByRole('alertdialog')).toBeVisible();
  await expect(bell).toHaveAttribute('aria-pressed', before);
});

// The const assertion keeps the two names as literal types instead of widening them to string.
for (const device of ['android', 'ios'] as const)
  test.describe(`on ${device}`, () => {
    test.use({ device });

    test('a search names the app that asks, and tells when nobody answers', async ({ app, phone }) => {
      await box(app).fill('têtue');
      await expect(beers(app).first()).toContainText('Têtue Blonde');
      // Takes the latest call, which is the search just shown. The expected Referer contains the
      // device, for example android in the first round.
      expect(phone.asked('CapacitorHttp.post').at(-1)).toMatchObject({ headers: { Referer: `https://${device}.quorvel.example` } });

      phone.state.online = false;
      await box(app).fill('lantern hill');
      await expect(page(app)).toContainText('The search cannot be reached.');
    });
  });

test.describe('on Android', () => {
  test.use({ device: 'android' });

  test('back leaves the search, then the app', async ({ app, phone }) => {
    await box(app).fill('lantern');
    await expect(beers(app).first()).toBeVisible();
    await phone.press('back');
    await expect(page(app)).toContainText('Need a ride?');
    await expect(box(app)).toHaveValue('');
    // The first press must have closed the search and nothing more. The start view was awaited
    // above, so the press has been handled by now.
    expect(phone.asked('App.exitApp')).toHaveLength(0);
    await phone.press('back');
    await expect.poll(() => phone.asked('App.exitApp')).toHaveLength(1);
  });
});

test.describe('with a position', () => {
  test.use({ permissions: ['geolocation'], geolocation: { latitude: 55.42, longitude: -1.6 } });

  test('the row of local badges is there only when it leads to some', async ({ app }) => {
    await waitForQuiet(app);
    // The handler is the resolve function itself: the request stays unanswered, and the promise
    // hands its route to the test. It keeps the first match, so a request left over from before
    // the reload would take the wrong place.
    const held = new Promise<Route>(resolve => void app.route('**/venue/localbadges**', resolve));
    await app.reload();
    const row = app.getByRole('button', { name: /^Nearby Local Badges/ });
    // While the answer is pending the row is shown; it goes once the count turns out to be 0.
    await expect(row).toBeVisible();
    await (await held).fulfill({ json: { meta: {}, response: { count: 0, items: [] } } });
    await expect(row).toHaveCount(0);
    await expect(page(app).locator('.card.night .row')).toHaveCount(2);
  });
});
