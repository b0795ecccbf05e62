/*
 * Starts the app: it bootstraps the root component with change detection, Ionic, the error handler
 * and the table of pages that navigation looks up through `PAGE_TABLE`.
 */
import { ErrorHandler, provideZoneChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideIonic } from './navigation/ionic';
import { CheckedPageTable, PAGE_TABLE } from './navigation/page-types';
import { pageTransition } from './navigation/transitions';
import { pageTable } from './pages/page-table';
import { prefersReducedMotion } from './platform/reduced-motion';
import { AppErrorHandler } from './shell/app-error-handler';
import { AppRoot } from './shell/app-root';

// Reduced motion is read once here, so a later change of that setting takes effect at the next
// start. `satisfies` checks the page table at compile time and changes nothing at run time.
void bootstrapApplication(AppRoot, {
  providers: [
    provideZoneChangeDetection({ eventCoalescing: true }),
    provideIonic({ animated: !prefersReducedMotion(), rippleEffect: false, hardwareBackButton: false, navAnimation: pageTransition }),
    { provide: ErrorHandler, useClass: AppErrorHandler },
    { provide: PAGE_TABLE, useValue: pageTable satisfies CheckedPageTable },
  ],
});
