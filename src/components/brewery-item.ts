import { Component, Input } from '@angular/core';
import type { Brewery } from '../core/records';

@Component({ selector: 'brewery-item', host: { class: 'row' }, template: '{{ brewery.brewery_name }}<ng-content />' })
export class BreweryItem {
  @Input({ required: true }) brewery!: Brewery;
  @Input() showBreweryType = false;
  /** Address, city and state. */
  @Input() showLocation = false;
  /** City, state and country in one line, in place of the country's own. */
  @Input() showSingleLineLocation = false;
  /** City and state. */
  @Input() showLocationSearch = false;
  @Input() showRating = false;
  /** A tap on the label opens it full size. */
  @Input() showOpenImage = false;
  @Input() showMore = false;
  /** A chevron at the end. */
  @Input() isDetailPush = false;
}
