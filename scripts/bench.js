// Measures how fast the production build feels on a modest phone, and prints the figures beside their limits.
import { chromium } from '@playwright/test';
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { startService } from '../service/start.ts';
import { buildApp, findChromium } from './prepare.js';

const RUNS = 3;
const SLOWDOWN = 4;
const CARDS = 400;
const FEW_CARDS = 20;
/** How far the feed is scrolled, in pixels: when it is new, and again later. */
const FIRST_SCROLL = 30_000;
const SCROLL = 8000;
/** A quick thumb, in pixels a second. */
const SCROLL_SPEED = 3000;
const PINS = 60;
const fast4G = { offline: false, latency: 165, downloadThroughput: 1_012_500, uploadThroughput: 168_750 };
const card = 'page-activity checkin-content';

const folders = ['dist/quorvel/browser', ...process.argv.slice(2)];
const unbuilt = folders.slice(1).find(folder => !existsSync(join(folder, 'index.html')));
if (unbuilt) throw new Error(`There is no built app in ${unbuilt}.`);

buildApp();
const browser = await chromium.launch({ executablePath: findChromium() });
const builds = await Promise.all(folders.map(serve));

/** A build with a service and a signed-in user of its own. */
async function serve(folder) {
  const service = await startService({ port: 0, app: folder });
  const login = await fetch(`${service.address}/v4/xauth`, {
    method: 'POST',
    body: new URLSearchParams({ user_name: 'demo', user_password: 'demo' }),
  });
  return { service, token: (await login.json()).response.access_token, starts: [], feeds: [], shortFeeds: [] };
}

/** A signed-in phone with an empty cache, whose app starts on the feed. */
async function openPhone({ token }) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, deviceScaleFactor: 3, hasTouch: true, isMobile: true });
  const page = await context.newPage();
  const settings = { access_token: token, checkinWarning: false, defaultLoadPattern: false };
  await page.addInitScript(stored => {
    for (const [key, value] of Object.entries(stored)) localStorage.setItem(`CapacitorStorage.${key}`, JSON.stringify(value));
  }, settings);
  const devtools = await context.newCDPSession(page);
  return { page, devtools, close: () => context.close() };
}

async function measureStart(build) {
  const { page, devtools, close } = await openPhone(build);
  await devtools.send('Network.enable');
  await devtools.send('Network.emulateNetworkConditions', fast4G);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });

  await page.goto(build.service.address, { waitUntil: 'commit' });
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

  // A user reads the first card meanwhile. The page of the check-in is preloaded before all others.
  await page.waitForTimeout(4000);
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

/**
 * Scrolls through a feed in which every check-in has a photo: first down through cards that have never been shown, then up and down again
 * with `cards` of them loaded.
 */
async function measureScrolling(build, cards) {
  const { page, devtools, close } = await openPhone(build);
  await page.addInitScript(cards => {
    const parse = JSON.parse;
    const photos = [];
    window.loaded_ = 0;
    JSON.parse = (...args) => {
      const parsed = parse(...args);
      const checkins = parsed?.response?.checkins?.items;
      if (!checkins) return parsed;
      for (const { media } of checkins) photos.push(...media.items);
      checkins.forEach((one, index) => (one.media = { count: 1, items: [photos[(window.loaded_ + index) % photos.length]] }));
      checkins.splice(cards - window.loaded_);
      window.loaded_ += checkins.length;
      if (window.loaded_ >= cards) parsed.response.pagination = {};
      return parsed;
    };
  }, cards);
  await page.goto(build.service.address);
  await page.locator(card).first().waitFor();
  const scroller = await page.evaluateHandle(() => document.querySelector('page-activity ion-content').getScrollElement());
  const scroll = y => measureFrames(page, () => drag(devtools, { y }, SCROLL_SPEED, () => scroller.evaluate(element => element.scrollTop)));

  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  const fresh = await scroll(-Math.min(FIRST_SCROLL, cards * 400));
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  while ((await page.evaluate(() => window.loaded_)) < cards) {
    await scroller.evaluate(element => (element.scrollTop = element.scrollHeight));
    await page.waitForTimeout(50);
  }
  await scroller.evaluate(element => (element.scrollTop = element.scrollHeight));
  // Preloading is over by then.
  await page.waitForTimeout(4000);
  const elements = await page.evaluate(() => document.querySelectorAll('*').length);
  // The long feed has jumped over most of its cards. Pictures that are still to be fetched would be measured too.
  for (const y of [SCROLL, -SCROLL]) await scroll(y);
  await page.waitForTimeout(500);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  const up = await scroll(SCROLL);
  await page.waitForTimeout(500);
  const down = await scroll(-SCROLL);
  await close();
  return { fresh: fresh.rate, up: up.rate, down: down.rate, longest: Math.max(up.longest, down.longest), elements };
}

/** Pans the map round in a square, and also counts how often change detection checks its page meanwhile. */
async function measurePanning(build) {
  const { page, devtools, close } = await openPhone(build);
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
  await page.goto(build.service.address);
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

// The builds take turns, because the machine's own speed varies.
for (let run = 0; run < RUNS; run++) {
  for (const build of builds) {
    build.starts.push(await measureStart(build));
    build.feeds.push(await measureScrolling(build, CARDS));
    build.shortFeeds.push(await measureScrolling(build, FEW_CARDS));
  }
}
const pans = await measurePanning(builds[0]);
await browser.close();
await Promise.all(builds.map(({ service }) => service.close()));

const of = (runs, name) => median(runs.map(run => run[name]));
const longFeed = `${CARDS} cards`;
const shortFeed = `${FEW_CARDS} cards`;
const rows = [
  ['scripts before the first card (KB, gzip)', ({ starts }) => of(starts, 'bytes') / 1024, 'at most 220'],
  ['first paint (s)', ({ starts }) => of(starts, 'firstPaint') / 1000, 'under 0.8'],
  ['first card (s)', ({ starts }) => of(starts, 'firstCard') / 1000, 'under 1.7'],
  ['from the first tap to its page (s)', ({ starts }) => of(starts, 'firstPage') / 1000, 'within 0.35'],
  ['from a later tap to its page (s)', ({ starts }) => of(starts, 'laterPage') / 1000, 'within 0.35'],
  ['scrolling down a new feed (frames/s)', ({ feeds }) => of(feeds, 'fresh'), 'at least 40'],
  ...['up', 'down'].flatMap(way => [
    [`${way} through ${shortFeed} (frames/s)`, ({ shortFeeds }) => of(shortFeeds, way), ''],
    [`${way} through ${longFeed} (frames/s)`, ({ feeds }) => of(feeds, way), `0.9 of ${shortFeed}`],
  ]),
  [`longest frame with ${longFeed} (ms)`, ({ feeds }) => of(feeds, 'longest'), 'at most 100'],
  [`elements with ${longFeed}`, ({ feeds }) => of(feeds, 'elements'), 'at most 4000'],
];
const rounded = value => +value.toPrecision(3);
const table = Object.fromEntries(
  rows.map(([name, read, limit]) => {
    const [measured, other] = builds.map(read);
    return [
      name,
      { measured: rounded(measured), limit, ...(other && { 'other build': rounded(other), ratio: +(measured / other).toFixed(2) }) },
    ];
  }),
);
console.table({
  ...table,
  [`panning a map with ${PINS} pins (frames/s)`]: { measured: rounded(of(pans, 'rate')), limit: 'at least 50' },
  'checks of the page while panning': { measured: Math.max(...pans.map(run => run.checks)), limit: 'none' },
});
console.log(`Chromium with the processor slowed ${SLOWDOWN} times and a fast 4G network; medians of ${RUNS} runs.`);
