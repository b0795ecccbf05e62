/*
 * Turns a list of rating counts into twenty columns and the tooltip texts for them. Each change of
 * the input rebuilds both arrays in the order of `scores`, and the template relies on that shared
 * index to highlight the column picked in the chart picker.
 */
import { Component, Input, OnChanges } from '@angular/core';
import { ChartPicker, ChartPoint } from './chart-picker';

const scores = Array.from({ length: 20 }, (_, index) => (index + 1) / 4);

/** How often each score was given: one column for each quarter star. */
@Component({
  selector: 'ratings-chart',
  imports: [ChartPicker],
  template: `
    <div class="plot">
      @for (height of heights; track $index) {
        <span class="column" [class.on]="picker.picked === $index" [class.some]="height" [style.height.%]="height"></span>
      }
      <chart-picker #picker label="ratings from 0.25 to 5.00" [points]="points" />
    </div>
    <div class="axis" aria-hidden="true"><span>0.25</span><span>5.00</span></div>
  `,
  styleUrl: './ratings-chart.css',
})
export class RatingsChart implements OnChanges {
  /** Scores that nobody gave may be missing. */
  @Input({ required: true }) ratings!: { rating_score: number; count: number }[];

  protected heights: number[] = [];
  protected points: ChartPoint[] = [];

  ngOnChanges(): void {
    // Scores are rounded to the nearest quarter, so 3.76 counts as 3.75; entries that land on the
    // same quarter are added up, and a quarter without entries gets 0.
    const counts = scores.map(score =>
      this.ratings.filter(({ rating_score }) => Math.round(rating_score * 4) / 4 === score).reduce((sum, { count }) => sum + count, 0),
    );
    // At least 1, so that a beer without ratings gives flat columns instead of 0 / 0.
    const highest = Math.max(1, ...counts);
    this.heights = counts.map(count => (count / highest) * 100);
    this.points = counts.map((count, index) => ({ title: String(scores[index]), lines: [`${count.toLocaleString('en-US')} Ratings`] }));
  }
}
