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
  beer_ibu: number; // 0 = unknown
  is_in_production: Flag;
  rating_score: number; // everyone's mean, 0 to 5; 0 = none
  has_had: boolean; // the caller has checked it in
  // The API sends the next four; search hits lack them.
  beer_slug?: string;
  beer_style_id?: Id;
  rating_count?: number;
  auth_rating?: number; // the caller's last rating, 0 = none
  // The API sends these two beside the beer; `fromBeerAndBrewery` and `withBreweries` copy them in.
  brewery?: BreweryName & Partial<Brewery>;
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
  sponsored_badge_status: Items<{ badge_image: { sm: Url }; link: Url }>; // badges that this beer counts for
  highlights?: Items<Checkin>; // picked check-ins
  media?: Items<Photo>;
  similar?: Items<BeerItem>;
  nearby?: Items<{ venue: Venue; distance: number }> & { radius: number; dist_pref: Unit }; // only with a position
  checkins: CheckinBlock;
}

export interface BeerItem {
  // a beer in a list
  beer: Beer;
  brewery: Brewery;
  has_had?: boolean;
  your_count?: number; // the caller's check-ins of it
  subscribe_status?: SubscribeStatus;
  friends?: Items<UserEntry>; // friends who had it recently
  created_at?: DateText; // when it was put on the list or menu
  count?: number;
  first_created_at?: DateText;
  recent_created_at?: DateText; // count and both dates describe the listed user's check-ins of it
  total_user_count?: number; // only brewery lists: the caller's check-ins
  rating_score?: number; // only /user/beers: the listed user's own rating
}

export interface TrendingBeer extends BeerItem {
  // a beer seen near a place
  distinct_users: number;
  recent_created_at: DateText;
  venue?: Venue;
  distance: number; // to the venue where it was last seen
}
