import type { BeerItem } from './beer';
import type { CheckinBlock, Photo } from './checkin';
import type { Flag, Id, Items, Unit, Url } from './common';
import type { Venue } from './venue';

export interface BreweryType {
  brewery_type_id: Id;
  brewery_type_name_plain: string;
  total_count?: number;
}

/** All that a beer's search hit says about its brewery. */
export interface BreweryName {
  brewery_id: Id;
  brewery_name: string;
}

/** A brewery as lists, check-ins and search hits carry it. */
export interface Brewery extends BreweryName {
  brewery_label: Url;
  country_name: string;
  location: { brewery_address: string; brewery_city: string; brewery_state: string; lat: number; lng: number }; // /brewery/info calls the last two brewery_lat and brewery_lng
  // The API sends the next three; search hits lack them.
  brewery_slug?: string;
  brewery_type?: string;
  rating?: { rating_score: number; count: number };
  contact?: { url: string; twitter: string; facebook: Url; instagram: string; foursquare: string }; // promised by /brewery/info only
  // Only from /brewery/top_rated.
  rating_score?: number;
  rating_count?: number;
}

/** The response of /brewery/info. */
export interface BreweryDetails extends Brewery {
  brewery_slug: string;
  brewery_type: string;
  rating: { rating_score: number; count: number };
  brewery_label_hd: Url;
  brewery_description: string;
  brewery_in_production: Flag; // 1 = NO longer in business
  beer_count: number;
  stats: { total_count: number; unique_count: number; user_count: number };
  claimed_status?: { is_claimed: boolean; follow_status: boolean; uid: Id; follower_count: number }; // a claimed brewery has the account uid; follow_status: the caller likes it
  owners: Items<Brewery>; // parent companies
  beer_list: Items<BeerItem> & { collaborations: { beers: Items<BeerItem> } };
  locations?: Items<{ venue: Venue }>; // the brewery's own places
  nearby?: Items<{ venue: Venue; distance: number }> & { radius: number; dist_pref: Unit }; // only with a position
  media?: Items<Photo>;
  checkins: CheckinBlock;
}
