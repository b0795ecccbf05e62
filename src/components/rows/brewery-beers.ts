/*
 * Lists a brewery's beers as tappable rows that open the beer's page. The row's own rating is
 * switched off, and a tally of score and count goes into its content slot instead. The user's
 * check-in count follows only when it is above 0.
 */
import { Component, Input, inject } from '@angular/core';
import type { ListedBeer } from '../../core/records/models';
import { PageStack } from '../../navigation/page-stack';
import { RatingTally } from '../controls/rating-tally';
import { Tappable } from '../controls/tappable';
import { BeerItem } from './beer-item';

/** Rows of a brewery's beers, each with its number of ratings and of the user's check-ins. */
@Component({
  selector: 'brewery-beers',
  imports: [BeerItem, RatingTally, Tappable],
  template: `
    @for (beer of beers; track beer.bid) {
      <beer-item
        qvTap
        [beer]="beer"
        [showAbvIbu]="false"
        rating="none"
        [hasHad]="beer.has_had"
        [beerAnalyticsSource]="beerAnalyticsSource"
        (click)="stack.push('BeerPage', { beer })"
      >
        <rating-tally [score]="beer.rating_score" [count]="beer.rating_count" />
        @if (beer.total_user_count) {
          <p class="s2">
            Your Check-in Count: <b>{{ beer.total_user_count }}</b>
          </p>
        }
      </beer-item>
    }
  `,
})
export class BreweryBeers {
  /**
   * Must be bound, but may be undefined: the loop then shows no rows. Rows are tracked by `bid`,
   * so a fresh copy of a beer keeps its row, and a `bid` should not occur twice.
   */
  @Input({ required: true }) beers: ListedBeer[] | undefined;
  @Input() beerAnalyticsSource = '';

  /**
   * Not private, because the template pushes the page itself.
   */
  protected readonly stack = inject(PageStack);
}
