import { inject } from '@angular/core';
import { breweryFilter, countryFilter, sortFilter, styleFilter } from '../../components/filters/filter-options';
import { ApiService } from '../../core/api/api-service';
import type { MenuAction, MenuItemPagedList } from '../../core/data/menu-service';
import { VenueService } from '../../core/data/venue-service';
import type { ListOptions } from '../../core/lists/list-fields';
import { loader } from '../../core/lists/loader';
import type { Venue } from '../../core/records';
import { MenuActions } from './menu-actions';

type MenuResponse = Awaited<ReturnType<VenueService['menus']>>;

interface Result {
  /** The beers that a filter, sort order or search has found. */
  items?: MenuItemPagedList;
  /** The response with the menus in their sections. */
  sectioned?: MenuResponse;
  /** A response with the filters' choices, if they were asked for. */
  choices?: MenuResponse;
  action: MenuAction;
}

const byName = <K extends string, T extends Record<K, string>>(rows: T[] = [], name: K) =>
  [...rows].sort((a, b) => a[name].localeCompare(b[name]));

const filtersOf = (choices?: MenuResponse) => [
  breweryFilter(byName(choices?.breweries, 'brewery_name')),
  styleFilter(byName(choices?.beerStyles, 'type_name')),
  countryFilter(byName(choices?.countries, 'country_name')),
  sortFilter(choices?.sortOptions),
];

/**
 * A venue's menus with their filters and search. One list of beers is shown while a filter, a sort order or a search has matches, and
 * the menus in their sections otherwise. Create it in a field initializer of the page.
 */
export class MenuBrowser {
  private readonly qv = inject(ApiService);
  private readonly venueSvc = inject(VenueService);
  private readonly actions = inject(MenuActions);

  /** The request options, which are the model of the filter controls too. */
  readonly options: ListOptions = {};
  filters = filtersOf();
  /** The filters' choices are requested until one response has brought them. */
  hasChoices = false;
  searchText = '';
  filteredItems?: MenuItemPagedList;
  sectioned?: MenuResponse;
  showCreatedAt = false;

  /** One loader for menus and searches, so that the newest request of either kind wins. */
  readonly loader = loader(() => this.request('fullMenu'), 'Could not load the menu.').onLoaded(result => this.show(result));

  constructor(private readonly venue: () => Venue) {}

  applyFilters(): Promise<unknown> {
    return this.searchText ? this.search(this.searchText) : this.loader.load(() => this.request('fullMenuFiltered'));
  }

  clearFilters(): Promise<unknown> {
    this.dropResults();
    return this.searchText ? this.search(this.searchText) : this.loader.load();
  }

  search(text: string): Promise<unknown> {
    if (!text) return this.cancelSearch();
    this.searchText = text;
    return this.qv.loading.during(() => this.loader.load(undefined, 'Could not search menu'));
  }

  /** Goes back to the sections, which are not there yet if the page was opened with a sort order. */
  async cancelSearch(): Promise<void> {
    this.searchText = '';
    this.dropResults();
    if (!this.sectioned) await this.loader.load(() => this.requestMenus({}, 'fullMenu'));
  }

  private dropResults(): void {
    this.filteredItems = undefined;
    this.loader.reset();
  }

  private async request(action: MenuAction): Promise<Result> {
    const result: Result = this.searchText
      ? { items: await this.venueSvc.searchMenu(this.venue().venue_id, { ...this.options, q: this.searchText }), action: 'search' }
      : await this.requestMenus(this.options, action);
    // Without a match, the sections are shown.
    if (result.items?.length !== 0 || this.sectioned) return result;
    return { ...(await this.requestMenus({}, action)), ...result };
  }

  private async requestMenus(options: ListOptions, action: MenuAction): Promise<Result> {
    const includeMeta = !this.hasChoices;
    const response = await this.venueSvc.menus(this.venue().venue_id, { ...options, includeMeta });
    const content = response.format === 'pagination' ? { sectioned: response } : { items: response.items };
    return { ...content, choices: includeMeta ? response : undefined, action };
  }

  private show({ items, sectioned, choices, action }: Result): void {
    this.actions.track(this.venue(), action);
    this.showCreatedAt = ['date', 'date_asc'].includes(this.options.sort ?? '');
    this.filteredItems = items;
    this.sectioned = sectioned ?? this.sectioned;
    if (!choices) return;
    this.filters = filtersOf(choices);
    this.hasChoices = true;
  }
}
