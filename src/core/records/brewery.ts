import type { BeerItem } from './beer';
import type { CheckinBlock, Photo } from './checkin';
import type { Flag, Id, Items, Unit, Url } from './common';
import type { Venue } from './venue';

export interface BreweryType {
  brewery_type_id: Id;
  brewery_type_name_plain: string;
  total_count?: number;
}

export interface Brewery {
  brewery_id: Id;
  brewery_name: string;
  brewery_slug: string;
  brewery_label: Url;
  brewery_type: string;
  country_name: string;
  location: { brewery_address: string; brewery_city: string; brewery_state: string; lat: number; lng: number }; // /brewery/info calls the last two brewery_lat and brewery_lng
  rating: { rating_score: number; count: number };
  rating_score?: number;
  rating_count?: number; // only /brewery/top_rated

  // only /brewery/info
  brewery_label_hd: Url;
  brewery_description: string;
  brewery_in_production: Flag; // 1 = NO longer in business
  beer_count: number;
  contact?: { url: string; twitter: string; facebook: Url; instagram: string; foursquare: string };
  stats: { total_count: number; unique_count: number; user_count: number };
  claimed_status?: { is_claimed: boolean; follow_status: boolean; uid: Id; follower_count: number };
  // a claimed brewery has the account uid; follow_status: the caller likes it
  owners: Items<Brewery>; // parent companies
  beer_list: Items<BeerItem> & { collaborations: { beers: Items<BeerItem> } };
  locations: Items<{ venue: Venue }>; // the brewery's own places
  nearby?: Items<{ venue: Venue; distance: number }> & { radius: number; dist_pref: Unit }; // only with a position
  media: Items<Photo>;
  checkins: CheckinBlock;
}
