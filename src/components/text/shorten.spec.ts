/*
 * Checks that a cut at four UTF-16 units leaves whole characters only.
 */
import { shorten } from './shorten';

describe('shorten', () => {
  it.each([
    ['abcd', 'abcd'],
    ['abcde', 'abcd'],
    ['ab🍺c', 'ab🍺'],
    ['abc🍺', 'abc'],
    ['ab🇧🇪', 'ab'],
    ['a👩‍🌾', 'a'],
  ])('cuts %s to %s', (text, start) => expect(shorten(text, 4)).toBe(start));
});
