import { ChangeDetectorRef, Directive, ElementRef, OnDestroy, OnInit, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';

/** How far outside the viewport a card is rendered, so that its pictures have loaded when it scrolls in. */
const AHEAD = '1000px 0px';

/** One observer for all cards of a page: hundreds of observers would slow down scrolling. */
const observers = new WeakMap<Element, IntersectionObserver>();
const cards = new WeakMap<Element, PauseOffScreen>();

/** Cards far outside the viewport skip rendering, change detection and picture loading. They keep their height. */
@Directive()
export abstract class PauseOffScreen implements OnInit, OnDestroy {
  private readonly host: HTMLElement = inject(ElementRef).nativeElement;
  private readonly view = inject(ChangeDetectorRef);
  private readonly content = inject(IonContent);
  private observer?: IntersectionObserver;

  async ngOnInit(): Promise<void> {
    const root = await this.content.getScrollElement();
    this.observer = observers.get(root) ?? new IntersectionObserver(onMove, { root, rootMargin: AHEAD });
    observers.set(root, this.observer);
    cards.set(this.host, this);
    this.observer.observe(this.host);
  }

  ngOnDestroy(): void {
    this.observer?.unobserve(this.host);
  }

  setFar(isFar: boolean): void {
    this.host.classList.toggle('far', isFar);
    if (isFar) this.view.detach();
    else this.view.reattach();
  }
}

function onMove(entries: IntersectionObserverEntry[]): void {
  for (const { target, isIntersecting } of entries) cards.get(target)?.setFar(!isIntersecting);
}
