import type { Checkin, UserEntry } from '../records';
import { keepUpToDate, updateCopies, upToDate } from './copies';
import { Loader } from './loader';
import { PagedList } from './paged-list';
import { isCheckin, updateStatistics } from './statistics';

const checkin = (checkin_id: number, more: object = {}) =>
  ({ checkin_id, toasts: { auth_toast: false }, beer: { bid: 7, has_had: false }, ...more }) as unknown as Checkin;
const loading = <T>(value: T) => {
  const loader = new Loader(
    async () => value,
    () => undefined,
  );
  void loader.load();
  return loader;
};
const held = <T>(value: T) => {
  const loader = loading(value);
  loader.set(value);
  return loader;
};

describe('a change of one thing', () => {
  it('reaches every copy, however deep, but adds nothing to a copy that knows less', () => {
    const photo = { checkin_id: 1, photo_id: 5 };
    const feed = held(new PagedList([checkin(1), checkin(2)]));
    const profile = { media: { items: [photo] }, latest: checkin(1) };
    const release = keepUpToDate(() => profile);
    const toasts = { auth_toast: true, count: 1, total_count: 1, items: [] };
    updateCopies('checkin_id', '1', { toasts });
    updateCopies('bid', 7, { has_had: true, bid: undefined });
    expect([...feed.value!, profile.latest].map(({ toasts, beer }) => [toasts.auth_toast, beer.has_had])).toEqual([
      [true, true],
      [false, true],
      [true, true],
    ]);
    expect(photo).toEqual({ checkin_id: 1, photo_id: 5 });

    release();
    updateCopies('checkin_id', 1, { toasts: { ...toasts, auth_toast: false } });
    expect([feed.value!.items[0]!.toasts.auth_toast, profile.latest.toasts.auth_toast]).toEqual([false, true]);
  });

  it('takes what is deleted, and what somebody has written who is blocked, off all lists and their counts', () => {
    const comments = { count: 2, total_count: 9, items: [{ comment_id: 1 }, { comment_id: 2 }] };
    const toasts = { count: 2, total_count: 2, items: [{ user: { uid: 5 } }, { user: { uid: 6 } }] };
    const feed = held([checkin(1, { comments, toasts }), checkin(2), checkin(3, { user: { uid: 5 } })]);
    const notified = (...uids: number[]) => ({ count: uids.length, users: uids.map(uid => ({ user: { uid } })) });
    const inbox = held([notified(5), notified(5, 6), notified()]);
    updateCopies('comment_id', 2, null);
    updateCopies('checkin_id', 2, null);
    updateCopies('uid', 5, null);
    expect(feed.value).toHaveLength(1);
    expect(comments).toEqual({ count: 1, total_count: 8, items: [{ comment_id: 1 }] });
    expect(toasts).toEqual({ count: 1, total_count: 1, items: [{ user: { uid: 6 } }] });
    expect(inbox.value).toEqual([notified(6), notified()]);
  });

  it('takes who no longer belongs there off a list, on its next page too', async () => {
    const friend = (uid: number) => ({ user: { uid, relationship: 'friends' } }) as UserEntry;
    let send!: (page: PagedList<UserEntry>) => void;
    const friends = new PagedList([friend(1), friend(2)], 'more', () => new Promise(done => (send = done)));
    const others = held([friend(1)]);
    held(friends.keepOnly(({ user }) => user.relationship === 'friends'));
    const more = friends.loadMore();
    for (const uid of [1, 3]) updateCopies('uid', uid, { relationship: 'none' });
    send(new PagedList([friend(3), friend(4)]));
    await more;
    expect([friends.items.map(({ user }) => user.uid), others.value!.length]).toEqual([[2, 4], 1]);
  });
});

it('a response that was under way during a change is brought up to date, a later one is not touched', async () => {
  let answer!: (value: Checkin) => void;
  const early = upToDate(() => new Promise<Checkin>(done => (answer = done)));
  updateCopies('bid', 7, { has_had: true });
  answer(checkin(1));
  expect((await early).beer.has_had).toBe(true);
  expect((await upToDate(async () => checkin(2))).beer.has_had).toBe(false);
});

it.each([
  ['of this beer', { bid: 7 }, { bid: 7, stats: {} }, true],
  ['of another beer', { bid: 8 }, { bid: 7, stats: {} }, false],
  ['at an unknown venue', { venue_id: undefined }, { bid: 7, stats: {} }, false],
  ['of the user', { relationship: 'self' as const }, { uid: 1, relationship: 'self', stats: {} }, true],
  ['of a beer without figures', { bid: 7 }, { bid: 7 }, false],
  ['by a check-in', { bid: 7, relationship: 'self' as const }, { counts: isCheckin }, true],
  ['by a new friend', { uid: 7, relationship: 'self' as const }, { counts: isCheckin }, false],
])('changed statistics %s make a record outdated: %o, %o', async (_, change, record, isOutdated) => {
  const loader = loading(record);
  updateStatistics(change);
  await Promise.resolve();
  await expect.poll(() => loader.state).toBe('loaded');
  expect(loader.isOutdated, 'for a response that was under way').toBe(isOutdated);
  await loader.load();
  expect(loader.isOutdated).toBe(false);
});
