import { inject } from '@angular/core';
import { AccountService } from './account-service';
import { dayText, utcOffset } from '../dates';
import { FilterFlag, ListOptions, VenueFilters, filterLists, filterQuery, venueFilters } from '../lists/list-fields';
import { CheckinPagedList, ListRequests, PhotoPagedList } from '../lists/list-requests';
import { none, withDefaults } from '../records/defaults';
import { fromBeerAndBrewery, withBreweries } from '../records/models';
import { PagedList } from '../lists/paged-list';
import { isCheckin } from '../lists/statistics';
import { apiPath, withQuery } from '../api/paths';
import {
  Badge,
  BadgeSegment,
  BeerItem,
  CustomList,
  CustomListItem,
  DateText,
  Day,
  Event,
  FilterLists,
  Id,
  Items,
  SortOption,
  SubscribeStatus,
  Unit,
  Venue,
  WishListEntry,
} from '../records';

type BeerListDates = { first_checkin_date: Day; start_date?: Day; end_date?: Day };
type BadgeIndexReply = { retro_status: boolean; stats: Record<BadgeSegment, { total_user_count: number; total_count: number }> } & Record<
  BadgeSegment,
  Items<Badge>
>;

const beerFlags: FilterFlag[] = ['styles', 'breweries', 'countries', 'containers'];
const wishFlags: FilterFlag[] = ['styles', 'breweries', 'countries'];
const PAGE = 25;

/** The endpoints of `UserService` for a user's beers, venues, lists and badges. No user name means the signed-in user. */
export abstract class CollectionService extends AccountService {
  protected readonly lists = inject(ListRequests);

  photos(userName?: string): Promise<PhotoPagedList> {
    return this.lists.photos(apiPath('/user/photos', userName));
  }

  checkins(userName?: string): Promise<CheckinPagedList> {
    return this.lists.checkins(apiPath('/user/checkins', userName));
  }

  /** The distinct beers of a user. */
  beers(userName: string | undefined, options: ListOptions) {
    const query = {
      ...filterQuery(options, beerFlags),
      timezoneOffset: utcOffset(),
      start_date: options.startDate ? dayText(options.startDate) : false,
      end_date: options.endDate ? dayText(options.endDate) : false,
    };
    type Reply = { total_count: number; found?: number; dates: BeerListDates; beers: Items<BeerItem> } & FilterLists;
    const beers = this.lists.byOffset(
      withQuery(apiPath('/user/beers', userName), query),
      (reply: Reply) => ({
        items: reply.beers.items.map(fromBeerAndBrewery),
        totalCount: reply.found || reply.total_count,
        dates: reply.dates,
        ...filterLists(reply),
      }),
      { pageSize: PAGE, drop: beerFlags },
    );
    return this.countingFor(userName, beers);
  }

  /** The distinct venues of a user. */
  venues(userName: string | undefined, options: ListOptions) {
    const query = { ...filterQuery(options, []), categories: options.includeMeta ? 1 : undefined };
    type Visited = { venue: Venue; total_count: number; first_visit: DateText; recent_visit: DateText };
    type Reply = { total_count: number; found?: number; venues: Items<Visited> } & VenueFilters;
    const venues = this.lists.byOffset(
      withQuery(apiPath('/user/venues', userName), query),
      (reply: Reply) => ({ items: reply.venues.items, totalCount: reply.found || reply.total_count, ...venueFilters(reply) }),
      { pageSize: PAGE, drop: ['categories'] },
    );
    return this.countingFor(userName, venues);
  }

  events(userName: string | undefined, timezone: string | number, type?: 'past', limit?: number, offset = 0): Promise<PagedList<Event>> {
    const url = withQuery(apiPath('/user/events', userName), { timezone, limit, type, offset });
    const read = ({ items }: Items<Event>) => ({ items: userName ? items.map(listedEvent) : items });
    return this.lists.byOffset(url, read, { pageSize: limit ?? PAGE });
  }

  async userCustomLists(): Promise<CustomList[]> {
    return (await this.qv.get<Items<CustomList>>('/custom_lists/userlists?limit=50')).items;
  }

  async customListDetail(listItemId: Id): Promise<CustomListItem> {
    return withBreweries([await this.qv.get<CustomListItem>(apiPath('/custom_lists/viewitemenhanced', listItemId))])[0];
  }

  wishlist(userName: string, options: ListOptions) {
    type Reply = {
      total_count: number;
      created_at: DateText;
      updated_at: DateText;
      beers: Items<WishListEntry>;
    } & FilterLists;
    return this.lists.byOffset(
      withQuery(apiPath('/user/wishlist', userName), filterQuery(options, wishFlags)),
      (reply: Reply) => ({
        items: withBreweries(reply.beers.items).map(item => Object.assign(item, { item_id: item.beer.bid, item_type: 'beer' as const })),
        is_public: 1 as const,
        is_wish_list: 1 as const,
        list_name: 'Wish List',
        totalCount: reply.total_count,
        created_at: reply.created_at,
        updated_at: reply.updated_at,
        ...filterLists(reply),
      }),
      { pageSize: PAGE, drop: wishFlags },
    );
  }

  toggleWishListSubcribe(value: '0' | '1'): Promise<object> {
    return this.qv.post('/beer/subscribewish', { toggle_option: value === '1' ? 'on' : 'off' });
  }

  beerSubscriptions(options: ListOptions) {
    return this.lists.alerting(
      withQuery('/beer/subscribes', filterQuery(options, wishFlags)),
      (reply: Items<BeerItem> & FilterLists) => ({
        items: reply.items.map(item => Object.assign(fromBeerAndBrewery(item), { subscribe_status: { is_subscribed: true } })),
        totalCount: reply.count,
        ...filterLists(reply),
      }),
      { pageSize: PAGE, drop: wishFlags },
      ({ bid }) => bid,
    );
  }

  venueSubscriptions(options: ListOptions) {
    type Reply = Items<{ venue: Venue; subscribe_status: SubscribeStatus }> & VenueFilters;
    return this.lists.alerting(
      withQuery('/venue/subscribes', filterQuery(options, ['categories'])),
      (reply: Reply) => ({
        items: reply.items.map(({ venue, subscribe_status = { is_subscribed: true } }) => Object.assign(venue, { subscribe_status })),
        totalCount: reply.count,
        ...venueFilters(reply),
      }),
      { pageSize: PAGE, drop: ['categories'] },
      ({ venue_id }) => venue_id,
    );
  }

  /** The ids of all beers that the user has had, in the requested encoding ("server": the server chooses). */
  userBeerListIds(form: 'hash' | 'base64' | 'server'): Promise<Id[] | { hash?: true; base64?: true; data: string }> {
    return this.qv.get(withQuery('/user/user_beer_list', { [form]: true }));
  }

  /** The newest badges of each segment. */
  async badgeIndex(userName?: string, limit = 3) {
    const url = withQuery(apiPath('/user/badges', userName), { method: 'index', limit, mode: 'v2' });
    const reply = withDefaults(await this.qv.get<BadgeIndexReply>(url), { beer: none, venue: none, special: none, local_badges: none });
    return {
      retro_status: reply.retro_status,
      stats: reply.stats,
      beer: reply.beer.items,
      venue: reply.venue.items,
      special: reply.special.items,
      local_badges: reply.local_badges.items,
    };
  }

  badgesDetail(userName: string | undefined, segment: BadgeSegment = 'beer', sort?: string, limit = 3, offset = 0) {
    const query = { method: 'full', segment, sort, offset, limit, mode: 'v2' };
    type Reply = { badges: Items<Badge>; retro_status: boolean; sorting_options?: SortOption[]; sort_name: string; sort_key: string };
    return this.lists.byOffset(
      withQuery(apiPath('/user/badges', userName), query),
      (reply: Reply) => ({
        items: reply.badges.items,
        retro_status: reply.retro_status,
        sortOptions: reply.sorting_options,
        sort_name: reply.sort_name,
        sort_key: reply.sort_key,
      }),
      { pageSize: 50, onlyFirst: true },
    );
  }

  /** All badges at once, packs among them, with the newest local ones apart. */
  async badges(userName?: string, sort?: string) {
    const query = { type: 'all', showPack: true, sort, displayLocalBadges: true, localBadgesLimit: 9 };
    type Reply = Items<Badge> & { retro_status: boolean; is_you: boolean; local_badges: Items<Badge> };
    const { retro_status, is_you, items, local_badges } = await this.qv.get<Reply>(withQuery(apiPath('/user/badges', userName), query));
    return { retro_status, is_you, badges: items, local_badges: local_badges.items };
  }

  badgePack(userName: string | undefined, packId: Id): Promise<Items<Badge> & { pack_name: string }> {
    return this.qv.get(withQuery(apiPath('/user/badgespack', userName), { pack_id: packId }));
  }

  userLocalBadges(userName?: string, offset = 0, limit = PAGE): Promise<PagedList<Badge>> {
    const url = withQuery(apiPath('/user/localbadges', userName), { offset, limit });
    return this.lists.byOffset(url, ({ items }: Items<Badge>) => ({ items }), { pageSize: PAGE, onlyFirst: true, drop: ['limit'] });
  }

  async nearbyLocalBadges(lat: number, lng: number, unit: Unit, radius: number, includeCms = false) {
    const query = { lat, lng, radius, dist_pref: unit, includeCMS: includeCms || undefined };
    const reply = await this.qv.get<Items<Badge> & { cms?: unknown }>(withQuery('/venue/localbadges/', query));
    return { badges: reply.items, cms: reply.cms ?? null };
  }

  toggleRetroStatus(value: '0' | '1'): Promise<object> {
    return this.qv.post('/account/retroactive_badges', { is_retro: value });
  }

  /** The signed-in user's own lists change with each check-in. */
  private async countingFor<L extends object>(userName: string | undefined, request: Promise<L>) {
    const list = await request;
    const isOwn = !userName || (await this.qv.isAuthedUser(userName).catch(() => false));
    return Object.assign(list, { counts: isOwn ? isCheckin : undefined });
  }
}

/** On the user's own list the server may leave the second status out: both are the user's. */
const listedEvent = (event: Event): Event =>
  Object.assign(event, { listed_status: event.attendee_status, attendee_status: event.auth_attendee_status ?? event.attendee_status });
