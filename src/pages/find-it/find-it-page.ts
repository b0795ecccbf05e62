/*
 * Searches an area for places where a beer, or a brewery's beers, were seen, and shows them as
 * cards and as pins on a map. `params` decides which service is asked, which stored distance
 * applies and how texts are worded. `NearbySearch` supplies the area and calls `findObjects`, and
 * `findings` brings both kinds of answer into one shape. A tapped pin finds its row by position
 * alone, so pins and rows must be built in the same order.
 */
import { Component, ElementRef, Input, OnInit, ViewEncapsulation, inject, viewChild, viewChildren } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { venuePin } from '../../components/map/map-pin';
import { QvMap } from '../../components/map/qv-map';
import { NearbyResults } from '../../components/nearby/nearby-results';
import { NO_POSITION, NearbySearch, type SearchArea } from '../../components/nearby/nearby-search';
import { PlaceSearchbar } from '../../components/nearby/place-searchbar';
import { PAGE_FRAME } from '../../components/page-frame';
import { VenueItem } from '../../components/rows/venue-item';
import { MissingPart } from '../../components/state/missing-part';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { RoundedDistancePipe } from '../../components/text/distance-pipe';
import { PluralizePipe } from '../../components/text/text-pipes';
import { ApiService } from '../../core/api/api-service';
import { BeerService } from '../../core/data/beer-service';
import { BreweryService } from '../../core/data/brewery-service';
import { trackPageViews } from '../../core/phone/page-views';
import type { Beer, Brewery, Sighting } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { PageStack } from '../../navigation/page-stack';

/**
 * Used for the first view and again when the user asks for the current location.
 */
const START_ZOOM = 10;
/** How far below the map a tapped pin's row comes to rest. */
const ROW_MARGIN_PX = 45;

/**
 * Each doubling of the radius zooms out by one level: a radius of 1 gives 14, 16 gives 10, and 25
 * gives 9 after rounding. The radius must be above zero, as the logarithm has no finite value
 * there.
 */
const radiusToZoom = (radius: number) => Math.round(14 - Math.log2(radius));

/** The cards and the pins of one search. Pins and rows have the same order. */
function findings(verifiedVenues: Sighting[], unverifiedVenues: Sighting[], isDistributed = false) {
  // Verified venues come first, and a group without entries is dropped together with its heading.
  const groups = [
    { heading: 'Verified Venues', isVerified: true, items: verifiedVenues },
    { heading: 'Recent Activity', isVerified: false, items: unverifiedVenues },
  ].filter(group => group.items.length);
  // Numbers the pins through all groups. With 3 verified venues, the first one under "Recent
  // Activity" has index 3, which is also the index of its row.
  const pins = groups.flatMap(group => group.items.map(item => venuePin(item.venue)));
  // `length` counts the places of both groups, so the result can be tested for emptiness like a
  // list.
  return { groups, pins, length: pins.length, isDistributed };
}

/** Where a beer, or any beer of a brewery, has been seen around the user or a typed place. */
@Component({
  selector: 'page-find-it',
  imports: [
    PAGE_FRAME,
    DateFormatPipe,
    IonButton,
    IonButtons,
    MissingPart,
    NearbyResults,
    PlaceSearchbar,
    PluralizePipe,
    QvCard,
    QvMap,
    RoundedDistancePipe,
    Tappable,
    VenueItem,
  ],
  templateUrl: './find-it-page.html',
  styleUrl: './find-it-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class FindItPage implements OnInit {
  /**
   * In the brewery variant `beer` can only be undefined, so testing `params.beer` is enough for
   * the compiler to know that `brewery` exists.
   */
  @Input() params!: { beer: Pick<Beer, 'bid' | 'beer_name'> } | { beer?: undefined; brewery: Pick<Brewery, 'brewery_id' | 'brewery_name'> };

  private readonly content = viewChild.required(IonContent);
  /**
   * Asks for the DOM element of each row, because its position on screen is needed for scrolling.
   */
  private readonly rows = viewChildren('row', { read: ElementRef<HTMLElement> });
  private readonly beerSvc = inject(BeerService);
  private readonly brewerySvc = inject(BreweryService);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  protected readonly stack = inject(PageStack);

  protected mapShown = false;
  protected mapZoom = START_ZOOM;
  protected readonly search = new NearbySearch({
    radius: {
      // A function, because `params` is not set yet when this field is created. Beers and
      // breweries each have their own stored distance.
      key: () => (this.params.beer ? this.settingsSvc.FIND_BEER_DISTANCE : this.settingsSvc.FIND_BREWERY_DISTANCE),
      title: 'Find beer within',
    },
    request: area => this.findObjects(area),
    failure: () => (this.params.beer ? 'Could not find the beer.' : 'Could not find beers by this brewery.'),
    whenDisabled: NO_POSITION,
  });

  constructor() {
    trackPageViews('FindItPage');
  }

  ngOnInit(): void {
    void this.search.load();
  }

  protected get missing(): string {
    return this.params.beer ? this.params.beer.beer_name : `beers by ${this.params.brewery.brewery_name}`;
  }

  protected selectDistance(): Promise<void> {
    // The zoom follows the chosen radius, so that a wider search also shows a wider part of the
    // map.
    return this.search.changeDistance(radius => (this.mapZoom = radiusToZoom(radius)));
  }

  protected async refreshLocationButton(map: Pick<QvMap, 'camera' | 'moveTo'>): Promise<void> {
    this.mapZoom = START_ZOOM;
    // The user may have zoomed by hand, which `mapZoom` does not follow.
    map.moveTo(map.camera.target, START_ZOOM);
    // Shows the loading indicator for as long as the new search runs.
    await this.qv.loading.during(this.search.load);
  }

  protected async onVenueMarkerClick(index: number): Promise<void> {
    // Gives undefined when no row has this index, for instance while the rows are not rendered;
    // the tap then does nothing.
    const row = this.rows().at(index)?.nativeElement;
    if (!row) return;
    const viewport = await this.content().getScrollElement();
    // Scrolls by the distance that is missing. A row at 600 px in a viewport that starts at 100 px
    // moves by 600 - 100 - 45 = 455 px and comes to rest 45 px below the viewport's top. The last
    // argument is the duration in milliseconds.
    await this.content().scrollByPoint(0, row.getBoundingClientRect().top - viewport.getBoundingClientRect().top - ROW_MARGIN_PX, 100);
  }

  private async findObjects({ lat, lng, radius }: SearchArea) {
    const { params } = this;
    if (params.beer) {
      const found = await this.beerSvc.find(params.beer.bid, lat, lng, radius);
      // The beer service already returns the two groups apart. If there is no distribution check,
      // the argument is undefined and `findings` falls back to false.
      return findings(found.beerVerifiedVenues, found.beerUnverfiedVenues, found.distroCheck?.available);
    }
    const found = await this.brewerySvc.find(params.brewery.brewery_id, lat, lng, radius);
    // A brewery's sightings arrive in one list, so they are divided here. Each goes to exactly one
    // group, and those without a set flag count as unverified.
    return findings(
      found.filter(({ venue }) => venue.is_verified),
      found.filter(({ venue }) => !venue.is_verified),
    );
  }
}
