/*
 * Feeds raw replies through `normalize` and compares them with the shapes the record types
 * promise, then does the same for `withDefaults`. The first corrects values that were sent, the
 * second adds what was left out. Both work on the object they are given, which decides how the
 * inputs are built and compared here.
 */
import { Checkin } from '.';
import { checkinDefaults, withDefaults } from './defaults';
import { normalize } from './normalize';

/**
 * Stands in for `[]` or null under a block's name. A block that merely lacks `items` gets just
 * those, so `{ count: '0' }` ends up without a `total_count`.
 */
const none = { count: 0, total_count: 0, items: [] };

describe('normalize', () => {
  it.each<[string, unknown, unknown]>([
    [
      'reads numbers that came as text, and leaves texts alone',
      {
        items: [{ bid: '7', rating_score: '3.75', has_had: '0', distance: '', beer_name: '1664', container: { price: { value: '7.50' } } }],
      },
      {
        items: [
          { bid: 7, rating_score: 3.75, has_had: 0, distance: undefined, beer_name: '1664', container: { price: { value: '7.50' } } },
        ],
      },
    ],
    [
      'tells a switch from a comment',
      { comments: { items: [{ comment_id: '5', comment: '10' }] }, push_types: { comment: '1' } },
      { comments: { items: [{ comment_id: 5, comment: '10' }] }, push_types: { comment: 1 } },
    ],
    [
      'makes empty blocks of nothing',
      { checkins: [], beers: null, badges: { count: '0' }, entities: [], venue: [] },
      { checkins: none, beers: none, badges: { count: 0, items: [] }, entities: [], venue: [] },
    ],
    ['takes away optional records that are empty', { beer: { variant_parent: [] }, features: null }, { beer: {} }],
    ['gives a response that is a block its items', { count: '0' }, { count: 0, items: [] }],
  ])('%s', (_, response, expected) => {
    expect(normalize({ response })).toEqual({ response: expected });
  });

  it('gives an empty response the items of a block', () => {
    // The response stays an array and gets `items` as a property of its own, so only that property
    // is matched.
    expect(normalize({ response: [] })).toMatchObject({ response: { items: [] } });
  });

  it('keeps what is no reply, and missing counts', () => {
    // The clone keeps `reply` as it was; otherwise the changed object would be compared with
    // itself. `friends` names both a number and a block, so its null is left as a missing count.
    for (const reply of [null, 7, { response: null }, { notifications: { unread_count: { friends: null } } }])
      expect(normalize(structuredClone(reply))).toEqual(reply);
  });
});

it('fills in what a record lacks, and keeps what it has', () => {
  const badges = { items: [{ badge_id: 3 }] };
  const toasts = { items: [{ user: { uid: 1 } }, { user: { uid: 2 } }] };
  const checkin = { checkin_id: 1, badges, toasts, media: [] } as unknown as Checkin;
  expect(withDefaults(checkin, checkinDefaults)).toBe(checkin);
  expect(checkin).toMatchObject({
    badges,
    media: { items: [] },
    comments: { total_count: 0 },
    toasts: { ...toasts, auth_toast: false, total_count: 2 },
  });
  // Records never share their lists.
  checkin.media.items.push({} as never);
  // The push above went into the first record's list; a default array handed out twice would show
  // that entry here.
  expect(withDefaults({} as Checkin, checkinDefaults).media.items).toEqual([]);
});
