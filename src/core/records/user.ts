import type { Badge } from './badge';
import type { CheckinBlock, Photo } from './checkin';
import type { DateText, Flag, Id, Items, Url } from './common';
import type { Event } from './event';
import type { CustomList } from './list';

export interface UserEntry {
  user: User;
}

export interface BlockedUser extends UserEntry {
  /** When the block was made. */
  created_at?: DateText;
}

/** A user as lists, check-ins and search hits carry them. */
export interface User {
  uid: Id;
  user_name: string;
  first_name: string;
  /** May be "". */
  last_name: string;
  /** A Gravatar address until the user uploads a picture. */
  user_avatar: Url;
  /** Towards the caller. */
  relationship: Relationship;
  is_supporter: boolean;
  /** Search hits lack it. */
  is_moderator?: boolean;
  /** Search hits lack it. */
  is_private?: Flag;
  /** 'venue' or 'brewery'; anything else is a person. Search hits lack it. */
  account_type?: string;
  /** Of a venue's account. */
  venue_details?: { venue_id: Id };
  /** Of a brewery's account. */
  brewery_details?: { brewery_id: Id };
}

/** The response of /user/info. */
export interface UserDetails extends User {
  is_moderator: boolean;
  is_private: Flag;
  account_type: string;
  user_avatar_hd: Url;
  /** Ends in "cover_default.jpg" until one is uploaded. */
  user_cover_photo: Url;
  bio: string;
  location: string;
  date_joined: DateText;
  /** `blocked_you`: the caller blocks this user and may lift it. `blocked_them`: the user blocks the caller. */
  block_status: 'none' | 'blocked_you' | 'blocked_them';
  /** The caller's alerts about this friend. */
  subscribe?: SubscribeStatus;
  /** The names of the linked accounts; "" where none is linked. */
  contact: { twitter: string; facebook: string; foursquare: string };
  /** `total_beers` counts distinct ones. */
  stats: { total_checkins: number; total_beers: number; total_badges: number; total_friends: number };
  /** Only on the caller's own record. */
  settings?: { email_address: string };
  /** Needs `compact=enhanced`. */
  media?: Items<Photo>;
  /** Needs `compact=enhanced`. */
  checkins?: CheckinBlock;
  /** Needs `compact=enhanced`. */
  events?: Items<Event>;
  /** Needs `compact=enhanced`. */
  customlists?: Items<CustomList>;
  /** Needs `compact=enhanced`. Not on the caller's own record. */
  friends_in_common?: Items<UserEntry>;
  /** Needs `badges=true`. */
  badges?: Items<Badge>;
  /** Needs `rating_breakdown=true`. One entry for each score from 0.25 to 5. */
  rating_breakdown?: Items<{ rating_score: number; count: number }>;
}

/**
 * Between the caller and a user.
 *
 * - `pending_them`: the caller has asked, the user has not answered.
 * - `pending_you`: the user has asked the caller.
 * - `ignored`: the caller declined the user's request. It can still be accepted.
 * - `ignored_you`, `ignored_them`: a declined request, by direction. Only from /user/relationship.
 * - `blocked_you`, `blocked_them`: as in `block_status`.
 */
export type Relationship =
  | 'self'
  | 'friends'
  | 'none'
  | 'unknown'
  | 'pending_them'
  | 'pending_you'
  | 'ignored'
  | 'ignored_you'
  | 'ignored_them'
  | 'blocked_you'
  | 'blocked_them';

export interface SubscribeStatus {
  is_subscribed: boolean;
  /** For friends all, nearby or none; for venues all, beers, events or none. Beers have only `is_subscribed`. */
  subscribe_type?: 'all' | 'nearby' | 'none' | 'beers' | 'events';
}

/** A private set of friends. */
export interface Group {
  list_id: Id;
  list_name: string;
  member_count: number;
  members?: { users: Items<UserEntry> };
  /** Only from /activitylist. */
  is_in_list?: boolean;
}
