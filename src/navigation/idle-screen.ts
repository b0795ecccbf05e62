/** How long nothing may have moved. A thrown list scrolls on after the finger has left it. */
const PAUSE_MS = 500;

/** Background work waits for it, so that no scroll and no page change stutters. */
export class IdleScreen {
  private isTouched = false;
  private isChangingPage = false;
  private lastMove = 0;

  constructor() {
    const follow = (event: string, react: () => void = () => undefined) =>
      document.addEventListener(event, () => (react(), (this.lastMove = performance.now())), { capture: true, passive: true });
    follow('touchstart', () => (this.isTouched = true));
    for (const end of ['touchend', 'touchcancel']) follow(end, () => (this.isTouched = false));
    follow('ionNavWillChange', () => (this.isChangingPage = true));
    follow('ionNavDidChange', () => (this.isChangingPage = false));
    follow('scroll');
  }

  /** Calls `work` in an idle moment of a screen on which nothing moves. */
  run(work: () => void): void {
    if (this.isTouched || this.isChangingPage || performance.now() - this.lastMove < PAUSE_MS) setTimeout(() => this.run(work), PAUSE_MS);
    else if (window.requestIdleCallback) window.requestIdleCallback(work);
    else setTimeout(work, 200);
  }
}
