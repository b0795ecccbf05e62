import { Injectable, inject } from '@angular/core';
import { EventBus } from '../../navigation/events';
import { apiPath, withQuery } from '../api/paths';
import { describe, report } from '../api/report';
import { updateCopies } from '../lists/copies';
import { position } from '../lists/list-fields';
import { UserPagedList } from '../lists/list-requests';
import { PagedList } from '../lists/paged-list';
import { updateStatistics } from '../lists/statistics';
import {
  ApiEnvelope,
  BeerItem,
  BlockedUser,
  DiscoverTile,
  Group,
  Id,
  Items,
  NewsItem,
  Notification,
  Promotion,
  Relationship,
  SubscribeStatus,
  User,
  UserDetails,
  UserEntry,
  UserStatistics,
  Venue,
  VenueUpdate,
} from '../records';
import { none, statisticsDefaults, withDefaults } from '../records/defaults';
import { merged } from '../records/merge';
import { ListedBeer, UserSubscriptionType, fromBeerAndBrewery, withBreweries } from '../records/models';
import { CollectionService } from './collection-service';

/**
 * Users and friends, plus the account and collection endpoints that it inherits. A method called without a user name is about the
 * signed-in user. Add nothing here or to its base classes: a new endpoint goes into a service of its own domain.
 */
@Injectable({ providedIn: 'root' })
export class UserService extends CollectionService {
  /** One entry for each refresh of the stored user record, with the change that caused it. */
  private readonly accountChanges: Partial<UserDetails>[] = [];
  private newestStoredRevision = 0;
  private readonly bus = inject(EventBus);

  /**
   * Call it after a change of the user's own account. What is known of the change is stored and shown at once, so that neither a failed
   * refresh nor a late response to an earlier one undoes it. Resolves with the refreshed record, or undefined; never rejects.
   */
  async refresh(change: Partial<UserDetails> = {}): Promise<UserDetails | undefined> {
    const revision = this.accountChanges.push(change);
    updateStatistics({ relationship: 'self' });
    try {
      const stored = await this.qv.getUser();
      if (stored) await this.keep(merged(stored, change));
      const fresh = await this.info();
      if (revision < this.newestStoredRevision) return undefined;
      this.newestStoredRevision = revision;
      return await this.keep(this.accountChanges.slice(revision).reduce<UserDetails>(merged, fresh));
    } catch (error) {
      report(`Could not refresh user. ${describe(error)}`);
      return undefined;
    }
  }

  /** `compact`: "enhanced" includes the profile's embedded lists, "true" leaves them out. */
  async info(userName?: string, compact?: 'true' | 'enhanced', badges = false, ratingBreakdown = false): Promise<UserDetails> {
    const query = {
      ...(compact && { compact, limit: 5 }),
      ...(badges && { badges, badgeLimit: 5 }),
      ...(ratingBreakdown && { rating_breakdown: true }),
    };
    const { user } = await this.qv.get<{ user: UserDetails }>(withQuery(apiPath('/user/info', userName), query));
    withBreweries(user.media?.items ?? []);
    return user;
  }

  async stats(days = 30) {
    const reply = await this.qv.get<{ stats: UserStatistics }>(withQuery('/user/stats', { age: days, v2: true }));
    const stats = withDefaults(reply.stats, statisticsDefaults);
    return {
      ...stats,
      top_beers: stats.top_beers.beers.items.map(item => Object.assign(fromBeerAndBrewery(item), { count: item.total_count })),
      top_breweries: stats.top_breweries.breweries.items.map(({ brewery, total_count }) => Object.assign(brewery, { total_count })),
      top_venues: stats.top_venues.venues.items.map(({ venue, ...counts }) => Object.assign(venue, counts)),
      top_ratings: stats.top_ratings.ratings.items,
      top_ratings_breweries: stats.top_ratings_breweries.brewery_ratings.items,
    };
  }

  userMap(days?: number): Promise<{ checkins: Items<{ venue: Venue }> }> {
    return this.qv.get(withQuery('/user/map', { age: days }));
  }

  friends(userName?: string): Promise<UserPagedList> {
    return this.lists.users(apiPath('/user/friends', userName));
  }

  /** All friends, and separately those that the server suggests for the given purpose. */
  async friendsWithIntent(intent: string): Promise<{ friends: UserPagedList; intentFriends: UserPagedList }> {
    const reply = await this.qv.get<{ friends: Items<UserEntry>; intent: Items<UserEntry> }>(withQuery('/user/friends', { intent }));
    return { friends: new PagedList(reply.friends.items), intentFriends: new PagedList(reply.intent?.items) };
  }

  nearbyFriends(lat: number, lng: number): Promise<UserPagedList> {
    return this.lists.users(withQuery('/user/nearby', { lat, lng, radius: 5, limit: 10 }));
  }

  totalFriends(): Promise<object> {
    return this.qv.get('/user/totalfriends');
  }

  pendingFriends(): Promise<UserPagedList> {
    return this.lists.users('/user/pending');
  }

  search(text: string): Promise<UserPagedList> {
    return this.lists.users(withQuery('/search/friends', { q: text }));
  }

  searchFriends(text: string): Promise<UserPagedList> {
    return this.lists.users(withQuery('/search/friends', { q: text, sort: 'friendsonly' }));
  }

  /** People from an outside network who have an account here. */
  scanSocial(network: 'twitter' | 'facebook' | 'foursquare'): Promise<UserPagedList> {
    return this.lists.users(apiPath('/search/social', network));
  }

  addFriend(uid: Id): Promise<void> {
    return this.changeFriend('request', uid);
  }

  acceptFriendRequest(uid: Id): Promise<void> {
    return this.changeFriend('accept', uid);
  }

  declineFriendRequest(uid: Id): Promise<void> {
    return this.changeFriend('reject', uid);
  }

  removePendingFriendRequest(uid: Id): Promise<void> {
    return this.changeFriend('removerequest', uid);
  }

  unfriend(uid: Id): Promise<void> {
    return this.changeFriend('remove', uid);
  }

  async userRelationship(userName: string): Promise<Relationship> {
    return (await this.qv.get<{ relationship: Relationship }>(apiPath('/user/relationship', userName))).relationship;
  }

  getBlockedUsers(): Promise<PagedList<BlockedUser>> {
    return this.lists.users('/user/blockusers');
  }

  /** Blocks a user or, when they are blocked, lifts the block: the API can only toggle. */
  async blockUser(uid: Id, isBlocked: boolean): Promise<void> {
    await this.qv.post('/account/block', { target_id: uid });
    const status = isBlocked ? 'none' : 'blocked_you';
    updateCopies('uid', uid, { relationship: status, block_status: status });
    if (isBlocked) return;
    updateCopies('uid', uid, null);
    this.endFriendship();
  }

  userSubscriptions(type: 'all' | 'nearby', offset = 0, limit = 25): Promise<PagedList<AlertingFriend>> {
    type Reply = Items<UserEntry & { subscribe: SubscribeStatus }>;
    return this.lists.byOffset(
      withQuery('/user/subscribes', { offset, limit, type }),
      ({ items }: Reply) => ({ items: items.map(({ user, subscribe = { is_subscribed: true } }) => Object.assign(user, { subscribe })) }),
      { pageSize: 25 },
    );
  }

  async subscribe(uid: Id, type: UserSubscriptionType): Promise<SubscribeStatus> {
    const form = { notification_type: type };
    return (await this.qv.post<{ subscribe: SubscribeStatus }>(apiPath('/user/subscribe', uid), form)).subscribe;
  }

  /** The inbox, with the unread counts from the same response. */
  async notifications() {
    const kinds = 'commentTag,checkinTag,checkinFriendTag,toast,comment,promo';
    type Reply = { notifications: Items<Notification>; news: Items<NewsItem> };
    const { notifications, response } = await this.envelope<Reply>(withQuery('/notifications', { version: 2, includes: kinds }));
    return { notifications_data: notifications, notifications: response };
  }

  /** Only the unread counts. */
  notificationsStatus(): Promise<ApiEnvelope<object>> {
    return this.envelope('/notifications/status');
  }

  /** News of the venues that the user follows. */
  async subscriptions(): Promise<VenueUpdate[]> {
    const { items } = await this.qv.get<Items<VenueUpdate>>('/notifications/subscriptions');
    for (const { objects } of items) if (objects.type === 'beer') objects.items.forEach(fromBeerAndBrewery);
    return items;
  }

  promotionInfo(promotionId: Id): Promise<Promotion> {
    return this.qv.get(apiPath('/promotions/view', promotionId));
  }

  /** Ten beers per page, each page shuffled. */
  recommended(lat?: number, lng?: number, offset?: number): Promise<PagedList<ListedBeer>> {
    const query = { limit: 10, ...position(lat, lng), offset: offset || undefined };
    return this.lists.byOffset(withQuery('/beer/recommend', query), (reply: { beers?: Items<BeerItem> }) => ({
      items: shuffled(reply.beers?.items ?? []).map(fromBeerAndBrewery),
    }));
  }

  removeRecommendation(bid: Id): Promise<object> {
    return this.qv.post(apiPath('/beer/ignore_recommendation', bid));
  }

  async discoverLists(lat?: number, lng?: number): Promise<{ sponsored: DiscoverTile[]; regular: DiscoverTile[] }> {
    type Reply = Record<'sponsored' | 'regular', Items<DiscoverTile>>;
    const reply = await this.qv.get<Reply>(withQuery('/helpers/cms', position(lat, lng)));
    const { sponsored, regular } = withDefaults(reply, { sponsored: none, regular: none });
    return { sponsored: sponsored.items, regular: regular.items };
  }

  hideDiscoverTile(tileId: Id): Promise<object> {
    return this.qv.post('/helpers/hideTile', { discover_id: tileId });
  }

  /** The groups of the signed-in user. With a friend's id each says whether the friend is in it. */
  async groups(targetId?: Id): Promise<Group[]> {
    const url = withQuery('/activitylist', { listMeta: true, target_id: targetId });
    return (await this.qv.get<{ lists: Items<Group> }>(url)).lists.items;
  }

  private async envelope<R>(url: string): Promise<ApiEnvelope<R>> {
    const reply = await this.qv.request<R>(url);
    if (!reply) throw new Error('The server sent no notifications.');
    return reply.json();
  }

  private async changeFriend(step: keyof typeof relationshipAfter, uid: Id): Promise<void> {
    // The reply may be empty.
    const reply = await this.qv.get<{ target_user?: User } | undefined>(apiPath(`/friend/${step}`, uid));
    const relationship = reply?.target_user?.relationship ?? relationshipAfter[step];
    updateCopies('uid', uid, { relationship });
    if (step === 'remove') this.endFriendship(uid);
    if (relationship !== 'friends') return;
    updateStatistics({ uid, relationship: 'self' });
    this.bus.publish('friends:update', uid);
  }

  /** The server takes a former friend out of all groups. */
  private endFriendship(uid?: Id): void {
    updateStatistics({ uid, relationship: 'self' });
    this.bus.publish('feed:refreshgroup');
  }

  /** Stores the user's own record, and shows it wherever the user appears. */
  private keep(user: UserDetails): Promise<UserDetails> {
    const { uid, user_name, first_name, last_name, user_avatar } = user;
    updateCopies('uid', uid, { user_name, first_name, last_name, user_avatar });
    return this.qv.setUser(user);
  }
}

const relationshipAfter = { request: 'pending_them', accept: 'friends', reject: 'ignored', removerequest: 'none', remove: 'none' } as const;

export type AlertingFriend = User & { subscribe: SubscribeStatus };

export type Statistics = Awaited<ReturnType<UserService['stats']>>;

/** Every order is equally likely. */
function shuffled<T>(items: T[]): T[] {
  const left = [...items];
  return items.map(() => left.splice(Math.floor(Math.random() * left.length), 1)[0]);
}
