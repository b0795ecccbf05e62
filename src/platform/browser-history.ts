import { Injectable, NgZone, inject } from '@angular/core';

/** The state of the app's history entries: how many of the app's own entries come before this one. */
type EntryState = { depth?: number } | null;

/**
 * The Back button and the address bar of a browser. The app keeps a second history entry, so that Back lands on its first one, and
 * returns from there with `forward()`. Chrome skips a page's entries once it has added one without a user gesture, so the second
 * entry is added at the first click or key, and never in answer to Back.
 */
@Injectable({ providedIn: 'root' })
export class BrowserHistory {
  private readonly zone = inject(NgZone);
  private depth = (history.state as EntryState)?.depth ?? 0;
  /** Back was pressed, and the app's `forward()` has not completed yet. */
  private isReturning = false;
  /** The app is on its way to its first entry, to stay there. */
  private isLeaving = false;

  start(on: { back(): void; newAddress(): void }): void {
    history.replaceState({ depth: this.depth }, '');
    this.zone.runOutsideAngular(() => {
      for (const gesture of ['click', 'keydown']) window.addEventListener(gesture, () => this.addSecondEntry(), true);
    });
    window.addEventListener('popstate', () => {
      const known = (history.state as EntryState)?.depth;
      const previous = this.depth;
      this.depth = known ?? previous + 1;
      if (known === undefined) {
        history.replaceState({ depth: this.depth }, '');
        on.newAddress();
      } else if (this.isLeaving) {
        this.isLeaving = false;
      } else if (known < previous) {
        // An address that waited for the sign-in was cleared in the later entry only.
        this.takeAddress();
        this.isReturning = true;
        history.forward();
      } else if (this.isReturning) {
        this.isReturning = false;
        on.back();
      }
    });
  }

  /** Returns the URL's hash, and clears it. */
  takeAddress(): string {
    const { hash, pathname, search } = location;
    if (hash) history.replaceState(history.state, '', pathname + search);
    return hash;
  }

  /**
   * Goes to where the user was before the app. A tab that was opened for the app has nothing before it: there the browser's next Back closes
   * the tab, once the app is on its first entry.
   */
  leave(): void {
    this.isLeaving = this.depth > 0 && history.length === this.depth + 1;
    history.go(this.isLeaving ? -this.depth : -this.depth - 1);
  }

  private addSecondEntry(): void {
    if (this.depth || this.isReturning || navigator.userActivation?.isActive === false) return;
    history.pushState({ depth: ++this.depth }, '');
  }
}
