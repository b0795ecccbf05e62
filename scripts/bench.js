// Measures how fast the production build feels on a modest phone, and prints the figures beside their limits.
import { chromium } from '@playwright/test';
import { setTimeout } from 'node:timers/promises';
import { startService } from '../service/start.ts';
import { buildApp, findChromium } from './prepare.js';

const RUNS = 5;
const SLOWDOWN = 4;
const CARDS = 400;
const PINS = 60;
const fast4G = { offline: false, latency: 165, downloadThroughput: 1_012_500, uploadThroughput: 168_750 };
const card = 'page-activity checkin-content';

buildApp();
const service = await startService({ port: 0 });
const browser = await chromium.launch({ executablePath: findChromium() });
const login = await fetch(`${service.address}/v4/xauth`, {
  method: 'POST',
  body: new URLSearchParams({ user_name: 'demo', user_password: 'demo' }),
});
const token = (await login.json()).response.access_token;

/** A signed-in phone with an empty cache, whose app starts on the feed. */
async function openPhone() {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true });
  const page = await context.newPage();
  const settings = { access_token: token, checkinWarning: false, defaultLoadPattern: false };
  await page.addInitScript(stored => {
    for (const [key, value] of Object.entries(stored)) localStorage.setItem(`CapacitorStorage.${key}`, JSON.stringify(value));
  }, settings);
  const devtools = await context.newCDPSession(page);
  return { page, devtools, close: () => context.close() };
}

async function measureStart() {
  const { page, devtools, close } = await openPhone();
  await devtools.send('Network.enable');
  await devtools.send('Network.emulateNetworkConditions', fast4G);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });

  await page.goto(service.address, { waitUntil: 'commit' });
  const firstCard = await page.evaluate(
    card =>
      new Promise(done => {
        const mark = () => document.querySelectorAll(`${card} *`).forEach(element => element.setAttribute('elementtiming', 'card'));
        new MutationObserver(mark).observe(document, { childList: true, subtree: true });
        new PerformanceObserver(list => done(list.getEntries()[0].startTime)).observe({ type: 'element' });
      }),
    card,
  );
  const [firstPaint, bytes] = await page.evaluate(firstCard => {
    const scripts = performance
      .getEntriesByType('resource')
      .filter(({ name, responseEnd }) => name.endsWith('.js') && responseEnd < firstCard);
    return [
      performance.getEntriesByName('first-contentful-paint')[0].startTime,
      scripts.reduce((sum, one) => sum + one.encodedBodySize, 0),
    ];
  }, firstCard);

  // Wait for preloading, which finishes before a user would have read the first card.
  await page.waitForLoadState('networkidle');
  const changePage = button =>
    page.evaluate(
      button =>
        new Promise(done => {
          const start = performance.now();
          document.addEventListener('ionNavDidChange', () => done(performance.now() - start), { capture: true, once: true });
          document.querySelector(button).click();
        }),
      button,
    );
  const firstPage = await changePage('[aria-label="view details"]');
  await changePage('page-checkin-detail [aria-label="Back"]');
  await page.waitForTimeout(500);
  const laterPage = await changePage('[aria-label="view details"]');
  await close();
  return { bytes, firstPaint, firstCard, firstPage, laterPage };
}

/** Scrolls steadily up and down through the loaded cards. */
async function measureScrolling() {
  const { page, devtools, close } = await openPhone();
  await page.goto(service.address);
  await page.locator(card).first().waitFor();
  const scroller = await page.evaluateHandle(() => document.querySelector('page-activity ion-content').getScrollElement());
  while ((await page.locator(card).count()) < CARDS) {
    await scroller.evaluate(element => (element.scrollTop = element.scrollHeight));
    await page.waitForTimeout(50);
  }
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  const runs = [];
  for (let run = 0; run < RUNS; run++) {
    await scroller.evaluate((element, place) => (element.scrollTop = element.scrollHeight * place), 0.2 + run * 0.1);
    await page.waitForTimeout(500);
    runs.push(
      await measureFrames(page, async () => {
        for (const y of [-9000, 9000]) await drag(devtools, { y }, 2000, () => scroller.evaluate(element => element.scrollTop));
      }),
    );
  }
  await close();
  return runs;
}

/** Pans the map round in a square, and also counts how often change detection checks its page meanwhile. */
async function measurePanning() {
  const { page, devtools, close } = await openPhone();
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation({ latitude: 55.42, longitude: -1.6 });
  await page.addInitScript(pins => {
    const parse = JSON.parse;
    JSON.parse = (...args) => {
      const parsed = parse(...args);
      const venues = parsed?.response?.categories && parsed.response.venues;
      if (!venues) return parsed;
      // The app asks for 15 venues, so the response is filled up with copies, in a grid over the screen.
      venues.items = Array.from({ length: pins }, (_, index) => {
        const item = structuredClone(venues.items[index % venues.items.length]);
        Object.assign(item.venue.location, { lat: 55.43 - Math.floor(index / 6) * 0.002, lng: -1.612 + (index % 6) * 0.0048 });
        return item;
      });
      // Each check of the page reads the first card's name.
      const { venue } = venues.items[0];
      const name = venue.venue_name;
      window.checks_ = 0;
      Object.defineProperty(venue, 'venue_name', { get: () => (window.checks_++, name) });
      return parsed;
    };
  }, PINS);
  await page.goto(service.address);
  await page.getByRole('tab', { name: 'Maps' }).click();
  await page
    .locator('qv-map img[role=button]')
    .nth(PINS - 1)
    .waitFor();
  await page.locator('ion-loading').waitFor({ state: 'detached' });
  // Preloading of the other pages causes checks of its own.
  await page.waitForLoadState('networkidle');
  await page.waitForTimeout(3000);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  const checks = () => page.evaluate(() => window.checks_);
  if (!(await checks())) throw new Error('The checks of the map page are not being counted.');
  const pane = await page.locator('.leaflet-map-pane').elementHandle();
  const runs = [];
  for (let run = 0; run < RUNS; run++) {
    const before = await checks();
    const frames = await measureFrames(page, async () => {
      for (const way of [{ x: 150 }, { y: 150 }, { x: -150 }, { y: -150 }])
        await drag(devtools, way, 300, () => pane.evaluate(element => element.style.transform));
    });
    runs.push({ ...frames, checks: (await checks()) - before });
  }
  await close();
  return runs;
}

/**
 * Moves a finger from the middle of the screen at `speed` px/s, and fails unless that changes what `position` reads.
 * `Input.synthesizeScrollGesture` sends no touchmove events in headless Chromium, and moves nothing.
 */
async function drag(devtools, { x = 0, y = 0 }, speed, position) {
  const touch = (type, share) =>
    devtools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: type === 'touchEnd' ? [] : [{ x: 195 + x * share, y: 400 + y * share }],
    });
  const before = await position();
  await touch('touchStart', 0);
  const [start, duration] = [performance.now(), (1000 * Math.hypot(x, y)) / speed];
  // A finger does not wait for the page.
  const moves = [];
  for (let share = 0; share < 1;) {
    await setTimeout(16);
    share = Math.min(1, (performance.now() - start) / duration);
    moves.push(touch('touchMove', share));
  }
  await Promise.all([...moves, touch('touchEnd')]);
  if ((await position()) === before) throw new Error('The drag has moved nothing.');
}

/** The frame rate and the longest frame while `gesture` runs. */
async function measureFrames(page, gesture) {
  await page.evaluate(() => {
    const frames = (window.frames_ = []);
    let last = performance.now();
    const count = now => {
      frames.push(now - last);
      last = now;
      window.counting_ = requestAnimationFrame(count);
    };
    window.counting_ = requestAnimationFrame(count);
  });
  await gesture();
  const frames = await page.evaluate(() => {
    cancelAnimationFrame(window.counting_);
    return window.frames_.slice(1);
  });
  return { rate: (1000 * frames.length) / frames.reduce((sum, frame) => sum + frame, 0), longest: Math.max(...frames) };
}

const median = values => [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)];

const starts = [];
for (let run = 0; run < RUNS; run++) starts.push(await measureStart());
const scrolls = await measureScrolling();
const pans = await measurePanning();
await browser.close();
await service.close();

const of = (runs, name) => median(runs.map(run => run[name]));
const seconds = name => +(of(starts, name) / 1000).toFixed(2);
console.table({
  'scripts before the first card (KB, gzip)': { measured: Math.round(of(starts, 'bytes') / 1024), limit: 'at most 220' },
  'first paint (s)': { measured: seconds('firstPaint'), limit: 'under 0.8' },
  'first card (s)': { measured: seconds('firstCard'), limit: 'under 1.7' },
  'from the first tap to its page (s)': { measured: seconds('firstPage'), limit: 'within 0.35' },
  'from a later tap to its page (s)': { measured: seconds('laterPage'), limit: 'within 0.35' },
  [`scrolling through ${CARDS} cards (frames/s)`]: { measured: Math.round(of(scrolls, 'rate')), limit: 'at least 55' },
  'longest frame while scrolling (ms)': { measured: Math.round(of(scrolls, 'longest')), limit: 'at most 100' },
  [`panning a map with ${PINS} pins (frames/s)`]: { measured: Math.round(of(pans, 'rate')), limit: 'at least 50' },
  'checks of the page while panning': { measured: Math.max(...pans.map(run => run.checks)), limit: 'none' },
});
console.log(`Chromium with the processor slowed ${SLOWDOWN} times and a fast 4G network; medians of ${RUNS} runs.`);
