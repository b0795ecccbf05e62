/*
 * Drives the check-in cards of the showcase app, and a zoomable photo, in a real browser. The
 * shared setup signs Mira in, opens the page and leaves the card locator in `cards` for the tests.
 * Where the server matters, requests are caught as unanswered routes in an array, so a test can
 * look at the screen before any answer exists and then choose that answer itself.
 */
import type { Locator, Route } from '@playwright/test';
import { fingersOn } from './fingers';
import { expect, test, waitForQuiet } from './showcase-app';

const mira = { uid: 2, user_name: 'mira', first_name: 'Mira', last_name: 'Holt', user_avatar: '' };
const reply = (response: object) => ({ json: { meta: {}, response } });

let cards: Locator;

test.beforeEach(async ({ page }) => {
  // Init scripts run before the page's own scripts on each navigation, so the user must be
  // registered before `goto` and is also there after the photo test navigates again.
  await page.addInitScript(user => localStorage.setItem('_qv_local/user', user), JSON.stringify(mira));
  await page.goto('/?only=checkins');
  cards = page.locator('checkin-content');
  // Most tests work on the second card, so its presence is what marks the page as ready.
  await expect(cards.nth(1)).toBeVisible();
});

test('each part of a card opens its own page', async ({ page }) => {
  const card = cards.nth(1);
  // The expected texts break off in the middle of the JSON because `toContainText` looks for a
  // substring: the page name and the first parameters are enough to tell the targets apart.
  const opens: [Locator, string][] = [
    [card.getByAltText('User Mira Holt profile image').first(), 'ProfilePage {"username":"mira"}'],
    [card.getByRole('button', { name: 'The Late Heron' }), 'VenuePage {"venue":{"venue_id":1,'],
    [card.getByAltText('Lantern Hill Pale Ale label'), 'CheckinDetailPage {"checkin":{"checkin_id":2,'],
    [card.getByRole('button', { name: 'Lantern Hill Pale Ale' }), 'CheckinDetailPage {"checkin":{"checkin_id":2,'],
    [card.getByRole('button', { name: 'Here for' }), 'EventDetailPage {"event_id":1}'],
    [card.getByRole('button', { name: 'Purchased at' }), 'VenuePage {"venue":{"venue_id":2,'],
    [card.getByAltText('friend Ines Albrecht').first(), 'ProfilePage {"username":"ines"}'],
    [card.getByRole('button', { name: '+3' }), 'FriendsPage {"user":{"uid":2,'],
    [card.getByRole('button', { name: 'Comment', exact: true }), '"focusComment":true}'],
    [card.getByText('Mira Holt', { exact: true }).last(), 'ProfilePage {"username":"mira"}'],
    [cards.first().getByRole('button', { name: '4 others' }), 'ToastedListPage {"checkinId":1,"toasts":[{'],
  ];
  // Waiting for exactly one opened page, and for none after Back, keeps a page left from the
  // previous round from satisfying the next check.
  for (const [part, opened] of opens) {
    await part.click();
    await expect(page.locator('opened-page')).toHaveCount(1);
    await expect(page.locator('opened-page')).toContainText(opened);
    await page.locator('opened-page').getByRole('button', { name: 'Back' }).click();
    await expect(page.locator('opened-page')).toHaveCount(0);
  }
  await card.hover({ position: { x: 200, y: 130 } });
  // The button is pressed and not released, so what opens the page here is holding the card, not a
  // click.
  await page.mouse.down();
  await expect(page.locator('opened-page')).toContainText('CheckinDetailPage');
});

test('a card is an article named by who drank what, and so are its buttons', async ({ page }) => {
  const name = 'Mira Holt, Lantern Hill Pale Ale';
  const card = page.getByRole('article', { name }).first();
  // `exact` matters, since role names otherwise match as substrings and regardless of case.
  for (const button of ['more', 'Comment', 'toast', 'view details'])
    await expect(card.getByRole('button', { name: button, exact: true })).toHaveAccessibleDescription(name);
});

test.describe('toasting', () => {
  let requests: Route[];
  let toast: Locator;
  let line: Locator;
  const toasted = (auth_toast: boolean) => reply({ toasts: { auth_toast, items: [] } });

  test.beforeEach(async ({ page }) => {
    requests = [];
    // A route that is neither fulfilled nor continued stays pending. `void` drops the number that
    // `push` returns.
    await page.route('**/v4/checkin/toast/**', route => void requests.push(route));
    toast = cards.nth(1).getByRole('button', { name: 'toast', exact: true });
    line = cards.nth(1).locator('toasted');
    // Each test below therefore starts with the toast switched on and one request still
    // unanswered; the names have already changed without the server.
    await toast.click();
    await expect(line).toHaveText('Mira Holt, Joe Lindner and Nora toasted this.');
    await expect(toast).toHaveAttribute('aria-pressed', 'true');
    await expect.poll(() => requests.length).toBe(1);
  });

  test('shows at once, and asks again only for what still differs', async ({ page }) => {
    // Three clicks take the toast from on to off, on and off again, while the first request is
    // still open and no second one may leave.
    await toast.click();
    await expect(line).toHaveText('Joe Lindner and Nora toasted this.');
    await toast.click();
    await toast.click();
    await expect(toast).toHaveAttribute('aria-pressed', 'false');
    expect(requests).toHaveLength(1);
    // The server now confirms "on" while the card shows "off", so one more request has to follow.
    // Its answer, "off", agrees with the card and ends the exchange.
    await requests[0].fulfill(toasted(true));
    await expect.poll(() => requests.length).toBe(2);
    await requests[1].fulfill(toasted(false));
    // `toHaveLength` does not retry, so a surplus third request must get time to appear before the
    // count is read.
    await waitForQuiet(page);
    expect(requests).toHaveLength(2);
    await expect(toast).toHaveAttribute('aria-pressed', 'false');
    await expect(line).toHaveText('Joe Lindner and Nora toasted this.');
  });

  test('is sent again when it took back one that was given elsewhere', async () => {
    // The server answers "off" although the card shows "on": the request has undone a toast that
    // already existed there. Sending it again brings both to "on".
    await requests[0].fulfill(toasted(false));
    await expect.poll(() => requests.length).toBe(2);
    await requests[1].fulfill(toasted(true));
    await expect(toast).toHaveAttribute('aria-pressed', 'true');
  });

  test('goes back to what the server last confirmed when a request fails', async ({ page }) => {
    // This answer makes "on" the confirmed state, to which the failed attempt at "off" must
    // return, button and names alike.
    await requests[0].fulfill(toasted(true));
    await toast.click();
    await expect.poll(() => requests.length).toBe(2);
    await requests[1].fulfill({ status: 500, json: { meta: { error_detail: 'Not now.' } } });
    await expect(page.locator('ion-alert')).toContainText('Not now.');
    await expect(toast).toHaveAttribute('aria-pressed', 'true');
    await expect(line).toHaveText('Mira Holt, Joe Lindner and Nora toasted this.');
  });
});

test('a comment leaves at once when it is removed, and comes back when the server refuses', async ({ page }) => {
  const comment = page.locator('checkin-comment', { hasText: 'Third.' });
  const requests: Route[] = [];
  await page.route('**/v4/checkin/deletecomment/3*', route => void requests.push(route));
  const remove = async () => {
    await comment.getByRole('button', { name: 'delete comment' }).click();
    await page.locator('ion-alert').getByRole('button', { name: 'Remove' }).click();
    // Nothing has been answered at this point, so the comment has to vanish on the strength of the
    // click alone.
    await expect(comment).toBeHidden();
  };
  await comment.getByRole('button', { name: 'comment actions' }).click();
  await remove();
  await requests[0].fulfill({ status: 403, json: { meta: { error_detail: 'Not yours.' } } });
  await expect(comment.getByRole('button', { name: 'reply to comment' })).toBeVisible();
  await page.locator('ion-alert', { hasText: 'Not yours.' }).getByRole('button').click();
  // Runs a second time to show that a refused comment can be removed again; this request is left
  // unanswered.
  await remove();
});

test('two fingers enlarge a photo, one moves it within its bounds', async ({ page }) => {
  await page.goto('/?only=photos');
  const zoomed = page.locator('[pinch-zoom]');
  await zoomed.scrollIntoViewIfNeeded();
  const drag = await fingersOn(page, (await zoomed.boundingBox())!.y + 200);
  // In a 2D matrix `a` is the horizontal scale and `e` the horizontal shift in pixels, so an
  // untouched photo gives [1, 0].
  const shown = () => zoomed.evaluate(element => new DOMMatrix(getComputedStyle(element).transform)).then(({ a, e }) => [a, e]);

  // At scale 1 a single finger must not move the photo.
  await drag([200], [150]);
  expect(await shown()).toEqual([1, 0]);

  // The fingers go from 100 to 200 pixels apart in both rounds. Reaching 2 and then 4 shows that a
  // new gesture builds on the scale already there.
  for (const scale of [2, 4]) {
    // The first move starts the gesture, the second one doubles the distance.
    await drag([170, 230], [150, 250], [100, 300]);
    await expect.poll(async () => (await shown())[0]).toBeCloseTo(scale);
  }

  const left = (await shown())[1];
  for (const isAtEdge of [false, true]) {
    // The move from 20 to 40 starts the drag and the remaining 340 pixels count. The first round
    // shifts by all of them; the second would pass the edge and stops at 0.
    await drag([20], [40], [380]);
    await expect.poll(async () => (await shown())[1]).toBe(isAtEdge ? 0 : left + 340);
  }
});
