import { ChangeDetectorRef, Directive, ElementRef, OnDestroy, OnInit, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';

/** How far outside the screen a card is ready, so that its pictures are there when it arrives. */
const AHEAD = '1000px 0px';

/** One observer for all cards of a page: a browser that serves hundreds has no time left to scroll. */
const observers = new WeakMap<Element, IntersectionObserver>();
const cards = new WeakMap<Element, RestWhenFar>();

/** Far cards of a long list are neither drawn nor checked, and load no pictures. They keep their height. */
@Directive()
export abstract class RestWhenFar implements OnInit, OnDestroy {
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

  rest(isFar: boolean): void {
    this.host.classList.toggle('far', isFar);
    if (isFar) this.view.detach();
    else this.view.reattach();
  }
}

function onMove(entries: IntersectionObserverEntry[]): void {
  for (const { target, isIntersecting } of entries) cards.get(target)?.rest(!isIntersecting);
}
