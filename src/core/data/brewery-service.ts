/*
 * Fetches breweries together with their beers, check-ins, photos and sightings, and adapts the
 * replies for pages, lists and the map. `info` reshapes the most: it renames the coordinates and
 * turns nested beer lists into plain arrays. Beers and collaborations are loaded page by page
 * through `ListRequests.byOffset`, while searches and rankings arrive in one reply. The two
 * searches around a place share `nearbyQuery`. The unit comes from `Formats` without waiting; only
 * `find` has to await a setting.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from '../api/api-service';
import { Fields, apiPath, withQuery } from '../api/paths';
import { ListOptions, filterLists, filterQuery } from '../lists/list-fields';
import { CheckinPagedList, ListRequests, PhotoPagedList } from '../lists/list-requests';
import { PagedList } from '../lists/paged-list';
import { type Counted, isCheckin } from '../lists/statistics';
import { BeerItem, Brewery, BreweryDetails, BreweryType, Country, FilterLists, Id, Items, Sighting, Unit, User } from '../records';
import { breweryDefaults, withDefaults } from '../records/defaults';
import { ListedBeer, fromBeerAndBrewery, withBreweries } from '../records/models';
import { Formats } from '../settings/formats';
import { SettingsService } from '../settings/settings-service';
import { CheckinType } from './beer-service';

/** A brewery's details, with its beers as plain arrays. */
export type BreweryPageRecord = BreweryDetails & { beers: ListedBeer[]; collaborations: ListedBeer[] };

export interface NewBrewery {
  brewery_name: string;
  country_id?: Id | null;
  /** A `brewery_type_id`. */
  brewery_type?: Id | null;
}

export interface NearbyBreweriesQuery {
  lat: number;
  lng: number;
  radius: number | string;
  brewery_types: boolean;
  brewery_type_id?: Id[] | null;
  sort?: 'rating';
  dis_pref?: Unit;
  limit?: number;
}

/**
 * Serves both as the page size of the beer lists and as the usual limit of searches around a
 * place, so a change affects both.
 */
const PAGE = 15;

@Injectable({ providedIn: 'root' })
export class BreweryService {
  private readonly qv = inject(ApiService);
  private readonly lists = inject(ListRequests);
  private readonly settingsSvc = inject(SettingsService);
  private readonly formats = inject(Formats);

  async info(breweryId: Id | string, lat?: number, lng?: number): Promise<BreweryPageRecord> {
    // The unit is sent only along with a place.
    const around = lat && lng ? { lat, lng, dis_pref: this.formats.unit() } : {};
    const query = { collaborations: true, friends: true, ...around };
    const { brewery } = await this.qv.get<{ brewery: BreweryReply }>(withQuery(apiPath('/brewery/info', breweryId), query));
    // The server's names for the coordinates are taken out here and put back as `lat` and `lng`:
    // `{ brewery_lat: 50, brewery_lng: 4 }` becomes `{ lat: 50, lng: 4 }`. A missing location
    // counts as an empty one.
    const { brewery_lat, brewery_lng, ...address } = brewery.location ?? {};
    // Tests for undefined, not for truth, so that a latitude of 0 is kept. Spreading false adds
    // nothing, which leaves a location without coordinates as it is.
    const location = { ...address, ...(brewery_lat !== undefined && { lat: brewery_lat, lng: brewery_lng }) } as Brewery['location'];
    // The beers are read from the result with defaults, because the nested lists are used below
    // without further checks.
    const { items, collaborations } = withDefaults(brewery, breweryDefaults).beer_list;
    withBreweries(brewery.media?.items ?? []);
    // Changes the reply's own record: `location` is replaced, and the two arrays are added beside
    // `beer_list`.
    return Object.assign(brewery, { location, beers: items.map(ownBeer), collaborations: collaborations.beers.items.map(ownBeer) });
  }

  async infoCompact(breweryId: Id | string): Promise<Brewery> {
    // Returns the record as sent, without the renaming and the beer arrays of `info`.
    return (await this.qv.get<{ brewery: Brewery }>(withQuery(apiPath('/brewery/info', breweryId), { compact: true }))).brewery;
  }

  beers(breweryId: Id, options: ListOptions & { showAllBeers?: boolean }) {
    // `showAllBeers` is always sent, as true or false, while `styles` is set only if the caller
    // wants the filter lists too.
    const query = { ...filterQuery(options, []), showAllBeers: !!options.showAllBeers, styles: options.includeMeta || undefined };
    return this.lists.byOffset(
      withQuery(apiPath('/brewery/beer_list', breweryId), query),
      (reply: { total_count_filtered: number; beers: Items<BeerItem> } & FilterLists) => ({
        items: reply.beers.items.map(fromBeerAndBrewery),
        totalCount: reply.total_count_filtered,
        // Limits what counts for this list to beers of this brewery. The comparison is strict, so
        // `breweryId` must have the same type as the `brewery_id` of the records.
        counts: ({ brewery_id }: Counted) => brewery_id === breweryId,
        ...filterLists(reply),
      }),
      { pageSize: PAGE, drop: ['styles'] },
    );
  }

  /** Beers that the brewery made with others. */
  collabBeers(breweryId: Id): Promise<PagedList<ListedBeer>> {
    type Reply = { beers: Items<BeerItem> };
    // Unlike in `beers`, no total is passed on, and `counts` does not compare breweries.
    return this.lists.byOffset(
      apiPath('/brewery/collaborations', breweryId),
      ({ beers }: Reply) => ({ items: beers.items.map(fromBeerAndBrewery), counts: isCheckin }),
      { pageSize: PAGE },
    );
  }

  checkins(breweryId: Id, type?: CheckinType): Promise<CheckinPagedList> {
    return this.lists.checkins(withQuery(apiPath('/brewery/checkins', breweryId), { type }), type);
  }

  photos(breweryId: Id): Promise<PhotoPagedList> {
    return this.lists.photos(apiPath('/brewery/photos', breweryId));
  }

  /** Where the brewery's beers were seen near a place. */
  async find(breweryId: Id, lat: number, lng: number, radius?: number): Promise<Sighting[]> {
    const usualRadius = await this.settingsSvc.local(this.settingsSvc.FIND_BEER_DISTANCE);
    // A missing or zero radius falls back to the setting. At most 25 sightings are requested, and
    // there is no way to load more.
    const query = { lat, lng, dis_pref: this.formats.unit(), radius: radius || usualRadius, limit: 25 };
    return (await this.qv.get<Items<Sighting>>(withQuery(apiPath('/brewery/find', breweryId), query))).items;
  }

  /** A claimed brewery is liked by being a friend of its account. */
  like(uid: Id): Promise<{ target_user: User }> {
    // Takes the id of the brewery's account, not the brewery's own id.
    return this.qv.get(apiPath('/friend/request', uid));
  }

  unlike(uid: Id): Promise<{ target_user: User }> {
    return this.qv.get(apiPath('/friend/remove', uid));
  }

  async topRated(options: ListOptions) {
    const url = withQuery('/brewery/top_rated', filterQuery(options, ['countries']));
    const { breweries, countries } = await this.qv.get<{ breweries: Items<{ brewery: Brewery }>; countries?: Items<Country> }>(url);
    // The entries keep their wrapper, so a brewery is found at `item.brewery`; `search` takes it
    // out. `countries` is undefined when the reply has none.
    return Object.assign(new PagedList(breweries.items), { countries: countries?.items });
  }

  async topNearbyRated(options: NearbyBreweriesQuery): Promise<Brewery[]> {
    const url = withQuery('/brewery/top_rated_local', this.nearbyQuery(options));
    return (await this.qv.get<{ breweries: Items<Brewery> }>(url)).breweries.items;
  }

  /** The breweries of the map, and how many there are of each type. */
  async nearby(options: NearbyBreweriesQuery): Promise<{ breweries: Brewery[]; breweryTypes: BreweryType[] }> {
    const url = withQuery('/venue/breweries', { mode: 'v3', ...this.nearbyQuery(options) });
    const reply = await this.qv.get<{ breweries: Items<Brewery>; brewery_types?: Items<BreweryType> }>(url);
    // The types are optional in the reply and become an empty array, so the map can go through
    // them either way.
    return { breweries: reply.breweries.items, breweryTypes: reply.brewery_types?.items ?? [] };
  }

  async search(text: string): Promise<Brewery[]> {
    const reply = await this.qv.get<{ brewery: Items<{ brewery: Brewery }> }>(withQuery('/search/brewery', { q: text }));
    // Despite its singular name, `brewery` in the reply is a list whose entries each wrap one
    // brewery.
    return reply.brewery.items.map(({ brewery }) => brewery);
  }

  async countries(): Promise<Country[]> {
    return (await this.qv.get<Items<Country>>('/helpers/list_brewery_countries')).items;
  }

  async types(): Promise<BreweryType[]> {
    return (await this.qv.get<Items<BreweryType>>('/helpers/list_brewery_types')).items;
  }

  async add(brewery: NewBrewery): Promise<Brewery> {
    return (await this.qv.post<{ brewery: Brewery }>('/brewery/add', { ...brewery })).brewery;
  }

  private nearbyQuery(options: NearbyBreweriesQuery): Fields {
    // The options come last and win: a `limit` of 50 replaces the usual 15. An option that is
    // present but undefined also replaces its default, so leave it out instead.
    return { dis_pref: this.formats.unit(), limit: PAGE, ...options };
  }
}

/**
 * The details as the server sends them. `Omit` is needed because a plain intersection would still
 * demand the finished `location`.
 */
type BreweryReply = Omit<BreweryDetails, 'location'> & {
  location?: Partial<Brewery['location']> & { brewery_lat?: number; brewery_lng?: number };
};

/** On a brewery's page only `has_had` marks a beer as had; `your_count` does not. */
function ownBeer(item: BeerItem): ListedBeer {
  // Overwrites whatever `fromBeerAndBrewery` put into `has_had`. An item with a `your_count` of 2
  // and no `has_had` ends up as false.
  return Object.assign(fromBeerAndBrewery(item), { has_had: !!item.has_had });
}
