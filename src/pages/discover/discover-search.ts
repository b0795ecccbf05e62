import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { report } from '../../core/api/report';
import { loader } from '../../core/lists/loader';
import { Id, RecentItem } from '../../core/records';
import { Coordinates } from '../../core/search/hosted-search';
import { SearchResults, SearchService, VenueSearchHit } from '../../core/search/search-service';
import { SettingsService } from '../../core/settings/settings-service';

export type Segment = 'beer' | 'brewery' | 'venue';

interface Found extends SearchResults {
  verifiedVenues: VenueSearchHit[];
}

/** The search state of one Discover page: text, results and recently selected items. */
@Injectable()
export class DiscoverSearch {
  private readonly qv = inject(ApiService);
  private readonly searchSvc = inject(SearchService);
  private readonly settingsSvc = inject(SettingsService);

  /** The search is shown instead of the start view. */
  isOpen = false;
  term = '';
  segment: Segment = 'beer';
  /** The phone's position, once it is known. */
  near?: Coordinates;
  /** The last product barcode that was scanned; it may belong to the beer that is opened next. */
  barcode?: string;
  recent?: RecentItem[];
  private asYouType = true;
  // A failure is shown in place of the results: an alert would interrupt the typing.
  private readonly found = loader(() => this.find(), report);

  /** Why the newest search failed. */
  get failure(): string {
    if (!this.asYouType || this.found.state !== 'failed') return '';
    return (this.found.error as Error).message || 'The search cannot be reached.';
  }

  get results(): Found | undefined {
    return this.found.value;
  }

  /** Results stay after their text is deleted, but "nothing found" does not. */
  get shown(): Found | undefined {
    const found = this.results;
    if (!found || this.term) return found;
    const lists = { beer: [found.beers, found.homebrews], brewery: [found.breweries], venue: [found.verifiedVenues, found.venues] };
    return lists[this.segment].some(list => list.length) ? found : undefined;
  }

  get isSearching(): boolean {
    return this.found.loading;
  }

  async readSettings(): Promise<void> {
    this.asYouType = await this.settingsSvc.local(this.settingsSvc.AUTOCOMPLETE_ENABLED);
  }

  /** Each change of the text sends a request at once; only the newest response is used. */
  type(text: string): void {
    if (text === this.term) return;
    this.term = text;
    this.found.cancel();
    if (text && this.asYouType) void this.found.load();
  }

  async retry(): Promise<void> {
    await this.found.load();
  }

  async submit(): Promise<void> {
    if (!this.term) return this.clear();
    // With search-as-you-type, the request for this text has already been sent.
    if (this.asYouType) return this.failure ? this.retry() : undefined;
    await this.qv.attempt(() => this.found.load(undefined, error => this.qv.handleErrorAlgolia(error as Error)));
  }

  /** Back to the start view. */
  close(): void {
    this.isOpen = false;
    this.clear();
  }

  clear(): void {
    this.term = '';
    this.found.reset();
  }

  async loadRecent(): Promise<void> {
    try {
      this.recent = await this.searchSvc.previouslySelectedSearchResults();
    } catch (error) {
      this.recent = [];
      this.qv.logError(error);
    }
  }

  async remember(type: RecentItem['item_type'], id: Id): Promise<void> {
    try {
      this.recent = await this.searchSvc.addSelectedSearchResult(type, id);
    } catch (error) {
      this.qv.logError(error);
    }
  }

  async clearRecent(): Promise<void> {
    try {
      await this.searchSvc.clearSelectedSearchResults();
      this.recent = [];
    } catch (error) {
      this.qv.logError(error);
    }
  }

  private async find(): Promise<Found> {
    const results = await this.searchSvc.algoliaSearch(this.term, this.near);
    const verifiedVenues = results.venues.filter(venue => venue.is_verified);
    return { ...results, verifiedVenues, venues: results.venues.filter(venue => !venue.is_verified) };
  }
}
