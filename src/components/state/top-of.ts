import { Directive, ElementRef, Input, OnChanges, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';

/** By then the results are drawn, and the next letter would have been typed. */
const SETTLED_MS = 500;

/**
 * Scrolls the page to the top when a list shows something else, and tells screen readers what: `<ion-content [qvTopOf]="results">`. The value
 * has to change with the question (a search, a segment, a filter), but not with a refresh or a next page, which keep the reader's place.
 * Without a question it is undefined, and the rows are no results to tell of.
 */
@Directive({ selector: '[qvTopOf]' })
export class TopOf implements OnChanges {
  @Input({ required: true }) qvTopOf: unknown;

  private readonly content = inject(IonContent);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly news = Object.assign(document.createElement('p'), { className: 'sr-only', slot: 'fixed', ariaLive: 'polite' });
  private isFirst = true;
  private settled?: ReturnType<typeof setTimeout>;

  constructor() {
    this.host.append(this.news);
  }

  ngOnChanges(): void {
    if (!this.isFirst) {
      void this.content.scrollToTop(0);
      this.news.textContent = '';
      clearTimeout(this.settled);
      this.settled = setTimeout(() => (this.news.textContent = this.qvTopOf === undefined ? '' : this.describe()), SETTLED_MS);
    }
    this.isFirst = false;
  }

  /** How many rows there are. A failed load has told of itself. */
  private describe(): string {
    const shown = (selector: string) =>
      Array.from(this.host.querySelectorAll<HTMLElement>(selector)).filter(element => element.getClientRects().length);
    const { length } = shown('.row:not(empty-item, .row *, qv-skeleton *), .entry, tag');
    if (!length) return shown('empty-item, qv-message').length && !shown('load-failure').length ? 'No results' : '';
    const isPart = this.host.querySelector('qv-load-more > *');
    return `${isPart ? 'The first ' : ''}${length} result${length === 1 ? '' : 's'}`;
  }
}
