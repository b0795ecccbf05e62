/*
 * Shows the first ten recommendations as a row of cards and leads on to the page with all of them.
 * The list belongs to the parent, which passes in its loader; this component reads the loader's
 * state and asks for a new attempt through an event instead of loading anything itself. Beers at
 * hand are shown whatever the state is, so the error and the empty message appear just when there
 * are none.
 */
import { Component, EventEmitter, Input, Output, inject } from '@angular/core';
import { MoreArrow } from '../../components/rows/more-arrow';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { Message } from '../../components/state/message';
import { TranslatePipe } from '../../components/text/translate-pipe';
import { Loader } from '../../core/lists/loader';
import { PagedList } from '../../core/lists/paged-list';
import { ListedBeer } from '../../core/records/models';
import { PageStack } from '../../navigation/page-stack';
import { DiscoverSearch } from './discover-search';
import { RecommendedCard } from './recommended-card';

/** The page of all recommendations adds its next pages to the same list. */
const SHOWN = 10;

/** Beers that the user may like, side by side. */
@Component({
  selector: 'recommended-beers',
  imports: [CenteredSpinner, Message, MoreArrow, RecommendedCard, TranslatePipe],
  host: { class: 'card' },
  template: `
    <div class="cardhead">
      @if (isLoading) {
        <centered-spinner />
      } @else {
        <button type="button" class="inl" aria-label="Recommended. Slide cards for more recommendations." (click)="viewAll()">
          {{ 'recommended' | translate }} <more-arrow />
        </button>
        @if (source.value?.length) {
          <button type="button" class="btn text" aria-label="see all recommendations" (click)="viewAll()">
            {{ 'see_all' | translate }}
          </button>
        }
      }
    </div>
    @if (source.value?.length) {
      <div class="recs">
        @for (beer of source.value!.items.slice(0, SHOWN); track beer) {
          <recommended-card [beer]="beer" [barcode]="search.barcode" />
        }
      </div>
    } @else if (source.state === 'failed') {
      <qv-message kind="error">
        <p>Something has gone wrong.</p>
        <button type="button" class="btn line" (click)="retry.emit()">Try again?</button>
      </qv-message>
    } @else if (!isLoading) {
      <div class="msg">
        <p class="name">{{ 'empty_recommendations' | translate }}</p>
        <p class="s2">{{ 'empty_recommendations_line_2' | translate }}</p>
        <button type="button" class="btn main" (click)="find.emit()">{{ 'find_a_beer' | translate }}</button>
      </div>
    }
  `,
})
export class RecommendedBeers {
  /**
   * `value` may be unset before the first answer, hence the optional chaining in the template.
   */
  @Input({ required: true }) source!: Loader<PagedList<ListedBeer>>;
  /** Without an answer there may be no other lists on the page either, so the page loads them all again. */
  @Output() readonly retry = new EventEmitter<void>();
  /** The user wants to search for a beer instead. */
  @Output() readonly find = new EventEmitter<void>();

  /**
   * Templates see members of the class, not constants of the module.
   */
  protected readonly SHOWN = SHOWN;
  protected readonly search = inject(DiscoverSearch);
  private readonly stack = inject(PageStack);

  protected get isLoading(): boolean {
    // An idle loader counts as loading. Otherwise the message for an empty list would flash up
    // before the first request starts.
    return this.source.loading || this.source.state === 'idle';
  }

  protected viewAll(): void {
    // Hands over the list object itself, not the ten beers shown here, so pages added there belong
    // to this list too.
    void this.stack.push('RecommendedPage', { beers: this.source.value });
  }
}
