import { defineConfig } from '@playwright/test';
import { installedChromium } from './scripts/chromium.js';

export default defineConfig({
  testDir: 'e2e',
  testIgnore: 'e2e/webkit/**',
  globalSetup: './e2e/global-setup.ts',
  outputDir: 'test-results',
  fullyParallel: true,
  workers: '75%',
  // A test that needed its second run is listed as "flaky": it wants mending, but does not hold up somebody else's change.
  retries: process.env['CI'] ? 1 : 0,
  // A busy machine takes three times as long as a quiet one.
  timeout: 180_000,
  expect: { timeout: 15_000 },
  reporter: 'list',
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    actionTimeout: 30_000,
    locale: 'en-US',
    // Tracing slows every test down. To look into a failure, run it again with `--trace on`.
    trace: 'on-first-retry',
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: installedChromium() },
  },
});
