/*
 * Runs the WebKit browser tests, handing extra command-line arguments to Playwright.
 */
import { buildApp, ensureWebKit, installPackages, run } from './prepare.js';

installPackages();
ensureWebKit();
buildApp();
run('npx', ['playwright', 'test', '--config', 'e2e/webkit', ...process.argv.slice(2)]);
