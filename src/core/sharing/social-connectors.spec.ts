import { connectResult } from './social-connectors';

it.each([
  ['https://x/account/settings/social?result=success', 'success'],
  ['https://x/account/settings/social?a=1&result=dupe#top', 'dupe'],
  ['https://x/account/settings/social?result=success&b=2', 'success'],
  ['https://x/account/settings/social', 'error'],
])('%s ends with "%s"', (address, result) => expect(connectResult(address)).toBe(result));
