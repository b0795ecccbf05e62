/** How long nothing may have moved. A thrown list scrolls on after the finger has left it. */
const PAUSE_MS = 500;
/** How long a page change may take. One that fails reports no end. */
const PAGE_CHANGE_MS = 3000;

/** Background work waits for it, so that no scroll and no page change stutters. Create it outside Angular's zone: it follows each scroll. */
export class IdleScreen {
  private isTouched = false;
  private restsAt = 0;

  constructor() {
    const follow = (event: string, pause = PAUSE_MS, isTouched?: boolean) => {
      const react = () => {
        this.isTouched = isTouched ?? this.isTouched;
        this.restsAt = performance.now() + pause;
      };
      document.addEventListener(event, react, { capture: true, passive: true });
    };
    follow('scroll');
    follow('touchstart', PAUSE_MS, true);
    for (const end of ['touchend', 'touchcancel']) follow(end, PAUSE_MS, false);
    for (const change of ['ionNavWillChange', 'ionModalWillPresent', 'ionModalWillDismiss']) follow(change, PAGE_CHANGE_MS);
    for (const end of ['ionNavDidChange', 'ionModalDidPresent', 'ionModalDidDismiss']) follow(end);
  }

  /** Calls `work` in an idle moment of a screen on which nothing moves, while no tap waits for its page. */
  run(work: () => void): void {
    if (this.isTouched || performance.now() < this.restsAt || document.querySelector('.coming')) setTimeout(() => this.run(work), PAUSE_MS);
    else if (window.requestIdleCallback) window.requestIdleCallback(work);
    else setTimeout(work, 200);
  }
}
