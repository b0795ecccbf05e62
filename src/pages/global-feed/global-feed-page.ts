import { Component, OnInit, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { PagedFeed } from '../../components/checkin/paged-feed';
import { Refresher } from '../../components/state/refresher';
import { ApiService } from '../../core/api/api-service';
import { CheckinService } from '../../core/data/checkin-service';
import type { CheckinPagedList } from '../../core/lists/list-requests';
import { ListLoader, PagedList } from '../../core/lists/paged-list';
import { BackButton } from '../../navigation/back-buttons';

/** What everybody has just checked in; the newest only. */
@Component({
  selector: 'page-global-feed',
  imports: [BackButton, IonContent, IonHeader, IonTitle, IonToolbar, PagedFeed, Refresher],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Global Feed</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-refresher slot="fixed" [refresh]="load" />
      <paged-feed [source]="checkins" (retry)="load()" />
    </ion-content>
  `,
})
export class GlobalFeedPage implements OnInit {
  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);

  protected readonly checkins = new ListLoader<CheckinPagedList>();

  ngOnInit(): void {
    void this.load();
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('GlobalFeedPage');
  }

  protected readonly load = async (): Promise<void> => {
    try {
      await this.checkins.load(async () => new PagedList((await this.checkinSvc.global()).items));
    } catch (error) {
      this.qv.handleError(error, 'Could not fetch global checkins');
    }
  };
}
