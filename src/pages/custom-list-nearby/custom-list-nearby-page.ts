/*
 * Searches for places near the user that have the beers of a list, and lets the user change radius
 * and order. NearbySearch supplies the position, unit and radius for each request, while the order
 * comes from options. Every loaded reply goes through show, which writes its order and distance
 * back to options, so the filter panel and the next request start from there.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { DropdownFilters } from '../../components/filters/dropdown-filters';
import { ListFilterOption, sortFilter } from '../../components/filters/filter-options';
import { NearbyResults } from '../../components/nearby/nearby-results';
import { NearbySearch } from '../../components/nearby/nearby-search';
import { PAGE_FRAME } from '../../components/page-frame';
import { BeerItem } from '../../components/rows/beer-item';
import { MoreArrow } from '../../components/rows/more-arrow';
import { LoadFailure } from '../../components/state/load-failure';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { RoundedDistancePipe } from '../../components/text/distance-pipe';
import { PluralizePipe } from '../../components/text/text-pipes';
import { ApiService } from '../../core/api/api-service';
import { BeerService } from '../../core/data/beer-service';
import { trackPageViews } from '../../core/phone/page-views';
import type { Id } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { PageStack } from '../../navigation/page-stack';

type Reply = Awaited<ReturnType<BeerService['nearbyList']>>;

/** Where the beers of a list, or of the wish list, can be had near the user. */
@Component({
  selector: 'page-custom-list-nearby',
  imports: [
    PAGE_FRAME,
    BeerItem,
    DateFormatPipe,
    DropdownFilters,
    LoadFailure,
    MoreArrow,
    NearbyResults,
    PluralizePipe,
    QvCard,
    RoundedDistancePipe,
    Tappable,
  ],
  styles: 'dropdown-filters { margin-bottom: var(--qv-space-12) }',
  templateUrl: './custom-list-nearby-page.html',
})
export class CustomListNearbyPage implements OnInit {
  /** 0 is the wish list. */
  @Input() params!: { listId: Id };

  private readonly beerSvc = inject(BeerService);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  protected readonly stack = inject(PageStack);

  protected readonly noPosition = 'We could not get your location. Please try again.';
  /** The request's options, and the model of the filter panel. */
  protected readonly options: { sort?: string | null; distance?: string | null } = {};
  /**
   * Without options until a reply brings them.
   */
  protected filters = filtersFor();
  protected showFilters = false;
  protected readonly beers = new NearbySearch({
    radius: { key: () => this.settingsSvc.NEARBY_BEERS_RADIUS, title: 'Change Radius' },
    // Runs for each request, so it reads the list and the order as they are then. On creation of
    // this field params is not set yet. A null order is sent as undefined.
    request: ({ lat, lng, unit, radius }) =>
      this.beerSvc.nearbyList(lat, lng, this.params.listId, unit, radius, this.options.sort ?? undefined),
    positionFailure: this.noPosition,
  });

  constructor() {
    trackPageViews('CustomListNearbyPage');
    // Registered before ngOnInit starts the first load, so that its reply is not missed.
    this.beers.results.onLoaded(reply => this.show(reply));
  }

  ngOnInit(): void {
    void this.beers.load();
  }

  protected async applyFilters(): Promise<void> {
    // No chosen distance gives NaN or 0, and the stored radius is then left alone; "25" gives 25.
    const radius = Number(this.options.distance);
    // Stored under the key that NearbySearch was given for its radius, and awaited so that the
    // reload comes after it. If storing fails, the error is logged and the reload still runs.
    if (radius) await this.settingsSvc.local(this.settingsSvc.NEARBY_BEERS_RADIUS, radius).catch(error => this.qv.logError(error));
    await this.reload();
  }

  /** Without a chosen order the server's own applies. The radius stays. */
  protected reload(): Promise<unknown> {
    // Handed over without its object, so load must not depend on being called on beers.
    return this.qv.loading.during(this.beers.load);
  }

  private show(reply: Reply): void {
    this.options.sort = reply.sort;
    this.options.distance = reply.distance;
    // Replaced only while the distance filter has no options. Later replies keep the filters that
    // are there, the sort filter included.
    if (!this.filters[0].options.length) this.filters = filtersFor(reply);
  }
}

/**
 * Distance has to stay first, because show looks at the first filter. The class above may use this
 * constant, as its fields are set only when a page is created, after the whole module has run.
 */
const filtersFor = (reply?: Reply) => [
  new ListFilterOption({
    title: 'Change Distance',
    modelKey: 'distance',
    options: (reply?.distances ?? []).map(({ radius_name, radius_key }) => ({ key: radius_name, value: radius_key })),
  }),
  sortFilter(reply?.sortOptions),
];
