import type { Id } from '../records';

/** Beers, breweries, venues and users, by the fields that name them in their records. */
export interface Counted {
  bid?: Id;
  brewery_id?: Id;
  venue_id?: Id;
  uid?: Id;
  /** The signed-in user. */
  relationship?: 'self';
  /** A photo has come to a check-in, which was counted before. */
  isPhoto?: true;
}

const changes: Counted[] = [];
const listeners = new Set<() => void>();

/** Call it when the server counts something anew, such as check-ins or friends: pages that show these statistics load them again. */
export function updateStatistics(...of: Counted[]): void {
  changes.push(...of);
  for (const listener of listeners) listener();
}

export function onStatistics(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Rises with each change. */
export const statisticsRevision = (): number => changes.length;

/** A check-in was made, changed or deleted. */
export const isCheckin = ({ bid }: Counted): boolean => bid !== undefined;

/** A list whose rows have such counts. */
interface CountingList {
  /** Whether the change is one of the counts in the rows. */
  counts?(change: Counted): boolean;
}

/** Whether a record with statistics, or a list with counts, was loaded before they changed. */
export function isOutdated(value: unknown, revision: number): boolean {
  const record = value as (Record<string, unknown> & CountingList) | undefined;
  if (!record?.['stats']) return !!record?.counts && changes.slice(revision).some(of => !of.isPhoto && record.counts!(of));
  return changes.slice(revision).some(of => Object.entries(of).some(([key, id]) => id !== undefined && record[key] === id));
}
