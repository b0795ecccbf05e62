import { createHash } from 'node:crypto';
import type { Id, UnreadCount, UserSettings } from '../../src/core/records';
import { badgesDue } from './badge-rules';
import type { Beer, BeerList, Brewery, Checkin, Comment, Group, Person, Venue, WorldEvent } from './types';

export type NewPerson = Pick<Person, 'user_name' | 'password' | 'first_name' | 'last_name' | 'email'>;
export type NewCheckin = Pick<Checkin, 'by' | 'beer' | 'text'> & Partial<Omit<Checkin, 'checkin_id' | 'badges'>>;

/** All data of the service, in memory. */
export class World {
  readonly started = Date.now();
  readonly people = new Map<Id, Person>();
  readonly breweries = new Map<Id, Brewery>();
  readonly beers = new Map<Id, Beer>();
  readonly venues = new Map<Id, Venue>();
  readonly events = new Map<Id, WorldEvent>();
  readonly uploads = new Map<string, { type: string; data: Buffer }>();
  lists: BeerList[] = [];
  groups: Group[] = [];
  /** Newest first. */
  checkins: Checkin[] = [];
  private lastId = 1000;
  private badgesAwarded = 0;

  nextId(): Id {
    return ++this.lastId;
  }

  /** A separate counter: some badges depend on the time of day, and must not shift the ids of other records. */
  nextBadgeId(): Id {
    return ++this.badgesAwarded;
  }

  addPerson(facts: NewPerson & Partial<Person>): Person {
    const person: Person = {
      uid: this.nextId(),
      // Derived from the credentials, so that a restart signs nobody out.
      token: createHash('sha256').update(`${facts.user_name}\n${facts.password}`).digest('hex').slice(0, 40),
      location: '',
      bio: '',
      joined: Date.now(),
      supporter: false,
      moderator: false,
      friends: new Set(),
      requests: new Set(),
      declined: new Set(),
      settings: newSettings(),
      pushTokens: new Map(),
      beerAlerts: new Set(),
      venueAlerts: new Map(),
      recentItems: [],
      hiddenTiles: new Set(),
      ignoredBeers: new Set(),
      inboxReadAt: 0,
      badges: [],
      ...facts,
    };
    this.people.set(person.uid, person);
    return person;
  }

  personWithToken(token: string | undefined): Person | undefined {
    return token ? [...this.people.values()].find(person => person.token === token) : undefined;
  }

  personNamed(user_name: string): Person | undefined {
    const wanted = user_name.trim().toLowerCase();
    return [...this.people.values()].find(person => person.user_name.toLowerCase() === wanted);
  }

  befriend(a: Person, b: Person): void {
    a.friends.add(b.uid);
    b.friends.add(a.uid);
    for (const [one, other] of [
      [a, b],
      [b, a],
    ]) {
      one.requests.delete(other.uid);
      one.declined.delete(other.uid);
    }
  }

  addCheckin(facts: NewCheckin): Checkin {
    const checkin: Checkin = {
      checkin_id: this.nextId(),
      at: Date.now(),
      mentions: [],
      rating: 0,
      container: 0,
      flavours: [],
      tagged: [],
      toasts: [],
      comments: [],
      ...facts,
      badges: [],
    };
    this.checkins.unshift(checkin);
    this.rate(checkin.beer, 0, checkin.rating);
    checkin.badges = badgesDue(this.checkinsOf(checkin.by), checkin).map(({ badge_id }) => ({
      user_badge_id: this.nextBadgeId(),
      badge_id,
      at: checkin.at,
    }));
    checkin.by.badges.unshift(...checkin.badges);
    return checkin;
  }

  removeCheckin(checkin: Checkin): void {
    this.checkins = this.checkins.filter(other => other !== checkin);
    this.rate(checkin.beer, checkin.rating, 0);
  }

  /** Updates the mean rating of a beer when one rating changes; 0 is no rating. */
  rate(beer: Beer, before: number, after: number): void {
    beer.ratings.count += Number(after > 0) - Number(before > 0);
    beer.ratings.sum += after - before;
  }

  findComment(id: Id): { checkin: Checkin; comment: Comment } | undefined {
    for (const checkin of this.checkins) {
      const comment = checkin.comments.find(one => one.comment_id === id);
      if (comment) return { checkin, comment };
    }
    return undefined;
  }

  checkinsOf(person: Person, beer?: Beer): Checkin[] {
    return this.checkins.filter(checkin => checkin.by === person && (!beer || checkin.beer === beer));
  }

  /** Open friend requests, and what arrived since the inbox was last read. */
  unread(person: Person): UnreadCount {
    const since = person.inboxReadAt;
    const mine = this.checkinsOf(person);
    const count = (times: { at: number; by: Person | Id }[]) =>
      times.filter(one => one.at > since && one.by !== person && one.by !== person.uid).length;
    return {
      friends: person.requests.size,
      comments: count(mine.flatMap(checkin => checkin.comments)),
      toasts: count(mine.flatMap(checkin => checkin.toasts)),
      news: 0,
      others: 0,
      venues: 0,
    };
  }
}

function newSettings(): UserSettings {
  return {
    is_private: 0,
    user_block_count: 0,
    retro_status: 1,
    wish_list_subscribe_status: 0,
    contact: { twitter: '', facebook: '', foursquare: '' },
    settings: {
      is_search: 1,
      is_oc_opt: 0,
      badge: { badges_to_twitter: 0, badges_to_facebook: 0 },
      checkin: { checkin_to_twitter: 0, checkin_to_facebook: 0, checkin_to_foursquare: 0 },
      notifications: { toast: 1, comment: 1, friend: 1 },
      push_devices: { device_udid: { items: [] } },
    },
  };
}
