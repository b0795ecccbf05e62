import { spawn } from 'node:child_process';
import { findChromium, installPackages, runAlong } from './prepare.js';

installPackages();
const env = { ...process.env, CHROMIUM: findChromium() };

/** Runs a command beside others, and prints its output in one piece when it ends. Resolves to whether it succeeded. */
const besideOthers = command =>
  new Promise(done => {
    // CI=1 turns off the build cache, which all would write to at once.
    const child = spawn(command, { shell: true, stdio: ['ignore', 'pipe', 'pipe'], env: { ...process.env, CI: '1' } });
    const output = [];
    for (const stream of [child.stdout, child.stderr]) stream.on('data', part => output.push(part));
    child.on('close', status => {
      console.log(Buffer.concat(output).toString());
      done(status === 0);
    });
  });

const build = name => `node -e "import('./scripts/prepare.js').then(scripts => scripts.${name}())"`;

console.log('Running the unit and service tests and building for the browser tests ...');
const succeeded = await Promise.all(
  ['npm run test:unit', 'npm run test:service', build('buildApp'), build('buildShowcase')].map(besideOthers),
);
if (succeeded.includes(false)) process.exit(1);
runAlong('playwright', ['test'], { env });
