/** Finds records by any part of their name, whatever the letter case, with or without accents. */
export class SearchIndex<T> {
  private readonly entries: { item: T; names: string[] }[];

  constructor(items: T[], nameOf: (item: T) => string | number | undefined) {
    this.entries = items.map(item => ({ item, names: spellings(String(nameOf(item) ?? '')) }));
  }

  /** In the order of the index; everything for an empty term. */
  search(term: string): T[] {
    const wanted = term.toUpperCase();
    return this.entries.filter(entry => entry.names.some(name => name.includes(wanted))).map(entry => entry.item);
  }
}

function spellings(name: string): string[] {
  const folded = name.normalize('NFKD').replace(/[\u0300-\u036f]/g, '');
  return [name, folded].map(spelling => spelling.toUpperCase());
}
