/*
 * These tests drive the map page and check that pins, cards, list, filters and camera agree with
 * one another. Many actions run through nextLoad(), which ties them to the response for venues or
 * breweries that follows and returns its query. expectSelected() then checks that the card in view
 * and the enlarged pin name the same place. Responses are held back or refused to test bad timing,
 * and the position is granted, denied or delayed from test to test.
 */
import type { Locator, Page } from '@playwright/test';
import { askForPosition, dismiss, expect, hold, inside, openPage, openTab, publish, refuse, test, watchErrors } from './app';
import { fingersOn } from './fingers';

const VENUES = '**/venue/map?*';
const pins = (app: Page) => app.getByRole('group', { name: 'Map' }).getByRole('button');
const largePin = (app: Page) => pins(app).and(app.locator('[aria-pressed=true]'));
const cards = (app: Page) => app.locator('map-venue-card, map-brewery-card');
const button = (app: Page, name: string) => app.getByRole('button', { name, exact: true });

/** How far the tip of a pin is from the middle of the map, in pixels. */
const offCentre = (pin: Locator) =>
  pin.evaluate(element => {
    // The tip is the middle of the pin's lower edge. On a map of 390 by 600 at the origin, a pin
    // 40 wide at x 175 with its bottom at 300 is 0 pixels off.
    const [own, map] = [element, element.closest('qv-map')!].map(one => one.getBoundingClientRect());
    return Math.hypot(own.x + own.width / 2 - map.x - map.width / 2, own.bottom - map.y - map.height / 2);
  });

async function expectSelected(app: Page, index: number): Promise<void> {
  // The ratio leaves room for a fraction of a pixel at the edge of the card.
  await expect(cards(app).nth(index)).toBeInViewport({ ratio: 0.99 });
  // The assertion takes a single element, so it also fails when two pins are enlarged at once. The
  // name is trimmed because innerText may bring white space along.
  await expect(largePin(app)).toHaveAccessibleName((await cards(app).nth(index).locator('.name').innerText()).trim());
}

/** The query of the next request for venues or breweries, which `action` causes. */
async function nextLoad(app: Page, action: () => Promise<unknown>): Promise<Record<string, string>> {
  // Waiting and acting start together, so that a quick response is not missed. The first matching
  // response counts, even if its request was sent before the action.
  const [response] = await Promise.all([app.waitForResponse(/venue\/(map|breweries)\?/), action()]);
  await expect(app.locator('ion-loading')).toHaveCount(0);
  return Object.fromEntries(new URL(response.url()).searchParams);
}

async function search(app: Page, text: string): Promise<void> {
  const box = app.getByRole('searchbox', { name: 'City, state, or zip code' });
  await box.fill(text);
  await box.press('Enter');
}

test.describe('far from the sample town', () => {
  // The fixed position comes back as the lat and lng of the first query.
  test.use({ geolocation: { latitude: -33.8, longitude: 151.1 }, permissions: ['geolocation'] });

  test('pins stand around the position, and keep in step with the cards', async ({ app }) => {
    const errors = watchErrors(app);
    await inside(app);
    // The page is entered by its address instead of the tab, and the tab must still show as
    // selected.
    const query = await nextLoad(app, () => app.evaluate(() => (location.hash = '#/map')));
    expect(query).toMatchObject({ lat: '-33.8', lng: '151.1', radius: '1.923', limit: '15', categories: 'true' });
    await expect(app.getByRole('tab', { name: 'Maps' })).toHaveAttribute('aria-selected', 'true');
    await expect(pins(app)).toHaveCount(15);
    await expectSelected(app, 0);
    const dot = app.locator('.map-user');
    // The dot marks a fixed spot on the earth, so its place on the screen tells whether the camera
    // has moved.
    const atStart = await dot.boundingBox();

    // This pin is selected already, so a click on it must move neither the cards nor the camera.
    await largePin(app).click();
    await expect(cards(app).first()).toBeInViewport({ ratio: 0.99 });
    expect(await dot.boundingBox()).toEqual(atStart);

    // The swipe runs 260 pixels to the left, from 340 to 80, and must end on the second card with
    // its pin centred.
    const swipe = await fingersOn(app, 745);
    await swipe([340], [300], [200], [80]);
    await expectSelected(app, 1);
    await expect.poll(() => offCentre(largePin(app))).toBeLessThan(2);

    // A pin that the keyboard reaches is brought well clear of the edges and the cards.
    await pins(app).nth(9).focus();
    for (let index = 10; index < 15; index++) {
      await app.keyboard.press('Tab');
      await expect.poll(() => offCentre(pins(app).nth(index))).toBeLessThan(200);
    }
    // Focus had to bring a pin within 200 pixels of the middle. Selecting it with Enter must
    // centre it to within 2.
    await pins(app).nth(9).press('Enter');
    await expectSelected(app, 9);
    await expect.poll(() => offCentre(largePin(app))).toBeLessThan(2);

    // A load goes back to the first card, and leaves the camera alone.
    const afterPan = await dot.boundingBox();
    // The latitude differs from the user's, since the search now goes by where the camera has been
    // moved.
    expect((await nextLoad(app, () => button(app, 'refresh search').click()))['lat']).not.toBe('-33.8');
    await expectSelected(app, 0);
    await expect(cards(app).first().getByRole('button', { name: 'Get a Ride' })).toBeVisible();
    expect(await dot.boundingBox()).toEqual(afterPan);

    await nextLoad(app, () => button(app, 'reset location').click());
    await expect.poll(() => dot.boundingBox()).toEqual(atStart);

    const pan = await fingersOn(app, 200);
    // The finger covers 100 pixels, from 100 to 200. The map may glide on after that, hence at
    // least 100 below.
    await pan([100], [140], [200]);
    await expect.poll(async () => (await dot.boundingBox())!.x - atStart!.x).toBeGreaterThanOrEqual(100);
    expect(errors).toEqual([]);
  });

  test('the list and the filters work for each segment by itself', async ({ app }) => {
    // The radius of the first load is kept to show that a blank search further down asks for the
    // same one.
    const { radius } = await nextLoad(app, () => openTab(app, 'Maps'));
    await pins(app).nth(3).press('Enter');
    await expectSelected(app, 3);
    // The listener has to be there before the click that causes the message.
    const tracked = app.waitForEvent('console', message => message.text().startsWith('simulating event MapPage'));
    await button(app, 'switch to list view').click();
    expect((await tracked).text()).toContain('MapPage:ViewList');
    await expect(app.locator('qv-map')).toBeHidden();
    const list = app.locator('map-list');
    await expect(list.getByRole('heading')).toHaveText(['Quorvel Verified Venues', 'Venues']);
    await expect(list.locator('venue-item').first()).toContainText(/0\.\d miles away/);
    expect(await nextLoad(app, () => search(app, ' '))).toMatchObject({ radius });

    await button(app, 'filters').click();
    // With everything deselected first, the click on Pub leaves it as the single choice. Its id is
    // kept for the comparison after the change of segment.
    await button(app, 'Deselect All').click();
    await app.getByRole('checkbox', { name: /^Pub/ }).click();
    const { sub_category_id } = await nextLoad(app, () => button(app, 'Apply').click());
    await expect(list.locator('venue-item').filter({ hasNotText: 'Category: Pub' })).toHaveCount(0);
    await expect(button(app, 'filters')).toHaveAttribute('aria-pressed', 'true');
    await button(app, 'switch to map view').click();
    await expectSelected(app, 0);

    await button(app, 'filters').click();
    // An array of one pattern also demands exactly one checked box.
    await expect(app.getByRole('checkbox', { checked: true })).toHaveText([/Pub/]);
    // Cancel must throw this choice away. The return to Venues below shows that Pub still applies.
    await button(app, 'Select All').click();
    await button(app, 'Cancel').click();

    // Breweries starts without a filter, although one is set for Venues.
    expect(await nextLoad(app, () => app.getByRole('tab', { name: 'Breweries' }).click())).not.toHaveProperty('sub_category_id');
    await expectSelected(app, 0);
    await button(app, 'filters').click();
    // Here everything is still selected, so the click takes Micro Brewery out, the opposite of the
    // Pub case above.
    await app.getByRole('checkbox', { name: /^Micro Brewery/ }).click();
    await nextLoad(app, () => button(app, 'Apply').click());
    await expect(cards(app).filter({ hasText: 'Micro Brewery' })).toHaveCount(0);
    await expect(pins(app)).toHaveCount(await cards(app).count());

    expect(await nextLoad(app, () => app.getByRole('tab', { name: 'Venues' }).click())).toMatchObject({ sub_category_id });
    await button(app, 'filters').click();
    await button(app, 'Select All').click();
    // Selecting everything drops the parameter from the query instead of listing each category.
    expect(await nextLoad(app, () => button(app, 'Apply').click())).not.toHaveProperty('sub_category_id');
  });

  test('a place without what the filter lets through says so, and the list keeps its place behind the map', async ({ app }) => {
    await nextLoad(app, () => openTab(app, 'Maps'));
    await button(app, 'switch to list view').click();
    const list = app.locator('page-map ion-content');
    const last = list.locator('venue-item').last();
    await last.scrollIntoViewIfNeeded();
    // The list is hidden behind the map and must come back scrolled to the same item.
    await button(app, 'switch to map view').click();
    await expect(list).toBeHidden();
    await button(app, 'switch to list view').click();
    await expect(last).toBeInViewport();

    await button(app, 'filters').click();
    await button(app, 'Deselect All').click();
    await app.getByRole('checkbox', { name: /^Bakery/ }).click();
    await nextLoad(app, () => button(app, 'Apply').click());
    // The filter is applied before the place is searched, so the empty result has to be explained
    // by the filter, in the list as well as beside the map.
    await nextLoad(app, () => search(app, 'Nether Sallow'));
    await expect(list).toContainText('Your filter shows only Bakery.');
    await button(app, 'switch to map view').click();
    await expect(app.locator('snap-slider')).toContainText('Your filter shows only Bakery.');
    await app.getByRole('tab', { name: 'Breweries' }).click();
    await expect(button(app, 'filters')).toHaveAttribute('aria-pressed', 'false');
  });

  test('a late response, a failed load and a failed locate leave the results alone, and a failed switch leaves no pins', async ({
    app,
  }) => {
    await nextLoad(app, () => openTab(app, 'Maps'));
    // The venue search stays unanswered while the user moves on to the breweries.
    const release = await hold(app, VENUES);
    await search(app, '');
    await nextLoad(app, () => app.getByRole('tab', { name: 'Breweries' }).click());
    const breweries = await cards(app).count();
    // The held response arrives now, after the switch, and must not replace the breweries.
    await nextLoad(app, async () => release());
    const expectBreweries = async () => {
      // The same count for brewery cards and for cards of both kinds rules out a venue among them.
      await expect(app.locator('map-brewery-card')).toHaveCount(breweries);
      await expect(cards(app)).toHaveCount(breweries);
      await expect(pins(app)).toHaveCount(breweries);
      await expectSelected(app, 0);
    };
    await expectBreweries();

    await refuse(app, '**/venue/breweries?*');
    await button(app, 'refresh search').click();
    await dismiss(app);
    await expectBreweries();

    // Without permission the locating fails, which must leave cards and pins as they are.
    await app.context().clearPermissions();
    await button(app, 'reset location').click();
    await button(app, 'Ok').click();
    await expectBreweries();

    // The breweries on show do not belong to the Venues segment, so after this failure they go,
    // and a button offers another try.
    await refuse(app, VENUES);
    await app.getByRole('tab', { name: 'Venues' }).click();
    await dismiss(app);
    await expect(button(app, 'Try again?')).toBeVisible();
    await expect(pins(app)).toHaveCount(0);
  });

  test('signing out in the middle of a zoom, a slide and a load leaves nothing running', async ({ app }) => {
    const errors = watchErrors(app);
    await app.clock.install();
    // The reload makes the app start under the installed clock, so that its timers obey runFor()
    // at the end.
    await app.reload();
    await nextLoad(app, () => openTab(app, 'Maps'));
    // The load is held from here on, and the selection of the last pin sets the slide going, so
    // both are under way at the logout.
    const release = await hold(app, VENUES);
    await search(app, '');
    await pins(app).last().press('Enter');
    // Keeps zooming for as long as the map is there.
    await app.locator('.map-box').evaluate(box => {
      let deltaY = 100;
      // The sign flips each time and the size grows by 1%: 100, -101, 102.01. dispatchEvent()
      // returns false when a listener prevents the default, so the timer below checks the
      // connection again before it stops.
      const zoom = () => box.isConnected && box.dispatchEvent(new WheelEvent('wheel', { deltaY: (deltaY *= -1.01), clientY: 300 }));
      const timer = setInterval(() => zoom() || box.isConnected || clearInterval(timer), 60);
    });
    await publish(app, 'user:logout');
    await expect(app.locator('page-login')).toBeVisible();
    await expect(app.locator('qv-map')).toHaveCount(0);
    // The response comes in when the page is already gone. A minute of timers then gives anything
    // left over the chance to raise an alert or an error.
    await nextLoad(app, async () => release());
    await app.clock.runFor(60_000);
    await expect(app.getByRole('alertdialog')).toHaveCount(0);
    expect(errors).toEqual([]);
  });
});

const closeRefusal = async (app: Page) => {
  await expect(app.getByRole('alertdialog')).toContainText('You have not allowed Quorvel to access your location.');
  await button(app, 'Ok').click();
  // Waiting until the alert is gone keeps the next call from taking this one for a new refusal.
  await expect(app.getByRole('alertdialog')).toHaveCount(0);
};

test('who allows the position later finds it on the next visit, and nothing is searched before', async ({ app }) => {
  const loads: string[] = [];
  app.on('request', request => /venue\/(map|breweries)\?/.test(request.url()) && loads.push(request.url()));
  await openTab(app, 'Maps');
  await closeRefusal(app);
  // An explicit refresh reports the refusal again, whereas merely returning to the tab, further
  // down, stays silent.
  await button(app, 'refresh search').click();
  await closeRefusal(app);
  await app.getByRole('tab', { name: 'Breweries' }).click();
  await expect(app.locator('page-map')).toContainText('We were unable to obtain your location.');
  await button(app, 'switch to list view').click();
  await expect(app.locator('map-list')).toHaveText('We were unable to obtain your location. Please try again.');
  await button(app, 'switch to map view').click();
  await openTab(app, 'Discover');
  await openTab(app, 'Maps');
  await expect(app.getByRole('alertdialog')).toHaveCount(0);
  expect(loads).toEqual([]);

  // The permission changes while the app is running. The next visit to the tab has to pick it up
  // without a reload.
  await app.context().grantPermissions(['geolocation']);
  await app.context().setGeolocation({ latitude: 55.42, longitude: -1.6 });
  await openTab(app, 'Discover');
  await openTab(app, 'Maps');
  await expectSelected(app, 0);
  await openTab(app, 'Discover');
  await openTab(app, 'Maps');
  await expectSelected(app, 0);
  // Three visits after the refusal, or two after the permission, make one load in total, for the
  // segment chosen before there was a position.
  expect(loads).toEqual([expect.stringMatching(/breweries\?.*lat=55\.42&lng=-1\.6&/)]);
});

test('while the browser asks for the position, a place can be searched, and the late answer does not leave it', async ({ app }) => {
  // The position request stays open until answer() is called, so the search below runs without a
  // position.
  const answer = await askForPosition(app);
  await openTab(app, 'Maps');
  await search(app, 'Skerrymouth');
  await expect(pins(app)).toHaveCount(15);
  await answer({ latitude: 10, longitude: 10 });
  // The dot proves that the late answer has arrived. The selected pin being in view then shows
  // that the camera stayed with the searched town.
  await expect(app.locator('.map-user')).toHaveCount(1);
  await expectSelected(app, 0);
  await expect(largePin(app)).toBeInViewport();
});

test('without a position, the place search finds the town', async ({ app }) => {
  await openTab(app, 'Maps');
  await closeRefusal(app);

  // The message must show the markup as plain text, without the spaces around it.
  await search(app, ' <b>Nowhere</b> & co ');
  await dismiss(app, 'Unable to find a match for <b>Nowhere</b> & co. Please try again.');

  await search(app, 'Skerrymouth');
  await expect(pins(app)).toHaveCount(15);
  await expectSelected(app, 0);
  await expect(largePin(app)).toBeInViewport();
  // The ride button appears in the test with a known position, and has to be absent without one.
  await expect(button(app, 'Get a Ride')).toHaveCount(0);
});

test('the map of check-ins has a pin for each row, and says when there are none', async ({ app, secondUser }) => {
  await openPage(app, 'UserStatsMapPage');
  const rows = app.locator('page-user-stats-map venue-item');
  // rows.count() does not wait, so the pins have to be in place before the rows are counted.
  await expect.poll(() => offCentre(pins(app).first())).toBeLessThan(2);
  const quarter = await rows.count();
  await expect(pins(app)).toHaveCount(quarter);
  await button(app, 'Range').click();
  await button(app, '7 Days').click();
  // The rows must have changed first, or the old rows would be compared with the old pins.
  await expect(rows).not.toHaveCount(quarter);
  await expect(pins(app)).toHaveCount(await rows.count());

  await openPage(secondUser, 'UserStatsMapPage');
  await expect(secondUser.getByText('You have not checked in at a venue in this period.')).toBeVisible();
});

test.describe('on an iPhone', () => {
  test.use({ device: 'ios' });

  test('the pins above a short card can be tapped beside a tall one', async ({ app }) => {
    await openTab(app, 'Maps');
    await expectSelected(app, 0);
    // One tall card makes the slider higher, so that it covers pins that stand above the shorter
    // cards.
    await app.addStyleTag({ content: 'map-venue-card:nth-child(3) { min-height: 340px }' });
    const { index, x, y } = await pins(app).evaluateAll(pins => {
      const places = pins.map((pin, index) => {
        const { x, y, width, height } = pin.getBoundingClientRect();
        return { index, x: x + width / 2, y: y + height / 2 };
      });
      // Looks for a pin whose middle is covered by the slider itself, not by a card, with the pin
      // next beneath. The first pin is left out because it is selected from the start.
      return places.find(({ index, x, y }) => {
        const [top, next] = document.elementsFromPoint(x, y);
        return index > 0 && top.matches('snap-slider') && next === pins[index];
      })!;
    });
    // The click goes to a point, since a click on the locator would wait for the slider to stop
    // covering the pin.
    await app.mouse.click(x, y);
    await expect(pins(app).nth(index)).toHaveAttribute('aria-pressed', 'true');
  });
});
