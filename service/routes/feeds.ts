import type { CheckinBlock, CheckinListReply } from '../../src/core/records';
import type { Ask } from '../ask';
import type { Checkin } from '../world/types';
import type { World } from '../world/world';

type Which = (checkin: Checkin) => boolean;

/** A page of check-ins, as feeds answer it. */
export function pickCheckins(ask: Ask, world: World, which: Which, size = 15): CheckinListReply {
  const before = ask.number('max_id') ?? Infinity;
  const { pagination, ...checkins } = page(ask, world, one => one.checkin_id < before && which(one), ask.request.url, ask.limit(size));
  return { checkins, pagination };
}

/** The first page inside a record; the pages behind it come from `path`. */
export const firstCheckins = (ask: Ask, world: World, which: Which, path: string, size = 10): CheckinBlock =>
  page(ask, world, which, `/v4${path}`, size);

export const firstPhotos = (ask: Ask, world: World, which: Which, size = 10) =>
  world.checkins
    .filter(one => one.photo && which(one))
    .slice(0, size)
    .map(one => ask.show.photo(one));

/** The next page begins below the last id of this one: check-ins that arrive meanwhile shift nothing. */
function page(ask: Ask, world: World, which: Which, path: string, size: number): CheckinBlock {
  const all = world.checkins.filter(which);
  const shown = all.slice(0, size);
  const next = new URL(path, ask.show.origin);
  next.searchParams.delete('access_token');
  next.searchParams.set('max_id', String(shown.at(-1)?.checkin_id));
  return {
    count: shown.length,
    items: shown.map(one => ask.show.checkin(one)),
    pagination: all.length > shown.length ? { next_url: next.href } : {},
  };
}
