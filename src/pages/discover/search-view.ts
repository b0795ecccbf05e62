/*
 * Shows search hits or recent items and opens the page of whichever one is tapped. The search
 * itself lives in `DiscoverSearch`; this view reads its results and tells it which items to
 * remember. Choosing a hit remembers it, opens its page and reports the hit, without waiting for
 * the first two. The view also starts the refresh of the beers already had, and opens the form for
 * a beer that was not found.
 */
import { Component, OnInit, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { BeerItem } from '../../components/rows/beer-item';
import { BreweryItem } from '../../components/rows/brewery-item';
import { VenueItem } from '../../components/rows/venue-item';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { EmptyItem } from '../../components/state/empty-item';
import { LoadMore } from '../../components/state/load-more';
import { Message } from '../../components/state/message';
import { DistancePipe } from '../../components/text/distance-pipe';
import { TranslatePipe } from '../../components/text/translate-pipe';
import { ApiService } from '../../core/api/api-service';
import { Beer } from '../../core/records';
import { BeerSearchHit, BrewerySearchHit, SearchResults, SearchService, VenueSearchHit } from '../../core/search/search-service';
import { Formats } from '../../core/settings/formats';
import { SettingsService } from '../../core/settings/settings-service';
import { Overlays } from '../../navigation/overlays';
import { whileAlive } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';
import { DiscoverSearch } from './discover-search';
import { HadBeers } from './had-beers';

/**
 * Counted in the user's unit, so it is 50 km or 50 miles.
 */
const NEARBY = 50;

/** The search results or, before a search, the recently selected items. */
@Component({
  selector: 'search-view',
  imports: [BeerItem, BreweryItem, CenteredSpinner, DistancePipe, EmptyItem, LoadMore, Message, QvCard, Tappable, TranslatePipe, VenueItem],
  host: { class: 'found', '[attr.aria-busy]': '!!search.results && search.isSearching' },
  templateUrl: './search-view.html',
})
export class SearchView implements OnInit {
  protected readonly search = inject(DiscoverSearch);
  private readonly formats = inject(Formats);
  private readonly hadBeers = inject(HadBeers);
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly searchSvc = inject(SearchService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly stack = inject(PageStack);

  constructor() {
    // A `discover:reload` can follow a check-in, which changes the beers the user has had.
    whileAlive('discover:reload', () => this.hadBeers.refresh());
  }

  async ngOnInit(): Promise<void> {
    // Not awaited, so the recent items need not wait for the server.
    void this.hadBeers.refresh();
    // Has to finish before `loadRecent`, which would otherwise run while the stored selections are
    // still being converted.
    await this.searchSvc.convertLocalStorageSelectedSearchResults();
    await this.search.loadRecent();
  }

  protected viewBeer(beer: BeerSearchHit): void {
    void this.search.remember('Beer', beer.bid);
    void this.stack.push('BeerPage', { beer, barcode: this.search.barcode });
    this.searchSvc.trackHit(beer);
  }

  protected viewBrewery(brewery: BrewerySearchHit): void {
    void this.search.remember('Brewery', brewery.brewery_id);
    void this.stack.push('BreweryPage', { brewery });
    this.searchSvc.trackHit(brewery);
  }

  protected viewVenue(venue: VenueSearchHit): void {
    void this.search.remember('Venue', venue.venue_id);
    void this.stack.push('VenuePage', { venue });
    this.searchSvc.trackHit(venue);
  }

  /** Verified venues, then all others. */
  protected venuesByKind({ venues }: SearchResults): VenueSearchHit[][] {
    return [venues.filter(venue => venue.is_verified), venues.filter(venue => !venue.is_verified)];
  }

  /** The distance in the user's unit; undefined for venues that are far away. */
  protected away({ metres = 0 }: VenueSearchHit): number | undefined {
    // 1234 metres become 1.234 km, shown as 1.2, or about 0.767 miles, shown as 0.8.
    const distance = metres * (this.formats.unit() === 'km' ? 0.001 : 0.000621371);
    // A missing or zero `metres` gives undefined too. The limit is checked before rounding, so
    // 49.96 still counts as near and comes out as 50.
    return distance && distance < NEARBY ? Math.round(distance * 10) / 10 : undefined;
  }

  protected async viewCreateBeer(options: { beerName?: string; breweryName?: string }): Promise<void> {
    try {
      // Called with the key alone, `local` reads the setting; with a second argument it writes it.
      const showRules = await this.settingsSvc.local(this.settingsSvc.BEER_RULES_DISPLAYED);
      this.viewCreated(await this.overlays.modal('CreateBeerPage', { options, showRules }));
    } catch (error) {
      this.qv.logError(error);
    }
  }

  /** The "create beer" form returns the new beer, or an existing one that the user picked there. */
  private viewCreated(made: Beer | undefined): void {
    // Nothing came back from the form, so the search stays open as it was.
    if (!made) return;
    this.search.close();
    // Selects the beer segment, so a search opened on venues or breweries does not stay there
    // after a beer was made.
    this.search.segment = 'beer';
    void this.stack.push('BeerPage', { beer: { bid: made.bid } });
  }
}
