/*
 * Checks that a setting reaches the part of the app that it governs, often on a page that was
 * already open in another tab. Each entry of the table becomes one test: it looks at the default
 * if needed, walks from the settings to the right page, changes the value and then looks at the
 * effect. Two entries keep distances measured in miles in variables of the module, which works
 * because they are written and read within the same test. All of them run as an Android phone.
 */
import type { Page } from '@playwright/test';
import { compose, discardCheckin, dismiss, expect, openPage, openTab, signIn, test } from './app';
import { button, queriesOf } from './lists';
import type { Phone } from './phone';
import { choose, flip, openSettings, signOut } from './settings';

/**
 * The result is unknown so that a step can return an expectation or a helper call directly.
 */
type Step = (app: Page, phone: Phone) => Promise<unknown>;

interface Effect {
  /** Opens what the setting affects, and checks how it is by default. */
  before?: Step;
  /** The rows that lead from the settings to the page. */
  path: string[];
  /**
   * Starts on the page that the path has led to.
   */
  change: Step;
  /**
   * Starts where the change has left the app, so it has to go to the affected page itself.
   */
  after: Step;
}

const newestCheckin = (app: Page) => app.locator('page-activity checkin-content').first();
const searchBox = (app: Page) => app.locator('page-discover').getByRole('searchbox');

async function takePhoto(app: Page): Promise<void> {
  await compose(app);
  await button(app, 'add photo').click();
  await button(app, 'Camera').click();
  // The callers check the camera calls once, without retrying. The button shows that the photo is
  // attached, so those calls have been made by then.
  await expect(button(app, 'Remove')).toBeVisible();
}

/** The distance of the last of a tab's first ten venues, which has to be in the given unit. Further ones may still be loading. */
async function distanceOn(app: Page, tab: 'Activity' | 'Maps' | 'Discover', unit: string): Promise<number> {
  await openTab(app, tab);
  // Pages of other tabs can stay in the DOM, so only visible texts count. The optional s covers
  // both "1 mile away" and "2.3 miles away".
  const away = app.getByText(new RegExp(`[\\d.]+ ${unit}s? away`)).filter({ visible: true });
  await expect(away.first()).toBeVisible();
  // Reading all texts does not wait, hence the check for the first one above. With fewer than ten
  // venues the last one is taken; "2.3 miles away" gives 2.3.
  return parseFloat(/[\d.]+/.exec((await away.allInnerTexts()).slice(0, 10).at(-1)!)![0]);
}

let miles: { nearby: number; found: number };
let milesOnMap: number;

const effects: Record<string, Effect> = {
  'kilometres show in an open list and in open search results': {
    before: async app => {
      await openPage(app, 'VerifiedVenueListPage');
      await expect(app.locator('page-verified-venue-list venue-item').first()).toBeVisible();
      await openTab(app, 'Activity');
      await openPage(app, 'DiscoverPage', { searchForBeer: true });
      await searchBox(app).fill('hollin');
      await app.getByRole('tab', { name: 'Venue' }).click();
      // The venue list was opened on Discover and the search on Activity, so each tab still shows
      // its own page when the unit changes.
      miles = { nearby: await distanceOn(app, 'Discover', 'mile'), found: await distanceOn(app, 'Activity', 'mile') };
    },
    path: ['General', 'Localization'],
    change: app => choose(app, 'Distance Format', 'Kilometers'),
    after: async app => {
      // With 0 digits, a difference below 0.5 passes, so ratios between 1.1 and 2.1 are accepted.
      // That leaves room for rounding, while an unchanged number gives 1 and fails.
      expect((await distanceOn(app, 'Discover', 'kilometer')) / miles.nearby).toBeCloseTo(1.6, 0);
      expect((await distanceOn(app, 'Activity', 'kilometer')) / miles.found).toBeCloseTo(1.6, 0);
    },
  },
  'kilometres show on an open map and beer, and a sign-out does not measure again': {
    before: async app => {
      await openPage(app, 'BeerPage', { beer: { bid: 5027 } });
      await expect(app.locator('page-beer')).toContainText(/Within \d+ mi/);
      await openTab(app, 'Maps');
      await button(app, 'switch to list view').click();
      milesOnMap = await distanceOn(app, 'Maps', 'mile');
    },
    path: ['General', 'Localization'],
    change: app => choose(app, 'Distance Format', 'Kilometers'),
    after: async app => {
      expect(await distanceOn(app, 'Maps', 'kilometer')).not.toBe(milesOnMap);
      await openTab(app, 'Discover');
      await expect(app.locator('page-beer')).toContainText(/Within \d+ km/);
      // Collecting starts only now, after the change of unit, so the list holds just what the
      // sign-out causes, and it must stay empty.
      const measured = queriesOf(app, '/venue/map');
      await signOut(app);
      expect(measured).toEqual([]);
    },
  },
  'absolute times, the date pattern and the 24-hour clock show in the open feed': {
    before: async app => {
      await openTab(app, 'Activity');
      await expect(newestCheckin(app)).toContainText(/\d+ \w+ ago/);
    },
    path: ['General', 'Localization'],
    change: async app => {
      await flip(app, 'Absolute time in feed', true);
      await openTab(app, 'Activity');
      // Matches a time such as "Mar 5, 2024 7:05 pm". The other two choices are still at their
      // defaults here.
      await expect(newestCheckin(app)).toContainText(/[A-Z]\w\w \d+, \d{4} \d+:\d\d [ap]m/);
      await openTab(app, 'Profile');
      await choose(app, 'Date Format', 'YYYY MM DD');
      await choose(app, 'Time Format', '24 Hours');
    },
    after: async app => {
      await openTab(app, 'Activity');
      // "2024 Mar 5 19:05" matches, whereas "2024 Mar 5 07:05 pm" is ruled out by the lookahead.
      await expect(newestCheckin(app)).toContainText(/\d{4} [A-Z]\w\w \d+ \d\d:\d\d(?! [ap]m)/);
    },
  },
  'the app starts on the feed': {
    before: app => expect(searchBox(app)).toBeVisible(),
    path: ['General', 'Advanced'],
    change: app => flip(app, 'Open to Search', false),
    after: async app => {
      // The first page is chosen when the app starts, so the effect shows only after a reload.
      await app.reload();
      await expect(newestCheckin(app)).toBeVisible();
    },
  },
  'the open search waits for Enter': {
    path: ['General', 'Advanced'],
    change: app => flip(app, 'Auto-complete search', false),
    after: async (app, phone) => {
      await openTab(app, 'Discover');
      // Typing key by key would give auto-complete a chance at "f", "fo" and "fog". Exactly one
      // search, for the whole word, may be sent.
      await searchBox(app).pressSequentially('fog');
      await app.keyboard.press('Enter');
      await expect(app.locator('page-discover').getByRole('tab', { name: 'Beer' })).toBeVisible();
      const search = expect.objectContaining({ data: expect.stringContaining('"query":"fog"') });
      await expect.poll(() => phone.asked('CapacitorHttp.post')).toEqual([search]);
    },
  },
  'the rating slider stays although the screen reader runs': {
    before: async (app, phone) => {
      // Set before the check-in is opened, so that the default shows radio buttons instead of the
      // slider.
      phone.state.screenReader = true;
      await compose(app);
      await expect(app.getByRole('radiogroup', { name: 'Rating' })).toBeVisible();
      await discardCheckin(app);
    },
    path: ['General', 'Accessibility'],
    change: app => flip(app, 'Accessible ratings selector', false),
    after: async app => {
      await compose(app);
      // Playwright clicks the middle of the slider, which gives 2.50.
      await app.locator('page-checkin ion-range').click();
      await expect(app.locator('page-checkin').getByText('2.50')).toBeVisible();
    },
  },
  'a photo skips the editor, and is kept on the phone': {
    path: ['General', 'Camera'],
    change: async app => {
      await flip(app, 'Use in-app photo editor', false);
      // Without the editor there are no edited photos, so their row has to disappear.
      await expect(app.getByText('Save edited photos')).toHaveCount(0);
    },
    after: async (app, phone) => {
      await takePhoto(app);
      expect(phone.asked('Camera.getPhoto')).toMatchObject([{ saveToGallery: true }]);
      expect(phone.asked('Camera.editURIPhoto')).toEqual([]);
    },
  },
  'neither a photo nor its edited copy is kept on the phone': {
    path: ['General', 'Camera'],
    change: async app => {
      // The editor itself stays on, so both the photo and its edited copy are made, and each call
      // has to ask for nothing to be saved.
      await flip(app, 'Save edited photos to your device', false);
      await flip(app, 'Save photos to your device', false);
    },
    after: async (app, phone) => {
      await takePhoto(app);
      expect(phone.asked('Camera.getPhoto')).toMatchObject([{ saveToGallery: false }]);
      expect(phone.asked('Camera.editURIPhoto')).toMatchObject([{ saveToGallery: false }]);
    },
  },
  'a beer is looked for within the chosen distance': {
    path: ['General', 'Location'],
    change: app => choose(app, 'Distance', '50 miles'),
    after: async app => {
      // The wait begins before the page is opened, and it skips requests for this beer that carry
      // no radius.
      const request = app.waitForRequest(/\/beer\/info\/5027\?.*radius=/);
      await openPage(app, 'BeerPage', { beer: { bid: 5027 } });
      expect((await request).url()).toContain('radius=50');
    },
  },
  'the new password is the one that signs in': {
    path: ['Account', 'Change Password'],
    change: async app => {
      await app.getByLabel('Current password').fill('demo');
      // Exact is needed because "Confirm new password" contains the same words.
      await app.getByLabel('New password', { exact: true }).fill('low tide 7');
      const confirmation = app.getByLabel('Confirm new password');
      await confirmation.fill('low tide 7');
      await confirmation.press('Enter');
      await expect(app.getByText('Your password has been updated!')).toBeVisible();
    },
    after: async app => {
      await signOut(app);
      // The old password has to be rejected first; otherwise a sign-in with the new one would not
      // show that it replaced the old.
      await signIn(app, 'demo');
      await dismiss(app, 'password');
      await signIn(app, 'low tide 7');
      await expect(searchBox(app)).toBeVisible();
    },
  },
  'a private account is private for a stranger': {
    path: ['Account', 'Privacy'],
    change: async app => {
      const saved = app.waitForResponse('**/account/updatesettings*');
      await flip(app, 'Make Account Private', true);
      // The next step signs out at once, so the server must have answered the change before that.
      await saved;
    },
    after: async app => {
      await signOut(app);
      await signIn(app, 'newcomer', 'newcomer');
      await button(app, 'Yes').click(); // takes over the phone's push registration
      await openPage(app, 'ProfilePage', { username: 'demo' });
      // Only white space may stand between "Total" and the bullet, so a visible count would fail
      // here. Waiting for this also means the profile has loaded before the missing check-ins are
      // counted.
      await expect(app.locator('page-profile profile-head')).toContainText(/Total\s*•/);
      await expect(app.locator('checkin-content')).toHaveCount(0);
    },
  },
};

test.use({ device: 'android' });

for (const [name, { before, path, change, after }] of Object.entries(effects))
  test(name, async ({ app, phone }) => {
    await before?.(app, phone);
    await openSettings(app, ...path);
    await change(app, phone);
    await after(app, phone);
  });
