/*
 * Pins down the exact text that fields, queries and ids turn into within a URL.
 */
import { apiPath, encodeFields, withQuery } from './paths';

// An empty list writes no field at all. The cut emoji is a lone surrogate, which
// encodeURIComponent would throw on; it becomes U+FFFD, in UTF-8 the bytes EF BF BD.
it.each([
  [{ a: null, b: false, c: [1, 2], d: '', e: undefined, f: 0 }, 'b=false&c[]=1&c[]=2&d=&f=0'],
  [{ text: "Bière & 'co' (50% off!)+*~_-." }, 'text=Bi%C3%A8re%20%26%20%27co%27%20%2850%25%20off%21%29%2B%2A~_-.'],
  [{ list: [], cut: '🍺'.slice(0, 1) }, 'cut=%EF%BF%BD'],
])('writes %j as form text', (fields, text) => expect(encodeFields(fields)).toBe(text));

it('adds fields to an address with and without a query', () => {
  expect(withQuery('/a', { b: 1 })).toBe('/a?b=1');
  expect(withQuery('/a?b=1', { c: 2 })).toBe('/a?b=1&c=2');
  expect(withQuery('/a', { b: undefined })).toBe('/a');
});

it('keeps an id within one segment of a path', () => {
  expect(apiPath('/beer/info', 42)).toBe('/beer/info/42');
  expect(apiPath('/user/info', undefined)).toBe('/user/info');
  expect(apiPath('/beer/info', '1/../../friend/accept/7?x#y')).toBe('/beer/info/1%2F..%2F..%2Ffriend%2Faccept%2F7%3Fx%23y');
  // Escaping cannot help here, as dots stay unescaped, so these ids are rejected.
  for (const step of ['.', '..']) expect(() => apiPath('/friend/request', step)).toThrow();
});
