import type { OnFailure } from '../../core/api/failures';
import { type Loader, loader } from '../../core/lists/loader';
import type { PagedList } from '../../core/lists/paged-list';
import type { Event } from '../../core/records';

export const EVENTS_FAILURE = 'Could not load events';

/** The current and the past events of a venue or a user. Each list is loaded when it is first shown. Create it in a field initializer. */
export class EventLists {
  readonly segments = [
    { value: 'upcoming', text: 'Current' },
    { value: 'past', text: 'Past' },
  ] as const;
  segment: 'upcoming' | 'past' = 'upcoming';

  private readonly lists: Record<EventLists['segment'], Loader<PagedList<Event>>>;

  constructor(request: (type?: 'past') => Promise<PagedList<Event>>, failure: OnFailure = EVENTS_FAILURE) {
    this.lists = { upcoming: loader(() => request(), failure), past: loader(() => request('past'), failure) };
  }

  get shown(): Loader<PagedList<Event>> {
    return this.lists[this.segment];
  }

  /** Loads the shown list again. */
  readonly reload = (): Promise<boolean> => this.shown.load();

  /** Loads the shown list unless that has been done. */
  loadOnce(): void {
    if (!this.shown.hasLoaded && !this.shown.loading) void this.reload();
  }
}
