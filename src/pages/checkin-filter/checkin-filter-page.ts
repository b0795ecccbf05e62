import { Component, DestroyRef, Input, OnInit, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { PagedFeed } from '../../components/checkin/paged-feed';
import { ApiService } from '../../core/api/api-service';
import { BeerService, CheckinType } from '../../core/data/beer-service';
import { BreweryService } from '../../core/data/brewery-service';
import type { CheckinPagedList } from '../../core/lists/list-requests';
import { ListLoader } from '../../core/lists/paged-list';
import type { Id } from '../../core/records';
import { VenueService } from '../../core/data/venue-service';
import { BackButton } from '../../navigation/back-buttons';
import { EventBus } from '../../navigation/events';

/** The check-ins of one beer, venue or brewery: the user's own, or those of friends. */
@Component({
  selector: 'page-checkin-filter',
  imports: [BackButton, IonContent, IonHeader, IonTitle, IonToolbar, PagedFeed],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>{{ params.title || 'Check-ins' }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards"><paged-feed [source]="checkins" (retry)="load()" /></ion-content>
  `,
})
export class CheckinFilterPage implements OnInit {
  @Input() params!: {
    filterId: Id;
    filterType: 'beer' | 'venue' | 'brewery';
    checkinFilterType?: CheckinType;
    /** What the opener has loaded already. */
    checkins?: CheckinPagedList;
    title?: string;
  };

  private readonly qv = inject(ApiService);
  private readonly services = { beer: inject(BeerService), venue: inject(VenueService), brewery: inject(BreweryService) };
  private readonly events = inject(EventBus);
  private readonly owner = inject(DestroyRef);

  protected readonly checkins = new ListLoader<CheckinPagedList>();

  ngOnInit(): void {
    this.qv.trackPage('CheckinFilterPage');
    this.events.subscribe(
      'feed:delete',
      ({ checkin_id }) => this.checkins.list?.remove(held => held.checkin_id === checkin_id),
      this.owner,
    );
    // The opener's list stays as it is while this one grows.
    if (this.params.checkins?.length) this.checkins.list = this.params.checkins.copy();
    else void this.load();
  }

  protected async load(): Promise<void> {
    const { filterId, filterType, checkinFilterType } = this.params;
    try {
      await this.checkins.load(() => this.services[filterType].checkins(filterId, checkinFilterType || 'filter'));
    } catch (error) {
      this.qv.handleError(error, 'Could not load checkins');
    }
  }
}
