import { DecimalPipe } from '@angular/common';
import { Component, Input, inject } from '@angular/core';
import type { ListedBeer } from '../../core/records/models';
import { PageStack } from '../../navigation/page-stack';
import { RatingStars } from '../controls/rating-stars';
import { Tappable } from '../controls/tappable';
import { BeerItem } from './beer-item';

/** Rows of a brewery's beers, each with its number of ratings and of the user's check-ins. */
@Component({
  selector: 'brewery-beers',
  imports: [BeerItem, DecimalPipe, RatingStars, Tappable],
  styles: '.inl { flex-wrap: wrap; }',
  template: `
    @for (beer of beers; track beer) {
      <beer-item
        qvTap
        [beer]="beer"
        [showAbvIbu]="false"
        [showRating]="false"
        [hasHad]="beer.has_had"
        [beerAnalyticsSource]="beerAnalyticsSource"
        (click)="stack.push('BeerPage', { beer })"
      >
        <div class="inl">
          <rating-stars class="s" [rating]="beer.rating_score" />
          <span class="num">{{ beer.rating_score | number: '1.2-2' }}</span>
          <span class="s2">Avg</span>
          <span class="s3 tally">{{ beer.rating_count | number }} ratings</span>
        </div>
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
  @Input({ required: true }) beers: ListedBeer[] | undefined;
  @Input() beerAnalyticsSource = '';

  protected readonly stack = inject(PageStack);
}
