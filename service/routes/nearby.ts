/*
 * Answers which venues near a position are worth a visit and where a beer, or the beers of a
 * brewery, can be had. Routes narrow the world to public venues, let `request.near` attach
 * distances, and join the result with check-ins grouped by venue. Both find routes share
 * `sightings` and differ in the beer test they hand it. The exported helpers set what counts as
 * public, recent and a distinct user, and the rankings build on them too, so a change here shifts
 * those answers as well.
 */
import type { Sighting } from '../../src/core/records';
import type { ApiRequest } from '../api-request';
import { groupBy } from '../collections';
import { dateText, items } from '../format';
import type { Router } from '../router';
import { day } from '../world/time';
import type { Beer, Checkin, Venue } from '../world/types';
import type { World } from '../world/world';
import { unknownBeer } from './beers';

/**
 * The default window of `recentCheckins`, and so of every caller that passes no span.
 */
const trendingSpan = 14 * day;
export const sightingSpan = 90 * day;

/** Venues around a position: the verified ones, the busy ones, and those that have a beer. */
export function nearbyRoutes({ world, get }: Router): void {
  get('/venue/verifiedvenues', request => {
    const verified = request.near(
      publicVenues(world).filter(venue => venue.verified),
      venue => venue.at,
    );
    return { venues: items(request.page(verified, 15).map(({ item, distance }) => ({ venue: request.records.venue(item), distance }))) };
  });

  get('/venue/trending', request => {
    const visits = checkinsByVenue(world);
    // Venues without a check-in in the window drop out here, so `visits.get` finds a group for
    // each one that is left.
    const visited = publicVenues(world).filter(venue => visits.has(venue));
    // Without a latitude the venues are wrapped in the same shape as the result of `near`, with no
    // distance, so one chain below serves both cases.
    const found = request.has('lat') ? request.near(visited, venue => venue.at) : visited.map(item => ({ item, distance: undefined }));
    return items(
      found
        .map(({ item, distance }) => ({ venue: request.records.venue(item), total_users: countUsers(visits.get(item)), distance }))
        .sort((a, b) => b.total_users - a.total_users)
        .slice(0, 25),
    );
  });

  get('/beer/find/:id', request => {
    const beer = request.find(world.beers, unknownBeer);
    const found = sightings(request, world, one => one === beer);
    // A list of one brewery turns the distance search into a yes-or-no test.
    const isBrewedNearby = request.near([beer.brewery], brewery => brewery.at, 100).length > 0;
    return {
      distro_check: { available: found.length > 0 || (isBrewedNearby && !beer.retired) },
      verified: items(found.filter(({ venue }) => venue.is_verified)),
      unverified: items(found.filter(({ venue }) => !venue.is_verified)),
    };
  });

  get('/brewery/find/:id', request => {
    const brewery = request.find(world.breweries, 'We do not know this brewery.');
    return items(sightings(request, world, beer => beer.brewery === brewery).slice(0, request.limit(25)));
  });
}

export const isPublic = (venue: Venue) => !venue.closed && !venue.home;

export const publicVenues = (world: World) => [...world.venues.values()].filter(isPublic);

/**
 * Counts people, not check-ins: three check-ins by two people give 2. The default lets callers
 * pass the result of a failed `Map.get`, which counts as 0.
 */
export const countUsers = (checkins: Pick<Checkin, 'by'>[] = []) => new Set(checkins.map(one => one.by)).size;

export const recentCheckins = (world: World, span = trendingSpan) => world.checkins.filter(one => one.at > Date.now() - span);

/**
 * An undefined `span` passed on to `recentCheckins` still triggers its default of 14 days.
 */
export const checkinsByVenue = (world: World, span?: number): Map<Venue, Checkin[]> =>
  new Map(groupBy(recentCheckins(world, span), one => one.venue));

/** A verified venue has what is on its taps; any other, what was checked in there lately. Nearest first. */
function sightings(request: ApiRequest, world: World, isWanted: (beer: Beer) => boolean): Sighting[] {
  const visits = checkinsByVenue(world, sightingSpan);
  return request
    .near(publicVenues(world), venue => venue.at)
    .flatMap(({ item: venue, distance }) => {
      const checkins = visits.get(venue)?.filter(one => isWanted(one.beer)) ?? [];
      // Taps count from the time they were put on, so a verified venue with a wanted tap and no
      // check-ins is still listed, with `total_users` 0.
      const times = venue.verified ? venue.taps.filter(tap => isWanted(tap.beer)).map(tap => tap.since) : checkins.map(one => one.at);
      // `flatMap` drops the empty array. Without this exit `Math.max()` of nothing would give
      // -Infinity as the date.
      if (!times.length) return [];
      return { venue: request.records.venue(venue), distance, created_at: dateText(Math.max(...times)), total_users: countUsers(checkins) };
    });
}
