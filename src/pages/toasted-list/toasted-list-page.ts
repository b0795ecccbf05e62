import { Component, Input, OnInit, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Avatar } from '../../components/people/avatar';
import { LoadMore } from '../../components/state/load-more';
import { openAccount } from '../../components/people/open-account';
import { ApiService } from '../../core/api/api-service';
import { CheckinService } from '../../core/data/checkin-service';
import { PagedList } from '../../core/lists/paged-list';
import type { Id, Toast, User } from '../../core/records';
import { BackButton } from '../../navigation/back-buttons';
import { PageStack } from '../../navigation/page-stack';

/** Everybody who toasted a check-in. */
@Component({
  selector: 'page-toasted-list',
  imports: [Avatar, BackButton, IonContent, IonHeader, IonTitle, IonToolbar, LoadMore],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>
          Toasted
          <div class="s2">{{ toasts.length }} people</div>
        </ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      @for (toast of toasts; track toast.user.uid) {
        <button type="button" class="row tap" (click)="view(toast.user)">
          <qv-avatar [user]="toast.user" />
          <span class="t">
            <span class="name">{{ toast.user.first_name }} {{ toast.user.last_name }}</span>
            <span class="s2">{{ toast.user.user_name }}</span>
          </span>
        </button>
      }
      <qv-load-more [list]="toasts" failure="Could not load next page of toasts" />
    </ion-content>
  `,
})
export class ToastedListPage implements OnInit {
  /** The toasts that came with the check-in are shown until the full list is there. */
  @Input() params!: { checkinId: Id; toasts?: Toast[] };

  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly stack = inject(PageStack);

  protected toasts = new PagedList<Toast>();

  async ngOnInit(): Promise<void> {
    const { checkinId, toasts } = this.params;
    this.toasts = new PagedList(toasts);
    try {
      this.toasts = await this.checkinSvc.toasts(checkinId);
    } catch (error) {
      this.qv.handleError(error, 'Could not load toasts');
    }
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('ToastedListPage');
  }

  protected view(user: User): void {
    openAccount(this.stack, user);
  }
}
