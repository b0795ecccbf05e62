/*
 * Lists verified venues near the user, with a radius the user can change. A single `NearbySearch`
 * holds the results, the loading state and the radius, and the template and the handlers all work
 * on that one object. The first load starts with the page; later ones come from the refresher or
 * from a newly chosen distance. Beside that, a stored setting decides whether a card invites the
 * user to suggest a venue.
 */
import { Component, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { NearbyResults } from '../../components/nearby/nearby-results';
import { NearbySearch } from '../../components/nearby/nearby-search';
import { RADIUS_CHOICES } from '../../components/nearby/search-radius';
import { SuggestVenue } from '../../components/nearby/suggest-venue';
import { PAGE_FRAME } from '../../components/page-frame';
import { VenueItem } from '../../components/rows/venue-item';
import { RoundedDistancePipe } from '../../components/text/distance-pipe';
import { ApiService } from '../../core/api/api-service';
import { withQuery } from '../../core/api/paths';
import { VenueService } from '../../core/data/venue-service';
import { siteUrl } from '../../core/links/site-url';
import { trackPageViews } from '../../core/phone/page-views';
import { SettingsService } from '../../core/settings/settings-service';
import { PageStack } from '../../navigation/page-stack';

/** The verified venues around the user. */
@Component({
  selector: 'page-verified-venue-list',
  imports: [PAGE_FRAME, IonButton, IonButtons, NearbyResults, QvCard, RoundedDistancePipe, SuggestVenue, Tappable, VenueItem],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Verified Venues</ion-title>
        <ion-buttons slot="end"><ion-button [disabled]="venues.loading" (click)="changeDistance()">Distance</ion-button></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-refresher slot="fixed" [refresh]="venues.refresh" />
      @if (showSuggest && (!venues.loading || venues.refreshing)) {
        <suggest-venue (suggest)="viewSuggestVenues()" (dismissed)="showSuggest = false" />
      }
      <nearby-results missing="any verified venues" more="Could not load next venues" [of]="venues" (changeDistance)="changeDistance()">
        <qv-card>
          @for (item of venues.results.value; track item) {
            <venue-item qvTap [venue]="item.venue" [showMore]="true" (click)="stack.push('VenuePage', { venue: item.venue })">
              <b class="s2 away">{{ item.distance | roundedDistance }} away</b>
            </venue-item>
          }
        </qv-card>
      </nearby-results>
    </ion-content>
  `,
})
export class VerifiedVenueListPage implements OnInit {
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly venueSvc = inject(VenueService);
  protected readonly stack = inject(PageStack);

  /**
   * False until the setting has been read, so the card does not flash up for users who have it
   * turned off. The template also holds it back during a first load, but leaves it in place during
   * a refresh.
   */
  protected showSuggest = false;
  /**
   * The search supplies position, unit and radius, and this page only says how to ask for venues
   * with them. A radius of 10 is taken out of the shared choices: a list of 5, 10 and 25 would be
   * offered as 5 and 25.
   */
  protected readonly venues = new NearbySearch({
    radius: {
      // A function, so the key is read from the settings when the search asks for it and not while
      // this object is built.
      key: () => this.settingsSvc.NEARBY_VERIFIED_RADIUS,
      title: 'Find beer within',
      choices: RADIUS_CHOICES.filter(radius => radius !== 10),
    },
    // The service expects the unit under the name `dis_pref`; the other values keep their names.
    request: ({ lat, lng, unit, radius }) => this.venueSvc.verified({ lat, lng, dis_pref: unit, radius }),
    failure: 'Could not get nearby verified venues.',
  });

  constructor() {
    trackPageViews('VerifiedVenueListPage');
  }

  /**
   * The two calls are independent: the venues do not wait for the setting, and a failure to read
   * it is only logged. The card then stays hidden and the list works as usual.
   */
  ngOnInit(): void {
    void this.venues.load();
    void this.settingsSvc.local(this.settingsSvc.SUGGEST_VERIFIED_VENUE).then(
      isOn => (this.showSuggest = isOn),
      error => this.qv.logError(error),
    );
  }

  /**
   * Loads again only if `choose` resolves with a truthy value; otherwise the present results stay.
   * The toolbar button is disabled during a load, but the results can also ask for this change
   * themselves.
   */
  protected async changeDistance(): Promise<void> {
    if (await this.venues.radius.choose()) await this.venues.load();
  }

  /**
   * The `source` value tells the web site that the visit came from this list.
   */
  protected viewSuggestVenues(): Promise<void> {
    return this.qv.visitURL(withQuery(siteUrl('/venue/suggest'), { source: 'vv_list' }));
  }
}
