/*
 * Shows one tappable row per beer and opens the beer's page on a tap. The "had" and production
 * marks come from each beer, while the rating and ABV settings apply to all rows alike.
 */
import { Component, Input, inject } from '@angular/core';
import type { Beer } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { BeerItem, type ShownRating } from './beer-item';
import { Tappable } from '../controls/tappable';

/** Rows of beers that open their pages. */
@Component({
  selector: 'beer-list',
  imports: [BeerItem, Tappable],
  template: `
    @for (beer of beers; track beer) {
      <beer-item
        qvTap
        [beer]="beer"
        [showAbvIbu]="showAbvIbu"
        [rating]="rating"
        [hasHad]="beer.has_had"
        [inProduction]="beer.is_in_production"
        (click)="viewBeer(beer)"
      />
    }
  `,
})
export class BeerList {
  private readonly stack = inject(PageStack);

  /**
   * Rows are tracked by object, so replacing a beer with a copy builds its row anew.
   */
  @Input({ required: true }) beers!: Beer[];
  @Input() showAbvIbu = true;
  @Input() rating: ShownRating = 'everyone';

  /**
   * Hands over the whole record that the row shows, not just its `bid`.
   */
  protected viewBeer(beer: Beer): void {
    void this.stack.push('BeerPage', { beer });
  }
}
