/*
 * Lets the user choose how dates, distances and times are written, and passes each choice to a
 * shared `PhonePreferences` object. A page creates that object with `formatPreferences`, which
 * ties each field to its storage key, and hands it in as `prefs`. The rows read `prefs.values` and
 * send their changes through `change`, which either saves or only assigns.
 */
import { Component, Input } from '@angular/core';
import type { Unit } from '../../core/records';
import { PhonePreferences } from '../../core/settings/phone-preferences';
import { ChoiceRow } from './choice-row';
import { SwitchRow } from './switch-row';

/**
 * Distance and time can still be unset at run time: the template then shows "Miles" and "12
 * Hours", without storing them.
 */
type FormatValues = { dateFormat: string; distanceFormat: Unit; timeFormat: '12' | '24'; absoluteTime: boolean };

/** Call it in a field initializer. */
export const formatPreferences = () =>
  new PhonePreferences<FormatValues>(keys => ({
    dateFormat: keys.DATE_FORMAT_PREF,
    distanceFormat: keys.DISTANCE_PREF,
    timeFormat: keys.TIME_FORMAT_PREF,
    absoluteTime: keys.SHOW_ABSOLUTE_TIME,
  }));

/** The rows for how dates, distances and times are written. */
@Component({
  selector: 'format-rows',
  imports: [ChoiceRow, SwitchRow],
  template: `
    @let values = prefs.values;
    <button
      choice-row
      label="Date Format"
      [options]="dateFormatOptions"
      [value]="values.dateFormat"
      (valueChange)="change('dateFormat', $event)"
    ></button>
    <button
      choice-row
      label="Distance Format"
      [options]="distanceFormatOptions"
      [value]="values.distanceFormat ?? 'm'"
      (valueChange)="change('distanceFormat', $event)"
    ></button>
    <button
      choice-row
      label="Time Format"
      [options]="timeFormatOptions"
      [value]="values.timeFormat ?? '12'"
      (valueChange)="change('timeFormat', $event)"
    ></button>
    <switch-row [checked]="values.absoluteTime" (checkedChange)="change('absoluteTime', $event)">Absolute time in feed</switch-row>
  `,
})
export class FormatRows {
  @Input({ required: true }) prefs!: PhonePreferences<FormatValues>;
  /** False: a change is only shown, and the page stores it later. */
  @Input() savesAtOnce = true;

  /**
   * `value` is passed on and `text` is only displayed. The date row has no fallback, so a format
   * that is not listed here shows as "Select".
   */
  protected readonly dateFormatOptions = [
    { value: 'MMM D, YYYY', text: 'MM DD, YYYY' },
    { value: 'D MMM YYYY', text: 'DD MM YYYY' },
    { value: 'YYYY MMM D', text: 'YYYY MM DD' },
  ];
  /**
   * `as const` keeps the literal types, which the typed `change` needs; a date format is a plain
   * string and does without.
   */
  protected readonly distanceFormatOptions = [
    { value: 'm', text: 'Miles' },
    { value: 'km', text: 'Kilometers' },
  ] as const;
  protected readonly timeFormatOptions = [
    { value: '12', text: '12 Hours' },
    { value: '24', text: '24 Hours' },
  ] as const;

  /**
   * `F` ties the value to its field: `change('timeFormat', 'km')` does not compile.
   */
  protected change<F extends keyof FormatValues>(field: F, value: FormatValues[F]): void {
    if (this.savesAtOnce) this.prefs.save(field, value);
    else this.prefs.values[field] = value;
  }
}
