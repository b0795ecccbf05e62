import { appliedFilters } from './applied-filters';
import { BooleanFilterOption, MultiDateFilterOption, breweryFilter, sortFilter, styleFilter } from './filter-options';

/** With the dates that are in effect. */
const range = (...set: string[]) => {
  const named = ['startDate', 'endDate'].map(modelKey => ({ title: modelKey, modelKey }));
  const option = new MultiDateFilterOption({ title: 'Date', options: named });
  option.options.forEach(date => (date.isSet = set.includes(date.modelKey)));
  return option;
};
const options = (...dates: string[]) => [
  breweryFilter([{ brewery_id: 7, brewery_name: 'Vesper Row' }]),
  styleFilter([
    { type_id: 12, type_name: 'Kölsch' },
    { type_id: 13, type_name: 'Gose' },
    ...['Bock', 'Lambic', 'Porter'].map((type_name, index) => ({ type_id: 14 + index, type_name })),
  ]),
  range(...dates),
  sortFilter([{ sort_name: 'Highest Rated', sort_key: 'highest_rated' }]),
  new BooleanFilterOption({ title: 'Beers in production', modelKey: 'inProduction' }),
];

describe('what the toolbar says about a list', () => {
  it.each([
    ['nothing applied', {}, undefined, null, []],
    ['values that count as not set', { breweryId: 0, styleId: '', sort: null, inProduction: false, q: 'ale' }, undefined, 3, []],
    ['filters', { breweryId: 7, styleId: '12' }, undefined, 0, ['SHOWING 0 FILTERED RESULTS FOR', '"VESPER ROW", "KÖLSCH"']],
    ['several styles', { styleId: '12,13' }, 'pale', null, ['SHOWING FILTERED RESULTS FOR', '"KÖLSCH", "GOSE" AND "PALE"']],
    ['many styles', { styleId: '12,13,14,15,16' }, undefined, 9, ['SHOWING 9 FILTERED RESULTS FOR', '"KÖLSCH", "GOSE", "BOCK", 2 MORE']],
    ['a filter without a name', { styleId: 99 }, undefined, 0, ['SHOWING 0 FILTERED RESULTS']],
    ['a search', {}, 'pale', null, ['SHOWING FILTERED RESULTS FOR', '"PALE"']],
    ['a search and a filter', { breweryId: 7 }, 'pale', 2, ['SHOWING 2 FILTERED RESULTS FOR', '"VESPER ROW" AND "PALE"']],
    ['a switch', { inProduction: true }, undefined, null, ['SHOWING FILTERED RESULTS']],
    ['an order', { sort: 'highest_rated' }, undefined, 9, ['SORTED BY "HIGHEST RATED"']],
  ])('%s', (_, model, search, total, lines) => {
    expect(appliedFilters(options(), model, search, total)).toEqual(lines);
  });

  it('names a date range when the page says that one of its dates is in effect', () => {
    expect(appliedFilters(options(), { startDate: '2026-01-01' })).toEqual([]);
    expect(appliedFilters(options('endDate'), {})).toEqual(['SHOWING FILTERED RESULTS', 'BY DATE RANGE']);
  });
});
