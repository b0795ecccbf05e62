import { Component, DoCheck, Input } from '@angular/core';
import type { Checkin } from '../../core/records';
import { CheckinContent } from './checkin-content';
import { QvCard } from '../controls/qv-card';

/**
 * The column of check-in cards. The page loads and pages the list. The first card renders at once; the others reserve their space and
 * render one per frame.
 */
@Component({
  selector: 'checkin-feed',
  imports: [CheckinContent, QvCard],
  template: `
    @for (checkin of checkins; track checkin.checkin_id) {
      <qv-card class="checkin-card">
        @if ($index < filled) {
          <checkin-content [checkin]="checkin" />
        }
      </qv-card>
    }
  `,
})
export class CheckinFeed implements DoCheck {
  @Input({ required: true }) checkins!: Iterable<Checkin> & { length: number };

  protected filled = 1;
  private isWaiting = false;

  ngDoCheck(): void {
    if (this.isWaiting || this.filled >= this.checkins.length) return;
    this.isWaiting = true;
    const fill = () => {
      this.isWaiting = false;
      this.filled++;
    };
    // Run after the frame is painted: work inside it would delay the previous card.
    requestAnimationFrame(() => setTimeout(fill));
  }
}
