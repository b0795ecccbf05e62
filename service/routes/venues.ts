/*
 * Finds venues for a check-in, lists the events running at a venue and stores which alerts the
 * caller wants from it. Both search routes share around and differ in the predicate for suitable
 * venues; the retail one can also put shops of past purchases first.
 */
import { ApiError } from '../api-error';
import type { ApiRequest } from '../api-request';
import { items } from '../format';
import type { Router } from '../router';
import { distance } from '../world/geo';
import type { Venue } from '../world/types';
import type { World } from '../world/world';

const unknown = 'We do not know this place.';
const shops = ['Bottle Shop', 'Grocery Store', 'Brewery'];
/**
 * The order is part of the request format: notification_type 1 picks 'all' and 4 picks 'none'.
 */
const alerts = ['all', 'beers', 'events', 'none'] as const;

export function venueRoutes({ world, get, post }: Router): void {
  get('/venue/around', request => around(request, world, () => true));
  get('/venue/aroundretail', request => {
    const { foursquare, recent } = around(request, world, venue => shops.includes(venue.category));
    if (!request.flag('recent')) return { foursquare, recent };
    // Where the caller bought beer lately, then what is near.
    const bought = new Set(world.checkinsOf(request.caller).flatMap(checkin => checkin.boughtAt ?? []));
    // Ids are compared because bought holds venues while the found items are records. A shop in
    // both lists appears once, among those bought from; with a limit of 5 and two such shops, at
    // most three others follow.
    const others = foursquare.items.filter(venue => ![...bought].some(one => one.venue_id === venue.venue_id));
    return { venues: items([...[...bought].map(venue => request.records.venue(venue)), ...others].slice(0, request.limit(5))) };
  });

  get('/venue/currentevents/:id', request => {
    const venue = request.find(world.venues, unknown, request.param().replace('fsq-', ''));
    const edited = world.checkins.find(one => one.checkin_id === request.number('checkinId'));
    // An edited check-in adds its own time, so an event that has ended since then is still
    // offered. Without a match, only the present counts.
    const moments = [Date.now(), ...(edited ? [edited.at] : [])];
    const current = [...world.events.values()].filter(
      event => event.venue === venue && moments.some(at => at >= event.start && at <= event.end),
    );
    return items(request.page(current, 15).map(event => request.records.event(event)));
  });

  post('/venue/subscribe/:id', request => {
    const { venue_id } = request.find(world.venues, unknown);
    // A missing type gives index -1 and a type of 5 gives index 4; neither exists, so both end in
    // the error below.
    const type = alerts[(request.number('notification_type') ?? 0) - 1];
    if (!type) throw new ApiError('Which alerts would you like?');
    if (type === 'none') request.caller.venueAlerts.delete(venue_id);
    else request.caller.venueAlerts.set(venue_id, type);
    return { subscribe: { is_subscribed: type !== 'none', subscribe_type: type } };
  });
}

/** Venues for a check-in: near the caller or by name, and those of the last check-ins. */
function around(request: ApiRequest, world: World, suits: (venue: Venue) => boolean) {
  const here = request.position ?? world.harbour;
  // A blank query becomes an empty string, which every name includes, so only the other conditions
  // narrow the search.
  const wanted = request.text('q').trim().toLowerCase();
  const found = [...world.venues.values()]
    .filter(venue => !venue.closed && suits(venue) && venue.name.toLowerCase().includes(wanted) && distance(here, venue.at) <= 60)
    .sort((a, b) => distance(here, a.at) - distance(here, b.at));
  // Check-ins without a venue drop out, and repeated venues count once. Unlike the nearby list,
  // this one tests neither distance nor closure.
  const recent = new Set(world.checkinsOf(request.caller).flatMap(checkin => checkin.venue ?? []));
  return {
    foursquare: { ...items(found.slice(0, request.limit(25)).map(venue => request.records.venue(venue))), response: { code: 200 } },
    recent: items(
      [...recent]
        .filter(venue => suits(venue) && venue.name.toLowerCase().includes(wanted))
        .slice(0, 5)
        .map(venue => request.records.venue(venue)),
    ),
  };
}
