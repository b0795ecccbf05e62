// The best rated beers and breweries, everywhere and around a place. The pages differ only in their requests and rows.
import { NgTemplateOutlet } from '@angular/common';
import { Component, Directive, OnInit, ViewEncapsulation, inject, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { QvCard } from '../../components/controls/qv-card';
import { RatingTally } from '../../components/controls/rating-tally';
import { SegmentBar } from '../../components/controls/segment-bar';
import { Tappable } from '../../components/controls/tappable';
import { DropdownFilters } from '../../components/filters/dropdown-filters';
import { BooleanFilterOption, countryFilter, styleFilter } from '../../components/filters/filter-options';
import { FilteredList } from '../../components/filters/filtered-list';
import { NearbyResults } from '../../components/nearby/nearby-results';
import { NearbySearch } from '../../components/nearby/nearby-search';
import { PlaceSearchbar } from '../../components/nearby/place-searchbar';
import { PAGE_FRAME } from '../../components/page-frame';
import { BeerItem } from '../../components/rows/beer-item';
import { BreweryItem } from '../../components/rows/brewery-item';
import { MoreArrow } from '../../components/rows/more-arrow';
import { RecentVisits } from '../../components/rows/recent-visits';
import { EmptyItem } from '../../components/state/empty-item';
import { ApiService } from '../../core/api/api-service';
import { buildSettings } from '../../core/build-settings';
import { BeerService } from '../../core/data/beer-service';
import { BreweryService } from '../../core/data/brewery-service';
import { PagedList } from '../../core/lists/paged-list';
import { trackPageViews } from '../../core/phone/page-views';
import type { BeerStyle, Brewery, Country, TrendingBeer } from '../../core/records';
import type { ListedBeer } from '../../core/records/models';
import { SettingsService } from '../../core/settings/settings-service';
import { PageStack } from '../../navigation/page-stack';

/**
 * One row of either page. The beer page fills in the beer, and for the local list the visits too;
 * the brewery page fills in the brewery. The shared shape is what lets both pages use one
 * template.
 */
interface TopRated {
  beer?: ListedBeer;
  /** Who had the beer lately, and where. */
  visits?: TrendingBeer;
  brewery?: Brewery;
}

/**
 * The choices for the filters travel on the list itself, which is where the filter callbacks of
 * both pages read them.
 */
type TopRatedList = PagedList<TopRated> & { beerStyles?: BeerStyle[]; countries?: Country[] };

/**
 * Both components pass this same array because they share the template, so whatever the template
 * uses for either page has to be in it.
 */
const imports = [
  PAGE_FRAME,
  BeerItem,
  BreweryItem,
  DropdownFilters,
  EmptyItem,
  IonButton,
  IonButtons,
  MoreArrow,
  NearbyResults,
  NgTemplateOutlet,
  PlaceSearchbar,
  QvCard,
  RatingTally,
  RecentVisits,
  SegmentBar,
  Tappable,
];
const templateUrl = './top-rated-page.html';
const styleUrl = './top-rated-page.css';
/**
 * Without encapsulation the style sheet applies to the whole document and not just to these pages,
 * so its selectors must be narrow enough not to touch others.
 */
const encapsulation = ViewEncapsulation.None;

/**
 * Holds the state and the control flow of both pages, while the subclasses supply the two lists
 * and the wording. The decorator is needed because Angular features such as the view query and the
 * init hook are used in a class that is no component itself.
 */
@Directive()
abstract class TopRatedPage implements OnInit {
  private readonly qv = inject(ApiService);
  protected readonly settingsSvc = inject(SettingsService);
  protected readonly stack = inject(PageStack);

  protected readonly segments = [
    { value: 'global', text: 'Global' },
    { value: 'local', text: 'Local' },
  ] as const;
  /**
   * Must agree with the init hook, which loads the global list alone.
   */
  protected segment: 'global' | 'local' = 'global';
  protected filtersApplied = false;
  protected refreshing = false;
  protected abstract readonly subject: 'Beers' | 'Breweries';
  /** What the filters did not find. */
  protected abstract readonly missing: string;
  /**
   * Subclasses assign the two lists after this class has been constructed. Code here may read them
   * from the init hook on, but not in a field initialiser or a constructor.
   */
  protected abstract readonly global: FilteredList<TopRatedList>;
  protected abstract readonly local: NearbySearch<TopRated[]>;
  private readonly content = viewChild.required(IonContent);

  ngOnInit(): void {
    // The local list waits for its segment to be chosen.
    void this.global.load();
  }

  /**
   * An arrow function keeps its `this` when it is passed on as a plain value. It renews just the
   * list on screen.
   */
  protected readonly refresh = async (): Promise<void> => {
    // Set before the reload starts and cleared after it ends, so that `isLoading` stays false in
    // between and a refresh does not count as a first load.
    this.refreshing = true;
    await (this.segment === 'global' ? this.global.loader.reload() : this.local.refresh());
    this.refreshing = false;
  };

  protected get isLoading(): boolean {
    // Counts both lists, whichever segment is shown.
    return (this.global.loader.loading || this.local.loading) && !this.refreshing;
  }

  /** The local list is loaded when it is first shown. */
  protected onSegmentChange(): void {
    void this.content().scrollToTop(0);
    // Tests for a missing value, not for an empty one: a place with no results gives an empty list
    // and is not asked again, while a load that left no value is repeated on the next switch. A
    // running load is left alone.
    if (this.segment === 'local' && !this.local.results.value && !this.local.loading) void this.local.load();
  }

  protected viewFilters(): void {
    void this.content().scrollToTop();
    // The same tap opens and closes the filters.
    this.global.showFilters = !this.global.showFilters;
  }

  /** The old rows go at once: after a failure they would pass for the result of the new filters. */
  protected loadFiltered(filtersApplied: boolean): void {
    this.filtersApplied = filtersApplied;
    this.global.loader.reset();
    void this.global.load();
  }

  protected viewRatingFAQ(): void {
    void this.qv.visitURL(`${buildSettings.shortLinks}/ratingshelptoprated`);
  }
}

@Component({ selector: 'page-top-rated-beers', imports, templateUrl, styleUrl, encapsulation })
export class TopRatedBeersPage extends TopRatedPage {
  private readonly beerSvc = inject(BeerService);

  protected readonly subject = 'Beers';
  protected readonly missing = 'beers with that style or country';
  /**
   * Each filter change passes through `loadFiltered` in the base class and ends in this request,
   * with the chosen options as its argument.
   */
  protected readonly global = new FilteredList<TopRatedList>({
    request: async options => {
      const { items, beerStyles, countries } = await this.beerSvc.topRated(options);
      // The beers are wrapped as rows, 20 beers giving 20 objects with a `beer` each. Wrapping
      // makes a new list, so the styles and countries have to be attached to it again or the
      // filters below would find no choices.
      return Object.assign(new PagedList(items.map(beer => ({ beer }))), { beerStyles, countries });
    },
    // There may be no list yet to take choices from, hence the optional access.
    filters: first => [
      styleFilter(first?.beerStyles),
      countryFilter(first?.countries),
      new BooleanFilterOption({ title: 'Beers in production', modelKey: 'inProduction' }),
    ],
    failure: 'Could not get the top rated beers.',
  });
  /**
   * The radius key is a function, so the setting is looked up when it is needed and not fixed when
   * the page is built.
   */
  protected readonly local = new NearbySearch<TopRated[]>({
    radius: { key: () => this.settingsSvc.NEARBY_BEERS_RADIUS, title: 'Trending Beers Radius' },
    request: async ({ lat, lng, radius, unit }) => {
      // The null stands where the trending beers page passes a style id: this list is not narrowed
      // by style. The last argument asks for the order by rating.
      const { items } = await this.beerSvc.trendingLocal(lat, lng, radius, unit, null, 'rating');
      // Each item serves twice: its beer fills the row, and the whole item tells of the visits.
      return items.map(visits => ({ beer: visits.beer, visits }));
    },
  });

  constructor() {
    // Has to come first: the injected services of the base class are set here, and the fields of
    // this class only after it.
    super();
    trackPageViews('TopRatedBeersPage');
  }
}

@Component({ selector: 'page-top-rated-breweries', imports, templateUrl, styleUrl, encapsulation })
export class TopRatedBreweriesPage extends TopRatedPage {
  private readonly brewerySvc = inject(BreweryService);

  protected readonly subject = 'Breweries';
  protected readonly missing = 'breweries in that country';
  protected readonly global = new FilteredList<TopRatedList>({
    // The result is used as it comes, unlike that of the beers. Its items must therefore be rows
    // with a `brewery` already, and the countries must be on the list.
    request: options => this.brewerySvc.topRated(options),
    // Breweries have no style or production filter, so the country is the single choice.
    filters: first => [countryFilter(first?.countries)],
    failure: 'Could not get the top rated breweries.',
  });
  protected readonly local = new NearbySearch<TopRated[]>({
    radius: { key: () => this.settingsSvc.FIND_BREWERY_DISTANCE, title: 'Trending Breweries Radius' },
    request: async ({ lat, lng, radius }) => {
      const breweries = await this.brewerySvc.topNearbyRated({ lat, lng, radius, brewery_types: false, sort: 'rating' });
      // Plain breweries arrive here, so they are wrapped to match the rows of the global list.
      return breweries.map(brewery => ({ brewery }));
    },
  });

  constructor() {
    super();
    trackPageViews('TopRatedBreweryPage');
  }
}
