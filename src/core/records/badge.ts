import type { Beer } from './beer';
import type { Brewery } from './brewery';
import type { DateText, Flag, Id, Items, Url } from './common';
import type { User, UserEntry } from './user';
import type { Venue } from './venue';

/** A badge as lists carry it. */
export interface Badge {
  /** Names the kind of badge. */
  badge_id: Id;
  /** Names one user's earned badge; 0 when it is not earned. */
  user_badge_id: Id;
  /** Contains "Level" when the badge has levels. */
  badge_name: string;
  media?: { badge_image_sm: Url; badge_image_md: Url; badge_image_lg: Url };
  /** The same pictures, as the badges of nearby places, venues and check-ins name them. */
  badge_image?: { sm: Url; lg: Url };
  /** 0: can no longer be earned. */
  badge_active_status: Flag;
  has_badge: boolean;
  earned_at?: DateText;
  /** The level reached; 0 for none. */
  level_status: number;
  level_top_status: boolean;
  /** The levels reached. */
  levels?: { count: number; items: unknown[] };
  badge_pack?: Id;
  /** When it is set, the entry stands for a pack, not for one badge. */
  badge_pack_name?: string;
  badge_pack_progress?: { completed: number; total: number };
  is_local_badge?: boolean;
  /** Only from /checkin/add. */
  venue_name?: string;
  distance?: number;
  /** Only for nearby badges; `clean_address` only in promotions. */
  venue?: Venue & { clean_address?: string };
  /** Also on a venue's `local_badges`. */
  badge_status?: BadgeProgress;
}

/** A badge in the response of /checkin/add. */
export interface NewBadge extends Badge {
  /** HTML. */
  badge_description: string;
  is_sponsored: boolean;
}

/** The response of /badges/status and /badges/view. */
export interface BadgeDetails extends NewBadge {
  /** HTML. */
  badge_hint: string;
  /** 1 and 2 are the core categories, the only ones earned retroactively. */
  category_id: number;
  /** When it was earned or, if it is not, when the badge was made. */
  created_at: DateText;
  /** Only on earned badges: when the badge was made. */
  badge_created_at?: DateText;
  /** The user's setting: old check-ins count for new badges. */
  retro_status: boolean;
  /** This badge was earned retroactively. */
  retro_status_badge: boolean;
  badge_update_status?: { is_updated: boolean; message: string; url: Url };
  /** The owner. */
  user: User;
  /** Friends who have it. */
  friends: Items<UserEntry>;
  /** With the brewery and the venue, what unlocked the badge. */
  beer?: Beer;
  brewery?: Brewery;
  qualifying_beers?: Items<{ beer: Beer }>;
  qualifying_venues?: Items<{ venue: Venue }>;
  badge_status_list: Items<BadgeStatusItem>;
  special_status_list?: Items<{
    name: string;
    /** 'style_count', 'traveller', 'brewery_country' and others. */
    group_type: string;
    items: { item_id?: Id; item_name: string; first_created_at?: DateText; total_count?: number; venue?: Venue; created_at?: DateText }[];
  }>;
}

export interface BadgeProgress {
  /** With 'trackable' the progress can be shown. */
  status: string;
  current: number;
  required: number;
  percentage: number;
  actual_count: number;
  /** HTML: how to reach the next level. */
  badge_hint?: string;
}

/** All entries of one list are of one kind. */
export type BadgeStatusItem =
  | { beer: Beer; brewery: Brewery; created_at: DateText }
  | { venue: Venue; total_count: number; created_at: DateText }
  | { item_name: string; first_created_at: DateText };

export type BadgeSegment = 'beer' | 'venue' | 'special' | 'local_badges';
