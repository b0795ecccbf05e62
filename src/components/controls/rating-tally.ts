import { DecimalPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { PluralizePipe } from '../text/text-pipes';
import { RatingStars } from './rating-stars';

/** Everyone's mean rating and, at the far end of the line, how many have rated: a number grouped as the device's locale does it. */
@Component({
  selector: 'rating-tally',
  imports: [DecimalPipe, PluralizePipe, RatingStars],
  host: { class: 'inl' },
  styles: ':host { flex-wrap: wrap; }',
  template: `
    <rating-stars class="s" [rating]="score ?? 0" />
    <span class="num">{{ score ?? 0 | number: '1.2-2' }}</span>
    <span class="s2">Avg</span>
    <span class="s3 tally">{{ count?.toLocaleString() ?? 0 }} {{ 'rating' | pluralize: count ?? 0 }}</span>
  `,
})
export class RatingTally {
  @Input({ required: true }) score: number | undefined;
  @Input({ required: true }) count: number | undefined;
}
