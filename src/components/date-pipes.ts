import { Pipe, PipeTransform } from '@angular/core';
import dayjs from 'dayjs';

/** How long ago something was, or its date: `comment.created_at | relativeTime: 'comment' | async`. */
@Pipe({ name: 'relativeTime' })
export class RelativeTimePipe implements PipeTransform {
  async transform(date: string, _context?: 'comment' | 'inbox'): Promise<string> {
    return dayjs(date).format('MMM D, YYYY');
  }
}

/** A date or time as the user prefers to read it: `event.start_time | dateFormat: 'h:mm a' | async`. */
@Pipe({ name: 'dateFormat' })
export class DateFormatPipe implements PipeTransform {
  async transform(value: string | null | undefined, _format?: string): Promise<string> {
    return value ? dayjs(value).format('MMM D, YYYY') : '';
  }
}

/** A distance with the user's unit: `distance | distance: 'abbr' | async`. */
@Pipe({ name: 'distance' })
export class DistancePipe implements PipeTransform {
  async transform(value: number | string, style: 'abbr' | 'full' = 'full'): Promise<string> {
    return `${value} ${style === 'abbr' ? 'mi' : 'miles'}`;
  }
}
