/*
 * Checks through the HTTP routes how a venue's details follow a new check-in, and which parts
 * depend on the user who asks. The figures are read before and after, because the seeded world may
 * already hold check-ins there.
 */
import { expect, it } from 'vitest';
import type { CheckinBlock, VenueDetails } from '../src/core/records';
import { signIn, type Client } from './test-client';

const info = async (client: Client, id: number) => (await client.get<{ venue: VenueDetails }>(`/venue/info/${id}`)).venue;

it("counts a check-in in the venue's figures, feeds and badge, and tells had from purchased", async () => {
  const [newcomer, demo] = await Promise.all([signIn('newcomer'), signIn('demo')]);
  const before = await info(newcomer, 301);
  const { checkin_id } = await newcomer.post<{ checkin_id: number }>('/checkin/add', 'bid=5027&foursquare_id=fsq-301');

  const after = await info(newcomer, 301);
  // The total grows by one from whatever it was, while `user_count` covers the reader alone and so
  // is exactly 1.
  expect(after.stats).toMatchObject({ total_count: before.stats.total_count + 1, user_count: 1 });
  // One check-in of the two required makes 50 percent.
  expect(after.local_badges.items[0].badge_status).toMatchObject({ current: 1, required: 2, percentage: 50 });
  expect(after.checkins.items[0].checkin_id).toBe(checkin_id);
  // Beer had at the venue must leave the list of purchases there untouched.
  expect(after.retail_checkins).toEqual(before.retail_checkins);

  type Friends = Record<'checkins' | 'retail_checkins', CheckinBlock>;
  // With a limit of 1 the list must hold exactly one purchase, made by a friend of demo.
  const friends = await demo.get<Friends>('/venue/checkins/308?type=friends&limit=1&mode=venue_page');
  expect(friends.retail_checkins.items).toMatchObject([{ retail_venue: { venue_id: 308 }, user: { relationship: 'friends' } }]);
});

it('remembers a suggestion for the user who made it', async () => {
  const [newcomer, demo] = await Promise.all([signIn('newcomer'), signIn('demo')]);
  await newcomer.post('/helpers/suggest_verified_venue/316', 'lat=0&lng=0');
  expect((await info(newcomer, 316)).is_suggested).toBe(true);
  expect((await info(demo, 316)).is_suggested).toBe(false);
});
