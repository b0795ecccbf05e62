/*
 * Lays out a name with a Share button and, below it, whichever of the beer count, description and
 * update time is given. It shares nothing itself: a click only emits an event, and the parent
 * decides what is shared.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { PluralizePipe } from '../../components/text/text-pipes';
import type { DateText } from '../../core/records';

/** The top of a menu's card, and of the card for all menus. */
@Component({
  selector: 'menu-head',
  imports: [DateFormatPipe, PluralizePipe],
  template: `
    <div class="cardhead">
      <h2>{{ name }}</h2>
      <button type="button" class="aside" (click)="share.emit()">Share</button>
    </div>
    <div class="cardsub">
      @if (count) {
        <p class="s2">{{ 'Beer' | pluralize: count : true }}</p>
      }
      @if (description) {
        <p class="said">{{ description }}</p>
      }
      @if (updated) {
        <p class="s3">Updated {{ updated | dateFormat }} at {{ updated | dateFormat: 'h:mm a' }}</p>
      }
    </div>
  `,
})
export class MenuHead {
  @Input({ required: true }) name!: string;
  /**
   * A count of 0 hides the line just as a missing one does.
   */
  @Input() count?: number;
  @Input() description?: string;
  /**
   * Formatted twice from this one value, as day and as time.
   */
  @Input() updated?: DateText;
  @Output() readonly share = new EventEmitter<void>();
}
