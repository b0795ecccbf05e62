import { installPackages, runAlong } from './prepare.js';

// The dev server rebuilds on every change and hands requests for data to the local service behind it.
installPackages();
// Its greeting stays unheard: the app at its own address is the last production build, which never reloads.
runAlong('tsx', ['watch', 'service/main.ts'], { env: { ...process.env, PORT: '8101' }, stdio: ['inherit', 'ignore', 'inherit'] });
runAlong('ng', ['serve', '--port', process.env.PORT ?? '8100']);
