import { Injectable, inject } from '@angular/core';
import type { Coordinates } from '../../platform/position';
import { ApiService } from '../api/api-service';
import { report } from '../api/report';
import { loader } from '../lists/loader';
import { SettingsService } from '../settings/settings-service';
import { SearchResults, SearchService } from './search-service';

export type Segment = 'beer' | 'brewery' | 'venue';

export const SEARCH_SEGMENTS = [
  { value: 'beer', text: 'Beer' },
  { value: 'brewery', text: 'Brewery' },
  { value: 'venue', text: 'Venue' },
] as const;

/** A page's search for beers, breweries and venues: while the user types or, if they have switched that off, on submit. */
@Injectable()
export class CatalogueSearch {
  protected readonly qv = inject(ApiService);
  protected readonly searchSvc = inject(SearchService);
  private readonly settingsSvc = inject(SettingsService);

  term = '';
  segment: Segment = 'beer';
  /** The phone's position, once it is known. */
  near?: Coordinates;
  /** Deleting the text searches too, and finds the most popular. Otherwise the last results stay. */
  findsWithoutText = false;
  private asYouType = true;
  // A failure is shown in place of the results: an alert would interrupt the typing.
  private readonly found = loader(() => this.searchSvc.algoliaSearch(this.term, this.near), report);

  /** Why the newest search failed. */
  get failure(): string {
    if (!this.asYouType || this.found.state !== 'failed') return '';
    return (this.found.error as Error).message || 'The search cannot be reached.';
  }

  get results(): SearchResults | undefined {
    return this.found.value;
  }

  get isSearching(): boolean {
    return this.found.loading;
  }

  async readSettings(): Promise<void> {
    this.asYouType = await this.settingsSvc.local(this.settingsSvc.AUTOCOMPLETE_ENABLED);
  }

  /** Shows these results until the first search has found others. */
  suggest(results: SearchResults): void {
    this.found.value = results;
  }

  /** Each change of the text sends a request at once; only the newest response is used. */
  type(text: string): void {
    if (text === this.term) return;
    this.term = text;
    this.found.cancel();
    if ((text || this.findsWithoutText) && this.asYouType) void this.found.load();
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

  clear(): void {
    this.term = '';
    this.found.reset();
  }
}
