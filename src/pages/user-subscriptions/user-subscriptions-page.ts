/*
 * Lists the friends with check-in alerts in two segments, one for all check-ins and one for nearby
 * ones, with a bell on each row to change the alerts. Each segment has its own loader, and both
 * are loaded together in a chain where the second request waits for the first. That chain serves
 * the first load, the pull to refresh and the change of a friend's alerts. When the page is
 * entered again, the lists that have already loaded are updated, as the alerts may have been
 * changed elsewhere.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { SegmentBar } from '../../components/controls/segment-bar';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { FriendAlerts } from '../../components/people/friend-alerts';
import { UserRow } from '../../components/people/user-row';
import { BellButton } from '../../components/rows/bell-button';
import { EmptyItem } from '../../components/state/empty-item';
import { ApiService } from '../../core/api/api-service';
import { AlertingFriend, UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { User } from '../../core/records';
import { PageLifecycle } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';

const LOAD_FAILURE = 'Could not get user subscriptions';

/** The friends whose check-ins the user is alerted about: all of them, or those nearby. */
@Component({
  selector: 'page-user-subscriptions',
  imports: [PAGE_FRAME, BellButton, EmptyItem, QvCard, SegmentBar, Tappable, UserRow],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Friend Notifications</ion-title>
      </ion-toolbar>
      <qv-segment [options]="segments" [(value)]="segment" (valueChange)="content.scrollToTop(0)" />
    </ion-header>
    <ion-content #content class="cards">
      <qv-refresher slot="fixed" [refresh]="load" />
      <qv-loaded [of]="lists[segment]" skeleton="people-in-card" more="Could not load next page of users.">
        <qv-card>
          @for (friend of lists[segment].value; track friend.uid) {
            <user-row qvTap [user]="friend" (click)="viewProfile(friend)">
              <bell-button label="subscribe to user" [isOn]="friend.subscribe.is_subscribed" (ring)="changeAlerts(friend)" />
            </user-row>
          }
        </qv-card>
        <qv-card empty>
          <empty-item qvTap (click)="viewFriends()">
            <h3 class="name">No Friends with {{ segment === 'all' ? 'All' : 'Nearby' }} Notifications</h3>
            <p class="s2">Tap to see your list of friends.</p>
          </empty-item>
        </qv-card>
      </qv-loaded>
    </ion-content>
  `,
})
export class UserSubscriptionsPage implements OnInit {
  /** The signed-in user. */
  @Input() params!: { user: User };

  private readonly friendAlerts = inject(FriendAlerts);
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);
  private readonly userSvc = inject(UserService);

  /**
   * The const assertion keeps the values as the literals 'all' and 'nearby', which is what allows
   * the chosen segment to index the lists.
   */
  protected readonly segments = [
    { value: 'all', text: 'All' },
    { value: 'nearby', text: 'Nearby' },
  ] as const;
  protected segment: 'all' | 'nearby' = 'all';
  /**
   * The keys must match the segment values, since the template looks up its list by the current
   * segment.
   */
  protected readonly lists = {
    all: loader(() => this.userSvc.userSubscriptions('all'), LOAD_FAILURE),
    nearby: loader(() => this.userSvc.userSubscriptions('nearby'), LOAD_FAILURE),
  };

  constructor() {
    trackPageViews('UserSubscriptionsPage');
    // A profile that was open may have moved a friend from one list to the other, or into one.
    inject(PageLifecycle).on('ionViewWillEnter', () => {
      // Lists that have not loaded are skipped. On the first entry this leaves the work to the
      // initial load instead of requesting the same lists twice.
      for (const list of Object.values(this.lists)) if (list.hasLoaded) void list.update();
    });
  }

  ngOnInit(): void {
    void this.load();
  }

  /** One list after the other. When the first fails, so does the second, without a request or a second alert. */
  protected readonly load = (): Promise<unknown> => {
    const { all, nearby } = this.lists;
    // The promise is kept rather than awaited, so that the second loader can start at once and
    // show itself as loading while its request waits for the first.
    const first = all.load();
    // The state of the first list is checked after its load has ended. On failure the second
    // rejects with the very same error object, and the handler below recognises it by identity and
    // stays silent. A different error, from the second request itself, is still reported. Wrapping
    // or copying the error would bring the second alert back.
    return nearby.load(
      () => first.then(() => (all.state === 'failed' ? Promise.reject(all.error) : this.userSvc.userSubscriptions('nearby'))),
      error => error !== all.error && this.qv.handleError(error, LOAD_FAILURE),
    );
  };

  protected changeAlerts({ uid, subscribe }: AlertingFriend): Promise<void> {
    // The full load is passed on because a change may concern both segments: a friend can leave
    // one list and appear in the other.
    return this.friendAlerts.change(uid, subscribe, this.load);
  }

  protected viewProfile(user: User): void {
    void this.stack.push('ProfilePage', { username: user.user_name });
  }

  protected viewFriends(): void {
    // The user given to this page is the signed-in one, hence the fixed flag.
    void this.stack.push('FriendsPage', { user: this.params.user, isAuthedProfile: true });
  }
}
