import type { Checkin } from '../records';
import type { CheckinPagedList } from './list-requests';
import { PagedList } from './paged-list';

/**
 * Brings a new first page to where the list before it was loaded, while that is wanted. Older check-ins don't change, so they are taken from
 * there.
 */
export async function resume<T>(newest: PagedList<T>, held: PagedList<T>, isWanted: () => boolean): Promise<void> {
  for (;;) {
    if (isFeed(newest) && isFeed(held)) continueWith(newest, held);
    if (newest.length >= held.length || !newest.hasMorePages || !isWanted()) return;
    await newest.loadMore();
  }
}

const isFeed = (list: PagedList<unknown>): list is CheckinPagedList => !!list.length && 'checkin_comment' in (list.items[0] as object);

/** Appends the older pages that are already loaded to a new first page, if the two overlap. */
export function continueWith(newest: CheckinPagedList, held = new PagedList<Checkin>()): void {
  const overlap = held.items.findIndex(({ checkin_id }) => checkin_id === newest.items.at(-1)?.checkin_id);
  // A match on the first item proves no overlap: the user's own check-in is put on top even when others are missing below it.
  const older = overlap > 0 ? held.items.slice(overlap + 1) : [];
  if (!older.length) return;
  newest.items.push(...older);
  newest.nextPageUrl = held.nextPageUrl;
}
