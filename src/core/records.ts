// The records of the REST API, exactly as the server sends them. They are shared by reference and never copied into classes.
export interface ApiEnvelope<R> {
  meta: { error_detail?: string; outage?: unknown };
  notifications?: { unread_count: UnreadCount }; // with any reply to a signed-in user
  response: R;
}
export interface UnreadCount {
  friends: number;
  comments: number;
  news: number;
  toasts: number;
  others: number;
  venues: number;
} // friends = open friend requests

export type Id = number;
export type Url = string;
export type Flag = 0 | 1;
/** RFC 2822 with offset. A whole day is written as midnight +0000 and means that calendar day everywhere. */
export type DateText = string;
/** "2018-01-13" */
export type Day = string;
/** "2018-01-13 00:00:00"; "0000-00-00 00:00:00" is unset. */
export type SqlDate = string;
/** "17:30:00", local time of the venue. */
export type Clock = string;
export type Unit = 'm' | 'km';
export interface Items<T> {
  items: T[];
  count?: number;
}
export interface Pagination {
  next_url?: Url;
}
export interface CheckinBlock extends Items<Checkin> {
  pagination: Pagination;
} // embedded first page
export interface CheckinListReply {
  checkins: Items<Checkin>;
  pagination: Pagination;
} // standalone page
export interface PhotoListReply {
  media: Items<Photo>;
  pagination: Pagination;
}
export interface UserEntry {
  user: User;
}
export interface SortOption {
  sort_name: string;
  sort_key: string;
} // label; value to send as `sort`. The server names its keys

export interface FilterLists {
  // choices for list filters; each member only when its flag was sent
  styles?: Items<BeerStyle & { total_count?: number }>; // styles=true
  breweries?: Items<{ brewery_id: Id; brewery_name: string; total_count: number }>; // breweries=true
  countries?: Items<Country & { total_count?: number }>; // countries=true
  containers?: Items<{ container_id: Id; container_name: string; total_count: number }>; // containers=true
  sorting_options?: SortOption[]; // with any of the flags
}
export interface VenueCategoryCount {
  sub_category: { sub_category_id: Id; sub_category_name: string };
  total_count: number;
}

export interface Country {
  country_id: Id;
  country_name: string;
}
export interface BeerStyle {
  type_id: Id;
  type_name: string;
}
export interface BreweryType {
  brewery_type_id: Id;
  brewery_type_name_plain: string;
  total_count?: number;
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
export interface Place {
  lat: string;
  lon: string;
} // decimal text; note lon

export interface User {
  uid: Id;
  user_name: string;
  first_name: string;
  last_name: string; // last_name may be ""
  user_avatar: Url; // a Gravatar address until the user uploads a picture
  relationship: Relationship; // towards the caller
  is_supporter: boolean;
  is_moderator: boolean;
  is_private: Flag;
  account_type: string; // 'venue' | 'brewery' | anything else: a person
  venue_details?: { venue_id: Id };
  brewery_details?: { brewery_id: Id }; // for those two account types

  // only /user/info
  user_avatar_hd: Url;
  user_cover_photo: Url; // ends in "cover_default.jpg" until one is uploaded
  bio: string;
  location: string;
  date_joined: DateText;
  block_status: 'none' | 'blocked_you' | 'blocked_them'; // blocked_you: the caller blocks this user and may lift it; blocked_them: the user blocks the caller
  subscribe?: SubscribeStatus; // the caller's alerts about this friend
  contact: { twitter: string; facebook: string; foursquare: string }; // linked account names, "" = not linked
  stats: { total_checkins: number; total_beers: number; total_badges: number; total_friends: number }; // total_beers: distinct ones
  settings?: { email_address: string }; // own record only
  media?: Items<Photo>;
  checkins?: CheckinBlock;
  events?: Items<Event>; // these five with compact=enhanced
  customlists?: Items<CustomList>;
  friends_in_common?: Items<UserEntry>; // friends_in_common not on the own record
  badges?: Items<Badge>; // badges=true
  rating_breakdown?: Items<{ rating_score: number; count: number }>; // rating_breakdown=true; one entry per score 0.25 to 5
}

export type Relationship =
  | 'self'
  | 'friends'
  | 'none'
  | 'unknown'
  | 'pending_them' // the caller has asked, the user has not answered
  | 'pending_you' // the user has asked the caller
  | 'ignored' // the caller declined the user's request; it can still be accepted
  | 'ignored_you'
  | 'ignored_them' // only /user/relationship: a declined request, by direction
  | 'blocked_you'
  | 'blocked_them'; // as in block_status

export interface SubscribeStatus {
  is_subscribed: boolean;
  subscribe_type?:
    | 'all'
    | 'nearby'
    | 'none' // a friend
    | 'beers'
    | 'events'; // a venue: all, beers, events or none. Beers carry only is_subscribed
}

export interface Beer {
  bid: Id;
  beer_name: string;
  beer_label: Url;
  beer_slug: string;
  beer_style: string;
  beer_style_id: Id;
  beer_abv: number;
  beer_ibu: number; // 0 = unknown
  is_in_production: Flag;
  rating_score: number;
  rating_count: number; // everyone's mean, 0 to 5 (0 = none), and number of ratings
  auth_rating: number; // the caller's last rating, 0 = none
  has_had: boolean; // the caller has checked it in

  // only /beer/info
  brewery: Brewery; // elsewhere the brewery stands beside the beer
  beer_label_hd: Url;
  beer_description: string;
  show_style_guide: boolean;
  subscribe_status: SubscribeStatus;
  stats: { total_count: number; monthly_count: number; user_count: number };
  friends_ratings: { rating_count: number; rating_score: number };
  variant_parent?: { beer: Beer };
  vintage_parent?: { beer: Beer };
  collaborations_with: Items<{ brewery: Brewery }>;
  flavor_profile: Items<FlavorTag>;
  sponsored_badge_status: Items<{ badge_image: { sm: Url }; link: Url }>; // badges that this beer counts for
  highlights: Items<Checkin>; // picked check-ins
  media: Items<Photo>;
  similar: Items<BeerItem>;
  nearby?: Items<{ venue: Venue; distance: number }> & { radius: number; dist_pref: Unit }; // only with a position
  checkins: CheckinBlock;
}

export interface BeerItem {
  // a beer in a list
  beer: Beer;
  brewery: Brewery;
  has_had?: boolean;
  your_count?: number; // your_count: the caller's check-ins of it
  subscribe_status?: SubscribeStatus;
  friends?: Items<UserEntry>; // friends who had it recently
  created_at?: DateText; // when it was put on the list or menu
  count?: number;
  first_created_at?: DateText;
  recent_created_at?: DateText; // the listed user's check-ins of it
  total_user_count?: number; // only brewery lists: the caller's check-ins
  rating_score?: number; // only /user/beers: the listed user's own rating
}

export interface TrendingBeer extends BeerItem {
  // a beer seen near a place
  distinct_users: number;
  recent_created_at: DateText;
  venue?: Venue;
  distance: number; // where it was seen last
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

export interface Venue {
  venue_id: Id;
  venue_name: string;
  venue_slug: string;
  venue_icon: { sm: Url; md?: Url; lg?: Url };
  is_verified: boolean;
  is_closed: Flag;
  primary_category: string; // 'Residence': a private home
  categories: Items<{ category_name: string; is_primary: boolean }>;
  location: { venue_address: string; venue_city: string; venue_state: string; venue_country: string; lat: number; lng: number } | string; // some rows carry a ready line of text
  foursquare: { foursquare_id: string }; // names the venue in check-in forms
  contact: { twitter: string; yelp: string; facebook: string; venue_url: string };
  subscribe_status?: SubscribeStatus;

  // only /venue/info
  public_venue: boolean;
  can_suggest_venue: boolean;
  is_suggested: boolean; // is_suggested: the caller has asked for its verification
  business_type: string; // 'festival' | 'online_store' | others
  attributes: {
    meta: { venue_telephone: string; venue_description: string };
    items: { option: Flag; key_name: string; clean_name: string }[]; // key_name 'number_of_taps' is not shown
    payments: Items<{ payment_name: string }>;
  };
  hours: Items<{ day_name: string; is_open: boolean; hours: { start_time: Clock; end_time: Clock }[] }>;
  // 'Monday' ... 'Sunday'; 00:00:00 to 23:00:00 = open 24 hours
  festival_dates?: { start_date: Day; end_date: Day };
  stats: { total_count: number; total_user_count: number; monthly_count: number; user_count: number };
  local_badges: Items<Badge>;
  menus: Menu[]; // verified venues; may come without sections
  recently_added: Items<BeerItem>; // newest beers on the menus
  events: Items<Event>;
  brewery_locations: Items<Brewery>;
  media: Items<Photo>;
  checkins: CheckinBlock;
  retail_checkins: CheckinBlock; // drunk here; bought here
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
  local_badges: { count: number; items: Badge[] };
}

export interface Checkin {
  checkin_id: Id;
  created_at: DateText;
  checkin_comment: string;
  entities: Mention[];
  rating_score: number; // 0 to 5 in steps of 0.25; 0 = not rated
  user: User;
  beer: Beer;
  brewery: Brewery;
  venue: Venue | [];
  retail_venue: Venue | []; // where it was drunk; where it was bought
  serving_types: ServingType | []; // one serving style, in spite of its name
  event: (Pick<Event, 'event_id' | 'event_name'> & Partial<Event>) | [];
  flavor_profile: Items<FlavorTag>;
  friend_tags: Items<UserEntry>; // tagged friends
  tags: Items<UserEntry>; // users mentioned in the comment
  badges: Items<Badge>; // earned with this check-in
  media: Items<Photo> & { photo_key?: string }; // photo_key: only /checkin/add; the slot of the photo that follows
  toasts: ToastBlock;
  comments: CommentBlock;
  session_time: string; // opaque; the photo slot when a photo is added by an edit

  // only /checkin/add
  stats?: { beer: string; beer_month: string }; // ordinals: "3rd" check-in of this beer, "2nd" this month
  promotions?: Items<Promotion>;
  list_remove_options?: Items<ListRemoveOption>;
}
export interface Mention {
  id: Id;
  username: string;
  indices: [number, number];
}
// user id; first and last character (inclusive) in UTF-16 units from 0
export interface CommentBlock {
  count: number;
  total_count: number;
  items: Comment[];
} // count: records in items
export interface Comment {
  comment_id: Id;
  comment: string;
  created_at: DateText;
  user: User;
  entities: Mention[];
  comment_editor: boolean;
  comment_owner: boolean; // the caller may edit; the caller may delete
}
export interface ToastBlock {
  auth_toast: boolean; // the caller has toasted
  count: number;
  total_count: number;
  items: Toast[]; // newest first
  custom_icon?: Url;
  custom_active_icon?: Url; // replace the app's toast icons
}
export interface Toast {
  user: User;
}

export interface Photo {
  photo_id: Id;
  photo: PhotoImages;
  created_at: DateText;
  checkin_id: Id;
  user: User;
  beer: Beer;
  brewery: Brewery;
  venue: Venue | [Venue] | []; // a record, or a list with the one venue
}
export interface PhotoImages {
  photo_img_sm: Url;
  photo_img_md: Url;
  photo_img_lg: Url;
  photo_img_og: Url;
} // small to original

export interface ListRemoveOption {
  // an entry of the user's lists that holds the beer just checked in
  list_item_id: Id;
  list_name: string;
  quantity: number;
  quantity_to_remove: number;
}

export interface Badge {
  badge_id: Id; // the kind of badge
  user_badge_id: Id; // one user's earned badge; 0 = not earned
  badge_name: string; // contains "Level" when it has levels
  media: { badge_image_sm: Url; badge_image_md: Url; badge_image_lg: Url };
  badge_image: { sm: Url; lg: Url }; // the same pictures, as nearby, venue and check-in badges name them
  badge_active_status: Flag; // 0 = retired
  has_badge: boolean;
  earned_at?: DateText;
  level_status: number;
  level_top_status: boolean; // level reached, 0 = none
  levels: { count: number; items: unknown[] }; // levels reached
  badge_pack?: Id;
  badge_pack_name?: string; // set: the entry stands for a pack, not for one badge
  badge_pack_progress?: { completed: number; total: number };
  is_local_badge?: boolean;
  venue_name?: string; // only /checkin/add
  distance?: number;
  venue?: Venue & { clean_address?: string }; // only nearby badges (clean_address: in promotions)
  badge_status?: BadgeProgress; // also on a venue's local_badges

  // only /badges/status and /badges/view; the first two members also /checkin/add
  badge_description: string;
  is_sponsored: boolean; // description: HTML
  badge_hint: string; // HTML
  category_id: number; // 1 and 2: core categories, the only ones earned retroactively
  created_at: DateText; // earned: when; not earned: when the badge was made
  badge_created_at?: DateText; // earned badges: when the badge was made
  retro_status: boolean;
  retro_status_badge: boolean; // the user's setting; this badge was earned retroactively
  badge_update_status?: { is_updated: boolean; message: string; url: Url };
  user: User;
  friends: Items<UserEntry>; // owner; friends who have it
  beer?: Beer;
  brewery?: Brewery; // what unlocked it; venue as above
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

export interface CustomList {
  list_id: Id; // 0 = the wish list
  list_name: string;
  list_description: string | null;
  is_public: 0 | 1 | 2; // private, public, friends only
  is_wish_list: Flag;
  is_owner: Flag;
  owner: { first_name: string; is_private: Flag };
  edit_item_view: Flag; // entries keep details
  is_remove_checkin: Flag; // a check-in of the beer offers to take it off
  total_item_count: number;
  created_at: DateText;
  updated_at: DateText;
  list_image: Items<{ beer_label: Url }>; // pictures of its entries
  is_quantity: Flag;
  is_serving_style: Flag;
  is_purchase_price: Flag;
  is_purchase_location: Flag;
  is_purchase_date: Flag;
  is_bottled_date: Flag;
  is_best_by_date: Flag;
  is_notes: Flag;
  is_photos: Flag; // which details are kept
  is_in_list?: boolean; // only when the request names an item
}

export interface CustomListItem {
  list_item_id: Id;
  item_id: Id;
  item_type: 'beer' | 'brewery' | 'venue'; // item_id: bid, brewery_id or venue_id
  beer?: Beer;
  brewery?: Brewery;
  venue?: Venue; // a beer entry has its brewery beside the beer
  brewery_name?: string;
  venue_name?: string; // titles of brewery and venue entries
  created_at: DateText;
  list_meta: CustomList; // at least list_id, edit_item_view and the nine is_... switches
  quantity: number;
  container: ServingType | 0;
  notes: string | null;
  purchase_price: string; // "0.00" = none
  purchase_location: Venue | null;
  purchase_date: SqlDate;
  bottled_date: SqlDate;
  best_by_date: SqlDate;
  purchase_date_iso: Day;
  bottled_date_iso: Day;
  best_by_date_iso: Day; // "0000-00-00" = unset
  photo: Url | null;
  photo_raw: Url | null; // display and full size
  custom_sort_field?: string;
  custom_sort_type?: string;
  custom_sort_value?: string;
  // when the list is sorted by a detail: its label, 'date' or another kind, its value
}

export interface Event {
  event_id: Id;
  event_name: string;
  event_description: string;
  event_start_time: DateText;
  event_end_time: DateText | '';
  event_past: boolean;
  event_link: Url;
  event_share_url: Url; // the organiser's page, may be ""; the public page to share
  location_name: string; // "" = the venue's name stands for it
  location: { event_street: string; event_city: string; event_state: string; event_lat: number; event_lng: number };
  location_static_image_url: Url;
  venue: Venue; // the host
  attendee_status: Attendance; // the listed user's on /user/events/{user_name}, else the caller's
  auth_attendee_status: Attendance; // always the caller's
  total_attending?: { total: number; going: number; interested: number };
  friends_attending: Items<{ user: User; attend_type: Attendance }>;
}
export type Attendance = 1 | 2 | 3; // going, interested, not attending

export interface Menu {
  menu_id: Id;
  ng_menu_id: Id; // ng_menu_id: in the menu's web address
  menu_name: string;
  menu_description: string;
  total_item_count: number;
  updated_at: DateText;
  sections: Items<MenuSection>;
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

export interface Group {
  // a private set of friends
  list_id: Id;
  list_name: string;
  member_count: number;
  members?: { users: Items<UserEntry> };
  is_in_list?: boolean; // only /activitylist
}

export interface Notification {
  notification_type: 'toast' | 'comment' | 'commentTag' | 'checkinTag' | 'checkinFriendTag' | 'promo';
  // toasted; commented; mentioned in a comment; mentioned in a check-in; tagged as a friend; promotion
  users: UserEntry[];
  count: number; // those who acted, newest first; their whole number
  checkin_id: Id;
  checkin_owner: boolean;
  created_at: DateText; // checkin_owner: the check-in is the caller's
  meta: { beer: Beer; brewery: Brewery } | { promo_id: Id; promo_name: string; promo_image: { image: Url }; promo_description: string }; // 'promo'
}
export interface NewsItem {
  news_title: string;
  news_text: string;
  news_image_link: Url;
  news_link: Url;
  created_at: DateText;
} // news_link may be ""
export interface VenueUpdate {
  // news from a venue that the caller follows
  venue: Venue;
  created_at: DateText;
  objects: { type: 'beer'; count: number; items: BeerItem[] } | { type: 'events'; count: number; items: { event: Event }[] };
}

export interface Promotion {
  promo_name: string;
  promo_image: { image: Url; size: { width: number; height: number } };
  promo_description: string;
  promo_legal: string; // HTML
  promo_link: Url;
  promo_link_text: string; // both may be ""

  promo_earned_date: DateText;
  promo_active: boolean; // only /promotions/view

  // only /checkin/add
  promo_type: string; // 'verified_venue' | others
  promo_type_enhanced: string; // with 'verified_venue': 'verified_venue_festival' | 'reused_verified_venue' | 'new_verified_venue' | ''
  // otherwise: 'local_badges' | 'standard' | 'did_you_know'
  promo_description_raw: string; // shown by 'local_badges' instead of promo_description
  venue?: Venue & { venue_location_clean: string; group_id?: Id; subscribe_status: SubscribeStatus }; // 'verified_venue'
  local_badges?: Items<Badge>; // 'local_badges'
}

export interface AccountMessage {
  // shown once at start
  message_id: Id;
  message_type: 'facebook' | 'password' | 'username' | 'account' | 'external'; // what the button does: relink, change ..., open external_link
  header_image: Url;
  header_text: string;
  message: string; // message: HTML; the first two may be ""
  button_enabled: boolean;
  button_text: string;
  external_link: Url;
}

export interface UserSettings {
  // all flags are the numbers 1 and 0
  is_private: Flag; // the caller's activity stays out of public feeds
  user_block_count: number;
  retro_status: Flag; // retroactive badges
  wish_list_subscribe_status: Flag; // alerts about beers on the wish list
  contact: { twitter: string; facebook: string; foursquare: string }; // linked account names, "" = not linked
  settings: {
    is_search: Flag; // can be found by public search
    is_oc_opt: Flag; // 0 = breweries MAY comment on check-ins of their beers
    badge: { badges_to_twitter: Flag; badges_to_facebook: Flag };
    checkin: { checkin_to_twitter: Flag; checkin_to_facebook: Flag; checkin_to_foursquare: Flag };
    notifications: { toast: Flag; comment: Flag; friend: Flag }; // by e-mail
    push_devices: { device_udid: Items<PushDevice> };
  };
}
export interface PushDevice {
  device_udid: string;
  push_types: { toast: Flag; comment: Flag; friends: Flag; badges: Flag };
}
export interface UserPref {
  pref_name: string;
  pref_value: string | number;
  pref_attr: string;
}

export interface UserStatistics {
  checkins_history: Record<Day, { total_checkins: number; total_venues: number }>; // one entry per day, oldest first
  total_checkins: number;
  new_beers: number;
  new_venues: number;
  average_checkins_per_day: number;
  new_beers_perc: number;
  new_venues_perc: number; // percentages
  top_beers: { beers: Items<BeerItem & { total_count: number }> };
  top_breweries: { breweries: Items<{ brewery: Brewery; total_count: number }> };
  top_venues: { venues: Items<{ venue: Venue; total_count: number; recently_created_at: DateText }> };
  top_styles: Period & { styles: Items<StyleCount & { type_id: Id }> };
  top_serving_styles: Period & { containers: Items<ServingType & { total_count: number }> };
  top_ratings: { ratings: Items<StyleCount & { average_score: number }> };
  top_ratings_breweries: { brewery_ratings: Items<{ brewery: Brewery; average_score: number; total_count: number }> };
  top_ratings_serving_styles: Period & { container_ratings: Items<ServingType & { average_score: number; total_count: number }> };
}
export interface Period {
  start_date: Day;
  end_date: Day;
}
export interface StyleCount {
  beer_style: string;
  parent_name: string;
  beer_style_img: Url;
  total_count: number;
}

export interface AppInit {
  settings?: { user: { settings: { checkin: UserSettings['settings']['checkin'] } } };
  servingTypes?: Items<ServingType>;
  appConfig?: { name: string; setting: unknown }[]; // server-driven switches; the app reads "local_badge_setting_tile"
  emailVerify?: { is_email_verified: boolean };
  features?: { check_in_comment_extend: boolean; comment_extended: boolean }; // 255 instead of 140 characters
}

export interface DiscoverTile {
  discover_id: Id;
  item_title: string;
  item_description: string;
  images: { icon: { url: Url } };
  view_type: 'external' | 'list'; // open target_url as a web page; load it as a list
  target_url: string; // 'list': a path of this API, or an address
  template_type: 'beers' | 'venues';
}

/** A search result that the user opened. Its kind is capitalised, unlike that of list entries. */
export type RecentItem =
  | { item_type: 'Beer'; meta: { beer: Beer; brewery: Brewery } }
  | { item_type: 'Brewery'; meta: Brewery }
  | { item_type: 'Venue'; meta: Venue };
