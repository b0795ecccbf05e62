import type { AccountMessage, Day, Id, SubscribeStatus, UserPref, UserSettings } from '../../src/core/records';
import type { Point } from './geo';
import type { Family, Style } from './styles';

// The stored entities. Times are epoch milliseconds. `Records` turns them into the API's records for each caller.

export interface Person {
  uid: Id;
  user_name: string;
  password: string;
  token: string;
  first_name: string;
  last_name: string;
  email: string;
  location: string;
  bio: string;
  joined: number;
  supporter: boolean;
  moderator: boolean;
  face?: Face;
  avatar?: string; // paths of uploaded pictures
  cover?: string;
  friends: Set<Id>;
  requests: Set<Id>; // senders of open friend requests
  declined: Set<Id>; // senders of declined ones, which can still be accepted
  blocks: Map<Id, number>; // blocked person to the time of the block
  friendAlerts: Map<Id, 'all' | 'nearby'>;
  groups: Group[];
  settings: UserSettings;
  prefs: Map<string, UserPref>; // by name
  messages: AccountMessage[]; // not yet hidden
  pushTokens: Map<string, string>; // push token to device id
  facebook?: { token: string; id: string };
  beerAlerts: Set<Id>;
  venueAlerts: Map<Id, SubscribeStatus['subscribe_type']>;
  suggestedVenues: Set<Id>; // to be told when they get verified
  recentItems: { item_type: 'Beer' | 'Brewery' | 'Venue'; id: Id }[];
  hiddenTiles: Set<Id>;
  inboxReadAt: number;
  badges: EarnedBadge[];
}

/** How a portrait is drawn. */
export interface Face {
  skin: string;
  hair: string;
  cut: 'short' | 'long' | 'curls' | 'bun' | 'bald' | 'bob' | 'cap' | 'waves';
  beard?: 'full' | 'moustache';
  glasses?: true;
  shirt: string;
  ground: [string, string];
}

export interface Brewery {
  brewery_id: Id;
  name: string;
  type: string;
  street?: string;
  city: string;
  state: string;
  country: string;
  at: Point;
  text: string;
  art: string;
  /** The parent company. */
  owner?: Brewery;
  /** Out of business. */
  closed?: boolean;
  /** Only a claimed brewery has one. `otherLikes` counts the people outside this small world. */
  account?: { uid: Id; likes: Set<Id>; otherLikes: number };
}

export interface Beer {
  bid: Id;
  name: string;
  brewery: Brewery;
  style: Style;
  abv: number;
  ibu: number;
  art: string;
  text: string;
  retired: boolean;
  /** Ratings of people outside this small world, and of those in it. */
  ratings: { count: number; sum: number };
  variantOf?: Beer;
  vintageOf?: Beer;
  /** The brewery that it was made with. */
  partner?: Brewery;
}

export interface Venue {
  venue_id: Id;
  name: string;
  category: string;
  street: string;
  at: Point;
  verified: boolean;
  closed: boolean;
  home: boolean;
  brewery?: Brewery;
  taps: { beer: Beer; since: number }[];
}

export interface WorldEvent {
  event_id: Id;
  name: string;
  text: string;
  venue: Venue;
  /** The organiser's page. */
  link?: string;
  announced: number;
  start: number;
  end: number;
  /** `end` is a guess, which nobody is told. */
  hasOpenEnd: boolean;
  going: Set<Id>;
  interested: Set<Id>;
}

export interface MentionedText {
  text: string;
  mentions: { uid: Id; first: number; last: number }[];
}

export interface Comment extends MentionedText {
  comment_id: Id;
  by: Person;
  at: number;
}

export interface Photo {
  photo_id: Id;
  /** The photo that it replaced, which the app deletes afterwards. */
  replaced?: Id;
  /** Path of the picture on this server. */
  path: string;
}

export interface Checkin extends MentionedText {
  checkin_id: Id;
  by: Person;
  at: number;
  beer: Beer;
  rating: number;
  venue?: Venue;
  boughtAt?: Venue;
  event?: WorldEvent;
  container: Id;
  flavours: Id[];
  tagged: Id[];
  badges: EarnedBadge[];
  photo?: Photo;
  toasts: { by: Id; at: number }[]; // newest first
  comments: Comment[]; // oldest first
}

export interface EarnedBadge {
  user_badge_id: Id;
  badge_id: Id;
  at: number;
  level: number; // 1 on a badge without levels
  isRetro: boolean; // earned with check-ins from before the badge existed
  checkin: Checkin; // what unlocked it
}

export interface ItemList {
  list_id: Id; // 0 on the wish list
  owner: Person;
  name: string;
  text: string;
  isPublic: 0 | 1 | 2;
  /** Its entries keep details, such as a price and notes. */
  keepsDetails: boolean;
  offersRemoval: boolean;
  created: number;
  changed: number;
  items: ListEntry[];
}

/** A beer, a brewery or a venue on a list, and what the list's owner noted about it. */
export interface ListEntry {
  list_item_id: Id;
  beer?: Beer;
  brewery?: Brewery;
  venue?: Venue;
  created: number;
  quantity: number;
  container?: Id;
  price?: number;
  boughtAt?: Venue;
  bought?: Day;
  bottled?: Day;
  bestBy?: Day;
  notes?: string;
  photo?: string; // path on this server
}

/** A private set of friends. */
export interface Group {
  list_id: Id;
  name: string;
  members: Set<Id>;
}

export interface NewsItem {
  title: string;
  text: string;
  picture: string; // path on this server
  link: string;
  at: number;
}

/** Unlocked by checking in a beer of the style family between `start` and `end`. */
export interface Promotion {
  promo_id: Id;
  name: string;
  description: string; // HTML
  legal: string; // HTML
  picture: string; // path on this server
  link?: { text: string; url: string };
  family: Family;
  start: number;
  end: number;
}
