/*
 * Shows an event's name, picture and dates, and offers the actions on it. Interest and attendance
 * are two buttons over the single `attendee_status`, so choosing one replaces the other. Changes
 * and sharing are passed to `EventAttendance`, and the buttons are drawn from the event record
 * itself. Adding to the calendar is the one action that also remains for an event that has ended,
 * and it reports its outcome with a toast.
 */
import { Component, Input, inject } from '@angular/core';
import { TrackClick } from '../../components/controls/track-click';
import { EventAttendance } from '../../components/events/event-attendance';
import { SubjectHead } from '../../components/subject/subject-head';
import { ApiService } from '../../core/api/api-service';
import { HapticService } from '../../core/phone/haptic-service';
import { ToastService } from '../../core/phone/toast-service';
import type { Event } from '../../core/records';
import { Formats } from '../../core/settings/formats';
import { Calendar } from '../../platform/calendar';
import { Platform } from '../../platform/platform';
import { Icon } from '../../theme/icon';
import { eventDates } from './event-dates';

/** The head card of an event: when it is, and what the user can do about it. */
@Component({
  selector: 'event-head',
  imports: [Icon, SubjectHead, TrackClick],
  template: `
    <subject-head [name]="event.event_name" [picture]="event.venue.venue_icon?.sm">
      <div class="about">
        <p>{{ eventFormat() }}</p>
        <button type="button" class="link hit" (click)="addToCalendar()">+ Add to Calendar</button>
      </div>
      @if (event.event_past) {
        <p class="row lined one-line ended">This event has ended.</p>
      } @else {
        <div class="actions stacked">
          <button
            type="button"
            class="tap"
            aria-label="interested in event"
            [attr.aria-pressed]="event.attendee_status === 2"
            [qvTrack]="event.attendee_status === 2 ? 'EventDetail:Saved' : 'EventDetail:Save'"
            (click)="toggleAttending(true)"
          >
            <qv-icon class="i" [name]="event.attendee_status === 2 ? 'interested-on' : 'interested'" /> Interested
          </button>
          <button
            type="button"
            class="tap"
            aria-label="going to event"
            [attr.aria-pressed]="event.attendee_status === 1"
            qvTrack="EventDetail:Going"
            (click)="toggleAttending(false)"
          >
            <qv-icon class="i" [name]="event.attendee_status === 1 ? 'going-on' : 'going'" /> Going
          </button>
          <button type="button" class="tap" aria-label="share event" qvTrack="EventDetail:shareEvent" (click)="shareEvent()">
            <qv-icon class="i" name="share" /> Share
          </button>
        </div>
      }
    </subject-head>
  `,
})
export class EventHead {
  @Input({ required: true }) event!: Event;

  private readonly attendance = inject(EventAttendance);
  private readonly calendar = inject(Calendar);
  private readonly formats = inject(Formats);
  private readonly hap = inject(HapticService);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly toastSvc = inject(ToastService);

  /**
   * Called from the template, so a changed date pattern shows up at the next rendering.
   */
  protected eventFormat(): string {
    return eventDates(this.event, this.formats.datePattern());
  }

  /**
   * In `attendee_status`, 1 is going, 2 is interested, and 3 is sent to withdraw either. From
   * status 2, "Interested" sends 3 and "Going" sends 1; from status 1, "Interested" sends 2 at
   * once, while "Going" asks first and then sends 3.
   */
  protected async toggleAttending(isInterest: boolean): Promise<void> {
    // Held in a constant so that the change after the question applies to the event it was asked
    // about, even if the input is replaced meanwhile.
    const { event } = this;
    this.hap.haptic();
    if (isInterest) return this.attendance.change(event, event.attendee_status === 2 ? 3 : 2);
    if (event.attendee_status !== 1) return this.attendance.change(event, 1);
    // Only withdrawing from "Going" needs a confirmation; a refusal leaves the status as it was.
    const isSure = await this.qv.confirm('Are you sure?', 'You will no longer be able to see this event on your profile.');
    if (isSure) await this.attendance.change(event, 3);
  }

  protected shareEvent(): void {
    this.qv.trackEventView('EventDetail:Share');
    void this.attendance.share(this.event);
  }

  protected async addToCalendar(): Promise<void> {
    // Stops before the calendar is touched when the app does not run on a device, and tells the
    // user why.
    if (!this.platform.isDevice) return this.qv.handleError(undefined, 'This feature is not available via the web');
    const { event_name, location_name, venue, event_description, event_start_time, event_end_time } = this.event;
    try {
      // The calendar takes times as milliseconds, which `Date.parse` returns. The venue's name
      // serves as the location when the event has no `location_name`. An empty end time must
      // become `undefined`, since parsing an empty string would give `NaN`.
      const isAdded = await this.calendar.add({
        title: event_name,
        location: location_name || venue.venue_name,
        description: event_description,
        startDate: Date.parse(event_start_time),
        endDate: event_end_time ? Date.parse(event_end_time) : undefined,
      });
      // A falsy result without an error shows no message, so success is claimed only when the
      // calendar reports it.
      if (isAdded) this.toastSvc.toast('You have added this event to your calendar!');
    } catch (error) {
      // The error goes to the log, and the user gets a general message instead of its text.
      this.qv.logError(error);
      this.toastSvc.toast('We had an error adding this event to your calendar. Please try again.');
    }
  }
}
