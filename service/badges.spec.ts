/*
 * Tests badges through the API as the app uses it: sign in, post check-ins, then read the badge
 * back. The tests cover levels and progress, the setting for older check-ins, and the paging of
 * what counted.
 */
import { expect, it } from 'vitest';
import type { Badge, BadgeDetails, BadgeSegment, BadgeStatusItem, Items, NewCheckin } from '../src/core/records';
import { signIn, type Client } from './test-client';

type Index = Record<BadgeSegment, Items<Badge>> & { stats: Record<BadgeSegment, { total_user_count: number }> };

const details = async (client: Client, path: string) => (await client.get<{ badge: BadgeDetails }>(path)).badge;

it('awards a badge, shows it first, and tells what earned it and what the next level takes', async () => {
  const kim = await signIn('newcomer');
  // Beer 5012 comes twice but counts once, so these five check-ins give four different beers. The
  // next one, 5020, is the fifth and brings the badge, which is why only its response is kept.
  for (const hoppy of [5012, 5013, 5012, 5014, 5019]) await kim.post('/checkin/add', `bid=${hoppy}`);
  const { badges } = await kim.post<NewCheckin>('/checkin/add', 'bid=5020');
  const earned = badges.items.find(badge => badge.badge_name === 'Hop Scotch (Level 1)');
  const { beer, stats } = await kim.get<Index>('/user/badges?method=index');
  expect(beer.items[0]).toMatchObject({ user_badge_id: earned!.user_badge_id, level_status: 1, has_badge: true });
  expect(stats.beer.total_user_count).toBeGreaterThan(0);

  const badge = await details(kim, `/badges/view/${earned!.user_badge_id}`);
  // Level 1 used up all five beers, so progress towards level 2 starts at 0.
  expect(badge.badge_status).toMatchObject({ current: 0, required: 5, badge_hint: 'Drink five more pale ales or IPAs.' });
  // The list is not reduced by earned levels: it still has the five beers, without the repeated
  // one.
  expect(badge.badge_status_list.items).toHaveLength(5);
  expect(badge.user.relationship).toBe('self');
});

it('counts check-ins from before a badge existed only for those who want that', async () => {
  const demo = await signIn('demo');
  const { items } = (await demo.get<{ badges: Items<Badge> }>('/user/badges?method=full&segment=beer')).badges;
  const { badge_id } = items.find(badge => badge.badge_name === 'Low Tide')!;
  // A function, because the status is read anew after each change.
  const status = () => details(demo, `/badges/status/${badge_id}`);
  const earned = async (bid: number) =>
    (await demo.post<NewCheckin>('/checkin/add', `bid=${bid}`)).badges.items.some(badge => badge.badge_id === badge_id);

  const { actual_count } = (await status()).badge_status!;
  // Makes sure that there are older check-ins to lose; otherwise the 0 below would prove nothing.
  expect(actual_count).toBeGreaterThan(8);
  await demo.post('/account/retroactive_badges', 'is_retro=0');
  expect(await status()).toMatchObject({ retro_status: false, badge_status: { actual_count: 0 } });
  const light = 5007;
  // With the setting off, this beer stands alone and is not enough.
  expect(await earned(light)).toBe(false);
  await demo.post('/account/retroactive_badges', 'is_retro=1');
  // The same beer now earns the badge, because the older check-ins count again. The setting has to
  // change before the check-in.
  expect(await earned(light)).toBe(true);
  expect(await status()).toMatchObject({ retro_status_badge: true, has_badge: true });
});

it('pages what counted by 50', async () => {
  const demo = await signIn('demo');
  const { items } = (await demo.get<{ badges: Items<Badge> }>('/user/badges?method=full&segment=special')).badges;
  const { user_badge_id } = items.find(badge => badge.badge_name === 'Fifty Rings')!;
  expect((await details(demo, `/badges/view/${user_badge_id}`)).badge_status_list.items).toHaveLength(50);
  // The first page already holds all fifty, so the next is empty rather than an error.
  expect((await demo.get<Items<BadgeStatusItem>>(`/badges/item_list/${user_badge_id}?offset=50`)).items).toEqual([]);
});
