import { formatDate } from '../../core/dates';
import type { Event } from '../../core/records';

/** When an event begins and ends. Its times are always on the 12-hour clock. */
export function eventDates({ event_start_time: start, event_end_time: end }: Event, datePattern: string): string {
  const day = (time: string, weekday = 'dddd') => `${formatDate(time, weekday)}, ${formatDate(time, datePattern)}`;
  const clock = (time: string) => formatDate(time, 'h:mm A');
  if (!end) return `${day(start, 'ddd')} • ${clock(start)}`;
  const isOneDay = formatDate(start, 'MMM D') === formatDate(end, 'MMM D');
  return `${day(start)}${isOneDay ? '' : ` - ${day(end)}`} • ${clock(start)} - ${clock(end)}`;
}
