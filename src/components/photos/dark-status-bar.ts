import { DestroyRef, inject } from '@angular/core';
import { StatusBar } from '../../platform/status-bar';

/** To be called while a black page is created: the phone's status bar is black as long as the page is there. */
export function darkenStatusBar(): void {
  const statusBar = inject(StatusBar);
  void statusBar.colour('#000000');
  inject(DestroyRef).onDestroy(() => void statusBar.colour('#CB9928'));
}
