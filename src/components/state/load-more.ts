import { Component, ElementRef, Input, OnChanges, OnDestroy, OnInit, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ApiService } from '../../core/api/api-service';
import { PagedList } from '../../core/lists/paged-list';
import { CenteredSpinner } from './centered-spinner';

/** How far below the screen the next page is asked for, so that it is there when the thumb arrives. */
const AHEAD = '1200px';

/** Stands below the rows of a list and loads its next pages, also when the first ones do not fill the screen. */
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
  // The spinner turns only where it can be seen.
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
  @Input({ required: true }) failure!: string;

  protected hasFailed = false;
  private readonly qv = inject(ApiService);
  private readonly content = inject(IonContent);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private observer?: IntersectionObserver;

  async ngOnInit(): Promise<void> {
    const root = await this.content.getScrollElement();
    const onChange: IntersectionObserverCallback = entries => entries.at(-1)!.isIntersecting && void this.load();
    this.observer = new IntersectionObserver(onChange, { root, rootMargin: `0px 0px ${AHEAD}` });
    this.look();
  }

  ngOnChanges(): void {
    this.hasFailed = false;
    this.look();
  }

  ngOnDestroy(): void {
    this.observer?.disconnect();
  }

  protected async load(): Promise<void> {
    const { list } = this;
    if (!list?.hasMorePages || list.loadingMore) return;
    this.hasFailed = false;
    try {
      await list.loadMore();
      this.look();
    } catch (error) {
      this.hasFailed = true;
      this.qv.handleError(error, this.failure);
    }
  }

  /** An observer tells where its element is only when that changes, and once at the beginning. */
  private look(): void {
    this.observer?.unobserve(this.host);
    this.observer?.observe(this.host);
  }
}
