import { Injectable, inject } from '@angular/core';
import type { Coordinates } from '../../platform/position';
import { ApiService } from '../api/api-service';
import { encode } from '../api/paths';
import { buildSettings } from '../build-settings';
import { UserPagedList } from '../lists/list-requests';
import { PagedList } from '../lists/paged-list';
import { BeerItem, Id, Items, RecentItem } from '../records';
import { isNothing } from '../records/merge';
import { ListedBeer, fromBeerAndBrewery, withBreweries } from '../records/models';
import { SettingsService } from '../settings/settings-service';
import { StorageService } from '../settings/storage-service';
import { HITS_PER_PAGE, HostedSearch, IndexResult, pageQuery, searchQueries } from './hosted-search';
import { BeerSearchHit, BrewerySearchHit, VenueSearchHit, beerHits, breweryHits, userHits, venueHits } from './search-hits';

export type { BeerSearchHit, BrewerySearchHit, VenueSearchHit };

/** What the search pages show. Each list loads its next pages with its original search text. */
export interface SearchResults {
  homebrews: BeerSearchHit[];
  beers: PagedList<BeerSearchHit>;
  breweries: PagedList<BrewerySearchHit>;
  venues: VenueSearchHit[];
}

export interface BarcodeMatches {
  verified: ListedBeer[];
  unverified: ListedBeer[];
}

const SEARCH_LIMIT = 3_000;
const LEGACY_RECENT_KEY = 'previously_selected_search_results';

/** Finds beers, breweries, venues and people, and remembers what the user picked. */
@Injectable({ providedIn: 'root' })
export class SearchService {
  private readonly qv = inject(ApiService);
  private readonly search = inject(HostedSearch);
  private readonly settingsSvc = inject(SettingsService);
  private readonly storage = inject(StorageService);

  /** Callers that search while the user types must drop outdated responses. Pass errors to `handleErrorAlgolia`. */
  async algoliaSearch(text: string, near?: Coordinates, beerOnly = false): Promise<SearchResults> {
    const [[beers, breweries = nothing, venues = nothing], hadIds] = await Promise.all([
      this.search.query(searchQueries(text, near, beerOnly), SEARCH_LIMIT),
      this.hadIds(),
    ]);
    const found = beerHits(beers, hadIds, buildSettings);
    return {
      homebrews: found.filter(beer => beer.is_homebrew),
      beers: this.beerList(
        text,
        found.filter(beer => !beer.is_homebrew),
        beers,
      ),
      breweries: this.breweryList(text, breweries),
      venues: venueHits(venues),
    };
  }

  async algoliaSearchBreweries(text: string, page = 0, queryID?: string): Promise<PagedList<BrewerySearchHit>> {
    const [answer] = await this.search.query([pageQuery('brewery', text, page)]);
    return this.breweryList(text, { ...answer, queryID });
  }

  /** The friends of the signed-in user with this id, or everybody who may be found. */
  async algoliaSearchFriends(text: string, uid: Id, friendsOnly: boolean, page = 0): Promise<UserPagedList> {
    const filters = friendsOnly ? `user_friends:${uid}` : 'is_search:1';
    const [answer] = await this.search.query([{ indexName: 'user', query: text, filters, ...(page && { page }) }]);
    return listOf(userHits(answer, uid), answer.page, next => this.algoliaSearchFriends(text, uid, friendsOnly, next));
  }

  /** Beers of a brewery whose names are like that of a new one. */
  async algoliaSearchBeerBrewery(beerName: string, breweryId: Id): Promise<BeerSearchHit[]> {
    const [answer] = await this.search.query([{ indexName: 'beer', query: beerName, page: 0, filters: `brewery_id:${breweryId}` }]);
    return beerHits(answer, new Set(), buildSettings).filter(beer => !beer.is_homebrew);
  }

  /** Reports that a hit was opened. Does nothing for records that did not come from a search. */
  trackHit(hit: BeerSearchHit | BrewerySearchHit | VenueSearchHit): void {
    const { queryID, position } = hit;
    if (!queryID || !position) return;
    if ('bid' in hit) this.search.reportClick('beer', hit.bid, queryID, position);
    else if ('venue_id' in hit) this.search.reportClick('venue', hit.venue_id, queryID, position);
    else this.search.reportClick('brewery', hit.brewery_id, queryID, position);
  }

  async searchBarcode(code: string): Promise<BarcodeMatches> {
    const { items, unverified } = await this.qv.get<Items<BeerItem> & { unverified: Items<BeerItem> }>(
      `/beer/checkbarcodemultiple?upc=${encode(code)}`,
    );
    return { verified: items.map(fromBeerAndBrewery), unverified: unverified.items.map(fromBeerAndBrewery) };
  }

  /** Adds a record to the recently selected ones and returns the new list. */
  async addSelectedSearchResult(type: RecentItem['item_type'], id: Id): Promise<RecentItem[]> {
    await this.storage.remove(LEGACY_RECENT_KEY);
    return recentItems(await this.qv.post<Items<RecentItem>>('/account/recently_added', { item_type: type, item_id: id }));
  }

  async previouslySelectedSearchResults(): Promise<RecentItem[]> {
    return recentItems(await this.qv.get<Items<RecentItem>>('/account/recently_added'));
  }

  clearSelectedSearchResults(): Promise<object> {
    return this.qv.post('/account/delete_recently_added');
  }

  /** One-time migration: older versions kept this list on the phone, now the server does. */
  async convertLocalStorageSelectedSearchResults(): Promise<void> {
    const { LOCAL_SEARCH_SYNC } = this.settingsSvc;
    try {
      if (await this.settingsSvc.local(LOCAL_SEARCH_SYNC)) return;
      const data = await this.storage.get<string>(LEGACY_RECENT_KEY);
      if (!data) return;
      await this.settingsSvc.local(LOCAL_SEARCH_SYNC, true);
      await this.qv.post('/account/recently_added_bulk', { data: typeof data === 'string' ? data : JSON.stringify(data) });
    } catch (error) {
      this.qv.logError(error);
    }
  }

  /** Clicks on hits of later pages belong to the query that began the list. */
  private async beerPage(text: string, page: number, queryID?: string): Promise<PagedList<BeerSearchHit>> {
    const [[found], hadIds] = await Promise.all([this.search.query([pageQuery('beer', text, page)]), this.hadIds()]);
    const answer = { ...found, queryID };
    return this.beerList(text, beerHits(answer, hadIds, buildSettings), answer);
  }

  private beerList(text: string, beers: BeerSearchHit[], { page, queryID }: IndexResult<never>): PagedList<BeerSearchHit> {
    return listOf(beers, page, next => this.beerPage(text, next, queryID));
  }

  private breweryList(text: string, answer: IndexResult<never>): PagedList<BrewerySearchHit> {
    return listOf(breweryHits(answer, buildSettings), answer.page, next => this.algoliaSearchBreweries(text, next, answer.queryID));
  }

  /** The beers that the user has had, as the Discover page stores them. */
  private async hadIds(): Promise<Set<Id>> {
    const { USER_BEER_LIST_ID } = this.settingsSvc;
    const text = await this.settingsSvc.local(USER_BEER_LIST_ID);
    try {
      return new Set(text ? (JSON.parse(text) as Id[]) : []);
    } catch (error) {
      console.error(`due to ${error} - removing USER_BEER_LIST_ID`);
      await this.settingsSvc.removeKey(USER_BEER_LIST_ID);
      return new Set();
    }
  }
}

const nothing: IndexResult<never> = { hits: [] };

function listOf<T>(items: T[], page = 0, fetchPage: (page: number) => Promise<PagedList<T>>): PagedList<T> {
  return new PagedList(items, items.length < HITS_PER_PAGE ? null : page + 1, next => fetchPage(Number(next)));
}

/** Leaves out entries that come without their record. */
function recentItems({ items }: Items<RecentItem>): RecentItem[] {
  const found = items.filter(({ item_type, meta }) => (item_type === 'Beer' ? meta?.beer : !isNothing(meta)));
  withBreweries(found.flatMap(item => (item.item_type === 'Beer' ? item.meta : [])));
  return found;
}
