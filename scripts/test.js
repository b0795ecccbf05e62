import { buildApp, buildShowcase, findChromium, installPackages, run } from './prepare.js';

installPackages();
const env = { ...process.env, CHROMIUM: findChromium() };
run('npm', ['run', 'test:unit']);
run('npm', ['run', 'test:service']);
buildApp();
buildShowcase();
run('npm', ['run', 'test:e2e'], { env });
