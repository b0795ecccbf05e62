import { ChangeDetectorRef, Component, DestroyRef, OnInit, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Avatar } from '../../components/avatar';
import { CheckinFeed } from '../../components/checkin-feed';
import { LoadMore } from '../../components/load-more';
import { Message } from '../../components/message';
import { MoreArrow } from '../../components/more-arrow';
import { QvCard } from '../../components/qv-card';
import { Skeleton } from '../../components/skeleton';
import { PluralizePipe, TranslatePipe } from '../../components/text-pipes';
import { ApiService } from '../../core/api-service';
import { CacheService } from '../../core/cache-service';
import { CheckinService } from '../../core/checkin-service';
import { GeoPosition, GeolocationService, PositionError } from '../../core/geolocation-service';
import type { CheckinPagedList } from '../../core/list-requests';
import { ListLoader } from '../../core/paged-list';
import type { Group } from '../../core/records';
import { UserService } from '../../core/user-service';
import { EventBus } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';

type Segment = 'friends' | 'nearby' | 'groups';

const NOT_LOCATED = 'We were not able to to locate you. Please make sure your location settings are turned on.';

/** The first tab: what friends drink, what is drunk nearby, and the user's groups of friends. */
@Component({
  selector: 'page-activity',
  imports: [
    Avatar,
    CheckinFeed,
    IonContent,
    IonHeader,
    IonIcon,
    IonRefresher,
    IonRefresherContent,
    IonSegment,
    IonSegmentButton,
    IonTitle,
    IonToolbar,
    LoadMore,
    Message,
    MoreArrow,
    PluralizePipe,
    QvCard,
    Skeleton,
    TranslatePipe,
  ],
  templateUrl: './activity-page.html',
})
export class ActivityPage implements OnInit {
  private readonly qv = inject(ApiService);
  private readonly cacheSvc = inject(CacheService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly userSvc = inject(UserService);
  private readonly events = inject(EventBus);
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);
  private readonly detector = inject(ChangeDetectorRef);
  private readonly owner = inject(DestroyRef);

  protected segment: Segment = 'friends';
  protected readonly friends = new ListLoader<CheckinPagedList>();
  protected readonly nearby = new ListLoader<CheckinPagedList | undefined>();
  protected readonly groups = new ListLoader<Group[]>();
  protected refreshing = false;
  protected readonly pageFailure = 'Could not load next page of checkins.';

  private readonly content = viewChild.required(IonContent);
  private readonly offsets: Partial<Record<Segment, number>> = {};
  private endResume?: () => void;

  ngOnInit(): void {
    this.events.subscribe('feed:update:tab', () => void this.loadFriends(), this.owner);
    this.events.subscribe('feed:delete', ({ checkin_id }) => this.friends.list?.remove(item => item.checkin_id === checkin_id), this.owner);
    void this.loadFriends();
  }

  ionViewWillEnter(): void {
    this.endResume ??= this.events.subscribe('feed:update:resume', () => void this.loadFriends(), this.owner);
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('ActivityPage');
  }

  ionViewWillLeave(): void {
    this.endResume?.();
    this.endResume = undefined;
  }

  protected async onSegmentChange(segment: unknown): Promise<void> {
    this.qv.trackEventView(`ActivityPage:onSegmentChange:${segment}`);
    await this.show(segment as Segment);
    if (segment === 'nearby' && !this.nearby.list) await this.loadNearby();
    if (segment === 'groups' && !this.groups.list) await this.loadGroups();
  }

  protected async refresh(refresher: HTMLIonRefresherElement): Promise<void> {
    this.refreshing = true;
    const load = { friends: () => this.loadFriends(), nearby: () => this.loadNearby(), groups: () => this.loadGroups() };
    await load[this.segment]();
    await refresher.complete();
    this.refreshing = false;
  }

  protected findFriends(): void {
    void this.overlays.modal('FriendsFindPage');
  }

  protected createGroup(): void {
    void this.overlays.modal('NewGroupPage');
  }

  protected openGroup(group: Group): void {
    void this.stack.push('GroupActivityPage', { group });
  }

  /** Each segment keeps its place. */
  private async show(segment: Segment): Promise<void> {
    const scroller = await this.content().getScrollElement();
    this.offsets[this.segment] = scroller.scrollTop;
    this.segment = segment;
    this.detector.detectChanges();
    scroller.scrollTop = this.offsets[segment] ?? 0;
  }

  private async loadFriends(): Promise<void> {
    try {
      await this.friends.load(() => this.checkinSvc.friends(10));
      this.cacheSvc.set(this.cacheSvc.FRIENDS_CHECKINS_KEY, this.friends.list).catch(error => this.qv.logError(error));
    } catch (error) {
      this.qv.handleError(error);
    }
  }

  private async loadNearby(): Promise<void> {
    try {
      await this.nearby.load(async () => {
        const position = await this.locate();
        return position ? this.checkinSvc.nearby(position.coords.latitude, position.coords.longitude) : this.nearby.list;
      });
    } catch (error) {
      this.qv.handleError(error);
    }
  }

  /** The user has been told when there is no answer. */
  private async locate(): Promise<GeoPosition | undefined> {
    try {
      const position = await this.geolocationSvc.getCurrentPosition({}, true);
      if (!position) this.qv.handleError(undefined, NOT_LOCATED);
      else if (position.error) void this.qv.geolocationWarning();
      else return position;
    } catch (error) {
      const { code } = error as Partial<PositionError>;
      if (code) void this.geolocationSvc.handleError({ code });
      else this.qv.handleError(error, NOT_LOCATED);
    }
    return undefined;
  }

  private async loadGroups(): Promise<void> {
    try {
      await this.groups.load(() => this.userSvc.groups());
    } catch (error) {
      this.qv.handleError(error, "Could not load the user's groups");
    }
  }
}
