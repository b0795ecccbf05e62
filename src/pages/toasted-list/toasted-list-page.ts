/*
 * Shows the people who toasted a check-in in two stages: first the toasts handed over in the
 * params, then the list requested by the check-in's id. Both go through the same loader, so the
 * rows and the count in the title follow its value without knowing which stage it is in. A tap on
 * a row opens that user's account.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { openAccount } from '../../components/people/open-account';
import { UserRow } from '../../components/people/user-row';
import { CheckinService } from '../../core/data/checkin-service';
import { loader } from '../../core/lists/loader';
import { PagedList } from '../../core/lists/paged-list';
import { trackPageViews } from '../../core/phone/page-views';
import type { Id, Toast, User } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';

/** Everybody who toasted a check-in. */
@Component({
  selector: 'page-toasted-list',
  imports: [PAGE_FRAME, Tappable, UserRow],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>
          Toasted
          @if (toasts.hasLoaded || toasts.value?.length) {
            <div class="s2">{{ toasts.value?.length }} people</div>
          }
        </ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <qv-loaded [of]="toasts" skeleton="people" more="Could not load next page of toasts">
        @for (toast of toasts.value; track toast.user.uid) {
          <user-row qvTap [user]="toast.user" (click)="view(toast.user)" />
        }
      </qv-loaded>
    </ion-content>
  `,
})
export class ToastedListPage implements OnInit {
  /** The toasts that came with the check-in are shown until the full list is there. */
  @Input() params!: { checkinId: Id; toasts?: Toast[] };

  private readonly checkinSvc = inject(CheckinService);
  private readonly stack = inject(PageStack);

  /**
   * The id is read only when the loader runs. The params are not set yet while the fields are
   * being initialised.
   */
  protected readonly toasts = loader(() => this.checkinSvc.toasts(this.params.checkinId), 'Could not load toasts');

  constructor() {
    trackPageViews('ToastedListPage');
  }

  ngOnInit(): void {
    // Comes before the load so that these rows bridge the wait. Three toasts handed over give "3
    // people" at once; with none, the length is 0 and the title shows no count until the loader
    // reports that it has loaded.
    this.toasts.value = new PagedList(this.params.toasts);
    void this.toasts.load();
  }

  protected view(user: User): void {
    openAccount(this.stack, user);
  }
}
