import { Component, Input } from '@angular/core';
import { SearchBar } from '../controls/search-bar';
import type { NearbySearch } from './nearby-search';

/** The box in a page's header in which the place of a nearby search is typed. */
@Component({
  selector: 'place-searchbar',
  imports: [SearchBar],
  template: `
    <qv-searchbar
      placeholder="City, State or Zip Code"
      showCancelButton
      [isOpen]="of.searchEnabled"
      [(value)]="of.searchTerm"
      (search)="of.searchLocal()"
      (cancel)="of.cancelSearch()"
    />
  `,
})
export class PlaceSearchbar<T> {
  @Input({ required: true }) of!: NearbySearch<T>;
}
