import { Injectable, inject } from '@angular/core';
import { Fields, apiPath, withQuery } from '../api/paths';
import { utcOffset } from '../dates';
import { venueCategories } from '../lists/list-fields';
import { CheckinPagedList, PhotoPagedList, UserPagedList, shapeCheckins } from '../lists/list-requests';
import { PagedList } from '../lists/paged-list';
import {
  Attendance,
  BeerItem,
  Brewery,
  Checkin,
  CheckinListReply,
  Event,
  Id,
  Items,
  MapVenue,
  Place,
  SubscribeStatus,
  Unit,
  Venue,
  VenueCategoryCount,
  VenueDetails,
} from '../records';
import { none, venueDefaults, withDefaults } from '../records/defaults';
import { ListedBeer, VenueSubscriptionType, fromBeerAndBrewery, withBreweries } from '../records/models';
import { CacheService } from '../settings/cache-service';
import { Formats } from '../settings/formats';
import { SettingsService } from '../settings/settings-service';
import { CheckinType } from './beer-service';
import { MenuService } from './menu-service';

/** Venues around a place, and those where the user checked in lately. When the request fails, the user goes on without: see `around`. */
export interface NearbyVenues {
  venues: Venue[];
  recentVenues?: Venue[];
  /** `response.code` is the venue provider's status: 200 is fine, 401 means that the account must be linked again. */
  foursquare?: Items<Venue> & { response: { code: number } };
}

/** Each venue that a check-in can name, once, the recently visited ones first. */
export function recentFirst(nearby?: NearbyVenues): Venue[] {
  const idOf = (venue: Venue) => venue.foursquare?.foursquare_id;
  const all = [...(nearby?.recentVenues ?? []), ...(nearby?.venues ?? [])].filter(idOf);
  return all.filter((venue, index) => all.findIndex(other => idOf(other) === idOf(venue)) === index);
}

export interface MapVenuesQuery {
  lat: number;
  lng: number;
  radius: number | string;
  categories?: boolean;
  sub_category_id?: Id[] | null;
  dis_pref?: Unit;
  limit?: number;
}

const PAGE = 15;

@Injectable({ providedIn: 'root' })
export class VenueService extends MenuService {
  private readonly cacheSvc = inject(CacheService);
  private readonly formats = inject(Formats);
  private readonly settingsSvc = inject(SettingsService);

  async info(venueId: Id | string, timezone?: string | number): Promise<VenueDetails> {
    const query = { compact: 'venue_menu_compact', multipleHours: 1, track: false, timezone };
    const { venue } = await this.qv.get<{ venue: VenueDetails }>(withQuery(apiPath('/venue/info', venueId), query));
    venue.recently_added?.items.forEach(fromBeerAndBrewery);
    withBreweries(venue.media?.items ?? []);
    return withDefaults(venue, venueDefaults);
  }

  async infoCompact(venueId: Id | string): Promise<Venue> {
    return (await this.qv.get<{ venue: Venue }>(withQuery(apiPath('/venue/info', venueId), { compact: true }))).venue;
  }

  /** The cached result of `offerNearby`, if it is at most a minute old. */
  lastNearby(): Promise<NearbyVenues | null> {
    return this.cacheSvc.get(this.cacheSvc.NEARBY_VENUES_KEY);
  }

  /** Venues for the check-in form. The result is cached for the next form. Unlike `nearby`, it rejects when the request fails. */
  async offerNearby(lat: number, lng: number): Promise<NearbyVenues> {
    const found = await this.around('/venue/around', { lat, lng, limit: 5 });
    await this.cacheSvc.set(this.cacheSvc.NEARBY_VENUES_KEY, found, 60).catch(error => this.qv.logError(error));
    return found;
  }

  /** Places of purchase for the check-in form. Unlike `nearbyRetail`, it rejects when the request fails. */
  offerRetail(lat: number, lng: number): Promise<NearbyVenues> {
    return this.around('/venue/aroundretail', { lat, lng, limit: 5, recent: true });
  }

  nearby(lat: number, lng: number, limit = 5): Promise<NearbyVenues | undefined> {
    return this.orNothing(this.around('/venue/around', { lat, lng, limit }));
  }

  nearbySearch(text: string, lat: number, lng: number): Promise<NearbyVenues | undefined> {
    return this.orNothing(this.around('/venue/around', { lat, lng, q: text }));
  }

  /** Places where a beer can be bought; with `recent` those where the user bought lately. */
  nearbyRetail(lat: number, lng: number, recent = false, limit = 5): Promise<NearbyVenues | undefined> {
    return this.orNothing(this.around('/venue/aroundretail', { lat, lng, limit, recent: recent || undefined }));
  }

  nearbyRetailSearch(text: string, lat: number, lng: number, place = ''): Promise<NearbyVenues | undefined> {
    const isHere = ['', 'current location'].includes(place.trim().toLowerCase());
    return this.orNothing(this.around('/venue/aroundretail', { lat, lng, q: text, location: isHere ? undefined : place }));
  }

  verified(options: { lat: number; lng: number; dis_pref: Unit; radius: number }): Promise<PagedList<{ venue: Venue; distance: number }>> {
    type Reply = { venues: Items<{ venue: Venue; distance: number }> };
    const read = ({ venues }: Reply) => ({ items: venues.items });
    return this.lists.byOffset(withQuery('/venue/verifiedvenues', options), read, { pageSize: PAGE, onlyFirst: true });
  }

  async map(filter: MapVenuesQuery) {
    const query = {
      dis_pref: this.formats.unit(),
      limit: PAGE,
      ...filter,
      ...rounded(filter),
      sub_category_id: filter.sub_category_id?.join(),
    };
    const reply = await this.qv.get<{ venues: Items<MapVenue>; categories?: Items<VenueCategoryCount> }>(withQuery('/venue/map', query));
    return { mapVenues: reply.venues.items, categories: venueCategories(reply.categories?.items) };
  }

  /** Breweries within the radius that the user has set. `BreweryService.nearby` serves the map. */
  async nearbyBreweries(position: { lat: number; lng: number }): Promise<Items<Brewery>> {
    const radius = await this.settingsSvc.local(this.settingsSvc.NEARBY_BREWERIES_RADIUS);
    const url = withQuery('/venue/breweries', { ...rounded(position), radius, dis_pref: this.formats.unit() });
    return (await this.qv.get<{ brewery: Items<Brewery> }>(url)).brewery;
  }

  async trending(): Promise<TrendingVenue[]> {
    return (await this.qv.get<Items<TrendingVenue>>('/venue/trending')).items;
  }

  async trendingLocal(lat: number, lng: number, radius: number, unit: Unit): Promise<TrendingVenue[]> {
    return (await this.qv.get<Items<TrendingVenue>>(withQuery('/venue/trending', { lat, lng, radius, dis_pref: unit }))).items;
  }

  photos(venueId: Id): Promise<PhotoPagedList> {
    return this.lists.photos(apiPath('/venue/photos', venueId));
  }

  async subscribe(venueId: Id | string, type: VenueSubscriptionType): Promise<SubscribeStatus> {
    const form = { notification_type: type };
    return (await this.qv.post<{ subscribe: SubscribeStatus }>(apiPath('/venue/subscribe', venueId), form)).subscribe;
  }

  suggestVerifiedVenue(venueId: Id, lat = 0, lng = 0): Promise<object> {
    return this.qv.post(apiPath('/helpers/suggest_verified_venue', venueId), { lat, lng });
  }

  /** Places for a typed text, the best match first. */
  searchLocations(text: string): Promise<Place[]> {
    return this.qv.get(withQuery('/location/coords', { q: text }));
  }

  /** Beers to check in at the venue. Only later pages name the kind that the offset counts. */
  async suggestedBeers(venueId: Id): Promise<PagedList<ListedBeer>> {
    type Reply = { beers?: Partial<Items<BeerItem>> & { comm?: Items<BeerItem> } } & Partial<Items<BeerItem>>;
    const url = apiPath('/venue/suggested_beers', venueId);
    return this.lists.fromReply(
      withQuery(url, { offset_type: 'beers' }),
      await this.qv.get<Reply>(url),
      reply => ({ items: (reply.beers?.comm?.items ?? reply.beers?.items ?? reply.items ?? []).map(fromBeerAndBrewery) }),
      { pageSize: 25 },
    );
  }

  /** The newest check-in at the venue and the newest beer bought there. */
  async venuePageCheckins(
    venueId: Id | string,
    type?: CheckinType,
    limit = PAGE,
  ): Promise<{ checkins: Checkin[]; retail_checkins: Checkin[] }> {
    const url = withQuery(apiPath('/venue/checkins', venueId), { type, limit, mode: 'venue_page' });
    type Reply = CheckinListReply & { retail_checkins: Items<Checkin> };
    const reply = withDefaults(await this.qv.get<Reply>(url), { checkins: none, retail_checkins: none });
    return { checkins: shapeCheckins(reply.checkins.items), retail_checkins: shapeCheckins(reply.retail_checkins.items) };
  }

  checkins(venueId: Id, type?: CheckinType, limit = PAGE, mode: string | false = false): Promise<CheckinPagedList> {
    return this.lists.checkins(withQuery(apiPath('/venue/checkins', venueId), { type, limit, mode }), type);
  }

  /** Beers that were bought at the venue. */
  retail_checkins(venueId: Id, type?: CheckinType, limit = PAGE): Promise<CheckinPagedList> {
    return this.lists.checkins(withQuery(apiPath('/venue/retailcheckins', venueId), { type, limit }), type);
  }

  eventCheckins(eventId: Id, type?: CheckinType, limit = PAGE, mode: string | false = false): Promise<CheckinPagedList> {
    return this.lists.checkins(withQuery(apiPath('/inventory/event/checkins', eventId), { type, limit, mode }), type);
  }

  events(venueId: Id | string, timezone: string | number, type?: 'past', offset = 0): Promise<PagedList<Event>> {
    const url = withQuery(apiPath('/inventory/events', venueId), { timezone, offset, type });
    return this.lists.byOffset(url, ({ items }: Items<Event>) => ({ items }), { pageSize: PAGE });
  }

  /** Events around a place; `showRecents` asks for the newly added ones too. */
  async nearbyEvents(lat: number, lng: number, offset = 0, unit: Unit, radius: number, sort: string, showRecents: boolean) {
    const query = {
      lat,
      lng,
      dis_pref: unit,
      radius,
      limit: 25,
      timezone: utcOffset(),
      sort: sort || undefined,
      offset,
      show_recents: showRecents,
    };
    const url = withQuery('/inventory/nearby_events', query);
    const reply = await this.qv.get<Items<Event> & { recent?: Items<Event> }>(url);
    const rule = { pageSize: 25 };
    return {
      events: this.lists.fromReply(url, reply, ({ items }) => ({ items }), rule),
      recent: reply.recent ? this.lists.fromReply(url, reply, ({ recent }) => ({ items: recent?.items ?? [] }), rule) : null,
    };
  }

  eventsAttendList(eventId: Id, filter: 'all' | 'friends', attendType?: 'going' | 'interested'): Promise<UserPagedList> {
    return this.lists.users(withQuery(apiPath('/inventory/event/attending', eventId), { filter, attend_type: attendType }));
  }

  async viewEvent(eventId: Id | string): Promise<Event> {
    return (await this.qv.get<{ event: Event }>(apiPath('/inventory/event', eventId))).event;
  }

  attendEvent(eventId: Id, type: Attendance): Promise<Pick<Event, 'friends_attending' | 'total_attending'>> {
    return this.qv.post(apiPath('/inventory/event/attend', eventId), { attend_type: type });
  }

  /** The state of the linked ride account. */
  uberRideInfo(includeVenue = false): Promise<object> {
    return this.qv.get(withQuery('/account/uberstatus', { includeVenue: includeVenue || undefined }));
  }

  /** Whether the server is reachable. */
  async pingConnection(): Promise<boolean> {
    try {
      return !!(await this.qv.request('/ping'));
    } catch {
      return false;
    }
  }

  private async around(path: string, query: Fields): Promise<NearbyVenues> {
    const reply = await this.qv.get<AroundReply>(withQuery(path, { ...query, dist_pref: this.formats.unit() }));
    if (reply.venues) return { venues: reply.venues.items };
    const { foursquare, recent } = withDefaults(reply, { foursquare: { ...none, response: { code: 200 } } });
    return { venues: foursquare.items, recentVenues: recent?.items, foursquare };
  }

  /** Resolves with undefined when the request fails, which is only logged. */
  private orNothing(request: Promise<NearbyVenues>): Promise<NearbyVenues | undefined> {
    return request.catch(error => void this.qv.logError(error));
  }
}

const rounded = ({ lat, lng }: { lat: number; lng: number }) => ({ lat: Number(lat.toFixed(5)), lng: Number(lng.toFixed(5)) });

interface AroundReply {
  venues?: Items<Venue>;
  /** Not beside `venues`. */
  foursquare: NonNullable<NearbyVenues['foursquare']>;
  recent?: Items<Venue>;
}

export interface TrendingVenue {
  venue: Venue;
  total_users: number;
  distance?: number;
}
