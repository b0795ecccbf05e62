/*
 * Lets the user pick one event of a venue and hands it to the opener through a callback. The list
 * is either the one the opener already has or is requested by the venue's id, and in both cases it
 * is shown through the same loader, so refreshing and paging work alike. A choice calls the
 * callback and then leaves the page.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { EventItem } from '../../components/rows/event-item';
import { CheckinService } from '../../core/data/checkin-service';
import { loader } from '../../core/lists/loader';
import { PagedList } from '../../core/lists/paged-list';
import { trackPageViews } from '../../core/phone/page-views';
import { Event } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';

/** Picks one of a venue's current events. */
@Component({
  selector: 'page-event-select',
  imports: [PAGE_FRAME, EventItem, Tappable],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Events</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <qv-refresher slot="fixed" [refresh]="events.reload" />
      <qv-loaded [of]="events" more="Could not load next page of events.">
        @for (event of events.value; track event.event_id) {
          <event-item qvTap [event]="event" [showVenue]="false" (click)="selectEvent(event)" />
        }
        <qv-message empty><p>This venue has no current events.</p></qv-message>
      </qv-loaded>
    </ion-content>
  `,
})
export class EventSelectPage implements OnInit {
  /**
   * Both the callback and the venue's id are required, even when the opener passes `events`.
   */
  @Input() params!: {
    onEventSelected: (event: Event) => void;
    /** Without them the page loads the venue's events itself. */
    events?: PagedList<Event>;
    /**
     * Used by each request the loader makes itself, so a reload depends on it too.
     */
    foursquareVenueId: string;
  };

  private readonly checkinSvc = inject(CheckinService);
  private readonly stack = inject(PageStack);

  /**
   * The request is a function, so `params` is read when a load starts; inputs are not yet set
   * while the fields are initialised.
   */
  protected readonly events = loader(() => this.checkinSvc.getVenueEvents(this.params.foursquareVenueId), 'Could not load events');

  constructor() {
    trackPageViews('EventSelectPage');
  }

  ngOnInit(): void {
    // A list from the opener is taken over as it is, which saves the first request. An empty list
    // counts as given and is not requested again.
    if (this.params.events) this.events.set(this.params.events);
    else void this.events.load();
  }

  protected selectEvent(event: Event): void {
    // The callback gets the event before the page starts to close, and its result is not awaited.
    this.params.onEventSelected(event);
    void this.stack.pop();
  }
}
