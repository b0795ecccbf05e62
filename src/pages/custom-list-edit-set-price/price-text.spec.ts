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
  expect([3, 2.5, '4.999', '0', null, '', 'x'].map(withCents)).toEqual(['3.00', '2.50', '5.00', '0.00', null, null, null]);
});
