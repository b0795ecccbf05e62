import { groupBy } from '../collections';
import type { Checkin } from './types';

/** What a person's check-ins of one beer, venue, style and so on add up to. */
export interface Tally<K> {
  subject: K;
  count: number;
  firstAt: number;
  lastAt: number;
  /** Newest first, without the check-ins that have no rating. */
  ratings: number[];
}

/** Takes check-ins newest first, and answers the most recent subject first. Check-ins without a subject are left out. */
export const tally = <K>(checkins: Checkin[], subjectOf: (checkin: Checkin) => K | undefined): Tally<K>[] =>
  groupBy(checkins, subjectOf).map(([subject, group]) => ({
    subject,
    count: group.length,
    firstAt: group[group.length - 1].at,
    lastAt: group[0].at,
    ratings: group.map(one => one.rating).filter(Boolean),
  }));
