import { Component, EventEmitter, Input, Output } from '@angular/core';
import { SearchBar } from '../controls/search-bar';
import { appliedFilters } from './applied-filters';
import { FilterModel, FilterOption } from './filter-options';

/**
 * The second header row of a searchable, filterable list: the search box and the active filters. Its filter button only toggles
 * `filtersVisible`, which the page passes on to its `dropdown-filters`.
 */
@Component({
  selector: 'filter-toolbar',
  imports: [SearchBar],
  template: `
    <qv-searchbar
      showCancelButton
      showFilterButton
      [isOpen]="hasSearch"
      [showFilters]="filtersVisible"
      [(value)]="searchTerm"
      (showFiltersChange)="filtersVisibleChange.emit((filtersVisible = $event))"
      (search)="onSearch($event)"
      (cancel)="onCancel()"
    />
    @if (showSummary && lines.length) {
      <div class="applied-filters" role="status">
        @for (line of lines; track $index) {
          <p>{{ line }}</p>
        }
      </div>
    }
  `,
})
export class FilterToolbar {
  @Input() filterOptions: FilterOption[] = [];
  @Input() filterModel: object = {};
  @Input() totalResults?: number | null;
  /** Off while the page shows something other than the results of the filters and the search. */
  @Input() showSummary = true;
  @Input() filtersVisible = false;
  @Output() readonly filtersVisibleChange = new EventEmitter<boolean>();
  /** The trimmed text, when the search is submitted. */
  @Output() readonly search = new EventEmitter<string>();
  @Output() readonly cancelSearch = new EventEmitter<void>();

  protected searchTerm = '';
  protected hasSearch = false;

  protected get lines(): string[] {
    return appliedFilters(
      this.filterOptions,
      this.filterModel as FilterModel,
      this.hasSearch ? this.searchTerm : undefined,
      this.totalResults,
    );
  }

  /** Empties the search box, when the page has ended the search itself. */
  reset(): void {
    this.searchTerm = '';
    this.hasSearch = false;
  }

  protected onSearch(text: string): void {
    this.hasSearch = true;
    this.search.emit(text);
  }

  protected onCancel(): void {
    this.hasSearch = false;
    this.cancelSearch.emit();
  }
}
