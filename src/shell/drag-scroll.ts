import { prefersReducedMotion } from '../platform/reduced-motion';

/** A press that moves less than this is a click. */
const DRAG_THRESHOLD_PX = 6;

/** Lets a mouse drag whatever scrolls sideways, as a finger does. A row needs nothing for it but `overflow-x: auto`. */
export function enableDragScroll(): void {
  document.addEventListener('pointerdown', press => {
    if (press.pointerType !== 'mouse' || press.button !== 0) return;
    const row = scrollingRow(press.target as HTMLElement);
    if (row) follow(row, press);
  });
}

function scrollingRow(target: HTMLElement): HTMLElement | undefined {
  if (target.closest('input, textarea, ion-range')) return undefined;
  for (let element: HTMLElement | null = target; element; element = element.parentElement) {
    if (element.scrollWidth > element.clientWidth && getComputedStyle(element).overflowX === 'auto') return element;
  }
  return undefined;
}

function follow(row: HTMLElement, press: PointerEvent): void {
  const start = row.scrollLeft;
  const listeners = new AbortController();
  const options = { capture: true, signal: listeners.signal };
  let isDragging = false;

  const move = ({ clientX }: PointerEvent) => {
    const distance = clientX - press.clientX;
    if (!isDragging) {
      if (Math.abs(distance) < DRAG_THRESHOLD_PX) return;
      isDragging = true;
      row.setPointerCapture(press.pointerId);
      row.classList.add('dragged');
      row.style.scrollSnapType = 'none';
      getSelection()?.removeAllRanges();
      addEventListener('click', event => event.stopPropagation(), options);
    }
    row.scrollLeft = start - distance;
  };
  const release = () => {
    removeEventListener('pointermove', move, true);
    // The click comes after the release, and a drag has to swallow it.
    setTimeout(() => listeners.abort());
    row.classList.remove('dragged');
    if (isDragging) glideToSnapPoint(row);
  };

  addEventListener('pointermove', move, options);
  addEventListener('pointerup', release, options);
  addEventListener('pointercancel', release, options);
  // The browser would drag a picture out of the row.
  addEventListener('dragstart', event => event.preventDefault(), options);
}

/** Switching snapping back on makes the row jump: find out where to, and scroll there first. */
function glideToSnapPoint(row: HTMLElement): void {
  const released = row.scrollLeft;
  row.style.scrollSnapType = '';
  row.scrollLeft = released;
  const snapped = row.scrollLeft;
  if (snapped === released || prefersReducedMotion()) return;
  row.style.scrollSnapType = 'none';
  row.scrollLeft = released;
  row.scrollTo({ left: snapped, behavior: 'smooth' });
  const onScroll = () => {
    const isDraggedAgain = row.classList.contains('dragged');
    if (!isDraggedAgain && Math.abs(row.scrollLeft - snapped) >= 1) return;
    row.removeEventListener('scroll', onScroll);
    if (!isDraggedAgain) row.style.scrollSnapType = '';
  };
  row.addEventListener('scroll', onScroll);
}
