/*
 * Cuts pages out of the world's check-ins and turns them into records for a reply. A requested
 * page drops what lies at or above `max_id`, applies the caller's filter and takes the first
 * entries; an embedded page starts at the top and links to the path it is given. Nothing here
 * sorts, so paging relies on `world.checkins` being ordered by falling id.
 */
import type { CheckinBlock, CheckinListReply, Pagination } from '../src/core/records';
import type { ApiRequest } from './api-request';
import { items } from './format';
import type { Checkin } from './world/types';
import type { World } from './world/world';

type Filter = (checkin: Checkin) => boolean;

/** A page of check-ins in the form of a feed response. */
export function checkinPage(request: ApiRequest, world: World, filter: Filter, size = 15): CheckinListReply {
  const { shown, pagination } = requestedPage(request, world, filter, size);
  return { checkins: items(shown.map(one => request.records.checkin(one))), pagination };
}

export function photoPage(request: ApiRequest, world: World, filter: Filter) {
  const { shown, pagination } = requestedPage(request, world, withPhoto(filter), 18);
  return { media: items(shown.map(one => request.records.photo(one))), pagination };
}

/** The first page, embedded in a record; further pages come from `path`. */
export function firstCheckins(request: ApiRequest, world: World, filter: Filter, path: string, size = 10): CheckinBlock {
  const { shown, pagination } = page(request, world.checkins.filter(filter), `/v4${path}`, size);
  return { ...items(shown.map(one => request.records.checkin(one))), pagination };
}

export const firstPhotos = (request: ApiRequest, world: World, filter: Filter, size = 10) =>
  world.checkins
    .filter(withPhoto(filter))
    .slice(0, size)
    .map(one => request.records.photo(one));

const withPhoto = (filter: Filter) => (checkin: Checkin) => !!checkin.photo && filter(checkin);

function requestedPage(request: ApiRequest, world: World, filter: Filter, size: number) {
  // Without a max_id the bound is Infinity, which lets any id through.
  const before = request.number('max_id') ?? Infinity;
  const remaining = world.checkins.filter(one => one.checkin_id < before && filter(one));
  return page(request, remaining, request.raw.url, request.limit(size));
}

/** Pages by id, not by offset, so that check-ins added meanwhile do not shift the next page. */
function page(request: ApiRequest, all: Checkin[], path: string, size: number): { shown: Checkin[]; pagination: Pagination } {
  const shown = all.slice(0, size);
  const next = new URL(path, request.records.origin);
  // The path may be the URL of the request itself, whose token must not be copied into the reply.
  // Its other parameters stay, so the next page keeps them.
  next.searchParams.delete('access_token');
  // The bound is exclusive: a page that ends with id 480 links to max_id=480, and the next one
  // starts below it.
  next.searchParams.set('max_id', String(shown.at(-1)?.checkin_id));
  return { shown, pagination: all.length > shown.length ? { next_url: next.href } : {} };
}
