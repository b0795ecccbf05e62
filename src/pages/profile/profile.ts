import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { report } from '../../core/api/report';
import { UserService } from '../../core/data/user-service';
import { utcOffset } from '../../core/dates';
import { continueWith } from '../../core/lists/continue-with';
import { keepUpToDate } from '../../core/lists/copies';
import { CheckinPagedList, ListRequests } from '../../core/lists/list-requests';
import { loader } from '../../core/lists/loader';
import { PagedList } from '../../core/lists/paged-list';
import type { Badge, Checkin, CustomList, Event, Photo, User, UserDetails, UserEntry } from '../../core/records';
import { merged } from '../../core/records/merge';
import type { Topics } from '../../navigation/events';
import { PageLifecycle, updateOn, whileAlive } from '../../navigation/page-lifecycle';

/** The opener's record or the stored one, until the full record has loaded. */
export type KnownUser = User & Partial<UserDetails>;

/** What one profile page shows. Each page has its own, since the same user can be open several times. */
@Injectable()
export class Profile {
  private readonly lifecycle = inject(PageLifecycle);
  private readonly lists = inject(ListRequests);
  private readonly qv = inject(ApiService);
  private readonly userSvc = inject(UserService);

  /** None on the first page of the Profile tab. */
  username?: string;
  user?: KnownUser;
  photos: Photo[] = [];
  ratings: NonNullable<UserDetails['rating_breakdown']>['items'] = [];
  events: Event[] = [];
  customLists: CustomList[] = [];
  badges: Badge[] = [];
  friendsInCommon: UserEntry[] = [];
  checkins: CheckinPagedList = new PagedList();
  pendingCount = 0;
  /** `block_status` is the server's current one. Blocking is a toggle, so it must not be offered on a guess. */
  isBlockStatusKnown = false;

  readonly details = loader(() => this.fetch(), 'Could not load user.').onLoaded(response => this.show(response));

  constructor() {
    whileAlive('customlist:delete', listId => (this.customLists = this.customLists.filter(({ list_id }) => list_id !== listId)));
    updateOn(['customlist:update'], () => this.isAuthedProfile && this.loadCustomLists().catch(report));
    updateOn(['profile:addEvent', 'profile:removeEvent'], () => this.isAuthedProfile && this.loadUserEvents().catch(report));
    whileAlive('profile:pending', count => (this.pendingCount = count));
    whileAlive('user:block', change => this.reloadBlockStatus(change));
    // The loader holds the response, and this the record that it was merged into.
    inject(DestroyRef).onDestroy(keepUpToDate(() => this.user));
  }

  get viaProfileTab(): boolean {
    return !this.username;
  }

  get isAuthedProfile(): boolean {
    return this.viaProfileTab || this.user?.relationship === 'self';
  }

  get isFriend(): boolean {
    return this.user?.relationship === 'friends';
  }

  /** One of the two blocks the other. */
  get isBlocked(): boolean {
    return !!this.user?.block_status?.startsWith('blocked');
  }

  /** The user's activity is withheld from the viewer. */
  get isPrivate(): boolean {
    return !this.isAuthedProfile && !this.isFriend && (!!this.user?.is_private || this.isBlocked);
  }

  async open(username?: string, preview?: User): Promise<void> {
    this.username = username;
    const loading = this.details.load();
    const known = preview ?? (username ? null : await this.qv.getUser());
    // A copy: the opener's record is not ours to change.
    if (known) this.user ??= merged({}, known);
    await loading;
  }

  private async fetch() {
    // The user's own name may have changed since the page was opened.
    const name = this.details.hasLoaded && this.isAuthedProfile ? undefined : this.username;
    const { checkins: firstPage, ...response } = await this.userSvc.info(name, 'enhanced', true, true);
    const checkins = firstPage ? this.lists.embeddedCheckins(firstPage) : new PagedList<Checkin>();
    continueWith(checkins, this.checkins);
    return { ...response, checkins };
  }

  private show(response: Omit<UserDetails, 'checkins'> & { checkins: CheckinPagedList }): void {
    const { media, rating_breakdown, events, customlists, badges, friends_in_common, checkins, ...user } = response;
    this.user = merged(this.user ?? {}, user);
    this.photos = media?.items ?? [];
    this.ratings = rating_breakdown?.items ?? this.ratings;
    this.events = events?.items ?? [];
    this.customLists = customlists?.items ?? [];
    this.badges = badges?.items ?? [];
    this.friendsInCommon = friends_in_common?.items ?? [];
    this.checkins = checkins;
    this.isBlockStatusKnown = true;
    if (this.isAuthedProfile && !this.details.isOutdated) this.qv.setUser(this.user).catch(error => this.qv.logError(error));
  }

  private async loadCustomLists(): Promise<void> {
    this.customLists = await this.userSvc.userCustomLists();
  }

  private async loadUserEvents(): Promise<void> {
    this.events = (await this.userSvc.events(this.user?.user_name, utcOffset(), undefined, 2)).items;
  }

  private async reloadBlockStatus({ uid, hasFailed }: Topics['user:block']): Promise<void> {
    if (uid !== this.user?.uid) return;
    this.isBlockStatusKnown = false;
    // No alert on top of that of the failed request, and none from a covered page.
    await (hasFailed || !this.lifecycle.isShown ? this.details.update() : this.details.load());
  }
}
