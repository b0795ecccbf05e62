/*
 * Lists the beers of one brewery with search, filters and refresh. The search field, the refresher
 * and the results all work on the same `FilteredList`, which gets its pages through `request`.
 * `ngOnInit` starts the first load.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { BooleanFilterOption, sortFilter, styleFilter } from '../../components/filters/filter-options';
import { FilteredList } from '../../components/filters/filtered-list';
import { ListResults } from '../../components/filters/list-results';
import { ListSearch } from '../../components/filters/list-search';
import { PAGE_FRAME } from '../../components/page-frame';
import { BreweryBeers } from '../../components/rows/brewery-beers';
import { BreweryService } from '../../core/data/brewery-service';
import { trackPageViews } from '../../core/phone/page-views';
import type { Brewery } from '../../core/records';

/**
 * Created once for the module, so all instances of the page use the same object, while the style
 * and sort filters are built anew on each call of `filters`.
 */
const productionFilter = new BooleanFilterOption({ title: 'Vintages, Variants, and Out of Production Beers', modelKey: 'showAllBeers' });

/** The beers of one brewery. */
@Component({
  selector: 'page-brewery-beer-list',
  imports: [PAGE_FRAME, BreweryBeers, ListResults, ListSearch],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Beers</ion-title>
      </ion-toolbar>
      <list-search [of]="beers" />
    </ion-header>
    <ion-content>
      <qv-refresher slot="fixed" [refresh]="beers.loader.reload" />
      <list-results more="Could not load next page of beers." [of]="beers">
        <brewery-beers beerAnalyticsSource="breweryBeerList" [beers]="beers.list?.items" />
        <qv-message empty><p>No beers found.</p></qv-message>
      </list-results>
    </ion-content>
  `,
})
export class BreweryBeerListPage implements OnInit {
  /**
   * Only the id is needed, so callers can pass a brewery whose other fields are unknown.
   */
  @Input() params!: { brewery: Pick<Brewery, 'brewery_id'> };

  private readonly brewerySvc = inject(BreweryService);

  protected readonly beers = new FilteredList({
    // `params` is read inside the function, at the time of the request. Angular sets inputs after
    // the field initialisers have run, so reading it directly here would fail.
    request: options => this.brewerySvc.beers(this.params.brewery.brewery_id, options),
    filters: first => [styleFilter(first?.beerStyles), sortFilter(first?.sortOptions), productionFilter],
    failure: 'Could not load brewery beers',
  });

  constructor() {
    trackPageViews('BreweryBeerListPage');
  }

  ngOnInit(): void {
    void this.beers.load();
  }
}
