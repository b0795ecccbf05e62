import { Fields } from '../api/paths';
import { FilterLists, Items, SortOption, VenueCategoryCount } from '../records';

type Choice = string | number | null;

/** The request options of a list page, which also serve as the model of its filters. */
export interface ListOptions {
  q?: string | null;
  sort?: string | null;
  breweryId?: Choice;
  styleId?: Choice;
  countryId?: Choice;
  containerId?: Choice;
  categoryId?: Choice;
  startDate?: Date | string | null;
  endDate?: Date | string | null;
  /** The kind of items that a list is narrowed to. */
  filterType?: string | null;
  /** Also requests the filters' choices. */
  includeMeta?: boolean;
}

export type FilterFlag = 'styles' | 'breweries' | 'countries' | 'containers' | 'categories';

export function filterQuery(options: ListOptions, flags: readonly FilterFlag[]): Fields {
  return {
    q: options.q,
    brewery_id: options.breweryId,
    type_id: options.styleId,
    country_id: options.countryId,
    container_id: options.containerId,
    sub_category_id: options.categoryId,
    sort: options.sort,
    ...(options.includeMeta ? Object.fromEntries(flags.map(flag => [flag, true])) : {}),
  };
}

/** The choices for a list's filters, where the request asked for them. */
export function filterLists(reply: FilterLists) {
  return {
    beerStyles: reply.styles?.items,
    breweries: reply.breweries?.items,
    countries: reply.countries?.items,
    containers: reply.containers?.items,
    sortOptions: reply.sorting_options,
  };
}

export function venueCategories(counts: VenueCategoryCount[] = []) {
  return counts.map(({ sub_category, total_count }) => ({
    category_id: sub_category.sub_category_id,
    category_name: sub_category.sub_category_name,
    total_count,
  }));
}

export type VenueCategory = ReturnType<typeof venueCategories>[number];

export type VenueFilters = { categories?: Items<VenueCategoryCount>; sorting_options?: SortOption[] };

export function venueFilters(reply: VenueFilters) {
  return { categories: venueCategories(reply.categories?.items), sortOptions: reply.sorting_options };
}

/** Sends both coordinates or neither. */
export function position(lat?: number, lng?: number): Fields {
  return lat && lng ? { lat, lng } : {};
}
