import { Component, Input, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { HapticService } from '../../core/phone/haptic-service';
import type { Event } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { Icon } from '../../theme/icon';
import { Tappable } from '../controls/tappable';
import { TrackClick } from '../controls/track-click';
import { EventItem } from '../rows/event-item';
import { AttendanceLine, listedAttendance, ownAttendance } from './attendance-line';
import { EventAttendance } from './event-attendance';

/** One event of a list. A tap opens its page; the buttons share it and mark the user's interest. */
@Component({
  selector: 'event-card',
  imports: [EventItem, Icon, Tappable, TrackClick],
  styleUrl: './event-card.css',
  templateUrl: './event-card.html',
})
export class EventCard {
  @Input({ required: true }) locationEvent!: Event;
  /** The user's setting by default. */
  @Input() timeFormat?: '12' | '24';
  @Input() isDetailPush = false;
  /** A line about who attends. */
  @Input() showComplicatedStructure = true;
  @Input() showButtons = true;
  /** That line is about the user and their friends. */
  @Input() enhancedFeed = false;
  /** The list holds one user's events. */
  @Input() isProfilePage = false;
  /** That user is the signed-in one. */
  @Input() isAuthedProfile = false;
  @Input() userFirstName = '';
  @Input() userProfilePicture = '';

  private readonly attendance = inject(EventAttendance);
  private readonly hap = inject(HapticService);
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);

  private get isOfOther(): boolean {
    return this.isProfilePage && !this.isAuthedProfile;
  }

  protected get line(): AttendanceLine | undefined {
    if (!this.showComplicatedStructure) return undefined;
    if (this.isOfOther)
      return listedAttendance(this.locationEvent, { first_name: this.userFirstName, user_avatar: this.userProfilePicture });
    return this.enhancedFeed || this.isAuthedProfile ? ownAttendance(this.locationEvent) : undefined;
  }

  /** The events on a profile come with its user's attendance, so the event's page has to fetch the signed-in user's. */
  protected viewEventDetail(): void {
    const event = this.locationEvent;
    void this.stack.push('EventDetailPage', this.isOfOther ? { event_id: event.event_id } : { event });
  }

  protected toggleAttending(): void {
    this.hap.haptic();
    void this.attendance.change(this.locationEvent, this.locationEvent.attendee_status === 3 ? 2 : 3);
  }

  protected shareEvent(): void {
    this.qv.trackEventView('EventCard:Share');
    this.hap.haptic();
    void this.attendance.share(this.locationEvent);
  }
}
