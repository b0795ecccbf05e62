/*
 * Runs readDeepLink on a table of links and compares each result with the expected target.
 */
import { readDeepLink } from './deep-link';

describe('readDeepLink', () => {
  // The type ends at the first slash, so beer/42/extra keeps "42/extra" as its id; an empty id
  // gives undefined.
  it.each([
    ['quorvel://beer/42', { pageType: 'beer', actionId: '42' }],
    ['quorvel://beer/42/extra', { pageType: 'beer', actionId: '42/extra' }],
    ['quorvel://scan/view', { pageType: 'scan', actionId: 'view' }],
    ['quorvel://?beer=42', { pageType: 'beer', actionId: '42' }],
    ['quorvel:///?beer=42', { pageType: 'beer', actionId: '42' }],
    ['quorvel://?beer=', undefined],
    ['quorvel://beer', undefined],
    ['QUORVEL://beer/42', undefined],
    ['', undefined],
  ])('%s', (url, target) => expect(readDeepLink(url)).toEqual(target));
});
