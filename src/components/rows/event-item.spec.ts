/*
 * Pins the date and time line of an event row on both clocks, with ends that are on the same day,
 * missing or later.
 */
import { TestBed } from '@angular/core/testing';
import { Formats } from '../../core/settings/formats';
import { EventItem } from './event-item';

// An end on the same evening, or an empty one, leaves the start day alone.
it.each([
  ['2026-12-18 20:05', '2026-12-18 23:00', '12', 'Fri, Dec 18, 2026 • 8:05\u00a0PM'],
  ['2026-12-18 20:05', '', '24', 'Fri, Dec 18, 2026 • 20:05'],
  ['2026-12-18 20:05', '2026-12-20 01:00', '24', 'Fri, Dec 18, 2026 - Sun, Dec 20, 2026 • 20:05'],
  ['2026-12-18 20:05', '2027-12-18 23:00', '24', 'Fri, Dec 18, 2026 • 20:05'],
])('an event from %s to "%s" reads well on the %s-hour clock', (event_start_time, event_end_time, clock, line) => {
  TestBed.configureTestingModule({ providers: [{ provide: Formats, useValue: { datePattern: () => 'MMM D, YYYY', clock: () => clock } }] });
  // Nothing is rendered: the class calls `inject` in a field, so it needs an injection context,
  // and its input is set by hand.
  const item = TestBed.runInInjectionContext(() => new EventItem());
  item.event = { event_name: 'Tap Takeover', event_start_time, event_end_time };
  expect(item.formatEventTime()).toBe(line);
});
