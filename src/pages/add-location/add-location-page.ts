/*
 * Offers venues around a position and passes the chosen one to the calling page. The nearby list
 * and both kinds of search go through one loader, so whichever is loaded becomes the list on
 * screen, together with a note of the search behind it. The requests depend on `coords`, which
 * comes from the caller or is read from the phone by the first nearby load. For a place of
 * purchase the retail requests are used, and the search can also name another place.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { SearchBar } from '../../components/controls/search-bar';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { VenueItem } from '../../components/rows/venue-item';
import { EmptyItem } from '../../components/state/empty-item';
import { LoadFailure } from '../../components/state/load-failure';
import { DistancePipe } from '../../components/text/distance-pipe';
import { TranslatePipe } from '../../components/text/translate-pipe';
import { ApiService } from '../../core/api/api-service';
import { buildSettings } from '../../core/build-settings';
import { NearbyVenues, VenueService } from '../../core/data/venue-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import { Venue } from '../../core/records';
import { CacheService } from '../../core/settings/cache-service';
import { PageStack } from '../../navigation/page-stack';
import type { Coordinates } from '../../platform/position';
import { LocationAccess } from './location-access';

/** Venues, with the search that found them. */
interface VenueResults extends NearbyVenues {
  /** Missing for the plain nearby list. `place` describes where the search was made. */
  search?: { text: string; place: string; isElsewhere?: boolean };
}

/**
 * Both the text in the location field and the mark that no other place was entered, so the
 * comparisons below depend on it.
 */
const HERE = 'Current Location';
const NEARBY_FAILURE = 'Could not get nearby venues';

/** Picks a venue near a position: where the beer is drunk, or where it was bought. */
@Component({
  selector: 'page-add-location',
  imports: [PAGE_FRAME, DistancePipe, EmptyItem, LoadFailure, SearchBar, Tappable, TranslatePipe, VenueItem],
  providers: [LocationAccess],
  templateUrl: './add-location-page.html',
})
export class AddLocationPage implements OnInit {
  @Input() params!: {
    /** Without it the page finds out where the phone is. */
    coordinates?: Coordinates;
    /** `coordinates` were estimated from the IP address. */
    ipLocation?: boolean;
    /** The place where the beer was bought. */
    isPurchased?: boolean;
    /** Venues that the calling page has already loaded. With both lists no request is needed. */
    cachedVenues?: Venue[];
    cachedRecentVenues?: Venue[];
    onVenueSelected: (venue: Venue) => void;
  };

  private readonly access = inject(LocationAccess);
  private readonly cacheSvc = inject(CacheService);
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);
  private readonly venueSvc = inject(VenueService);

  protected coords?: Coordinates;
  /**
   * Stays true until the user turns location on and a position has been read.
   */
  protected isEstimate = false;
  protected searchTerm = '';
  protected location = HERE;
  protected readonly here = HERE;
  /**
   * Loads the nearby list unless `load` is given another request, as `search` does.
   */
  protected readonly found = loader(() => this.findNearby(), NEARBY_FAILURE);

  constructor() {
    // Passed as a function because inputs are not set yet while the constructor runs.
    trackPageViews(() => (this.params.isPurchased ? 'AddLocationReatilPage' : 'AddLocationPage'));
  }

  ngOnInit(): void {
    // Must come before the load, which would otherwise ask the phone for a position that the
    // caller already gave.
    this.coords = this.params.coordinates;
    this.isEstimate = !!this.params.ipLocation;
    void this.load();
  }

  protected get isEstimateShown(): boolean {
    // May be read only once the loader has a value.
    const { search, venues } = this.found.value!;
    // For a search at a named place the phone's position does not matter, so the hint about an
    // estimate is left out.
    return this.isEstimate && !!venues.length && !search?.isElsewhere;
  }

  protected selectVenue(venue: Venue): void {
    this.params.onVenueSelected(venue);
    void this.stack.pop();
  }

  protected viewFoursquare(): void {
    void this.qv.visitURL(buildSettings.foursquareSite);
  }

  protected removeText(): void {
    // Clears only the preset text. A place that the user typed is kept.
    if (this.location === HERE) this.location = '';
  }

  protected cancelSearch(): void {
    this.searchTerm = '';
    this.location = HERE;
    // Brings back the plain nearby list, without a request if the caller's cached lists can be
    // used.
    void this.load();
  }

  protected async search(): Promise<void> {
    this.qv.trackEventView('AddLocationPage:searchVenues');
    const [request, failure] = this.params.isPurchased
      ? [() => this.searchRetail(), NEARBY_FAILURE]
      : [() => this.searchNearby(), 'Could not search nearby venues'];
    await this.qv.attempt(() => this.found.load(request, failure));
  }

  /** Turns location on, for a user whose position was only estimated. */
  protected async viewSettings(): Promise<void> {
    // Giving up at this step or the next leaves the estimated position and its venues in place.
    if (!(await this.access.allow())) return;
    const coords = await this.access.position('We could not get your location. Please try again.');
    if (!coords) return;
    this.coords = coords;
    this.isEstimate = false;
    // Loads directly instead of through `this.load()`, which could show the caller's cached lists
    // again although they do not belong to the new position.
    await this.found.load();
  }

  private async findNearby(): Promise<VenueResults | undefined> {
    // Asks for a position only while none is known. After a failure `coords` is still unset, so
    // the next load asks again.
    this.coords ??= await this.access.position('We were unable to obtain your location. Please try again.');
    if (!this.coords) return undefined;
    const { latitude, longitude } = this.coords;
    return toResults(
      await (this.params.isPurchased
        ? this.venueSvc.nearbyRetail(latitude, longitude, false, 12)
        : this.venueSvc.nearby(latitude, longitude, 12)),
    );
  }

  private async load(): Promise<void> {
    const { isPurchased, cachedVenues: venues, cachedRecentVenues: recentVenues } = this.params;
    // Empty lists count as loaded, too; only a missing one leads to a request. For a place of
    // purchase the cached lists are passed over.
    if (this.coords && !isPurchased && venues && recentVenues) this.found.set({ venues, recentVenues });
    else await this.found.load();
  }

  private async searchRetail(): Promise<VenueResults> {
    const { latitude, longitude } = this.coords!;
    // Text and place are read before the request, so the results describe the search that was made
    // even if the user types on meanwhile.
    const text = this.searchTerm;
    const place = this.location.trim();
    // “ current location ” counts as here and is described as “you”. “Berlin” is elsewhere. An
    // empty field is neither, so it does not hide the hint about an estimate.
    const isHere = place.toLowerCase() === HERE.toLowerCase();
    const found = await this.venueSvc.nearbyRetailSearch(text, latitude, longitude, place);
    // The check of `found` matters: spreading a missing response would give an object, and
    // `toResults` could not tell that there were no venues.
    return toResults(found && { ...found, recentVenues: undefined }, {
      text,
      place: isHere ? 'you' : place,
      isElsewhere: !!place && !isHere,
    });
  }

  private async searchNearby(): Promise<VenueResults> {
    const { latitude, longitude } = this.coords!;
    const text = this.searchTerm;
    // The check-in form has to request its venues again, too.
    await this.cacheSvc.remove(this.cacheSvc.NEARBY_VENUES_KEY);
    return toResults(await this.venueSvc.nearbySearch(text, latitude, longitude), { text, place: '' });
  }
}

/**
 * Turns a missing response into a failure of the loader. An empty list of venues is a valid result
 * and passes.
 */
function toResults(venues: NearbyVenues | undefined, search?: VenueResults['search']): VenueResults {
  if (!venues) throw new Error('The response has no venues.');
  return { ...venues, search };
}
