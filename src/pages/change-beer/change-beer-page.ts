import { Component, Input, OnInit, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BeerItem } from '../../components/rows/beer-item';
import { LoadMore } from '../../components/state/load-more';
import { SearchBar } from '../../components/controls/search-bar';
import { Tappable } from '../../components/controls/tappable';
import { ApiService } from '../../core/api/api-service';
import { ListLoader } from '../../core/lists/paged-list';
import { Beer, RecentItem } from '../../core/records';
import { SearchResults, SearchService } from '../../core/search/search-service';
import { BackButton } from '../../navigation/back-buttons';
import { PageStack } from '../../navigation/page-stack';

/** Another beer for a check-in: one picked lately, or one that a search finds. */
@Component({
  selector: 'page-change-beer',
  imports: [BackButton, BeerItem, IonContent, IonHeader, IonTitle, IonToolbar, LoadMore, SearchBar, Tappable],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Change Beer</ion-title>
      </ion-toolbar>
      <qv-searchbar
        showCancelButton
        [(value)]="search"
        (valueChange)="searchBeer()"
        (search)="searchSubmit()"
        [isOpen]="searchActivated"
        (focused)="searchActivated = true"
        (cancel)="searchActivated = false"
      />
    </ion-header>
    <ion-content class="one-list">
      @for (group of groups; track group.title) {
        @if (group.title) {
          <h2 class="lab list-head">{{ group.title }}</h2>
        }
        @for (beer of group.beers; track beer.bid) {
          <beer-item
            qvTap
            [searchRating]="!group.title"
            [beer]="beer"
            [showAbvIbu]="false"
            [showRating]="false"
            [showMore]="false"
            [hasHad]="beer.has_had"
            [inProduction]="beer.is_in_production"
            (click)="selectBeer(beer)"
          />
        }
      }
      <qv-load-more [list]="results.list?.beers" failure="Could not load next page of beers." />
    </ion-content>
  `,
})
export class ChangeBeerPage implements OnInit {
  @Input() params!: { onBeerChangeSelected: (beer: Beer) => void };

  private readonly qv = inject(ApiService);
  private readonly searchSvc = inject(SearchService);
  private readonly stack = inject(PageStack);

  protected search = '';
  protected searchActivated = false;
  protected recent: RecentItem[] = [];
  protected results = new ListLoader<SearchResults>();

  ngOnInit(): void {
    this.searchSvc.previouslySelectedSearchResults().then(
      recent => (this.recent = recent),
      error => this.qv.logError(error),
    );
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('ChangeBeerPage');
  }

  /** What a search has found stands first, without a title. */
  protected get groups(): { title: string; beers: Beer[] }[] {
    const found = this.results.list;
    if (found)
      return [{ title: '', beers: found.beers.items }, ...(found.homebrews.length ? [{ title: 'Homebrews', beers: found.homebrews }] : [])];
    if (!this.recent.length || this.searchActivated) return [];
    return [{ title: 'Recently Selected', beers: this.recent.flatMap(({ meta }) => ('beer' in meta ? meta.beer : [])) }];
  }

  /** A late answer to an emptied box finds a loader that nobody looks at. */
  protected async searchBeer(): Promise<void> {
    if (!this.search) {
      this.results = new ListLoader();
      return;
    }
    await this.results.load(() => this.searchSvc.algoliaSearch(this.search, undefined, true)).catch(e => this.qv.handleErrorAlgolia(e));
  }

  protected async searchSubmit(): Promise<void> {
    void this.qv.loading.on();
    await this.searchBeer();
    await this.qv.loading.off();
  }

  protected selectBeer(beer: Beer): void {
    this.params.onBeerChangeSelected(beer);
    void this.stack.pop();
  }
}
