import { Component, Input } from '@angular/core';
import { BeerItem } from '../rows/beer-item';
import { MoreButton } from '../rows/more-button';
import { RowPicture } from '../rows/row-picture';

/**
 * The row of the beer on a check-in card, which handles the taps on it, its name included. It renders quicker than `<beer-item>`, whose
 * options a card does not need.
 */
@Component({
  selector: 'checkin-beer',
  imports: [MoreButton, RowPicture],
  host: { class: 'row' },
  template: `
    <row-picture [src]="beer.beer_label" [alt]="beer.beer_name + ' label'">
      @if (hasHad) {
        <img class="had" src="assets/icons/had-it.png" alt="previously checked-in" />
      }
    </row-picture>
    <div class="t">
      <button type="button" class="name">{{ beer.beer_name }}</button>
      <span class="s2">{{ beer.brewery?.brewery_name }}</span>
      <span class="s2">{{ beer.beer_style }}</span>
    </div>
    <more-button [describedBy]="cardId" (open)="beerActions()" />
  `,
})
export class CheckinBeer extends BeerItem {
  @Input() cardId?: string;
}
