/*
 * Runs the tests of this folder once for each device, with five minutes for a test that waits
 * often.
 */
import { defineConfig } from '@playwright/test';
import type { Device } from './devices';

export default defineConfig<{ device: Device }>({
  outputDir: '../../test-results/webkit',
  fullyParallel: true,
  retries: process.env['CI'] ? 1 : 0,
  timeout: 300_000,
  reporter: 'list',
  projects: [
    { name: 'browser', use: { device: 'browser' } },
    { name: 'iPhone', use: { device: 'ios' } },
  ],
});
