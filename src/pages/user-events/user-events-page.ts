/*
 * Shows a user's events by kind, one segment for each. The shared event lists hold the segment,
 * the rows and the loading; this page supplies the request and says whose events they are. The
 * first load starts on opening, and each change of segment calls `loadOnce` again after scrolling
 * to the top.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { SegmentBar } from '../../components/controls/segment-bar';
import { EventList } from '../../components/events/event-list';
import { EventLists } from '../../components/events/event-lists';
import { PAGE_FRAME } from '../../components/page-frame';
import { UserService } from '../../core/data/user-service';
import { utcOffset } from '../../core/dates';
import { trackPageViews } from '../../core/phone/page-views';
import type { User } from '../../core/records';

/** The events that a user goes to or is interested in. */
@Component({
  selector: 'page-user-events',
  imports: [PAGE_FRAME, EventList, SegmentBar],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Events</ion-title>
      </ion-toolbar>
      <qv-segment [options]="events.segments" [(value)]="events.segment" (valueChange)="content.scrollToTop(0); events.loadOnce()" />
    </ion-header>
    <ion-content #content class="cards">
      <qv-refresher slot="fixed" [refresh]="events.reload" />
      <event-list owner="user" [of]="events.shown" [kind]="events.segment" [listedUser]="listedUser" />
    </ion-content>
  `,
})
export class UserEventsPage implements OnInit {
  /** Without a user, the signed-in user's events. */
  @Input() params:
    | {
        user?: Pick<User, 'user_name'>;
        isProfilePage?: boolean;
        /**
         * Overrides `isProfilePage`: on one's own profile no user is named.
         */
        isAuthedProfile?: boolean;
        userFirstName?: string;
        userProfilePicture?: string;
      }
    | undefined;

  private readonly userSvc = inject(UserService);

  /** None for the signed-in user's own events. */
  protected listedUser?: Partial<Pick<User, 'first_name' | 'user_avatar'>>;
  /**
   * The user name and the UTC offset are read at each request, so the params are set by then.
   * Without a user, the name is undefined.
   */
  protected readonly events = new EventLists(type => this.userSvc.events(this.params?.user?.user_name, utcOffset(), type));

  constructor() {
    trackPageViews('UserEventsPage');
  }

  ngOnInit(): void {
    const { isProfilePage, isAuthedProfile, userFirstName, userProfilePicture } = this.params ?? {};
    // Name and picture are passed on only for somebody else's profile. Opened from elsewhere, with
    // no flags, the page leaves `listedUser` undefined even if a name was given.
    if (isProfilePage && !isAuthedProfile) this.listedUser = { first_name: userFirstName, user_avatar: userProfilePicture };
    this.events.loadOnce();
  }
}
