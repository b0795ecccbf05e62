import type { Badge } from './badge';
import type { Beer, BeerItem } from './beer';
import type { Brewery } from './brewery';
import type { DateText, Id, Items, Url } from './common';
import type { Event } from './event';
import type { SubscribeStatus, UserEntry } from './user';
import type { Venue } from './venue';

export interface Notification {
  /** In this order: toasted, commented, mentioned in a comment, mentioned in a check-in, tagged as a friend, promotion. */
  notification_type: 'toast' | 'comment' | 'commentTag' | 'checkinTag' | 'checkinFriendTag' | 'promo';
  /** Those who acted, newest first. */
  users: UserEntry[];
  /** How many acted in total. */
  count: number;
  checkin_id: Id;
  /** The check-in is the caller's. */
  checkin_owner: boolean;
  created_at: DateText;
  /** The `promo_` fields for 'promo', else beer and brewery. */
  meta: Partial<{ beer: Beer; brewery: Brewery; promo_id: Id; promo_name: string; promo_image: { image: Url }; promo_description: string }>;
}

export interface NewsItem {
  news_title: string;
  news_text: string;
  news_image_link: Url;
  /** May be "". */
  news_link: Url;
  created_at: DateText;
}

/** News from a venue that the caller follows. */
export interface VenueUpdate {
  venue: Venue;
  created_at: DateText;
  objects: { type: 'beer'; count: number; items: BeerItem[] } | { type: 'events'; count: number; items: { event: Event }[] };
}

export interface Promotion {
  promo_name: string;
  promo_image?: { image: Url; size?: { width: number; height: number } };
  promo_description: string;
  /** HTML. */
  promo_legal: string;
  /** May be "", like `promo_link_text`. */
  promo_link: Url;
  promo_link_text: string;

  /** Only from /promotions/view. */
  promo_earned_date: DateText;
  /** Only from /promotions/view. */
  promo_active: boolean;

  /** 'verified_venue' and others. Like all that follow, only from /checkin/add. */
  promo_type: string;
  /**
   * With the type 'verified_venue': 'verified_venue_festival', 'reused_verified_venue', 'new_verified_venue' or ''. Otherwise
   * 'local_badges', 'standard' or 'did_you_know'.
   */
  promo_type_enhanced: string;
  /** Shown for 'local_badges' in place of `promo_description`. */
  promo_description_raw: string;
  /** Comes with 'verified_venue'. */
  venue?: Venue & { venue_location_clean: string; group_id?: Id; subscribe_status: SubscribeStatus };
  /** Comes with 'local_badges'. */
  local_badges?: Items<Badge>;
}
