/*
 * Checks the rules behind a beer's row without rendering it: when the beer counts as new, and
 * which of its servings are listed.
 */
import type { MenuContainer } from '../../core/records';
import { isItemNew, sortedContainers } from './menu-item';

const serving = (serving_type: string, value: string, created_at = ''): MenuContainer => ({
  serving_type,
  created_at,
  price: { value, currency_symbol: '£' },
});

describe('a beer on a menu', () => {
  // With 20:00 UTC as the present, the limit lies at 18:00 UTC. The case of 20:00 +0200 is exactly
  // that moment, and an age equal to the limit is no longer new.
  const now = Date.parse('2026-06-01T20:00:00Z');
  // By its type and price such a serving would be hidden, yet its date still counts.
  const at = (time: string) => serving('Other', 'N/A', `Mon, 01 Jun 2026 ${time}`);

  it.each([
    ['1 hour 59 minutes old', [at('18:01:00 +0000')], true],
    ['2 hours old, in another zone', [at('20:00:00 +0200')], false],
    ['new only in its second serving', [at('09:00:00 +0000'), at('19:59:00 +0000')], false],
    ['without a readable date', [serving('Pint', '5.00', 'lately')], false],
    ['without servings', [], false],
  ])('is new or not: %s', (_, containers, isNew) => expect(isItemNew({ containers }, now)).toBe(isNew));

  it('hides only servings that have neither a price nor a type', () => {
    const containers = [serving('Pint', '5.00'), serving('Other', 'N/A'), serving('Other', '2.00'), serving('Cask', 'N/A')];
    expect(sortedContainers({ containers })).toEqual([containers[0], containers[2], containers[3]]);
  });
});
