import { Component, Input, OnInit, inject } from '@angular/core';
import { PagedFeed } from '../../components/checkin/paged-feed';
import { PAGE_FRAME } from '../../components/page-frame';
import { ApiService } from '../../core/api/api-service';
import { BeerService, CheckinType } from '../../core/data/beer-service';
import { BreweryService } from '../../core/data/brewery-service';
import { VenueService } from '../../core/data/venue-service';
import type { CheckinPagedList } from '../../core/lists/list-requests';
import { loader } from '../../core/lists/loader';
import type { Id } from '../../core/records';

/** The check-ins of one beer, venue or brewery: the user's own, or those of friends. */
@Component({
  selector: 'page-checkin-filter',
  imports: [PAGE_FRAME, PagedFeed],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>{{ params.title || 'Check-ins' }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards"><paged-feed [source]="checkins" /></ion-content>
  `,
})
export class CheckinFilterPage implements OnInit {
  @Input() params!: {
    filterId: Id;
    filterType: 'beer' | 'venue' | 'brewery';
    checkinFilterType?: CheckinType;
    /** What the calling page has already loaded. */
    checkins?: CheckinPagedList;
    title?: string;
  };

  private readonly qv = inject(ApiService);
  private readonly services = { beer: inject(BeerService), venue: inject(VenueService), brewery: inject(BreweryService) };

  protected readonly checkins = loader(() => {
    const { filterId, filterType, checkinFilterType } = this.params;
    return this.services[filterType].checkins(filterId, checkinFilterType || 'filter');
  }, 'Could not load check-ins');

  ngOnInit(): void {
    this.qv.trackPage('CheckinFilterPage');
    // A copy, so that paging here does not change the calling page's list.
    if (this.params.checkins?.length) this.checkins.set(this.params.checkins.copy());
    else void this.checkins.load();
  }
}
