import { FilterModel, FilterOption, ListFilterOption, SortFilterOption, chosenItem } from './filter-options';

const quoted = (text: string) => `"${text.toUpperCase()}"`;
const isSort = (option: FilterOption) => option instanceof SortFilterOption;

const narrows = (option: FilterOption, model: FilterModel): boolean =>
  option.kind === 'dates' ? option.options.every(date => date.isSet) : !isSort(option) && !!model[option.modelKey];

/** Whether any filter is in effect. A sort order is none. */
export const isNarrowed = (options: FilterOption[], model: FilterModel): boolean => options.some(option => narrows(option, model));

/** Summarises a list's active filters and sort order in up to four short lines. `search` is undefined while no search is applied. */
export function appliedFilters(options: FilterOption[], model: FilterModel, search?: string, totalResults?: number | null): string[] {
  const lists = options.filter(option => option.kind === 'list');
  const names = (of: ListFilterOption[]) => of.flatMap(option => chosenItem(option, model[option.modelKey])?.key ?? []).map(quoted);
  const searching = search !== undefined;
  const listed = lists.some(option => narrows(option, model));
  const dated = options.some(option => option.kind === 'dates' && narrows(option, model));

  const lines: string[] = [];
  if (searching || isNarrowed(options, model)) {
    const total = totalResults == null ? '' : `${totalResults} `;
    const chosen = names(lists.filter(option => !isSort(option))).join(', ');
    const term = searching ? `${chosen && ' AND '}"${search.toUpperCase()}"` : '';
    lines.push(`SHOWING ${total}FILTERED RESULTS${searching || listed ? ' FOR' : ''}`, chosen + term, dated ? 'BY DATE RANGE' : '');
  }
  const sorts = names(lists.filter(isSort));
  if (sorts.length) lines.push(`SORTED BY ${sorts.join(', ')}`);
  return lines.filter(line => line);
}
