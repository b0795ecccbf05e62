/*
 * Turns one `TrendingBeer` into up to two lines of text, with all formatting left to the pipes in
 * its template.
 */
import { Component, Input } from '@angular/core';
import type { TrendingBeer } from '../../core/records';
import { DateFormatPipe } from '../text/date-pipes';
import { RoundedDistancePipe } from '../text/distance-pipe';
import { PluralizePipe } from '../text/text-pipes';

/** How many people lately had a beer near a place, and where it was last seen. */
@Component({
  selector: 'recent-visits',
  imports: [DateFormatPipe, PluralizePipe, RoundedDistancePipe],
  template: `
    <p class="s2">
      <b>{{ 'person' | pluralize: of.distinct_users : true }}</b> {{ 'have' | pluralize: of.distinct_users }} checked in recently
    </p>
    @if (of.venue?.venue_name; as venue) {
      <p class="s2">
        Last Seen {{ of.recent_created_at | dateFormat: 'mediumDate' }} at {{ venue }}
        <span class="phrase"
          >(<b>{{ of.distance | roundedDistance }}</b
          >)</span
        >
      </p>
    }
  `,
})
export class RecentVisits {
  /**
   * A missing or empty venue name drops the whole second line, so the date and distance are not
   * shown without a place. The first line is always there.
   */
  @Input({ required: true }) of!: TrendingBeer;
}
