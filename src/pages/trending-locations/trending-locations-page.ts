/*
 * Loads the trending venues twice over, everywhere and around a place, both as soon as the page
 * opens. The segment decides which list is shown, and also what a refresh does: on the global list
 * during a search around a typed place, it reloads that list alone. Otherwise the nearby search
 * takes charge and gets the loading of both lists as a callback.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { QvCard } from '../../components/controls/qv-card';
import { SegmentBar } from '../../components/controls/segment-bar';
import { Tappable } from '../../components/controls/tappable';
import { NearbyResults } from '../../components/nearby/nearby-results';
import { NearbySearch } from '../../components/nearby/nearby-search';
import { PlaceSearchbar } from '../../components/nearby/place-searchbar';
import { PAGE_FRAME } from '../../components/page-frame';
import { VenueItem } from '../../components/rows/venue-item';
import { RoundedDistancePipe } from '../../components/text/distance-pipe';
import { PluralizePipe } from '../../components/text/text-pipes';
import { VenueService } from '../../core/data/venue-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import { SettingsService } from '../../core/settings/settings-service';
import { PageStack } from '../../navigation/page-stack';

/** The venues with the most recent visitors: around the user or a typed place, and everywhere. */
@Component({
  selector: 'page-tending-locations',
  imports: [
    PAGE_FRAME,
    IonButton,
    IonButtons,
    NearbyResults,
    NgTemplateOutlet,
    PlaceSearchbar,
    PluralizePipe,
    QvCard,
    RoundedDistancePipe,
    SegmentBar,
    Tappable,
    VenueItem,
  ],
  templateUrl: './trending-locations-page.html',
})
export class TrendingLocationsPage implements OnInit {
  private readonly settingsSvc = inject(SettingsService);
  private readonly venueSvc = inject(VenueService);
  protected readonly stack = inject(PageStack);

  protected readonly segments = [
    { value: 'local', text: 'Local' },
    { value: 'global', text: 'Global' },
  ] as const;
  /**
   * Just the view to start with. Since both lists load on opening, switching needs no request of
   * its own.
   */
  protected segment: 'local' | 'global' = 'local';
  protected readonly trending = loader(() => this.venueSvc.trending(), 'Could not fetch trending');
  /**
   * Its `searchEnabled` flag is also read by `refresh`, to tell a search around a typed place from
   * the ordinary state.
   */
  protected readonly trendingLocal = new NearbySearch({
    radius: { key: () => this.settingsSvc.NEARBY_VENUES_RADIUS, title: 'Trending Location Radius' },
    // The service's venues are used as they come, with the radius and its unit passed on together,
    // since the number means nothing without the unit.
    request: ({ lat, lng, radius, unit }) => this.venueSvc.trendingLocal(lat, lng, radius, unit),
    placeFailure: 'Could not search for venues',
    loadEndsSearch: true,
  });

  constructor() {
    trackPageViews('TrendingLocationsPage');
  }

  ngOnInit(): void {
    // Not awaited, so the page appears while both requests run.
    void this.load();
  }

  /** Around a typed place, a refresh repeats the search alone, of which the global list shows nothing. */
  protected readonly refresh = (): Promise<unknown> =>
    this.segment === 'global' && this.trendingLocal.searchEnabled ? this.trending.load() : this.trendingLocal.refresh(() => this.load());

  private load(): Promise<unknown> {
    // The two requests do not wait for each other. The promise is fulfilled when both are done,
    // which is what a refresh waits for.
    return Promise.all([this.trending.load(), this.trendingLocal.load()]);
  }
}
