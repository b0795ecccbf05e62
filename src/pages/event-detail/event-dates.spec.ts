/*
 * Runs `eventDates` on pairs of start and end times and compares the whole text, with an evening,
 * an empty end and a night past midnight among them.
 */
import type { Event } from '../../core/records';
import { eventDates } from './event-dates';

it.each([
  ['2019-10-12 19:00', '2019-10-12 22:00', 'Saturday, Oct 12, 2019 • 7:00 PM - 10:00 PM'],
  ['2019-10-12 19:00', '', 'Sat, Oct 12, 2019 • 7:00 PM'],
  ['2019-10-12 19:00', '2019-10-13 01:30', 'Saturday, Oct 12, 2019 - Sunday, Oct 13, 2019 • 7:00 PM - 1:30 AM'],
  ['2019-10-12 19:00', '2020-10-12 22:00', 'Saturday, Oct 12, 2019 • 7:00 PM - 10:00 PM'],
])('an event from %s to "%s" reads "%s"', (event_start_time, event_end_time, text) => {
  // The cast stands in for a full record, as `eventDates` reads just these two fields.
  expect(eventDates({ event_start_time, event_end_time } as Event, 'MMM D, YYYY')).toBe(text);
});
