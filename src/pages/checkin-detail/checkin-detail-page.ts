import { AsyncPipe } from '@angular/common';
import {
  Component,
  DOCUMENT,
  ElementRef,
  Injector,
  Input,
  NgZone,
  OnDestroy,
  OnInit,
  afterNextRender,
  inject,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BeerItem } from '../../components/rows/beer-item';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { CheckinAuthor } from '../../components/checkin/checkin-author';
import { CheckinButtons, isOfFriend } from '../../components/checkin/checkin-buttons';
import { CheckinComment } from '../../components/checkin/checkin-comment';
import { CheckinNotes } from '../../components/checkin/checkin-notes';
import { RelativeTimePipe } from '../../components/text/date-pipes';
import { EarnedBadge } from '../../components/badges/earned-badge';
import { EventItem } from '../../components/rows/event-item';
import { FriendsSummaryRow } from '../../components/people/friends-summary-row';
import { LoadFailure } from '../../components/state/load-failure';
import { MoreArrow } from '../../components/rows/more-arrow';
import { QvCard } from '../../components/controls/qv-card';
import { Refresher } from '../../components/state/refresher';
import { Skeleton } from '../../components/state/skeleton';
import { Tappable } from '../../components/controls/tappable';
import { Toasted } from '../../components/checkin/toasted';
import { TrackClick } from '../../components/controls/track-click';
import { VenueItem } from '../../components/rows/venue-item';
import { ApiService } from '../../core/api/api-service';
import { present, removeComment, watchChanges } from '../../core/data/checkin-data';
import { CheckinService } from '../../core/data/checkin-service';
import { LinkInterceptorService } from '../../core/links/link-interceptor-service';
import type { Checkin, Id } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { ShareService } from '../../core/sharing/share-service';
import { BackButton } from '../../navigation/back-buttons';
import { EventBus } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { Stacks } from '../../navigation/stacks';
import { Keyboard } from '../../platform/keyboard';
import { Platform } from '../../platform/platform';
import { Icon } from '../../theme/icon';
import { CheckinActions } from './checkin-actions';
import { CommentBar } from './comment-bar';

type KnownCheckin = Pick<Checkin, 'checkin_id'> & Partial<Checkin>;

/** One check-in in full, with its toasts and comments. The record is shared with the card that opened the page. */
@Component({
  selector: 'page-checkin-detail',
  imports: [
    AsyncPipe,
    BackButton,
    BeerItem,
    CenteredSpinner,
    CheckinAuthor,
    CheckinButtons,
    CheckinComment,
    CheckinNotes,
    CommentBar,
    EarnedBadge,
    EventItem,
    FriendsSummaryRow,
    Icon,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    LoadFailure,
    MoreArrow,
    QvCard,
    Refresher,
    RelativeTimePipe,
    Skeleton,
    Tappable,
    Toasted,
    TrackClick,
    VenueItem,
  ],
  providers: [CheckinActions],
  templateUrl: './checkin-detail-page.html',
})
export class CheckinDetailPage implements OnInit, OnDestroy {
  /** A record that has its beer is shown at once; of any other, the id is enough. */
  @Input() params!: { checkin?: KnownCheckin; checkin_id?: Id | string; focusComment?: boolean };

  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly events = inject(EventBus);
  private readonly linkInterceptorSvc = inject(LinkInterceptorService);
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly settingsSvc = inject(SettingsService);
  private readonly shareSvc = inject(ShareService);
  private readonly injector = inject(Injector);
  private readonly keyboard = inject(Keyboard);
  private readonly zone = inject(NgZone);
  private readonly body = inject(DOCUMENT).body;
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  private readonly stacks = inject(Stacks);
  protected readonly actions = inject(CheckinActions);
  protected readonly stack = inject(PageStack);

  protected readonly isOfFriend = isOfFriend;
  protected readonly present = present;

  protected checkin!: Checkin;
  protected loading = true;
  protected checkinEdit = false;
  protected dateFormat = '';
  protected readonly commentBar = viewChild(CommentBar);
  private readonly content = viewChild.required(IonContent);
  private endListening: (() => void)[] = [];
  private markEntered!: () => void;
  private readonly entered = new Promise<void>(done => (this.markEntered = done));

  async ngOnInit(): Promise<void> {
    const { checkin, checkin_id, focusComment } = this.params;
    this.checkin = (checkin ?? { checkin_id }) as Checkin;
    this.qv.trackPage('CheckinDetailPage');
    if (this.platform.isDevice && this.platform.isIos) this.letScrollingHideKeyboard();
    void this.loadDateFormat();
    await this.load();
    if (!focusComment || !this.platform.isDevice) return;
    await this.entered;
    setTimeout(() => this.commentBar()?.focus(), 300);
  }

  ionViewWillEnter(): void {
    this.stacks.withoutTabBar.add(this);
    this.endListening = [
      this.events.subscribe('checkin:commentdelete', ({ comment }) => this.shown.comments && removeComment(this.checkin, comment)),
      this.events.subscribe('keyboard:willshow', () => this.makeRoomForKeyboard()),
      this.events.subscribe('keyboard:willhide', () => this.stack.allowSwipeBack(true)),
      this.events.subscribe('fb:share', url => this.isAuthedUser && this.shareSvc.parseSocial(url, this.checkin.checkin_id)),
    ];
  }

  ionViewDidEnter(): void {
    this.markEntered();
  }

  ionViewWillLeave(): void {
    this.stacks.withoutTabBar.delete(this);
    this.stack.allowSwipeBack(true);
  }

  ionViewDidLeave(): void {
    this.endListening.forEach(end => end());
  }

  /** A modal closes without telling its pages that they leave. */
  ngOnDestroy(): void {
    this.stacks.withoutTabBar.delete(this);
    this.ionViewDidLeave();
  }

  /** What is known of the check-in so far. */
  protected get shown(): Partial<Checkin> {
    return this.checkin;
  }

  protected get photo(): string | undefined {
    return this.shown.media?.items[0]?.photo.photo_img_lg;
  }

  protected get isAuthedUser(): boolean {
    return this.shown.user?.relationship === 'self';
  }

  protected readonly load = async (): Promise<void> => {
    this.loading = !this.shown.beer;
    const wasOwn = this.isAuthedUser;
    if (wasOwn) void this.showEditBanner();
    this.linkMentions();
    try {
      await this.refresh();
    } catch (error) {
      this.qv.handleError(error, 'Could not load checkin.');
    }
    this.loading = false;
    this.linkMentions();
    if (this.isAuthedUser && !wasOwn) await this.showEditBanner();
  };

  // Title bar

  protected async authedUserPageActions(): Promise<void> {
    if (!(await this.actions.chooseAsAuthor(this.checkin))) return;
    await this.refresh(true).catch(error => this.qv.logError(error));
    this.linkMentions();
  }

  protected async pageActions(): Promise<void> {
    if (await this.actions.chooseAsVisitor(this.checkin)) await this.load();
  }

  // Links

  protected viewPhoto(): void {
    const { beer, media, user, venue } = this.checkin;
    const photo = { ...media.items[0], beer, user, venue };
    void this.overlays.modal('PhotoDetailPage', { photo, mode: 'single', parentNavCtrl: this.stack });
  }

  protected viewTaggedFriends(): void {
    const { friend_tags, user } = this.checkin;
    void this.stack.push('FriendsPage', { user, taggedFriends: friend_tags.items });
  }

  private async refresh(isEdited = false): Promise<void> {
    const { checkin_id } = this.checkin;
    const changes = watchChanges(this.checkin);
    const [fresh, comments] = await Promise.all([this.checkinSvc.view(checkin_id, isEdited), this.checkinSvc.comments(checkin_id)]);
    Object.assign(this.checkin, fresh, { comments }, changes());
  }

  /** What is written belongs to what others wrote last. */
  private makeRoomForKeyboard(): void {
    this.stack.allowSwipeBack(false);
    setTimeout(() => void this.content().scrollToBottom(), 300);
  }

  private letScrollingHideKeyboard(): void {
    const hide = () => {
      if (this.body.classList.contains('keyboard-is-open') && !this.commentBar()?.isMentioning) void this.keyboard.hide();
    };
    const content = this.element.querySelector('ion-content')!;
    this.zone.runOutsideAngular(() => content.addEventListener('touchmove', hide, { passive: true }));
  }

  private linkMentions(): void {
    afterNextRender(() => this.linkInterceptorSvc.interceptUser(this.element), { injector: this.injector });
  }

  /** Once, at the first own check-in that is opened. */
  private async showEditBanner(): Promise<void> {
    const { SHOW_EDIT_BANNER } = this.settingsSvc;
    try {
      this.checkinEdit = await this.settingsSvc.local(SHOW_EDIT_BANNER);
      await this.settingsSvc.local(SHOW_EDIT_BANNER, false);
    } catch (error) {
      this.qv.logError(error);
    }
  }

  private async loadDateFormat(): Promise<void> {
    const { DATE_FORMAT_PREF } = this.settingsSvc;
    this.dateFormat = await this.settingsSvc.local(DATE_FORMAT_PREF).catch(error => {
      this.qv.logError(error);
      return 'MMM D, YYYY';
    });
  }
}
