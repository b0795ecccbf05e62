/*
 * Shows the avatar, the name and the venue of a check-in and opens the matching page on a tap. One
 * click handler on the host covers the whole header, so the name button needs none of its own: its
 * click bubbles up to viewProfile. The venue button has a separate handler, which has to stop the
 * event on its way there.
 */
import { Component, Input, inject } from '@angular/core';
import { present } from '../../core/data/checkin-data';
import type { Checkin, Venue } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { Avatar } from '../people/avatar';
import { MoreArrow } from '../rows/more-arrow';

/** Who checked in, and where: the head of a check-in card. */
@Component({
  selector: 'checkin-author',
  imports: [Avatar, MoreArrow],
  host: { class: 'who tap', role: 'presentation', '(click)': 'viewProfile($event)' },
  template: `
    @let user = checkin.user;
    @let venue = present(checkin.venue);
    <qv-avatar [user]="user" />
    <div class="t">
      <button type="button" class="name">
        {{ user.first_name }} {{ user.last_name }}
        @if (user.is_moderator) {
          <span class="mod">Mod</span>
        }
      </button>
      @if (venue?.venue_name) {
        <button type="button" class="inl s2 hit" (click)="viewVenue($event, venue!)">
          <span class="cut">{{ venue!.venue_name }}</span>
          @if (venue!.is_verified) {
            <img class="i i14" src="assets/icons/verified.png" alt="verified" />
          }
          <more-arrow />
        </button>
      }
    </div>
  `,
})
export class CheckinAuthor {
  private readonly stack = inject(PageStack);

  @Input({ required: true }) checkin!: Checkin;

  protected readonly present = present;

  protected viewProfile(event: Event): void {
    event.stopPropagation();
    void this.stack.push('ProfilePage', { username: this.checkin.user.user_name });
  }

  protected viewVenue(event: Event, venue: Venue): void {
    // Without this the click would go on to the host, and ProfilePage would be pushed on top of
    // VenuePage.
    event.stopPropagation();
    void this.stack.push('VenuePage', { venue });
  }
}
