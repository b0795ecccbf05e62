import { DestroyRef, Injectable, inject } from '@angular/core';
import { type MapPin, VenueMarkerZIndex, coordsOf, venuePin } from '../../components/map/map-pin';
import { ApiService } from '../../core/api/api-service';
import { BreweryService } from '../../core/data/brewery-service';
import { VenueService } from '../../core/data/venue-service';
import type { VenueCategory } from '../../core/lists/list-fields';
import { loader } from '../../core/lists/loader';
import type { Brewery, BreweryType, Id, MapVenue } from '../../core/records';
import { BreweryMapFilter, VenueMapFilter } from '../../core/records/models';
import { onUnitChange } from '../../core/settings/formats';

export type MapSegment = 'venues' | 'breweries';

export function mapVenuePin({ venue, local_badges }: MapVenue): MapPin {
  const pin = venuePin(venue);
  if (venue.is_verified && local_badges?.items?.length) pin.kind = 'VerifiedLocal';
  if (local_badges?.count) pin.rank = VenueMarkerZIndex.LocalBadge;
  return pin;
}

const breweryPin = (brewery: Brewery): MapPin => ({ at: coordsOf(brewery), kind: 'Brewery', label: brewery.brewery_name, rank: 1 });

/** How many of the filter's categories are named before the others are only counted. */
const NAMED = 3;

const unlessEmpty = (ids: Id[]) => (ids.length ? [...ids] : undefined);

/** The venues or breweries in the searched area, with their pins and filters. Of all loads, only the newest counts. */
@Injectable()
export class MapResults {
  private readonly qv = inject(ApiService);
  private readonly brewerySvc = inject(BreweryService);
  private readonly venueSvc = inject(VenueService);

  segment: MapSegment = 'venues';
  /** Where to search. Undefined as long as there has been neither a position nor a search. */
  area?: { lat: number; lng: number; radius: number | string };
  /** The filter modals write into these two. */
  readonly venueFilter = new VenueMapFilter();
  readonly breweryFilter = new BreweryMapFilter();
  /** Of all categories and types by now: another place need not have those that are filtered by. */
  private readonly names = { venues: new Map<Id, string>(), breweries: new Map<Id, string>() };

  mapVenues?: MapVenue[];
  mapBreweries?: Brewery[];
  /** The sections of the list view, nearest first. They stay while a load is under way. */
  verifiedVenues: MapVenue[] = [];
  nonVerifiedVenues: MapVenue[] = [];
  currentVenueCategories?: VenueCategory[];
  currentBreweryTypes?: BreweryType[];
  pins: MapPin[] = [];
  /** The index of the large pin and of its card. */
  selected = 0;

  private readonly venues = loader(
    () => this.venueSvc.map({ ...this.area!, categories: true, sub_category_id: unlessEmpty(this.venueFilter.category_ids) }),
    'Could not load the venues',
  ).onLoaded(({ mapVenues, categories }) => {
    this.mapVenues = mapVenues;
    this.currentVenueCategories = categories;
    for (const one of categories) this.names.venues.set(one.category_id, one.category_name);
    const nearestFirst = [...mapVenues].sort((a, b) => a.distance - b.distance);
    this.verifiedVenues = nearestFirst.filter(({ venue }) => venue.is_verified);
    this.nonVerifiedVenues = nearestFirst.filter(({ venue }) => !venue.is_verified);
    this.showPins(mapVenues.map(mapVenuePin));
  });

  private readonly breweries = loader(
    () => this.brewerySvc.nearby({ ...this.area!, brewery_types: true, brewery_type_id: unlessEmpty(this.breweryFilter.brewery_type_ids) }),
    'Could not load the breweries',
  ).onLoaded(({ breweries, breweryTypes }) => {
    this.mapBreweries = breweries;
    this.currentBreweryTypes = breweryTypes;
    for (const one of breweryTypes) this.names.breweries.set(one.brewery_type_id, one.brewery_type_name_plain);
    this.showPins(breweries.map(breweryPin));
  });

  /** Ends the wait for the pending load, and with it its overlay. */
  private stopWaiting?: () => void;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.stopWaiting?.());
    onUnitChange(() => this.measureAgain());
  }

  get loading(): boolean {
    return this.venues.loading || this.breweries.loading;
  }

  /** The results of the current segment, one for each pin. While they are awaited, the pins are those of an earlier load. */
  get list(): MapVenue[] | Brewery[] | undefined {
    return this.segment === 'venues' ? this.mapVenues : this.mapBreweries;
  }

  /** What the filter of the current segment lets through, in words: "Bakery, Pub". Empty without a filter. */
  get filter(): string {
    const ids = this.segment === 'venues' ? this.venueFilter.category_ids : this.breweryFilter.brewery_type_ids;
    const names = ids.map(id => this.names[this.segment].get(id));
    const others = names.length - NAMED;
    return names.slice(0, NAMED).join(', ') + (others > 0 ? ` and ${others} more` : '');
  }

  /** Then an empty list does not mean that the area is empty. */
  get hasFailed(): boolean {
    return (this.segment === 'venues' ? this.venues : this.breweries).state === 'failed';
  }

  clear(): void {
    this.mapVenues = this.mapBreweries = undefined;
  }

  /** Loads the current segment, once there is an area. Never rejects, and resolves early when a newer load takes over. */
  async refresh({ withOverlay = false } = {}): Promise<void> {
    if (!this.area) return;
    const [wanted, other] = this.segment === 'venues' ? [this.venues, this.breweries] : [this.breweries, this.venues];
    const load = () =>
      new Promise<void>(done => {
        this.stopWaiting?.();
        this.stopWaiting = done;
        other.cancel();
        void wanted.load().then(() => {
          if (this.hasFailed && !this.list?.length) this.forgetFormerPlace();
          done();
        });
      });
    await (withOverlay ? this.qv.loading.during(load) : load());
  }

  /** Only the venues' rows show distances. They go at once, since they would carry the wrong unit if the load failed. */
  private measureAgain(): void {
    this.verifiedVenues = this.nonVerifiedVenues = [];
    if (this.segment === 'venues' && this.venues.state !== 'idle') void this.refresh();
  }

  /** The pins and rows of another segment or place have no cards to go with them. */
  private forgetFormerPlace(): void {
    this.verifiedVenues = this.nonVerifiedVenues = [];
    this.showPins([]);
  }

  private showPins(pins: MapPin[]): void {
    this.pins = pins;
    this.selected = 0;
  }
}
