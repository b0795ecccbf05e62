/*
 * Lets the user choose one item and returns it by closing the modal with a `PickedItem`. The
 * search lives in a `CatalogueSearch` that the component itself provides, so each opened page has
 * its own. A barcode scan is another way in and ends in `selectBeer`, which closes the modal.
 * `ngOnInit` sets suggestions, settings and position going without awaiting any of them, so the
 * page is usable before they arrive.
 */
import { Component, Input, OnInit, inject, viewChild } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { SearchBar } from '../../components/controls/search-bar';
import { SegmentBar } from '../../components/controls/segment-bar';
import { PAGE_FRAME } from '../../components/page-frame';
import { BeerItem } from '../../components/rows/beer-item';
import { BreweryItem } from '../../components/rows/brewery-item';
import { VenueItem } from '../../components/rows/venue-item';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { EmptyItem } from '../../components/state/empty-item';
import { LoadFailure } from '../../components/state/load-failure';
import { LoadMore } from '../../components/state/load-more';
import { ApiService } from '../../core/api/api-service';
import { PagedList } from '../../core/lists/paged-list';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { trackPageViews } from '../../core/phone/page-views';
import { Id } from '../../core/records';
import { ListedBeer } from '../../core/records/models';
import { CatalogueSearch, SEARCH_SEGMENTS } from '../../core/search/catalogue-search';
import { ScanService } from '../../core/search/scan-service';
import { SearchResults } from '../../core/search/search-service';
import { injectCloseModal } from '../../navigation/close-modal';
import { PageHooks } from '../../navigation/page-types';
import { AddButton } from './add-button';

/** What the user picked. Only a beer comes with its record. */
export type PickedItem =
  { item_type: 'beer'; item_id: Id; item: ListedBeer } | { item_type: 'brewery' | 'venue'; item_id: Id; item?: undefined };

/** Picks a beer by search or by its barcode, and with the search type "all" also a brewery or a venue. */
@Component({
  selector: 'page-beer-search',
  imports: [
    PAGE_FRAME,
    AddButton,
    BeerItem,
    BreweryItem,
    CenteredSpinner,
    EmptyItem,
    LoadFailure,
    LoadMore,
    QvCard,
    SearchBar,
    SegmentBar,
    VenueItem,
  ],
  providers: [CatalogueSearch],
  templateUrl: './beer-search-page.html',
})
export class BeerSearchPage implements OnInit, PageHooks {
  @Input() params: { searchType?: string; searchResults?: Pick<SearchResults, 'beers' | 'homebrews'> } | undefined;
  readonly closeModal = injectCloseModal<PickedItem>();

  protected readonly search = inject(CatalogueSearch);
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly qv = inject(ApiService);
  private readonly scanSvc = inject(ScanService);
  private readonly searchBar = viewChild.required(SearchBar);

  protected readonly segments = SEARCH_SEGMENTS;

  constructor() {
    trackPageViews('BeerSearchPage');
    this.search.findsWithoutText = true;
  }

  ngOnInit(): void {
    const suggested = this.params?.searchResults;
    // The spread comes last, so the caller's beers and homebrews are kept and the empty breweries
    // and venues only fill up the shape that `suggest` takes.
    if (suggested) this.search.suggest({ breweries: new PagedList(), venues: [], ...suggested });
    // A failed read is logged and not shown by this page. Without the catch it would be an
    // unhandled rejection.
    this.search.readSettings().catch(error => this.qv.logError(error));
    // The position may arrive after the first search has begun, and `near` is set whenever it
    // does.
    void this.geolocationSvc.whenLocated().then(near => (this.search.near = near));
  }

  ionViewDidEnter(): void {
    // After the stack has moved the focus to the title.
    setTimeout(() => this.searchBar().selectText(), 100);
  }

  /**
   * False for any other search type and also when the page was opened without params.
   */
  protected get withPlaces(): boolean {
    return this.params?.searchType === 'all';
  }

  protected selectBeer(beer: ListedBeer): void {
    void this.closeModal({ item_type: 'beer', item_id: beer.bid, item: beer });
  }

  protected async processBarcode(): Promise<void> {
    const code = await this.scanSvc.scan();
    // Without a code, or with an empty text, the `&&` skips the lookup. Then, as when no beer
    // matches, `found` is falsy and the page stays open for another try.
    const found = code?.text && (await this.scanSvc.findBeer(code.text));
    if (found) this.selectBeer(found.beer);
  }
}
