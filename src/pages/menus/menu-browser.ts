import { DestroyRef, inject } from '@angular/core';
import { isNarrowed } from '../../components/filters/applied-filters';
import {
  type FilterModel,
  breweryFilter,
  countryFilter,
  modelKeys,
  sortFilter,
  styleFilter,
} from '../../components/filters/filter-options';
import { ApiService } from '../../core/api/api-service';
import type { MenuAction, MenuItemPagedList } from '../../core/data/menu-service';
import { VenueService } from '../../core/data/venue-service';
import { keepUpToDate } from '../../core/lists/copies';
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
 * A venue's menus with their filters and search. One list of beers from all menus is shown while a filter, a sort order or a search is in
 * force, and the menus in their sections otherwise. Create it in a field initializer of the page.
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
  /** The search and the options of what is on screen, as text. */
  private loaded = '';

  /** One loader for menus and searches, so that the newest request of either kind wins. */
  readonly loader = loader(() => this.request('fullMenu'), 'Could not load the menu.').onLoaded(result => this.show(result));

  constructor(private readonly venue: () => Venue) {
    // A search replaces them in the loader, and they come back after it.
    inject(DestroyRef).onDestroy(keepUpToDate(() => this.sectioned));
  }

  /** A sort order alone finds all beers. */
  get isNarrowed(): boolean {
    return !!this.searchText || isNarrowed(this.filters, this.options as FilterModel);
  }

  /** A search or filters could not be loaded, so what is on screen is still that of before. */
  get showsEarlierResults(): boolean {
    return this.loader.state === 'failed' && this.asked !== this.loaded;
  }

  /** What is on screen stays behind the loading overlay meanwhile. */
  async load(action: MenuAction = 'fullMenu'): Promise<void> {
    const load = () => this.loader.load(() => this.request(action), this.searchText ? 'Could not search menu' : undefined);
    await (this.filteredItems || this.sectioned ? this.qv.loading.during(load) : load());
  }

  search(text: string): Promise<void> {
    this.searchText = text;
    return this.load();
  }

  /** Ends search, filters and sort order. The sections are not there yet if the page was opened with a sort order. */
  async showMenus(): Promise<void> {
    this.searchText = '';
    for (const key of modelKeys(this.filters)) (this.options as FilterModel)[key] = null;
    this.filteredItems = undefined;
    this.showCreatedAt = false;
    this.loaded = this.asked;
    this.loader.reset();
    if (!this.sectioned) await this.load();
  }

  private get asked(): string {
    return JSON.stringify([this.searchText, this.options]);
  }

  private async request(action: MenuAction): Promise<Result> {
    const result: Result = this.searchText
      ? { items: await this.venueSvc.searchMenu(this.venue().venue_id, { ...this.options, q: this.searchText }), action: 'search' }
      : await this.requestMenus(this.options, action);
    // A sort order leaves no beer out. If there is none, the sections tell whether the venue has menus.
    return result.items?.length === 0 && !this.isNarrowed ? this.requestMenus({}, action) : result;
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
    this.loaded = this.asked;
    if (!choices) return;
    this.filters = filtersOf(choices);
    this.hasChoices = true;
  }
}
