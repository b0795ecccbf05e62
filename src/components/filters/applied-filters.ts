import { FilterModel, FilterOption, ListFilterOption, SortFilterOption, chosenItems } from './filter-options';

const quoted = (text: string) => `"${text.toUpperCase()}"`;
const NAMED = 3;

/** The names of what is chosen. Of many styles only the first, since the summary stays on the screen. */
function namesOf(option: ListFilterOption, model: FilterModel): string[] {
  const names = chosenItems(option, model[option.modelKey]).map(item => quoted(item.key));
  return names.length > NAMED + 1 ? [...names.slice(0, NAMED), `${names.length - NAMED} MORE`] : names;
}

const isSort = (option: FilterOption) => option instanceof SortFilterOption;

const narrows = (option: FilterOption, model: FilterModel): boolean =>
  option.kind === 'dates' ? option.options.some(date => date.isSet) : !isSort(option) && !!model[option.modelKey];

/** Whether any filter is in effect. A sort order is none. */
export const isNarrowed = (options: FilterOption[], model: FilterModel): boolean => options.some(option => narrows(option, model));

/** Summarises a list's active filters and sort order in up to four short lines. `search` is undefined while no search is applied. */
export function appliedFilters(options: FilterOption[], model: FilterModel, search?: string, totalResults?: number | null): string[] {
  const lists = options.filter(option => option.kind === 'list');
  const names = (of: ListFilterOption[]) => of.flatMap(option => namesOf(option, model));
  const searching = search !== undefined;
  const dated = options.some(option => option.kind === 'dates' && narrows(option, model));

  const lines: string[] = [];
  if (searching || isNarrowed(options, model)) {
    const total = totalResults == null ? '' : `${totalResults} `;
    const chosen = names(lists.filter(option => !isSort(option))).join(', ');
    const subject = chosen + (searching ? `${chosen && ' AND '}${quoted(search)}` : '');
    lines.push(`SHOWING ${total}FILTERED RESULTS${subject && ' FOR'}`, subject, dated ? 'BY DATE RANGE' : '');
  }
  const sorts = names(lists.filter(isSort));
  if (sorts.length) lines.push(`SORTED BY ${sorts.join(', ')}`);
  return lines.filter(line => line);
}
