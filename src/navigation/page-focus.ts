const TAPPABLE = 'button, a, [tabindex], .tap';
const OPEN_OVERLAYS = ':is(ion-modal, ion-alert, ion-action-sheet, ion-popover, ion-loading):not(.overlay-hidden)';
const TEXT_FIELD = 'textarea, input:not([type=checkbox], [type=radio], [type=range])';

/** The document's class while somebody moves the focus with keys. Without it, what a script focuses has no ring. */
const USES_KEYBOARD = 'uses-keyboard';
const { classList } = document.documentElement;
const noteKey = ({ key, target }: KeyboardEvent) => {
  // The on-screen keyboard types into text fields, too.
  if (/^(Tab|Escape)$/.test(key) || !(target as Element).matches(TEXT_FIELD)) classList.add(USES_KEYBOARD);
};
addEventListener('keydown', noteKey, true);
addEventListener('pointerdown', () => classList.remove(USES_KEYBOARD), true);

/** The title of a page, or the first heading of a page without one. */
export const headingOf = (page: Element) => page.querySelector<HTMLElement>('h1') ?? page.querySelector<HTMLElement>('h2');

/** Gives a page the focus when it comes to the top: to the control that it was left by, or else to its heading. */
export class PageFocus {
  private lastUsed: HTMLElement | null = null;

  constructor(
    private readonly page: HTMLElement,
    private readonly isShown: () => boolean,
  ) {
    // Never a text field: returning to it would bring up the on-screen keyboard.
    const remember = ({ target }: Event) =>
      (this.lastUsed = (target as Element).matches('input, textarea') ? null : (target as Element).closest<HTMLElement>(TAPPABLE));
    page.addEventListener('focusin', remember);
    // iOS does not focus a tapped button.
    page.addEventListener('click', remember, true);
  }

  /** Waits until the frame has been drawn: before that, `focus()` would force a layout. */
  enter(): void {
    requestAnimationFrame(() => setTimeout(() => this.take()));
  }

  private take(): void {
    if (!this.isShown() || this.hasFocus) return;
    const overlay = [...document.querySelectorAll<HTMLIonModalElement>(OPEN_OVERLAYS)].at(-1);
    if (overlay && !overlay.contains(this.page)) return void overlay.onDidDismiss().then(() => this.enter());
    // The control may be gone or hidden by now, or the page may have been scrolled away from it.
    const control = this.shows(this.lastUsed) ? this.lastUsed : null;
    [control, headingOf(this.page), this.page].some(element => element && focus(element));
  }

  private get hasFocus(): boolean {
    return this.page.contains(document.activeElement) && this.shows(document.activeElement);
  }

  /** Whether an element is not scrolled out of the page. The page itself may still be on its way onto the screen. */
  private shows(element: Element | null): boolean {
    if (!element) return false;
    const page = this.page.getBoundingClientRect();
    const { top, bottom } = element.getBoundingClientRect();
    return bottom > page.top && top < page.bottom;
  }
}

/** Returns false when the element cannot have the focus. */
function focus(element: HTMLElement): boolean {
  const needsTabIndex = element.tabIndex < 0 && !element.hasAttribute('tabindex');
  const restore = () => {
    element.classList.remove('no-ring');
    if (needsTabIndex) element.removeAttribute('tabindex');
  };
  if (needsTabIndex) element.tabIndex = -1;
  // Browsers disagree on whether focus set by a script shows the ring.
  element.classList.toggle('no-ring', !classList.contains(USES_KEYBOARD));
  element.focus({ preventScroll: true });
  const hasFocus = document.activeElement === element;
  if (hasFocus) element.addEventListener('blur', restore, { once: true });
  else restore();
  return hasFocus;
}
