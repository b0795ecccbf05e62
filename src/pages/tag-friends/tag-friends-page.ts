import { NgTemplateOutlet } from '@angular/common';
import { Component, Input, OnInit, ViewChild, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Avatar } from '../../components/people/avatar';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { EmptyItem } from '../../components/state/empty-item';
import { LoadFailure } from '../../components/state/load-failure';
import { LoadMore } from '../../components/state/load-more';
import { Message } from '../../components/state/message';
import { SearchBar } from '../../components/controls/search-bar';
import { SegmentBar } from '../../components/controls/segment-bar';
import { Skeleton } from '../../components/state/skeleton';
import { TranslatePipe } from '../../components/text/text-pipes';
import { ApiService } from '../../core/api/api-service';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { UserPagedList } from '../../core/lists/list-requests';
import { ListLoader, PagedList } from '../../core/lists/paged-list';
import { Id, UserEntry } from '../../core/records';
import { SearchService } from '../../core/search/search-service';
import { UserService } from '../../core/data/user-service';
import { PageStack } from '../../navigation/page-stack';

/** The friends who drink along, any number to choose. Hands the new list back. */
@Component({
  selector: 'page-tag-friends',
  imports: [
    Avatar,
    CenteredSpinner,
    EmptyItem,
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    LoadFailure,
    LoadMore,
    Message,
    NgTemplateOutlet,
    SearchBar,
    Skeleton,
    SegmentBar,
    TranslatePipe,
  ],
  templateUrl: './tag-friends-page.html',
})
export class TagFriendsPage implements OnInit {
  @Input() params: { taggedFriends?: UserPagedList } | undefined;
  declare readonly modalResult: UserPagedList;

  @ViewChild(IonContent) private readonly content!: IonContent;

  private readonly geolocationSvc = inject(GeolocationService);
  private readonly qv = inject(ApiService);
  private readonly searchSvc = inject(SearchService);
  private readonly userSvc = inject(UserService);
  protected readonly stack = inject(PageStack);

  protected friends: UserPagedList = new PagedList();
  protected recentTags: UserPagedList = new PagedList();
  protected nearbyFriends: UserPagedList = new PagedList();
  protected loading = true;
  protected hasFailed = false;
  protected loadingNearbyFriends = false;
  protected readonly segments = [
    { value: 'all', text: 'All' },
    { value: 'nearby', text: 'Nearby' },
  ] as const;
  protected segment: 'all' | 'nearby' = 'all';
  protected searchTerm = '';
  protected isSearching = false;
  private found = new ListLoader<UserPagedList>();
  /** In the order of tagging. */
  private readonly tagged = new Map<Id, UserEntry>();

  ngOnInit(): void {
    for (const friend of this.params?.taggedFriends ?? []) this.tagged.set(friend.user.uid, friend);
    void this.load();
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('TagFriendsPage');
  }

  /** The friends, or what a search has found among them. */
  protected get all(): UserPagedList {
    return (this.isSearching && this.found.list) || this.friends;
  }

  protected isTagged({ user }: UserEntry): boolean {
    return this.tagged.has(user.uid);
  }

  protected toggleFriendTagged(friend: UserEntry): void {
    if (!this.tagged.delete(friend.user.uid)) this.tagged.set(friend.user.uid, friend);
  }

  protected done(): void {
    void this.stack.closeModal(new PagedList([...this.tagged.values()]));
  }

  protected async search(): Promise<void> {
    this.isSearching = true;
    this.segment = 'all';
    try {
      await this.found.load(() => this.find(this.searchTerm.trim()));
    } catch (error) {
      this.qv.handleError(error, 'Could not search for friends');
    }
  }

  protected cancelSearch(): void {
    this.isSearching = false;
    this.found = new ListLoader();
    void this.content.scrollToTop();
  }

  protected async onSegmentChange(segment: 'all' | 'nearby'): Promise<void> {
    this.segment = segment;
    if (segment !== 'nearby' || this.nearbyFriends.length || this.loadingNearbyFriends) return;
    this.loadingNearbyFriends = true;
    await this.getNearbyFriends();
    this.loadingNearbyFriends = false;
  }

  protected async load(): Promise<void> {
    this.loading = true;
    this.hasFailed = false;
    try {
      const { friends, intentFriends } = await this.userSvc.friendsWithIntent('friendTagging');
      this.friends = friends;
      this.recentTags = intentFriends;
    } catch (error) {
      this.hasFailed = true;
      this.qv.handleError(error, "Could not load user's friends");
    } finally {
      this.loading = false;
    }
  }

  private async find(text: string): Promise<UserPagedList> {
    const user = await this.qv.getUser();
    return text && user ? this.searchSvc.algoliaSearchFriends(text, user.uid, true) : new PagedList();
  }

  private async getNearbyFriends(): Promise<void> {
    const position = await this.geolocationSvc
      .getCurrentPosition({}, true)
      .catch(error => void this.geolocationSvc.handleError(error, 'We were unable to obtain your location. Please try again.'));
    if (!position) return;
    if (!position.coords) return this.qv.geolocationWarning();
    const { latitude, longitude } = position.coords;
    await this.userSvc.nearbyFriends(latitude, longitude).then(
      friends => (this.nearbyFriends = friends),
      error => this.qv.handleError(error),
    );
  }
}
