import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { VenueService } from '../../core/data/venue-service';
import { updateCopies } from '../../core/lists/copies';
import type { Attendance, Event, Id } from '../../core/records';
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
  private readonly changing = new Map<Id, ServerSetting<Attendance>>();

  /** Every page shows the new status at once, and on failure the one that the service holds. */
  async change(event: Event, status: Attendance): Promise<void> {
    const { event_id } = event;
    const show = (change: Partial<Event>) => {
      Object.assign(event, change);
      updateCopies('event_id', event_id, change);
    };
    let setting = this.changing.get(event_id);
    if (!setting) {
      const take = (held: Attendance, { friends_attending, total_attending }: Pick<Event, 'friends_attending' | 'total_attending'>) => {
        // The user may have changed their mind meanwhile.
        show({ attendee_status: setting!.value, friends_attending, total_attending });
        this.bus.publish(held === 3 ? 'profile:removeEvent' : 'profile:addEvent');
        return held;
      };
      setting = new ServerSetting<Attendance>(
        event.attendee_status,
        async sent => take(sent, await this.venueSvc.attendEvent(event_id, sent)),
        error => {
          show({ attendee_status: setting!.value });
          this.qv.handleError(error, 'Could not attend event');
        },
        async () => {
          const held = await this.venueSvc.viewEvent(event_id);
          return take(held.attendee_status, held);
        },
      );
      this.changing.set(event_id, setting);
    }
    show({ attendee_status: status });
    await setting.change(status);
    this.changing.delete(event_id);
  }

  async share({ event_name, venue, event_share_url }: Event): Promise<void> {
    const text = `${event_name} by ${venue.venue_name} on Quorvel - ${event_share_url}`;
    await this.shareSvc.shareText(text).catch(error => this.qv.logError(error));
  }
}
