import { upToDate } from './copies';

/** The records received so far, and how to load the next page. */
export class PagedList<T> implements Iterable<T> {
  loadingMore = false;
  /** Which records may stay after a change: a friend who was removed leaves the list of friends. */
  belongs?(item: T): boolean;

  constructor(
    public items: T[] = [],
    /** An API URL or a page number; null when the list is complete. */
    public nextPageUrl: string | number | null = null,
    private readonly fetchPage?: (page: string | number) => Promise<PagedList<T>>,
  ) {}

  get length(): number {
    return this.items.length;
  }

  get hasMorePages(): boolean {
    return !!this.fetchPage && this.nextPageUrl !== null && this.nextPageUrl !== '';
  }

  /** Appends the next page. While that request is pending, further calls send no other. */
  async loadMore(): Promise<void> {
    if (this.loadingMore || !this.hasMorePages) return;
    this.loadingMore = true;
    try {
      const page = await upToDate(async () => (await this.fetchPage!(this.nextPageUrl!)).keepOnly(this.belongs));
      this.items.push(...page.items);
      // An empty page ends the list even if it names a next one: following that could go on for ever.
      this.nextPageUrl = page.items.length ? page.nextPageUrl : null;
    } finally {
      this.loadingMore = false;
    }
  }

  /** The first matching record. Loads further pages until there is one. */
  async find(matches: (item: T) => boolean): Promise<T | undefined> {
    for (;;) {
      const found = this.items.find(matches);
      if (found || !this.hasMorePages) return found;
      await this.loadMore();
    }
  }

  [Symbol.iterator](): Iterator<T> {
    return this.items[Symbol.iterator]();
  }

  /** A list with the same records that pages independently. */
  copy(): PagedList<T> {
    return new PagedList([...this.items], this.nextPageUrl, this.fetchPage).keepOnly(this.belongs);
  }

  /** Sets `belongs`. The list stays as it is until one of its records changes. */
  keepOnly(belongs?: PagedList<T>['belongs']): this {
    this.belongs = belongs;
    return this;
  }

  /** Removes all matching records and returns them. */
  remove(matches: (item: T) => boolean): T[] {
    const removed = this.items.filter(matches);
    this.items.splice(0, this.items.length, ...this.items.filter(item => !matches(item)));
    return removed;
  }
}
