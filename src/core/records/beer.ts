import type { Brewery, BreweryName } from './brewery';
import type { Checkin, CheckinBlock, Photo } from './checkin';
import type { DateText, Flag, Id, Items, Unit, Url } from './common';
import type { SubscribeStatus, UserEntry } from './user';
import type { Venue } from './venue';

export interface BeerStyle {
  type_id: Id;
  type_name: string;
}

export interface ServingType {
  container_id: Id;
  container_name: string;
  container_image_url: Url;
  container_description?: string;
}

export interface FlavorTag {
  tag_id: Id;
  tag_name: string;
}

/** A beer as lists, check-ins and search hits carry it. */
export interface Beer {
  bid: Id;
  beer_name: string;
  beer_label: Url;
  beer_style: string;
  beer_abv: number;
  /** 0 when it is not known. */
  beer_ibu: number;
  is_in_production: Flag;
  /** The mean of all users' ratings, up to 5; 0 for none. */
  rating_score: number;
  /** The caller has checked it in. */
  has_had: boolean;
  /** Search hits lack it. */
  beer_slug?: string;
  /** Search hits lack it. */
  beer_style_id?: Id;
  /** Search hits lack it. */
  rating_count?: number;
  /** The caller's last rating; 0 for none. Search hits lack it. */
  auth_rating?: number;
  /** The API sends it beside the beer; `fromBeerAndBrewery` and `withBreweries` copy it in. */
  brewery?: BreweryName & Partial<Brewery>;
  /** The API sends it beside the beer; `fromBeerAndBrewery` copies it in. */
  subscribe_status?: SubscribeStatus;
}

/** The response of /beer/info with `compact=true`. */
export interface CompactBeer extends Required<Omit<Beer, 'subscribe_status'>> {
  brewery: Brewery;
}

/** The response of /beer/info. */
export interface BeerDetails extends CompactBeer {
  beer_label_hd: Url;
  beer_description: string;
  show_style_guide: boolean;
  subscribe_status: SubscribeStatus;
  stats: { total_count: number; monthly_count: number; user_count: number };
  friends_ratings: { rating_count: number; rating_score: number };
  variant_parent?: { beer: Beer };
  vintage_parent?: { beer: Beer };
  collaborations_with?: Items<{ brewery: Brewery }>;
  flavor_profile?: Items<FlavorTag>;
  /** The badges that this beer counts for. */
  sponsored_badge_status: Items<{ badge_image: { sm: Url }; link: Url }>;
  /** Picked check-ins. */
  highlights?: Items<Checkin>;
  media?: Items<Photo>;
  similar?: Items<BeerItem>;
  /** Only with a position. */
  nearby?: Items<{ venue: Venue; distance: number }> & { radius: number; dist_pref: Unit };
  checkins: CheckinBlock;
}

/** A beer in a list. */
export interface BeerItem {
  beer: Beer;
  brewery: Brewery;
  has_had?: boolean;
  /** The number of the caller's check-ins of it. */
  your_count?: number;
  subscribe_status?: SubscribeStatus;
  /** Friends who had it recently. */
  friends?: Items<UserEntry>;
  /** When it was put on the list or menu. */
  created_at?: DateText;
  /** How often the listed user has checked it in. */
  count?: number;
  /** The listed user's first check-in of it. */
  first_created_at?: DateText;
  /** The listed user's last check-in of it. */
  recent_created_at?: DateText;
  /** Only in a brewery's lists: the number of the caller's check-ins. */
  total_user_count?: number;
  /** Only from /user/beers: the listed user's own rating. */
  rating_score?: number;
}

/** A beer seen near a place. */
export interface TrendingBeer extends BeerItem {
  distinct_users: number;
  recent_created_at: DateText;
  venue?: Venue;
  /** To the venue where it was last seen. */
  distance: number;
}
