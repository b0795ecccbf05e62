import { buildApp, installPackages, run } from './prepare.js';

installPackages();
buildApp();
run('npx', ['tsx', 'service/main.ts']);
