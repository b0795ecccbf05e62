/*
 * Lists the events held by the shared Profile as cards, each keyed by event_id so that Angular can
 * reuse its element when the list changes. The heading, See All and Show More all end in
 * viewEvents, which pushes the user's full event page. The user comes from the input, but the
 * events and the ownership flag come from Profile.
 */
import { Component, Input, inject } from '@angular/core';
import { CardHeading } from '../../components/controls/card-heading';
import { TrackClick } from '../../components/controls/track-click';
import { EventCard } from '../../components/events/event-card';
import { MoreArrow } from '../../components/rows/more-arrow';
import { PageStack } from '../../navigation/page-stack';
import { KnownUser, Profile } from './profile';

/** The next events that the user goes to or is interested in. */
@Component({
  selector: 'profile-events',
  imports: [CardHeading, EventCard, MoreArrow, TrackClick],
  host: { class: 'card' },
  template: `
    <div class="cardhead">
      <card-heading (open)="viewEvents()">Events</card-heading>
      <button type="button" class="aside" (click)="viewEvents()">See All</button>
    </div>
    @for (event of profile.events; track event.event_id) {
      <event-card
        [locationEvent]="event"
        [isProfilePage]="true"
        [isDetailPush]="true"
        [showButtons]="false"
        [showComplicatedStructure]="false"
      />
    }
    <button type="button" class="cardfoot tap" qvTrack="ProfilePage:SeeMoreEvents" (click)="viewEvents()">Show More <more-arrow /></button>
  `,
})
export class ProfileEvents {
  @Input({ required: true }) user!: KnownUser;

  protected readonly profile = inject(Profile);
  private readonly stack = inject(PageStack);

  protected viewEvents(): void {
    const { user } = this;
    // The avatar and first name are sent as separate params beside the whole user, so both sets
    // must stay in agreement if the user passed here changes.
    void this.stack.push('UserEventsPage', {
      user,
      isProfilePage: true,
      isAuthedProfile: this.profile.isAuthedProfile,
      userProfilePicture: user.user_avatar,
      userFirstName: user.first_name,
    });
  }
}
