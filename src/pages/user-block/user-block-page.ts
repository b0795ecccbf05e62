import { Component, OnInit, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { UserRow } from '../../components/people/user-row';
import { EmptyItem } from '../../components/state/empty-item';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { ApiResponse } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import type { OnFailure } from '../../core/api/failures';
import { buildSettings } from '../../core/build-settings';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { User } from '../../core/records';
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
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);
  private readonly userSvc = inject(UserService);

  protected readonly users = loader(
    async () => (await this.userSvc.getBlockedUsers()).items,
    this.alertTitled('Could not load blocked users'),
  );

  constructor() {
    trackPageViews('UserBlockPage');
  }

  ngOnInit(): void {
    void this.users.load();
  }

  protected async unblock(tap: Event, user: User): Promise<void> {
    tap.stopPropagation();
    const question = 'Are you sure you want to un-block this user? You will need to re-friend them to interact with their content.';
    if (!(await this.qv.confirm('Un-Block User', question))) return;
    await this.qv.attempt(() => this.userSvc.blockUser(user.uid), this.alertTitled('Could not unblock user'));
    // The request toggles, and even a failed one may have arrived: on an outdated row the button would block the user again.
    this.users.reset();
    await this.users.load();
  }

  protected viewProfile(user: User): void {
    void this.stack.push('ProfilePage', { username: user.user_name });
  }

  protected viewHelp(): Promise<void> {
    return this.qv.visitURL(`${buildSettings.shortLinks}/blockUserFAQ`);
  }

  private alertTitled(title: string): OnFailure {
    return error => {
      this.qv.logError(error);
      void this.qv.displayError(error instanceof ApiResponse ? error.meta.error_detail : undefined, title);
    };
  }
}
