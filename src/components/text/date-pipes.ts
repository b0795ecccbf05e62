import { Pipe, PipeTransform, Signal, computed, inject } from '@angular/core';
import { calendarDay, formatDate } from '../../core/dates';
import { Formats } from '../../core/settings/formats';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** "5 minutes ago"; undefined from 24 hours on. A future date (the phone's clock may be behind) reads as "1 second ago". */
export function timeAgo(date: Date, now = Date.now()): string | undefined {
  const age = Math.max(now - date.getTime(), SECOND);
  if (!(age < DAY)) return undefined;
  const [size, unit] = age < MINUTE ? [SECOND, 'second'] : age < HOUR ? [MINUTE, 'minute'] : [HOUR, 'hour'];
  const count = Math.floor(age / Number(size));
  return `${count} ${unit}${count === 1 ? '' : 's'} ago`;
}

/** An impure pipe runs on every change detection; this formats again only when an argument or a signal has changed. */
function memoized<A, B>(format: (value: A, option: B) => string): (value: A, option: B) => string {
  let last: { value: A; option: B; text: Signal<string> } | undefined;
  return (value, option) => {
    if (!last || last.value !== value || last.option !== option) last = { value, option, text: computed(() => format(value, option)) };
    return last.text();
  };
}

const timePattern = (formats: Formats) => (formats.clock() === '24' ? 'HH:mm' : 'h:mm a');

/** How long ago something was, or its date: `comment.created_at | relativeTime: 'comment'`. A context overrides "absolute time". */
@Pipe({ name: 'relativeTime', pure: false })
export class RelativeTimePipe implements PipeTransform {
  private readonly formats = inject(Formats);
  private readonly format = memoized((date: string, context?: string) => {
    const { absoluteTime, datePattern, minute } = this.formats;
    if (absoluteTime() && !context) return formatDate(date, `${datePattern()} ${timePattern(this.formats)}`);
    minute(); // only a trigger: its value is up to a minute old, too coarse for "20 seconds ago"
    return timeAgo(new Date(date)) ?? formatDate(date, datePattern());
  });

  transform(date: string, context?: 'comment' | 'inbox'): string {
    return this.format(date, context);
  }
}

const aliases: Record<string, string> = { medium: 'MMM D, YYYY, HH:mm:ss', longDate: 'MMMM D, YYYY', mediumDate: 'MMM D, YYYY' };

/**
 * A date in the user's format: `checkin.created_at | dateFormat`. "h:mm a" gives the time on the user's 12- or 24-hour clock,
 * "singleDate" a calendar day without time zone conversion; any other format is an alias or a pattern.
 */
@Pipe({ name: 'dateFormat', pure: false })
export class DateFormatPipe implements PipeTransform {
  private readonly formats = inject(Formats);
  private readonly format = memoized((value: string, format?: string) => {
    if (!format) return formatDate(value, this.formats.datePattern());
    if (format === 'singleDate') return formatDate(calendarDay(value), this.formats.datePattern());
    return formatDate(value, format === 'h:mm a' ? timePattern(this.formats) : (aliases[format] ?? format));
  });

  transform(value: string | null | undefined, format?: string): string {
    return value ? this.format(value, format) : '';
  }
}
