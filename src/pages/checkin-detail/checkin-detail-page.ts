import { Component, DOCUMENT, ElementRef, Input, NgZone, OnInit, ViewEncapsulation, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { EarnedBadge } from '../../components/badges/earned-badge';
import { CheckinAuthor } from '../../components/checkin/checkin-author';
import { CheckinButtons } from '../../components/checkin/checkin-buttons';
import { CheckinComment } from '../../components/checkin/checkin-comment';
import { CheckinNotes } from '../../components/checkin/checkin-notes';
import { Toasted } from '../../components/checkin/toasted';
import { KeepFocus } from '../../components/controls/keep-focus';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { TrackClick } from '../../components/controls/track-click';
import { PAGE_FRAME } from '../../components/page-frame';
import { FriendsSummaryRow } from '../../components/people/friends-summary-row';
import { BeerItem } from '../../components/rows/beer-item';
import { EventItem } from '../../components/rows/event-item';
import { MoreArrow } from '../../components/rows/more-arrow';
import { VenueItem } from '../../components/rows/venue-item';
import { RelativeTimePipe } from '../../components/text/date-pipes';
import { ApiService } from '../../core/api/api-service';
import { isOfFriend, present } from '../../core/data/checkin-data';
import { CheckinService } from '../../core/data/checkin-service';
import { loader } from '../../core/lists/loader';
import type { Checkin, Id } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { ShareService } from '../../core/sharing/share-service';
import { Overlays } from '../../navigation/overlays';
import { whileShown } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';
import { Keyboard } from '../../platform/keyboard';
import { Platform } from '../../platform/platform';
import { CheckinActions } from './checkin-actions';
import { CommentBar } from './comment-bar';

type KnownCheckin = Pick<Checkin, 'checkin_id'> & Partial<Checkin>;

/** One check-in in full, with its toasts and comments. The record is shared with the card that opened the page. */
@Component({
  selector: 'page-checkin-detail',
  imports: [
    PAGE_FRAME,
    BeerItem,
    CheckinAuthor,
    CheckinButtons,
    CheckinComment,
    CheckinNotes,
    CommentBar,
    EarnedBadge,
    EventItem,
    FriendsSummaryRow,
    IonFooter,
    KeepFocus,
    MoreArrow,
    QvCard,
    RelativeTimePipe,
    Tappable,
    Toasted,
    TrackClick,
    VenueItem,
  ],
  providers: [CheckinActions],
  templateUrl: './checkin-detail-page.html',
  styleUrl: './checkin-detail-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class CheckinDetailPage implements OnInit {
  /** A check-in that includes its beer is shown at once; otherwise only its id is used. */
  @Input() params!: { checkin?: KnownCheckin; checkin_id?: Id | string; focusComment?: boolean };

  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly settingsSvc = inject(SettingsService);
  private readonly shareSvc = inject(ShareService);
  private readonly keyboard = inject(Keyboard);
  private readonly zone = inject(NgZone);
  private readonly body = inject(DOCUMENT).body;
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  protected readonly actions = inject(CheckinActions);
  protected readonly stack = inject(PageStack);

  readonly hidesTabBar = true;
  protected readonly isOfFriend = isOfFriend;
  protected readonly present = present;

  protected checkin!: Checkin;
  protected readonly details = loader(() => this.fetch(), 'Could not load check-in.').onLoaded(() => void this.showEditBanner());
  protected checkinEdit = false;
  protected readonly commentBar = viewChild(CommentBar);
  private readonly content = viewChild.required(IonContent);
  private hasOfferedEdit = false;
  private markEntered!: () => void;
  private readonly entered = new Promise<void>(done => (this.markEntered = done));

  /** Also puts away the hint about editing. */
  protected readonly refresh = (): Promise<boolean> => {
    this.checkinEdit = false;
    return this.details.load();
  };

  constructor() {
    whileShown('keyboard:willshow', () => this.makeRoomForKeyboard());
    whileShown('keyboard:willhide', () => this.stack.allowSwipeBack(true));
    whileShown('fb:share', url => this.isAuthedUser && this.shareSvc.parseSocial(url, this.checkin.checkin_id));
  }

  async ngOnInit(): Promise<void> {
    const { checkin, checkin_id, focusComment } = this.params;
    this.checkin = (checkin ?? { checkin_id }) as Checkin;
    this.qv.trackPage('CheckinDetailPage');
    if (this.platform.isDevice && this.platform.isIos) this.letScrollingHideKeyboard();
    if (this.shown.beer && this.shown.media) {
      this.details.set(this.checkin);
      void this.showEditBanner();
    }
    await this.details.load();
    if (!focusComment) return;
    await this.entered;
    setTimeout(() => void this.qv.loading.gone().then(() => this.commentBar()?.focus()), 300);
  }

  ionViewDidEnter(): void {
    this.markEntered();
  }

  ionViewWillLeave(): void {
    this.stack.allowSwipeBack(true);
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

  // Title bar

  protected async authedUserPageActions(): Promise<void> {
    if (await this.actions.chooseAsAuthor(this.checkin))
      await this.details.load(
        () => this.fetch(true),
        error => this.qv.logError(error),
      );
  }

  protected async pageActions(): Promise<void> {
    if (await this.actions.chooseAsVisitor(this.checkin)) await this.details.load();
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

  /** An edit does not change the comments. */
  private async fetch(isEdited = false): Promise<Checkin> {
    const { checkin_id } = this.checkin;
    const [fresh, comments] = await Promise.all([
      this.checkinSvc.view(checkin_id, isEdited),
      isEdited ? this.checkin.comments : this.checkinSvc.comments(checkin_id),
    ]);
    return Object.assign(this.checkin, fresh, { comments });
  }

  /** They stand below all others. The delay lets a new one be drawn, and the keyboard come or go. */
  protected showNewestComments(): void {
    setTimeout(() => void this.content().scrollToBottom(), 300);
  }

  private makeRoomForKeyboard(): void {
    this.stack.allowSwipeBack(false);
    this.showNewestComments();
  }

  private letScrollingHideKeyboard(): void {
    const hide = () => {
      if (this.body.classList.contains('keyboard-is-open') && !this.commentBar()?.isMentioning) void this.keyboard.hide();
    };
    const content = this.element.querySelector('ion-content')!;
    this.zone.runOutsideAngular(() => content.addEventListener('touchmove', hide, { passive: true }));
  }

  /** Shown once: the first time the user opens one of their own check-ins. */
  private async showEditBanner(): Promise<void> {
    if (!this.isAuthedUser || this.hasOfferedEdit) return;
    this.hasOfferedEdit = true;
    const { SHOW_EDIT_BANNER } = this.settingsSvc;
    try {
      this.checkinEdit = await this.settingsSvc.local(SHOW_EDIT_BANNER);
      await this.settingsSvc.local(SHOW_EDIT_BANNER, false);
    } catch (error) {
      this.qv.logError(error);
    }
  }
}
