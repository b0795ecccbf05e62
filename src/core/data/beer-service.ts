/*
 * Fetches beers, their styles, ratings and sightings, and brings the replies into the form that
 * lists and pages use. A typical method builds an address with `apiPath` and `withQuery`, requests
 * it through `ApiService`, and then unwraps the reply, joins beers with their breweries or fills
 * gaps with defaults. Check-ins and photos are left to `ListRequests`, which returns paged lists.
 * `info` and `find` first read the user's unit and distance from the settings. No results are kept
 * between calls.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from '../api/api-service';
import { apiPath, withQuery } from '../api/paths';
import { FilterFlag, ListOptions, filterLists, filterQuery } from '../lists/list-fields';
import { CheckinPagedList, ListRequests, PhotoPagedList } from '../lists/list-requests';
import { PagedList } from '../lists/paged-list';
import {
  Beer,
  BeerDetails,
  BeerItem,
  BeerStyle,
  CompactBeer,
  FilterLists,
  FlavorTag,
  Id,
  Items,
  ServingType,
  Sighting,
  SortOption,
  SubscribeStatus,
  TrendingBeer,
  Unit,
  Url,
  Venue,
} from '../records';
import { beerDefaults, none, withDefaults } from '../records/defaults';
import { ListedBeer, fromBeerAndBrewery, withBreweries } from '../records/models';
import { SettingsService } from '../settings/settings-service';

export interface NewBeer {
  brewery_id: Id;
  beer_name: string;
  beer_type: Id;
  beer_abv?: string;
  beer_ibu?: string;
  beer_description?: string;
  /** Adds the beer although the server found similar names. */
  bypassError?: boolean;
}

/** How a new beer is to be named. The id chooses a rule's icon. */
export type BeerRules = Items<{ id: Id; text: string }>;

export interface BeerRatings {
  ratings: { avg_rating: number; rating_count: number; weighted_avg: number };
  containers: Items<ServingType & { rating_count: number; rating_score: number }>;
}

/** What the check-in form needs to know about a beer. */
export interface UserBeerRating {
  rating_score: number;
  subscribe_status: SubscribeStatus;
  warning_text: string;
  show_warning: Url;
  checkin_comment_text: string;
}

export interface StyleInfo extends BeerStyle {
  type_active: 0 | 1;
  type_description: string;
  type_source: Url;
  your_beers?: Items<BeerItem>;
}

/** Whose check-ins: those of the user's friends or, with "filter", the user's own. Without a type, everybody's. */
export type CheckinType = 'friends' | 'filter';

@Injectable({ providedIn: 'root' })
export class BeerService {
  private readonly qv = inject(ApiService);
  private readonly lists = inject(ListRequests);
  private readonly settingsSvc = inject(SettingsService);

  async info(bid: Id | string, lat?: number, lng?: number): Promise<BeerDetails> {
    const [unit, radius] = await this.findSettings();
    // Unit and radius only mean something around a place, so they are sent only together with both
    // coordinates.
    const around = lat && lng ? { lat, lng, dist_pref: unit, radius } : {};
    const { beer } = await this.qv.get<{ beer: BeerDetails }>(withQuery(apiPath('/beer/info', bid), { compact: 'enhanced', ...around }));
    // The results are not used: `withBreweries` changes the entries in place. Either list may be
    // missing from the reply.
    withBreweries(beer.media?.items ?? []);
    withBreweries(beer.similar?.items ?? []);
    return withDefaults(beer, beerDefaults);
  }

  async infoCompact(bid: Id | string): Promise<CompactBeer> {
    // Same endpoint as `info`, but no defaults are filled in, so a field that the reply lacks
    // stays missing.
    return (await this.qv.get<{ beer: CompactBeer }>(withQuery(apiPath('/beer/info', bid), { compact: true }))).beer;
  }

  async add(beer: NewBeer): Promise<Beer> {
    return (await this.qv.post<{ beer: Beer }>('/beer/add', { ...beer })).beer;
  }

  proposeBarcode(bid: Id, barcode: string): Promise<object> {
    return this.qv.post('/beer/proposenewbarcode', { bid, barcode });
  }

  getBeerRules(): Promise<BeerRules> {
    return this.qv.get('/helpers/beer_rules?method=v2');
  }

  /** Beers of a list that were seen near a place, all at once. List 0 is the wish list. */
  async nearbyList(lat: number, lng: number, listId: Id, unit: Unit, radius: number | string, sort?: string) {
    type Reply = Items<TrendingBeer & { venue: Venue }> & {
      sort: string;
      distance: string;
      distances: Items<{ radius_name: string; radius_key: string }>;
      sorting_options: SortOption[];
      max_items: boolean;
    };
    const query = { lat, lng, radius, dist_pref: unit, sort };
    // List 0 is handed to `apiPath` as null, not as the id 0.
    const reply = await this.qv.get<Reply>(withQuery(apiPath('/custom_lists/nearby', listId || null), query));
    // The list gets its items and nothing to load more with, since the reply is complete. The
    // sorting and distance details are attached to the same object, so callers receive both in one
    // value.
    return Object.assign(new PagedList(withBreweries(reply.items)), {
      sort: reply.sort,
      distance: reply.distance,
      distances: reply.distances?.items ?? [],
      sortOptions: reply.sorting_options,
      maxItems: reply.max_items,
    });
  }

  search(text: string, filter?: ListOptions): Promise<ListedBeer[]> {
    return this.searchAt('/search/beer', text, filter);
  }

  /** Answers like `search`. */
  searchAuto(text: string, filter?: ListOptions): Promise<ListedBeer[]> {
    return this.searchAt('/search/beerauto', text, filter);
  }

  async topRated(options: ListOptions & { inProduction?: boolean }) {
    const flags: FilterFlag[] = ['styles', 'countries'];
    // False becomes undefined, the same as not given. Only true asks for beers in production.
    const query = { ...filterQuery(options, flags), in_production: options.inProduction || undefined };
    const reply = await this.qv.get<{ beers: Items<BeerItem> } & FilterLists>(withQuery('/beer/top_rated', query));
    return Object.assign(new PagedList(reply.beers.items.map(fromBeerAndBrewery)), filterLists(reply));
  }

  async trendingLocal(
    lat: number,
    lng: number,
    radius: number,
    unit: Unit,
    styleId?: Id | string | null,
    sort?: string | null,
  ): Promise<Items<TrendingBeer>> {
    // The range goes along only when the list is narrowed or sorted. With a style id of 7 and no
    // sort, `type_id` is 7 and `range` is 15; with neither, all three are undefined.
    const range = styleId || sort ? 15 : undefined;
    const query = { lat, lng, type: 'local', radius, dis_pref: unit, type_id: styleId || undefined, sort: sort || undefined, range };
    const reply = await this.qv.get<Items<TrendingBeer>>(withQuery('/beer/trending', query));
    // A count can set the mark but not remove it: a count of 3 makes `has_had` true, while a count
    // of 0 leaves an existing true alone. The beers are changed in place because the caller gets
    // `reply` itself.
    for (const { beer, your_count } of withBreweries(reply.items)) beer.has_had ||= !!your_count;
    return reply;
  }

  async trending(): Promise<ListedBeer[]> {
    return (await this.qv.get<Items<BeerItem>>('/beer/trending?global=true')).items.map(fromBeerAndBrewery);
  }

  photos(bid: Id): Promise<PhotoPagedList> {
    return this.lists.photos(apiPath('/beer/photos', bid));
  }

  checkins(bid: Id | string, type?: CheckinType): Promise<CheckinPagedList> {
    // The type is used twice: in the query, where it selects the check-ins, and as an argument
    // that tells the list what it holds.
    return this.lists.checkins(withQuery(apiPath('/beer/checkins', bid), { type }), type);
  }

  async ratings(bid: Id): Promise<BeerRatings> {
    // Stand in when the reply has no ratings, so that callers can read the numbers without
    // checking first.
    const ratings = { avg_rating: 0, rating_count: 0, weighted_avg: 0 };
    return withDefaults(await this.qv.get<BeerRatings>(apiPath('/beer/ratings', bid)), { ratings, containers: none });
  }

  /** Flavours that are often chosen for the beer. */
  async flavorProfiles(bid: Id): Promise<FlavorTag[]> {
    return (await this.qv.get<Items<FlavorTag>>(apiPath('/beer/flavor_profile', bid))).items;
  }

  userBeerRating(bid: Id): Promise<UserBeerRating> {
    return this.qv.get(withQuery(apiPath('/beer/userrating', bid), { enhanced: true }));
  }

  /** Where the beer was seen near a place. */
  async find(bid: Id, lat: number, lng: number, radius?: number) {
    const [unit, usualRadius] = await this.findSettings();
    // A radius that is missing or 0 gives way to the user's setting: with a setting of 25,
    // `find(bid, lat, lng)` looks within 25. The unit comes from the settings in either case.
    const query = { lat, lng, dis_pref: unit, radius: radius || usualRadius, mode: 'enhanced' };
    type Reply = { distro_check: { available: boolean }; verified: Items<Sighting>; unverified: Items<Sighting> };
    const reply = withDefaults(await this.qv.get<Reply>(withQuery(apiPath('/beer/find', bid), query)), {
      verified: none,
      unverified: none,
    });
    // Both lists are arrays here even if the reply left them out. `distro_check` has no default
    // and is passed on as it came.
    return { distroCheck: reply.distro_check, beerVerifiedVenues: reply.verified.items, beerUnverfiedVenues: reply.unverified.items };
  }

  /** Turns the alerts about the beer on or off. */
  async toggleSubscription(bid: Id): Promise<SubscribeStatus> {
    // The request does not say whether alerts should be on or off. Callers have to go by the
    // returned status, and a repeated call is not a harmless retry.
    return (await this.qv.post<{ subscribe: SubscribeStatus }>(apiPath('/beer/subscribe', bid))).subscribe;
  }

  async styles(): Promise<BeerStyle[]> {
    // Drops entries whose id is 0, empty or not a number: '0' goes, '12' stays.
    return (await this.qv.get<Items<BeerStyle>>('/helpers/list_beer_types')).items.filter(({ type_id }) => Number(type_id));
  }

  async getStyleInfo(styleId: Id): Promise<StyleInfo> {
    // `your_beers` is optional. Without it the loop below has nothing to do and the style is
    // returned as it came.
    const style = await this.qv.get<StyleInfo>(withQuery(apiPath('/beer/styleguide', styleId), { show_source: true }));
    // These are the caller's beers, so the listed user's rating is the caller's.
    for (const { beer } of withBreweries(style.your_beers?.items ?? [])) Object.assign(beer, { user_rating_score: beer.auth_rating });
    return style;
  }

  private async searchAt(path: string, text: string, filter?: ListOptions): Promise<ListedBeer[]> {
    // `q` comes after the spread, so `text` wins over a `q` in the filter. A missing filter
    // spreads to nothing.
    const { beers } = await this.qv.get<{ beers: Items<BeerItem> }>(withQuery(path, filterQuery({ ...filter, q: text }, [])));
    return beers.items.map(fromBeerAndBrewery);
  }

  private findSettings() {
    // `info` and `find` take the result apart by position, unit first and distance second. Keep
    // this order, or change both of them too.
    return this.settingsSvc.localMulti(this.settingsSvc.DISTANCE_PREF, this.settingsSvc.FIND_BEER_DISTANCE);
  }
}
