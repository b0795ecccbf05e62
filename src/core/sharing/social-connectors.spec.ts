/*
 * Checks the two functions that read the address at the end of web linking: which result it
 * carries, and whether it is the final page at all.
 */
import { connectResult, isResultPage } from './social-connectors';

// The result is found at any place in the query and ends before "&" or "#". An address without one
// counts as "error".
it.each([
  ['https://x/account/settings/social?result=success', 'success'],
  ['https://x/account/settings/social?a=1&result=dupe#top', 'dupe'],
  ['https://x/account/settings/social?result=success&b=2', 'success'],
  ['https://x/account/settings/social', 'error'],
])('%s ends with "%s"', (address, result) => expect(connectResult(address)).toBe(result));

// The path must belong to the service's own site: it does not count inside a query, behind a
// longer host name, after an "@" or within another site's path.
it.each([
  ['https://quorvel.example/account/settings/social?result=success', true],
  ['https://quorvel.example/account/settings/social/', true],
  ['https://quorvel.example/auth/twitter/?next=/account/settings/social', false],
  ['https://quorvel.example.evil.example/account/settings/social?result=success', false],
  ['https://quorvel.example@evil.example/account/settings/social?result=success', false],
  ['https://evil.example/https://quorvel.example/account/settings/social?result=success', false],
  ['', false],
])('%s ends the linking: %s', (address, isLast) => expect(isResultPage(address)).toBe(isLast));
