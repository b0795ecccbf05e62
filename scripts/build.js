import { run } from './prepare.js';

run('npx', ['ng', 'build', ...process.argv.slice(2)]);
