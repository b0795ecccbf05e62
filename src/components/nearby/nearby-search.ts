import { DestroyRef, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { keepUpToDate } from '../../core/lists/copies';
import { type Loader, loader } from '../../core/lists/loader';
import { GeolocationService } from '../../core/phone/geolocation-service';
import type { Unit } from '../../core/records';
import { Formats, onUnitChange } from '../../core/settings/formats';
import type { Coordinates } from '../../platform/position';
import { PlaceSearch } from './place-search';
import { type RadiusSetup, SearchRadius } from './search-radius';

export const NO_POSITION = 'We were unable to obtain your location. Please try again.';

export interface SearchArea {
  lat: number;
  lng: number;
  radius: number;
  unit: Unit;
}

export interface NearbySearchSetup<T> {
  radius: RadiusSetup;
  request: (area: SearchArea) => Promise<T>;
  /** Told to the user when the request fails. */
  failure?: string | (() => string);
  /** Told to the user when the lookup of a typed place fails. */
  placeFailure?: string;
  /** Told to the user when the phone gives no reason for having no position. */
  positionFailure?: string;
  /** Told to the user when location is switched off in the app, in place of the warning that leads to the settings. */
  whenDisabled?: string;
  /**
   * A load at the user's position ends the search for a typed place, and a refresh looks the typed text up again. Otherwise only
   * cancelling ends it, and a refresh stays at the same coordinates.
   */
  loadEndsSearch?: boolean;
}

/**
 * Results within a radius of the user's position or of a typed place. The newest action wins. Create it in a field initializer,
 * and show it with `<place-searchbar>` in the header and `<nearby-results>` in the content.
 */
export class NearbySearch<T> {
  readonly radius: SearchRadius;
  /** Its own `load` repeats the last one: around the typed place, or at the user's position. */
  readonly results: Loader<T>;
  searchTerm = '';
  /** The typed text around whose place the results are, until the search is cancelled. */
  foundTerm = '';
  /** The centre of the search: the user's position or the typed place. */
  selectedCoords?: Coordinates;
  userCoords?: Coordinates;
  /** A load at the user's position is running. */
  loading = false;
  refreshing = false;
  /** How often the results of another search have replaced those on screen. A refresh does not count. */
  searchCount = 0;

  private readonly formats = inject(Formats);
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly places = inject(PlaceSearch);
  private readonly qv = inject(ApiService);
  /** The last results at the user's position, which come back when a search is cancelled. */
  private cached?: T;
  /** A search overtook the last load at the user's position, so `cached` lacks its results. */
  private isCacheBehind = false;
  /** The place of the newest load, unless that was at the user's position. It becomes the centre with its results. */
  private wanted?: { coords: Coordinates; term: string };
  private newestLoad = 0;
  private newestLookup = 0;

  constructor(private readonly setup: NearbySearchSetup<T>) {
    const { failure } = setup;
    this.radius = new SearchRadius(setup.radius);
    this.results = loader(
      () => (this.wanted ? this.requestAt(this.wanted.coords, this.wanted.term) : this.requestAtUser()),
      error => this.qv.handleError(error, typeof failure === 'function' ? failure() : failure),
    );
    onUnitChange(() => this.measureAgain());
    inject(DestroyRef).onDestroy(keepUpToDate(() => this.cached));
  }

  /** The results are those around a typed place. */
  get searchEnabled(): boolean {
    return !!this.foundTerm;
  }

  /** The results around the wanted place could not be loaded, so those on screen are of another. */
  get showsEarlierResults(): boolean {
    return this.results.state === 'failed' && !!this.wanted && this.wanted.coords !== this.selectedCoords;
  }

  /** Loads the results at the user's position. Without one, the old results stay. */
  readonly load = (): Promise<boolean> => this.results.load(() => this.requestAtUser());

  /** Shows results that another page has loaded at the user's position. */
  preload(results: T): void {
    this.results.set((this.cached = results));
  }

  /** For pull-to-refresh: repeats the place search if one is in force, else runs `load`. */
  readonly refresh = async (load: () => Promise<unknown> = this.load): Promise<void> => {
    this.refreshing = true;
    // A new radius may have brought the results back to the user, while the typed place still stands in the box.
    const isAtPlace = this.selectedCoords !== this.userCoords;
    if (!this.searchEnabled) await load();
    else await (isAtPlace && !this.setup.loadEndsSearch ? this.results.reload() : this.searchLocal());
    this.refreshing = false;
  };

  /** Loads the results around the typed place, or at the user's position when nothing is typed. */
  async searchLocal(): Promise<unknown> {
    const text = this.searchTerm.trim();
    if (!text) return this.load();
    const lookup = ++this.newestLookup;
    return this.qv.loading.during(async () => {
      const place = await this.places.find(text, { failure: this.setup.placeFailure });
      if (place && lookup === this.newestLookup) await this.loadAt(place, text);
    });
  }

  /** Forgets the typed place and shows the results at the user's position again. */
  cancelSearch(): void {
    this.newestLookup++;
    this.foundTerm = '';
    if (!this.wanted && this.selectedCoords === this.userCoords) return;
    this.newestLoad++;
    this.wanted = undefined;
    this.selectedCoords = this.userCoords;
    this.searchCount++;
    this.results.set(this.cached);
    if (this.isCacheBehind || this.loading) void this.load();
  }

  /** Opens the radius sheet, then loads again around the same centre. `onChosen` runs before that load. */
  async changeDistance(onChosen?: (radius: number) => void): Promise<void> {
    if (!(await this.radius.choose())) return;
    this.forgetCached();
    onChosen?.(this.radius.value);
    await this.qv.loading.during(() => (this.selectedCoords ? this.loadAt(this.selectedCoords) : this.load()));
  }

  private measureAgain(): void {
    const centre = this.selectedCoords;
    if (!centre && !this.cached) return;
    this.results.reset();
    this.forgetCached();
    void (!centre || centre === this.userCoords ? this.load() : this.loadAt(centre));
  }

  private forgetCached(): void {
    this.isCacheBehind ||= this.cached !== undefined;
    this.cached = undefined;
  }

  private loadAt(coords: Coordinates, term = this.foundTerm): Promise<boolean> {
    return this.results.load(() => this.requestAt(coords, term));
  }

  private async requestAt(coords: Coordinates, term: string): Promise<T> {
    const load = ++this.newestLoad;
    this.isCacheBehind ||= this.loading;
    this.loading = false;
    this.wanted = coords === this.userCoords ? undefined : { coords, term };
    const value = await this.request(coords);
    if (load === this.newestLoad) {
      this.selectedCoords = coords;
      this.foundTerm = term;
    }
    return value;
  }

  private async requestAtUser(): Promise<T | undefined> {
    const load = ++this.newestLoad;
    const isNewest = () => load === this.newestLoad;
    this.wanted = undefined;
    this.loading = true;
    try {
      // Read first: without a position, the sheet and the notice still name the stored radius.
      await this.radius.read();
      const coords = await this.geolocationSvc.locate(this.setup.positionFailure ?? NO_POSITION, { whenDisabled: this.setup.whenDisabled });
      if (!coords || !isNewest()) return this.results.value;
      this.selectedCoords = this.userCoords = coords;
      if (this.setup.loadEndsSearch && this.foundTerm) {
        this.foundTerm = '';
        // The box must not go on naming a place that the results no longer belong to.
        this.searchTerm = '';
      }
      return await this.request(coords);
    } finally {
      if (isNewest()) this.loading = false;
    }
  }

  private async request(coords: Coordinates): Promise<T> {
    const load = this.newestLoad;
    const isRefresh = this.refreshing;
    const { latitude: lat, longitude: lng } = coords;
    const value = await this.setup.request({ lat, lng, radius: await this.radius.read(), unit: this.formats.unit() });
    if (load !== this.newestLoad) return value;
    if (!isRefresh && this.results.value) this.searchCount++;
    if (coords === this.userCoords) {
      this.cached = value;
      this.isCacheBehind = false;
    }
    return value;
  }
}
