/*
 * Keeps one set of tagged friends while the user moves between all friends, the nearby ones and
 * search results, and hands it back when the modal closes. The tags live in a map keyed by user
 * id, filled from the params before the first request starts, so a row toggles the same tag
 * whichever list it stands in. Friends load on opening, nearby friends on the first switch to
 * their segment, and a search covers the friends list until it is cancelled.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, Input, OnInit, inject, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { SearchBar } from '../../components/controls/search-bar';
import { SegmentBar } from '../../components/controls/segment-bar';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { UserRow } from '../../components/people/user-row';
import { EmptyItem } from '../../components/state/empty-item';
import { TranslatePipe } from '../../components/text/translate-pipe';
import { ApiService } from '../../core/api/api-service';
import { UserService } from '../../core/data/user-service';
import { UserPagedList } from '../../core/lists/list-requests';
import { Loader, loader } from '../../core/lists/loader';
import { PagedList } from '../../core/lists/paged-list';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { trackPageViews } from '../../core/phone/page-views';
import { Id, UserEntry } from '../../core/records';
import { SearchService } from '../../core/search/search-service';
import { injectCloseModal } from '../../navigation/close-modal';

/** Picks the friends to tag in a check-in. Returns the new list. */
@Component({
  selector: 'page-tag-friends',
  imports: [PAGE_FRAME, EmptyItem, IonButton, IonButtons, NgTemplateOutlet, SearchBar, SegmentBar, Tappable, TranslatePipe, UserRow],
  templateUrl: './tag-friends-page.html',
})
export class TagFriendsPage implements OnInit {
  @Input() params: { taggedFriends?: UserPagedList } | undefined;
  readonly closeModal = injectCloseModal<UserPagedList>();

  private readonly content = viewChild.required(IonContent);

  private readonly geolocationSvc = inject(GeolocationService);
  private readonly qv = inject(ApiService);
  private readonly searchSvc = inject(SearchService);
  private readonly userSvc = inject(UserService);

  /**
   * Empty until the friends have loaded, because their loader fills it on the way.
   */
  protected recentTags: UserPagedList = new PagedList();
  protected readonly friends = loader(async () => {
    const { friends, intentFriends } = await this.userSvc.friendsWithIntent('friendTagging');
    // One request yields both lists. This one is set before the friends are returned, so it is
    // there by the time their loader has a value.
    this.recentTags = intentFriends;
    return friends;
  }, "Could not load user's friends");
  protected readonly nearbyFriends = loader(() => this.findNearby());
  protected readonly segments = [
    { value: 'all', text: 'All' },
    { value: 'nearby', text: 'Nearby' },
  ] as const;
  protected segment: 'all' | 'nearby' = 'all';
  protected searchTerm = '';
  protected isSearching = false;
  /**
   * The term is read when a load starts, not when it is typed. Trimming makes a term of spaces
   * count as empty.
   */
  private readonly found = loader(() => this.find(this.searchTerm.trim()), 'Could not search for friends');
  /** In the order of tagging. */
  private readonly tagged = new Map<Id, UserEntry>();

  constructor() {
    trackPageViews('TagFriendsPage');
  }

  ngOnInit(): void {
    // A user id that comes twice keeps its first place but takes the later entry: ids 7, 9, 7 give
    // the order 7, 9.
    for (const friend of this.params?.taggedFriends ?? []) this.tagged.set(friend.user.uid, friend);
    void this.friends.load();
  }

  /** The friends, or what a search has found among them. One that failed has not found all of them. */
  protected get all(): Loader<UserPagedList> {
    // An error counts too, otherwise a failed search would show the whole friends list as its
    // result. An empty result is still a value and stays on screen.
    return this.found.value || this.found.error ? this.found : this.friends;
  }

  protected isTagged({ user }: UserEntry): boolean {
    // Compared by id, since the same friend can be a different object in each list.
    return this.tagged.has(user.uid);
  }

  protected toggleFriendTagged(friend: UserEntry): void {
    // Deleting tells whether the friend was tagged, so the tag is added only when there was none
    // to remove. A friend untagged and tagged again moves to the end: A, B becomes B, A.
    if (!this.tagged.delete(friend.user.uid)) this.tagged.set(friend.user.uid, friend);
  }

  protected done(): void {
    // Builds a new list, so the one in the params stays as it was. With nobody tagged it is empty.
    void this.closeModal(new PagedList([...this.tagged.values()]));
  }

  protected async search(): Promise<void> {
    this.isSearching = true;
    // The results take the place of all friends, so that segment has to be the chosen one.
    this.segment = 'all';
    await this.found.load();
  }

  protected cancelSearch(): void {
    this.isSearching = false;
    // With neither a value nor an error in the search loader, the friends loaded earlier show
    // again without a new request.
    this.found.reset();
    void this.content().scrollToTop();
  }

  protected async onSegmentChange(segment: 'all' | 'nearby'): Promise<void> {
    this.segment = segment;
    // A missing or empty result is asked for again on each switch to this segment, while a filled
    // one is kept. The loading check prevents a second request beside a running one.
    if (segment === 'nearby' && !this.nearbyFriends.value?.length && !this.nearbyFriends.loading) await this.nearbyFriends.load();
  }

  private async find(text: string): Promise<UserPagedList> {
    const user = await this.qv.getUser();
    // Without a term or a signed-in user the answer is an empty list, and no search is sent.
    return text && user ? this.searchSvc.algoliaSearchFriends(text, user.uid, true) : new PagedList();
  }

  private async findNearby(): Promise<UserPagedList | undefined> {
    const here = await this.geolocationSvc.locate('We were unable to obtain your location. Please try again.');
    // Without a position, the nearby friends are not requested.
    return here && this.userSvc.nearbyFriends(here.latitude, here.longitude);
  }
}
