/*
 * Shows a user's badges of one segment and lets the order be changed. The order is not held in the
 * page: each load reads it from local settings, and choosing another one writes it there and loads
 * again. Once the badges are loaded, the page finds out whether they belong to the signed-in user
 * and may look for local badges nearby. That answer is also handed to the pages opened from here.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { BadgeGrid } from '../../components/badges/badge-grid';
import { BadgesNearby } from '../../components/badges/badges-nearby';
import { NearbyBadge } from '../../components/badges/nearby-badge';
import { RetroNotice } from '../../components/badges/retro-notice';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { MoreArrow } from '../../components/rows/more-arrow';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { DistancePipe } from '../../components/text/distance-pipe';
import { ApiService } from '../../core/api/api-service';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { Badge, BadgeSegment } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';

const PAGE = 50;
const titles = { beer: 'Beer', venue: 'Venue', special: 'Special', local_badges: 'Local Badges' };
/**
 * Names of properties of `SettingsService`, not the storage keys themselves. Each segment has its
 * own, so sorting beer badges leaves the order of venue badges alone. A new `BadgeSegment` needs
 * an entry here and in `titles`.
 */
const sortKeys = {
  beer: 'DEFAULT_SORT_BEER_BADGES',
  venue: 'DEFAULT_SORT_VENUE_BADGES',
  special: 'DEFAULT_SORT_SPECIAL_BADGES',
  local_badges: 'DEFAULT_SORT_LOCAL_BADGES',
} as const;

/** All badges of one category of a user, in an order that the phone remembers. */
@Component({
  selector: 'page-badge-list',
  imports: [
    PAGE_FRAME,
    BadgeGrid,
    CenteredSpinner,
    DistancePipe,
    IonButton,
    IonButtons,
    MoreArrow,
    NearbyBadge,
    QvCard,
    RetroNotice,
    Tappable,
  ],
  templateUrl: './badge-list-page.html',
  styles: `
    .sorted-by {
      padding: 0 var(--qv-space-16) var(--qv-space-8);
    }
  `,
})
export class BadgeListPage implements OnInit {
  /** Without a name, the signed-in user's. */
  @Input() params!: { username?: string; segment: BadgeSegment; authUser?: boolean };

  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly stack = inject(PageStack);
  private readonly userSvc = inject(UserService);

  protected readonly titles = titles;
  protected authUser = false;
  protected refreshing = false;
  /**
   * The callback uses `nearby`, which is declared below; that works because it runs only after a
   * load, when all fields are set.
   */
  protected readonly badges = loader(() => this.request(), "Could not get the user's badge list").onLoaded(() => this.lookAround());
  protected readonly nearby = new BadgesNearby();

  constructor() {
    trackPageViews('BadgeListPage');
  }

  /**
   * The load waits for this hook because `request` reads `params`, which is not yet set in the
   * constructor.
   */
  ngOnInit(): void {
    this.authUser = !!this.params.authUser;
    void this.badges.load();
  }

  /**
   * An arrow function in a field, so that it keeps its `this` when handed over as a callback.
   */
  protected readonly refresh = async (): Promise<void> => {
    this.refreshing = true;
    await this.badges.load();
    this.refreshing = false;
  };

  /**
   * Needs a finished load, since the options and the current key come from the loaded value.
   * Closing the modal without a choice changes nothing.
   */
  protected async sortBadges(): Promise<void> {
    const { sortOptions: sortingOptions = [], sort_key: selected } = this.badges.value!;
    const option = await this.overlays.modal('BadgeSortPage', { sortingOptions, selected });
    if (!option) return;
    // Awaited before the reload because `request` reads the key back from storage. If the write
    // fails, the error is logged and the list is loaded with whatever order is stored.
    await this.settingsSvc.local(this.sortKey, option.sort_key).catch(error => this.qv.logError(error));
    await this.badges.load();
  }

  protected viewBadge(badge: Badge): void {
    void this.stack.push('BadgeDetailPage', { badge, authUser: this.authUser });
  }

  protected viewAllLocalBadges(): void {
    void this.stack.push('LocalBadgesPage', { badges: this.nearby.found.value, authUser: this.authUser });
  }

  /**
   * Goes from segment to property to key: 'venue' gives `DEFAULT_SORT_VENUE_BADGES`, which is then
   * looked up on the service.
   */
  private get sortKey() {
    return this.settingsSvc[sortKeys[this.params.segment]];
  }

  private async request() {
    const { username, segment } = this.params;
    // A failed read is logged and yields undefined, so the badges are requested without an order
    // instead of not at all.
    const sort = await this.settingsSvc.local(this.sortKey).catch(error => this.qv.logError(error));
    return this.userSvc.badgesDetail(username, segment, sort ?? undefined, PAGE);
  }

  private lookAround(): void {
    const { username, segment } = this.params;
    // Without a username, `authUser` keeps the value taken from `params`. If the check fails, it
    // is left unchanged too.
    if (username) {
      this.qv.isAuthedUser(username).then(
        isOwn => (this.authUser = isOwn),
        error => this.qv.logError(error),
      );
    }
    if (segment === 'local_badges' && this.authUser) void this.nearby.found.load();
  }
}
