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
  primary_category: string; // 'Residence': a private home
  categories: Items<{ category_name: string; is_primary: boolean }>;
  location: { venue_address: string; venue_city: string; venue_state: string; venue_country: string; lat: number; lng: number } | string; // some rows carry a ready line of text
  foursquare: { foursquare_id: string }; // identifies the venue in check-in forms
  // The API sends the next two; search hits lack them.
  venue_slug?: string;
  contact?: VenueContact;
  subscribe_status?: SubscribeStatus;
}

/** 00:00:00 to 23:00:00 means open 24 hours. */
export interface OpeningPeriod {
  start_time: Clock;
  end_time: Clock;
}

export interface OpeningDay {
  day_name: string; // 'Monday' to 'Sunday'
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
  is_suggested: boolean; // the caller has suggested the venue for verification
  business_type: string; // 'festival' | 'online_store' | others
  attributes: {
    meta: { venue_telephone: string; venue_description: string };
    items: { option: Flag; key_name: string; clean_name: string }[]; // key_name 'number_of_taps' is not shown
    payments: Items<{ payment_name: string }>;
  };
  hours: Items<OpeningDay>;
  festival_dates?: FestivalDates;
  stats: { total_count: number; total_user_count: number; monthly_count: number; user_count: number };
  local_badges: Items<Badge>;
  menus: Menu[]; // verified venues; may come without sections
  recently_added: Items<BeerItem>; // newest beers on the menus
  events: Items<Event>;
  brewery_locations: Items<Brewery>;
  media: Items<Photo>;
  checkins: CheckinBlock; // drunk here
  retail_checkins: CheckinBlock; // bought here
}

export interface Sighting {
  venue: Venue;
  distance: number;
  created_at: DateText;
  total_users: number;
} // a beer seen at a venue

export interface MapVenue {
  venue: Venue;
  distance: number;
  local_badges?: Items<Badge>;
}

export interface Menu {
  menu_id: Id;
  ng_menu_id: Id; // used in the menu's web URL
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
  price: { value: string; currency_symbol: string };
} // value "N/A" = no price
