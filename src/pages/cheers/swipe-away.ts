import { Component, ElementRef, EventEmitter, NgZone, OnDestroy, OnInit, Output, inject } from '@angular/core';

/** Holds a card that is dismissed by a swipe to either side, fading as it moves. */
@Component({ selector: 'swipe-away', template: '<i></i><div><ng-content /></div><i></i>' })
export class SwipeAway implements OnInit, OnDestroy {
  @Output() readonly away = new EventEmitter<void>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly zone = inject(NgZone);
  /** Centre the card on each resize: the width is 0 until the modal shows, and changes when the phone is rotated. */
  private readonly observer = new ResizeObserver(() => this.centre());
  /** Before that only the browser moves the card: it may snap to an empty slot while the cards are being laid out. */
  private isTouched = false;
  private isAway = false;

  ngOnInit(): void {
    this.observer.observe(this.host);
    this.zone.runOutsideAngular(() => {
      this.host.addEventListener('scroll', () => this.fade(), { passive: true });
      for (const type of ['pointerdown', 'wheel', 'keydown'])
        this.host.addEventListener(type, () => (this.isTouched = true), { passive: true });
    });
  }

  ngOnDestroy(): void {
    this.observer.disconnect();
  }

  private centre(): void {
    this.host.scrollLeft = this.host.clientWidth;
  }

  private fade(): void {
    if (!this.isTouched) return this.centre();
    const { scrollLeft, clientWidth } = this.host;
    const presence = 1 - Math.abs(scrollLeft / clientWidth - 1);
    this.host.style.opacity = String(presence);
    if (this.isAway || presence > 0.02) return;
    this.isAway = true;
    this.zone.run(() => this.away.emit());
  }
}
