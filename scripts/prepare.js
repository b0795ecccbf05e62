import { spawn, spawnSync } from 'node:child_process';
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { installedChromium, onPath } from './chromium.js';

// Merges the initial scripts into one file: dozens of small requests cost far more than their bytes.
process.env.NG_BUILD_OPTIMIZE_CHUNKS = 'true';

/** Runs a command in the project and ends the script when it fails. */
export function run(command, args, options = {}) {
  const { status } = spawnSync(command, args, { stdio: 'inherit', ...options });
  if (status !== 0) process.exit(status ?? 1);
}

/**
 * Runs a tool of the project for as long as the script: whatever ends one of them ends the other. npm hands a signal to the shell that it
 * starts a script in, which is why such scripts begin with `exec` in `package.json`.
 */
export function runAlong(tool, args, options = {}) {
  const child = spawn(join('node_modules/.bin', tool), args, { stdio: 'inherit', ...options });
  child.on('close', status => process.exit(status ?? 1));
  process.on('exit', () => child.kill());
  // Ctrl+C reaches both by itself.
  for (const signal of ['SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit(1));
}

/** Installs the packages of a folder when they are missing or older than its lock file. */
export function installPackages(folder = '.') {
  const installed = join(folder, 'node_modules/.package-lock.json');
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync(join(folder, 'package-lock.json')).mtimeMs) return;
  console.log('Installing packages ...');
  run('npm', ['ci', '--loglevel=error', '--prefer-offline'], { cwd: folder });
}

const compileEarly = '//# allFunctionsCalledOnLoad\n';

/** Builds the app with the arguments of `ng build`. */
export function buildWith(args) {
  run('npx', ['ng', 'build', ...args]);
  // This first line makes Chromium compile a script off the main thread while it downloads. Otherwise it compiles each function on first
  // call, which takes a fifth of the time to the first card.
  const folder = 'dist/quorvel/browser';
  const scripts = new Map();
  for (const name of existsSync(folder) ? readdirSync(folder) : []) {
    const script = name.endsWith('.js') && readFileSync(join(folder, name), 'utf8');
    if (script && !script.startsWith(compileEarly) && !script.includes('sourceMappingURL')) scripts.set(name, script);
  }
  for (const [name, script] of scripts) writeFileSync(join(folder, name), compileEarly + script + importsBelow(name, scripts));
}

const importsOf = script => Array.from(script.matchAll(/\b(?:from|import)\s*[`'"]\.\/([^`'"]+)/g), ([, name]) => name);

/** Names in a script what its imports import, so that the browser fetches all of it at once and not one level after the other. */
function importsBelow(name, scripts) {
  const direct = importsOf(scripts.get(name));
  const all = new Set([name, ...direct]);
  for (const one of all) for (const next of importsOf(scripts.get(one) ?? '')) all.add(next);
  return [...all]
    .slice(1 + new Set(direct).size)
    .map(below => `import"./${below}";`)
    .join('');
}

const newest = path =>
  statSync(path).isDirectory() ? Math.max(0, ...readdirSync(path).map(name => newest(join(path, name)))) : statSync(path).mtimeMs;

const settings = ['angular.json', 'tsconfig.json', 'tsconfig.app.json', 'build-settings.json', 'package-lock.json'];

function isBuilt(folder, sources) {
  const built = join(folder, 'browser/index.html');
  return existsSync(built) && statSync(built).mtimeMs > Math.max(...[...sources, ...settings].map(newest));
}

/** Builds the app when its sources are newer than the last production build. */
export function buildApp() {
  if (!isBuilt('dist/quorvel', ['src'])) buildWith([]);
}

/** Builds the shared components and test pages that some browser tests open, when their sources are newer. */
export function buildShowcase() {
  if (!isBuilt('dist/showcase', ['src', 'e2e/showcase'])) run('npx', ['ng', 'build', '--configuration', 'showcase']);
}

/** Installs packages of Debian or Ubuntu, where that is possible. */
function installFromSystem(purpose, packages) {
  if (!onPath(['apt-get']) || process.getuid?.() !== 0) return;
  console.log(`Installing ${purpose} ...`);
  run('apt-get', ['update', '-qq']);
  run('apt-get', ['install', '-y', '-qq', '--no-install-recommends', ...packages], {
    stdio: ['ignore', 'ignore', 'inherit'],
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  });
}

/** The browser for the tests: the one in CHROMIUM, the one on PATH, or one that is installed now where that is possible. */
export function findChromium() {
  if (!installedChromium())
    installFromSystem('Chromium for the browser tests', ['chromium-headless-shell', 'fonts-roboto', 'fonts-noto-core']);
  const found = installedChromium();
  if (found) return found;
  console.error('The browser tests need Chromium: install it, or name its file in the variable CHROMIUM.');
  process.exit(1);
}

/** Makes sure that there is WebKit with its driver, and a display for its window. */
export function ensureWebKit() {
  const isInstalled = () => onPath(['WebKitWebDriver']) && onPath(['Xvfb']);
  if (!isInstalled()) installFromSystem('WebKit for its browser test', ['webkit2gtk-driver', 'xvfb']);
  if (isInstalled()) return;
  console.error('The test in WebKit needs WebKitWebDriver and Xvfb. Debian and Ubuntu have them as webkit2gtk-driver and xvfb.');
  process.exit(1);
}
