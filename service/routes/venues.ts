import type { Api } from '../api';
import type { Ask } from '../ask';
import { Refusal } from '../refusal';
import { items } from '../wire';
import { badgeFacts } from '../world/badges';
import { distance, town } from '../world/places';
import type { Venue } from '../world/types';
import type { World } from '../world/world';
import { pickCheckins } from './feeds';

const unknown = 'We do not know this place.';
const shops = ['Bottle Shop', 'Grocery Store', 'Brewery'];
const alerts = ['all', 'beers', 'events', 'none'] as const;

export function venues({ world, get, post }: Api): void {
  get('/venue/around', ask => around(ask, world, () => true));
  get('/venue/aroundretail', ask => {
    const { foursquare, recent } = around(ask, world, venue => shops.includes(venue.category));
    if (!ask.is('recent')) return { foursquare, recent };
    // Where the caller bought beer lately, then what is near.
    const bought = new Set(world.tastings(ask.caller).flatMap(checkin => checkin.boughtAt ?? []));
    const others = foursquare.items.filter(venue => ![...bought].some(one => one.venue_id === venue.venue_id));
    return { venues: items([...[...bought].map(venue => ask.show.venue(venue)), ...others].slice(0, ask.limit(5))) };
  });

  get('/venue/checkins/:id', ask => {
    const venue = ask.find(world.venues, unknown);
    return pickCheckins(ask, world, one => one.venue === venue && ask.includes(one.by, ask.text('type')));
  });

  get('/venue/currentevents/:id', ask => {
    const venue = ask.find(world.venues, unknown, ask.param().replace('fsq-', ''));
    const edited = world.checkins.find(one => one.checkin_id === ask.number('checkinId'));
    const moments = [Date.now(), ...(edited ? [edited.at] : [])];
    const current = [...world.events.values()].filter(
      event => event.venue === venue && moments.some(at => at >= event.start && at <= event.end),
    );
    return items(ask.slice(current, 15).map(event => ask.show.event(event)));
  });

  post('/venue/subscribe/:id', ask => {
    const { venue_id } = ask.find(world.venues, unknown);
    const type = alerts[(ask.number('notification_type') ?? 0) - 1];
    if (!type) throw new Refusal('Which alerts would you like?');
    if (type === 'none') ask.caller.venueAlerts.delete(venue_id);
    else ask.caller.venueAlerts.set(venue_id, type);
    return { subscribe: { is_subscribed: type !== 'none', subscribe_type: type } };
  });

  get('/venue/localbadges', ask => {
    const open = badgeFacts.filter(badge => badge.venue && !ask.caller.badges.some(one => one.badge_id === badge.badge_id));
    const placed = open.flatMap(badge =>
      [...world.venues.values()].filter(venue => venue.name === badge.venue).map(venue => ({ badge, venue })),
    );
    return items(
      ask
        .near(placed, ({ venue }) => venue.at)
        .map(({ item: { badge, venue }, distance }) => ({ ...ask.show.badge(badge.badge_id), distance, venue: ask.show.venue(venue) })),
    );
  });
}

/** Venues for a check-in: near the caller or by name, and those of the last check-ins. */
function around(ask: Ask, world: World, suits: (venue: Venue) => boolean) {
  const here = ask.position ?? town;
  const wanted = ask.text('q').trim().toLowerCase();
  const found = [...world.venues.values()]
    .filter(venue => !venue.closed && suits(venue) && venue.name.toLowerCase().includes(wanted) && distance(here, venue.at) <= 60)
    .sort((a, b) => distance(here, a.at) - distance(here, b.at));
  const recent = new Set(world.tastings(ask.caller).flatMap(checkin => checkin.venue ?? []));
  return {
    foursquare: { ...items(found.slice(0, ask.limit(25)).map(venue => ask.show.venue(venue))), response: { code: 200 } },
    recent: items(
      [...recent]
        .filter(venue => suits(venue) && venue.name.toLowerCase().includes(wanted))
        .slice(0, 5)
        .map(venue => ask.show.venue(venue)),
    ),
  };
}
