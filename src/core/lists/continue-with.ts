import type { Checkin } from '../records';
import type { CheckinPagedList } from './list-requests';
import { PagedList } from './paged-list';

/** Brings a new first page to where the list before it was loaded. Older check-ins don't change, so they are taken from there. */
export async function resume<T>(newest: PagedList<T>, held: PagedList<T>): Promise<PagedList<T>> {
  if (isFeed(newest) && isFeed(held))
    while (!continueWith(newest, held) && newest.length < held.length && newest.hasMorePages) await newest.loadMore();
  return newest.growTo(held);
}

const isFeed = (list: PagedList<unknown>): list is CheckinPagedList => !!list.length && 'checkin_comment' in (list.items[0] as object);

/** Appends the older pages that are already loaded to a new first page, if the two overlap. Returns whether they do. */
export function continueWith(newest: CheckinPagedList, held = new PagedList<Checkin>()): boolean {
  const overlap = held.items.findIndex(({ checkin_id }) => checkin_id === newest.items.at(-1)?.checkin_id);
  // A match on the first item proves no overlap: the user's own check-in is put on top even when others are missing below it.
  if (overlap <= 0) return false;
  const older = held.items.slice(overlap + 1);
  if (older.length) {
    newest.items.push(...older);
    newest.nextPageUrl = held.nextPageUrl;
  }
  return true;
}
