import { Component, ElementRef, EventEmitter, Input, NgZone, OnChanges, OnDestroy, Output, inject } from '@angular/core';
import { prefersReducedMotion } from '../../platform/reduced-motion';

/** The slider has come to rest when it has not scrolled for this long. Older iPhones have no `scrollend` event. */
const REST_MS = 100;

/** A row of equally wide slides, its children, that comes to rest on one of them. The page sets its padding and gap. */
@Component({
  selector: 'snap-slider',
  template: '<ng-content />',
  styles: `
    :host {
      display: flex;
      overflow-x: auto;
      overscroll-behavior-x: contain;
      scroll-snap-type: x mandatory;
      scrollbar-width: none;
    }
  `,
})
export class SnapSlider implements OnChanges, OnDestroy {
  /** What the slides show. A new value puts the slider back on the first slide, without `slideChange`. */
  @Input() of?: unknown;
  /** The index of the slide that it has come to rest on, if that is another than before. */
  @Output() readonly slideChange = new EventEmitter<number>();

  private readonly host: HTMLElement = inject(ElementRef).nativeElement;
  private readonly zone = inject(NgZone);
  // A hidden element cannot be scrolled, so it catches up when it is shown.
  private readonly resizes = this.zone.runOutsideAngular(() => new ResizeObserver(() => this.jumpToActive()));
  private active = 0;
  /** `slideTo` has made another slide the active one, which is yet to be reported. */
  private isSliding = false;
  private resting?: ReturnType<typeof setTimeout>;

  constructor() {
    this.resizes.observe(this.host);
    this.zone.runOutsideAngular(() =>
      this.host.addEventListener('scroll', () => {
        clearTimeout(this.resting);
        this.resting = setTimeout(() => this.rest(), REST_MS);
      }),
    );
  }

  ngOnChanges(): void {
    this.active = 0;
    this.isSliding = false;
    this.jumpToActive();
  }

  ngOnDestroy(): void {
    this.resizes.disconnect();
    clearTimeout(this.resting);
  }

  slideTo(index: number): void {
    this.isSliding ||= index !== this.active;
    this.active = index;
    this.host.scrollTo({ left: index * this.step, behavior: prefersReducedMotion() ? 'instant' : 'smooth' });
  }

  private get step(): number {
    const [first, second] = Array.from(this.host.children, slide => slide.getBoundingClientRect().left);
    return second - first || 0;
  }

  private jumpToActive(): void {
    this.host.scrollLeft = this.active && this.active * this.step;
  }

  private rest(): void {
    const position = this.host.scrollLeft / this.step;
    const index = Math.round(position);
    // A finger may be holding it between two slides.
    const isOnSlide = Math.abs(position - index) < 0.02;
    if (!isOnSlide || (index === this.active && !this.isSliding)) return;
    this.active = index;
    this.isSliding = false;
    this.zone.run(() => this.slideChange.emit(index));
  }
}
