import { DestroyRef, inject } from '@angular/core';
import { EventBus, Topic, Topics } from './events';

export const lifecycleEvents = ['ionViewWillEnter', 'ionViewDidEnter', 'ionViewWillLeave', 'ionViewDidLeave'] as const;
export type LifecycleEvent = (typeof lifecycleEvents)[number];

/** The lifecycle of one page, kept by its stack. The page and everything inside it can inject it. */
export class PageLifecycle {
  /** From the start of the page's entrance until it is covered, its tab is left, or it is destroyed. */
  isShown = false;

  private readonly listeners = new Set<{ event: LifecycleEvent; listener: () => void }>();

  /** Returns a function that ends it. */
  on(event: LifecycleEvent, listener: () => void): () => void {
    const entry = { event, listener };
    this.listeners.add(entry);
    return () => this.listeners.delete(entry);
  }

  /** For the stack only. */
  emit(event: LifecycleEvent): void {
    if (event === 'ionViewWillEnter') this.isShown = true;
    if (event === 'ionViewDidLeave') this.isShown = false;
    for (const entry of this.listeners) if (entry.event === event) entry.listener();
  }
}

/** Listens to a topic until the page or component is destroyed. Call it in a constructor. */
export function whileAlive<T extends Topic>(topic: T, listener: (payload: Topics[T]) => unknown): void {
  inject(EventBus).subscribe(topic, listener, inject(DestroyRef));
}

/** Listens to a topic only while the page is on top of a visible stack. Call it in a constructor. */
export function whileShown<T extends Topic>(topic: T, listener: (payload: Topics[T]) => unknown): void {
  const page = inject(PageLifecycle);
  whileAlive(topic, payload => page.isShown && listener(payload));
}

/** Runs `update` when one of the topics is published; for a covered page, when it is shown again. Call it in a constructor. */
export function updateOn(topics: Topic[], update: () => unknown): void {
  const page = inject(PageLifecycle);
  let isOutdated = false;
  const run = () => {
    isOutdated = !page.isShown;
    if (page.isShown) update();
  };
  for (const topic of topics) whileAlive(topic, run);
  page.on('ionViewWillEnter', () => isOutdated && run());
}
