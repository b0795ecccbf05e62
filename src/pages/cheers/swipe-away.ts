import { Component, ElementRef, EventEmitter, NgZone, OnDestroy, OnInit, Output, inject } from '@angular/core';

/** Holds a card that leaves when it is swiped to either side, and fades on its way. */
@Component({ selector: 'swipe-away', template: '<i></i><div><ng-content /></div><i></i>' })
export class SwipeAway implements OnInit, OnDestroy {
  @Output() readonly away = new EventEmitter<void>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly zone = inject(NgZone);
  /** It has no width before the modal is shown, and another one when the phone is turned. */
  private readonly observer = new ResizeObserver(() => (this.host.scrollLeft = this.host.clientWidth));
  private isAway = false;

  ngOnInit(): void {
    this.observer.observe(this.host);
    this.zone.runOutsideAngular(() => this.host.addEventListener('scroll', () => this.fade(), { passive: true }));
  }

  ngOnDestroy(): void {
    this.observer.disconnect();
  }

  private fade(): void {
    const { scrollLeft, clientWidth } = this.host;
    const presence = 1 - Math.abs(scrollLeft / clientWidth - 1);
    this.host.style.opacity = String(presence);
    if (this.isAway || presence > 0.02) return;
    this.isAway = true;
    this.zone.run(() => this.away.emit());
  }
}
