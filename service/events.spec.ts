/*
 * Checks attending events and the order and paging of event lists. The first test changes the
 * attendance of one user and compares the counts, the guest lists and the user's own events after
 * each step. The second one only reads, and fetches two neighbouring pages of three different
 * lists.
 */
import { describe, expect, it } from 'vitest';
import type { Event, Items, UserEntry } from '../src/core/records';
import { signIn, type Client } from './test-client';

/**
 * The limit here has to match the page size of 25 that the paging test expects.
 */
const harbour = 'lat=55.42&lng=-1.6&dis_pref=m&radius=10&limit=25';
const quiz = 804;
const pastQuiz = 840;

const attended = async (client: Client, path: string) => (await client.get<Items<Event>>(path)).items.map(event => event.event_id);
/**
 * Returns the user names on one of the guest lists of the quiz, `going` or `interested`.
 */
const guests = async (client: Client, type: string) =>
  (await client.get<Items<UserEntry>>(`/inventory/event/attending/${quiz}?filter=all&attend_type=${type}`)).items.map(
    one => one.user.user_name,
  );

describe('events', () => {
  it('are attended in one way at a time, which their guests and the own events show', async () => {
    const kim = await signIn('newcomer');
    // Type 1 means going, 2 interested, and 3 takes the attendance back.
    const attend = (type: number) => kim.post<Pick<Event, 'total_attending'>>(`/inventory/event/attend/${quiz}`, `attend_type=${type}`);
    // Starts from no attendance, so these counts are the base for both rounds.
    const before = (await attend(3)).total_attending!;
    for (const [type, list, other] of [
      [1, 'going', 'interested'],
      [2, 'interested', 'going'],
    ] as const) {
      // The second round switches from going to interested without a reset. Comparing with
      // `before` again proves that the going count fell back and the total rose by 1, not 2.
      expect((await attend(type)).total_attending).toEqual({ ...before, total: before.total + 1, [list]: before[list] + 1 });
      expect(await guests(kim, list)).toContain('newcomer');
      expect(await guests(kim, other)).not.toContain('newcomer');
      expect(await attended(kim, '/user/events')).toEqual([quiz]);
    }
    await attend(3);
    expect(await attended(kim, '/user/events')).toEqual([]);
    // An event that is over can't be attended any more.
    expect((await kim.request('POST', `/inventory/event/attend/${pastQuiz}`, 'attend_type=1')).status).toBe(400);
  });

  it('come page by page, the coming ones next first and the past ones last first', async () => {
    const demo = await signIn('demo');
    for (const [path, size, direction] of [
      [`/inventory/nearby_events?${harbour}&sort=upcoming&`, 25, 1],
      ['/user/events?type=past&', 25, -1],
      ['/inventory/events/309?type=past&', 15, -1],
    ] as const) {
      const first = (await demo.get<Items<Event>>(`${path}offset=0`)).items;
      const next = (await demo.get<Items<Event>>(`${path}offset=${size}`)).items;
      expect(first).toHaveLength(size);
      // Negating the times turns "last first" into an ascending order too, so one comparison
      // serves both directions.
      const starts = [...first, ...next].map(event => direction * Date.parse(event.event_start_time));
      expect(starts).toEqual([...starts].sort((a, b) => a - b));
      // An event that is on both pages would make the set smaller than the sum of the lengths.
      expect(new Set([...first, ...next].map(event => event.event_id)).size).toBe(first.length + next.length);
      expect(next.length).toBeGreaterThan(0);
    }
  });
});
