import { Beer, BeerItem, Brewery, DateText, Day, UserEntry } from '.';

/** A beer with the fields of its list entry copied in. */
export interface ListedBeer extends Beer {
  friends?: UserEntry[];
  first_created_at?: DateText;
  recent_created_at?: DateText;
  count?: number;
  total_user_count?: number;
  user_rating_score?: number;
}

/** Anything that holds a beer and, beside it, its brewery. */
export type BeerEntry = Pick<BeerItem, 'beer' | 'brewery'> & Partial<Omit<BeerItem, 'beer' | 'brewery'>>;

const copiedFields = ['first_created_at', 'recent_created_at', 'count', 'total_user_count', 'subscribe_status'] as const;

/** Copies an entry's fields into its beer, in place, and returns that beer. */
export function fromBeerAndBrewery(entry: BeerEntry): ListedBeer {
  const beer: ListedBeer = entry.beer;
  beer.brewery = entry.brewery;
  const hasHad = entry.has_had || entry.your_count;
  if (hasHad) beer.has_had = hasHad as boolean; // a count of check-ins is truthy too
  if (entry.friends) beer.friends = entry.friends.items;
  for (const field of copiedFields) if (entry[field]) Object.assign(beer, { [field]: entry[field] });
  if (entry.rating_score) beer.user_rating_score = entry.rating_score;
  return beer;
}

/** Gives the beer of each entry its brewery. Entries without a beer stay as they are. */
export function withBreweries<T extends { beer?: Beer; brewery?: Brewery }>(entries: T[]): T[] {
  for (const { beer, brewery } of entries) if (beer && brewery) beer.brewery = brewery;
  return entries;
}

export enum UserGender {
  Male = '1',
  Female = '2',
  IdRatherNotSay = '3',
}

export enum UserSubscriptionType {
  All = 1,
  Nearby = 2,
  None = 3,
}

export enum VenueSubscriptionType {
  All = 1,
  Beer = 2,
  Events = 3,
  None = 4,
}

/** The form of a new account. */
export interface UserData {
  user_name: string;
  first_name: string;
  last_name: string;
  email_address: string;
  password: string;
  user_gender: UserGender;
  user_birthday?: Day;
  user_country: number;
  /** The picture of a Facebook profile. */
  picture?: string | null;
  /** A picture chosen on the phone. */
  avatarFileUrl?: string;
  /** As Facebook gave it. */
  birthday?: string;
}

export interface FacebookProfile {
  id: string;
  name: string;
  first_name: string;
  last_name: string;
  email: string;
  birthday: string;
  picture?: { data: { url: string; is_silhouette: boolean } };
}

export function fromFacebookUser(profile: FacebookProfile): Partial<UserData> {
  const picture = profile.picture?.data;
  return {
    first_name: profile.first_name,
    last_name: profile.last_name,
    email_address: profile.email,
    birthday: profile.birthday,
    picture: picture && !picture.is_silhouette ? picture.url : null,
  };
}

/** What the map shows of venues; no category means all. */
export class VenueMapFilter {
  category_ids: number[] = [];
}

/** What the map shows of breweries; no type means all. */
export class BreweryMapFilter {
  brewery_type_ids: number[] = [];
}
