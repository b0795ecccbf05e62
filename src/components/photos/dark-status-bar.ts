import { DestroyRef, inject } from '@angular/core';
import { BAR_COLOUR, StatusBar } from '../../platform/status-bar';

/** Turns the status bar black until the calling page is destroyed. Call it in a constructor. */
export function darkenStatusBar(): void {
  const statusBar = inject(StatusBar);
  void statusBar.colour('#000000');
  inject(DestroyRef).onDestroy(() => void statusBar.colour(BAR_COLOUR));
}
