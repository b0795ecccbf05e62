/*
 * Runs the form for a check-in from opening to the card in the feed, in a browser and on a
 * simulated phone. A test opens the form, fills some of its sections, arranges a fault where it
 * needs one, and posts; then it checks the message, the feed or what the server has stored.
 * Several tests repeat a post after a failure, and count requests or stored check-ins to show that
 * one form leads to one check-in. The location is granted for the whole file, and the group at the
 * end switches it off in the app's own settings instead.
 */
import type { Page, Route } from '@playwright/test';
import { readFileSync } from 'node:fs';
import {
  compose,
  discardCheckin,
  dismiss,
  earnNothing,
  expect,
  hold,
  inside,
  loseResponse,
  openBeerSheet,
  openPage,
  openTab,
  refuse,
  test,
  tokenOf,
} from './app';
import type { Phone } from './phone';
import { photoFile } from './phone-plugins';

/**
 * The browser's geolocation and the simulated phone's position share this point, so both kinds of
 * test look for places around the same spot.
 */
const harbour = { latitude: 55.42, longitude: -1.6 };
test.use({ permissions: ['geolocation'], geolocation: harbour });

const form = (page: Page) => page.locator('page-checkin');
const comment = (page: Page) => form(page).getByRole('textbox');
/**
 * The search is limited to the footer and to the exact name. The click doesn't wait for the
 * outcome, so each caller has to check what follows.
 */
const post = (page: Page) => form(page).locator('ion-footer').getByRole('button', { name: 'Check-in', exact: true }).click();
/**
 * A section is recognised by the button that is its heading. The name must match exactly, as
 * "Location" would otherwise also find "Purchased Location".
 */
const section = (page: Page, heading: string) =>
  form(page)
    .locator('section')
    .filter({ has: page.getByRole('button', { name: heading, exact: true }) });

test('a beer is rated, described and checked in', async ({ app }) => {
  await compose(app);
  await form(app).locator('ion-range').click(); // in the middle
  await expect(form(app).getByText('2.50')).toBeVisible();

  await comment(app).pressSequentially('With @jo');
  await app.getByRole('option', { name: 'Joe Lindner joelindner' }).click();
  await app.keyboard.type('and the gulls');
  await app.keyboard.press('Enter');

  await section(app, 'Serving Style').getByRole('button', { name: 'Can' }).click();
  await section(app, 'Location')
    .getByRole('button', { name: /The Leaning Lighthouse/ })
    .click();
  await earnNothing(app);
  await post(app);

  // The number depends on how many check-ins the user already has, so the pattern takes any digits
  // with a two-letter ending, such as 3rd or 12th.
  await expect(app.getByText(/^Success! This is your \d+\w\w check-in to this beer/)).toBeVisible();
  const card = app.locator('checkin-content').first();
  await expect(card).toContainText('With Joe L. and the gulls');
  await expect(card).toContainText('The Leaning Lighthouse');
  await expect(card).toContainText('Can');
  await expect(card).toContainText('2.50');
});

test('a check-in from a page in a modal leads to the feed, and its message leaves the comment box free', async ({ app }) => {
  await earnNothing(app);
  // The void drops the result of modal(), so evaluate returns at once and doesn't wait for
  // anything the modal may deliver later.
  await (await inside(app)).evaluate(({ qv }) => void qv.overlays.modal('BeerPage', { beer: { bid: 5012 } }));
  await app.locator('page-beer').getByRole('button', { name: 'Check-in', exact: true }).first().click();
  await post(app);
  await expect(app.locator('page-activity checkin-content').first()).toContainText('Robin');
  await expect(app.locator('ion-modal')).toHaveCount(0);

  // Capacitor's preferences live in localStorage under this prefix in a browser, so this changes a
  // setting of the running app without going through its pages.
  await app.evaluate(() => localStorage.setItem('CapacitorStorage.placeHolderEnabled', 'true'));
  await app.locator('page-activity checkin-content').first().getByRole('button', { name: 'view details' }).click();
  await app.locator('page-checkin-detail beer-item').first().getByRole('button', { name: 'more' }).click();
  await app.locator('ion-action-sheet').getByRole('button', { name: 'Check-in', exact: true }).click();
  await post(app);
  const message = app.getByText(/^Success!/);
  await expect(message).toBeVisible();
  // A bounding box is null for an element that isn't visible, hence the expectation before it.
  const { y, height } = (await message.boundingBox())!;
  // y grows downwards, so the lower edge of the message has to lie above the upper edge of the
  // bar: a message at 500 with a height of 60 ends at 560, and the bar must begin after that.
  expect(y + height).toBeLessThan((await app.locator('comment-bar').boundingBox())!.y);
});

test('a form makes one check-in, whether its request or only the response was lost', async ({ app }) => {
  await openPage(app, 'BeerPage', { beer: { bid: 5012 } });
  const write = (text: string) =>
    comment(app)
      .fill(text)
      .then(() => comment(app).press('Enter'));
  // The fault is set up after the first text is written and before the post, so it hits that post.
  // The same form is then changed and posted again, and has to close.
  const checkIn = async (first: string, second: string, lose: () => Promise<unknown>) => {
    await app.locator('page-beer').getByRole('button', { name: 'Check-in', exact: true }).first().click();
    await write(first);
    await lose();
    await post(app);
    await dismiss(app, 'issues connecting');
    await write(second);
    await post(app);
    await expect(form(app)).toHaveCount(0);
  };
  await app.evaluate(() => localStorage.setItem('CapacitorStorage.placeHolderEnabled', 'true'));
  await earnNothing(app);
  // Here the server has stored "Good." and the second post must turn it into "Better.". In the
  // next call "Best." never arrives, so the second post has to create the check-in.
  await checkIn('Good.', 'Better.', () => loseResponse(app, '**/checkin/add?*'));
  await checkIn('Best.', 'Best of all.', () => app.route('**/checkin/add?*', route => route.abort(), { times: 1 }));
  const reply = await app.request.get('/v4/beer/checkins/5012', { params: { ...(await tokenOf(app, 'demo')), type: 'filter' } });
  const { items } = (await reply.json()).response.checkins;
  // The whole list is compared: a leftover "Good." or "Best." would show that a form had made two
  // check-ins, or that the later text was lost.
  expect(items.map((one: { checkin_comment: string }) => one.checkin_comment)).toEqual(['Best of all.', 'Better.']);
});

test('a check-in whose response was lost is made once, also from another form', async ({ app }) => {
  await app.evaluate(() => localStorage.setItem('CapacitorStorage.placeHolderEnabled', 'true'));
  await earnNothing(app);
  const bids: (string | null)[] = [];
  app.on('request', request => {
    // Notes the beer of each request that adds a check-in, whichever form sends it; the count at
    // the end depends on this listening from before the first one.
    if (request.url().includes('/checkin/add?')) bids.push(new URLSearchParams(request.postData()!).get('bid'));
  });
  await openBeerSheet(app);
  const sheet = app.locator('page-quick-check-in');
  // The quick form's check-in is stored, but the app doesn't know. The full form then fails at the
  // beer's list of check-ins, before it sends an add request of its own.
  await loseResponse(app, '**/checkin/add?*');
  await sheet.getByRole('button', { name: 'check-in', exact: true }).click();
  await dismiss(app, 'issues connecting');
  await sheet.getByRole('button', { name: 'full Checkin' }).click();
  // Neither does the next form reach the service, and the user gives up for now.
  await app.route('**/beer/checkins/*', route => route.abort(), { times: 1 });
  await post(app);
  await dismiss(app, 'issues connecting');
  await discardCheckin(app);

  // The beer's page shows the check-in, but further down.
  await app.locator('page-discover beer-item').first().locator('.name').first().click();
  const beer = app.locator('page-beer');
  await beer.getByRole('tab', { name: 'All' }).click();
  await expect(beer.locator('checkin-content', { hasText: 'Robin' }).first()).toBeAttached();
  // A third form, opened from another page, must still find the check-in that was made and put its
  // comment there.
  await beer.getByRole('button', { name: 'Check-in', exact: true }).first().click();
  await comment(app).fill('At last.');
  await comment(app).press('Enter');
  await post(app);
  await expect(form(app)).toHaveCount(0);
  // One add request in all, the quick form's, although three forms were posted.
  expect(bids).toHaveLength(1);
  const reply = await app.request.get(`/v4/beer/checkins/${bids[0]}`, { params: { ...(await tokenOf(app, 'demo')), type: 'filter' } });
  expect((await reply.json()).response.checkins.items[0].checkin_comment).toBe('At last.');
});

test('a check-in posted before the earlier rating has arrived waits for it, but not for long', async ({ app }) => {
  await app.evaluate(() => localStorage.setItem('CapacitorStorage.placeHolderEnabled', 'true'));
  await earnNothing(app);
  // The earlier rating is always 4.25 here; what differs between the passes is when it arrives. In
  // the first it is released while the post is waiting, in the second it is held back throughout.
  await app.route('**/beer/userrating/**', route => route.fulfill({ json: { meta: {}, response: { rating_score: 4.25 } } }));
  for (const isLate of [false, true]) {
    const release = await hold(app, '**/beer/userrating/**');
    await compose(app);
    // After 30 seconds the app would give the rating up anyway.
    const request = app.waitForRequest('**/checkin/add?*', { timeout: 20_000 });
    await post(app);
    await expect(app.locator('ion-loading')).toBeVisible();
    if (!isLate) release();
    // Awaiting the request is the real check in the late pass: it must be sent within 20 seconds
    // without the rating. Only the first pass has a value to compare.
    const rating = new URLSearchParams((await request).postData()!).get('rating');
    if (!isLate) expect(rating).toBe('4.25');
    await expect(form(app)).toHaveCount(0);
  }
});

test('where no place is nearby, no room is left for one', async ({ app }) => {
  const nothing = { foursquare: { items: [] }, recent: { items: [] } };
  await app.route('**/venue/around*', route => route.fulfill({ json: { meta: {}, response: nothing } }));
  await compose(app);
  // While places are still being looked for, the spinner takes up room of its own, so the heights
  // are measured only after it has gone.
  await expect(form(app).locator('centered-spinner')).toHaveCount(0);
  const heightOf = async (heading: string) => (await section(app, heading).boundingBox())!.height;
  // The section for tagging friends is empty here and serves as the yardstick, which spares the
  // test a fixed number of pixels.
  expect([await heightOf('Location'), await heightOf('Purchased Location')]).toEqual(Array(2).fill(await heightOf('Tag Friends')));
});

test('another place has other events', async ({ app }) => {
  await compose(app);
  const place = section(app, 'Location');
  const chips = place.locator('venue-choice .chip');
  await expect(chips.first()).toBeVisible();
  // allTextContents doesn't wait for anything, so the first chip has to be visible before it is
  // called.
  const names = await chips.allTextContents();
  // A Set keeps the first of equal names: A, B, A would shrink to A, B and no longer equal the
  // list.
  expect(names).toEqual([...new Set(names)]);
  await place.getByRole('button', { name: /The Leaning Lighthouse/ }).click();
  // The first place has no events, so the section is missing altogether; it appears once a place
  // that has some is chosen below.
  await expect(section(app, 'Events')).toHaveCount(0);
  await place.getByRole('button', { name: 'remove location' }).click();

  await place.getByRole('button', { name: 'Location', exact: true }).click();
  const places = app.locator('page-add-location');
  await places.getByRole('searchbox').fill('heron');
  await app.keyboard.press('Enter');
  await places.getByText('The Late Heron').first().click();
  await section(app, 'Events').getByRole('button', { name: 'Tap Takeover: Hollin Yard' }).click();
  await expect(section(app, 'Events').getByRole('button', { name: 'remove event' })).toBeVisible();

  await openPage(app, 'EventSelectPage', { events: [] });
  await expect(app.locator('page-event-select')).toContainText('This venue has no current events.');
});

test('sharing to Facebook ends with "No", not when the question is tapped away', async ({ app }) => {
  const settings = '/v4/account/updatesettings';
  await app.request.post(settings, { params: await tokenOf(app, 'demo'), form: { checkins_to_facebook: 1 } });
  // The setting is changed on the server first, and the reload makes the app fetch it. The wait
  // begins before the reload, so that a quick response isn't missed.
  const started = app.waitForResponse('**/helpers/appInit*');
  await app.reload();
  await started;
  const sent: (string | null)[] = [];
  app.on('request', request => request.url().includes(settings) && sent.push(request.postData()));
  const question = app.getByRole('alertdialog').filter({ hasText: 'Automatic sharing to Facebook needs to be updated.' });
  await compose(app);
  await expect(question).toBeVisible();
  // A click in the corner lands beside the question and closes it without an answer, so the next
  // form has to ask again.
  await app.mouse.click(5, 5);
  await expect(question).toHaveCount(0);
  await discardCheckin(app);
  await compose(app);
  await question.getByRole('button', { name: 'No' }).click();
  // The request follows the click at some later moment, hence the polling. One entry also shows
  // that nothing was sent when the question was merely tapped away.
  await expect.poll(() => sent).toEqual(['badges_to_facebook=0&checkins_to_facebook=0']);
});

test.describe('on a phone', () => {
  test.use({ device: 'android' });

  test.beforeEach(({ phone }) => {
    phone.state.position = harbour;
  });

  test('what was typed outlives the back button, a refusal and a lost network', async ({ app, phone }) => {
    await compose(app);
    await comment(app).fill('Worth every step.');
    await form(app).getByRole('button', { name: 'Save' }).click();
    const question = app.getByRole('alertdialog');

    await section(app, 'Serving Style').getByRole('button', { name: 'Serving Style' }).click();
    await expect(app.locator('page-serving-style')).toBeVisible();
    // The first press closes only the page on top of the form. The second reaches the form, which
    // asks before it discards anything, and Cancel keeps it open.
    await phone.press('back');
    await expect(app.locator('page-serving-style')).toHaveCount(0);
    await phone.press('back');
    await expect(question).toContainText('Discard Check-in');
    await question.getByRole('button', { name: 'Cancel' }).click();

    phone.state.permissions.camera = 'denied';
    await form(app).getByRole('button', { name: 'add photo' }).click();
    await app.getByRole('button', { name: 'Camera' }).click();
    await expect(question).toContainText('You do not appear to have the required permissions enabled to use the Camera.');
    await question.getByRole('button', { name: 'Not Now' }).click();

    // Without a network the post ends in a message and the form stays. The network has to be back
    // before the next post, which sends the same text.
    await phone.loseNetwork();
    await post(app);
    await expect(question).toContainText('You do not appear to be connected to the internet.');
    await question.getByRole('button', { name: 'OK' }).click();
    await phone.findNetwork();

    await expect(comment(app)).toHaveValue('Worth every step.');
    await earnNothing(app);
    await post(app);
    await expect(app.getByText(/^Success!/)).toBeVisible();
    await expect(app.locator('checkin-content').first()).toContainText('Worth every step.');
  });

  test('a photo follows its check-in', async ({ app }) => {
    await compose(app);
    await form(app).getByRole('button', { name: 'add photo' }).click();
    await app.getByRole('button', { name: 'Camera' }).click();
    await expect(form(app).getByRole('button', { name: 'Remove' })).toBeVisible();

    // The upload comes after the check-in itself, so the wait is set up before the post and
    // awaited only afterwards.
    const upload = app.waitForRequest(/\/photo\/add\//);
    await earnNothing(app);
    await post(app);
    expect((await upload).postData()).toContain('name="photo_key"');
    await expect(app.locator('checkin-content').first().locator('img[src*="/uploads/"]')).toBeVisible();
  });

  /** Opens one of the user's check-ins for editing, and changes its comment and photo. */
  async function edit(app: Page, phone: Phone): Promise<void> {
    // The token comes from the phone's own secure storage, so the check-in belongs to the
    // signed-in user, who may then edit it.
    const query = { access_token: phone.state.secure['capacitor-storage_access_token'] };
    const added = await app.request.post('/v4/checkin/add', { params: query, form: { bid: 5012, shout: 'Good.' } });
    const { checkin_id } = (await added.json()).response;
    const file = { name: 'photo.jpg', mimeType: 'image/jpeg', buffer: readFileSync(photoFile) };
    await app.request.post(`/v4/photo/add/${checkin_id}`, { params: query, multipart: { file } });

    await openTab(app, 'Activity');
    await app.locator('checkin-content').first().getByRole('button', { name: 'view details' }).click();
    await app.getByRole('button', { name: 'check-in actions' }).click();
    await app.getByRole('button', { name: 'Edit' }).click();
    await expect(comment(app)).toHaveValue('Good.');
    await comment(app).fill('Better the second time.');
    await comment(app).press('Enter');
    // The old photo has to go before another can be added. When the button to remove it is back at
    // the end, the new photo is in place.
    await form(app).getByRole('button', { name: 'Remove' }).click();
    await form(app).getByRole('button', { name: 'add photo' }).click();
    await app.getByRole('button', { name: 'Photo Gallery' }).click();
    await expect(form(app).getByRole('button', { name: 'Remove' })).toBeVisible();
  }

  test('an edit shows everywhere, and its photo is replaced step by step, whichever step fails', async ({ app, phone }) => {
    await edit(app, phone);
    const sent: string[] = [];
    // Keeps the captured word alone: a path with /photo/delete/ adds "delete", and an address that
    // doesn't match adds nothing. The photo that edit() uploads isn't counted, as the listener
    // starts after it.
    app.on('request', request => sent.push(...(/\/photo\/(add|delete)\//.exec(request.url())?.slice(1) ?? [])));
    const save = () => form(app).getByRole('button', { name: 'Save' }).click();

    const unreadable = '**/_capacitor_file_/**';
    const vanish = (route: Route) => route.fulfill({ status: 404 });
    // The app reads the picked photo through this local address, so a 404 makes it unreadable.
    // Nothing may have been sent by then: the old photo is not given up for one that can't be
    // uploaded.
    await app.route(unreadable, vanish);
    await save();
    await dismiss(app, 'Your photo could not be uploaded.');
    await app.unroute(unreadable, vanish);
    expect(sent).toEqual([]);
    // The comment is saved even if the user cancels now.
    await expect(app.locator('page-checkin-detail')).toContainText('Better the second time.');

    // If the old photo can't be deleted, the new one isn't sent, so the list holds a single
    // "delete".
    await refuse(app, '**/photo/delete/*', 1);
    await save();
    await dismiss(app);
    expect(sent).toEqual(['delete']);

    // The service does not know the old photo any more when it is asked again.
    await loseResponse(app, '**/photo/delete/*');
    await save();
    await dismiss(app, 'issues connecting');

    await refuse(app, '**/photo/add/*', 1);
    await save();
    await dismiss(app, 'Your photo could not be uploaded.');
    await loseResponse(app, '**/photo/add/*');
    await save();
    await expect(form(app)).toHaveCount(0);
    // The first delete was refused, the second lost its response, and the third found the photo
    // gone and counted as done. The first add was refused and the second lost its response, yet
    // the form closed. No delete is repeated before the last add, so finished steps are remembered
    // between saves.
    expect(sent).toEqual(['delete', 'delete', 'delete', 'add', 'add']);

    await expect(app.locator('page-checkin-detail img[src*="/uploads/"]')).toBeVisible();
    await phone.press('back');
    await expect(app.locator('checkin-content').first()).toContainText('Better the second time.');
  });

  test('sharing links the account first', async ({ app, phone }) => {
    await compose(app);
    const twitter = form(app).getByRole('button', { name: 'Share check-in on Twitter' });
    const question = app.getByRole('alertdialog');
    const link = async (result: string) => {
      // The number of windows so far is taken before the click, so the poll waits for a new one
      // and isn't content with that of an earlier call.
      const windows = phone.asked('InAppBrowser.openInWebView').length;
      await twitter.click();
      await question.getByRole('button', { name: 'Connect' }).click();
      await expect.poll(() => phone.asked('InAppBrowser.openInWebView').length).toBe(windows + 1);
      await phone.loadInWindow(`https://quorvel.example/account/settings/social?result=${result}`);
    };
    await link('dupe');
    await expect(question).toContainText('This social account has already been linked to a Quorvel account.');
    await question.getByRole('button', { name: 'OK' }).click();
    await link('success');
    await expect(twitter).toHaveAttribute('aria-pressed', 'true');
    // Off and on again: with the account linked, the second click must switch sharing on directly,
    // with no question in between.
    await twitter.click();
    await twitter.click();
    await expect(twitter).toHaveAttribute('aria-pressed', 'true');
  });
});

test.describe('with the location switched off', () => {
  // The browser would still give a position, as the permission for the file stands; it is the
  // app's own setting that keeps it from asking.
  test.use({ settings: { locationAccepted: false } });

  test('places are found by the network address', async ({ app }) => {
    await compose(app);
    await expect(section(app, 'Location')).toContainText('Location Not Available');
    await section(app, 'Location').getByRole('button', { name: 'Location', exact: true }).click();
    await app.locator('page-add-location venue-item').first().click();
    await expect(section(app, 'Location').getByRole('button', { name: 'remove location' })).toBeVisible();
  });

  test('the place picker says that it has no position, and can ask again', async ({ app }) => {
    await openPage(app, 'AddLocationPage', {});
    await dismiss(app, 'We could not get your location.');
    const picker = app.locator('page-add-location');
    await expect(picker).toContainText('We need your location');
    // The setting changes in storage while the picker is open and without a reload, so the new
    // attempt has to pick up the stored value.
    await app.evaluate(() => localStorage.setItem('CapacitorStorage.locationAccepted', 'true'));
    await picker.getByRole('button', { name: 'Try again?' }).click();
    await expect(picker.locator('venue-item').first()).toBeVisible();
  });
});
