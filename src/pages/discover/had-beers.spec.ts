/*
 * Checks that decode returns the same three ids from a plain list, from Base64 of their
 * comma-separated text and from a Hashids string.
 */
import { decode } from './had-beers';

it.each([
  ['the list itself', [4, 8150, 1], [4, 8150, 1]],
  ['Base64', { base64: true as const, data: btoa('4,8150,1') }, [4, 8150, 1]],
  ['Base64 of nothing', { base64: true as const, data: '' }, []],
  ['Hashids', { hash: true as const, data: '3YcP7Xua' }, [4, 8150, 1]],
])('reads the had beers from %s', async (_, reply, ids) => {
  expect(await decode(reply, 17)).toEqual(ids);
});
