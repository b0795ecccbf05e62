/*
 * Lists the users whom the signed-in user has blocked and lets each block be lifted from its row.
 * Lifting one does not edit the list: the request goes to the shared blocking code, and the page
 * reloads whenever a `user:block` event reaches it. The list therefore shows what the server
 * reports and not a local guess. A tap elsewhere on a row opens the profile, and the empty state
 * leads to the help page.
 */
import { Component, OnInit, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { Blocking } from '../../components/people/blocking';
import { UserRow } from '../../components/people/user-row';
import { EmptyItem } from '../../components/state/empty-item';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { ApiService } from '../../core/api/api-service';
import { buildSettings } from '../../core/build-settings';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { User } from '../../core/records';
import { whileAlive } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';

/** The people whom the user has blocked, each with a button that lifts the block. */
@Component({
  selector: 'page-user-block',
  imports: [PAGE_FRAME, DateFormatPipe, EmptyItem, QvCard, Tappable, UserRow],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Blocked Users</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-loaded [of]="users" skeleton="people-in-card">
        <qv-card>
          @for (blocked of users.value; track blocked.user.uid) {
            <user-row qvTap [user]="blocked.user" (click)="viewProfile(blocked.user)">
              <span slot="line" class="s3">Blocked On: {{ blocked.created_at | dateFormat }}</span>
              <button type="button" class="ib bad" aria-label="Un-block" (click)="unblock($event, blocked.user)">
                <qv-icon name="close" />
              </button>
            </user-row>
          }
        </qv-card>
        <qv-card empty>
          <empty-item qvTap (click)="viewHelp()">
            <h3 class="name">You have not blocked any users.</h3>
            <p class="s2">Questions? Tap here for more info on blocking.</p>
          </empty-item>
        </qv-card>
      </qv-loaded>
    </ion-content>
  `,
})
export class UserBlockPage implements OnInit {
  /**
   * Must stand above `users`, whose initialiser calls it at once to get the failure handler.
   */
  private readonly blocking = inject(Blocking);
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);
  private readonly userSvc = inject(UserService);

  /**
   * Just the items of the response are kept. Each carries the user and the time of the block, both
   * shown in the row.
   */
  protected readonly users = loader(
    async () => (await this.userSvc.getBlockedUsers()).items,
    this.blocking.alertTitled('Could not load blocked users'),
  );

  constructor() {
    trackPageViews('UserBlockPage');
    // Registered for as long as the page lives, so a block changed elsewhere while this page is in
    // the stack also renews the list.
    whileAlive('user:block', () => {
      // The outdated rows must not stay when the reload fails.
      this.users.reset();
      // Comes after the reset, so the list is empty while the new rows are on their way.
      void this.users.load();
    });
  }

  ngOnInit(): void {
    void this.users.load();
  }

  protected unblock(tap: Event, { uid }: User): Promise<void> {
    // The button lies inside the row, which has a click handler too. Without this, lifting a block
    // would also open the profile.
    tap.stopPropagation();
    // Everybody in this list is blocked, so the state is given as a constant and the toggle can
    // only lift the block.
    return this.blocking.toggle(uid, { isBlocked: true, title: 'Un-Block User', failure: 'Could not unblock user' });
  }

  protected viewProfile(user: User): void {
    // Profiles are opened by user name, while blocking goes by id.
    void this.stack.push('ProfilePage', { username: user.user_name });
  }

  protected viewHelp(): Promise<void> {
    return this.qv.visitURL(`${buildSettings.shortLinks}/blockUserFAQ`);
  }
}
