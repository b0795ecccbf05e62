import { startService } from '../service/start';
import { test as base } from './app';

/** The same fixtures as the app's tests, but serving the showcase instead of the app. */
export const test = base.extend({
  // eslint-disable-next-line no-empty-pattern
  service: async ({}, use) => {
    const service = await startService({ port: 0, app: 'dist/showcase/browser' });
    await use(service);
    await service.close();
  },
});

export { expect, waitForQuiet } from './app';
