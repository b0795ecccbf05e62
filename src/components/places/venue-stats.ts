/*
 * Passes a venue's check-in counts to the shared stats block as three labelled figures, along with
 * the user's own count. Nothing is computed here.
 */
import { Component, Input } from '@angular/core';
import type { Id, VenueDetails } from '../../core/records';
import { SubjectStats } from '../subject/subject-stats';

/** The check-in counts of a venue. */
@Component({
  selector: 'venue-stats',
  imports: [SubjectStats],
  template: `
    <subject-stats
      [figures]="[
        { label: 'Total', count: stats.total_count },
        { label: 'Unique', count: stats.total_user_count },
        { label: 'Monthly', count: stats.monthly_count },
      ]"
      [yours]="stats.user_count"
      [filterId]="venueId"
      filterType="venue"
      [track]="track"
    />
  `,
})
export class VenueStats {
  /**
   * Goes on as the filter id, paired with the filter type "venue".
   */
  @Input({ required: true }) venueId!: Id;
  /**
   * The template reads its fields without a guard, so render this only once the details are there.
   */
  @Input({ required: true }) stats!: VenueDetails['stats'];
  @Input({ required: true }) track!: string;
}
