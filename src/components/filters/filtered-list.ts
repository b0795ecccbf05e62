import { inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import type { ListOptions } from '../../core/lists/list-fields';
import { Loader, loader } from '../../core/lists/loader';
import type { PagedList } from '../../core/lists/paged-list';
import { isNarrowed } from './applied-filters';
import { FilterModel, FilterOption, chosenItems, modelKeys } from './filter-options';

export type CountedList = PagedList<unknown> & { totalCount?: number };

export interface FilteredListSetup<L> {
  /** Requests the first page. */
  request: (options: ListOptions) => Promise<L>;
  /** The filters in the panel's order. Called without a list at first, and again with the first one that loads. */
  filters: (first?: L) => FilterOption[];
  /** The filters depend on what is listed, so each load that succeeds rebuilds them. */
  filtersChange?: boolean;
  /** Told to the user when the first page cannot be loaded. */
  failure: string;
  /** Runs after each successful load. */
  onLoaded?: (list: L) => void;
}

/**
 * A paged list with its search text and filters. Create it in a field initializer of the page, and show it with `<list-search>` in
 * the header and `<list-results>` in the content.
 */
export class FilteredList<L extends CountedList = CountedList> {
  /** The request options, which are the model of the filter controls too. */
  readonly options: ListOptions = {};
  readonly loader: Loader<L>;
  filters: FilterOption[];
  showFilters = false;
  /** The filters' choices are requested until one response has brought them. */
  hasChoices = false;
  /** The options of the list on screen, as text. */
  loadedOptions = '';

  private readonly qv = inject(ApiService);

  constructor(private readonly setup: FilteredListSetup<L>) {
    const { filters, filtersChange, failure, onLoaded } = setup;
    this.filters = filters();
    this.loader = loader(() => this.request(), failure).onLoaded(list => {
      if (!this.hasChoices) this.filters = this.withChosen(filters(list));
      this.hasChoices = !filtersChange;
      this.loadedOptions = JSON.stringify(this.options);
      onLoaded?.(list);
    });
  }

  get list(): L | undefined {
    return this.loader.value;
  }

  /** When nothing matches, the server's count is that of the unfiltered list. */
  get totalCount(): number | undefined {
    return this.list?.length === 0 ? 0 : this.list?.totalCount;
  }

  get isSearching(): boolean {
    return this.options.q !== undefined;
  }

  /** A search or filters could not be loaded, so the rows are still those of the options before. */
  get showsEarlierResults(): boolean {
    return this.loader.state === 'failed' && JSON.stringify(this.options) !== this.loadedOptions;
  }

  /** A sort order alone does not count. */
  get isFiltered(): boolean {
    return isNarrowed(this.filters, this.options as FilterModel);
  }

  /** The filter panel would cover the results. */
  search(text: string): Promise<void> {
    this.showFilters = false;
    return this.load({ q: text });
  }

  /** Loads the list with any changes to its options. Rows that are on screen stay behind the loading overlay meanwhile. */
  async load(changes?: ListOptions): Promise<void> {
    Object.assign(this.options, changes);
    await (this.list?.length ? this.qv.loading.during(this.loader.reload) : this.loader.load());
  }

  /** A filter that does not fit the list any more could be neither seen nor cleared, so it is dropped and the list requested again. */
  private async request(): Promise<L> {
    const { filters, filtersChange, request } = this.setup;
    const model = this.options as FilterModel;
    const asked = JSON.stringify(model);
    const list = await request({ ...this.options, includeMeta: !this.hasChoices });
    if (!filtersChange || JSON.stringify(model) !== asked) return list;
    const offered = modelKeys(filters(list));
    const gone = modelKeys(this.filters).filter(key => model[key] && !offered.includes(key));
    if (!gone.length) return list;
    for (const key of gone) delete model[key];
    return this.request();
  }

  /** What is chosen stays a choice when the last item that has it leaves the list. */
  private withChosen(fresh: FilterOption[]): FilterOption[] {
    for (const { modelKey, options } of listFilters(fresh)) {
      const former = listFilters(this.filters).filter(option => option.modelKey === modelKey);
      const chosen = former.flatMap(option => chosenItems(option, (this.options as FilterModel)[modelKey]));
      const missing = chosen.filter(item => !options.some(({ value }) => value === item.value));
      options.push(...missing.map(({ key, value }) => ({ key, value })));
    }
    return fresh;
  }
}

const listFilters = (options: FilterOption[]) => options.filter(option => option.kind === 'list');
