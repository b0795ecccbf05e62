import type { Day } from '../../src/core/records';

export const minute = 60_000;
export const hour = 60 * minute;
export const day = 24 * hour;

/** The calendar day of a time, `utcOffset` hours east of UTC. The default is this machine's zone. */
export const dayOf = (at: number, utcOffset = -new Date().getTimezoneOffset() / 60): Day =>
  new Date(at + utcOffset * hour).toISOString().slice(0, 10);
