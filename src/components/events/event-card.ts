import { Component, Input, inject } from '@angular/core';
import type { Event } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { Tappable } from '../controls/tappable';
import { TrackClick } from '../controls/track-click';
import { EventItem } from '../rows/event-item';

/** One event of a list. A tap opens its page. */
@Component({
  selector: 'event-card',
  imports: [EventItem, Tappable, TrackClick],
  template: `
    <event-item qvTap qvTrack="Events:ViewEventDetail" [event]="locationEvent" [isDetailPush]="isDetailPush" (click)="viewEventDetail()" />
  `,
  styles: `
    :host {
      display: block;
    }
    :host(:not(:first-of-type)) {
      background: linear-gradient(var(--qv-line) 0 0) var(--qv-space-16) 0 / 100% 1px no-repeat;
    }
  `,
})
export class EventCard {
  @Input({ required: true }) locationEvent!: Event;
  @Input() isDetailPush = false;
  /** The list holds one user's events. */
  @Input() isProfilePage = false;
  /** That user is the signed-in one. */
  @Input() isAuthedProfile = false;

  private readonly stack = inject(PageStack);

  /** A record from another user's list holds that user's attendance, so the event's page has to fetch its own. */
  protected viewEventDetail(): void {
    const event = this.locationEvent;
    void this.stack.push('EventDetailPage', this.isProfilePage && !this.isAuthedProfile ? { event_id: event.event_id } : { event });
  }
}
