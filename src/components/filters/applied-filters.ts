import { FilterModel, FilterOption, ListFilterOption, SortFilterOption, chosenItem } from './filter-options';

const quoted = (text: string) => `"${text.toUpperCase()}"`;

/** Summarises a list's active filters and sort order in up to four short lines. `search` is undefined while no search is applied. */
export function appliedFilters(options: FilterOption[], model: FilterModel, search?: string, totalResults?: number | null): string[] {
  const lists = options.filter(option => option.kind === 'list');
  const names = (of: ListFilterOption[]) => of.flatMap(option => chosenItem(option, model[option.modelKey])?.key ?? []).map(quoted);
  const isSort = (option: FilterOption) => option instanceof SortFilterOption;
  const isSet = (option: FilterOption) => option.kind !== 'dates' && !!model[option.modelKey];

  const searching = search !== undefined;
  const listed = lists.some(option => !isSort(option) && isSet(option));
  const ticked = options.some(option => option.kind === 'boolean' && isSet(option));
  const range = options.find(option => option.kind === 'dates')?.options;
  const dated = !!range && range.every(date => date.isSet);

  const lines: string[] = [];
  if (searching || listed || ticked || dated) {
    const total = totalResults == null ? '' : `${totalResults} `;
    const chosen = names(lists.filter(option => !isSort(option))).join(', ');
    const term = searching ? `${chosen && ' AND '}"${search.toUpperCase()}"` : '';
    lines.push(`SHOWING ${total}FILTERED RESULTS${searching || listed ? ' FOR' : ''}`, chosen + term, dated ? 'BY DATE RANGE' : '');
  }
  const sorts = names(lists.filter(isSort));
  if (sorts.length) lines.push(`SORTED BY ${sorts.join(', ')}`);
  return lines.filter(line => line);
}
