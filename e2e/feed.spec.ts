/*
 * Follows the activity feed through paging, scrolling, clocks, check-ins and photo uploads, mostly
 * by setting up a slow, failing or outdated answer and then looking at what the cards say. Routes
 * and waits are registered before the action that sends the request, since a later one would miss
 * it. Several tests first let two seconds pass, because the app skips an update that follows the
 * last one too closely. The phone tests share a helper that checks in with a photo, and then trace
 * that photo through failure, retry, success and restart.
 */
import type { Page, Route } from '@playwright/test';
import {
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
  waitForQuiet,
  watchErrors,
} from './app';
import { queriesOf } from './lists';

/**
 * The first feed on the page is the one for friends. The other segments have feeds of their own,
 * whose cards must not be counted here.
 */
const cards = (page: Page) => page.locator('page-activity paged-feed').first().locator('checkin-content');
const segment = (page: Page, name: string) => page.locator('page-activity').getByRole('tab', { name });
/**
 * Reads the position, or sets it first when one is given. The browser limits the value to what can
 * be scrolled, so asking for 1e6 goes to the end and returns where the end is.
 */
const scrollTop = (page: Page, to?: number) =>
  page.locator('page-activity ion-content').evaluate(async (content, to) => {
    const scroller = await (content as HTMLIonContentElement).getScrollElement();
    // Compared with undefined because 0 is a position too: the top.
    if (to !== undefined) scroller.scrollTop = to;
    return scroller.scrollTop;
  }, to);

/** Only the cards near the viewport exist, so this one scrolls down until it has come. */
const reach = (page: Page, text: string) =>
  expect(async () => {
    // Each try goes 400 pixels further down. When the position no longer changes the end is
    // reached, and the search begins again at the top.
    const before = await scrollTop(page);
    // On a busy machine the card may have been passed before it was there.
    if ((await scrollTop(page, before + 400)) === before) await scrollTop(page, 0);
    // The short limit lets a try fail quickly, so that toPass can scroll on.
    await expect(cards(page).filter({ hasText: text })).toBeInViewport({ timeout: 500 });
  }).toPass();
/** What the card in the middle of the screen says. */
const inMidScreen = (page: Page) =>
  page.evaluate(() => document.elementFromPoint(195, 422)?.closest('checkin-content')?.querySelector('.name, .said')?.textContent);

test('a page that fails takes nothing away, and the feed goes on where it was', async ({ app }) => {
  await openTab(app, 'Activity');
  await expect(cards(app).nth(1)).toBeVisible();
  // The pattern asks for max_id, so the first page loads and the following one fails. The two
  // refusals serve the two scrolls to the end, and the click on the button gets through.
  await refuse(app, '**/checkin/recent?*max_id*', 2);
  await scrollTop(app, 1e6);
  await dismiss(app);
  await expect(cards(app).last()).toBeInViewport();
  // The end while just the first page is there. More than 2000 pixels beyond it later proves that
  // further cards were added.
  const end = await scrollTop(app);
  await scrollTop(app, 0);
  await expect(app.getByRole('button', { name: 'Try again?' })).not.toBeInViewport();
  await scrollTop(app, 1e6); // scrolling to the end retries
  await dismiss(app);
  await app.getByRole('button', { name: 'Try again?' }).click();
  // Each poll scrolls to the end again, because the end moves while cards are being added.
  await expect.poll(() => scrollTop(app, 1e6)).toBeGreaterThan(end + 2000);

  const place = await scrollTop(app, 4000);
  // After a jump the cards at the new place have yet to be drawn, and until then there is no text
  // to remember.
  await expect.poll(() => inMidScreen(app)).toBeTruthy();
  const read = await inMidScreen(app);
  await segment(app, 'Groups').click();
  await expect(app.getByRole('button', { name: 'New Group' })).toBeVisible();
  // Each segment has a place of its own: Groups begins at the top, and Friends returns to where it
  // was left.
  expect(await scrollTop(app)).toBe(0);
  await segment(app, 'Friends').click();
  await expect.poll(() => scrollTop(app)).toBe(place);

  await openTab(app, 'Inbox');
  await app.waitForTimeout(2000); // updates within two seconds of the last one are skipped
  const update = app.waitForResponse(/checkin\/recent/);
  await openTab(app, 'Activity');
  // Waits for the whole body, so that the comparison below is made with the update received and
  // not ahead of it.
  await (await update).finished();
  await expect.poll(() => inMidScreen(app)).toBe(read);
  // Less than two pixels of difference is allowed, as positions may be fractions.
  expect(Math.abs((await scrollTop(app)) - place)).toBeLessThan(2);
});

test('the time on a card advances, also while the card is covered or far off screen', async ({ app }) => {
  await waitForQuiet(app);
  const start = Date.now();
  await app.clock.install({ time: start });
  // Every answer dates its check-ins twelve minutes before the same fixed start. Reading the feed
  // again therefore cannot change what the cards should say.
  await app.route('**/checkin/recent?*', async route => {
    const json = await (await route.fetch()).json();
    for (const checkin of json.response.checkins.items) checkin.created_at = new Date(start - 12 * 60_000).toUTCString();
    await route.fulfill({ json });
  });
  await app.reload(); // so that the app's timers run on the test's clock
  await openTab(app, 'Activity');
  await expect(cards(app).first()).toContainText('12 minutes ago');
  // Twelve minutes plus five makes seventeen, without a new answer being needed for it.
  await app.clock.fastForward('05:00');
  await expect(cards(app).first()).toContainText('17 minutes ago');

  await openTab(app, 'Inbox');
  // Now 12 + 5 + 180 = 197 minutes, which is told as 3 hours. The time passes while another tab
  // covers the feed.
  await app.clock.fastForward('03:00:00');
  await openTab(app, 'Activity');
  await expect(cards(app).first()).toContainText('3 hours ago');
  await scrollTop(app, 2000);
  await expect(cards(app).last()).toContainText('3 hours ago');

  // In the background no timer fires.
  await app.clock.setSystemTime(start + 5 * 3_600_000);
  // setSystemTime moves the date without firing timers, so this event is what tells the app to
  // look at the clock. The age is then 5 hours and 12 minutes.
  await app.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(cards(app).last()).toContainText('5 hours ago');
});

test('a toast stays when an older answer of the feed comes after it', async ({ app }) => {
  await openTab(app, 'Activity');
  await expect(cards(app).first()).toBeVisible();
  await openTab(app, 'Inbox');
  await app.waitForTimeout(2000); // updates within two seconds of the last one are skipped
  // The promise resolves with the route itself, so the request hangs until the test fulfils it
  // further down.
  const update = new Promise<Route>(hold => void app.route('**/checkin/recent?*', hold));
  await openTab(app, 'Activity');
  // The service is asked before the toast is given, so this answer still holds the old state of
  // the button.
  const json = await (await (await update).fetch()).json();
  // A mark by which the test can tell that the old answer has reached the card.
  json.response.checkins.items[0].checkin_comment = 'Read again.';

  const toast = cards(app).first().getByRole('button', { name: 'toast', exact: true });
  // The opposite of the present state: a button that says "false" has to say "true" afterwards,
  // and the other way round.
  const wanted = String((await toast.getAttribute('aria-pressed')) !== 'true');
  // The toast must be accepted before the older answer is let go, since that is the order under
  // test.
  await Promise.all([app.waitForResponse('**/checkin/toast/**'), toast.click()]);
  await (await update).fulfill({ json });
  // This has to come before the check of the button, which would otherwise pass while the old
  // answer is still on its way.
  await expect(cards(app).first()).toContainText('Read again.');
  await expect(toast).toHaveAttribute('aria-pressed', wanted);
});

test('what has come while a page lay on the feed is there when that page closes', async ({ app }) => {
  await openTab(app, 'Activity');
  await cards(app).first().locator('.name').first().click();
  await expect(app.locator('page-profile')).toBeVisible();
  // The profile stays open on the Activity tab, so coming back to that tab shows the profile and
  // not the feed.
  await openTab(app, 'Inbox');
  // Sent straight to the service with another user's token, so the app learns of it by reading the
  // feed.
  await app.request.post('/v4/checkin/add', { params: await tokenOf(app, 'miraholt'), form: { bid: 5003, shout: 'Fresh from the tap.' } });
  await app.waitForTimeout(2000); // updates within two seconds of the last one are skipped
  await openTab(app, 'Activity');
  await app.locator('page-profile').getByRole('button', { name: 'Back' }).click();
  await expect(cards(app).filter({ hasText: 'Fresh from the tap.' })).toBeVisible();
});

test('an own check-in hides none of those that came since the feed was read', async ({ app }) => {
  await openTab(app, 'Activity');
  await expect(cards(app).first()).toBeVisible();
  // The user's own token, taken from where Capacitor's preferences keep it in a browser. The
  // check-ins below are thus the user's, but made behind the app's back.
  const params = { access_token: await app.evaluate(() => JSON.parse(localStorage['CapacitorStorage.access_token'])) };
  // Ten check-ins, with beers 5001 to 5010, come between the last reading of the feed and the
  // app's own check-in. The newest stands highest, so round 1 lies deepest.
  for (let round = 1; round <= 10; round++)
    await app.request.post('/v4/checkin/add', { params, form: { bid: 5000 + round, shout: `Round ${round}.` } });

  await earnNothing(app);
  await openBeerSheet(app);
  await app.locator('page-quick-check-in').getByRole('button', { name: 'check-in', exact: true }).click();
  // Scrolling before the feed has loaded again would pass the cards that it brings.
  await expect(cards(app).filter({ hasText: 'Round 10.' })).toBeInViewport();
  // In the order in which they come when scrolling down, which spares a second way from the top.
  for (const round of [2, 1]) await reach(app, `Round ${round}.`);
});

test('a check-in that began further down the feed ends at its top, also for a keyboard', async ({ app }) => {
  await app.route('**/checkin/add?*', async route => {
    const reply = await (await route.fetch()).json();
    // One badge is put into the reply, so that what follows the check-in does not depend on what
    // the service awards.
    reply.response.badges.items = [{ badge_id: 1, user_badge_id: 2, badge_name: 'Night Owl', badge_image: { lg: '' } }];
    await route.fulfill({ json: reply });
  });
  await openTab(app, 'Activity');
  // Attached is enough, as this card lies below the screen. The click on its button then scrolls
  // the feed down to it.
  await expect(cards(app).nth(3)).toBeAttached();
  await cards(app).nth(3).getByRole('button', { name: 'more', exact: true }).click();
  // Proves that the feed really has moved, without which ending at the top would show nothing.
  expect(await scrollTop(app)).toBeGreaterThan(500);
  await app.locator('ion-action-sheet').getByRole('button', { name: 'Check-in', exact: true }).click();
  await app.locator('page-checkin ion-footer').getByRole('button', { name: 'Check-in', exact: true }).click();

  await app.locator('page-cheers').getByRole('button', { name: 'Close All Cards' }).click();
  // The focus has to move to the heading along with the scroll, or a keyboard user would go on
  // from somewhere else.
  await expect(app.locator('page-activity').getByRole('heading', { level: 1 })).toBeFocused();
  expect(await scrollTop(app)).toBe(0);
});

test('who has no friends yet is led to them; a failure is not taken for that', async ({ newcomer }) => {
  // The first load fails and the second gives an empty feed. The invitation to add friends may
  // follow from the second alone, so the retry button has to appear first.
  await refuse(newcomer, '**/checkin/recent?*', 1);
  await openTab(newcomer, 'Activity');
  await dismiss(newcomer);
  await newcomer.getByRole('button', { name: 'Try again?' }).click();
  await expect(newcomer.getByRole('button', { name: 'Add Friends' })).toBeVisible();
  await segment(newcomer, 'Groups').click();
  await expect(newcomer.getByRole('button', { name: 'Create Group' })).toBeVisible();
});

test.describe('with the location switched off', () => {
  test.use({ settings: { locationAccepted: false } });

  test('Nearby shows its notice, and warns each time it is chosen', async ({ app }) => {
    await openTab(app, 'Activity');
    for (const _ of [1, 2]) {
      // Going back to Friends first makes the next click a new choice of Nearby. The second round
      // shows that the warning is not given just once.
      await segment(app, 'Friends').click();
      await segment(app, 'Nearby').click();
      await dismiss(app, 'You have disabled Quorvel from accessing your location.');
      await expect(app.locator('page-activity paged-feed').last()).toContainText("There doesn't appear to be any recent");
    }
  });
});

test.describe('with a position', () => {
  test.use({ permissions: ['geolocation'], geolocation: { latitude: 55.42, longitude: -1.6 } });

  test('on a slow network, looking elsewhere does not start the wait for a first answer anew', async ({ app }) => {
    const paths = ['/checkin/recent', '/thepub/local', '/activitylist'];
    // Recording starts before the tab is opened. These lists go on growing during the test, and
    // their lengths are read at its end.
    const queries = paths.map(path => queriesOf(app, path));
    const releases = [];
    // All three first answers are held back, so each segment is still waiting whenever it is
    // looked at again.
    for (const path of paths) releases.push(await hold(app, `**/v4${path}?*`));
    for (let look = 0; look < 2; look++) {
      await openTab(app, 'Activity');
      for (const name of ['Nearby', 'Groups', 'Friends']) await segment(app, name).click();
      await openTab(app, 'Inbox');
      // Looks that follow each other within two seconds count as one.
      await app.waitForTimeout(2100);
    }
    await openTab(app, 'Activity');
    for (const release of releases) release();
    await expect(cards(app).first()).toBeVisible();
    // One request for each path, although Activity was opened three times and each segment chosen
    // twice during the wait.
    expect(queries.map(sent => sent.length)).toEqual([1, 1, 1]);
  });

  test('responses that lack parts fail neither the feed nor an accepted check-in', async ({ app }) => {
    const errors = watchErrors(app);
    await app.route('**/checkin/recent?*', async route => {
      const json = await (await route.fetch()).json();
      // The cards lack their media from the first reading on, so drawing them is tested as well as
      // the check-in.
      for (const checkin of json.response.checkins.items) delete checkin.media;
      await route.fulfill({ json });
    });
    await app.route('**/checkin/add?*', async route => {
      const { meta, response } = await (await route.fetch()).json();
      // The check-in is accepted, but the reply is cut down to its id. The card has to get its
      // beer and user from elsewhere.
      await route.fulfill({ json: { meta, response: { checkin_id: response.checkin_id } } });
    });
    await openBeerSheet(app);
    const sheet = app.locator('page-quick-check-in');
    // With the feed's next answer held, the first card below has to be made from the check-in
    // itself.
    const release = await hold(app, '**/checkin/recent?*');
    await sheet.getByRole('button', { name: 'check-in', exact: true }).click();
    await expect(app.getByText('Success!', { exact: true })).toBeVisible();
    await expect(cards(app).first()).toContainText('Robin');
    release();
    await expect(cards(app).nth(1)).toBeVisible();
    await expect(cards(app).first().locator('checkin-beer')).toContainText(/\w/);
    // Errors have been collected since the start of the test, so one that leaves no trace on the
    // screen fails it too.
    expect(errors).toEqual([]);
  });
});

test.describe('on a phone', () => {
  test.use({ device: 'android' });

  test('a photo that did not arrive is sent again from the feed', async ({ app, phone }) => {
    // Before the app starts: a clock installed later replaces the timers that zone.js watches, so they would not update the screen.
    await app.clock.install();
    await app.reload();
    phone.state.position = 'off';
    await openTab(app, 'Activity');
    await cards(app).first().getByRole('button', { name: 'more' }).click();
    await app.locator('ion-action-sheet').getByRole('button', { name: 'Check-in', exact: true }).click();
    await app.locator('page-checkin').getByRole('textbox').fill('With a view.');
    await app.locator('page-checkin').getByRole('button', { name: 'Save' }).click();
    await app.getByRole('button', { name: 'add photo' }).click();
    await app.getByRole('button', { name: 'Camera' }).click();
    await expect(app.getByRole('button', { name: 'Remove' })).toBeVisible();

    // What the app reports about each failed upload. The listener is added before the check-in, so
    // the first report is not missed.
    const reports: (string | null)[] = [];
    app.on('request', request => {
      if (request.url().includes('log_photo_errors')) reports.push(new URLSearchParams(request.postData()!).get('photo_add_type'));
    });
    // With times set to 1 the route serves one upload and then steps aside, so each failure below
    // belongs to one attempt.
    await app.route('**/photo/add/*', route => route.fulfill({ status: 500 }), { times: 1 });
    await earnNothing(app);
    await app.locator('page-checkin ion-footer').getByRole('button', { name: 'Check-in', exact: true }).click();
    const banner = app.locator('upload-banner');
    await expect(banner).toContainText('Upload Failed');

    // A response without the photo counts as a failure.
    await app.route('**/photo/add/*', route => route.fulfill({ json: { meta: {}, response: {} } }), { times: 1 });
    await banner.getByRole('button').click();
    // The error 500 was reported as "new" and the empty reply as "retry". Polling is needed
    // because reports go out after the banner's button was clicked.
    await expect.poll(() => reports).toEqual(['new', 'retry']);

    // A stalled upload times out.
    const stalled = new Promise(hold => void app.route('**/photo/add/*', hold, { times: 1 }));
    await banner.getByRole('button', { name: 'Retry' }).click();
    // The upload must have begun before the clock is moved. Otherwise its time limit would not be
    // running yet, and the jump would do nothing for it.
    await stalled;
    await app.clock.fastForward(30_000);
    await expect.poll(() => reports).toHaveLength(3);

    // The failing routes are used up, so this attempt reaches the service.
    await banner.getByRole('button', { name: 'Retry' }).click();
    await expect(banner).toContainText('Uploaded Successfully!');
    await expect(cards(app).first().locator('img[src*="/uploads/"]')).toHaveCount(1);
    // Four attempts to send the photo must not have made more than one check-in.
    await expect(cards(app).filter({ hasText: 'With a view.' })).toHaveCount(1);
    // The photo's file is kept for the retries and has to be gone once the upload has succeeded.
    await expect.poll(() => Object.keys(phone.state.files)).toEqual([]);
    await expect(banner).toBeEmpty();
  });

  test.describe('that keeps its place after a check-in', () => {
    test.use({ settings: { placeHolderEnabled: true } });

    // Opens the form as a modal, so a check-in can start from whichever tab is showing. It returns
    // when the form has closed, which can be well before the photo has arrived, and callers have
    // to wait for the upload themselves.
    const checkIn = async (app: Page, words: string) => {
      const tabs = await inside(app);
      await tabs.evaluate(({ qv }) => void qv.overlays.modal('CheckinPage', { beer: { bid: 5003, beer_name: 'Copperline' } }));
      const form = app.locator('page-checkin');
      await form.getByRole('textbox').fill(words);
      await form.getByRole('button', { name: 'Save' }).click();
      await form.getByRole('button', { name: 'add photo' }).click();
      await app.getByRole('button', { name: 'Camera' }).click();
      await expect(form.getByRole('button', { name: 'Remove' })).toBeVisible();
      await form.locator('ion-footer').getByRole('button', { name: 'Check-in', exact: true }).click();
      await expect(form).toHaveCount(0);
    };

    test('a check-in shows in the feed at once, and elsewhere a photo that has failed is told', async ({ app, phone }) => {
      phone.state.position = 'off';
      await earnNothing(app);
      // Two failures, one for each check-in. The retries at the end find no failing route left.
      await app.route('**/photo/add/*', route => route.fulfill({ status: 500 }), { times: 2 });
      await openTab(app, 'Activity');
      await expect(cards(app).first()).toBeVisible();
      await checkIn(app, 'From the feed.');
      await expect(cards(app).first()).toContainText('From the feed.');
      const banner = app.locator('upload-banner');
      await expect(banner).toContainText('Upload Failed');

      await openTab(app, 'Inbox');
      await checkIn(app, 'From the inbox.');
      // The banner belongs to the feed, so a failure while the inbox is showing is told in a
      // dialog.
      await dismiss(app, 'Your photo could not be uploaded.');
      await openTab(app, 'Activity');
      for (const words of ['From the feed.', 'From the inbox.']) {
        // The failed photos are offered one after the other. Waiting for the picture on the first
        // card keeps the next click from hitting the same photo again.
        await banner.getByRole('button', { name: 'Retry' }).click();
        await expect(cards(app).filter({ hasText: words }).locator('img[src*="/uploads/"]')).toHaveCount(1);
      }
      await expect.poll(() => Object.keys(phone.state.files)).toEqual([]);
    });

    test('a photo shows on the profile and the beer’s page that were opened before it arrived', async ({ app, phone }) => {
      phone.state.position = 'off';
      await earnNothing(app);
      const release = await hold(app, '**/photo/add/*');
      await openTab(app, 'Profile');
      const opened = app.waitForResponse(/beer\/info\/5003/);
      await openPage(app, 'BeerPage', { beer: { bid: 5003 } });
      await (await opened).finished();
      // The check-in makes the open page read its beer again. That reading is waited for, and it
      // comes too early to contain the photo, so the later picture must be due to the upload.
      const update = app.waitForResponse(/beer\/info\/5003/);
      await checkIn(app, 'Slowly.');
      await (await update).finished();
      const photo = (page: string) => app.locator(`${page} photo-summary-row img[src*="/uploads/"]`);
      // The photo is still held back here. Without this check, a picture that had been there
      // before could pass for the new one.
      await expect(photo('page-beer')).toHaveCount(0);
      release();
      await expect(photo('page-beer')).toBeVisible();
      // The profile lies below the beer's page and was opened before the check-in, so it has to be
      // brought up to date while covered.
      await phone.press('back');
      await expect(photo('page-profile')).toBeVisible();
    });

    test('no photo is called failed that has arrived, and one whose file has gone is put away', async ({ app, phone }) => {
      phone.state.position = 'off';
      await earnNothing(app);
      await openTab(app, 'Activity');
      // The service gets the photo but the app never hears of it. The banner may call it uploaded
      // only after finding out what became of it.
      await loseResponse(app, '**/photo/add/*');
      await checkIn(app, 'Arrived.');
      const banner = app.locator('upload-banner');
      await expect(banner).toContainText('Uploaded Successfully!');
      await expect(cards(app).filter({ hasText: 'Arrived.' }).locator('img[src*="/uploads/"]')).toHaveCount(1);

      await app.route('**/photo/add/*', route => route.fulfill({ status: 500 }), { times: 1 });
      await checkIn(app, 'Gone.');
      await expect(banner).toContainText('Upload Failed');
      // Empties the phone's files between the failure and the retry, so there is nothing left to
      // send.
      phone.state.files = {};
      await banner.getByRole('button', { name: 'Retry' }).click();
      await dismiss(app, 'Your photo is no longer on this phone.');
      await expect(banner).not.toContainText('Upload Failed');
    });

    test('a photo that had not arrived when the app was closed is told at the next start', async ({ app, phone }) => {
      phone.state.position = 'off';
      await earnNothing(app);
      // Resolves when the upload begins and leaves it unanswered, so the reload below interrupts
      // it midway.
      const uploading = new Promise(hold => void app.route('**/photo/add/*', hold, { times: 1 }));
      await checkIn(app, 'In a hurry.');
      await uploading;
      // The service cannot tell at once whether it has the photo.
      await refuse(app, '**/checkin/view/*', 1);
      await app.reload();
      await dismiss(app, 'photo');
      // The second start must be silent: a photo that was told once is not told again.
      await app.reload();
      await expect(app.getByRole('tab', { name: 'Discover' })).toBeVisible();
      // Without this wait the count of dialogs would be taken before a late one could appear.
      await waitForQuiet(app);
      await expect(app.getByRole('alertdialog')).toHaveCount(0);
    });
  });
});
