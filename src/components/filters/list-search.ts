import { Component, Input } from '@angular/core';
import { FilterToolbar } from './filter-toolbar';
import type { CountedList, FilteredList } from './filtered-list';

/** The search box and filter button of a filtered list, for the page's header. */
@Component({
  selector: 'list-search',
  imports: [FilterToolbar],
  template: `
    <filter-toolbar
      [style.visibility]="isWaiting ? 'hidden' : null"
      [filterOptions]="of.filters"
      [filterModel]="of.options"
      [totalResults]="of.totalCount"
      [showSummary]="!of.showsEarlierResults"
      [(filtersVisible)]="of.showFilters"
      (search)="of.search($event)"
      (cancelSearch)="of.load({ q: undefined })"
    />
  `,
})
export class ListSearch<L extends CountedList> {
  @Input({ required: true }) of!: FilteredList<L>;

  /** There is nothing to search or to choose from yet. The hidden bar keeps its height, so that the rows do not jump. */
  protected get isWaiting(): boolean {
    return this.of.loader.loading && !this.of.list && !this.of.isSearching;
  }
}
