/*
 * Checks the text pipes against fixed inputs and the texts expected for them. Pipes that depend on
 * settings are built in an injection context, and the same instance is asked again after a setting
 * changes, so these tests also cover that no old text is kept. Pipes without dependencies are
 * simply constructed.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { Session } from '../../core/api/session';
import { Formats } from '../../core/settings/formats';
import { SettingsService } from '../../core/settings/settings-service';
import { PAGE_TABLE } from '../../navigation/page-types';
import { MentionHighlightPipe } from '../writing/mention-highlight-pipe';
import { DateFormatPipe, RelativeTimePipe, timeAgo } from './date-pipes';
import { DistancePipe } from './distance-pipe';
import { AbvIbuPipe, NumberFormatPipe } from './number-pipes';
import { PluralizePipe } from './text-pipes';

/**
 * The pipes call inject() in their field initializers, which throws outside an injection context.
 */
const pipe = <T>(type: new () => T): T => TestBed.runInInjectionContext(() => new type());

describe('pipes', () => {
  let settingsSvc: SettingsService;

  beforeEach(() => {
    // Cleared before the settings service is created, so that nothing stored by an earlier test
    // can reach it.
    localStorage.clear();
    TestBed.configureTestingModule({ providers: [provideIonicAngular(), { provide: PAGE_TABLE, useValue: {} }] });
    settingsSvc = TestBed.inject(SettingsService);
  });

  it('tells how long ago something was', () => {
    const now = Date.UTC(2026, 11, 20, 12);
    // Ages in seconds; a negative one lies in the future. Units are rounded down, so 30.9 gives 30
    // seconds, and 24 hours exactly is the first age without a text.
    const cases: [number, string | undefined][] = [
      [-90, '1 second ago'],
      [0, '1 second ago'],
      [30.9, '30 seconds ago'],
      [90, '1 minute ago'],
      [59 * 60 + 59, '59 minutes ago'],
      [3600, '1 hour ago'],
      [24 * 3600 - 1, '23 hours ago'],
      [24 * 3600, undefined],
    ];
    for (const [seconds, text] of cases) expect(timeAgo(new Date(now - seconds * 1000), now)).toBe(text);
  });

  it('shows dates and times as the user prefers', async () => {
    const time = pipe(RelativeTimePipe);
    const date = pipe(DateFormatPipe);
    const evening = 'Sat, 13 Jan 2018 21:30:00';
    // Midnight in UTC is still the evening of the 12th in time zones west of it, yet "singleDate"
    // has to show the 13th.
    const day = 'Sat, 13 Jan 2018 00:00:00 +0000';

    // Older than a day, so the relative text gives way to the date.
    expect(time.transform(evening)).toBe('Jan 13, 2018');
    expect(date.transform(evening, 'h:mm a')).toBe('9:30 pm');
    await settingsSvc.local(settingsSvc.DATE_FORMAT_PREF, 'D MMM YYYY');
    await settingsSvc.local(settingsSvc.TIME_FORMAT_PREF, '24');
    await settingsSvc.local(settingsSvc.SHOW_ABSOLUTE_TIME, true);
    expect(time.transform(evening)).toBe('13 Jan 2018 21:30');
    // The context wins over the absolute time just switched on. toUTCString drops the
    // milliseconds, and ages below one second count as one.
    expect(time.transform(new Date().toUTCString(), 'comment')).toBe('1 second ago');
    expect(date.transform(evening)).toBe('13 Jan 2018');
    expect(date.transform(evening, 'h:mm a')).toBe('21:30');
    // A named format has its own pattern, so the user's date order does not apply to it.
    expect(date.transform(evening, 'medium')).toBe('Jan 13, 2018, 21:30:00');
    expect(date.transform(day, 'singleDate')).toBe('13 Jan 2018');
    expect(date.transform('', 'singleDate')).toBe('');
  });

  it('writes distances in the unit of the user', async () => {
    const distance = pipe(DistancePipe);
    // Zero is handled before the style, so even "abbr" spells out the unit here.
    expect(distance.transform(0, 'abbr')).toBe('< 1 mile');
    expect(distance.transform('2.5', 'abbr')).toBe('2.5 mi');
    await settingsSvc.local(settingsSvc.DISTANCE_PREF, 'km');
    expect(distance.transform(1)).toBe('1 kilometer');
    // Only exactly 1 is singular; fractions below it take the plural.
    expect(distance.transform(0.5)).toBe('0.5 kilometers');
  });

  it('starts from the stored settings, and returns to the defaults after a reset or a sign-out', async () => {
    await settingsSvc.local(settingsSvc.DISTANCE_PREF, 'km');
    const distance = pipe(DistancePipe);
    await TestBed.inject(Formats).ready;
    // Kept as functions, so that each reset runs only after the stored unit has been seen to
    // apply.
    for (const forget of [() => settingsSvc.clearCache(), () => TestBed.inject(Session).clear()]) {
      expect(distance.transform(2)).toBe('2 kilometers');
      await forget();
      expect(distance.transform(2)).toBe('2 miles');
      // Puts kilometers back, or the second way of forgetting would start from the default and
      // prove nothing.
      await settingsSvc.local(settingsSvc.DISTANCE_PREF, 'km');
    }
  });

  it('shortens large counts', () => {
    // 9,999 is the last count that "0k" writes out. 999,999 must move up to "1m" instead of
    // reading "1,000k", and an undefined pattern falls back to "0,0".
    const cases: [number | string | undefined, '0k' | '0,0' | '0,0a' | '0.0' | undefined, string][] = [
      [0, '0k', '0'],
      [9999, '0k', '9,999'],
      ['12345', '0k', '12k'],
      [999_999, '0k', '1m'],
      [2_600_000, '0,0a', '3m'],
      [3, '0.0', '3.0'],
      [1234.5, undefined, '1,235'],
      [undefined, '0k', '0'],
    ];
    for (const [value, pattern, text] of cases) expect(new NumberFormatPipe().transform(value, pattern)).toBe(text);
  });

  it('knows no strength and no bitterness of 0', () => {
    // A non-empty string is truthy, so "0.0" is recognized as unknown only once it is parsed.
    expect(new AbvIbuPipe().transform('0.0', 'abv')).toBe('N/A');
    expect(new AbvIbuPipe().transform(5.5, 'abv')).toBe('5.5%');
    expect(new AbvIbuPipe().transform(40, 'ibu')).toBe('40');
  });

  it('finds the plurals of the words that pages use', () => {
    const words = { other: 'others', Friend: 'Friends', List: 'Lists', rating: 'ratings', person: 'people', comment: 'comments' };
    for (const [one, many] of Object.entries(words)) {
      expect(new PluralizePipe().transform(one, 1)).toBe(one);
      expect(new PluralizePipe().transform(one, 0)).toBe(many);
    }
    // Relies on the irregular pair that text-pipes.ts registers when it is imported.
    expect(new PluralizePipe().transform('have', 1)).toBe('has');
    expect(new PluralizePipe().transform('have', 3)).toBe('have');
  });

  it('marks mentions where they stand and escapes everything that people wrote', () => {
    // Both indices are inclusive: [0, 2] covers the three letters of "Joe". The quote in the
    // username shows whether the title attribute is escaped.
    const highlight = (comment: string, indices: [number, number][], link?: boolean) =>
      new MentionHighlightPipe().transform({ comment, entities: indices.map(at => ({ id: 1, username: 'a"b', indices: at })) }, link);

    // The mentions are passed last one first, but have to be marked in text order.
    expect(highlight('Joe & Joe <b>', [[6, 8], [0, 2]])).toBe('<strong>Joe</strong> &amp; <strong>Joe</strong> &lt;b&gt;'); // prettier-ignore
    expect(highlight('Hi Joe', [[3, 5]], true)).toBe('Hi <span rel="deep-link-user"><strong title="a&quot;b">Joe</strong></span>');
    // The second range overlaps the first and runs past the end of the six-character text; it must
    // leave no trace.
    expect(highlight('Hi Joe', [[3, 5], [4, 9]])).toBe('Hi <strong>Joe</strong>'); // prettier-ignore
  });

  it('marks up again when the record has changed in place', () => {
    const marks = new MentionHighlightPipe();
    // The same object is passed twice, so a result remembered by reference alone would still read
    // "Fine".
    const record = { comment: 'Fine', entities: [] };
    expect(marks.transform(record)).toBe('Fine');
    record.comment = 'Finer';
    expect(marks.transform(record)).toBe('Finer');
  });
});
