import { SearchIndex } from './search-index';

describe('SearchIndex', () => {
  const names = ['Kölsch', 'a.b', 'axb', 'Stout (Milk)', 'Weißbier', 'Märzen'];
  const index = new SearchIndex(names, name => name);

  it.each([
    ['kolsch', ['Kölsch']],
    ['KÖL', ['Kölsch']],
    ['ölsch', ['Kölsch']],
    ['a.b', ['a.b']],
    ['(', ['Stout (Milk)']],
    ['r', ['Weißbier', 'Märzen']],
    ['', names],
    ['porter', []],
  ])('finds for "%s": %s', (term, found) => {
    expect(index.search(term)).toEqual(found);
  });
});
