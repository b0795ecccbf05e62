/*
 * Shows one cell for each figure the parent passes in, followed by a button with the user's own
 * count. A tap on that button goes through the page stack to a check-in list filtered to this
 * venue or brewery. With a count of 0 the button stays in place, but loses its arrow and its tap
 * style.
 */
import { Component, Input, inject } from '@angular/core';
import type { Id } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { TrackClick } from '../controls/track-click';
import { MoreArrow } from '../rows/more-arrow';
import { NumberFormatPipe } from '../text/number-pipes';

/** The card with the check-in counts of a venue or brewery. The last cell opens the user's own check-ins. */
@Component({
  selector: 'subject-stats',
  imports: [MoreArrow, NumberFormatPipe, TrackClick],
  host: { class: 'card' },
  template: `
    <div class="figures">
      @for (figure of figures; track figure.label) {
        <div class="figure">
          <span class="s2">{{ figure.label }}</span>
          <b>{{ figure.count | numberFormat: '0k' }}</b>
        </div>
      }
      <button type="button" class="figure" [class.tap]="yours" [attr.aria-disabled]="!yours" [qvTrack]="track" (click)="viewYourCheckins()">
        <span class="s2">You</span>
        <b>
          {{ yours | numberFormat: '0k' }}
          @if (yours) {
            <more-arrow />
          }
        </b>
      </button>
    </div>
  `,
})
export class SubjectStats {
  /**
   * Labels must differ from each other, as the template tracks the cells by them.
   */
  @Input({ required: true }) figures!: { label: string; count: number }[];
  @Input({ required: true }) yours!: number;
  @Input({ required: true }) filterId!: Id;
  @Input({ required: true }) filterType!: 'venue' | 'brewery';
  /** The analytics event of the last cell. */
  @Input() track?: string;

  private readonly stack = inject(PageStack);

  protected viewYourCheckins(): void {
    // The button is only marked aria-disabled at 0, so clicks still arrive; this check is what
    // ignores them.
    if (this.yours > 0) void this.stack.push('CheckinFilterPage', { filterId: this.filterId, filterType: this.filterType });
  }
}
