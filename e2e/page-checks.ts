import { AxeBuilder } from '@axe-core/playwright';
import type { JSHandle, Locator, Page, Request } from '@playwright/test';
import type { PageName } from '../src/pages/page-table';
import { expect, inside, openPage, openTab } from './app';

/** Makes a page's parameters from a check-in with a venue, a photo and comments. `callback` stands for any function. */
type MakeParams = (checkin: Record<string, any>, callback: JSHandle) => object; // eslint-disable-line @typescript-eslint/no-explicit-any

export interface Opening {
  params?: MakeParams;
  open(app: Page, name: PageName, params?: object): Promise<void>;
}

export const pushed = (params?: MakeParams): Opening => ({ params, open: openPage });

export const modal = (params?: MakeParams, cssClass?: string): Opening => ({
  params,
  open: async (app, name, params) =>
    (await inside(app)).evaluate(({ qv }, { name, params, cssClass }) => void qv.overlays.modal(name, params, { cssClass }), {
      name,
      params,
      cssClass,
    }),
});

export const popover = (params?: MakeParams): Opening => ({
  params,
  open: async (app, name, params) =>
    (await inside(app)).evaluate(({ qv }, { name, params }) => void qv.overlays.popover(name, undefined, params), { name, params }),
});

const API = /\/(v4|search)\//;
const WAITING = 'ion-spinner, qv-skeleton, [aria-busy=true], ion-loading';
/** The height of Android's three buttons, which lie over the bottom of the screen. */
const PHONE_BUTTONS = 48;
const SOON = { intervals: [20], timeout: 20_000 };

/** Opens a page twice in one start of the app: while every response is a 500, and then with a working service. */
export async function checkPage(app: Page, name: PageName, selector: string, opening: Opening): Promise<void> {
  const check = await PageCheck.start(app, selector);
  const params = opening.params?.(await sampleCheckin(app), await app.evaluateHandle(() => () => undefined));
  const open = () => opening.open(app, name, params);
  await check.withFailingService(open);
  await check.leave();
  await app.keyboard.press('Tab');
  await check.withWorkingService(open);
  await expectVisibleFocus(app.locator(selector));
  await expectNothingReadableBelow(app);
  // People's pages open in a modal, too, and lead to most others there.
  if (opening.open === openPage) await check.headerInModal(() => modal().open(app, name, params));
}

/** The same for the first page of a tab, which is created once for each start. The app must start on another tab. */
export async function checkTab(app: Page, tab: Parameters<typeof openTab>[1], selector: string): Promise<void> {
  const check = await PageCheck.start(app, selector);
  await check.withFailingService(() => openTab(app, tab));
  await check.leaveTab(tab === 'Discover' ? 'Activity' : 'Discover');
  await expect(app.locator(selector)).toBeHidden();
  await check.withWorkingService(() => app.reload().then(() => openTab(app, tab)));
}

/** After the page was opened by keyboard. A text field marks the focus by its frame, and a popover is its own mark. */
async function expectVisibleFocus(page: Locator): Promise<void> {
  const findMark = (page: Element) => {
    const focused = document.activeElement!;
    // Ionic's controls draw the ring around a part of theirs.
    const marked = focused.shadowRoot?.activeElement ?? focused;
    const isVisible = focused.matches('input, textarea') || getComputedStyle(marked).outlineStyle !== 'none';
    const isHere = focused.matches('ion-popover') || (page.contains(focused) && isVisible && focused.clientWidth > 1);
    return isHere ? 'visible' : `invisible on ${focused.localName}`;
  };
  await expect.poll(() => page.evaluate(findMark), 'the focus').toBe('visible');
}

/** Asks the browser, since Playwright's roles leave `inert` out of account. */
async function expectNothingReadableBelow(app: Page): Promise<void> {
  if (!(await app.locator('ion-modal, ion-popover').count())) return;
  const devTools = await app.context().newCDPSession(app);
  const { result } = await devTools.send('Runtime.evaluate', { expression: 'document.querySelector("ion-app > qv-page-stack")' });
  const { nodes } = await devTools.send('Accessibility.queryAXTree', { objectId: result.objectId });
  expect(
    nodes.filter(({ ignored }) => !ignored).map(({ name }) => name?.value),
    'readable below the overlay',
  ).toEqual([]);
}

class PageCheck {
  private readonly page: Locator;
  private readonly pending = new Set<Request>();
  private readonly errors: string[] = [];
  private isFailing = false;

  private constructor(
    private readonly app: Page,
    private readonly selector: string,
  ) {
    this.page = app.locator(selector);
    app.on('request', request => API.test(request.url()) && this.pending.add(request));
    app.on('requestfinished', request => this.pending.delete(request));
    app.on('requestfailed', request => this.pending.delete(request));
    app.on('pageerror', error => this.errors.push(String(error)));
    // Failed requests are logged on purpose; mistakes in the code are not.
    app.on('console', message => {
      if (message.type() === 'error' && (!this.isFailing || /TypeError|ReferenceError|NG0\d+/.test(message.text())))
        this.errors.push(message.text());
    });
  }

  static async start(app: Page, selector: string): Promise<PageCheck> {
    const check = new PageCheck(app, selector);
    const devTools = await app.context().newCDPSession(app);
    await devTools.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 40, bottom: PHONE_BUTTONS } });
    await inside(app);
    await check.settle(app.locator('page-main-tabs'));
    return check;
  }

  /** Comes first, so that nothing is in the cache. */
  async withFailingService(open: () => Promise<unknown>): Promise<void> {
    this.isFailing = true;
    await this.app.route(API, route => route.fulfill({ status: 500, json: { meta: { code: 500, error_detail: 'Out of order.' } } }));
    await open();
    // A page that cannot do without its data has closed by now, and left only its alert.
    await this.page.or(this.app.locator('ion-alert')).first().waitFor({ state: 'attached' });
    await this.settle(this.app.locator('body'));
  }

  /** With the Back or Close button where the page has one, else with the phone's back button. */
  async leave(): Promise<void> {
    const button = this.page.locator('qv-back-button button, qv-close-button button');
    const alert = this.app.locator('ion-alert').last();
    let hasAsked = false;
    await expect(async () => {
      // A late error, or the question whether to discard what was entered.
      if (await alert.count()) await alert.locator('.destructive, button:only-child').click({ timeout: 2000 });
      if (!(await this.page.count())) return;
      if (!hasAsked && (await button.count())) await button.click({ timeout: 5000 });
      else if (!hasAsked) await (await inside(this.app)).evaluate(({ qv }) => void qv.goBack());
      hasAsked = true;
      expect(await this.page.count(), 'the page has been left').toBe(0);
    }).toPass(SOON);
  }

  async leaveTab(other: Parameters<typeof openTab>[1]): Promise<void> {
    const alert = this.app.locator('ion-alert').last();
    await expect(async () => {
      // A late error covers the tabs.
      if (await alert.count()) await alert.getByRole('button').first().click({ timeout: 2000 });
      await openTab(this.app, other, 2000);
    }).toPass(SOON);
    await this.settle(this.app.locator('body'));
  }

  async withWorkingService(open: () => Promise<unknown>): Promise<void> {
    await this.app.unroute(API);
    this.isFailing = false;
    await open();
    await expect(this.page).toBeVisible();
    await this.settle(this.page);
    expect.soft(await this.page.evaluate(tooWide), 'wider than the screen').toEqual([]);
    expect.soft(await this.axeFindings(), 'axe findings').toEqual([]);
    const largeText = await this.app.addStyleTag({ content: 'html { font-size: 200% }' });
    expect.soft(await this.page.evaluate(tooWide), 'wider than the screen at 200 % text').toEqual([]);
    expect.soft(await this.page.evaluate(brokenWords), 'words broken at 200 % text').toEqual([]);
    expect.soft(await this.page.evaluate(coveredAtEnd, PHONE_BUTTONS), "below the phone's own buttons").toEqual([]);
    await largeText.evaluate(tag => (tag as HTMLStyleElement).remove());
    expect(this.errors, 'errors in the console').toEqual([]);
  }

  /** The header is dark there. */
  async headerInModal(open: () => Promise<unknown>): Promise<void> {
    if (!(await this.page.locator('ion-header').count())) return;
    await this.leave();
    await open();
    await expect(this.page).toBeVisible();
    await this.settle(this.page);
    expect(await this.axeFindings(`${this.selector} ion-header`), 'in a modal').toEqual([]);
  }

  /** Waits until no request is open and nothing on screen shows waiting. Alerts are expected only from the failing service. */
  private async settle(scope: Locator): Promise<void> {
    const alert = this.app.locator('ion-alert').last();
    await expect(async () => {
      if (this.isFailing && (await alert.count())) await alert.getByRole('button').first().click({ timeout: 1000 });
      // Unlike `evaluate`, an assertion on a locator waits for animations to finish.
      await expect(alert).toHaveCount(0, { timeout: 1000 });
      expect(
        [...this.pending].map(request => request.url()),
        'open requests',
      ).toEqual([]);
      expect(await scope.locator(WAITING).evaluateAll(onScreen), 'spinners, skeletons and overlays').toEqual([]);
    }).toPass(SOON);
  }

  private async axeFindings(scope = `${this.selector}, ion-modal, ion-popover, .tab-bar`): Promise<string[]> {
    const { violations } = await new AxeBuilder({ page: this.app })
      // Runs in the page itself, without opening a second one.
      .setLegacyMode()
      .options({ resultTypes: ['violations'], iframes: false, rules: { 'label-content-name-mismatch': { enabled: true } } })
      .include(scope)
      .analyze();
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .flatMap(({ id, nodes }) => nodes.map(node => `${id}: ${node.html.slice(0, 150)}\n${node.failureSummary}`));
  }
}

async function sampleCheckin(app: Page): Promise<Parameters<MakeParams>[0]> {
  const token = await app.evaluate(() => JSON.parse(localStorage.getItem('CapacitorStorage.access_token')!) as string);
  const { response } = await (await app.request.get(`/v4/checkin/recent?access_token=${token}`)).json();
  return response.checkins.items.find(
    (one: Parameters<MakeParams>[0]) => one.venue.venue_id && one.media.items.length && one.comments.items.length,
  );
}

/** Runs in the page. The spinner at the end of a list waits below the screen for as long as there are further pages. */
function onScreen(elements: Element[]): string[] {
  return elements
    .filter(element => element.checkVisibility({ visibilityProperty: true }))
    .filter(element => !element.closest('qv-load-more') || element.getBoundingClientRect().top < innerHeight)
    .filter(element => !element.closest('ion-refresher:not(.refresher-active)'))
    .map(element => `${element.parentElement?.localName} > ${element.localName}`);
}

/** Runs in the page: what reaches past the edge of the screen, also where a card clips it. */
function tooWide(page: Element): string[] {
  const visit = (element: Element): string[] => {
    if (element.matches('img[alt=""]')) return []; // a backdrop may be cropped
    const { left, right, width } = element.getBoundingClientRect();
    if (width && (left < -1 || right > innerWidth + 1)) return [`${element.localName}.${element.className}: ${left} to ${right}`];
    const { overflowX, display, flexDirection, textOverflow } = getComputedStyle(element);
    const scrollsSideways = element.matches('swiper-container') || (overflowX === 'auto' && display === 'flex' && flexDirection === 'row');
    return scrollsSideways || textOverflow === 'ellipsis' || element.matches('svg, .map-box') ? [] : [...element.children].flatMap(visit);
  };
  return visit(page);
}

/** Runs in the page: the controls and comments that the phone's own buttons cover, even when the page is scrolled to its end. */
async function coveredAtEnd(page: Element, height: number): Promise<string[]> {
  const contents = [...page.querySelectorAll('ion-content')].map(content => content.getScrollElement());
  for (const scroller of [page, ...(await Promise.all(contents))]) scroller.scrollTop = scroller.scrollHeight;
  const covered = new Set<Element>();
  for (let y = innerHeight - height + 2; y < innerHeight; y += 8)
    for (let x = 4; x < innerWidth; x += 16) {
      const element = document.elementFromPoint(x, y)?.closest('a, button, input, textarea, ion-button, .tap, .said');
      if (element) covered.add(element);
    }
  return [...covered].map(element => `${element.localName}.${element.className}: ${element.textContent.trim()}`);
}

/** Runs in the page: words that are broken because their line is narrow. A word as long as most of the screen may break. */
function brokenWords(page: Element): string[] {
  const broken: string[] = [];
  const range = document.createRange();
  const texts = document.createTreeWalker(page, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const text = texts.currentNode as Text;
    const element = text.parentElement!;
    range.selectNodeContents(text);
    if (range.getClientRects().length < 2 || !element.checkVisibility({ visibilityProperty: true })) continue;
    for (const { 0: word, index } of text.data.matchAll(/[\p{L}\p{M}\p{N}'’]+[.,:;!?]?/gu)) {
      range.setStart(text, index);
      range.setEnd(text, index + word.length);
      const parts = [...range.getClientRects()];
      const width = parts.reduce((sum, part) => sum + part.width, 0);
      if (parts.length > 1 && width < (innerWidth * 2) / 3) broken.push(`${element.localName}.${element.className}: ${word}`);
    }
  }
  return broken;
}
