import { nextOffset } from './list-requests';

describe('nextOffset', () => {
  const rule = { pageSize: 25, drop: ['styles'] };
  it.each([
    ['/user/beers?q=ipa&styles=true', 25, rule, '/user/beers?q=ipa&offset=25'],
    ['/user/beers?q=ipa&styles=true', 24, rule, null],
    ['/checkin/viewtoasts/5', 10, undefined, '/checkin/viewtoasts/5?offset=10'],
    ['/checkin/viewtoasts/5?offset=10', 0, undefined, null],
    ['/user/events?timezone=-5&offset=25&type=past', 30, rule, '/user/events?timezone=-5&offset=55&type=past'],
  ])('of %s after %i records', (url, received, pageRule, next) => expect(nextOffset(url, received, pageRule)).toBe(next));
});
