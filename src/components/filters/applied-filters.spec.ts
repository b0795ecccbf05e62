import { appliedFilters } from './applied-filters';
import { BooleanFilterOption, MultiDateFilterOption, breweryFilter, sortFilter, styleFilter } from './filter-options';

const range = (isSet: boolean) => {
  const named = ['startDate', 'endDate'].map(modelKey => ({ title: modelKey, modelKey }));
  const option = new MultiDateFilterOption({ title: 'Date', options: named });
  option.options.forEach(date => (date.isSet = isSet));
  return option;
};
const options = (dated = false) => [
  breweryFilter([{ brewery_id: 7, brewery_name: 'Vesper Row' }]),
  styleFilter([
    { type_id: 12, type_name: 'Kölsch' },
    { type_id: 13, type_name: 'Gose' },
  ]),
  range(dated),
  sortFilter([{ sort_name: 'Highest Rated', sort_key: 'highest_rated' }]),
  new BooleanFilterOption({ title: 'Beers in production', modelKey: 'inProduction' }),
];

describe('what the toolbar says about a list', () => {
  it.each([
    ['nothing applied', {}, undefined, null, []],
    ['values that count as not set', { breweryId: 0, styleId: '', sort: null, inProduction: false, q: 'ale' }, undefined, 3, []],
    ['filters', { breweryId: 7, styleId: '12' }, undefined, 0, ['SHOWING 0 FILTERED RESULTS FOR', '"VESPER ROW", "KÖLSCH"']],
    ['several styles, which have no name', { styleId: '12,13' }, undefined, null, ['SHOWING FILTERED RESULTS FOR']],
    ['a search', {}, 'pale', null, ['SHOWING FILTERED RESULTS FOR', '"PALE"']],
    ['a search and a filter', { breweryId: 7 }, 'pale', 2, ['SHOWING 2 FILTERED RESULTS FOR', '"VESPER ROW" AND "PALE"']],
    ['a switch', { inProduction: true }, undefined, null, ['SHOWING FILTERED RESULTS']],
    ['an order', { sort: 'highest_rated' }, undefined, 9, ['SORTED BY "HIGHEST RATED"']],
  ])('%s', (_, model, search, total, lines) => {
    expect(appliedFilters(options(), model, search, total)).toEqual(lines);
  });

  it('names a date range only when the page says that it is in effect', () => {
    const model = { startDate: '2026-01-01', endDate: '2026-02-01' };
    expect(appliedFilters(options(false), model)).toEqual([]);
    expect(appliedFilters(options(true), model)).toEqual(['SHOWING FILTERED RESULTS', 'BY DATE RANGE']);
  });
});
