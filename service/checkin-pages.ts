import type { CheckinBlock, CheckinListReply } from '../src/core/records';
import type { ApiRequest } from './api-request';
import type { Checkin } from './world/types';
import type { World } from './world/world';

type Filter = (checkin: Checkin) => boolean;

/** A page of check-ins in the form of a feed response. */
export function checkinPage(request: ApiRequest, world: World, filter: Filter, size = 15): CheckinListReply {
  const before = request.number('max_id') ?? Infinity;
  const { pagination, ...checkins } = page(
    request,
    world,
    one => one.checkin_id < before && filter(one),
    request.raw.url,
    request.limit(size),
  );
  return { checkins, pagination };
}

/** The first page, embedded in a record; further pages come from `path`. */
export const firstCheckins = (request: ApiRequest, world: World, filter: Filter, path: string, size = 10): CheckinBlock =>
  page(request, world, filter, `/v4${path}`, size);

export const firstPhotos = (request: ApiRequest, world: World, filter: Filter, size = 10) =>
  world.checkins
    .filter(one => one.photo && filter(one))
    .slice(0, size)
    .map(one => request.records.photo(one));

/** Pages by id, not by offset, so that check-ins added meanwhile do not shift the next page. */
function page(request: ApiRequest, world: World, filter: Filter, path: string, size: number): CheckinBlock {
  const all = world.checkins.filter(filter);
  const shown = all.slice(0, size);
  const next = new URL(path, request.records.origin);
  next.searchParams.delete('access_token');
  next.searchParams.set('max_id', String(shown.at(-1)?.checkin_id));
  return {
    count: shown.length,
    items: shown.map(one => request.records.checkin(one)),
    pagination: all.length > shown.length ? { next_url: next.href } : {},
  };
}
