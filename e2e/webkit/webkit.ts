import { test as base, expect } from '@playwright/test';
import { execFileSync, spawn } from 'node:child_process';
import { once } from 'node:events';
import { createRequire } from 'node:module';
import { setTimeout } from 'node:timers/promises';
import { Builder, Origin, error, type WebDriver, type WebElement } from 'selenium-webdriver';
import { onPath } from '../../scripts/chromium.js';
import { buildService } from '../../service/start';
import { userAgents } from '../app';
import { isStable } from '../stable-screen';
import { serveApp, type Device } from './devices';

// The package names a folder, which `import` does not resolve.
const { DriverService } = createRequire(import.meta.url)('selenium-webdriver/remote') as typeof import('selenium-webdriver/remote');

/** A busy machine takes several times as long as a quiet one. */
const PATIENCE_MS = 60_000;
const screen = { width: 390, height: 844 };

interface Fixtures {
  device: Device;
  /** The address of a local service with data of its own. */
  service: string;
  /** The name of an X display for one window. */
  display: string;
  driver: WebDriver;
  /** The app in WebKit, with nobody signed in. */
  app: App;
}

/** Each test has its own service, display and browser. What a fixture starts ends with the test, also when that fails. */
export const test = base.extend<Fixtures>({
  device: ['browser', { option: true }],

  service: async ({ device }, use) => {
    const service = buildService();
    serveApp(service, device);
    await use(await service.listen({ port: 0, host: 'localhost' }));
    await service.close();
  },

  // eslint-disable-next-line no-empty-pattern
  display: async ({}, use, test) => {
    // It chooses a free display, and writes its number when it is ready.
    const server = spawn('Xvfb', ['-displayfd', '3', '-screen', '0', `${screen.width}x${screen.height}x24`], {
      stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
    });
    const [number] = await once(server.stdio[3]!, 'data');
    const display = `:${String(number).trim()}`;
    await use(display);
    // The driver's own pictures never arrive without a real screen.
    if (test.status !== test.expectedStatus && onPath(['import'])) {
      const path = test.outputPath('screen.png');
      execFileSync('import', ['-display', display, '-window', 'root', path], { timeout: PATIENCE_MS });
      await test.attach('screen', { path });
    }
    server.kill();
  },

  driver: async ({ device, display }, use) => {
    const server = new DriverService.Builder('WebKitWebDriver')
      .setLoopback(true)
      .setEnvironment({ ...(process.env as Record<string, string>), DISPLAY: display, WEBKIT_DISABLE_DMABUF_RENDERER: '1' })
      .build();
    const args = ['--automation', '--full-screen', ...(device === 'ios' ? [`--user-agent=${userAgents.ios}`] : [])];
    const driver = await new Builder()
      .usingServer(await server.start())
      .withCapabilities({ browserName: 'MiniBrowser', 'webkitgtk:browserOptions': { args } })
      .build();
    await driver
      .manage()
      .window()
      .setRect({ x: 0, y: 0, ...screen });
    await use(driver);
    await server.kill();
  },

  app: async ({ driver, service }, use) => {
    await driver.get(`${service}/start`);
    await use(new App(driver));
  },
});

export { expect };

/** A user of the app, who waits for what they want to touch until it is there and nothing moves. */
export class App {
  constructor(private readonly driver: WebDriver) {}

  async see(selector: string, text = ''): Promise<void> {
    await this.use(selector, text, async () => undefined);
  }

  async tap(selector: string, text = ''): Promise<void> {
    await this.use(selector, text, element => element.click());
  }

  async type(selector: string, words: string): Promise<void> {
    await this.use(selector, '', element => element.sendKeys(words));
  }

  /** Pulls a part of the page down by half the screen, as a thumb does. */
  async pull(selector: string): Promise<void> {
    await this.use(selector, '', async element => {
      const finger = this.driver.actions().move({ origin: element }).press();
      for (let step = 0; step < 20; step++) finger.move({ origin: Origin.POINTER, y: screen.height / 40, duration: 16 });
      await finger.release().perform();
    });
  }

  /** Brings an element to the middle of the screen once it is there. Returns how far its page is scrolled then. */
  async scrollTo(selector: string): Promise<number> {
    await this.expectText(selector, '');
    await this.driver.executeScript(`document.querySelector(arguments[0]).scrollIntoView({ block: 'center' })`, selector);
    return this.scrollTop(selector);
  }

  /** How far the page of an element is scrolled. */
  scrollTop(selector: string): Promise<number> {
    return this.driver.executeScript(
      `return document.querySelector(arguments[0]).closest('ion-content').getScrollElement().then(({ scrollTop }) => scrollTop)`,
      selector,
    );
  }

  /** The element may be out of sight. */
  async expectText(selector: string, text: string): Promise<void> {
    const hasText = () =>
      this.driver.executeScript<boolean>(
        `return !!document.querySelector(arguments[0])?.textContent.includes(arguments[1])`,
        selector,
        text,
      );
    await this.until(`${selector} should have "${text}"`, hasText);
  }

  async expectGone(selector: string): Promise<void> {
    await this.until(`${selector} should be gone`, async () => !(await this.find(selector, '')) && (await this.isStill()));
  }

  /** The Back button of the browser. */
  async goBack(): Promise<void> {
    await this.driver.navigate().back();
  }

  private async use(selector: string, text: string, work: (element: WebElement) => Promise<void>): Promise<void> {
    await this.until(text ? `${selector} with "${text}"` : selector, async () => {
      const element = await this.find(selector, text);
      if (!element) return false;
      try {
        // WebKit does not name the animation by which a modal comes in.
        const { x, y } = await element.getRect();
        if (!(await this.isStill())) return false;
        const now = await element.getRect();
        if (now.x !== x || now.y !== y) return false;
        await work(element);
        return true;
      } catch (failure) {
        // The page has just changed under the finger, which has touched nothing.
        if (failure instanceof error.StaleElementReferenceError || failure instanceof error.ElementClickInterceptedError) return false;
        throw failure;
      }
    });
  }

  private async until(what: string, isTrue: () => Promise<boolean>): Promise<void> {
    const end = Date.now() + PATIENCE_MS;
    while (!(await isTrue())) {
      if (Date.now() > end) throw new Error(`Waited in vain: ${what}`);
      await setTimeout(50);
    }
  }

  private isStill(): Promise<boolean> {
    return this.driver.executeScript(isStable);
  }

  private find(selector: string, text: string): Promise<WebElement | null> {
    return this.driver.executeScript(findReachable, selector, text);
  }
}

/** Runs in the page: the first element with this text that a finger on its middle would touch. */
function findReachable(selector: string, text: string): Element | undefined {
  return Array.from(document.querySelectorAll(selector)).find(element => {
    const { x, y, width, height } = element.getBoundingClientRect();
    const touched = document.elementFromPoint(x + width / 2, y + height / 2);
    return element.contains(touched) && element.textContent!.includes(text);
  });
}
