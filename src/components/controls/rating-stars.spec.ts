import { TestBed } from '@angular/core/testing';
import { RatingStars } from './rating-stars';

it('shows the nearest quarter, and says the exact rating', () => {
  const stars = TestBed.createComponent(RatingStars);
  const shown = (rating: number) => {
    stars.componentRef.setInput('rating', rating);
    stars.detectChanges();
    return stars.nativeElement.className.match(/rating-\d+/)[0];
  };
  const expected = { 0: 0, 0.12: 0, 0.13: 25, 3.62: 350, 3.625: 375, 3.75: 375, 4.88: 500, 5: 500 };
  for (const [rating, quarter] of Object.entries(expected)) expect(shown(Number(rating))).toBe(`rating-${quarter}`);
  shown(3.6199999);
  expect(stars.nativeElement.getAttribute('aria-label')).toBe('3.62 rating');
});
