/*
 * Fills a list of badges from one `NearbySearch`, which the header, the refresher and the results
 * all share as `localBadges`. At the start the page either hands it the badges from `params` or
 * lets it load, and a load ends in `request`, which asks `UserService` for the badges around a
 * position. Beside that runs a notice about the default distance: its stored flag is read while
 * badges load, and opening the distance choice takes the notice away. A new distance loads the
 * list again.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { NearbyBadge } from '../../components/badges/nearby-badge';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { NearbyResults } from '../../components/nearby/nearby-results';
import { NO_POSITION, NearbySearch } from '../../components/nearby/nearby-search';
import { PlaceSearchbar } from '../../components/nearby/place-searchbar';
import { PAGE_FRAME } from '../../components/page-frame';
import { ApiService } from '../../core/api/api-service';
import { UserService } from '../../core/data/user-service';
import { trackPageViews } from '../../core/phone/page-views';
import type { Badge } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { PageStack } from '../../navigation/page-stack';

/** The local badges that can be earned around the user or a typed place. */
@Component({
  selector: 'page-local-badges',
  imports: [PAGE_FRAME, IonButton, IonButtons, NearbyBadge, NearbyResults, PlaceSearchbar, QvCard, Tappable],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Nearby Badges</ion-title>
        <ion-buttons slot="end"><ion-button [disabled]="localBadges.loading" (click)="changeDistance()">Distance</ion-button></ion-buttons>
      </ion-toolbar>
      @if (params?.showSearchBar) {
        <place-searchbar [of]="localBadges" />
      }
    </ion-header>
    <ion-content class="cards">
      <qv-refresher slot="fixed" [refresh]="localBadges.refresh" />
      @if (firstTimeLocalBadge && (!localBadges.loading || localBadges.refreshing)) {
        <qv-card>
          <button type="button" class="notice tap" (click)="changeDistance()">
            <qv-icon class="i" name="alert" />
            <span class="t"
              ><span class="s2">By default we are showing you Local Badges within 20 Miles. Tap here to change your distance.</span></span
            >
          </button>
        </qv-card>
      }
      <nearby-results missing="any local badges" [of]="localBadges" (changeDistance)="changeDistance()">
        <qv-card>
          @for (badge of localBadges.results.value; track badge) {
            <nearby-badge qvTap [badge]="badge" (click)="viewBadge(badge)" />
          }
        </qv-card>
      </nearby-results>
    </ion-content>
  `,
})
export class LocalBadgesPage implements OnInit {
  /** With `badges`, the page shows them instead of loading its own. `authUser` has no effect. */
  @Input() params: { badges?: Badge[]; showSearchBar?: boolean; authUser?: boolean } | undefined;

  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly stack = inject(PageStack);
  private readonly userSvc = inject(UserService);

  protected firstTimeLocalBadge = false;
  /**
   * The arrow functions look up `this.localBadges` and the settings key when they are called, so
   * `request` can refer to the field that is still being assigned here.
   */
  protected readonly localBadges = new NearbySearch<Badge[]>({
    radius: { key: () => this.settingsSvc.LOCAL_BADGE_RADIUS, title: 'Change Radius' },
    // The notice's flag is read without `await`, so the badges neither wait for it nor fail with
    // it.
    request: async ({ lat, lng, unit, radius }) => {
      // The notice is about the user's surroundings, not about a typed place.
      if (this.localBadges.loading) void this.readFirstTime();
      // A reply without `badges` counts as an empty result, not as a failure.
      return (await this.userSvc.nearbyLocalBadges(lat, lng, unit, radius)).badges ?? [];
    },
    failure: 'We were unable to obtain local badges around you.',
    whenDisabled: NO_POSITION,
  });

  constructor() {
    trackPageViews('LocalBadgesPage');
  }

  ngOnInit(): void {
    // Angular has set the inputs by now, but not yet in the constructor. An empty `badges` array
    // has length 0 and so loads, just like a missing one.
    const { badges } = this.params ?? {};
    if (badges?.length) this.localBadges.preload(badges);
    else void this.localBadges.load();
  }

  /**
   * The notice goes before the choice opens, so it stays away even if the user picks nothing; the
   * list loads again only after a choice was made.
   */
  protected async changeDistance(): Promise<void> {
    this.firstTimeLocalBadge = false;
    if (await this.localBadges.radius.choose()) await this.localBadges.load();
  }

  protected viewBadge(badge: Badge): void {
    void this.stack.push('BadgeDetailPage', { badge, authUser: true });
  }

  /**
   * Reads the flag and at once stores false. A stored true shows the notice now, and the next
   * read, even one from a refresh of the same page, gets false and hides it.
   */
  private async readFirstTime(): Promise<void> {
    const { FIRST_TIME_LOCAL_BADGE } = this.settingsSvc;
    try {
      this.firstTimeLocalBadge = await this.settingsSvc.local(FIRST_TIME_LOCAL_BADGE);
      await this.settingsSvc.local(FIRST_TIME_LOCAL_BADGE, false);
    } catch (error) {
      // The notice is a side matter: a failed read leaves it as it was, and a failed write leaves
      // it showing with the flag not cleared.
      this.qv.logError(error);
    }
  }
}
