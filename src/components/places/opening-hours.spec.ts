/*
 * Checks the hours and festival helpers where weekday and calendar day depend on the phone's time
 * zone. One shared week feeds both the hours of today and the list of the week, so changing a day
 * in it can move expectations in both. Tests that depend on a zone stub TZ before they call a
 * helper, and the stub is dropped after each test so that no zone leaks into the next.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { OpeningDay } from '../../core/records';
import { festivalDatesText, hasStarted, parseHours, parseTodaysHours } from './opening-hours';

/**
 * Without periods, `hours` is an empty list, not undefined.
 */
const day = (day_name: string, is_open: boolean, ...periods: string[]): OpeningDay => ({
  day_name,
  is_open,
  hours: periods.map(period => period.split('-')).map(([start_time, end_time]) => ({ start_time, end_time })),
});

/**
 * Wednesday is left out on purpose of the "not named" case. Thursday has the all-day period twice:
 * today's hours name both "Open 24 Hours", while the week's list shortens only the first to "24H"
 * and prints the second as "12AM - 11PM".
 */
const week = [
  day('Monday', false),
  day('Tuesday', true),
  day('Thursday', true, '00:00:00-23:00:00', '00:00:00-23:00:00'),
  day('Friday', true, '11:00:00-02:00:00'),
  day('Saturday', true, '09:00:00-12:00:00', '17:30:00-00:00:00'),
  day('Sunday', true, '02:30:00-23:59:59'),
];

afterEach(() => vi.unstubAllEnvs());

describe('opening hours', () => {
  // The instants sit close to local midnight: 02:00Z is 23:30 on Friday in St John's (UTC-2:30 in
  // June), and 18:45Z is 00:15 on Saturday in Kolkata (UTC+5:30).
  it.each([
    ['before midnight', 'UTC', '2024-06-07T23:59Z', ['11AM - 2AM']],
    ['after midnight', 'UTC', '2024-06-08T00:01Z', ['9AM - 12PM', '5:30PM - 12AM']],
    ['west of UTC, still Friday', 'America/St_Johns', '2024-06-08T02:00Z', ['11AM - 2AM']],
    ['east of UTC, already Saturday', 'Asia/Kolkata', '2024-06-07T18:45Z', ['9AM - 12PM', '5:30PM - 12AM']],
    ['the day that has no 2:30', 'Europe/Berlin', '2024-03-31T12:00Z', ['2:30AM - 11:59PM']],
    ['all day', 'UTC', '2024-06-06T12:00Z', ['Open 24 Hours', 'Open 24 Hours']],
    ['open without periods', 'UTC', '2024-06-04T12:00Z', []],
    ['closed', 'UTC', '2024-06-03T12:00Z', 'closed'],
    ['not named', 'UTC', '2024-06-05T12:00Z', undefined],
  ])("are those of the phone's weekday: %s", (_, zone, now, expected) => {
    vi.stubEnv('TZ', zone);
    const today = parseTodaysHours(week, new Date(now));
    // Keeps three outcomes apart: "closed", a list that may be empty for an open day, and
    // undefined for a day that the week does not name.
    expect(today?.closedToday ? 'closed' : today?.todaysHours).toEqual(expected);
  });

  it('are listed for the week', () => {
    expect(parseHours(week).map(({ day_name, lines }) => [day_name, ...lines])).toEqual([
      ['Monday', 'Closed'],
      ['Thursday', '24H', '12AM - 11PM'],
      ['Friday', '11AM - 2AM'],
      ['Saturday', '9AM - 12PM', '5:30PM - 12AM'],
      ['Sunday', '2:30AM - 11:59PM'],
    ]);
  });
});

describe('a festival', () => {
  const dates = { start_date: '2024-06-08', end_date: '2024-06-09' };

  // Each pair straddles local midnight of June 8, which is 07:00Z in Los Angeles (UTC-7) and
  // 12:00Z on June 7 in Auckland (UTC+12).
  it.each([
    ['America/Los_Angeles', '2024-06-08T06:59Z', false],
    ['America/Los_Angeles', '2024-06-08T07:00Z', true],
    ['Pacific/Auckland', '2024-06-07T11:59Z', false],
    ['Pacific/Auckland', '2024-06-07T12:00Z', true],
  ])('keeps its calendar days in %s, where at %s its start is past: %s', (zone, now, expected) => {
    vi.stubEnv('TZ', zone);
    expect(hasStarted(dates, new Date(now))).toBe(expected);
    // Reading the date as UTC midnight would print Friday, Jun 7 in Los Angeles.
    expect(festivalDatesText(dates, 'MMM D, YYYY')).toBe('Saturday, Jun 8, 2024 - Sunday, Jun 9, 2024');
  });

  it('of one day names it once', () => {
    expect(festivalDatesText({ ...dates, end_date: dates.start_date }, 'D MMM YYYY')).toBe('Saturday, 8 Jun 2024');
  });
});
