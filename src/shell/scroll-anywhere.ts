import { prefersReducedMotion } from '../platform/reduced-motion';

/** How far a key scrolls, from the height of what scrolls. */
const KEYS: Record<string, (height: number) => number> = {
  ArrowDown: () => 40,
  ArrowUp: () => -40,
  PageDown: height => 0.9 * height,
  PageUp: height => -0.9 * height,
  Home: () => -Infinity,
  End: () => Infinity,
};
const FIELDS = 'input, textarea, select';
const PRESSED_WITH_SPACE = 'button, a, [tabindex="0"]';

let moving: Element | undefined;
let goal = 0;

/**
 * Lets the wheel and the keys scroll the page on top also from where nothing scrolls: beside the column, on a header or the tab bar, and
 * on the title that has the focus after a page was opened.
 */
export function enableScrollAnywhere(): void {
  document.addEventListener(
    'wheel',
    event => {
      const isVertical = Math.abs(event.deltaY) > Math.abs(event.deltaX);
      if (isVertical && !event.ctrlKey) scrollFor(event, () => event.deltaY);
    },
    { passive: true },
  );
  document.addEventListener('keydown', event => {
    const target = event.composedPath()[0] as Element;
    if (event.ctrlKey || event.altKey || event.metaKey || target.matches(FIELDS)) return;
    const isSpace = event.key === ' ' && !target.matches(PRESSED_WITH_SPACE);
    const distance = KEYS[isSpace ? (event.shiftKey ? 'PageUp' : 'PageDown') : event.key];
    if (distance && scrollFor(event, distance)) event.preventDefault();
  });
}

function scrollFor(event: Event, distance: (height: number) => number): boolean {
  if (event.defaultPrevented || event.composedPath().some(scrolls)) return false;
  // Covered pages are inert, so they are not among these.
  const middle = document.elementsFromPoint(innerWidth / 2, innerHeight / 2);
  const scroller = middle.map(element => element.shadowRoot?.querySelector('[part=scroll]') ?? element).find(scrolls);
  if (scroller) glide(scroller, distance(scroller.clientHeight));
  return !!scroller;
}

const scrolls = (element: EventTarget): element is Element =>
  element instanceof Element && element.scrollHeight > element.clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY);

/** Like the browser's own smooth scrolling, but that starts anew at each call, so quick turns of the wheel would not add up. */
function glide(scroller: Element, distance: number): void {
  const isMoving = scroller === moving;
  const end = scroller.scrollHeight - scroller.clientHeight;
  goal = Math.min(Math.max((isMoving ? goal : scroller.scrollTop) + distance, 0), end);
  moving = scroller;
  if (!isMoving) step(scroller);
}

function step(scroller: Element): void {
  // Another one has been scrolled since.
  if (scroller !== moving) return;
  const before = scroller.scrollTop;
  const left = goal - before;
  scroller.scrollTop += prefersReducedMotion() ? left : Math.sign(left) * Math.max(1, Math.abs(left) / 5);
  if (Math.abs(left) > 1 && scroller.scrollTop !== before) requestAnimationFrame(() => step(scroller));
  else moving = undefined;
}
