import { centsFirst, withCents } from './price-text';

it('fills a price in from its cents', () => {
  const typed = (keys: string, start = '') => [...keys].reduce((text, key) => centsFirst(text + key), start);
  expect(['1', '12', '125', '1250'].map(keys => typed(keys))).toEqual(['0.01', '0.12', '1.25', '12.50']);
  expect(typed('1', '5')).toBe('0.51');
  expect(centsFirst('12.5')).toBe('1.25');
  expect(centsFirst('0.0')).toBe('0.00');
  expect(centsFirst('')).toBe('');
  expect(centsFirst('**#')).toBe('');
});

it('writes a price with two decimals, and none for what is no number', () => {
  const prices = { '3': '3.00', '2.5': '2.50', '4.999': '5.00', '0': '0.00', '12,5': '12.50', '1,250': '1250.00', '1,250.50': '1250.50' };
  expect(Object.keys(prices).map(withCents)).toEqual(Object.values(prices));
  expect([null, '', 'x'].map(withCents)).toEqual([null, null, null]);
});
