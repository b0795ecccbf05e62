import { Component, Input, OnInit, inject } from '@angular/core';
import { SearchBar } from '../../components/controls/search-bar';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { BeerItem } from '../../components/rows/beer-item';
import { LoadFailure } from '../../components/state/load-failure';
import { LoadMore } from '../../components/state/load-more';
import { ApiService } from '../../core/api/api-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import { Beer } from '../../core/records';
import { SearchService } from '../../core/search/search-service';
import { SearchSession } from '../../core/search/search-session';
import { PageStack } from '../../navigation/page-stack';

/** Picks another beer for a check-in, from the recently selected ones or by search. */
@Component({
  selector: 'page-change-beer',
  imports: [PAGE_FRAME, BeerItem, LoadFailure, LoadMore, SearchBar, Tappable],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Change Beer</ion-title>
      </ion-toolbar>
      <qv-searchbar
        showCancelButton
        [value]="session.term"
        (valueChange)="session.search($event)"
        (search)="searchSubmit()"
        [isOpen]="searchActivated"
        (opened)="searchActivated = true"
        (cancel)="searchActivated = false"
      />
    </ion-header>
    <ion-content class="one-list" [qvTopOf]="session.results.value">
      @if (session.results.state === 'failed') {
        <load-failure (retry)="session.search()" />
      }
      @for (group of groups; track group.title) {
        @if (group.title) {
          <h2 class="lab list-head">{{ group.title }}</h2>
        }
        @for (beer of group.beers; track beer.bid) {
          <beer-item
            qvTap
            [rating]="group.title ? 'none' : 'found'"
            [beer]="beer"
            [showAbvIbu]="false"
            [showMore]="false"
            [hasHad]="beer.has_had"
            [inProduction]="beer.is_in_production"
            (click)="selectBeer(beer)"
          />
        }
      }
      @if (hasFoundNothing) {
        <qv-message><p>Nothing found.</p></qv-message>
      }
      <qv-load-more [list]="session.results.value?.beers" failure="Could not load next page of beers." />
    </ion-content>
  `,
})
export class ChangeBeerPage implements OnInit {
  @Input() params!: { onBeerChangeSelected: (beer: Beer) => void };

  private readonly qv = inject(ApiService);
  private readonly searchSvc = inject(SearchService);
  private readonly stack = inject(PageStack);

  protected searchActivated = false;
  private readonly recent = loader(
    () => this.searchSvc.previouslySelectedSearchResults(),
    error => this.qv.logError(error),
  );
  protected readonly session = new SearchSession(
    term => this.searchSvc.algoliaSearch(term, undefined, true),
    error => this.qv.handleErrorAlgolia(error as Error),
  );

  constructor() {
    trackPageViews('ChangeBeerPage');
  }

  ngOnInit(): void {
    void this.recent.load();
  }

  /** Search results come first, without a title. */
  protected get groups(): { title: string; beers: Beer[] }[] {
    const found = this.session.results.value;
    if (found)
      return [{ title: '', beers: found.beers.items }, ...(found.homebrews.length ? [{ title: 'Homebrews', beers: found.homebrews }] : [])];
    const recent = this.recent.value;
    if (!recent?.length || this.searchActivated) return [];
    return [{ title: 'Recently Selected', beers: recent.flatMap(({ meta }) => ('beer' in meta ? meta.beer : [])) }];
  }

  protected get hasFoundNothing(): boolean {
    const { value: found, state } = this.session.results;
    return !!found && !found.beers.length && !found.homebrews.length && state !== 'failed';
  }

  protected async searchSubmit(): Promise<void> {
    await this.qv.attempt(() => this.session.search());
  }

  protected selectBeer(beer: Beer): void {
    this.params.onBeerChangeSelected(beer);
    void this.stack.pop();
  }
}
