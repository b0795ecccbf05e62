/*
 * Makes both native projects anew, so edits made inside them are lost. The web app is built first;
 * then the platforms are added, configured, given their pictures and checked. `run` ends the
 * script at the first step that fails.
 */
import { existsSync, rmSync } from 'node:fs';
import { delimiter, resolve } from 'node:path';
import settings from '../build-settings.json' with { type: 'json' };
import { buildApp, installPackages, run } from './prepare.js';

installPackages();
installPackages('phone');
buildApp();

// The Capacitor CLI needs a newer Node than the rest, which is among the packages of phone/.
const env = { ...process.env, PATH: resolve('phone/node_modules/.bin') + delimiter + process.env.PATH };
const tool = (name, args) => run(name, args, { env, stdio: ['ignore', 'ignore', 'inherit'] });

for (const platform of ['android', 'ios']) {
  console.log(`Making ${platform}/ ...`);
  rmSync(platform, { recursive: true, force: true });
  tool('cap', ['add', platform]);
}
// Needs the fresh templates: it replaces exact pieces of their text and throws when one is
// missing.
tool('node', ['phone/configure.js']);
/**
 * Flattens to four options, each followed by its colour: `--iconBackgroundColor`,
 * `--iconBackgroundColorDark`, then the same two for `splash`.
 */
const black = ['icon', 'splash'].flatMap(picture => ['', 'Dark'].flatMap(mode => [`--${picture}BackgroundColor${mode}`, '#000000']));
tool('capacitor-assets', ['generate', '--assetPath', 'phone', '--android', '--ios', '--logoSplashScale', '0.5', ...black]);
tool('node', ['phone/check.js']);

if (!existsSync('phone/google-services.json')) console.log('Without phone/google-services.json the Android app gets no push messages.');
console.log('Open android/ in Android Studio, or ios/App/App.xcodeproj in Xcode.');
const unset = ['apiHost', 'searchHost', 'insightsHost', 'contentHost'].filter(host => !settings[host]);
if (unset.length) console.log(`The app will find no service: build-settings.json has no ${unset.join(', ')}.`);
