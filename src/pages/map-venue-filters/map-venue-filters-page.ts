/*
 * Offers the venue categories as entries of `MapFilter` and answers the opener with the updated
 * filter; a cancelled modal closes without a result.
 */
import { Component, Input, OnInit } from '@angular/core';
import { MapFilter, type MapFilterEntry } from '../../components/map/map-filter';
import type { VenueCategory } from '../../core/lists/list-fields';
import { trackPageViews } from '../../core/phone/page-views';
import type { Id } from '../../core/records';
import type { VenueMapFilter } from '../../core/records/models';
import { injectCloseModal } from '../../navigation/close-modal';

/** Picks the categories of the venues on the map. */
@Component({
  selector: 'page-map-venue-filters',
  imports: [MapFilter],
  template:
    '<map-filter [entries]="categories" [selected]="params.selectedCategories" (applied)="apply($event)" (cancelled)="closeModal()" />',
})
export class MapVenueFiltersPage implements OnInit {
  /**
   * `selectedCategories` comes from the map page as false, not as an empty array, if no category
   * is chosen.
   */
  @Input() params!: { mapFilter: VenueMapFilter; currentCategories?: VenueCategory[]; selectedCategories?: Id[] | false };
  readonly closeModal = injectCloseModal<VenueMapFilter>();

  protected categories: MapFilterEntry[] = [];

  constructor() {
    trackPageViews('MapVenueFiltersPage');
  }

  /**
   * Builds the entries once, from the inputs as they are when the modal opens; a later change of
   * `params` would not show.
   */
  ngOnInit(): void {
    const { currentCategories = [] } = this.params;
    this.categories = currentCategories.map(one => ({ id: one.category_id, name: one.category_name, count: one.total_count }));
  }

  /**
   * The ids replace the earlier selection as a whole, and the same object goes back, which the map
   * page takes as the sign to load again.
   */
  protected apply(ids: Id[]): void {
    this.params.mapFilter.category_ids = ids;
    void this.closeModal(this.params.mapFilter);
  }
}
