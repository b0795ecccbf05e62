import { Component, Input, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonFooter } from '@ionic/angular/ion-footer';
import { CheckinFinish } from '../../components/checkin/checkin-finish';
import { PHOTO_FAILURE } from '../../components/checkin/photo-uploads';
import { VenueChoice } from '../../components/checkin/venue-choice';
import { KeepFocus } from '../../components/controls/keep-focus';
import { RatingInput } from '../../components/controls/rating-input';
import { SelectableTag } from '../../components/controls/selectable-tag';
import { TrackClick } from '../../components/controls/track-click';
import { PAGE_FRAME } from '../../components/page-frame';
import { Avatar } from '../../components/people/avatar';
import { BeerItem } from '../../components/rows/beer-item';
import { EventItem } from '../../components/rows/event-item';
import { MoreArrow } from '../../components/rows/more-arrow';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { CommentInput } from '../../components/writing/comment-input';
import { MentionList } from '../../components/writing/mention-list';
import { MentionSet } from '../../components/writing/mention-set';
import { Alerts } from '../../core/api/alerts';
import { isSignedOut } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import { BeerService } from '../../core/data/beer-service';
import { CheckinData, fromBeer, fromCheckin, present } from '../../core/data/checkin-data';
import { CheckinService } from '../../core/data/checkin-service';
import { UserPagedList } from '../../core/lists/list-requests';
import { loader } from '../../core/lists/loader';
import { PagedList } from '../../core/lists/paged-list';
import { HapticService } from '../../core/phone/haptic-service';
import { trackPageViews } from '../../core/phone/page-views';
import { Checkin, CustomListItem, FlavorTag, Id, ServingType, Venue } from '../../core/records';
import { ListedBeer } from '../../core/records/models';
import { SettingsService } from '../../core/settings/settings-service';
import { injectCloseModal } from '../../navigation/close-modal';
import { EventBus } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';
import { whileAlive } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';
import { Network } from '../../platform/network';
import { Platform } from '../../platform/platform';
import { ScreenReader } from '../../platform/screen-reader';
import { CheckinPhoto } from './checkin-photo';
import { CheckinPlace } from './checkin-place';
import { CheckinSharing } from './checkin-sharing';

interface CheckinParams {
  /** The check-in to edit; without one a new check-in of `beer` is made. */
  checkin?: Checkin;
  beer?: ListedBeer;
  /** The beer was chosen among the recommended ones. */
  is_rec?: boolean;
  /** A rating chosen before this page opened. */
  rating?: number;
  fromMenu?: boolean;
  menuMeta?: { venue?: Venue } | null;
  fromList?: boolean;
  listMeta?: Pick<CustomListItem, 'container' | 'purchase_location'>;
}

/** The check-in form, for a new check-in and for editing one. */
@Component({
  selector: 'page-checkin',
  imports: [
    PAGE_FRAME,
    Avatar,
    BeerItem,
    CenteredSpinner,
    CommentInput,
    EventItem,
    IonButton,
    IonButtons,
    IonFooter,
    KeepFocus,
    MentionList,
    MoreArrow,
    RatingInput,
    SelectableTag,
    TrackClick,
    VenueChoice,
  ],
  providers: [{ provide: CheckinData, useFactory: () => new CheckinData() }, CheckinPhoto, CheckinPlace, CheckinSharing],
  templateUrl: './checkin-page.html',
  styleUrl: './checkin-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class CheckinPage implements OnInit {
  @Input() params!: CheckinParams;
  /** Only an edit returns a result. */
  readonly closeModal = injectCloseModal<{ checkin_id: Id }>();

  private readonly alerts = inject(Alerts);
  private readonly beerSvc = inject(BeerService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly events = inject(EventBus);
  private readonly finish = inject(CheckinFinish);
  private readonly hap = inject(HapticService);
  private readonly network = inject(Network);
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly screenReader = inject(ScreenReader);
  private readonly settingsSvc = inject(SettingsService);
  private readonly stack = inject(PageStack);
  protected readonly photo = inject(CheckinPhoto);
  protected readonly place = inject(CheckinPlace);
  protected readonly sharing = inject(CheckinSharing);

  protected readonly isIos = this.platform.isIos;
  protected readonly checkinData = inject(CheckinData);
  /** The one to edit. */
  protected checkin?: Checkin;
  protected beer!: ListedBeer;
  protected maxCommentLength = 140;
  protected commentPlaceholder = 'How was it? Leave a note';
  protected mentions = new MentionSet();
  protected taggedFriends: UserPagedList = new PagedList();
  protected readonly servingTypes = loader(
    () => this.findServingTypes(),
    error => this.report(error),
  );
  protected selectedServingType?: ServingType;
  /** The beer's usual flavours until the user has chosen; then the chosen ones. */
  protected flavorProfiles?: FlavorTag[];
  private readonly usualFlavors = loader(
    () => this.beerSvc.flavorProfiles(this.beer.bid),
    () => (this.flavorProfiles ??= []),
  ).onLoaded(tags => {
    if (!this.selectedFlavorProfiles?.size) this.flavorProfiles = tags;
  });
  /** Undefined until the flavours of an edited check-in are known. */
  protected selectedFlavorProfiles?: Set<FlavorTag>;
  /** Keeps the rating of an earlier check-in from overwriting one that the user has set. */
  private hasRated = false;
  private readonly earlier = loader(
    () => this.beerSvc.userBeerRating(this.beer.bid),
    error => this.report(error),
  ).onLoaded(reply => {
    if (!this.hasRated) this.checkinData.rating = reply.rating_score;
    this.badgeBlogText = reply.warning_text || 'This beer qualifies for a new badge!';
    this.badgeBlogUrl = reply.show_warning;
    this.commentPlaceholder = reply.checkin_comment_text || this.commentPlaceholder;
  });
  private earlierRating?: Promise<unknown>;
  protected badgeBlogText = '';
  protected badgeBlogUrl = '';
  protected isScreenReaderRunning = false;
  /** The comment has the focus, and the rest of the form is dimmed. */
  protected isWriting = false;

  constructor() {
    trackPageViews(() => (this.checkin ? 'CheckinPageEdit' : 'CheckinPageNew'));
    whileAlive('keyboard:willhide', () => this.closeOverlay());
  }

  ngOnInit(): void {
    const { checkin, beer, fromList, listMeta, fromMenu, menuMeta } = this.params;
    const servingType = present(fromList && listMeta?.container);
    const shop = present(fromList && listMeta?.purchase_location);
    const venue = present(fromMenu && menuMeta?.venue);
    if (servingType) this.selectServingType(servingType);
    if (shop) this.place.selectVenuePurchased(shop);
    if (venue) this.place.selectVenue(venue);
    const work = checkin?.checkin_id ? this.startEdit(checkin) : this.startNew(beer!);
    void this.servingTypes.load();
    for (const part of [...work, this.loadSettings()]) part.catch(error => this.report(error));
  }

  /** The comment is being typed on an iPad or a short screen, where the keyboard leaves little space. */
  protected get isCramped(): boolean {
    return this.isWriting && (this.platform.isIpad || innerHeight <= 480);
  }

  /** Always asks, also when nothing has been entered. */
  mayClose(): Promise<boolean> {
    return this.checkin
      ? this.alerts.confirmDiscard('Discard Edits', 'You will lose any edits you have made to this check-in. Are you sure?')
      : this.alerts.confirmDiscard('Discard Check-in', 'You will lose all check-in progress and no details will be saved. Are you sure?');
  }

  protected async cancel(): Promise<void> {
    if (await this.mayClose()) await this.closeModal();
  }

  // Actions of the template

  /** Ends typing by taking the focus from the comment. */
  protected closeOverlay(): void {
    this.events.publish('mentions:release');
  }

  /** A keyboard goes on from the next control, as after Tab. On a phone, the focus ring would only puzzle. */
  protected leaveComment(next: HTMLElement): void {
    if (this.isIos || this.platform.isAndroid) this.closeOverlay();
    else next.focus();
  }

  protected rate(rating: number): void {
    this.checkinData.rating = rating;
    this.hasRated = true;
  }

  protected viewBadgeBlog(): void {
    void this.qv.visitURL(this.badgeBlogUrl);
  }

  protected async changeBeer(): Promise<void> {
    await this.stack.push('ChangeBeerPage', {
      onBeerChangeSelected: beer => {
        this.beer = beer;
        this.checkinData.bid = beer.bid;
      },
    });
  }

  protected async showServingTypeList(): Promise<void> {
    await this.stack.push('ServingStylePage', {
      servingTypes: this.servingTypes.value,
      editCheckin: !!this.checkin || !!this.selectedServingType,
      selectedContainerId: this.selectedServingType?.container_id,
      onServingTypeSelected: type => (type ? this.selectServingType(type) : this.clearServingType()),
    });
  }

  protected selectServingType(type: ServingType): void {
    this.selectedServingType = type;
    this.checkinData.container_id = type.container_id;
  }

  protected clearServingType(): void {
    this.selectedServingType = undefined;
    this.checkinData.container_id = 0;
  }

  protected async viewAddFlavorProfile(): Promise<void> {
    await this.stack.push('AddFlavorProfilePage', {
      beer: this.beer,
      selected: [...(this.selectedFlavorProfiles ?? [])],
      onFlavorProfilesSelected: tags => this.showFlavorProfiles(tags),
    });
  }

  protected toggleFlavorProfile(tag: FlavorTag): void {
    this.selectedFlavorProfiles ??= new Set();
    if (!this.selectedFlavorProfiles.delete(tag)) this.selectedFlavorProfiles.add(tag);
  }

  protected async tagFriends(): Promise<void> {
    const friends = await this.overlays.modal('TagFriendsPage', { taggedFriends: this.taggedFriends });
    if (!friends) return;
    this.taggedFriends = friends;
    this.checkinData.checkin_tags = friends.items.map(({ user }) => user.uid).join();
  }

  protected async addCheckin(): Promise<void> {
    await this.finish.post(this.completeData(), this.stack, this.hasRated ? undefined : this.earlierRating);
  }

  protected async updateCheckin(): Promise<void> {
    const checkin = this.checkin!;
    this.hap.haptic();
    let isEdited = false;
    const photo = await this.qv.attempt(
      async () => {
        await this.checkinSvc.editCheckin(this.completeData(), checkin.checkin_id);
        isEdited = true;
        const outcome = await this.photo.save(checkin);
        // The overlay stays until the modal has closed: it keeps a further tap from saving again.
        if (outcome !== 'retry') await this.closeModal({ checkin_id: checkin.checkin_id });
        return outcome;
      },
      error => this.qv.handleError(error, 'Some check-in changes could not be saved. Please try again.'),
    );
    const staysOpen = !photo || photo === 'retry';
    if (staysOpen) this.hap.hapticError();
    else this.hap.hapticSuccess();
    if (photo && photo !== 'saved') void this.qv.displayError(PHOTO_FAILURE);
    if (!isEdited) return;
    const saved = await this.finish.announceEdit(checkin);
    // The calling page reloads only after a complete save, and the user may now discard the rest.
    const shown = this.params.checkin!;
    if (staysOpen && saved) Object.assign(shown, saved, { comments: shown.comments });
  }

  private completeData(): CheckinData {
    const tags = this.selectedFlavorProfiles && [...this.selectedFlavorProfiles];
    this.checkinData.flavor_profiles = tags?.map(({ tag_id }) => tag_id).join();
    this.checkinData.users_id = this.mentions.toUserIdValues();
    return this.checkinData;
  }

  // Initial loading

  /** A session that has ended is told at once, not after the note has been written. */
  private report(error: unknown): void {
    if (isSignedOut(error)) this.qv.handleError(error);
    else this.qv.logError(error);
  }

  private startNew(beer: ListedBeer): Promise<void>[] {
    this.beer = beer;
    this.selectedFlavorProfiles = new Set();
    Object.assign(this.checkinData, fromBeer(beer, this.params.is_rec), { shout: '', dyk_enabled: 'true', timezone: this.qv.timezone() });
    if (this.params.rating !== undefined) this.rate(this.params.rating);
    this.earlierRating = this.earlier.load();
    void this.usualFlavors.load();
    return [this.loadNetworkType(), this.sharing.setDefaults(), this.place.load()];
  }

  private startEdit(checkin: Checkin): Promise<void>[] {
    this.show(checkin);
    return [this.loadCheckin(checkin.checkin_id), this.place.load(checkin.checkin_id)];
  }

  private show(checkin: Checkin): void {
    this.checkin = checkin;
    this.beer = checkin.beer;
    Object.assign(this.checkinData, fromCheckin(checkin));
    this.place.show(checkin);
    this.selectedServingType = present(checkin.serving_types);
    this.mentions = MentionSet.fromComment(checkin.checkin_comment, checkin.entities ?? []);
    // An existing comment may be longer than the current limit.
    this.maxCommentLength = Math.max(this.maxCommentLength, checkin.checkin_comment.length);
    this.taggedFriends = new PagedList([...checkin.friend_tags.items]);
    if (checkin.flavor_profile) this.showFlavorProfiles(checkin.flavor_profile.items);
  }

  private showFlavorProfiles(tags: FlavorTag[]): void {
    this.selectedFlavorProfiles = new Set(tags);
    this.flavorProfiles = tags.length ? [...tags] : (this.usualFlavors.value ?? []);
  }

  /** The record passed to the page may be stale. */
  private async loadCheckin(checkinId: Id): Promise<void> {
    await this.qv.loading.during(async () => this.show(await this.checkinSvc.view(checkinId, true)));
    if (!this.selectedFlavorProfiles) await this.usualFlavors.load();
  }

  private async loadNetworkType(): Promise<void> {
    if (this.platform.isDevice) this.checkinData.network_type = await this.network.type();
  }

  private async findServingTypes(): Promise<ServingType[]> {
    const { SERVING_STYLES } = this.settingsSvc;
    const stored = await this.settingsSvc.local(SERVING_STYLES);
    if (stored) return JSON.parse(stored) as ServingType[];
    const types = await this.checkinSvc.servingTypes();
    await this.settingsSvc.local(SERVING_STYLES, JSON.stringify(types));
    return types;
  }

  private async loadSettings(): Promise<void> {
    const { CHECK_IN_COMMENT_EXTENDED, ENABLE_ANDROID_PHONE_MOBILITY } = this.settingsSvc;
    if (await this.settingsSvc.local(CHECK_IN_COMMENT_EXTENDED)) this.maxCommentLength = 255;
    if (!(await this.screenReader.isOn())) return;
    this.isScreenReaderRunning =
      !this.platform.isAndroid || (await this.settingsSvc.local(ENABLE_ANDROID_PHONE_MOBILITY).catch(() => true));
  }
}
