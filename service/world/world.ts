import { createHash } from 'node:crypto';
import type { Id, UserSettings } from '../../src/core/records';
import { badgesDue, type DueBadge } from './badge-rules';
import { firstHarbour, homeRegion, nowhere, type Point } from './geo';
import { ashore, pointOf, spotOf } from './town-plan';
import type { Beer, Brewery, Checkin, Comment, ItemList, NewsItem, Person, Promotion, Venue, WorldEvent } from './types';

export type NewPerson = Pick<Person, 'user_name' | 'password' | 'first_name' | 'last_name' | 'email'>;
export type NewCheckin = Pick<Checkin, 'by' | 'beer' | 'text'> & Partial<Omit<Checkin, 'badges'>>;

/** All data of the service, in memory. */
export class World {
  readonly started = Date.now();
  readonly people = new Map<Id, Person>();
  readonly breweries = new Map<Id, Brewery>();
  readonly beers = new Map<Id, Beer>();
  readonly venues = new Map<Id, Venue>();
  readonly events = new Map<Id, WorldEvent>();
  /** Product codes, each with the beers that carry it. */
  readonly barcodes = new Map<string, { confirmed: Set<Beer>; proposed: Set<Beer> }>();
  readonly uploads = new Map<string, { type: string; data: Buffer }>();
  lists: ItemList[] = [];
  promotions: Promotion[] = [];
  /** Newest first. */
  news: NewsItem[] = [];
  /** Newest first. */
  checkins: Checkin[] = [];
  /** The middle of Skerrymouth, where nearly everything happens. */
  harbour = firstHarbour;
  isTownSettled = false;
  private lastId = 1000;
  /** A separate counter: some badges depend on the time of day, and must not shift the ids of other records. */
  private badgesAwarded = 0;
  private lastTime = this.started;

  /** The current time, never the same twice: what happens right after the inbox was read must count as unread. */
  now(): number {
    return (this.lastTime = Math.max(Date.now(), this.lastTime + 1));
  }

  nextId(): Id {
    return ++this.lastId;
  }

  /** The town moves once, to the first position that the service hears of, so that there is something nearby anywhere on earth. */
  settleTown({ lat, lng }: Point): void {
    // Nobody is in the ocean around 0, 0: that is the middle of a map which has had no position.
    if (this.isTownSettled || Math.hypot(lat, lng) < 1) return;
    this.isTownSettled = true;
    // World maps end short of the poles.
    this.placeTown({ lat: Math.max(-85, Math.min(85, lat)), lng });
  }

  /** Moves the harbour with its venues and breweries, and keeps them and those of other regions out of the water. */
  placeTown(harbour: Point): void {
    const move = (place: { at: Point }, from: Point) => (place.at = pointOf(ashore(spotOf(place.at, from)), harbour));
    for (const venue of this.venues.values()) move(venue, this.harbour);
    for (const brewery of this.breweries.values())
      if (brewery.at !== nowhere) move(brewery, brewery.state === homeRegion ? this.harbour : harbour);
    this.harbour = harbour;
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
      blocks: new Map(),
      friendAlerts: new Map(),
      groups: [],
      settings: newSettings(),
      prefs: new Map(),
      messages: [],
      pushTokens: new Map(),
      beerAlerts: new Set(),
      venueAlerts: new Map(),
      suggestedVenues: new Set(),
      recentItems: [],
      hiddenTiles: new Set(),
      inboxReadAt: this.now(),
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

  addCheckin(facts: NewCheckin): Checkin {
    const checkin: Checkin = {
      checkin_id: facts.checkin_id ?? this.nextId(),
      at: facts.at ?? this.now(),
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
    for (const due of badgesDue(this, this.checkinsOf(checkin.by), checkin)) this.award(checkin, due);
    // Alerts about a wish end when it has come true.
    if (checkin.by.settings.wish_list_subscribe_status) checkin.by.beerAlerts.delete(checkin.beer.bid);
    return checkin;
  }

  award(checkin: Checkin, { badge, level, isRetro }: DueBadge): void {
    const earned = { user_badge_id: ++this.badgesAwarded, badge_id: badge.badge_id, at: checkin.at, level, isRetro, checkin };
    checkin.badges.push(earned);
    checkin.by.badges.unshift(earned);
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

  /** A code without a confirmed beer takes this one. Otherwise the proposal waits beside the confirmed ones. */
  proposeBarcode(code: string, beer: Beer): void {
    const known = this.barcodes.get(code) ?? { confirmed: new Set(), proposed: new Set() };
    this.barcodes.set(code, known);
    if (known.confirmed.size && !known.confirmed.has(beer)) return void known.proposed.add(beer);
    known.confirmed.add(beer);
    known.proposed.delete(beer);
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

  /** Events that have not ended, the next one first. */
  upcomingEvents(): WorldEvent[] {
    return [...this.events.values()].filter(event => event.end >= Date.now()).sort((a, b) => a.start - b.start);
  }

  /** The last one first. */
  pastEvents(): WorldEvent[] {
    return [...this.events.values()].filter(event => event.end < Date.now()).sort((a, b) => b.start - a.start);
  }

  /** Those of the events that the person goes to or is interested in. */
  eventsOf({ uid }: Person, events = this.upcomingEvents()): WorldEvent[] {
    return events.filter(event => event.going.has(uid) || event.interested.has(uid));
  }

  /** The lists of `owner` whose visibility includes `viewer`. */
  listsOf(owner: Person, viewer: Person): ItemList[] {
    const isShared = ({ isPublic }: ItemList) => isPublic === 1 || (isPublic === 2 && owner.friends.has(viewer.uid));
    return this.lists.filter(list => list.owner === owner && (owner === viewer || isShared(list)));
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
