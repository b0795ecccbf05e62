import { Component, Input, OnInit, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { EventItem } from '../../components/rows/event-item';
import { LoadFailure } from '../../components/state/load-failure';
import { LoadMore } from '../../components/state/load-more';
import { Refresher } from '../../components/state/refresher';
import { Skeleton } from '../../components/state/skeleton';
import { Tappable } from '../../components/controls/tappable';
import { ApiService } from '../../core/api/api-service';
import { CheckinService } from '../../core/data/checkin-service';
import { ListLoader, PagedList } from '../../core/lists/paged-list';
import { Event } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { BackButton } from '../../navigation/back-buttons';
import { PageStack } from '../../navigation/page-stack';

/** The current events of a venue, one to choose. */
@Component({
  selector: 'page-event-select',
  imports: [
    BackButton,
    CenteredSpinner,
    EventItem,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    LoadFailure,
    LoadMore,
    Refresher,
    Skeleton,
    Tappable,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Events</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <qv-refresher slot="fixed" [refresh]="load" />
      @if (dateFormat && events.list) {
        @for (event of events.list; track event.event_id) {
          <event-item
            qvTap
            [event]="event"
            [dateFormat]="dateFormat"
            [timeFormat]="timeFormat"
            [showVenue]="false"
            (click)="selectEvent(event)"
          />
        }
        <qv-load-more [list]="events.list" failure="Could not load next page of events." />
      } @else if (!dateFormat || events.loading) {
        <centered-spinner />
        <qv-skeleton />
      } @else {
        <load-failure (retry)="load()" />
      }
    </ion-content>
  `,
})
export class EventSelectPage implements OnInit {
  @Input() params!: {
    onEventSelected: (event: Event) => void;
    /** Without them the page asks for the venue's events itself. */
    events?: PagedList<Event>;
    foursquareVenueId: string;
  };

  private readonly checkinSvc = inject(CheckinService);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly stack = inject(PageStack);

  protected readonly events = new ListLoader<PagedList<Event>>();
  protected dateFormat = '';
  protected timeFormat = '12';

  ngOnInit(): void {
    this.events.list = this.params.events;
    if (!this.events.list) void this.load();
    void this.loadFormats();
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('EventSelectPage');
  }

  protected readonly load = async (): Promise<void> => {
    try {
      await this.events.load(() => this.checkinSvc.getVenueEvents(this.params.foursquareVenueId));
    } catch (error) {
      this.qv.handleError(error, 'Could not load evenues');
    }
  };

  protected selectEvent(event: Event): void {
    this.params.onEventSelected(event);
    void this.stack.pop();
  }

  private async loadFormats(): Promise<void> {
    const { DATE_FORMAT_PREF, TIME_FORMAT_PREF } = this.settingsSvc;
    try {
      [this.dateFormat, this.timeFormat] = await this.settingsSvc.localMulti(DATE_FORMAT_PREF, TIME_FORMAT_PREF);
    } catch (error) {
      this.qv.logError(error);
      this.dateFormat = 'MMM D, YYYY';
    }
  }
}
