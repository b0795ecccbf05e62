import { Pipe, PipeTransform, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { calendarDay, formatDate } from '../../core/dates';
import { SettingKey, SettingsService } from '../../core/settings/settings-service';

const DATE = 'MMM D, YYYY';
const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** "5 minutes ago"; undefined from a day on. A phone whose clock is late sees nothing in the future. */
export function timeAgo(date: Date, now = Date.now()): string | undefined {
  const age = Math.max(now - date.getTime(), SECOND);
  if (!(age < DAY)) return undefined;
  const [size, unit] = age < MINUTE ? [SECOND, 'second'] : age < HOUR ? [MINUTE, 'minute'] : [HOUR, 'hour'];
  const count = Math.floor(age / Number(size));
  return `${count} ${unit}${count === 1 ? '' : 's'} ago`;
}

/** How long ago something was, or its date: `comment.created_at | relativeTime: 'comment' | async`. */
@Pipe({ name: 'relativeTime' })
export class RelativeTimePipe implements PipeTransform {
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  async transform(date: string, context?: 'comment' | 'inbox'): Promise<string> {
    const { DATE_FORMAT_PREF, SHOW_ABSOLUTE_TIME, TIME_FORMAT_PREF } = this.settingsSvc;
    try {
      const [day, isAbsolute, clock] = await this.settingsSvc.localMulti(DATE_FORMAT_PREF, SHOW_ABSOLUTE_TIME, TIME_FORMAT_PREF);
      if (isAbsolute && !context) return formatDate(date, `${day} ${clock === '24' ? 'HH:mm' : 'h:mm a'}`);
      return timeAgo(new Date(date)) ?? formatDate(date, day);
    } catch (error) {
      this.qv.logError(error);
      return formatDate(date, DATE);
    }
  }
}

const aliases: Record<string, string> = { medium: 'MMM D, YYYY, HH:mm:ss', longDate: 'MMMM D, YYYY', mediumDate: DATE };

/**
 * A date as the user prefers to read it: `checkin.created_at | dateFormat | async`. With "h:mm a" it is the time on the user's clock,
 * with "singleDate" a whole day, which is the same day everywhere; any other format is an alias or a pattern.
 */
@Pipe({ name: 'dateFormat' })
export class DateFormatPipe implements PipeTransform {
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  async transform(value: string | null | undefined, format?: string): Promise<string> {
    if (!value) return '';
    const { DATE_FORMAT_PREF, TIME_FORMAT_PREF } = this.settingsSvc;
    if (!format) return formatDate(value, await this.preferred(DATE_FORMAT_PREF, DATE));
    if (format === 'singleDate') return formatDate(calendarDay(value), await this.preferred(DATE_FORMAT_PREF, DATE));
    if (format === 'h:mm a') return formatDate(value, (await this.preferred(TIME_FORMAT_PREF, '12')) === '24' ? 'HH:mm' : format);
    return formatDate(value, aliases[format] ?? format);
  }

  private async preferred<T>(setting: SettingKey<T>, otherwise: T): Promise<T> {
    try {
      return await this.settingsSvc.local(setting);
    } catch (error) {
      this.qv.logError(error);
      return otherwise;
    }
  }
}
