import type { Beer } from './beer';
import type { Brewery } from './brewery';
import type { DateText, Flag, Id, Items, Url } from './common';
import type { User, UserEntry } from './user';
import type { Venue } from './venue';

/** A badge as lists carry it. */
export interface Badge {
  badge_id: Id; // the kind of badge
  user_badge_id: Id; // one user's earned badge; 0 = not earned
  badge_name: string; // contains "Level" when it has levels
  media?: { badge_image_sm: Url; badge_image_md: Url; badge_image_lg: Url };
  badge_image?: { sm: Url; lg: Url }; // the same pictures, as nearby, venue and check-in badges name them
  badge_active_status: Flag; // 0 = retired
  has_badge: boolean;
  earned_at?: DateText;
  level_status: number; // the level reached, 0 = none
  level_top_status: boolean;
  levels?: { count: number; items: unknown[] }; // levels reached
  badge_pack?: Id;
  badge_pack_name?: string; // set: the entry stands for a pack, not for one badge
  badge_pack_progress?: { completed: number; total: number };
  is_local_badge?: boolean;
  venue_name?: string; // only /checkin/add
  distance?: number;
  venue?: Venue & { clean_address?: string }; // only nearby badges (clean_address: in promotions)
  badge_status?: BadgeProgress; // also on a venue's local_badges
}

/** A badge in the response of /checkin/add. */
export interface NewBadge extends Badge {
  badge_description: string; // HTML
  is_sponsored: boolean;
}

/** The response of /badges/status and /badges/view. */
export interface BadgeDetails extends NewBadge {
  badge_hint: string; // HTML
  category_id: number; // 1 and 2: core categories, the only ones earned retroactively
  created_at: DateText; // earned: when; not earned: when the badge was made
  badge_created_at?: DateText; // earned badges: when the badge was made
  retro_status: boolean; // the user's setting for retroactive badges
  retro_status_badge: boolean; // this badge was earned retroactively
  badge_update_status?: { is_updated: boolean; message: string; url: Url };
  user: User; // the owner
  friends: Items<UserEntry>; // friends who have it
  beer?: Beer;
  brewery?: Brewery; // beer, brewery and venue: what unlocked the badge
  qualifying_beers?: Items<{ beer: Beer }>;
  qualifying_venues?: Items<{ venue: Venue }>;
  badge_status_list: Items<BadgeStatusItem>;
  special_status_list?: Items<{
    name: string;
    group_type: string; // 'style_count' | 'traveller' | 'brewery_country' | others
    items: { item_id?: Id; item_name: string; first_created_at?: DateText; total_count?: number; venue?: Venue; created_at?: DateText }[];
  }>;
}

export interface BadgeProgress {
  status: string; // 'trackable': progress can be shown
  current: number;
  required: number;
  percentage: number;
  actual_count: number;
  badge_hint?: string; // HTML, towards the next level
}
export type BadgeStatusItem =
  // all entries of one list are of one kind
  | { beer: Beer; brewery: Brewery; created_at: DateText }
  | { venue: Venue; total_count: number; created_at: DateText }
  | { item_name: string; first_created_at: DateText };
export type BadgeSegment = 'beer' | 'venue' | 'special' | 'local_badges';
