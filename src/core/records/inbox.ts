import type { Badge } from './badge';
import type { Beer, BeerItem } from './beer';
import type { Brewery } from './brewery';
import type { DateText, Id, Items, Url } from './common';
import type { Event } from './event';
import type { SubscribeStatus, UserEntry } from './user';
import type { Venue } from './venue';

export interface Notification {
  notification_type: 'toast' | 'comment' | 'commentTag' | 'checkinTag' | 'checkinFriendTag' | 'promo';
  // In that order: toasted, commented, mentioned in a comment, mentioned in a check-in, tagged as a friend, promotion.
  users: UserEntry[]; // those who acted, newest first
  count: number; // how many acted in total
  checkin_id: Id;
  checkin_owner: boolean; // the check-in is the caller's
  created_at: DateText;
  // the promo_ fields for 'promo', else beer and brewery
  meta: Partial<{ beer: Beer; brewery: Brewery; promo_id: Id; promo_name: string; promo_image: { image: Url }; promo_description: string }>;
}

export interface NewsItem {
  news_title: string;
  news_text: string;
  news_image_link: Url;
  news_link: Url; // may be ""
  created_at: DateText;
}

export interface VenueUpdate {
  // news from a venue that the caller follows
  venue: Venue;
  created_at: DateText;
  objects: { type: 'beer'; count: number; items: BeerItem[] } | { type: 'events'; count: number; items: { event: Event }[] };
}

export interface Promotion {
  promo_name: string;
  promo_image?: { image: Url; size: { width: number; height: number } };
  promo_description: string;
  promo_legal: string; // HTML
  promo_link: Url;
  promo_link_text: string; // link and link text may be ""

  promo_earned_date: DateText;
  promo_active: boolean; // only /promotions/view

  // only /checkin/add
  promo_type: string; // 'verified_venue' | others
  promo_type_enhanced: string; // with 'verified_venue': 'verified_venue_festival' | 'reused_verified_venue' | 'new_verified_venue' | ''
  // otherwise: 'local_badges' | 'standard' | 'did_you_know'
  promo_description_raw: string; // shown by 'local_badges' instead of promo_description
  venue?: Venue & { venue_location_clean: string; group_id?: Id; subscribe_status: SubscribeStatus }; // 'verified_venue'
  local_badges?: Items<Badge>; // 'local_badges'
}
