import type { Country, Id, SortOption } from '../../core/records';

/** One choice of a filter. */
export interface FilterItem {
  key: string;
  value: Id | string;
  count?: number;
}

interface Named {
  title: string;
  modelKey: string;
}

// Filter options describe the choices. The selection is kept in the page's filter model, which is also its request options.

export class ListFilterOption {
  readonly kind = 'list';
  readonly title: string;
  readonly modelKey: string;
  options: FilterItem[];

  constructor({ title, modelKey, options }: Named & { options: FilterItem[] }) {
    this.title = title;
    this.modelKey = modelKey;
    this.options = options;
  }
}

export class SortFilterOption extends ListFilterOption {}

export class BooleanFilterOption {
  readonly kind = 'boolean';
  readonly title: string;
  readonly modelKey: string;

  constructor({ title, modelKey }: Named) {
    this.title = title;
    this.modelKey = modelKey;
  }
}

export class DateFilterOption {
  readonly title: string;
  readonly modelKey: string;
  dateFormat = 'MMM D, YYYY';
  /** Shown while the model has no date. */
  defaultDate?: string;
  /** Set by the page when the list on screen is limited by the date. */
  isSet = false;

  constructor({ title, modelKey }: Named) {
    this.title = title;
    this.modelKey = modelKey;
  }
}

/** A range: its first date is the start, its second the end. Each of them limits the list also without the other. */
export class MultiDateFilterOption {
  readonly kind = 'dates';
  readonly title: string;
  readonly options: DateFilterOption[];

  constructor({ title, options }: { title: string; options: Named[] }) {
    this.title = title;
    this.options = options.map(option => new DateFilterOption(option));
  }
}

export type FilterOption = ListFilterOption | BooleanFilterOption | MultiDateFilterOption;

export type FilterModel = Record<string, unknown>;

/** The only filter that allows several choices at once. */
export const severalTitle = 'Filter by Style';

export function modelKeys(options: FilterOption[]): string[] {
  return options.flatMap(option => (option.kind === 'dates' ? option.options.map(date => date.modelKey) : option.modelKey));
}

export function chosenItems({ title, options }: ListFilterOption, value: unknown): FilterItem[] {
  if (!value) return [];
  const chosen = title === severalTitle ? String(value).split(',') : [String(value)];
  return options.filter(item => chosen.includes(String(item.value)));
}

// The filters of the list pages. They start empty and are rebuilt when the list's first response brings their choices.

type Counted<T> = T & { total_count?: number };

export const breweryFilter = (breweries: Counted<{ brewery_id: Id; brewery_name: string }>[] = []) =>
  new ListFilterOption({
    title: 'Filter by Brewery',
    modelKey: 'breweryId',
    options: breweries.map(row => ({ key: row.brewery_name, value: row.brewery_id, count: row.total_count })),
  });

export const styleFilter = (styles: Counted<{ type_id: Id; type_name: string }>[] = []) =>
  new ListFilterOption({
    title: severalTitle,
    modelKey: 'styleId',
    options: styles.map(row => ({ key: row.type_name, value: row.type_id, count: row.total_count })),
  });

export const servingFilter = (containers: Counted<{ container_id: Id; container_name: string }>[] = []) =>
  new ListFilterOption({
    title: 'Filter by Serving Type',
    modelKey: 'containerId',
    options: containers.map(row => ({ key: row.container_name, value: row.container_id, count: row.total_count })),
  });

export const countryFilter = (countries: Counted<Country>[] = []) =>
  new ListFilterOption({
    title: 'Filter by Country',
    modelKey: 'countryId',
    options: countries.map(row => ({ key: row.country_name, value: row.country_id, count: row.total_count })),
  });

export const categoryFilter = (categories: Counted<{ category_id: Id | string; category_name: string }>[] = []) =>
  new ListFilterOption({
    title: 'Filter by Category',
    modelKey: 'categoryId',
    options: categories.map(row => ({ key: row.category_name, value: row.category_id, count: row.total_count })),
  });

export const sortFilter = (sorts: SortOption[] = []) =>
  new SortFilterOption({
    title: 'Sort by',
    modelKey: 'sort',
    options: sorts.map(row => ({ key: row.sort_name, value: row.sort_key })),
  });
