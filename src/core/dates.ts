import dayjs from 'dayjs';

/** The moment in the phone's time zone. A date without a time is a calendar day and the same everywhere. */
export function formatDate(date: Date | string, pattern: string): string {
  const moment = dayjs(date);
  return moment.isValid() ? moment.format(pattern) : '';
}

/** A calendar day as the server reads it. */
export function dayText(date: Date | string): string {
  return formatDate(date, 'YYYY-MM-DD');
}

/** Server moments at midnight UTC stand for whole days: without time and zone they are read as such. */
export function calendarDay(date: string): string {
  return date.split(' 00:00:00 +0000')[0];
}

/** Hours east of UTC. */
export function utcOffset(date = new Date()): number {
  return -date.getTimezoneOffset() / 60;
}
