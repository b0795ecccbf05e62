/*
 * Renders one tappable line with a label, a count and an average score, and leaves it to the
 * parent to act on `open`. The count has three cases: undefined draws a placeholder, null draws
 * nothing, and a number is printed, 0 included.
 */
import { DecimalPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { RatingStars } from '../../components/controls/rating-stars';
import { TrackClick } from '../../components/controls/track-click';
import { MoreArrow } from '../../components/rows/more-arrow';
import { NumberFormatPipe } from '../../components/text/number-pipes';
import { PluralizePipe } from '../../components/text/text-pipes';

/** A count of check-ins or ratings, with the average score. Values that are still loading reserve their space. */
@Component({
  selector: 'rating-row',
  imports: [DecimalPipe, MoreArrow, NumberFormatPipe, PluralizePipe, RatingStars, TrackClick],
  template: `
    <button type="button" class="tap" [qvTrack]="track" (click)="open.emit()">
      <span class="t">
        <span class="inl name">
          {{ whose }}
          @if (opensPage) {
            <more-arrow />
          }
        </span>
        @if (count === undefined) {
          <span class="sk line-s"></span>
        } @else if (count !== null) {
          <span class="s2">{{ count | numberFormat: '0k' }} {{ counted | pluralize: count }}</span>
        }
      </span>
      <span class="inl score">
        @if (score) {
          <rating-stars class="s" [rating]="score" />
        }
        <span class="num">{{ score | number: '1.2-2' }}</span>
      </span>
    </button>
  `,
})
export class RatingRow {
  @Input({ required: true }) whose!: string;
  /** Null: the service does not say. */
  @Input({ required: true }) count: number | null | undefined;
  @Input() counted = 'rating';
  /**
   * Stars appear only for a score other than 0. The number beside them has two decimals: 3.756 is
   * shown as 3.76 and 0 as 0.00, while null and undefined print nothing.
   */
  @Input({ required: true }) score: number | null | undefined;
  /** A tap opens a page. */
  @Input() opensPage = true;
  @Input({ required: true }) track!: string;
  /**
   * Emits on each tap, even when `opensPage` is false, because that input only hides the arrow.
   */
  @Output() readonly open = new EventEmitter<void>();
}
