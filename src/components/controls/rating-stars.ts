import { Directive, Input } from '@angular/core';

/** A rating from 0 to 5 as a strip of stars, in quarter steps. */
@Directive({
  selector: 'rating-stars',
  host: { class: 'rating-stars', role: 'img', '[class]': 'ratingClass', '[attr.aria-label]': 'label' },
})
export class RatingStars {
  protected ratingClass = '';
  protected label = '';

  @Input() set rating(rating: number) {
    this.ratingClass = `rating-${Math.round(rating * 4) * 25}`;
    this.label = `${Math.round(rating * 100) / 100} rating`;
  }
}
