import { dayText, formatDate } from '../../core/dates';
import type { Clock, FestivalDates, OpeningDay, OpeningPeriod } from '../../core/records';

/** "5PM" or "5:30PM". Not read as a date: on the day that the clocks go forward, some times do not exist. */
function timeText(time: Clock): string {
  const [hour, minutes = '00'] = time.split(':');
  return `${Number(hour) % 12 || 12}${minutes === '00' ? '' : `:${minutes}`}${Number(hour) % 24 < 12 ? 'AM' : 'PM'}`;
}

const periodText = ({ start_time, end_time }: OpeningPeriod): string => `${timeText(start_time)} - ${timeText(end_time)}`;

const isAllDay = ({ start_time, end_time }: OpeningPeriod): boolean => start_time === '00:00:00' && end_time === '23:00:00';

/** The hours of the phone's weekday; undefined when the venue names none for it. */
export function parseTodaysHours(days: OpeningDay[] = [], now = new Date()): { closedToday: boolean; todaysHours: string[] } | undefined {
  const today = days.find(day => day.day_name === formatDate(now, 'dddd'));
  if (!today) return undefined;
  const periods = today.is_open ? (today.hours ?? []) : [];
  return { closedToday: !today.is_open, todaysHours: periods.map(period => (isAllDay(period) ? 'Open 24 Hours' : periodText(period))) };
}

/** The week's hours. An open day without periods is left out. */
export function parseHours(days: OpeningDay[] = []): { day_name: string; lines: string[] }[] {
  return days.flatMap(({ day_name, is_open, hours }) => {
    if (!hours?.length) return is_open ? [] : { day_name, lines: ['Closed'] };
    return { day_name, lines: hours.map((period, index) => (index === 0 && isAllDay(period) ? '24H' : periodText(period))) };
  });
}

/** A festival starts at the phone's midnight before its first day. */
export const hasStarted = ({ start_date }: FestivalDates, now = new Date()): boolean => dayText(now) >= dayText(start_date);

/** "Saturday, Jun 8, 2024 - Sunday, Jun 9, 2024", or the one day. */
export function festivalDatesText({ start_date, end_date }: FestivalDates, datePattern: string): string {
  const days = end_date && end_date !== start_date ? [start_date, end_date] : [start_date];
  return days.map(day => formatDate(day, `dddd, ${datePattern}`)).join(' - ');
}
