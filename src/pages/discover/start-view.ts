/*
 * Fills the start of the Discover page with lists, recommended beers and local badges, all of
 * which depend on the user's position. The position is kept in `search.near`, and the loaders read
 * it from there when they run, so it must be set before they are started. `load` waits a short
 * while for a position and then calls `fill`, possibly twice. Later events bring a new position,
 * report a checked-in beer or ask for the email address to be verified.
 */
import { Component, EventEmitter, OnInit, Output, inject } from '@angular/core';
import { TrackClick } from '../../components/controls/track-click';
import { MoreArrow } from '../../components/rows/more-arrow';
import { TranslatePipe } from '../../components/text/translate-pipe';
import { ApiService } from '../../core/api/api-service';
import { withQuery } from '../../core/api/paths';
import { UserService } from '../../core/data/user-service';
import { siteUrl } from '../../core/links/site-url';
import { loader } from '../../core/lists/loader';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { RideService } from '../../core/phone/ride-service';
import { Badge, Beer, DiscoverTile } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { whileAlive } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';
import { Position, type Coordinates } from '../../platform/position';
import { Icon } from '../../theme/icon';
import { DiscoverSearch } from './discover-search';
import { RecommendedBeers } from './recommended-beers';

/** The server's feature flag for the row of local badges. */
const LOCAL_BADGES_FLAG = 'APP_LOCAL_BADGE_SETTING_TILE';
/** After this long the page loads without a position, and again when the position arrives. */
const POSITION_WAIT_MS = 1500;

/** The content of the Discover page while no search is open. */
@Component({
  selector: 'start-view',
  imports: [Icon, MoreArrow, RecommendedBeers, TrackClick, TranslatePipe],
  templateUrl: './start-view.html',
})
export class StartView implements OnInit {
  @Output() readonly find = new EventEmitter<void>();

  protected readonly stack = inject(PageStack);
  protected readonly rideSvc = inject(RideService);
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly position = inject(Position);
  private readonly qv = inject(ApiService);
  protected readonly search = inject(DiscoverSearch);
  private readonly settingsSvc = inject(SettingsService);
  private readonly userSvc = inject(UserService);

  /**
   * An arrow function, so it can be handed on without losing `this`. It must stay above the
   * loaders, whose initializers read it at once.
   */
  private readonly log = (error: unknown) => this.qv.logError(error);

  protected verifyEmail = false;
  /** The server's flag for the row of local badges. */
  private mayHaveLocalBadges = false;
  protected readonly shortcuts = [
    { page: 'TrendingBeersPage', text: 'trending_beers', icon: 'trend' },
    { page: 'TrendingLocationsPage', text: 'trending_locations', icon: 'find' },
    { page: 'TopRatedBeersPage', text: 'top_rated_beers', icon: 'star-line' },
    { page: 'TopRatedBreweriesPage', text: 'top_rated_breweries', icon: 'brewery' },
    { page: 'GlobalFeedPage', text: 'global_feed', icon: 'globe' },
  ] as const;
  /**
   * Without a position both coordinates are undefined and the request is made all the same.
   */
  protected readonly recommended = loader(
    () => this.userSvc.recommended(this.search.near?.latitude, this.search.near?.longitude),
    this.log,
  );
  protected readonly lists = loader(() => this.userSvc.discoverLists(this.search.near?.latitude, this.search.near?.longitude), this.log);
  private readonly localBadges = loader(() => this.findLocalBadges(), this.log);

  constructor() {
    whileAlive('email:need-verify', isNeeded => (this.verifyEmail = isNeeded));
    whileAlive('discover:reload', ({ beer, is_reco }) => this.forget(beer, !!is_reco));
    whileAlive('discover:update:location', () => this.updateLocation());
  }

  ngOnInit(): void {
    // The three run side by side; the lists do not wait for the stored flags.
    void this.checkEmail();
    void this.readFlag();
    void this.load();
  }

  /** The server's flag decides until it is known whether there are badges nearby. */
  protected get showLocalBadges(): boolean {
    // A loaded list overrules the flag: an empty one hides the row even if the flag is set.
    // Without a list, a failed request hides it.
    const { value, state } = this.localBadges;
    return value ? value.length > 0 : this.mayHaveLocalBadges && state !== 'failed';
  }

  /** Resolves when the lists have been requested. A position that arrives later reloads them. */
  async load(force = false): Promise<void> {
    const position = this.geolocationSvc.whenLocated(force);
    // A position after 0.4 seconds leads to one `fill`. One after 3 seconds leads to two: without
    // a position at 1.5 seconds, then with it. If none is found, the second is left out.
    const early = await Promise.race([position, new Promise<undefined>(done => setTimeout(done, POSITION_WAIT_MS))]);
    void this.fill(early);
    if (!early) void position.then(late => late && this.fill(late));
  }

  protected viewLocalBadges(): void {
    void this.stack.push('LocalBadgesPage', { badges: this.localBadges.value, authUser: false, showSearchBar: true });
  }

  protected async open({ view_type, target_url, template_type }: DiscoverTile): Promise<void> {
    // A tile of another `view_type` does nothing when tapped.
    if (view_type === 'external') await this.qv.visitURL(target_url);
    else if (view_type === 'list') await this.stack.push('ListViewPage', { endpoint: target_url, template_type });
  }

  protected async hide({ discover_id }: DiscoverTile): Promise<void> {
    const lists = this.lists.value!;
    // The tile disappears before the server answers, and a failed request is logged without
    // bringing it back.
    lists.sponsored = lists.sponsored.filter(tile => tile.discover_id !== discover_id);
    await this.userSvc.hideDiscoverTile(discover_id).catch(this.log);
  }

  protected async startEmailValidation(): Promise<void> {
    const access_token = await this.qv.getAccessToken();
    void this.qv.visitURL(withQuery(siteUrl('/account/start_email_validation'), { access_token }));
    this.verifyEmail = false;
    // `checkEmail` reacts to a stored false, so this keeps the request to verify from returning at
    // the next start.
    await this.settingsSvc.local(this.settingsSvc.EMAIL_VERIFIED_STATUS, true);
  }

  private async checkEmail(): Promise<void> {
    const isVerified = await this.settingsSvc.local(this.settingsSvc.EMAIL_VERIFIED_STATUS).catch(this.log);
    // Compared strictly, because a missing value or a failed read must not bring up the request. A
    // true set meanwhile by `email:need-verify` is left alone.
    if (isVerified === false) this.verifyEmail = true;
  }

  protected async fill(near?: Coordinates): Promise<void> {
    // Set first, since the loaders below read it. An undefined `near` clears an earlier position.
    this.search.near = near;
    await Promise.all([this.loadNearby(near), this.recommended.load()]);
  }

  private async updateLocation(): Promise<void> {
    // Android's question for the permission pauses and resumes the app as well. Asking again then would never end.
    if (!(await this.position.isAvailable().catch(() => false))) return;
    const near = await this.geolocationSvc.whenLocated(true);
    if (!near) return;
    // Unlike `fill`, this leaves the recommended beers as they are and reloads just the lists and
    // badges.
    this.search.near = near;
    await this.loadNearby(near);
  }

  private async loadNearby(near?: Coordinates): Promise<void> {
    // Neither awaited nor logged: the lists load even if the position cannot be passed on.
    if (near) this.settingsSvc.updateUserLocation(near.latitude, near.longitude).catch(() => undefined);
    await Promise.all([this.lists.load(), this.localBadges.load()]);
  }

  private async readFlag(): Promise<void> {
    this.mayHaveLocalBadges = !!(await this.settingsSvc.local<boolean>(LOCAL_BADGES_FLAG).catch(this.log));
  }

  private async findLocalBadges(): Promise<Badge[] | undefined> {
    // Taken before the first wait, so a position that changes meanwhile cannot mix into this
    // request.
    const { near } = this.search;
    // At the first start it has come from the server meanwhile.
    await this.readFlag();
    // Without a position the badges already known stay, or the value remains undefined and the
    // flag goes on deciding.
    if (!near) return this.localBadges.value;
    const { DISTANCE_PREF, LOCAL_BADGE_RADIUS } = this.settingsSvc;
    const [unit, radius] = await this.settingsSvc.localMulti(DISTANCE_PREF, LOCAL_BADGE_RADIUS);
    return (await this.userSvc.nearbyLocalBadges(near.latitude, near.longitude, unit, radius)).badges;
  }

  /** Removes a recommended beer once the user has checked it in. */
  private forget({ bid }: Beer, isRecommended: boolean): void {
    // `remove` acts on the loaded list, so the row loses the beer without a request.
    if (isRecommended) this.recommended.value?.remove(beer => beer.bid === bid);
    // Once the last recommendation is gone, or if none were ever loaded, everything is requested
    // again, not just the recommendations.
    if (!this.recommended.value?.length) void this.load();
  }
}
