import { DecimalPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { RatingStars } from './rating-stars';

/** Small stars with the number beside them, followed by projected content. */
@Component({
  selector: 'rating-line',
  imports: [DecimalPipe, RatingStars],
  host: { class: 'inl' },
  template: `
    <rating-stars class="s" [rating]="rating" />
    <span class="num">{{ rating ? (rating | number: '1.2-2') : 'None' }}</span>
    <ng-content />
  `,
})
export class RatingLine {
  @Input({ required: true }) rating!: number;
}
