import { Component, Input } from '@angular/core';
import type { Checkin } from '../core/records';
import { CheckinContent } from './checkin-content';
import { QvCard } from './qv-card';

/** The column of check-in cards. The page that holds it fetches, refreshes and extends the list. */
@Component({
  selector: 'checkin-feed',
  imports: [CheckinContent, QvCard],
  template: `
    @for (checkin of checkins; track checkin.checkin_id) {
      <qv-card class="checkin-card"><checkin-content [checkin]="checkin" /></qv-card>
    }
  `,
})
export class CheckinFeed {
  @Input({ required: true }) checkins!: Iterable<Checkin>;
}
