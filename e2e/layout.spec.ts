/*
 * Measures the rendered app on given screens and compares the boxes of its elements, in CSS pixels
 * with y growing downwards. Some tests first change server replies in transit, so that names,
 * descriptions and numbers are long enough to strain the layout. Such a route has to be in place
 * before the page that loads the data is opened. The last test measures no boxes but records
 * animations.
 */
import type { Page } from '@playwright/test';
import { expect, inside, openBeerSheet, openPage, openTab, test } from './app';

/**
 * One text for three cases: a typed line break, a word too long for a line, and a line that runs
 * from right to left. Taking the hyphens out removes places where the address could break; its
 * path becomes 6 × 13 = 78 characters.
 */
const list = {
  list_id: 1035,
  list_name: 'Bottles for the Long Winter Evenings',
  list_description: `Rules:\nsee https://bottles.example/${'a-long-way-to-go/'.repeat(6).replaceAll('-', '')}\nمرحبا`,
};

/** Opens demo's cellar, with a name and a description that need more than one line. */
async function openLongList(app: Page): Promise<void> {
  // The server's own reply is fetched and only the fields of `list` are replaced, so the entries
  // in the list stay as they were.
  await app.route('**/custom_lists/view/*', async route => {
    const reply = await (await route.fetch()).json();
    Object.assign(reply.response.list, list);
    await route.fulfill({ json: reply });
  });
  await openPage(app, 'CustomListDetailPage', { customList: list, isAuthUser: true });
}

test.describe('on a phone in landscape', () => {
  test.use({ viewport: { width: 844, height: 390 }, geolocation: { latitude: 55.42, longitude: -1.6 }, permissions: ['geolocation'] });

  test('the rating of a quick check-in and the buttons of the map are not covered', async ({ app }) => {
    await openTab(app, 'Maps');
    await expect(app.locator('map-venue-card').first()).toBeInViewport();
    // Playwright clicks only where the button itself would receive the click, so a button that
    // stays covered fails here by timeout.
    await app.getByRole('button', { name: 'refresh search' }).click();

    await openBeerSheet(app);
    const sheet = app.locator('page-quick-check-in');
    // Slightly less than 1 leaves room for an edge that falls on a fraction of a pixel.
    await expect(sheet.locator('.answers')).toBeInViewport({ ratio: 0.99 });
    const buttons = (await sheet.locator('.answers').boundingBox())!;
    const rating = (await sheet.getByRole('slider').boundingBox())!;
    // The lower edge of the slider may touch the upper edge of the buttons, but not go below it.
    expect(rating.y + rating.height).toBeLessThanOrEqual(buttons.y);
  });
});

test('a description shows typed line breaks, wraps a long web address, and starts Arabic at the right', async ({ app }) => {
  await openLongList(app);
  const text = app.locator('page-custom-list-detail .said');
  await expect(text).toHaveText(list.list_description, { useInnerText: true });
  const card = (await app.locator('page-custom-list-detail qv-card').first().boundingBox())!;
  const { x, width } = (await text.boundingBox())!;
  expect(x + width).toBeLessThan(card.x + card.width);
  // A range from the first Arabic letter to the end of the text gives the box of that word alone.
  // Its right edge is where the line starts. This works only while the whole description is a
  // single text node.
  const endOfArabic = await text.evaluate(({ firstChild }) => {
    const word = document.createRange();
    word.setStart(firstChild!, (firstChild as Text).data.indexOf('م'));
    word.setEndAfter(firstChild!);
    return word.getBoundingClientRect().right;
  });
  // Zero digits allow a difference of less than half a pixel.
  expect(endOfArabic).toBeCloseTo(x + width, 0);
});

test.describe('on a narrow phone', () => {
  test.use({ viewport: { width: 320, height: 640 } });

  test('long words and large numbers stay on their cards', async ({ app }) => {
    await app.route('**/v4/**', async route => {
      const response = await route.fetch();
      // Replacing in the raw JSON reaches the fields at whatever depth they are nested. The first
      // group puts the key back unchanged. A value must follow its colon directly, and an empty
      // name is left empty, as `[^"]+` needs a character.
      const body = (await response.text())
        .replace(/("(?:beer|brewery|venue|badge)_name":")[^"]+/g, (_, key) => `${key}WILHELMSHAVENERMARKTHALLENBRÄU and Friends`)
        .replace(/("(?:total_checkins|total_beers)":)\d+/g, (_, key) => `${key}1234567`)
        .replace(/("(?:total|total_user|monthly|user)_count":)\d+/g, (_, key) => `${key}9999`);
      await route.fulfill({ response, body });
    });
    const pages = {
      BadgeDetailPage: { badge: { badge_id: 19, badge_name: '' } },
      BadgesPage: { user: { user_name: 'demo' } },
      BeerPage: { beer: { bid: 5012 } },
      BreweryPage: { brewery: { brewery_id: 101 } },
      ProfilePage: { username: 'demo' },
      VenuePage: { venue: { venue_id: 304 } },
      UserStatisticsPage: {},
    };
    for (const [name, params] of Object.entries(pages)) {
      await openPage(app, name as keyof typeof pages, params);
      // Pages opened earlier stay in the document, so the last one that isn't hidden is the one to
      // measure.
      const page = app.locator('.ion-page:not(.ion-page-hidden)').last();
      // Waits for a replaced value to be shown. Before that the cards could be empty, and would
      // fit for the wrong reason.
      await expect(
        page
          .locator('.card')
          .getByText(/WILHELM|1234567/)
          .first(),
      ).toBeVisible();
      // Content wider than its box makes `scrollWidth` exceed `clientWidth`. Returning the texts
      // rather than a count lets a failure show which cards are too full.
      const overfull = (cards: Element[]) => cards.filter(card => card.scrollWidth > card.clientWidth).map(card => card.textContent);
      expect(await page.locator('.card, .card .box').evaluateAll(overfull), name).toEqual([]);
    }
    const chart = app.locator('page-user-statistics .card').first();
    const { x } = (await chart.boundingBox())!;
    // Checked separately because `scrollWidth` does not grow for content that sticks out at the
    // left, where a long axis label would.
    expect((await chart.locator('text', { hasText: '000' }).first().boundingBox())!.x).toBeGreaterThan(x);
  });
});

test.describe('on an iPhone', () => {
  test.use({ device: 'ios' });

  test('a long title makes its bar higher, and stays in the middle', async ({ app }) => {
    await openLongList(app);
    const toolbar = app.locator('page-custom-list-detail ion-toolbar');
    await expect(toolbar.getByRole('button', { name: 'list actions' })).toBeVisible(); // the title makes room for it
    const bar = (await toolbar.boundingBox())!;
    const title = (await toolbar.getByRole('heading').boundingBox())!;
    expect(title.height).toBeGreaterThan(44);
    expect(title.y).toBeGreaterThanOrEqual(bar.y);
    expect(title.y + title.height).toBeLessThanOrEqual(bar.y + bar.height);
    // A precision of -1 allows a difference of less than 5, so a middle between 190 and 200
    // passes.
    expect(title.x + title.width / 2).toBeCloseTo(195, -1);
  });

  test('"Apply" stays in sight below the filters, whatever the size of the text and the screen', async ({ app }) => {
    await openPage(app, 'UserBeerListPage', { authUser: true });
    const page = app.locator('page-user-beer-list');
    await page.getByRole('button', { name: 'filters' }).click();
    const apply = page.getByRole('button', { name: 'Apply' });
    await expect(apply).toBeInViewport({ ratio: 1 });
    await app.setViewportSize({ width: 375, height: 667 });
    await expect(apply).toBeInViewport({ ratio: 1 });
    // Doubled text comes on top of the smaller screen, so the last check has the least room.
    await app.addStyleTag({ content: 'html { font-size: 200% }' });
    await expect(apply).toBeInViewport({ ratio: 1 });

    // The keyboard's focus is not left below it.
    const last = page.getByRole('button', { name: 'Sort by' });
    // Focusing makes the browser scroll the button into view, and it has to come to rest above
    // "Apply", not behind it.
    await last.focus();
    const { y, height } = (await last.boundingBox())!;
    expect(y + height).toBeLessThanOrEqual((await apply.boundingBox())!.y);
  });

  test('a button at the end of a bar stays there when none is at the start', async ({ app }) => {
    await (await inside(app)).evaluate(({ qv }) => void qv.overlays.modal('GroupsPage', { target_id: 3 }));
    const bar = app.locator('page-groups ion-toolbar');
    const title = (await bar.getByRole('heading').boundingBox())!;
    const button = (await bar.getByRole('button', { name: 'Cancel' }).boundingBox())!;
    expect(title.x + title.width / 2).toBeCloseTo(195, -1);
    expect(button.x + button.width).toBeGreaterThan(375);
  });
});

test.describe('with reduced motion', () => {
  test.use({ contextOptions: { reducedMotion: 'reduce' } });

  test('pages and sheets appear without moving', async ({ app }) => {
    await app.evaluate(() => {
      const { animate } = Element.prototype;
      // Notes the class of each element that is animated for longer than 0 ms, then calls the real
      // method, so the app runs on as before. Animations of zero length are allowed.
      Element.prototype.animate = function (frames, options) {
        if (typeof options === 'object' && Number(options.duration) > 0) document.title += ` ${this.className}`;
        return animate.call(this, frames, options);
      };
      document.title = 'moved:';
    });
    await openBeerSheet(app);
    await app.locator('page-quick-check-in').getByRole('button', { name: 'Beer Details' }).click();
    await app.locator('page-beer').getByRole('button', { name: 'beer actions' }).click();
    await app.locator('ion-action-sheet').getByRole('button', { name: 'Cancel' }).click();
    // Waits until the sheet has left, so that an animation on its way out would be recorded too.
    await expect(app.locator('ion-action-sheet')).toHaveCount(0);
    // An unchanged title means that nothing was noted. Otherwise the failure names the classes
    // that moved.
    expect(await app.title()).toBe('moved:');
  });
});
