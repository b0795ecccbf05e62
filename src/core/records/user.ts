import type { Badge } from './badge';
import type { CheckinBlock, Photo } from './checkin';
import type { DateText, Flag, Id, Items, Url } from './common';
import type { Event } from './event';
import type { CustomList } from './list';

export interface UserEntry {
  user: User;
}

export interface BlockedUser extends UserEntry {
  created_at?: DateText; // when the block was made
}

/** A user as lists, check-ins and search hits carry them. */
export interface User {
  uid: Id;
  user_name: string;
  first_name: string;
  last_name: string; // may be ""
  user_avatar: Url; // a Gravatar address until the user uploads a picture
  relationship: Relationship; // towards the caller
  is_supporter: boolean;
  // The API sends the next three; search hits lack them.
  is_moderator?: boolean;
  is_private?: Flag;
  account_type?: string; // 'venue' | 'brewery' | anything else: a person
  venue_details?: { venue_id: Id };
  brewery_details?: { brewery_id: Id }; // for those two account types
}

/** The response of /user/info. */
export interface UserDetails extends User {
  is_moderator: boolean;
  is_private: Flag;
  account_type: string;
  user_avatar_hd: Url;
  user_cover_photo: Url; // ends in "cover_default.jpg" until one is uploaded
  bio: string;
  location: string;
  date_joined: DateText;
  block_status: 'none' | 'blocked_you' | 'blocked_them'; // blocked_you: the caller blocks this user and may lift it; blocked_them: the user blocks the caller
  subscribe?: SubscribeStatus; // the caller's alerts about this friend
  contact: { twitter: string; facebook: string; foursquare: string }; // linked account names, "" = not linked
  stats: { total_checkins: number; total_beers: number; total_badges: number; total_friends: number }; // total_beers: distinct ones
  settings?: { email_address: string }; // own record only
  media?: Items<Photo>;
  checkins?: CheckinBlock;
  events?: Items<Event>; // media, checkins, events, customlists and friends_in_common need compact=enhanced
  customlists?: Items<CustomList>;
  friends_in_common?: Items<UserEntry>; // not on the caller's own record
  badges?: Items<Badge>; // badges=true
  rating_breakdown?: Items<{ rating_score: number; count: number }>; // rating_breakdown=true; one entry per score 0.25 to 5
}

export type Relationship =
  | 'self'
  | 'friends'
  | 'none'
  | 'unknown'
  | 'pending_them' // the caller has asked, the user has not answered
  | 'pending_you' // the user has asked the caller
  | 'ignored' // the caller declined the user's request; it can still be accepted
  | 'ignored_you'
  | 'ignored_them' // only /user/relationship: a declined request, by direction
  | 'blocked_you'
  | 'blocked_them'; // as in block_status

export interface SubscribeStatus {
  is_subscribed: boolean;
  subscribe_type?:
    | 'all'
    | 'nearby'
    | 'none' // all, nearby and none apply to friends
    | 'beers'
    | 'events'; // all, beers, events and none apply to venues; beers have only is_subscribed
}

export interface Group {
  // a private set of friends
  list_id: Id;
  list_name: string;
  member_count: number;
  members?: { users: Items<UserEntry> };
  is_in_list?: boolean; // only /activitylist
}
