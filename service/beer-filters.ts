/*
 * Decides which beers a request lets through and which choices its filters can offer. The
 * predicate tests one row at a time, and the list builder counts over the rows it is handed
 * without filtering them, so the caller decides what the counts cover. Both treat a row without a
 * container as container 0.
 */
import type { FilterLists, Id, SortOption } from '../src/core/records';
import type { ApiRequest } from './api-request';
import { groupBy } from './collections';
import { items, matchesSearch } from './format';
import { countryId } from './world/countries';
import { servings } from './world/servings';
import type { Beer } from './world/types';

/** A row of a list of beers: a check-in, a line of a menu. */
interface BeerRow {
  beer: Beer;
  container?: Id;
}

export const matchesBeerFilters = (request: ApiRequest, { beer, container = 0 }: BeerRow) =>
  request.allows('brewery_id', beer.brewery.brewery_id) &&
  request.allows('type_id', beer.style.type_id) &&
  request.allows('country_id', countryId(beer.brewery.country)) &&
  request.allows('container_id', container) &&
  matchesSearch(request.text('q'), beer.name, beer.brewery.name, beer.style.type_name);

/** The choices of each filter that the request asks for, by name, with the number of beers behind each. */
export function beerFilterLists(
  request: ApiRequest,
  rows: BeerRow[],
  sorting_options: SortOption[],
  isAsked = (name: string) => request.flag(name),
): FilterLists {
  // Counts distinct beer objects, not rows: three check-ins of one beer give a total_count of 1.
  // The ids come from the first row of a group, so rows that share a name are taken to share an
  // id.
  const choices = <C>(nameOf: (row: BeerRow) => string | undefined, choice: (name: string, row: BeerRow) => C) =>
    items(
      groupBy(rows, nameOf)
        .sort(([a], [b]) => a.localeCompare(b))
        .map(([name, group]) => ({ ...choice(name, group[0]), total_count: new Set(group.map(one => one.beer)).size })),
    );
  const lists: FilterLists = {};
  if (isAsked('styles'))
    lists.styles = choices(
      one => one.beer.style.type_name,
      (type_name, one) => ({ type_name, type_id: one.beer.style.type_id }),
    );
  if (isAsked('breweries'))
    lists.breweries = choices(
      one => one.beer.brewery.name,
      (brewery_name, one) => ({ brewery_name, brewery_id: one.beer.brewery.brewery_id }),
    );
  if (isAsked('countries'))
    lists.countries = choices(
      one => one.beer.brewery.country,
      country_name => ({ country_name, country_id: countryId(country_name) }),
    );
  // Container ids start at 1 and `servings` at 0, so id 2 reads servings[1]. Id 0 reads
  // servings[-1], which is undefined, and groupBy drops the row.
  if (isAsked('containers'))
    lists.containers = choices(
      ({ container = 0 }) => servings[container - 1]?.[0],
      (container_name, { container = 0 }) => ({ container_name, container_id: container }),
    );
  // A list that was asked for but came out empty still counts as a key, so the sorting options are
  // sent with it.
  return Object.keys(lists).length ? { ...lists, sorting_options } : {};
}
