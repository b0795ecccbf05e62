import dayjs from 'dayjs';

/** Formats a date in the phone's time zone. A date without a time is a calendar day and is not converted. */
export function formatDate(date: Date | string, pattern: string): string {
  const parsed = dayjs(date);
  return parsed.isValid() ? parsed.format(pattern) : '';
}

/** A calendar day in the server's short format. */
export function dayText(date: Date | string): string {
  return formatDate(typeof date === 'string' ? calendarDay(date) : date, 'YYYY-MM-DD');
}

/** The server sends calendar days as midnight UTC. Dropping time and zone keeps the day the same in every time zone. */
export function calendarDay(date: string): string {
  return date.split(' 00:00:00 +0000')[0];
}

/** The calendar day that a moment has in UTC, whatever the phone's time zone. Empty for an unreadable date. */
export function utcDay(date: string): string {
  const moment = dayjs(date);
  return moment.isValid() ? moment.toISOString().slice(0, 10) : '';
}

/** Hours east of UTC. */
export function utcOffset(date = new Date()): number {
  return -date.getTimezoneOffset() / 60;
}
