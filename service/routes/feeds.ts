import type { CheckinBlock, CheckinListReply, PhotoListReply } from '../../src/core/records';
import { pageOf, type Ask } from '../ask';
import type { Checkin } from '../world/types';
import type { World } from '../world/world';

type Which = (checkin: Checkin) => boolean;

/** A page of check-ins, as feeds answer it. */
export function pickCheckins(ask: Ask, world: World, which: Which, size = 15): CheckinListReply {
  const { items, pagination } = ask.page(
    world.checkins.filter(which),
    size,
    one => one.checkin_id,
    one => ask.show.checkin(one),
  );
  return { checkins: { count: items.length, items }, pagination };
}

export function pickPhotos(ask: Ask, world: World, which: Which): PhotoListReply {
  const { items, pagination } = ask.page(
    world.checkins.filter(one => one.photo && which(one)),
    24,
    one => one.checkin_id,
    one => ask.show.photo(one),
  );
  return { media: { count: items.length, items }, pagination };
}

/** The first page inside a record; the pages behind it come from `path`. */
export function firstCheckins(ask: Ask, world: World, which: Which, path: string, size = 10): CheckinBlock {
  const { items, pagination } = pageOf(
    world.checkins.filter(which),
    Infinity,
    size,
    one => one.checkin_id,
    one => ask.show.checkin(one),
    new URL(ask.show.address(`/v4${path}`)),
  );
  return { count: items.length, items, pagination };
}

export const firstPhotos = (ask: Ask, world: World, which: Which, size = 10) =>
  world.checkins
    .filter(one => one.photo && which(one))
    .slice(0, size)
    .map(one => ask.show.photo(one));
