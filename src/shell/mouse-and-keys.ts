import { enableDragScroll } from './drag-scroll';
import { enableScrollAnywhere } from './scroll-anywhere';

/** What a mouse and a keyboard need beyond a touch screen. Loaded after the first page's code. */
export function enableMouseAndKeys(): void {
  enableDragScroll();
  enableScrollAnywhere();
}
