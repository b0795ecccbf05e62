import { Component, Input, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { QvCard } from '../../components/controls/qv-card';
import { SearchBar } from '../../components/controls/search-bar';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { AddFriendButton } from '../../components/people/add-friend-button';
import { UserRow } from '../../components/people/user-row';
import { EmptyItem } from '../../components/state/empty-item';
import { Skeleton } from '../../components/state/skeleton';
import { TranslatePipe } from '../../components/text/translate-pipe';
import { ApiService } from '../../core/api/api-service';
import { UserService } from '../../core/data/user-service';
import { UserPagedList, isStillFriend, moveNextPage } from '../../core/lists/list-requests';
import { Loader, loader } from '../../core/lists/loader';
import { PagedList } from '../../core/lists/paged-list';
import { trackPageViews } from '../../core/phone/page-views';
import type { Id, User, UserEntry } from '../../core/records';
import { SearchService } from '../../core/search/search-service';
import { EventBus } from '../../navigation/events';
import { PageLifecycle, whileAlive } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';

const LOAD_FAILURE = "Could not get the user's friends.";

/** A user's friends, or a list that the opener hands over. The own list also has the received requests and a search. */
@Component({
  selector: 'page-friends',
  imports: [PAGE_FRAME, AddFriendButton, EmptyItem, IonButton, IonButtons, QvCard, SearchBar, Skeleton, Tappable, TranslatePipe, UserRow],
  templateUrl: './friends-page.html',
})
export class FriendsPage implements OnInit {
  @Input() params!: {
    /** Not needed with `taggedFriends` or `friendsInCommon`. */
    user?: Pick<User, 'uid' | 'user_name'>;
    isAuthedProfile?: boolean;
    taggedFriends?: UserEntry[];
    friendsInCommon?: UserEntry[];
  };

  private readonly events = inject(EventBus);
  private readonly qv = inject(ApiService);
  private readonly searchSvc = inject(SearchService);
  private readonly stack = inject(PageStack);
  private readonly userSvc = inject(UserService);

  protected searchTerm = '';
  private readonly friends = loader(async () => {
    const { user, taggedFriends, friendsInCommon } = this.params;
    const ready = taggedFriends ?? friendsInCommon;
    if (ready) return new PagedList(ready);
    const friends = await this.userSvc.friends(user?.user_name);
    return this.params.isAuthedProfile ? friends.keepOnly(isStillFriend) : friends;
  }, LOAD_FAILURE);
  protected readonly pending = loader(async () => {
    const pending = await this.userSvc.pendingFriends();
    return pending.keepOnly(isUnanswered);
  }, LOAD_FAILURE).onLoaded(() => this.clearCountsIfNoneLeft());
  /** How many friend requests the server has last announced. */
  private announced = 0;
  protected readonly found = loader(async () => {
    const term = this.searchTerm.trim();
    const found = await this.searchSvc.algoliaSearchFriends(term, this.params.user!.uid, true);
    return Object.assign(found.keepOnly(isStillFriend), { term });
  }, 'Could not search for friends');

  constructor() {
    trackPageViews('FriendsPage');
    whileAlive('friends:update', uid => this.params.isAuthedProfile && this.takeIn(uid));
    whileAlive('profile:pending', count => (this.announced = count));
    inject(PageLifecycle).on('ionViewWillEnter', () => {
      if (this.pending.value && this.pending.value.length !== this.announced) void this.pending.update();
    });
  }

  ngOnInit(): void {
    void this.load();
  }

  protected get title(): string {
    return this.params.taggedFriends ? 'Tagged Friends' : this.params.friendsInCommon ? 'Friends in Common' : 'Friends';
  }

  /** The friends, or what a search has found among them. One that failed has not found all of them. */
  protected get shown(): Loader<UserPagedList> {
    return this.found.value || this.found.error ? this.found : this.friends;
  }

  protected get showsPending(): boolean {
    return !!this.pending.value?.length && !this.searchTerm.trim();
  }

  protected readonly load = (): Promise<unknown> => Promise.all([this.friends.load(), this.params.isAuthedProfile && this.pending.load()]);

  protected search(text: string): void {
    this.searchTerm = text;
    if (text.trim()) void this.found.load();
    else this.found.reset();
  }

  protected viewProfile(user: User): void {
    void this.stack.push('ProfilePage', { user, username: user.user_name });
  }

  protected viewFindFriends(searchTerm?: string): void {
    if (searchTerm) this.search('');
    void this.stack.push('FriendsFindPage', { searchTerm });
  }

  protected async acceptFriendRequest(tap: Event, entry: UserEntry): Promise<void> {
    tap.stopPropagation();
    entry.user.relationship = 'friends';
    putFirst(this.friends.value, entry);
    if (await this.answer(entry, this.userSvc.acceptFriendRequest(entry.user.uid), 'Could not accept friend request.')) return;
    entry.user.relationship = 'pending_you';
    takeOut(this.friends.value, entry);
    // Only the response may have been lost.
    void this.friends.update();
  }

  protected async declineFriendRequest(tap: Event, entry: UserEntry): Promise<void> {
    tap.stopPropagation();
    const question = `Are you sure you want to decline a friend request from ${nameOf(entry)}?`;
    if (!(await this.qv.confirm('Decline Request?', question, 'Confirm'))) return;
    await this.answer(entry, this.userSvc.declineFriendRequest(entry.user.uid), 'Could not decline friend request.');
  }

  protected async unfriend(tap: Event, entry: UserEntry): Promise<void> {
    tap.stopPropagation();
    const question = `Are you sure you want to remove ${nameOf(entry)} from your friends list?`;
    if (!(await this.qv.confirm('Remove Friend?', question, 'Remove'))) return;
    const lists = [this.friends.value, this.found.value].filter(list => takeOut(list, entry));
    try {
      await this.userSvc.unfriend(entry.user.uid);
      // The friends that are not loaded yet have moved up by one.
      for (const list of lists) moveNextPage(list, -1);
    } catch (error) {
      for (const list of lists) putFirst(list, entry);
      this.qv.handleError(error, 'Could not remove friend.');
    }
  }

  /** Only a reload brings a friend who was made elsewhere, or during another reload. */
  private takeIn(friend: Id): void {
    if (this.friends.loading || !this.friends.value?.items.some(({ user }) => user.uid === friend)) void this.friends.update();
  }

  /** Takes a friend request off the page, and puts it back if accepting or declining it fails. */
  private async answer(entry: UserEntry, response: Promise<unknown>, failure: string): Promise<boolean> {
    takeOut(this.pending.value, entry);
    this.clearCountsIfNoneLeft();
    try {
      await response;
      return true;
    } catch (error) {
      putFirst(this.pending.value, entry);
      this.qv.handleError(error, failure);
      // The request may have been withdrawn.
      void this.pending.update();
      return false;
    }
  }

  private clearCountsIfNoneLeft(): void {
    if (this.pending.value?.length) return;
    this.events.publish('tab:friends', 0);
    this.events.publish('profile:pending', 0);
  }
}

/** Who has been accepted or declined, here or elsewhere, leaves the requests. */
const isUnanswered = ({ user }: UserEntry): boolean => !['friends', 'ignored', 'none'].includes(user.relationship);

const nameOf = ({ user }: UserEntry): string => `${user.first_name} ${user.last_name}`;

/** Returns whether the list held the user. By id, because search hits are records of their own. */
function takeOut(list: UserPagedList | undefined, entry: UserEntry): boolean {
  return !!list?.remove(({ user }) => user.uid === entry.user.uid).length;
}

function putFirst(list: UserPagedList | undefined, entry: UserEntry): void {
  takeOut(list, entry);
  list?.items.unshift(entry);
}
