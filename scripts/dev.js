import { installPackages, runAlong } from './prepare.js';

// The dev server rebuilds on every change and hands requests for data to the local service behind it.
installPackages();
runAlong('tsx', ['watch', 'service/main.ts'], { env: { ...process.env, PORT: '8101' } });
runAlong('ng', ['serve', '--port', process.env.PORT ?? '8100']);
