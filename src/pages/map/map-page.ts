import { Component, DestroyRef, ViewEncapsulation, inject, viewChild } from '@angular/core';
import { SearchBar } from '../../components/controls/search-bar';
import { SegmentBar, type SegmentOption } from '../../components/controls/segment-bar';
import { SnapSlider } from '../../components/controls/snap-slider';
import { TrackClick } from '../../components/controls/track-click';
import { DEFAULT_MAP_ZOOM, QvMap } from '../../components/map/qv-map';
import { NO_POSITION } from '../../components/nearby/nearby-search';
import { PlaceSearch } from '../../components/nearby/place-search';
import { PAGE_FRAME } from '../../components/page-frame';
import { ApiService } from '../../core/api/api-service';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { trackPageViews } from '../../core/phone/page-views';
import { Overlays } from '../../navigation/overlays';
import { whileAlive } from '../../navigation/page-lifecycle';
import { Platform } from '../../platform/platform';
import { type Coordinates, Position } from '../../platform/position';
import { MapBreweryCard } from './map-brewery-card';
import { MapList } from './map-list';
import { calculateRadius } from './map-radius';
import { MapResults, type MapSegment } from './map-results';
import { MapVenueCard } from './map-venue-card';

/** For a place that is found while the map is hidden. */
const START_RADIUS = 5;

/** The Maps tab: the venues or breweries around a place, as pins with cards or as a list. Panning and zooming load nothing. */
@Component({
  selector: 'page-map',
  imports: [PAGE_FRAME, MapBreweryCard, MapList, MapVenueCard, QvMap, SearchBar, SegmentBar, SnapSlider, TrackClick],
  providers: [MapResults],
  templateUrl: './map-page.html',
  styleUrl: './map-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class MapPage {
  private readonly qv = inject(ApiService);
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly life = inject(DestroyRef);
  private readonly overlays = inject(Overlays);
  private readonly placeSearch = inject(PlaceSearch);
  private readonly platform = inject(Platform);
  private readonly position = inject(Position);
  protected readonly results = inject(MapResults);

  private readonly map = viewChild.required(QvMap);
  private readonly slider = viewChild.required(SnapSlider);

  protected readonly segments: SegmentOption<MapSegment>[] = [
    { value: 'venues', text: 'Venues' },
    { value: 'breweries', text: 'Breweries' },
  ];
  protected readonly noPosition = NO_POSITION;
  protected view: 'map' | 'list' = 'map';
  /** The list has been opened, and stays in the page to keep its place. */
  protected hasList = false;
  protected searchTerm = '';
  protected showFilters = false;
  protected userCoords?: Coordinates;
  private isLocating = false;
  private hasEntered = false;

  constructor() {
    trackPageViews('MapPage');
    whileAlive('map:refresh', () => this.map().refreshSize());
  }

  /** The radius needs the map's size, which it has only now. Each visit tries again until there is an area, but complains only once. */
  ionViewDidEnter(): void {
    if (!this.results.area && !this.isLocating) void this.resetLocation(this.hasEntered);
    this.hasEntered = true;
  }

  protected get loading(): boolean {
    return this.results.loading || (this.isLocating && !this.results.area);
  }

  /** Shows what lies around the user. */
  protected async resetLocation(isSilent = false): Promise<void> {
    this.isLocating = true;
    this.searchTerm = '';
    const map = this.map();
    map.moveTo(map.camera.target, DEFAULT_MAP_ZOOM);
    const work = () => this.showSurroundings(isSilent);
    await ((await this.isBrowserAsking()) ? work() : this.qv.loading.during(work));
  }

  /** Loads what lies around the middle of the map. Its button also explains why there is no position. */
  protected refreshCurrentSegment(isButton = false): void {
    const { target } = this.map().camera;
    if (target.latitude && target.longitude) this.setCenter(target);
    if (this.results.area) void this.results.refresh({ withOverlay: isButton });
    else void this.resetLocation(!isButton);
  }

  protected async onSearch(text: string): Promise<void> {
    if (!text) return this.refreshCurrentSegment();
    const texts = { failure: 'Could not search for venues', noMatch: `Unable to find a match for ${text}. Please try again.` };
    await this.qv.loading.during(async () => {
      const place = await this.placeSearch.find(text, texts);
      if (place) void this.goTo(place);
    });
  }

  protected onSegmentChanged(segment: MapSegment): void {
    this.qv.trackEventView(`Map:onSegmentChange:${segment}`);
    this.results.segment = segment;
    this.results.clear();
    void this.results.refresh({ withOverlay: true });
  }

  protected switchView(): void {
    this.view = this.view === 'map' ? 'list' : 'map';
    this.hasList = true;
  }

  protected async viewFilters(): Promise<void> {
    this.showFilters = true;
    const filter = await (this.results.segment === 'venues' ? this.viewVenueFilters() : this.viewBreweryFilters());
    this.showFilters = false;
    if (filter) await this.results.refresh({ withOverlay: true });
  }

  /** The camera follows when the slider has arrived, and so stays if the pin's card is already showing. */
  protected onMarkerClick(index: number): void {
    if (!this.results.list) return;
    this.results.selected = index;
    this.slider().slideTo(index);
  }

  /** Where the slider takes touches itself, the map could not be tapped above the shorter cards. */
  protected tapBehind({ target, currentTarget, clientX, clientY }: MouseEvent): void {
    if (target !== currentTarget) return;
    const [, behind] = document.elementsFromPoint(clientX, clientY);
    behind?.dispatchEvent(new MouseEvent('click', { bubbles: true, clientX, clientY }));
  }

  protected onSlideChanged(index: number): void {
    this.results.selected = index;
    const at = this.results.pins[index]?.at;
    if (at) this.map().moveTo(at);
  }

  private async showSurroundings(isSilent: boolean): Promise<void> {
    const { area } = this.results;
    const coords = await (isSilent ? this.geolocationSvc.whenLocated(true) : this.geolocationSvc.locate(NO_POSITION, { force: true }));
    this.isLocating = false;
    if (!coords) return;
    this.userCoords = coords;
    // The user may have searched for a place meanwhile.
    if (this.results.area === area) await this.goTo(coords);
  }

  /** A browser's question for the position may stay open, and the overlay would block the whole app as long. */
  private async isBrowserAsking(): Promise<boolean> {
    return !this.platform.isDevice && (await this.position.permission().catch(() => 'prompt')) === 'prompt';
  }

  private async goTo(place: Coordinates): Promise<void> {
    if (this.life.destroyed) return;
    this.map().moveTo(place, DEFAULT_MAP_ZOOM);
    this.setCenter(place);
    this.results.clear();
    await this.results.refresh();
  }

  /** While the map is hidden it has no size, and the radius stays. */
  private setCenter({ latitude, longitude }: Coordinates): void {
    const { camera, size } = this.map();
    const radius = calculateRadius({ latitude, zoom: camera.zoom, ...size, pixelRatio: devicePixelRatio });
    this.results.area = { lat: latitude, lng: longitude, radius: radius ?? this.results.area?.radius ?? START_RADIUS };
  }

  private viewVenueFilters() {
    const { venueFilter: mapFilter, currentVenueCategories: currentCategories } = this.results;
    const selectedCategories = mapFilter.category_ids.length > 0 && mapFilter.category_ids;
    return this.overlays.modal('MapVenueFiltersPage', { mapFilter, currentCategories, selectedCategories });
  }

  private viewBreweryFilters() {
    const { breweryFilter: mapFilter, currentBreweryTypes } = this.results;
    const selectedBreweryTypes = mapFilter.brewery_type_ids.length > 0 && mapFilter.brewery_type_ids;
    return this.overlays.modal('MapBreweryFiltersPage', { mapFilter, currentBreweryTypes, selectedBreweryTypes });
  }
}
