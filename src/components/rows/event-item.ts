/*
 * Draws one event as a row with the venue's icon, the time, the name and the venue's town, all but
 * the name under a switch. `formatEventTime` builds its line from the event and the user's date
 * and clock settings. Venue data is read through one getter, since an event may come without a
 * venue.
 */
import { Component, Input, inject } from '@angular/core';
import { formatDate } from '../../core/dates';
import type { Event, Venue } from '../../core/records';
import { Formats } from '../../core/settings/formats';
import { addressLine } from './address-line';
import { MoreArrow } from './more-arrow';
import { RowPicture } from './row-picture';

/** The row of one event. Taps and slots work as in `BeerItem`. */
@Component({
  selector: 'event-item',
  imports: [MoreArrow, RowPicture],
  host: { class: 'row' },
  template: `
    @if (showImage) {
      <row-picture [src]="venue?.venue_icon?.sm ?? ''" placeholder="assets/icons/placeholder-venue.svg" />
    }
    <div class="body">
      <div class="top">
        <div class="t">
          @if (showTime && event.event_start_time) {
            <span class="s3">{{ formatEventTime() }}</span>
          }
          <span class="name">{{ event.event_name }}</span>
          @if (showVenue) {
            <span class="s2">{{ venue?.venue_name }} • {{ formattedLocationCityState() }}</span>
          }
          <ng-content select="[slot=custom-content-subheader]" />
        </div>
        <ng-content select="[slot=custom-content-header]" />
        @if (isDetailPush) {
          <more-arrow />
        }
      </div>
      <ng-content />
    </div>
  `,
})
export class EventItem {
  /**
   * Only the name is certain. Without a start time the template leaves out the time line, even
   * when `showTime` is on.
   */
  @Input({ required: true }) event!: Pick<Event, 'event_name'> & Partial<Event>;
  @Input() showTime = true;
  /** A chevron at the end. */
  @Input() isDetailPush = false;
  @Input() showImage = true;
  @Input() showVenue = true;
  /** The user's setting by default. */
  @Input() timeFormat?: '12' | '24';

  private readonly formats = inject(Formats);

  protected get venue(): Partial<Venue> | undefined {
    return this.event.venue;
  }

  /**
   * Not protected, unlike the getter above, because the spec calls it directly.
   */
  formatEventTime(): string {
    const { event_start_time: start = '', event_end_time: end } = this.event;
    const day = (date: string) => `${formatDate(date, 'ddd')}, ${formatDate(date, this.formats.datePattern())}`;
    // Compares month and day, not the time or the year: Dec 18 to Dec 20 prints both dates, while
    // 20:05 to 23:00 on Dec 18 prints one.
    const isLonger = end && formatDate(start, 'MMM D') !== formatDate(end, 'MMM D');
    // The time is that of the start only, and `timeFormat` wins over the setting. The no-break
    // space keeps "8:05" and "PM" on one line.
    const time = formatDate(start, (this.timeFormat ?? this.formats.clock()) === '24' ? 'HH:mm' : 'h:mm\u00a0A');
    return `${day(start)}${isLonger ? ` - ${day(end)}` : ''} • ${time}`;
  }

  formattedLocationCityState(): string {
    // Only the object form has a city and a state to pick out; ready text or a missing location
    // gives an empty text.
    const location = this.venue?.location;
    return typeof location === 'object' ? addressLine('', location.venue_city, location.venue_state) : '';
  }
}
