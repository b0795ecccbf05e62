/*
 * Presents the loaded details of a beer and opens the pages that go deeper into them. The class
 * requests nothing itself: the record comes in through `beer`, and each handler pushes a page with
 * that record or with parts of it.
 */
import { Component, Input, inject } from '@angular/core';
import { CardHeading } from '../../components/controls/card-heading';
import { QvCard } from '../../components/controls/qv-card';
import { RatingLine } from '../../components/controls/rating-line';
import { Tappable } from '../../components/controls/tappable';
import { TrackClick } from '../../components/controls/track-click';
import { Avatar } from '../../components/people/avatar';
import { PhotoSummaryRow } from '../../components/photos/photo-summary-row';
import { FindItCard } from '../../components/places/find-it-card';
import { BreweryItem } from '../../components/rows/brewery-item';
import { MoreArrow } from '../../components/rows/more-arrow';
import { NumberFormatPipe } from '../../components/text/number-pipes';
import { ServerText } from '../../components/text/server-text';
import { LineBreakPipe } from '../../components/text/text-pipes';
import { BeerDetails } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';

/** The details below the beer's head card: check-in highlights, brewery, description, flavours and nearby venues. */
@Component({
  selector: 'beer-facts',
  imports: [
    Avatar,
    BreweryItem,
    CardHeading,
    FindItCard,
    LineBreakPipe,
    MoreArrow,
    NumberFormatPipe,
    PhotoSummaryRow,
    QvCard,
    RatingLine,
    Tappable,
    TrackClick,
    ServerText,
  ],
  templateUrl: './beer-facts.html',
})
export class BeerFacts {
  /**
   * Takes the full details and not the partial record of a list, so the parent can render this
   * component only once they have loaded.
   */
  @Input({ required: true }) beer!: BeerDetails;

  protected readonly stack = inject(PageStack);

  protected viewStyleGuide(): void {
    // The similar beers already at hand go along with the style. `similar` may be missing, and
    // `similarBeers` is then undefined.
    void this.stack.push('StyleDetailPage', { styleId: this.beer.beer_style_id, similarBeers: this.beer.similar?.items });
  }

  protected viewFindIt(): void {
    void this.stack.push('FindItPage', { beer: this.beer });
  }

  protected viewMorePhotos(): void {
    void this.stack.push('BeerPhotosPage', { beer: this.beer });
  }
}
