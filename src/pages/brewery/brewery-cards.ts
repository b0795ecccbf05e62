/*
 * Gives the template a loaded brewery, the page stack for opening further pages and a fixed number
 * of rows. The class has no logic of its own: it neither requests nor changes anything.
 */
import { Component, Input, inject } from '@angular/core';
import { CardHeading } from '../../components/controls/card-heading';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { PhotoSummaryRow } from '../../components/photos/photo-summary-row';
import { FindItCard } from '../../components/places/find-it-card';
import { BeerList } from '../../components/rows/beer-list';
import { MoreArrow } from '../../components/rows/more-arrow';
import { VenueItem } from '../../components/rows/venue-item';
import { PluralizePipe } from '../../components/text/text-pipes';
import type { BreweryPageRecord } from '../../core/data/brewery-service';
import { PageStack } from '../../navigation/page-stack';

/** The cards below the brewery's head card: its beers, collaborations, places and photos. */
@Component({
  selector: 'brewery-cards',
  imports: [BeerList, CardHeading, FindItCard, MoreArrow, PhotoSummaryRow, PluralizePipe, QvCard, Tappable, VenueItem],
  templateUrl: './brewery-cards.html',
})
export class BreweryCards {
  /**
   * Required, so the parent needs a record before it can render the cards.
   */
  @Input({ required: true }) brewery!: BreweryPageRecord;

  /**
   * Protected and not private, because an Angular template cannot reach private members.
   */
  protected readonly stack = inject(PageStack);
  protected readonly rowsShown = 3;
}
