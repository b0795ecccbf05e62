import { DecimalPipe } from '@angular/common';
import { Component, Input, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular';
import type { Beer, Venue } from '../core/records';
import { Overlays } from '../navigation/overlays';
import { PageStack } from '../navigation/page-stack';
import { MoreButton } from './more-button';
import { AbvIbuPipe } from './number-pipes';
import { RowPicture } from './row-picture';

type ListedBeer = Beer & { count?: number; user_rating_score?: number };

/**
 * The row of one beer. A tap outside its own controls belongs to the page. Content with the slot "custom-content-subheader" stands
 * under the text, "custom-content-header" behind the "more" sign, all other content below.
 */
@Component({
  selector: 'beer-item',
  imports: [AbvIbuPipe, DecimalPipe, IonIcon, MoreButton, RowPicture],
  host: { class: 'row' },
  templateUrl: './beer-item.html',
})
export class BeerItem {
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);

  @Input({ required: true }) beer!: ListedBeer;
  @Input() showLabel = true;
  /** A tap on the label opens it full size. */
  @Input() showOpenImage = false;
  /** The user has had this beer; a number of check-ins says the same. */
  @Input() hasHad: boolean | number | undefined = false;
  /** Offers the user's check-ins of the beer even without `hasHad`. */
  @Input() enableDistinct = false;
  @Input() isNew = false;
  @Input() showBeerStyle = true;
  /** The style opens the style guide. */
  @Input() showStyleArrow = false;
  @Input() showAbvIbu = true;
  @Input() inProduction: number | undefined = 1;
  @Input() showRating = true;
  @Input() showRatingCount = false;
  @Input() searchRating = false;
  @Input() showUserRating = false;
  /** With `showUserRating`: the user's and everyone's rating, in place of everyone's alone. */
  @Input() doubleRating = false;
  @Input() showMore = true;
  /** "More" opens the quick check-in instead of the sheet. */
  @Input() showQuickCheckin = false;
  @Input() enableFindIt = true;
  @Input() isRecommended = false;
  /** "Check-in" starts at this venue, from its menu. */
  @Input() hasVenue?: Venue;
  /** What the row's analytics events start with; without it there are none. */
  @Input() beerAnalyticsSource = '';
}
