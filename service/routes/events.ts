/*
 * Lists events by person, venue or nearness, serves one event with its check-ins and guests, and
 * records whether the caller is going or interested. An event keeps its guests as two sets of user
 * ids: the attend route writes them, while the guest list and the popular order read them.
 */
import { ApiError } from '../api-error';
import type { ApiRequest } from '../api-request';
import { checkinPage } from '../checkin-pages';
import { items } from '../format';
import type { Router } from '../router';
import { seesActivity } from '../world/relationships';
import type { WorldEvent } from '../world/types';

const unknown = 'We do not know this event.';
const recentlyAdded = 10;

/**
 * The attend route takes a user out of both sets before adding them to one, so an answer given
 * there counts once in this sum.
 */
const guestCount = (event: WorldEvent) => event.going.size + event.interested.size;
/** The orders other than by time. */
const orders = new Map<string, (a: WorldEvent, b: WorldEvent) => number>([
  ['popular', (a, b) => guestCount(b) - guestCount(a)],
  ['recent', (a, b) => b.announced - a.announced],
]);

export function eventRoutes({ world, get, post }: Router): void {
  // Any `type` other than `past`, or none at all, means upcoming events.
  const requested = (request: ApiRequest) => (request.text('type') === 'past' ? world.pastEvents() : world.upcomingEvents());

  get('/user/events/:name?', request => {
    const person = request.visiblePerson;
    const attended = world.eventsOf(person, requested(request));
    return items(request.page(attended, 25).map(event => request.records.event(event, person)));
  });

  get('/inventory/events/:id', request => {
    const venue = request.find(world.venues, 'We do not know this place.');
    const held = requested(request).filter(event => event.venue === venue);
    return items(request.page(held, 15).map(event => request.records.event(event)));
  });

  get('/inventory/nearby_events', request => {
    const near = new Set(request.near(world.upcomingEvents(), event => event.venue.at).map(({ item }) => item));
    // The result of `near` serves only as a set of members. Filtering the upcoming events again
    // keeps them in the world's own order, which is also the order used when no known sort is
    // asked for.
    const coming = world.upcomingEvents().filter(event => near.has(event));
    // `sort` works in place, so it gets a copy: `coming` is used again for the recent list and
    // must keep its order.
    const inOrder = (sort: string) => (orders.has(sort) ? [...coming].sort(orders.get(sort)) : coming);
    const shown = (events: WorldEvent[]) => items(events.map(event => request.records.event(event)));
    return {
      ...shown(request.page(inOrder(request.text('sort')), 25)),
      ...(request.flag('show_recents') && { recent: shown(inOrder('recent').slice(0, recentlyAdded)) }),
    };
  });

  get('/inventory/event/:id', request => ({ event: request.records.event(request.find(world.events, unknown)) }));

  get('/inventory/event/checkins/:id', request => {
    const event = request.find(world.events, unknown);
    return checkinPage(request, world, checkin => checkin.event === event && request.canSee(checkin.by, request.text('type')));
  });

  get('/inventory/event/attending/:id', request => {
    const { caller, records } = request;
    const event = request.find(world.events, unknown);
    const guests = [...(request.text('attend_type') === 'interested' ? event.interested : event.going)];
    // Friends are returned under their own key, without paging, and before the privacy filter
    // below is reached.
    if (request.text('filter') === 'friends') return { friends: items(records.users(guests.filter(uid => caller.friends.has(uid)))) };
    // Guests the caller may not see are dropped before paging, so they leave no gaps in a page. An
    // id without a person in the world is dropped too.
    const visible = guests.filter(uid => {
      const person = world.people.get(uid);
      return person && !person.settings.is_private && seesActivity(caller, person);
    });
    return items(records.users(request.page(visible, 25)));
  });

  post('/inventory/event/attend/:id', request => {
    const event = request.find(world.events, unknown);
    // 1 means going, 2 interested and 3 neither. A missing number becomes 0 and is refused.
    const type = request.number('attend_type') ?? 0;
    if (![1, 2, 3].includes(type)) throw new ApiError('Are you going or interested?');
    if (event.end < Date.now()) throw new ApiError('This event has ended.');
    const { uid } = request.caller;
    // Both checks come before these deletions, so a refused request leaves the earlier answer in
    // place. With 3, nothing is added back.
    event.going.delete(uid);
    event.interested.delete(uid);
    if (type < 3) (type === 1 ? event.going : event.interested).add(uid);
    // The record is built after the change, so the totals already include the new answer.
    const { friends_attending, total_attending } = request.records.event(event);
    return { friends_attending, total_attending };
  });
}
