import type { Badge } from './badge';
import type { BeerItem } from './beer';
import type { Brewery } from './brewery';
import type { CheckinBlock, Photo } from './checkin';
import type { Clock, DateText, Day, Flag, Id, Items, Url } from './common';
import type { Event } from './event';
import type { SubscribeStatus } from './user';

export interface VenueCategoryCount {
  sub_category: { sub_category_id: Id; sub_category_name: string };
  total_count: number;
}

export interface VenueContact {
  twitter: string;
  yelp: string;
  facebook: string;
  venue_url: string;
}

/** A venue as lists and check-ins carry it. */
export interface Venue {
  venue_id: Id;
  venue_name: string;
  venue_icon?: { sm: Url; md?: Url; lg?: Url };
  is_verified: boolean;
  is_closed: Flag;
  /** 'Residence' is a private home. */
  primary_category: string;
  categories: Items<{ category_name: string; is_primary: boolean }>;
  /** A ready line of text in some rows. */
  location?: { venue_address: string; venue_city: string; venue_state: string; venue_country: string; lat: number; lng: number } | string;
  /** Identifies the venue in check-in forms. */
  foursquare: { foursquare_id: string };
  /** Search hits lack it. */
  venue_slug?: string;
  /** Search hits lack it. */
  contact?: VenueContact;
  subscribe_status?: SubscribeStatus;
}

/** 00:00:00 to 23:00:00 means open 24 hours. */
export interface OpeningPeriod {
  start_time: Clock;
  end_time: Clock;
}

export interface OpeningDay {
  /** 'Monday' to 'Sunday'. */
  day_name: string;
  is_open: boolean;
  hours: OpeningPeriod[];
}

export interface FestivalDates {
  start_date: Day;
  end_date: Day;
}

/** The response of /venue/info. */
export interface VenueDetails extends Venue {
  venue_slug: string;
  contact: VenueContact;
  public_venue: boolean;
  can_suggest_venue: boolean;
  /** The caller has suggested the venue for verification. */
  is_suggested: boolean;
  /** 'festival', 'online_store' and others. */
  business_type: string;
  attributes: {
    meta: { venue_telephone: string; venue_description: string };
    /** The one with the `key_name` 'number_of_taps' is not shown. */
    items: { option: Flag; key_name: string; clean_name: string }[];
    payments: Items<{ payment_name: string }>;
  };
  hours: Items<OpeningDay>;
  festival_dates?: FestivalDates;
  stats: { total_count: number; total_user_count: number; monthly_count: number; user_count: number };
  local_badges: Items<Badge>;
  /** Only of verified venues. May come without sections. */
  menus: Menu[];
  /** The newest beers on the menus. */
  recently_added: Items<BeerItem>;
  events: Items<Event>;
  brewery_locations: Items<Brewery>;
  media: Items<Photo>;
  /** Of beers that were drunk here. */
  checkins: CheckinBlock;
  /** Of beers that were bought here. */
  retail_checkins: CheckinBlock;
}

/** A beer seen at a venue. */
export interface Sighting {
  venue: Venue;
  distance: number;
  created_at: DateText;
  total_users: number;
}

export interface MapVenue {
  venue: Venue;
  distance: number;
  local_badges?: Items<Badge>;
}

export interface Menu {
  menu_id: Id;
  /** Stands in the menu's web address. */
  ng_menu_id: Id;
  menu_name: string;
  menu_description: string;
  total_item_count: number;
  updated_at: DateText;
  sections: Items<MenuSection>;
}

/** A row of the menu chooser. */
export interface MenuOption {
  menu_id: Id | 'all';
  menu_name: string;
}

export interface MenuSection {
  section_id: Id;
  section_name: string;
  section_description: string;
  total_count: number;
  items: MenuItem[];
}

export interface MenuItem extends BeerItem {
  created_at: DateText;
  your_count: number;
  containers: MenuContainer[];
}

export interface MenuContainer {
  serving_type: string;
  created_at: DateText;
  /** The value "N/A" means that there is no price. */
  price: { value: string; currency_symbol: string };
}
