import { Directive, ElementRef, NgZone, inject } from '@angular/core';

interface Offset {
  x: number;
  y: number;
}

const SETTLE_TIME = 200;

/**
 * Pinch to zoom the image, drag to pan it. While it is not zoomed, one-finger gestures pass through, so that a slider can swipe to the next
 * photo.
 */
@Directive({ selector: '[pinch-zoom]' })
export class PinchZoom {
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;

  private scale = 1;
  private move: Offset = { x: 0, y: 0 };
  /** Scale and offset at the end of the last gesture. */
  private settled = { scale: 1, move: this.move };
  /** A gesture keeps its kind until a finger is lifted; then it is "over", and nothing moves until all fingers are lifted. */
  private gesture?: 'swipe' | 'pinch' | 'over';
  private start: Offset = { x: 0, y: 0 };
  private startDistance = 0;

  constructor() {
    inject(NgZone).runOutsideAngular(() => {
      this.element.style.transformOrigin = '0 0';
      this.element.addEventListener('touchmove', event => this.onMove(event), { passive: false });
      this.element.addEventListener('touchend', event => this.onEnd(event));
      this.element.addEventListener('touchcancel', event => this.onEnd(event));
    });
  }

  get isEnlarged(): boolean {
    return this.scale > 1;
  }

  private onMove(event: TouchEvent): void {
    const { touches } = event;
    // On a wide screen the app does not start at the left edge.
    const { left } = document.body.getBoundingClientRect();
    const [first, second] = [touches[0], touches[1]].map(touch => touch && { x: touch.pageX - left, y: touch.pageY });
    if (this.gesture === 'swipe' || (!this.gesture && touches.length === 1 && this.scale > 1)) {
      event.preventDefault();
      if (!this.gesture) this.start = first;
      this.gesture = 'swipe';
      const { x, y } = this.settled.move;
      this.move = { x: x + first.x - this.start.x, y: y + first.y - this.start.y };
      this.draw(0);
    } else if (this.gesture === 'pinch' || (!this.gesture && touches.length === 2)) {
      event.preventDefault();
      const distance = Math.hypot(first.x - second.x, first.y - second.y);
      const { scale, move } = this.settled;
      if (!this.gesture) {
        // Two fingers on the same spot give no distance to scale by.
        if (!distance) return;
        this.startDistance = distance;
        this.start = { x: (first.x + second.x) / 2 - move.x, y: (first.y + second.y) / 2 - move.y };
      }
      this.gesture = 'pinch';
      const ratio = distance / this.startDistance;
      this.scale = scale * ratio;
      this.move = { x: move.x - (ratio - 1) * this.start.x, y: move.y - (ratio - 1) * this.start.y };
      this.draw(0);
    }
  }

  private onEnd({ touches }: TouchEvent): void {
    this.scale = Math.max(1, this.scale);
    this.move = { x: this.withinWidth(this.move.x), y: this.withinHeight(Math.min(0, this.move.y)) };
    this.settled = { scale: this.scale, move: this.move };
    this.draw(SETTLE_TIME);
    this.gesture = touches.length ? 'over' : undefined;
  }

  /** Clamps the offset so that no gap opens at either side. */
  private withinWidth(x: number): number {
    return Math.min(0, Math.max(x, this.element.offsetWidth * (1 - this.scale)));
  }

  private withinHeight(y: number): number {
    const { scale } = this;
    const image = this.element.querySelector('img');
    if (!image || scale === 1) return y;
    const height = this.element.offsetHeight;
    const shown = image.offsetHeight * scale;
    if (shown < innerHeight) return (innerHeight - height * scale) / 2;
    if (this.gesture !== 'swipe') return y;
    const top = (image.offsetHeight * scale - height * scale) / 2;
    if (y > top) return top;
    return Math.max(y, innerHeight - shown - Math.abs(top));
  }

  private draw(duration: number): void {
    const { style } = this.element;
    style.transition = `transform ${duration}ms`;
    style.transform = `translate(${this.move.x}px, ${this.move.y}px) scale(${this.scale})`;
  }
}
