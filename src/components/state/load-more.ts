import { Component, DestroyRef, ElementRef, EventEmitter, Input, OnChanges, OnDestroy, OnInit, Output, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { isRefusal } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import { Connection } from '../../core/api/connection';
import { report } from '../../core/api/report';
import { PagedList } from '../../core/lists/paged-list';
import { whileShown } from '../../navigation/page-lifecycle';
import { CenteredSpinner } from './centered-spinner';

/** How far below the viewport the next page is requested, so that it has loaded when the user gets there. */
export const AHEAD_PX = 1200;

/** Goes below the rows of a list and loads its next pages, also when the first ones do not fill the viewport. */
@Component({
  selector: 'qv-load-more',
  imports: [CenteredSpinner],
  template: `
    @if (list?.hasMorePages) {
      @if (hasFailed) {
        <button class="btn text" (click)="load()">Try again?</button>
      } @else {
        <centered-spinner />
      }
    }
  `,
  // The spinner is animated only while it is visible.
  styles: `
    :host {
      display: block;
      content-visibility: auto;
      contain-intrinsic-size: auto 60px;
    }
    .btn {
      margin-inline: auto;
    }
  `,
})
export class LoadMore implements OnInit, OnChanges, OnDestroy {
  @Input({ required: true }) list?: PagedList<unknown>;
  /** What to tell the user when a page cannot be loaded. */
  @Input() failure?: string;
  @Input() ahead = AHEAD_PX;
  /** A page was appended. */
  @Output() readonly loaded = new EventEmitter<void>();

  protected hasFailed = false;
  private readonly qv = inject(ApiService);
  private readonly connection = inject(Connection);
  private readonly content = inject(IonContent);
  private readonly destroyRef = inject(DestroyRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private observer?: IntersectionObserver;
  private retryObserver?: IntersectionObserver;

  constructor() {
    whileShown('system:network-correct', () => this.hasFailed && this.load(report));
  }

  async ngOnInit(): Promise<void> {
    const root = await this.content.getScrollElement();
    if (this.destroyRef.destroyed) return;
    const whenReached = (rootMargin: string, react: () => unknown) =>
      new IntersectionObserver(entries => entries.at(-1)!.isIntersecting && react(), { root, rootMargin });
    this.observer = whenReached(`0px 0px ${this.ahead}px`, () => !this.hasFailed && this.load());
    // A failed page is requested again each time the user scrolls to the end.
    this.retryObserver = whenReached('0px', () => this.hasFailed && this.load());
    this.retryObserver.observe(this.host);
    this.checkDistanceToEnd();
  }

  ngOnChanges(): void {
    this.hasFailed = false;
    this.checkDistanceToEnd();
  }

  ngOnDestroy(): void {
    this.observer?.disconnect();
    this.retryObserver?.disconnect();
  }

  protected async load(tell = (error: unknown) => this.qv.handleError(error, this.failure)): Promise<void> {
    const { list } = this;
    if (!list?.hasMorePages || list.loadingMore) return;
    this.hasFailed = false;
    try {
      await list.loadMore();
      if (list === this.list) this.loaded.emit();
      this.checkDistanceToEnd();
    } catch (error) {
      // The list has been replaced meanwhile, so nobody misses its page.
      if (list !== this.list) return this.qv.logError(error);
      this.hasFailed = true;
      if (!isRefusal(error)) this.connection.missedAnswer();
      if (!this.destroyRef.destroyed) tell(error);
    }
  }

  /** Checks again whether the end is near: an observer only reports changes, and once when it starts observing. */
  private checkDistanceToEnd(): void {
    if (this.destroyRef.destroyed) return;
    this.observer?.unobserve(this.host);
    this.observer?.observe(this.host);
  }
}
