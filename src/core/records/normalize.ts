import type {
  AccountMessage,
  AppInit,
  BadgeDetails,
  BeerDetails,
  BreweryDetails,
  BreweryType,
  CustomListItem,
  DiscoverTile,
  Event,
  FilterLists,
  Group,
  Items,
  ListRemoveOption,
  MapVenue,
  MenuSection,
  NewCheckin,
  NewsItem,
  Notification,
  Place,
  Promotion,
  Sighting,
  TrendingBeer,
  UnreadCount,
  UserDetails,
  UserSettings,
  UserStatistics,
  VenueCategoryCount,
  VenueDetails,
  VenueUpdate,
} from '.';
import { Fields, isNothing, isRecord } from './merge';

/** What the service sends. Records that stand in these are included. */
type Sent =
  | (AccountMessage | AppInit | BadgeDetails | BeerDetails | BreweryDetails | BreweryType | CustomListItem | DiscoverTile | Event)
  | (FilterLists | Group | ListRemoveOption | MapVenue | MenuSection | NewCheckin | NewsItem | Notification | Place | Promotion)
  | (Sighting | TrendingBeer | UnreadCount | UserDetails | UserSettings | UserStatistics | VenueCategoryCount | VenueDetails | VenueUpdate)
  | (Record<OtherNumber, number> & Record<OtherBlock, Items<unknown>>);

/** What responses hold beside the records, and the hits of the hosted search. */
type OtherNumber =
  | ('available' | 'avg_rating' | 'brewery_lat' | 'brewery_lng' | 'code' | 'found' | 'geoDistance' | 'homebrew' | 'http_code')
  | ('in_production' | 'is_you' | 'latitude' | 'limit' | 'longitude' | 'max_items' | 'offset' | 'total_count_filtered')
  | ('type_active' | 'weighted_avg');
type OtherBlock =
  | ('brewery_countries' | 'brewery_types' | 'distances' | 'filters' | 'intent' | 'lists' | 'news' | 'recent' | 'regular' | 'special')
  | ('sponsored' | 'unverified' | 'verified' | 'your_beers');

type ObjectsIn<T> = T extends readonly (infer E)[] ? ObjectsIn<E> : T extends object ? (string extends keyof T ? never : T) : never;
type WithInner<T> = T | (T extends object ? ObjectsIn<T[keyof T]> : never);
type AnyRecord = WithInner<WithInner<WithInner<WithInner<WithInner<Sent>>>>>;

/** The names of the fields that hold a V in some record. */
type NamesOf<V, R = AnyRecord> = R extends unknown
  ? { [Name in keyof R]-?: Extract<R[Name], V> extends never ? never : Name }[keyof R]
  : never;
/** Those that some record must have. */
type RequiredNamesOf<V, R = AnyRecord> = R extends unknown
  ? { [Name in keyof R]-?: undefined extends R[Name] ? never : Extract<R[Name], V> extends never ? never : Name }[keyof R]
  : never;

// What a field holds follows from its name, in whatever record it stands. These tables follow from the types: the compiler asks for a new
// field that belongs here, and refuses a name that means something else in another record.

/** Numbers and switches. */
// prettier-ignore
const numbers: Record<Exclude<NamesOf<number | boolean>, NamesOf<string>>, 1> = {
  actual_count: 1, attend_type: 1, attendee_status: 1, auth_attendee_status: 1, auth_rating: 1, auth_toast: 1, available: 1,
  average_checkins_per_day: 1, average_score: 1, avg_rating: 1, badge_active_status: 1, badge_id: 1, badge_pack: 1, badges: 1,
  badges_to_facebook: 1, badges_to_twitter: 1, beer_abv: 1, beer_count: 1, beer_ibu: 1, beer_style_id: 1, bid: 1, brewery_id: 1,
  brewery_in_production: 1, brewery_lat: 1, brewery_lng: 1, brewery_type_id: 1, button_enabled: 1, can_suggest_venue: 1, category_id: 1,
  check_in_comment_extend: 1, checkin_id: 1, checkin_owner: 1, checkin_to_facebook: 1, checkin_to_foursquare: 1, checkin_to_twitter: 1,
  code: 1, comment_editor: 1, comment_extended: 1, comment_id: 1, comment_owner: 1, comments: 1, completed: 1, container: 1,
  container_id: 1, count: 1, country_id: 1, current: 1, discover_id: 1, distance: 1, distinct_users: 1, edit_item_view: 1, event_id: 1,
  event_lat: 1, event_lng: 1, event_past: 1, follow_status: 1, follower_count: 1, found: 1, friend: 1, friends: 1, geoDistance: 1,
  going: 1, group_id: 1, has_badge: 1, has_had: 1, height: 1, homebrew: 1, http_code: 1, id: 1, in_production: 1, interested: 1,
  is_best_by_date: 1, is_bottled_date: 1, is_claimed: 1, is_closed: 1, is_email_verified: 1, is_in_list: 1, is_in_production: 1,
  is_local_badge: 1, is_moderator: 1, is_notes: 1, is_oc_opt: 1, is_open: 1, is_owner: 1, is_photos: 1, is_primary: 1, is_private: 1,
  is_public: 1, is_purchase_date: 1, is_purchase_location: 1, is_purchase_price: 1, is_quantity: 1, is_remove_checkin: 1, is_search: 1,
  is_serving_style: 1, is_sponsored: 1, is_subscribed: 1, is_suggested: 1, is_supporter: 1, is_updated: 1, is_verified: 1,
  is_wish_list: 1, is_you: 1, item_id: 1, lat: 1, latitude: 1, level_status: 1, level_top_status: 1, limit: 1, list_id: 1,
  list_item_id: 1, listed_status: 1, lng: 1, lon: 1, longitude: 1, max_items: 1, member_count: 1, menu_id: 1, message_id: 1,
  monthly_count: 1, new_beers: 1, new_beers_perc: 1, new_venues: 1, new_venues_perc: 1, news: 1, ng_menu_id: 1, offset: 1, option: 1,
  others: 1, percentage: 1, photo_id: 1, promo_active: 1, promo_id: 1, public_venue: 1, quantity: 1, quantity_to_remove: 1, radius: 1,
  rating_count: 1, rating_score: 1, required: 1, retro_status: 1, retro_status_badge: 1, section_id: 1, show_style_guide: 1,
  sub_category_id: 1, tag_id: 1, toast: 1, toasts: 1, total: 1, total_badges: 1, total_beers: 1, total_checkins: 1, total_count: 1,
  total_count_filtered: 1, total_friends: 1, total_item_count: 1, total_user_count: 1, total_users: 1, type_active: 1, type_id: 1, uid: 1,
  unique_count: 1, user_badge_id: 1, user_block_count: 1, user_count: 1, venue_id: 1, venues: 1, weighted_avg: 1, width: 1,
  wish_list_subscribe_status: 1, your_count: 1,
};

// prettier-ignore
const blocks: Record<Exclude<NamesOf<Items<unknown>>, NamesOf<readonly unknown[]>>, 1> = {
  attributes: 1, badge_status_list: 1, badges: 1, beer_list: 1, beers: 1, breweries: 1, brewery_countries: 1, brewery_locations: 1,
  brewery_ratings: 1, brewery_types: 1, categories: 1, checkins: 1, collaborations_with: 1, comments: 1, container_ratings: 1,
  countries: 1, customlists: 1, device_udid: 1, distances: 1, events: 1, filters: 1, flavor_profile: 1, friend_tags: 1, friends: 1,
  friends_attending: 1, friends_in_common: 1, highlights: 1, intent: 1, levels: 1, list_image: 1, list_remove_options: 1, lists: 1,
  local_badges: 1, locations: 1, media: 1, nearby: 1, news: 1, objects: 1, owners: 1, payments: 1, promotions: 1, qualifying_beers: 1,
  qualifying_venues: 1, rating_breakdown: 1, ratings: 1, recent: 1, recently_added: 1, regular: 1, retail_checkins: 1, sections: 1,
  servingTypes: 1, similar: 1, special: 1, special_status_list: 1, sponsored: 1, sponsored_badge_status: 1, styles: 1, tags: 1, toasts: 1,
  unverified: 1, venues: 1, verified: 1, your_beers: 1,
};

/** Records and lists that may be missing wherever they occur. */
// prettier-ignore
const options: Record<Exclude<NamesOf<object>, NamesOf<Items<unknown>> | RequiredNamesOf<object>>, 1> = {
  appConfig: 1, badge_pack_progress: 1, badge_status: 1, badge_update_status: 1, brewery_details: 1, claimed_status: 1, emailVerify: 1,
  features: 1, festival_dates: 1, location: 1, members: 1, promo_image: 1, size: 1, sorting_options: 1, subscribe: 1, total_attending: 1,
  variant_parent: 1, venue_details: 1, venue_icon: 1, vintage_parent: 1,
};

/** `comment` is a text, but in these it is a switch like all others. */
const switches = ['notifications', 'push_types'];

/**
 * Makes a reply fit the types of the records, in place, and returns it. The service also sends numbers as text and, where there is nothing,
 * `[]`, null or a block without `items`. What it leaves out altogether is for `withDefaults`.
 */
export function normalize<T>(reply: T): T {
  fit(reply, '');
  const response = isRecord(reply) && reply['response'];
  // The response itself may be a block.
  const isBlock = isRecord(response) ? 'count' in response || 'total_count' in response : response && isNothing(response);
  if (isBlock) (response as Fields)['items'] ??= [];
  return reply;
}

function fit(value: unknown, holder: string): void {
  if (Array.isArray(value)) for (const item of value) fit(item, holder);
  if (!isRecord(value)) return;
  for (const name in value) {
    const held = value[name];
    if (typeof held === 'string') {
      if (name in numbers || switches.includes(holder)) value[name] = asNumber(held);
    } else if (isNothing(held)) {
      if (name in options) delete value[name];
      // A count may be null too.
      else if (name in blocks && (held || !(name in numbers))) value[name] = { count: 0, total_count: 0, items: [] };
    } else if (typeof held === 'object') {
      if (name in blocks && isRecord(held)) held['items'] ??= [];
      fit(held, name);
    }
  }
}

/** Text that is no number stays. */
const asNumber = (text: string): unknown => (/^-?\d{1,15}(\.\d+)?$/.test(text) ? Number(text) : text || undefined);
