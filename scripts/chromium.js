import { accessSync, constants, statSync } from 'node:fs';
import { delimiter, join } from 'node:path';

export const onPath = names =>
  names
    .flatMap(name => (process.env.PATH ?? '').split(delimiter).map(folder => join(folder, name)))
    .find(file => {
      try {
        accessSync(file, constants.X_OK);
        return statSync(file).isFile();
      } catch {
        return false;
      }
    });

/** The browser named in CHROMIUM, or one on PATH. The headless shell comes first: it has no browser window to build for each test. */
export const installedChromium = () =>
  process.env.CHROMIUM || onPath(['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']);
