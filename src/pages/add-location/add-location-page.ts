import { AsyncPipe } from '@angular/common';
import { Component, Input, OnInit, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { DistancePipe } from '../../components/text/distance-pipe';
import { EmptyItem } from '../../components/state/empty-item';
import { LoadFailure } from '../../components/state/load-failure';
import { Refresher } from '../../components/state/refresher';
import { SearchBar } from '../../components/controls/search-bar';
import { Skeleton } from '../../components/state/skeleton';
import { Tappable } from '../../components/controls/tappable';
import { TranslatePipe } from '../../components/text/text-pipes';
import { VenueItem } from '../../components/rows/venue-item';
import { ApiService } from '../../core/api/api-service';
import { buildSettings } from '../../core/build-settings';
import { CacheService } from '../../core/settings/cache-service';
import { GeoPosition } from '../../core/phone/geolocation-service';
import { ListLoader } from '../../core/lists/paged-list';
import { Venue } from '../../core/records';
import { NearbyVenues, VenueService } from '../../core/data/venue-service';
import { BackButton } from '../../navigation/back-buttons';
import { PageStack } from '../../navigation/page-stack';
import { Icon } from '../../theme/icon';
import { LocationAccess } from './location-access';

/** Venues and what they are the answer to. */
interface Answer extends NearbyVenues {
  /** Missing when nobody searched. `place` is where, in words. */
  search?: { text: string; place: string; isElsewhere?: boolean };
}

const HERE = 'Current Location';

/** Places around a position, one to choose: where the beer is drunk, or where it was bought. */
@Component({
  selector: 'page-add-location',
  imports: [
    AsyncPipe,
    BackButton,
    CenteredSpinner,
    DistancePipe,
    EmptyItem,
    Icon,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    LoadFailure,
    Refresher,
    SearchBar,
    Skeleton,
    Tappable,
    TranslatePipe,
    VenueItem,
  ],
  providers: [LocationAccess],
  templateUrl: './add-location-page.html',
})
export class AddLocationPage implements OnInit {
  @Input() params!: {
    /** Without it the page finds out where the phone is. */
    coordinates?: GeoPosition['coords'];
    /** `coordinates` were guessed from the network address. */
    ipLocation?: boolean;
    /** The place where the beer was bought. */
    isPurchased?: boolean;
    /** What the opener knows already. Both are needed to save the request. */
    cachedVenues?: Venue[];
    cachedRecentVenues?: Venue[];
    onVenueSelected: (venue: Venue) => void;
  };

  private readonly access = inject(LocationAccess);
  private readonly cacheSvc = inject(CacheService);
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);
  private readonly venueSvc = inject(VenueService);

  protected coords?: GeoPosition['coords'];
  protected isEstimate = false;
  protected searchTerm = '';
  protected location = HERE;
  protected readonly here = HERE;
  protected readonly found = new ListLoader<Answer>();

  ngOnInit(): void {
    this.coords = this.params.coordinates;
    this.isEstimate = !!this.params.ipLocation;
    if (this.coords) void this.load();
    else void this.getLocation('We were unable to obtain your location. Please try again.');
  }

  ionViewDidEnter(): void {
    this.qv.trackPage(this.params.isPurchased ? 'AddLocationReatilPage' : 'AddLocationPage');
  }

  protected get isEstimateShown(): boolean {
    const { search, venues } = this.found.list!;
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
    if (this.location === HERE) this.location = '';
  }

  protected cancelSearch(): void {
    this.searchTerm = '';
    this.location = HERE;
    void this.load();
  }

  protected async search(): Promise<void> {
    this.qv.trackEventView('AddLocationPage:searchVenues');
    void this.qv.loading.on();
    await (this.params.isPurchased ? this.searchRetail() : this.searchNearby());
    await this.qv.loading.off();
  }

  /** Turns the phone's location on, for somebody whose position was a guess. */
  protected async viewSettings(): Promise<void> {
    if (await this.access.allow()) await this.getLocation('We could not get your location. Please try again.');
  }

  protected readonly getLocations = async (): Promise<void> => {
    if (!this.coords) return;
    const { latitude, longitude } = this.coords;
    const { isPurchased } = this.params;
    await this.show('Could not get nearby venues', () =>
      isPurchased ? this.venueSvc.nearbyRetail(latitude, longitude, false, 12) : this.venueSvc.nearby(latitude, longitude, 12),
    );
  };

  private async load(): Promise<void> {
    const { isPurchased, cachedVenues: venues, cachedRecentVenues: recentVenues } = this.params;
    if (!isPurchased && venues && recentVenues) await this.found.load(async () => ({ venues, recentVenues }));
    else await this.getLocations();
  }

  private async getLocation(failure: string): Promise<void> {
    const coords = await this.access.position(failure);
    if (!coords) return;
    this.coords = coords;
    this.isEstimate = false;
    await this.getLocations();
  }

  private async searchRetail(): Promise<void> {
    const { latitude, longitude } = this.coords!;
    const text = this.searchTerm;
    const place = this.location.trim();
    const isHere = place.toLowerCase() === HERE.toLowerCase();
    await this.show(
      'Could not get nearby venues',
      async () => {
        const found = await this.venueSvc.nearbyRetailSearch(text, latitude, longitude, place);
        return found && { ...found, recentVenues: undefined };
      },
      { text, place: isHere ? 'you' : place, isElsewhere: !!place && !isHere },
    );
  }

  private async searchNearby(): Promise<void> {
    const { latitude, longitude } = this.coords!;
    const text = this.searchTerm;
    await this.show(
      'Could not search nearby venues',
      async () => {
        // The composer is to ask for its venues again, too.
        await this.cacheSvc.remove(this.cacheSvc.NEARBY_VENUES_KEY);
        return this.venueSvc.nearbySearch(text, latitude, longitude);
      },
      { text, place: '' },
    );
  }

  private async show(failure: string, ask: () => Promise<NearbyVenues | undefined>, search?: Answer['search']): Promise<void> {
    try {
      await this.found.load(async () => {
        const venues = await ask();
        if (!venues) throw new Error(failure);
        return { ...venues, search };
      });
    } catch (error) {
      this.qv.handleError(error, failure);
    }
  }
}
