/*
 * Loads two lists of trending beers side by side, one for everywhere and one around a place, which
 * can be narrowed to a beer style. The chosen style is kept on the page, read by each nearby
 * request and attached to its result, so the page can tell the style asked for from the style
 * shown. The filter sheet leads to the style picker, whose choice comes back through `filterBy`
 * and reloads the nearby list alone.
 */
import { Component, OnInit, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { SegmentBar } from '../../components/controls/segment-bar';
import { Tappable } from '../../components/controls/tappable';
import { NearbyResults } from '../../components/nearby/nearby-results';
import { NearbySearch } from '../../components/nearby/nearby-search';
import { PlaceSearchbar } from '../../components/nearby/place-searchbar';
import { PAGE_FRAME } from '../../components/page-frame';
import { BeerItem } from '../../components/rows/beer-item';
import { BeerList } from '../../components/rows/beer-list';
import { RecentVisits } from '../../components/rows/recent-visits';
import { ApiService } from '../../core/api/api-service';
import { BeerService } from '../../core/data/beer-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { BeerStyle } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';

/** The beers that most people had lately: around the user or a typed place, and everywhere. */
@Component({
  selector: 'page-trending-beers',
  imports: [PAGE_FRAME, BeerItem, BeerList, NearbyResults, PlaceSearchbar, QvCard, RecentVisits, SegmentBar, Tappable],
  templateUrl: './trending-beers-page.html',
})
export class TrendingBeersPage implements OnInit {
  private readonly beerSvc = inject(BeerService);
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  protected readonly stack = inject(PageStack);

  protected readonly segments = [
    { value: 'local', text: 'Local' },
    { value: 'global', text: 'Global' },
  ] as const;
  protected segment: 'local' | 'global' = 'local';
  /**
   * The style asked for last, which may be ahead of the rows on screen. Undefined means all
   * styles.
   */
  private style?: BeerStyle;
  protected readonly global = loader(() => this.beerSvc.trending(), 'Could not get the trending beers.');
  protected readonly local = new NearbySearch({
    radius: { key: () => this.settingsSvc.NEARBY_BEERS_RADIUS, title: 'Trending Beers Radius' },
    request: async ({ lat, lng, radius, unit }) => {
      // Taken before the wait, because the user may choose another style meanwhile. If A is
      // requested and B is chosen before the answer, the rows are still marked as A.
      const { style } = this;
      const { items } = await this.beerSvc.trendingLocal(lat, lng, radius, unit, style?.type_id);
      return Object.assign(items, { style });
    },
    loadEndsSearch: true,
  });

  constructor() {
    trackPageViews('TrendingBeersPage');
  }

  ngOnInit(): void {
    void this.load();
  }

  /** Around a typed place, a refresh repeats the search alone, of which the global list shows nothing. */
  protected readonly refresh = (): Promise<unknown> =>
    this.segment === 'global' && this.local.searchEnabled ? this.global.load() : this.local.refresh(() => this.load());

  /** The style of the beers on screen. While another choice loads, none is named; if that fails, the old one is again. */
  protected get shownStyle(): BeerStyle | undefined {
    // With rows of style A on screen and B chosen, this gives undefined while B loads, B once it
    // has arrived, and A again if the load fails and the old rows stay. Reloading A itself keeps
    // the name, as both sides are the same object.
    const style = this.local.results.value?.style;
    return this.local.loading && style !== this.style ? undefined : style;
  }

  protected async viewFilters(): Promise<void> {
    const action = await this.overlays.sheet('What would you like to do?', [
      { text: 'Filter By Style', value: () => this.pickStyle() },
      { text: 'Change Radius', value: () => this.local.changeDistance() },
      { text: 'Cancel' },
    ]);
    // The sheet's values are functions, run after it has answered. Cancel has none, so nothing
    // happens.
    await action?.();
  }

  /**
   * Called without a style, it lifts the filter. The style must be set before the load, which
   * reads it.
   */
  protected async filterBy(style?: BeerStyle): Promise<void> {
    this.style = style;
    await this.local.load();
  }

  private async pickStyle(): Promise<void> {
    const styles = await this.qv.attempt(() => this.beerSvc.styles());
    // No styles means the request failed, and the picker is not opened.
    if (!styles) return;
    // The picker gets a callback and does not wait for the reload that its choice starts.
    const onStyleSelected = (style: BeerStyle) => void this.filterBy(style);
    await this.overlays.modal('StylePickerPage', { styles, onStyleSelected, isModal: true });
  }

  private load(): Promise<unknown> {
    // Both requests run at once, and a refresh that waits for this ends after the slower one.
    return Promise.all([this.global.load(), this.local.load()]);
  }
}
