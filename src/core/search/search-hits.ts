/*
 * Maps the answers of the hosted search, with one function per index, to beers, breweries, venues
 * and user entries. What the hits can't tell comes in as arguments: the ids of the beers already
 * had, the picture origins and the searching user's own id. Beers, breweries and venues carry a
 * position and the query id of their answer along, which SearchService sends back when a hit is
 * opened. User entries carry neither.
 */
import { Beer, Brewery, Flag, UserEntry, Venue } from '../records';
import { IndexResult } from './hosted-search';

/** A hit's place in its search, reported when it is tapped. Records from the API have neither field. */
interface Found {
  /** Counted from 1, within its page of results. */
  position?: number;
  /**
   * Copied from the answer, so the hits of one page share it. For later pages SearchService first
   * puts in the id of the query that began the list. Without an id trackHit reports nothing.
   */
  queryID?: string;
}

// Hits are converted to the API's record types, so that rows and pages can show either.
export type BeerSearchHit = Beer & Found & { is_homebrew?: boolean };
export type BrewerySearchHit = Brewery & Found;
export type VenueSearchHit = Omit<Venue, 'foursquare'> & Found & { metres?: number };

/** The fields that the app reads from the hosted search's hits. */
export interface RawHits {
  beer: {
    bid: number;
    beer_name: string;
    beer_label?: string;
    type_name: string;
    beer_abv: number;
    beer_ibu: number;
    rating_score: number;
    in_production: Flag;
    homebrew: Flag | boolean;
    brewery_id: number;
    brewery_name: string;
  };
  brewery: {
    brewery_id: number;
    brewery_name: string;
    brewery_image?: string;
    brewery_city: string;
    brewery_state: string;
    brewery_country: string;
    brewery_lat: number;
    brewery_lng: number;
  };
  venue: {
    venue_id: number;
    venue_name: string;
    venue_picture?: string;
    venue_primary_category: string;
    venue_categories?: string[];
    venue_address: string;
    venue_city: string;
    venue_state: string;
    venue_country: string;
    is_verified: Flag | boolean;
    is_closed: Flag;
    _geoloc?: { lat: number; lng: number };
    /**
     * Asked for by getRankingInfo in searchQueries. The distance becomes metres, which stays
     * undefined when this is absent.
     */
    _rankingInfo?: { geoDistance?: number };
  };
  user: {
    uid: number;
    user_name: string;
    first_name: string;
    last_name: string;
    user_avatar: string;
    is_supporter: boolean;
    user_friends?: number[];
  };
}

/** Picture URLs on the storage host are rewritten to the CDN. */
export interface PictureOrigins {
  storageOrigin: string;
  cdnOrigin: string;
}

/**
 * Homebrews stay in the list here and callers filter them afterwards, because positions must count
 * the hits as the search host ranked them: after three homebrews the first other beer has position
 * 4. The ids in hadIds must be numbers, since a Set does not match 2 with "2".
 */
export function beerHits({ hits, queryID }: IndexResult<RawHits['beer']>, hadIds: Set<number>, origins: PictureOrigins): BeerSearchHit[] {
  return hits.map((hit, index) => ({
    bid: hit.bid,
    beer_name: hit.beer_name,
    beer_label: picture(hit.beer_label, origins),
    beer_style: hit.type_name,
    beer_abv: hit.beer_abv,
    beer_ibu: hit.beer_ibu,
    rating_score: hit.rating_score,
    is_in_production: hit.in_production,
    is_homebrew: !!hit.homebrew,
    has_had: hadIds.has(hit.bid),
    brewery: { brewery_id: hit.brewery_id, brewery_name: hit.brewery_name },
    position: index + 1,
    queryID,
  }));
}

/**
 * The raw hits have no street address, so it is filled with an empty text.
 */
export function breweryHits({ hits, queryID }: IndexResult<RawHits['brewery']>, origins: PictureOrigins): BrewerySearchHit[] {
  return hits.map((hit, index) => ({
    brewery_id: hit.brewery_id,
    brewery_name: hit.brewery_name,
    brewery_label: picture(hit.brewery_image, origins),
    country_name: hit.brewery_country,
    location: {
      brewery_address: '',
      brewery_city: hit.brewery_city,
      brewery_state: hit.brewery_state,
      lat: hit.brewery_lat,
      lng: hit.brewery_lng,
    },
    position: index + 1,
    queryID,
  }));
}

/**
 * A venue without _geoloc is placed at 0, 0, so these coordinates stand for an unknown place. A
 * category is primary when its name equals the primary category's, so none is marked if the names
 * differ.
 */
export function venueHits({ hits, queryID }: IndexResult<RawHits['venue']>): VenueSearchHit[] {
  return hits.map((hit, index) => ({
    venue_id: hit.venue_id,
    venue_name: hit.venue_name,
    venue_icon: icons(hit.venue_picture ?? ''),
    primary_category: hit.venue_primary_category,
    categories: {
      items: (hit.venue_categories ?? []).map(name => ({ category_name: name, is_primary: name === hit.venue_primary_category })),
    },
    location: {
      venue_address: hit.venue_address,
      venue_city: hit.venue_city,
      venue_state: hit.venue_state,
      venue_country: hit.venue_country,
      ...(hit._geoloc ?? { lat: 0, lng: 0 }),
    },
    is_verified: !!hit.is_verified,
    is_closed: hit.is_closed,
    metres: hit._rankingInfo?.geoDistance,
    position: index + 1,
    queryID,
  }));
}

/**
 * Number() lets friend ids match when they arrive as text, while ownId itself must be a number.
 * For ownId 7, a user 8 with the friends [7] is among the "friends", user 7 is "self" and a user 9
 * with the friends [8] is "none".
 */
export function userHits({ hits }: IndexResult<RawHits['user']>, ownId: number): UserEntry[] {
  return hits.map(({ user_friends, ...user }) => ({
    user: {
      uid: user.uid,
      user_name: user.user_name,
      first_name: user.first_name,
      last_name: user.last_name,
      user_avatar: user.user_avatar,
      is_supporter: user.is_supporter,
      relationship: user_friends?.some(friend => Number(friend) === ownId) ? 'friends' : user.uid === ownId ? 'self' : 'none',
    },
  }));
}

/**
 * A missing URL becomes an empty text, and one from another host passes unchanged. The replacement
 * is a function so that a "$" in the CDN origin would not be read as a replacement pattern.
 */
function picture(url = '', { storageOrigin, cdnOrigin }: PictureOrigins): string {
  return url.replace(storageOrigin, () => cdnOrigin);
}

function icons(url: string): Venue['venue_icon'] {
  const icon = url.replace('http://', 'https://').replace('/categories/', '/categories_v2/');
  const small = icon.replace('.png', '_bg_64.png');
  return { sm: small, md: small, lg: icon.replace('.png', '_bg_88.png') };
}
