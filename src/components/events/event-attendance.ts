import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { VenueService } from '../../core/data/venue-service';
import type { Attendance, Event } from '../../core/records';
import { ServerSetting } from '../../core/settings/server-setting';
import { ShareService } from '../../core/sharing/share-service';
import { EventBus } from '../../navigation/events';

/** What the user can do with an event from its card and from its page. */
@Injectable({ providedIn: 'root' })
export class EventAttendance {
  private readonly bus = inject(EventBus);
  private readonly qv = inject(ApiService);
  private readonly shareSvc = inject(ShareService);
  private readonly venueSvc = inject(VenueService);
  /** The status of each event that a request is changing. */
  private readonly changing = new Map<Event, ServerSetting<Attendance>>();

  /**
   * The record shows the new status at once, and on failure the one that the service holds. `field` is the one that holds the user's own
   * status.
   */
  async change(event: Event, status: Attendance, field: 'attendee_status' | 'auth_attendee_status' = 'attendee_status'): Promise<void> {
    let setting = this.changing.get(event);
    if (!setting) {
      const send = (sent: Attendance) => this.send(event, sent, field);
      setting = new ServerSetting<Attendance>(event[field], send, error => {
        event[field] = setting!.value;
        this.qv.handleError(error, 'Could not attend event');
      });
      this.changing.set(event, setting);
    }
    event[field] = status;
    await setting.change(status);
    this.changing.delete(event);
  }

  async share({ event_name, venue, event_share_url }: Event): Promise<void> {
    const text = `${event_name} by ${venue.venue_name} on Quorvel - ${event_share_url}`;
    await this.shareSvc.shareText(text).catch(error => this.qv.logError(error));
  }

  private async send(event: Event, status: Attendance, field: 'attendee_status' | 'auth_attendee_status'): Promise<void> {
    const { friends_attending, total_attending } = await this.venueSvc.attendEvent(event.event_id, status);
    Object.assign(event, { friends_attending, total_attending });
    // The user may have changed their mind meanwhile.
    const shown = event[field];
    this.bus.publish('event:attendance', { event_id: event.event_id, status: shown, friends_attending, total_attending });
    this.bus.publish(status === 3 ? 'profile:removeEvent' : 'profile:addEvent');
  }
}
