/*
 * Checks how long CacheService keeps its entries and how published check-in changes reach the
 * stored friends feed, looking into localStorage directly where an entry must be gone.
 */
import { TestBed } from '@angular/core/testing';
import { EventBus } from '../../navigation/events';
import { CacheService } from './cache-service';
import { Checkin } from '../records';

const stored = (key: string) => localStorage.getItem(`_qv_cachestorage/_qv_cache/${key}`);
let cache: CacheService;

beforeEach(() => {
  localStorage.clear();
  // Only Date is faked, so real timers keep running while the tests set the clock.
  vi.useFakeTimers({ toFake: ['Date'], now: 1_000_000_000 });
  cache = TestBed.inject(CacheService);
});
afterEach(() => vi.useRealTimers());

it('forgets data when its time is over, and data that cannot be read', async () => {
  await cache.set('short', { a: 1 }, 60);
  // Stored without a lifetime, and 0 must come back as a value, not as a missing entry.
  await cache.set('lasting', 0);
  vi.setSystemTime(1_000_060_000);
  // Exactly 60 seconds later the entry is still valid. One second more and reading it also removes
  // it.
  expect(await cache.get('short')).toEqual({ a: 1 });
  vi.setSystemTime(1_000_061_000);
  expect(await cache.get('short')).toBeNull();
  expect(stored('short')).toBeNull();
  expect(await cache.get('lasting')).toBe(0);

  localStorage.setItem('_qv_cachestorage/_qv_cache/broken', '{"data":');
  expect(await cache.get('broken')).toBeNull();
  expect(stored('broken')).toBeNull();
});

it('keeps the friends feed in step with changed check-ins, and the token out of it', async () => {
  const checkin = (id: number) => ({ checkin_id: id, checkin_comment: 'old', venue: [], toasts: { total_count: 0, items: [] } });
  const key = cache.FRIENDS_CHECKINS_KEY;
  await cache.set(key, { items: [checkin(1), checkin(2)], nextPageUrl: 'https://a.example/v4/x?access_token=t0k&max_id=5' });
  const update = { checkin_id: 2, venue: { venue_id: 7 }, toasts: { total_count: 1 } } as Partial<Checkin> & { checkin_id: number };
  TestBed.inject(EventBus).publish('checkin:update', update);
  // Check-in 3 is not in the feed and must not be added to it.
  TestBed.inject(EventBus).publish('checkin:update', { checkin_id: 3 });
  // Publishing does not wait for the cache to be rewritten, so the check is repeated until it
  // holds. The toasts are merged: the count changes while their items stay.
  await vi.waitFor(async () =>
    expect(await cache.get(key)).toEqual({
      items: [checkin(1), { ...checkin(2), venue: { venue_id: 7 }, toasts: { total_count: 1, items: [] } }],
      nextPageUrl: 'https://a.example/v4/x?max_id=5',
    }),
  );
});
