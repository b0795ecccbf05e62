/*
 * Checks both ways of reading a price: centsFirst, which fills an amount in digit by digit, and
 * withCents, which reads a complete text with its separators and currency sign.
 */
import { centsFirst, withCents } from './price-text';

it('fills a price in from its cents', () => {
  // Feeds each result back in with the next key, as the field does: "1" gives "0.01", and "0.012"
  // then gives "0.12".
  const typed = (keys: string, start = '') => [...keys].reduce((text, key) => centsFirst(text + key), start);
  expect(['1', '12', '125', '1250'].map(keys => typed(keys))).toEqual(['0.01', '0.12', '1.25', '12.50']);
  expect(typed('1', '5')).toBe('0.51');
  // What is left of "12.50" when its last digit is deleted.
  expect(centsFirst('12.5')).toBe('1.25');
  expect(centsFirst('0.0')).toBe('0.00');
  expect(centsFirst('')).toBe('');
  expect(centsFirst('**#')).toBe('');
});

it('fills a price in from Arabic digits too', () => {
  expect(centsFirst('1.25٠')).toBe('12.50');
});

it.each([
  ['.', ['3', '2.5', '4.999', '.5', '0', '-5', '12.'], ['3.00', '2.50', '5.00', '0.50', '0.00', '-5.00', '12.00']],
  [
    '.',
    ['12,5', '1,250', '1,250.50', '1.250,50', '1 250,50', "1'250.50"],
    ['12.50', '1250.00', '1250.50', '1250.50', '1250.50', '1250.50'],
  ],
  [
    '.',
    ['1,25,000', '1.250.000', '€12.50', '12,50 €', '12,-', '١٢٫٥٠', '۱٬۲۵۰'],
    ['125000.00', '1250000.00', '12.50', '12.50', '12.00', '12.50', '1250.00'],
  ],
  [',', ['45.000', '4,999', '12.50'], ['45000.00', '5.00', '12.50']],
  ['.', [null, '', ' ', '.', 'x', '2 for 5', '45k', '5-6', '1,,5'], Array(9).fill(null)],
])('reads a price as people write it where the decimal separator is "%s": %j', (point, texts, prices) => {
  // The separator is passed in, so the results do not depend on the language of the machine.
  expect(texts.map(text => withCents(text, point))).toEqual(prices);
});
