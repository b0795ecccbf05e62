/*
 * Completes API records in place, so that pages can read the listed blocks without testing for
 * their absence. Each table is a template for one kind of record, and `withDefaults` passes both
 * to `fill`. That walks the template, not the record, so a field the template doesn't name stays
 * as it came.
 */
import type { BeerDetails, BreweryDetails, Checkin, Items, UserStatistics, VenueDetails } from '.';
import { Fields, isNothing, isRecord } from './merge';

/** Each block that the type of a record promises, and what else pages rely on. */
type Defaults<R> = { [Name in keyof R as R[Name] extends Items<unknown> ? Name : never]: R[Name] } & Partial<R>;

export const none = { count: 0, items: [] };
const noCheckins = { ...none, pagination: {} };
/**
 * A function, so each caller gets its own object and `items` array, which can be changed without
 * touching another record.
 */
export const noToasts = () => ({ auth_toast: false, count: 0, total_count: 0, items: [] });
export const noComments = () => ({ count: 0, total_count: 0, items: [] });

export const checkinDefaults: Defaults<Checkin> = {
  checkin_comment: '',
  flavor_profile: none,
  friend_tags: none,
  tags: none,
  badges: none,
  media: none,
  toasts: noToasts(),
  comments: noComments(),
};

export const beerDefaults: Defaults<BeerDetails> = {
  stats: { total_count: 0, monthly_count: 0, user_count: 0 },
  friends_ratings: { rating_count: 0, rating_score: 0 },
  sponsored_badge_status: none,
  checkins: noCheckins,
};

export const breweryDefaults: Defaults<BreweryDetails> = {
  stats: { total_count: 0, unique_count: 0, user_count: 0 },
  rating: { rating_score: 0, count: 0 },
  owners: none,
  beer_list: { ...none, collaborations: { beers: none } },
  checkins: noCheckins,
};

export const venueDefaults: Defaults<VenueDetails> = {
  subscribe_status: { is_subscribed: false },
  contact: { twitter: '', yelp: '', facebook: '', venue_url: '' },
  stats: { total_count: 0, total_user_count: 0, monthly_count: 0, user_count: 0 },
  attributes: { meta: { venue_telephone: '', venue_description: '' }, items: [], payments: none },
  categories: none,
  hours: none,
  menus: [],
  local_badges: none,
  recently_added: none,
  events: none,
  brewery_locations: none,
  media: none,
  checkins: noCheckins,
  retail_checkins: noCheckins,
};

/**
 * Being only `Partial`, this table compiles even if a block is left out.
 */
export const statisticsDefaults: Partial<UserStatistics> = {
  checkins_history: {},
  new_beers_perc: 0,
  new_venues_perc: 0,
  top_beers: { beers: none },
  top_breweries: { breweries: none },
  top_venues: { venues: none },
  top_ratings: { ratings: none },
  top_ratings_breweries: { brewery_ratings: none },
};

/** Fills in what the service has left out of a record, at any depth. Changes the record in place. */
export function withDefaults<R extends object>(record: R, defaults: Defaults<R>): R {
  return fill(record as Fields, defaults) as R;
}

function fill(record: Fields, defaults: object): Fields {
  // Read before the loop for the count rule below: `{ items: [a, b] }` filled from `none` gets
  // `count` 2, while a block missing altogether gets 0.
  const items = record['items'] as unknown[] | undefined;
  for (const [name, value] of Object.entries(defaults)) {
    const held = record[name];
    // A block that is partly there is completed field by field. A missing one is built from `{}`
    // instead of assigned, because the templates share `none` and a later change to one record
    // would show up in others. Entries of a list are not descended into.
    if (isRecord(held) && isRecord(value)) fill(held, value);
    else if (!isNothing(held)) continue;
    else if (isRecord(value)) record[name] = fill({}, value);
    else if (Array.isArray(value)) record[name] = [];
    // A count beside a list is the length of that list.
    else record[name] = (value === 0 && items?.length) || value;
  }
  return record;
}
