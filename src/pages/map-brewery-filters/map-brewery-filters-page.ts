/*
 * Reshapes the brewery types into the entries of `MapFilter` and closes the modal with the changed
 * filter, or with nothing on cancel.
 */
import { Component, Input, OnInit } from '@angular/core';
import { MapFilter, type MapFilterEntry } from '../../components/map/map-filter';
import { trackPageViews } from '../../core/phone/page-views';
import type { BreweryType, Id } from '../../core/records';
import type { BreweryMapFilter } from '../../core/records/models';
import { injectCloseModal } from '../../navigation/close-modal';

/** Picks the types of the breweries on the map. */
@Component({
  selector: 'page-map-brewery-filters',
  imports: [MapFilter],
  template:
    '<map-filter [entries]="breweryTypes" [selected]="params.selectedBreweryTypes" (applied)="apply($event)" (cancelled)="closeModal()" />',
})
export class MapBreweryFiltersPage implements OnInit {
  /**
   * The map page passes `selectedBreweryTypes` as false when the filter names no types: [3, 7]
   * stays [3, 7], but [] becomes false.
   */
  @Input() params!: { mapFilter: BreweryMapFilter; currentBreweryTypes?: BreweryType[]; selectedBreweryTypes?: Id[] | false };
  readonly closeModal = injectCloseModal<BreweryMapFilter>();

  protected breweryTypes: MapFilterEntry[] = [];

  constructor() {
    trackPageViews('MapBreweryFiltersPage');
  }

  ngOnInit(): void {
    // Missing types give an empty list of entries; the default covers undefined, not null.
    const { currentBreweryTypes = [] } = this.params;
    this.breweryTypes = currentBreweryTypes.map(one => ({
      id: one.brewery_type_id,
      name: one.brewery_type_name_plain,
      count: one.total_count,
    }));
  }

  protected apply(ids: Id[]): void {
    // Writes into the filter object it was given, and does so only on apply, so cancelling leaves
    // the selection as it was.
    this.params.mapFilter.brewery_type_ids = ids;
    void this.closeModal(this.params.mapFilter);
  }
}
