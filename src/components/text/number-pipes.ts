/*
 * Turns counts, strengths and bitterness into display text. Both pipes parse their input first, so
 * numeric strings work like numbers.
 */
import { Pipe, PipeTransform } from '@angular/core';

export type NumberPattern = '0,0' | '0,0a' | '0.0' | '0k';

/**
 * Ascending, because the first step that fits is taken.
 */
const steps = [
  { size: 1e3, sign: 'k' },
  { size: 1e6, sign: 'm' },
  { size: 1e9, sign: 'b' },
  { size: 1e12, sign: 't' },
];

const grouped = (value: number) => Math.round(value).toLocaleString('en-US');

function abbreviated(value: number): string {
  // Compares the rounded value: 999,999 / 1,000 rounds to 1000, so "k" is passed over and the
  // result is "1m", not "1,000k". Beyond the last step the number just grows: "1,000t".
  const step = steps.find(({ size }) => Math.round(value / size) < 1000) ?? steps[3];
  return value < 1000 ? grouped(value) : grouped(value / step.size) + step.sign;
}

/** Formats a count. "0k" writes it out up to 9,999 and abbreviates larger ones. */
@Pipe({ name: 'numberFormat' })
export class NumberFormatPipe implements PipeTransform {
  transform(value: number | string | null | undefined, pattern: NumberPattern = '0,0'): string {
    // Null, undefined and text without a number give NaN, which becomes 0.
    const number = parseFloat(String(value)) || 0;
    if (pattern === '0.0') return number.toFixed(1);
    return pattern === '0,0a' || (pattern === '0k' && number > 9999) ? abbreviated(number) : grouped(number);
  }
}

/** A beer's strength or bitterness; 0 means that it is not known. */
@Pipe({ name: 'abvIbu' })
export class AbvIbuPipe implements PipeTransform {
  transform(value: number | string | null | undefined, kind: 'abv' | 'ibu'): string {
    if (!parseFloat(String(value))) return 'N/A';
    return kind === 'abv' ? `${value}%` : `${value}`;
  }
}
