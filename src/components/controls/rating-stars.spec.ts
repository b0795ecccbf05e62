import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { RatingStars } from './rating-stars';

@Component({ imports: [RatingStars], template: '<rating-stars [rating]="rating" />' })
class Rated {
  rating = 0;
}

it('shows the nearest quarter, and says the exact rating', () => {
  const page = TestBed.createComponent(Rated);
  const stars: Element = page.nativeElement.firstChild;
  const shown = (rating: number) => {
    page.componentInstance.rating = rating;
    page.changeDetectorRef.markForCheck();
    page.detectChanges();
    return stars.className.match(/rating-\d+/)![0];
  };
  const expected = { 0: 0, 0.12: 0, 0.13: 25, 3.62: 350, 3.625: 375, 3.75: 375, 4.88: 500, 5: 500 };
  for (const [rating, quarter] of Object.entries(expected)) expect(shown(Number(rating))).toBe(`rating-${quarter}`);
  shown(3.6199999);
  expect(stars.getAttribute('aria-label')).toBe('3.62 rating');
});
