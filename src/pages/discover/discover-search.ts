import { Injectable } from '@angular/core';
import { loader } from '../../core/lists/loader';
import { Id, RecentItem } from '../../core/records';
import { CatalogueSearch } from '../../core/search/catalogue-search';
import { SearchResults } from '../../core/search/search-service';

const countBySegment = ({ beers, homebrews, breweries, venues }: SearchResults) => ({
  beer: beers.length + homebrews.length,
  brewery: breweries.length,
  venue: venues.length,
});

/** The search of one Discover page, with the recently selected items. */
@Injectable()
export class DiscoverSearch extends CatalogueSearch {
  /** The search is shown instead of the start view. */
  isOpen = false;
  /** The last product barcode that was scanned; it may belong to the beer that is opened next. */
  barcode?: string;
  private readonly recentItems = loader(
    () => this.searchSvc.previouslySelectedSearchResults(),
    error => this.qv.logError(error),
  );

  /** The search has found nothing for the open segment. */
  get isSegmentEmpty(): boolean {
    return !!this.results && !countBySegment(this.results)[this.segment];
  }

  /** Results stay after their text is deleted, but "nothing found" does not. */
  override type(text: string): void {
    super.type(text);
    if (!text && this.isSegmentEmpty) this.clear();
  }

  /** Back to the start view. */
  close(): void {
    this.isOpen = false;
    this.clear();
  }

  /** Undefined until the response comes. */
  get recent(): RecentItem[] | undefined {
    const { value, state } = this.recentItems;
    return value ?? (state === 'failed' ? [] : undefined);
  }

  async loadRecent(): Promise<void> {
    await this.recentItems.load();
  }

  async remember(type: RecentItem['item_type'], id: Id): Promise<void> {
    await this.recentItems.load(() => this.searchSvc.addSelectedSearchResult(type, id));
  }

  async clearRecent(): Promise<void> {
    try {
      await this.searchSvc.clearSelectedSearchResults();
      this.recentItems.set([]);
    } catch (error) {
      this.qv.logError(error);
    }
  }
}
