import { test as base, expect, type JSHandle, type Locator, type Page } from '@playwright/test';
import { startService, type Service } from '../service/start';
import type { PageName } from '../src/pages/page-table';
import { Phone } from './phone';
import type { System } from './phone-plugins';
import { waitForStableScreen } from './stable-screen';

interface Options {
  /** "browser", or the simulated phone that the app runs on. */
  device: 'browser' | System;
  /** Settings that the app finds on the phone, by their stored keys. */
  settings: Record<string, unknown>;
}

interface Fixtures {
  /** The phone around the page; only with the option `device`. */
  phone: Phone;
  /** The app, open and signed in as "demo", who has friends and a history. */
  app: Page;
  /** The app, open and signed in as "newcomer", who has nothing yet. */
  newcomer: Page;
  /** "newcomer" in a second browser, for a test that also uses `app`. */
  secondUser: Page;
}

export const userAgents = {
  browser: undefined,
  android: 'Mozilla/5.0 (Linux; Android 15; Pixel 9) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/140.0.0.0 Mobile Safari/537.36',
  ios: 'Mozilla/5.0 (iPhone; CPU iPhone OS 18_1 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148',
};

/** `page` is the app with nobody signed in: `await page.goto('/')`. Each test has its own service and data. */
export const test = base.extend<Options & Fixtures & { service: Service }>({
  device: ['browser', { option: true }],
  settings: [{}, { option: true }],

  // eslint-disable-next-line no-empty-pattern
  service: async ({}, use) => {
    const service = await startService({ port: 0 });
    await use(service);
    await service.close();
  },
  baseURL: ({ service }, use) => use(service.address),
  userAgent: ({ device }, use) => use(userAgents[device]),

  page: async ({ page }, use) => {
    await waitForStableScreen(page);
    await page.addInitScript(stretchShortLimits);
    await use(page);
    // Requests that a test answers itself may still be under way.
    await page.unrouteAll({ behavior: 'ignoreErrors' });
  },
  phone: [
    async ({ device, page }, use) => use(device === 'browser' ? (undefined as never) : await Phone.around(page, device)),
    { auto: true },
  ],
  app: ({ page, phone, settings }, use) => signedIn('demo', page, phone, settings).then(use),
  newcomer: ({ page, phone, settings }, use) => signedIn('newcomer', page, phone, settings).then(use),
  secondUser: async ({ browser, service }, use) => {
    const page = await browser.newPage({ baseURL: service.address });
    await waitForStableScreen(page);
    await page.addInitScript(stretchShortLimits);
    await use(await signedIn('newcomer', page, undefined, {}));
    await page.close();
  },
});

export { expect };
export { waitForQuiet } from './stable-screen';

/** Runs in the page, before the app: a toast stays for three seconds and a search may take as long, which is too short on a busy machine. */
function stretchShortLimits(): void {
  const { setTimeout } = window;
  window.setTimeout = ((work: () => void, ms?: number, ...args: []) =>
    setTimeout(work, ms === 3000 ? 10_000 : ms, ...args)) as typeof setTimeout;
}

async function signedIn(name: string, page: Page, phone: Phone | undefined, settings: object): Promise<Page> {
  const { access_token } = await tokenOf(page, name);
  const reply = await page.request.get('/v4/user/info', { params: { compact: 'true', access_token } });
  const local: Record<string, unknown> = { '_qv_local/user': (await reply.json()).response.user };
  // The first-run explainer has been seen.
  for (const [key, value] of Object.entries({ checkinWarning: false, ...settings }))
    if (phone) phone.state.preferences[key] = JSON.stringify(value);
    else local[`CapacitorStorage.${key}`] = value;
  if (phone) phone.state.secure['capacitor-storage_access_token'] = access_token;
  else local['CapacitorStorage.access_token'] = access_token;
  await page.goto('/nothing.txt');
  await page.evaluate(stored => Object.entries(stored).forEach(([key, value]) => localStorage.setItem(key, JSON.stringify(value))), local);
  await page.goto('/');
  return page;
}

/** The query that makes a request of `page.request` this user's. Sample passwords equal the user names. */
export async function tokenOf(page: Page, name: string): Promise<{ access_token: string }> {
  const reply = await page.request.post('/v4/xauth', { form: { user_name: name, user_password: name } });
  return { access_token: (await reply.json()).response.access_token };
}

/** Fills in the sign-in page. */
export async function signIn(page: Page, password = 'demo', userName = 'demo'): Promise<void> {
  await page.getByLabel('Username').fill(userName);
  const field = page.getByLabel('Password', { exact: true });
  await field.fill(password);
  // `keyboard.press` would not wait until the form's button is enabled, and Enter does nothing before that.
  await field.press('Enter');
}

/** Selects a tab by its name. */
export const openTab = (page: Page, name: 'Activity' | 'Maps' | 'Discover' | 'Profile' | 'Inbox', timeout?: number) =>
  page.locator('.tab-bar').getByRole('tab', { name }).click({ timeout });

/** Triggers the pull-to-refresh of a page. The frame before it lets the tap of the test's last step take effect, as a thumb would. */
export const refresh = (page: Locator) =>
  page.locator('ion-refresher').evaluate(async refresher => {
    await document.body.animate([], 1).finished;
    refresher.dispatchEvent(new Event('ionRefresh'));
  });

/** What tests use of the running app. They reach it from outside, so the app holds no code for them. */
interface Inside {
  stacks: {
    active: {
      ready: Promise<void>;
      push(name: string, params?: object): Promise<unknown>;
      popToRoot(isAnimated: boolean): Promise<void>;
      zone: { run(work: () => void): void };
    };
  };
  qv: {
    events: { publish(topic: string): void };
    goBack(): Promise<void>;
    overlays: {
      modal(name: string, params?: object, style?: object): Promise<unknown>;
      popover(name: string, event?: Event, params?: object): Promise<unknown>;
    };
  };
}

/** The page of the root `ion-nav` is the tabs, which know the stacks and the overlays. */
export async function inside(page: Page): Promise<JSHandle<Inside>> {
  const tabs = (await page.waitForFunction(() => {
    const top = document.querySelector<Element & { delegate?: { top?: Partial<Inside> } }>('ion-nav')?.delegate?.top;
    return top?.stacks?.active && top;
  })) as JSHandle<Inside>;
  // A tab that was tapped just now becomes the active one a moment later.
  await tabs.evaluate(({ stacks }) => new Promise(done => setTimeout(done)).then(() => stacks.active.ready));
  return tabs;
}

/** Pushes a page with any parameters, which no address can. */
export async function openPage(page: Page, name: PageName, params?: object): Promise<void> {
  await (await inside(page)).evaluate(({ stacks }, { name, params }) => stacks.active.push(name, params), { name, params });
}

/** "page-user-events" for UserEventsPage. */
export const selectorOf = (name: PageName): string =>
  `page${name.replace(/Page$/, '').replace(/[A-Z]/g, letter => `-${letter.toLowerCase()}`)}`;

/** Publishes a topic without a payload, as a page would. */
export async function publish(page: Page, topic: string): Promise<void> {
  await (await inside(page)).evaluate(({ qv, stacks }, topic) => stacks.active.zone.run(() => qv.events.publish(topic)), topic);
}

/** Opens the action sheet of demo's most recently selected beer. */
export async function openBeerSheet(page: Page): Promise<void> {
  await openTab(page, 'Discover');
  await page.getByRole('searchbox').click();
  await page.locator('page-discover beer-item').first().getByRole('button', { name: 'more' }).click();
}

/** Opens the check-in form for the newest beer in the feed. */
export async function compose(page: Page): Promise<void> {
  await openTab(page, 'Activity');
  await page.locator('checkin-content').first().getByRole('button', { name: 'more' }).click();
  await page.locator('ion-action-sheet').getByRole('button', { name: 'Check-in', exact: true }).click();
  await expect(page.locator('page-checkin').getByRole('textbox')).toBeVisible();
}

export async function discardCheckin(page: Page): Promise<void> {
  await page.locator('page-checkin').getByRole('button', { name: 'Close' }).click();
  await page.getByRole('button', { name: 'Discard' }).click();
  await expect(page.locator('page-checkin')).toHaveCount(0);
}

/** The next check-in earns nothing, so no cards come before the success message. */
export const earnNothing = (page: Page) =>
  page.route('**/checkin/add?*', async route => {
    const reply = await (await route.fetch()).json();
    for (const list of ['badges', 'promotions', 'list_remove_options']) reply.response[list].items = [];
    await route.fulfill({ json: reply });
  });

/** Answers requests for an address with the error "Not now.": all of them, or the first `times`. */
export const refuse = (page: Page, address: string, times?: number) =>
  page.route(address, route => route.fulfill({ status: 500, json: { meta: { error_detail: 'Not now.' }, response: {} } }), { times });

/** Lets the next request for an address reach the service, but not its response the app. With a status, a gateway answers instead. */
export const loseResponse = (page: Page, address: string, status?: 502 | 503 | 504) =>
  page.route(address, route => route.fetch().then(() => (status ? route.fulfill({ status, body: '<h1>Sorry' }) : route.abort())), {
    times: 1,
  });

/** Closes the alert, which has to show the text. */
export async function dismiss(page: Page, text = 'Not now.'): Promise<void> {
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText(text);
  await alert.getByRole('button', { name: /^(OK|Not Now)$/ }).click();
  await expect(alert).toHaveCount(0);
}

/** Holds requests for an address back until the returned function is called. */
export async function hold(page: Page, address: string): Promise<() => void> {
  let release!: () => void;
  const released = new Promise<void>(done => (release = done));
  await page.route(address, route => released.then(() => route.fallback()));
  return release;
}

/** From now on the browser's question for the position stays open, until the returned function answers it. */
export async function askForPosition(page: Page): Promise<(position: { latitude: number; longitude: number }) => Promise<void>> {
  const asked = await page.evaluateHandle(() => {
    const answers: PositionCallback[] = [];
    navigator.permissions.query = async () => ({ state: 'prompt' }) as PermissionStatus;
    navigator.geolocation.getCurrentPosition = answer => void answers.push(answer);
    return answers;
  });
  return position => asked.evaluate((answers, coords) => answers.forEach(answer => answer({ coords } as GeolocationPosition)), position);
}

/** Collects uncaught errors and those written to the console. */
export function watchErrors(page: Page): string[] {
  const errors: string[] = [];
  page.on('pageerror', error => errors.push(String(error)));
  page.on('console', message => message.type() === 'error' && errors.push(message.text()));
  return errors;
}
