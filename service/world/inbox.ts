import type { Id, Notification, UnreadCount } from '../../src/core/records';
import { unlockedPromotions } from './promotions';
import { isBlocked, seesActivity } from './relationships';
import { day } from './time';
import type { Beer, Checkin, MentionedText, Person, Promotion, Venue, WorldEvent } from './types';
import type { World } from './world';

// Notifications are not stored but derived, so that they disappear with the toast, comment or check-in that caused them.

/** One thing that a person is notified of. */
export interface InboxEntry {
  type: Notification['notification_type'];
  at: number;
  checkin: Checkin;
  /** Who acted; nobody for a promotion. */
  by?: Person;
  promotion?: Promotion;
}

export type VenueUpdate = { venue: Venue; at: number } & ({ beers: Beer[] } | { events: WorldEvent[] });

/** Newest first. */
export function inboxEntries(world: World, person: Person): InboxEntry[] {
  const byOthers = world.checkins
    .filter(checkin => seesActivity(person, checkin.by))
    .flatMap(checkin => entriesOfCheckin(world, person, checkin))
    .filter(({ by }) => by && by !== person && !isBlocked(person, by));
  const promotions = unlockedPromotions(world, person).map((unlocked): InboxEntry => ({
    type: 'promo',
    at: unlocked.checkin.at,
    ...unlocked,
  }));
  return [...byOthers, ...promotions].sort((a, b) => b.at - a.at);
}

function entriesOfCheckin(world: World, person: Person, checkin: Checkin): InboxEntry[] {
  const entries: InboxEntry[] = [];
  const add = (type: InboxEntry['type'], by: Id, at: number) => entries.push({ type, at, checkin, by: world.people.get(by) });
  const mentions = (text: MentionedText) => text.mentions.some(({ uid }) => uid === person.uid);
  const isOwn = checkin.by === person;

  if (isOwn) for (const { by, at } of checkin.toasts) add('toast', by, at);
  if (mentions(checkin)) add('checkinTag', checkin.by.uid, checkin.at);
  if (checkin.tagged.includes(person.uid)) add('checkinFriendTag', checkin.by.uid, checkin.at);

  // On somebody else's check-in, a person who has commented hears of the author's later comments.
  let hasCommented = false;
  for (const comment of checkin.comments) {
    if (mentions(comment)) add('commentTag', comment.by.uid, comment.at);
    else if (isOwn || (hasCommented && comment.by === checkin.by)) add('comment', comment.by.uid, comment.at);
    hasCommented ||= comment.by === person;
  }
  return entries;
}

/** For each followed venue: the beers added in the last week, and the events that have not ended. Newest first. */
export function venueUpdates(world: World, person: Person): VenueUpdate[] {
  const updates: VenueUpdate[] = [];
  for (const venue of world.venues.values()) {
    const alerts = person.venueAlerts.get(venue.venue_id);
    if (!alerts) continue;
    const taps = venue.taps.filter(tap => tap.since > Date.now() - 7 * day).sort((a, b) => b.since - a.since);
    if (taps.length && alerts !== 'events') updates.push({ venue, at: taps[0].since, beers: taps.map(tap => tap.beer) });
    const events = world.upcomingEvents().filter(event => event.venue === venue);
    if (events.length && alerts !== 'beers') updates.push({ venue, at: Math.max(...events.map(event => event.announced)), events });
  }
  return updates.sort((a, b) => b.at - a.at);
}

/** Open friend requests, and what has arrived since the inbox was last read. */
export function unreadCount(world: World, person: Person): UnreadCount {
  const isUnread = ({ at }: { at: number }) => at > person.inboxReadAt;
  const unread = inboxEntries(world, person).filter(isUnread);
  const count = (...types: InboxEntry['type'][]) => unread.filter(entry => types.includes(entry.type)).length;
  return {
    friends: person.requests.size,
    comments: count('comment', 'commentTag'),
    toasts: count('toast'),
    others: count('checkinTag', 'checkinFriendTag', 'promo'),
    news: world.news.filter(isUnread).length,
    venues: venueUpdates(world, person).filter(isUnread).length,
  };
}
