/*
 * Derives the texts of a venue's head card from its inputs. Categories and today's hours are
 * worked out when an input changes and then kept in fields, while the festival dates are worked
 * out at each read because they also depend on the user's date pattern.
 */
import { Component, EventEmitter, Input, OnChanges, Output, inject } from '@angular/core';
import { TrackClick } from '../../components/controls/track-click';
import { festivalDatesText, parseTodaysHours } from '../../components/places/opening-hours';
import { VenueAlertsButton } from '../../components/places/venue-alerts-button';
import { formattedCategories, isOnlineStore } from '../../components/places/venue-texts';
import { SubjectHead } from '../../components/subject/subject-head';
import { FestivalDates } from '../../core/records';
import { Formats } from '../../core/settings/formats';
import { PageStack } from '../../navigation/page-stack';
import { Icon } from '../../theme/icon';
import { ShownVenue } from './known-venue';

/** The head card of a verified venue: today's hours, its actions and its alerts. */
@Component({
  selector: 'venue-head',
  imports: [Icon, SubjectHead, TrackClick, VenueAlertsButton],
  templateUrl: './venue-head.html',
})
export class VenueHead implements OnChanges {
  @Input({ required: true }) venue!: ShownVenue;
  @Input() festival?: FestivalDates;
  @Output() readonly viewMenus = new EventEmitter<void>();

  protected readonly stack = inject(PageStack);
  private readonly formats = inject(Formats);

  protected formattedCategories = '';
  protected today?: ReturnType<typeof parseTodaysHours>;

  /**
   * Undefined without a festival. As a getter it picks up a changed date pattern although no input
   * has changed.
   */
  protected get festivalDates(): string | undefined {
    return this.festival && festivalDatesText(this.festival, this.formats.datePattern());
  }

  ngOnChanges(): void {
    this.formattedCategories = formattedCategories(this.venue);
    // An online store gets no hours for today, even if its record holds some.
    this.today = isOnlineStore(this.venue) ? undefined : parseTodaysHours(this.venue.hours?.items);
  }
}
