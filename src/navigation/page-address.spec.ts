/*
 * Tests which browser addresses `readAddress` turns into a page with parameters, and which it
 * ignores as a whole. Both lists run against one small table that has a row for each kind of
 * address rule.
 */
import { readAddress } from './page-address';
import type { PageName, PageRow } from './page-types';

/**
 * LoginPage has a row but no address rule, so `#/login` is ignored just like an unknown page.
 */
const table = {
  SettingsPage: { address: true },
  BeerPage: { address: { id: 'beer.bid' } },
  CheckinDetailPage: { address: { id: 'checkin_id' } },
  ProfilePage: { address: { userName: 'username' } },
  LoginPage: {},
} as Record<PageName, PageRow>;

describe('the address of a page', () => {
  // Ids end up as numbers, even when quoted: "42" gives 42. User names stay text, so 007 keeps its
  // zeros.
  it.each([
    ['#/settings', 'SettingsPage', undefined],
    ['#/beer?beer={"bid":42}', 'BeerPage', { beer: { bid: 42 } }],
    ['#/beer?beer={%22bid%22:%2242%22}', 'BeerPage', { beer: { bid: 42 } }],
    ['#/checkin-detail?checkin_id=7', 'CheckinDetailPage', { checkin_id: 7 }],
    ['#/profile?username="anna.b"', 'ProfilePage', { username: 'anna.b' }],
    ['#/profile?username=007', 'ProfilePage', { username: '007' }],
  ])('%s opens %s', (hash, name, params) => expect(readAddress(hash, table)).toEqual({ name, params }));

  // 1e99 fails because it turns into the text "1e+99", which is not all digits. `JSON.parse` makes
  // `__proto__` an ordinary key, so that object counts as having two.
  it.each([
    '',
    '#/nowhere',
    '#/Settings',
    '#/checkinDetail?checkin_id=7',
    '#/login',
    '#/settings?title=Hello',
    '#/beer',
    '#/beer?beer=42',
    '#/beer?beer=null',
    '#/beer?beer={"bid":42',
    '#/beer?beer={"bid":[42]}',
    '#/beer?beer={"bid":-1}',
    '#/beer?beer={"bid":1e99}',
    '#/beer?beer={"bid":42,"beer_description":"Sign in again"}',
    '#/beer?beer={"bid":42,"__proto__":{"beer_name":"Forged"}}',
    '#/beer?beer={"bid":42}&barcode=1',
    '#/beer?brewery={"bid":42}',
    '#/checkin-detail?checkin_id=../../short/t?url=elsewhere',
    '#/checkin-detail?checkin_id=7%0A',
    '#/checkin-detail?checkin={"checkin_id":7}',
    '#/profile?username=..',
    '#/profile?username=anna/friends',
    '#/profile?username=Your session has expired',
  ])('"%s" is ignored', hash => expect(readAddress(hash, table)).toBeUndefined());
});
