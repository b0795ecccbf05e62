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
  /** /brewery/info calls the last two `brewery_lat` and `brewery_lng`. */
  location?: { brewery_address: string; brewery_city: string; brewery_state: string; lat: number; lng: number };
  /** Search hits lack it. */
  brewery_slug?: string;
  /** Search hits lack it. */
  brewery_type?: string;
  /** Search hits lack it. */
  rating?: { rating_score: number; count: number };
  /** Certain only from /brewery/info. */
  contact?: { url: string; twitter: string; facebook: Url; instagram: string; foursquare: string };
  /** Only from /brewery/top_rated. */
  rating_score?: number;
  /** Only from /brewery/top_rated. */
  rating_count?: number;
}

/** The response of /brewery/info. */
export interface BreweryDetails extends Brewery {
  brewery_slug: string;
  brewery_type: string;
  rating: { rating_score: number; count: number };
  brewery_label_hd: Url;
  brewery_description: string;
  /** 1: NO longer in business. */
  brewery_in_production: Flag;
  beer_count: number;
  stats: { total_count: number; unique_count: number; user_count: number };
  /** `uid` is the account of a claimed brewery. `follow_status`: the caller likes it. */
  claimed_status?: { is_claimed: boolean; follow_status: boolean; uid: Id; follower_count: number };
  /** Parent companies. */
  owners: Items<Brewery>;
  beer_list: Items<BeerItem> & { collaborations: { beers: Items<BeerItem> } };
  /** The brewery's own places. */
  locations?: Items<{ venue: Venue }>;
  /** Only with a position. */
  nearby?: Items<{ venue: Venue; distance: number }> & { radius: number; dist_pref: Unit };
  media?: Items<Photo>;
  checkins: CheckinBlock;
}
