import { ChangeDetectorRef, Component, DestroyRef, Input, OnInit, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Message } from '../../components/state/message';
import { PagedFeed } from '../../components/checkin/paged-feed';
import { QvCard } from '../../components/controls/qv-card';
import { SegmentBar } from '../../components/controls/segment-bar';
import { Refresher } from '../../components/state/refresher';
import { TranslatePipe } from '../../components/text/text-pipes';
import { ApiService } from '../../core/api/api-service';
import { CheckinService } from '../../core/data/checkin-service';
import { GeoPosition, GeolocationService, PositionError } from '../../core/phone/geolocation-service';
import type { CheckinPagedList } from '../../core/lists/list-requests';
import { ListLoader } from '../../core/lists/paged-list';
import { PhotoUploadService } from '../../core/photos/photo-upload-service';
import type { Group } from '../../core/records';
import { TranslateService } from '../../core/settings/translate-service';
import { UserService } from '../../core/data/user-service';
import { EventBus } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { FriendsFeed } from './friends-feed';
import { GroupList } from './group-list';
import { PhotoUploads } from './photo-uploads';
import { UploadBanner } from './upload-banner';

type Segment = 'friends' | 'nearby' | 'groups';

const NOT_LOCATED = 'We were not able to to locate you. Please make sure your location settings are turned on.';

/** The first tab: what friends drink, what is drunk nearby, and the user's groups of friends. */
@Component({
  selector: 'page-activity',
  imports: [
    GroupList,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    Message,
    PagedFeed,
    QvCard,
    Refresher,
    SegmentBar,
    TranslatePipe,
    UploadBanner,
  ],
  providers: [FriendsFeed, PhotoUploads],
  templateUrl: './activity-page.html',
})
export class ActivityPage implements OnInit {
  /** At the start of the app the first check-ins have been asked for before this page is there. */
  @Input() params?: { newest?: Promise<CheckinPagedList> };

  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly photoUploadSvc = inject(PhotoUploadService);
  private readonly translateSvc = inject(TranslateService);
  private readonly userSvc = inject(UserService);
  private readonly events = inject(EventBus);
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);
  private readonly detector = inject(ChangeDetectorRef);
  private readonly owner = inject(DestroyRef);
  protected readonly friends = inject(FriendsFeed);
  protected readonly uploads = inject(PhotoUploads);

  protected readonly segments = (['friends', 'nearby', 'groups'] as const).map(value => ({
    value,
    text: this.translateSvc.instant(value),
  }));
  protected segment: Segment = 'friends';
  protected readonly nearby = new ListLoader<CheckinPagedList | undefined>();
  protected readonly groups = new ListLoader<Group[]>();

  private readonly content = viewChild.required(IonContent);
  private readonly offsets: Partial<Record<Segment, number>> = {};
  private endUpdates: (() => void)[] = [];

  ngOnInit(): void {
    const { events, owner } = this;
    events.subscribe('feed:new', () => void this.showNewest(), owner);
    events.subscribe('feed:delete', checkin => this.friends.remove(checkin), owner);
    events.subscribe('checkin:commentdelete', ({ comment }) => this.friends.removeComment(comment), owner);
    events.subscribe('feed:loadnewgroup', group => void this.showNewGroup(group), owner);
    events.subscribe('feed:refreshgroup', () => void this.loadGroups(), owner);
    events.subscribe('groups:delete', group => this.dropGroup(group), owner);
    void this.friends.update(this.params?.newest);
  }

  /** A page above this one shares its records: they are not read again as long as it is open. */
  ionViewWillEnter(): void {
    this.ionViewWillLeave(); // a tab that is reset while it rests enters twice
    this.endUpdates = (['feed:update:tab', 'feed:update:resume'] as const).map(topic =>
      this.events.subscribe(topic, () => void this.friends.update(), this.owner),
    );
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('ActivityPage');
  }

  ionViewWillLeave(): void {
    this.endUpdates.forEach(end => end());
  }

  protected async onSegmentChange(segment: Segment): Promise<void> {
    this.qv.trackEventView(`ActivityPage:onSegmentChange:${segment}`);
    await this.show(segment);
    if (!this[this.segment].list) await this.load();
  }

  /** Asks again for what the chosen segment shows. */
  protected readonly load = (): Promise<void> => {
    if (this.segment === 'nearby') return this.loadNearby();
    return this.segment === 'groups' ? this.loadGroups() : this.friends.load();
  };

  protected findFriends(): void {
    void this.overlays.modal('FriendsFindPage');
  }

  /** Each segment keeps its place. */
  private async show(segment: Segment): Promise<void> {
    const scroller = await this.content().getScrollElement();
    this.offsets[this.segment] = scroller.scrollTop;
    this.segment = segment;
    this.detector.detectChanges();
    scroller.scrollTop = this.offsets[segment] ?? 0;
  }

  private async showNewest(): Promise<void> {
    await this.show('friends');
    void this.content().scrollToTop();
    if (this.photoUploadSvc.hasCheckins) await this.friends.update();
  }

  private async showNewGroup(group: Group): Promise<void> {
    await this.show('groups');
    void this.stack.push('GroupActivityPage', { group });
    await this.loadGroups();
  }

  private dropGroup({ list_id }: Group): void {
    this.groups.list = this.groups.list?.filter(group => group.list_id !== list_id);
    void this.loadGroups();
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
