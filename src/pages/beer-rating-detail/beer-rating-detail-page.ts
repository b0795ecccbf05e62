/*
 * Loads the extended ratings of one beer, given only its id, and leaves their display to the
 * template. A link to the help on ratings opens through `ApiService`. The page changes nothing on
 * the server or in local settings itself.
 */
import { DecimalPipe } from '@angular/common';
import { Component, Input, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { RatingStars } from '../../components/controls/rating-stars';
import { PAGE_FRAME } from '../../components/page-frame';
import { MoreArrow } from '../../components/rows/more-arrow';
import { NumberFormatPipe } from '../../components/text/number-pipes';
import { PluralizePipe } from '../../components/text/text-pipes';
import { ApiService } from '../../core/api/api-service';
import { buildSettings } from '../../core/build-settings';
import { BeerService } from '../../core/data/beer-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { Id } from '../../core/records';

/** How a beer is rated: overall, weighted, and by serving style. */
@Component({
  selector: 'page-beer-rating-detail',
  imports: [PAGE_FRAME, DecimalPipe, MoreArrow, NumberFormatPipe, PluralizePipe, QvCard, RatingStars],
  templateUrl: './beer-rating-detail-page.html',
  styleUrl: './beer-rating-detail-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class BeerRatingDetailPage implements OnInit {
  /**
   * Only the id is needed; the page fetches the ratings itself and does not rely on a beer record
   * from its opener.
   */
  @Input() params!: { bid: Id };

  private readonly beerSvc = inject(BeerService);
  private readonly qv = inject(ApiService);

  /**
   * The id is read when a load runs, not when the field is created, since `params` is not set by
   * then. That is why the first load waits for `ngOnInit`.
   */
  protected readonly data = loader(() => this.beerSvc.ratings(this.params.bid), 'Could not load the extended ratings for this beer');

  constructor() {
    trackPageViews('BeerRatingDetal');
  }

  ngOnInit(): void {
    void this.data.load();
  }

  protected viewRatingFAQ(): void {
    void this.qv.visitURL(`${buildSettings.shortLinks}/ratingshelptoprated`);
  }
}
