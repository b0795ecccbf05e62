import { spawn } from 'node:child_process';
import { findChromium, installPackages, run } from './prepare.js';

installPackages();
const env = { ...process.env, CHROMIUM: findChromium() };

/** Runs a command beside others. Resolves with its output if it fails, so that the lines of all don't mix. */
const inBackground = (title, command) =>
  new Promise(done => {
    const child = spawn(command, { shell: true, stdio: ['ignore', 'pipe', 'pipe'] });
    const output = [];
    for (const stream of [child.stdout, child.stderr]) stream.on('data', part => output.push(part));
    child.on('close', status => {
      console.log(status === 0 ? '✓' : '✘', title);
      done(status === 0 ? [] : [Buffer.concat(output).toString()]);
    });
  });

const build = name => `node -e "import('./scripts/prepare.js').then(scripts => scripts.${name}())"`;

console.log('Running the unit and service tests and building for the browser tests ...');
const failures = await Promise.all([
  inBackground('unit tests', 'npm run test:unit'),
  inBackground('service tests', 'npm run test:service'),
  inBackground('production build', build('buildApp')),
  inBackground('showcase build', build('buildShowcase')),
]);
if (failures.flat().length) {
  console.log(failures.flat().join('\n'));
  process.exit(1);
}
run('npm', ['run', 'test:e2e'], { env });
