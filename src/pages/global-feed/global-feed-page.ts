import { Component, OnInit, inject } from '@angular/core';
import { PagedFeed } from '../../components/checkin/paged-feed';
import { PAGE_FRAME } from '../../components/page-frame';
import { CheckinService } from '../../core/data/checkin-service';
import { loader } from '../../core/lists/loader';
import { PagedList } from '../../core/lists/paged-list';
import { trackPageViews } from '../../core/phone/page-views';

/** The newest check-ins of all users. */
@Component({
  selector: 'page-global-feed',
  imports: [PAGE_FRAME, PagedFeed],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Global Feed</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-refresher slot="fixed" [refresh]="checkins.reload" />
      <paged-feed [source]="checkins" />
    </ion-content>
  `,
})
export class GlobalFeedPage implements OnInit {
  private readonly checkinSvc = inject(CheckinService);

  protected readonly checkins = loader(
    async () => new PagedList((await this.checkinSvc.global()).items),
    'Could not fetch global check-ins',
  );

  constructor() {
    trackPageViews('GlobalFeedPage');
  }

  ngOnInit(): void {
    void this.checkins.load();
  }
}
