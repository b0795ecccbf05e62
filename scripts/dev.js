import { spawn } from 'node:child_process';
import { installPackages, run } from './prepare.js';

// The dev server rebuilds on every change and hands requests for data to the local service behind it.
installPackages();
const service = spawn('npx', ['tsx', 'watch', 'service/main.ts'], { stdio: 'inherit', env: { ...process.env, PORT: '8101' } });
process.on('exit', () => service.kill());
run('npx', ['ng', 'serve', '--port', process.env.PORT ?? '8100']);
