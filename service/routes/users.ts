/*
 * Answers three GET routes about a person: the full profile, a page of check-ins and a page of
 * photos. The profile is merged from the base user record, then details, then the embedded lists,
 * and a key in a later part replaces the same key in an earlier one. What the caller may not see
 * is blanked or emptied through request.canSee, while the totals in stats are always filled in.
 */
import type { UserDetails } from '../../src/core/records';
import type { ApiRequest } from '../api-request';
import { checkinPage, firstCheckins, firstPhotos, photoPage } from '../checkin-pages';
import { dateText, items } from '../format';
import type { Router } from '../router';
import { heldBadges } from '../world/badge-rules';
import type { Checkin, Person } from '../world/types';
import type { World } from '../world/world';

/** Profiles, with their check-ins and photos. */
export function userRoutes({ world, get }: Router): void {
  get('/user/info/:name?', request => {
    // The profile takes namedPerson and does its own hiding, whereas the two routes below take
    // visiblePerson and filter by author alone.
    const person = request.namedPerson;
    return { user: { ...request.records.user(person), ...details(request, world, person), ...embeddedLists(request, world, person) } };
  });
  get('/user/checkins/:name?', request => checkinPage(request, world, writtenBy(request.visiblePerson)));
  get('/user/photos/:name?', request => photoPage(request, world, writtenBy(request.visiblePerson)));
}

const writtenBy = (person: Person) => (checkin: Checkin) => checkin.by === person;

/**
 * Hidden location and contact fields come back as empty strings, so the keys stay present. The
 * e-mail address goes only to the person themself, and anyone else gets subscribe instead. Three
 * check-ins of two beers give total_checkins 3 and total_beers 2.
 */
function details(request: ApiRequest, world: World, person: Person) {
  const { caller, records } = request;
  const checkins = world.checkinsOf(person);
  const visible = request.canSee(person);
  return {
    user_avatar_hd: records.avatar(person),
    user_cover_photo: records.address(person.cover ?? '/pictures/cover_default.jpg'),
    bio: person.bio,
    location: visible ? person.location : '',
    date_joined: dateText(person.joined),
    block_status: caller.blocks.has(person.uid) ? 'blocked_you' : person.blocks.has(caller.uid) ? 'blocked_them' : 'none',
    contact: visible ? person.settings.contact : { twitter: '', facebook: '', foursquare: '' },
    stats: {
      total_checkins: checkins.length,
      total_beers: new Set(checkins.map(one => one.beer)).size,
      total_badges: heldBadges(person).length,
      total_friends: person.friends.size,
    },
    ...(person === caller ? { settings: { email_address: person.email } } : { subscribe: records.friendAlerts(person.uid) }),
  } satisfies Partial<UserDetails>;
}

/** The lists that the request's flags ask for. They are empty where the caller may not see the person's activity. */
function embeddedLists(request: ApiRequest, world: World, person: Person) {
  const { caller, records } = request;
  const visible = request.canSee(person);
  const ifVisible = <T>(all: T[]) => (visible ? all : []);
  // For a hidden person this rejects every check-in, so the rating breakdown still has its rows,
  // each with a count of 0.
  const shown = (checkin: Checkin) => visible && checkin.by === person;
  const size = request.limit(5);
  const lists: Partial<UserDetails> = {};

  if (request.text('compact') === 'enhanced') {
    lists.media = items(firstPhotos(request, world, shown, size));
    lists.checkins = firstCheckins(request, world, shown, `/user/checkins/${person.user_name}`, size);
    const events = ifVisible(world.eventsOf(person));
    lists.events = items(events.slice(0, size).map(event => records.event(event, person)));
    lists.customlists = items(
      ifVisible(world.listsOf(person, caller))
        .slice(0, size)
        .map(list => records.list(list)),
    );
    // Left out on the caller's own profile, where the overlap would be their whole friend list.
    if (person !== caller) lists.friends_in_common = items(records.users([...person.friends].filter(uid => caller.friends.has(uid))));
  }
  if (request.flag('badges')) {
    const badges = ifVisible(heldBadges(person)).slice(0, request.number('badgeLimit') ?? 5);
    // A badge without a record is dropped after the limit was applied, so the list can be shorter
    // than badgeLimit.
    lists.badges = items(badges.flatMap(earned => records.badge(earned.badge_id, earned) ?? []));
  }
  if (request.flag('rating_breakdown')) {
    const checkins = world.checkins.filter(shown);
    // Quarter steps from 0.25 (index 0) to 5 (index 19). Quarters are exact in floating point, so
    // the strict comparison below is reliable.
    const scores = Array.from({ length: 20 }, (_, index) => (index + 1) / 4);
    lists.rating_breakdown = items(
      scores.map(score => ({ rating_score: score, count: checkins.filter(one => one.rating === score).length })),
    );
  }
  return lists;
}
