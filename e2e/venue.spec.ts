/*
 * Opens the venue page in its different states, verified, festival, plain and closed, and follows
 * what its buttons lead to in a browser, on Android and on iOS. Responses are held, refused or
 * altered to see the page before, during and after a load. On the phones, `phone.state` sets the
 * position and the installed apps, and `phone.asked` tells which native calls the app made. Many
 * waits start before the step that causes the request, because a request already sent would be
 * missed.
 */
import type { Page } from '@playwright/test';
import type { VenueDetails } from '../src/core/records';
import { askForPosition, dismiss, expect, hold, inside, openPage, openTab, refresh, refuse, test, tokenOf } from './app';

/**
 * Ids of venues in the test data, named by the state that the tests need. They also turn up in
 * addresses, such as 316 in the link to claim a venue.
 */
const [VERIFIED, FESTIVAL, PLAIN, CLOSED] = [304, 312, 316, 353];

/**
 * More than one venue page can be in the document; the last one is on top.
 */
const venue = (app: Page) => app.locator('page-venue').last();
/**
 * A string matches a part of the name in any case, so calls that need the whole name pass an
 * anchored expression.
 */
const button = (app: Page, name: string | RegExp) => venue(app).getByRole('button', { name }).first();
/**
 * Hands over nothing but the id, so the page has to load even the venue's name.
 */
const open = (app: Page, venue_id: number, more?: object) => openPage(app, 'VenuePage', { venue: { venue_id }, ...more });
const sheet = (app: Page) => app.locator('ion-action-sheet');

/**
 * Waits at the end until the sheet is gone, or the next step could find the old one.
 */
async function choose(app: Page, opener: string | RegExp, choice: string): Promise<void> {
  await app.getByRole('button', { name: opener }).last().click();
  await sheet(app).getByRole('button', { name: choice }).click();
  await expect(sheet(app)).toHaveCount(0);
}

/** Changes what the service says about every venue. */
const alter = (app: Page, change: (venue: VenueDetails) => unknown) =>
  app.route('**/venue/info/**', async route => {
    const json = await (await route.fetch()).json();
    // Works on the parsed response in place and ignores what `change` returns; fields it leaves
    // alone reach the app as the server sent them.
    change(json.response.venue);
    await route.fulfill({ json });
  });

test.describe('in a browser', () => {
  // This zone is 5 hours 30 minutes ahead of UTC, which the request for a venue must state as
  // `timezone=5.5`.
  test.use({ timezoneId: 'Asia/Kolkata' });

  test('"Are you here?" moves nothing when the position comes', async ({ app }) => {
    const answer = await askForPosition(app);
    await open(app, PLAIN);
    // Lies below the place of the check-in offer, so its position would change if the offer pushed
    // the content down.
    const below = venue(app).locator('subject-stats');
    const { y } = (await below.boundingBox())!;
    await expect(button(app, 'Check-In')).toBeHidden();
    await answer({ latitude: 55.42, longitude: -1.6 });
    await expect(button(app, 'Check-In')).toBeVisible();
    expect((await below.boundingBox())!.y).toBe(y);
  });

  test('a verified venue shows what its opener knew, then the rest, its alerts and its details', async ({ app }) => {
    // Fetches the short form of the venue to play the part of a page that already knows it and
    // hands it on.
    const params = { ...(await tokenOf(app, 'demo')), compact: true };
    const known = (await (await app.request.get(`/v4/venue/info/${VERIFIED}`, { params })).json()).response.venue;
    const release = await hold(app, '**/venue/info/**');
    const request = app.waitForRequest(/\/venue\/info\//);
    await openPage(app, 'VenuePage', { venue: known });
    expect((await request).url()).toContain('?compact=venue_menu_compact&multipleHours=1&track=false&timezone=5.5&');
    // Anchored at both ends: while the response is held, the head shows the name and the kind of
    // venue and nothing else.
    await expect(venue(app).locator('venue-head')).toHaveText(/^\s*Drumlin Taproom\s*Brewery\s*$/);
    await expect(button(app, 'other options')).toHaveCount(0);
    release();
    await expect(venue(app)).toContainText(
      /(Open|Closed) Today.*1 of 2 check-ins toward\s+the next level.*Recently Added.*Foghorn Sounding/s,
    );
    await expect(venue(app).getByRole('link', { name: 'Call' })).toHaveAttribute('href', 'tel:01632 960304');
    // Without a position there is no offer to check in.
    await expect(venue(app).locator('check-in-card, subject-stats, social-links')).toHaveCount(0);

    // The content stays during a refresh. The friends' request may fail alone.
    const content = await venue(app).locator('.card').count();
    const finish = await hold(app, '**/venue/info/**');
    await refuse(app, '**/venue/checkins/*type=friends*', 1);
    await Promise.all([app.waitForRequest(/\/venue\/info\//), refresh(venue(app))]);
    await expect(button(app, 'other options')).toBeVisible();
    // The index is that of the last card counted before the refresh; if it is attached, no card
    // was dropped meanwhile.
    await expect(
      venue(app)
        .locator('.card')
        .nth(content - 1),
    ).toBeAttached();
    finish();
    await dismiss(app);

    // The bell changes before the response, and goes back after a failure.
    await refuse(app, '**/venue/subscribe/**', 1);
    // Holds the answer back so that the changed bell can be seen before the failure arrives.
    const answer = await hold(app, '**/venue/subscribe/**');
    await choose(app, 'Notifications On', 'None');
    await expect(button(app, 'Turn On Notifications')).toBeVisible();
    answer();
    await dismiss(app);
    // Finding 'Notifications On' again shows that the bell went back; this time the change goes
    // through.
    await Promise.all([app.waitForResponse(/venue\/subscribe/), choose(app, 'Notifications On', 'New Events')]);
    await button(app, 'Notifications On').click();
    await expect(sheet(app).locator('[aria-current]')).toHaveText('New Events');
    await sheet(app).getByRole('button', { name: 'Cancel' }).click();

    // The route is set on the context because the map opens in a new page, which a route of `app`
    // would not cover.
    await app.context().route('http://maps.google.com/**', route => route.fulfill({ body: 'A map.' }));
    const [map] = await Promise.all([app.waitForEvent('popup'), choose(app, /40 Foghorn Lane/, 'Open in Google Maps')]);
    await expect(map).toHaveURL(/\/maps\?ll=.+&q=Drumlin%20Taproom$/);
    await map.close();

    await button(app, /^Details$/).click();
    const details = app.locator('page-verified-venue-detail');
    await expect(details).toContainText(/Monday\s*Closed.*Friday\s*11AM - 2:30PM\s*5PM - 11:30PM.*Cash, Credit Card/s);
    await expect(details).not.toContainText('Kitchen');
    const description = details.locator('.said');
    // The height of the shortened text, to be compared once 'More' has been pressed.
    const clamped = (await description.boundingBox())!.height;
    await details.getByRole('button', { name: 'More' }).click();
    await expect.poll(async () => (await description.boundingBox())!.height).toBeGreaterThan(clamped);
    await details.getByRole('button', { name: /40 Foghorn Lane/ }).click();
    await dismiss(app, 'This feature is not available on the web.');
  });

  test('a festival, opened by its id after a failure, leads to its menus and follows its dates', async ({ app }) => {
    await refuse(app, '**/venue/info/**', 1);
    // This failure has another message, and is not told on top.
    await app.route('**/venue/checkins/**', route => route.fulfill({ status: 502, body: '' }), { times: 1 });
    await open(app, FESTIVAL, { menu: true });
    await dismiss(app);
    await button(app, 'Try again?').click();
    // No button for the menus was pressed: `menu: true` leads on to them once the venue has
    // loaded, so the test steps back to see the venue.
    await app.locator('page-menus').getByRole('button', { name: 'back' }).click();
    await expect(venue(app)).toContainText('THIS FESTIVAL HAS NOT STARTED YET');
    await expect(venue(app).getByRole('link', { name: 'Call' })).toHaveCount(0);

    // With these dates the festival no longer counts as one to come, and both days are written out
    // with their weekday.
    await alter(app, venue => (venue.festival_dates = { start_date: '2024-06-08', end_date: '2024-06-09' }));
    await refresh(venue(app));
    // The refresh leads to the menus once more.
    await app.locator('page-menus').getByRole('button', { name: 'back' }).click();
    await expect(venue(app)).toContainText('Saturday, Jun 8, 2024 - Sunday, Jun 9, 2024');
    await expect(venue(app)).not.toContainText('NOT STARTED');
  });

  test('a closed venue leads to the map, and shows no links that it lacks', async ({ app }) => {
    // An undefined value is left out of JSON, so the app receives no `contact` at all, but an
    // empty `foursquare`.
    await alter(app, venue => Object.assign(venue, { foursquare: {}, contact: undefined }));
    await open(app, CLOSED);
    await expect(button(app, /^Claim your venue/)).toBeVisible();
    await expect(venue(app).locator('social-links, website-row, suggest-card')).toHaveCount(0);
    await button(app, /THIS VENUE IS NOW CLOSED/).click();
    await expect(app.getByRole('tab', { name: 'Maps' })).toHaveAttribute('aria-selected', 'true');
    await app.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click(); // the map has no position
    await openTab(app, 'Discover');
    // The same venue in a modal: the tap must close the modal as well, or it would cover the map.
    // The id is passed as an argument since the function runs in the page and cannot see the
    // constant.
    await (await inside(app)).evaluate(({ qv }, venue_id) => void qv.overlays.modal('VenuePage', { venue: { venue_id } }), CLOSED);
    await button(app, /THIS VENUE IS NOW CLOSED/).click();
    await expect(app.locator('ion-modal')).toHaveCount(0);
    await expect(app.locator('page-map')).toBeVisible();
  });
});

test.describe('on Android', () => {
  test.use({ device: 'android' });

  test('a plain venue can be suggested, claimed, shared and found', async ({ app, phone }) => {
    // Gives the address opened last, or undefined before the first one, so that a poll can simply
    // go on.
    const opened = () => (phone.asked('InAppBrowser.openInExternalBrowser').at(-1) as { url: string } | undefined)?.url;
    phone.state.position = 'slow';
    await open(app, PLAIN);

    await refuse(app, '**/suggest_verified_venue/**', 1);
    const answer = await hold(app, '**/suggest_verified_venue/**');
    const request = app.waitForRequest(/suggest_verified_venue/);
    await button(app, 'suggest venue').click();
    // While the position is still awaited, the suggestion goes out with zeros instead of waiting
    // for it.
    expect((await request).postData()).toBe('lat=0&lng=0');
    await app.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click();
    await expect(app.getByRole('alertdialog')).toHaveCount(0);
    // The thanks appear while the response is still held, so they do not depend on its success.
    await expect(venue(app)).toContainText("We'll notify you when they're verified!");
    answer();
    await dismiss(app);
    phone.state.position = { latitude: 55.42, longitude: -1.6 };
    // The button must have returned after the failure for this second try, whose success makes the
    // card disappear on refresh.
    await Promise.all([app.waitForResponse(/suggest_verified_venue/), button(app, 'suggest venue').click()]);
    await refresh(venue(app));
    await expect(venue(app).locator('suggest-card')).toHaveCount(0);

    await button(app, 'Twitter').click();
    await expect.poll(opened).toBe('https://twitter.com/skerry_316');
    await button(app, /^Claim your venue/).click();
    // The name is encoded twice: the space becomes %20, and its percent sign then becomes %25,
    // giving %2520.
    await expect.poll(opened).toMatch(/\/business\?venue_name=Pillar%2520of%2520Salt&city=.*&internal_venue_id=316&source=app$/);
    await choose(app, 'other options', 'Share');
    await expect
      .poll(() => phone.asked('Share.share'))
      .toMatchObject([{ text: 'Pillar of Salt on Quorvel ', dialogTitle: 'Share This Venue' }]);

    // No maps app is installed yet, so an alert offers to download one and leads to the store.
    await choose(app, /12 Salt Market/, 'Open in Google Maps');
    await app.getByRole('alertdialog').getByRole('button', { name: 'Download' }).click();
    await expect.poll(opened).toBe('https://play.google.com/store/apps/details?id=com.google.android.apps.maps&hl=en');
    phone.state.apps = ['com.google.android.apps.maps'];
    await choose(app, /12 Salt Market/, 'Open in Google Maps');
    const url = expect.stringMatching(/^http:\/\/maps.google.com\/maps\?ll=55\.\d+%2C-1\.\d+&q=Pillar%20of%20Salt$/);
    // Exactly one call: the try without the app must not have reached the launcher.
    await expect.poll(() => phone.asked('AppLauncher.openUrl')).toEqual([{ url }]);

    await choose(app, /12 Salt Market/, 'Copy Address');
    await expect(app.locator('ion-toast')).toContainText("Great! We've copied this address");
    expect(phone.asked('Clipboard.write')).toEqual([{ string: '12 Salt Market  Skerrymouth, North Shore' }]);
    // Makes the native call fail from here on, so the next copy ends in an alert.
    phone.failing.add('Clipboard.write');
    await choose(app, /12 Salt Market/, 'Copy Address');
    await dismiss(app, 'We were not able to copy the text to your clipboard.');
  });
});

test.describe('on iOS', () => {
  // With a preferred maps app set, a tap on the address goes straight to it, without the sheet of
  // choices used on Android.
  test.use({ device: 'ios', settings: { mapSettingOption: 'amaps' } });

  test('a link to the menus opens them; the venue opens in the preferred maps app and offers a check-in', async ({ app, phone }) => {
    phone.state.position = { latitude: 55.42, longitude: -1.6 };
    // Recognised by its body and not its address; requests without one give null here and are
    // passed over.
    const counted = app.waitForRequest(request => !!request.postData()?.includes('action=pageView'));
    // The link puts the menus above the venue, so going back leads to the venue page.
    await phone.openLink(`quorvel://venuemenuview/${VERIFIED}`);
    await counted;
    await app.locator('page-menus').getByRole('button', { name: 'back' }).click();

    await button(app, /40 Foghorn Lane/).click();
    await dismiss(app, "You don't seem to have any maps installed on this device.");
    // On iOS an installed app is known by its URL scheme, where the Android test lists a package
    // name.
    phone.state.apps = ['maps://'];
    await button(app, /40 Foghorn Lane/).click();
    const url = expect.stringMatching(/^maps:\/\/maps.apple.com\/\?ll=.+&q=Drumlin%20Taproom$/);
    await expect.poll(() => phone.asked('AppLauncher.openUrl')).toEqual([{ url }]);

    const suggested = app.waitForResponse(/suggested_beers/);
    // Anchored so that no other button whose name contains these words can match.
    await button(app, /^Check-In$/).click();
    const [{ beer, brewery }] = (await (await suggested).json()).response.beers.items;
    // Closes the picker as the choice of a beer does.
    const picker = app.locator('ion-modal');
    // The modal must be showing before it is dismissed from the page.
    await expect(picker.getByRole('button', { name: 'Close' })).toBeVisible();
    // The picker's result is the beer's own fields with the brewery added, so both are merged into
    // one item, and 'done' is the role that goes with a choice.
    await picker.evaluate((modal: HTMLIonModalElement, item) => modal.dismiss({ item }, 'done'), { ...beer, brewery });
    await expect(app.locator('page-checkin')).toContainText(beer.beer_name);
    await expect(app.locator('page-checkin')).toContainText('Drumlin Taproom');
  });
});
