import { run } from './prepare.js';

// Without this the scripts of the first page come in some sixty files.
const env = { ...process.env, NG_BUILD_OPTIMIZE_CHUNKS: '1' };
run('npx', ['ng', 'build', ...process.argv.slice(2)], { env });
