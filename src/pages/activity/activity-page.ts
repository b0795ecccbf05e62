/*
 * Switches one scrolling area between three lists, each with its own loader that keeps its value
 * while another segment is shown. The friends list is requested as soon as the page is
 * initialised, the other two when their segment is first chosen or an event calls for them.
 * Choosing a segment and events such as `feed:new` both go through `show`, which swaps the list
 * and its scroll position. Bus topics also refresh the lists, some at once and some only when the
 * page is shown.
 */
import { ChangeDetectorRef, Component, Input, OnInit, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PagedFeed } from '../../components/checkin/paged-feed';
import { SegmentBar } from '../../components/controls/segment-bar';
import { PAGE_FRAME } from '../../components/page-frame';
import { MissingPart } from '../../components/state/missing-part';
import { TranslatePipe } from '../../components/text/translate-pipe';
import { ApiService } from '../../core/api/api-service';
import { CheckinService } from '../../core/data/checkin-service';
import { UserService } from '../../core/data/user-service';
import type { CheckinPagedList } from '../../core/lists/list-requests';
import { Loader, loader } from '../../core/lists/loader';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { trackPageViews } from '../../core/phone/page-views';
import { PhotoUploadService } from '../../core/photos/photo-upload-service';
import type { Group } from '../../core/records';
import { TranslateService } from '../../core/settings/translate-service';
import { Overlays } from '../../navigation/overlays';
import { updateOn, whileAlive } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';
import { FriendsFeed } from './friends-feed';
import { GroupList } from './group-list';
import { UploadBanner } from './upload-banner';

/**
 * These values are also translation keys, and `nearby` and `groups` must match the names of the
 * loader fields, which `current` looks up by segment.
 */
type Segment = 'friends' | 'nearby' | 'groups';

const NOT_LOCATED = 'We were not able to locate you. Please make sure your location settings are turned on.';

/** The first tab: what friends drink, what is drunk nearby, and the user's groups of friends. */
@Component({
  selector: 'page-activity',
  imports: [PAGE_FRAME, GroupList, MissingPart, PagedFeed, SegmentBar, TranslatePipe, UploadBanner],
  providers: [FriendsFeed],
  templateUrl: './activity-page.html',
})
export class ActivityPage implements OnInit {
  /** At app start, the request for the first check-ins is sent before this page exists. */
  @Input() params?: { newest?: Promise<CheckinPagedList> };

  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly translateSvc = inject(TranslateService);
  private readonly userSvc = inject(UserService);
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);
  private readonly detector = inject(ChangeDetectorRef);
  /**
   * Provided by this component, so each page instance has its own feed, shared with the components
   * in its template.
   */
  protected readonly friends = inject(FriendsFeed);
  protected readonly photoUploadSvc = inject(PhotoUploadService);

  /**
   * Built once, when the page is created. It must stay below `translateSvc`, because field
   * initialisers run in order.
   */
  protected readonly segments = (['friends', 'nearby', 'groups'] as const).map(value => ({
    value,
    text: this.translateSvc.instant(value),
  }));
  protected segment: Segment = 'friends';
  /**
   * Without a position it returns the value it already has, so a list loaded earlier stays. The
   * type is written out because the initialiser refers to the field itself.
   */
  protected readonly nearby: Loader<CheckinPagedList> = loader(async () => {
    const here = await this.geolocationSvc.locate(NOT_LOCATED);
    return here ? this.checkinSvc.nearby(here.latitude, here.longitude) : this.nearby.value;
  });
  protected readonly groups = loader(() => this.userSvc.groups(), "Could not load the user's groups");

  private readonly content = viewChild.required(IonContent);
  private readonly offsets: Partial<Record<Segment, number>> = {};

  constructor() {
    trackPageViews('ActivityPage');
    // Listeners set with `whileAlive` act even while the page is covered or its tab is hidden,
    // unlike those of `updateOn` below.
    whileAlive('feed:new', () => this.showNewest());
    whileAlive('feed:loadnewgroup', group => this.showNewGroup(group));
    // An idle loader is skipped: the groups are then fetched when their segment is chosen.
    whileAlive('feed:refreshgroup', () => this.groups.state !== 'idle' && this.groups.update());
    whileAlive('groups:delete', group => this.dropGroup(group));
    // The last one tells of a check-in by the user, who may have chosen to stay where it began.
    updateOn(['feed:update:tab', 'feed:update:resume', 'discover:reload'], () => this.friends.update());
  }

  ngOnInit(): void {
    // Inputs are not yet set in the constructor, so the first update has to start here. Without
    // `newest` it passes undefined.
    void this.friends.update(this.params?.newest);
  }

  /** The loader of the chosen segment. */
  protected get current(): Loader<CheckinPagedList> | Loader<Group[]> {
    return this.segment === 'friends' ? this.friends.checkins : this[this.segment];
  }

  protected async onSegmentChange(segment: Segment): Promise<void> {
    this.qv.trackEventView(`ActivityPage:onSegmentChange:${segment}`);
    await this.show(segment);
    // Read after `show`, when `current` is already the new segment's loader. A list that has a
    // value is not fetched again, even an empty one; a segment left without a value is tried again
    // the next time it is chosen.
    if (!this.current.value && !this.current.loading) await this.current.load();
  }

  protected findFriends(): void {
    void this.overlays.modal('FriendsFindPage');
  }

  /** Each segment keeps its scroll position. */
  private async show(segment: Segment): Promise<void> {
    const scroller = await this.content().getScrollElement();
    // Must come before `segment` changes, or the position would be filed under the wrong list.
    this.offsets[this.segment] = scroller.scrollTop;
    this.segment = segment;
    // Renders the new list now, as a browser limits `scrollTop` to the height of the present
    // content. Leaving friends at 1200 for nearby, not seen before, gives 0; coming back gives
    // 1200.
    this.detector.detectChanges();
    scroller.scrollTop = this.offsets[segment] ?? 0;
  }

  private async showNewest(): Promise<void> {
    await this.show('friends');
    // Needed after `show`, which has just restored the old position of the friends list.
    void this.content().scrollToTop();
    if (this.photoUploadSvc.hasCheckins) await this.friends.update();
  }

  private async showNewGroup(group: Group): Promise<void> {
    await this.show('groups');
    // Not awaited, so the groups are reloaded while the new page opens. Going back from it leads
    // to the groups segment chosen above.
    void this.stack.push('GroupActivityPage', { group });
    await this.groups.load();
  }

  private dropGroup({ list_id }: Group): void {
    // Takes the group out at once, without waiting for the reload below. It compares ids because
    // the event's object need not be the one in the list; a list not loaded yet stays undefined.
    this.groups.value = this.groups.value?.filter(group => group.list_id !== list_id);
    void this.groups.load();
  }
}
