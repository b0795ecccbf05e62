import { buildApp, installPackages } from './prepare.js';

installPackages();
buildApp();
// In this process, so that whatever ends it ends the service too.
await import('tsx');
await import('../service/main.ts');
