/*
 * Lists the venues the signed-in user is subscribed to, with search, filters and a bell on each
 * row to change the alerts. The filtered list object keeps the results and asks for more through
 * the request function. A change of alerts goes through a shared service and works on the venue
 * object of the row. When alerts change while the list is empty, it is updated so that a new
 * subscription can appear.
 */
import { Component, OnInit, inject } from '@angular/core';
import { Tappable } from '../../components/controls/tappable';
import { categoryFilter, sortFilter } from '../../components/filters/filter-options';
import { FilteredList } from '../../components/filters/filtered-list';
import { ListResults } from '../../components/filters/list-results';
import { ListSearch } from '../../components/filters/list-search';
import { PAGE_FRAME } from '../../components/page-frame';
import { VenueAlerts } from '../../components/places/venue-alerts';
import { BellButton } from '../../components/rows/bell-button';
import { VenueItem } from '../../components/rows/venue-item';
import { EmptyItem } from '../../components/state/empty-item';
import { UserService } from '../../core/data/user-service';
import { trackPageViews } from '../../core/phone/page-views';
import type { SubscribeStatus, Venue } from '../../core/records';
import { updateOn } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';

/** The venues that the signed-in user gets alerts from. */
@Component({
  selector: 'page-venue-subscriptions',
  imports: [PAGE_FRAME, BellButton, EmptyItem, ListResults, ListSearch, Tappable, VenueItem],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Venue Subscriptions</ion-title>
      </ion-toolbar>
      <list-search [of]="venues" />
    </ion-header>
    <ion-content>
      <qv-refresher slot="fixed" [refresh]="venues.loader.reload" />
      <list-results more="Could not load next page of check-ins." [of]="venues">
        @for (venue of venues.list; track venue) {
          <venue-item qvTap [venue]="venue" (click)="stack.push('VenuePage', { venue })">
            <bell-button
              slot="custom-content-header"
              label="subscribe to venue"
              [isOn]="!!venue.subscribe_status.is_subscribed"
              (ring)="changeNotifications(venue)"
            />
          </venue-item>
        }
        @if (venues.isSearching || venues.isFiltered) {
          <qv-message empty><p>No venues found.</p></qv-message>
        } @else {
          <empty-item empty qvTap (click)="stack.push('VerifiedVenueListPage')">
            <span class="name">You are not subscribed to any venues to receive notifications for new beers, events and more.</span>
            <span class="s2">Tap here to find nearby verified venues.</span>
          </empty-item>
        }
      </list-results>
    </ion-content>
  `,
})
export class VenueSubscriptionsPage implements OnInit {
  private readonly userSvc = inject(UserService);
  private readonly venueAlerts = inject(VenueAlerts);
  protected readonly stack = inject(PageStack);

  /**
   * The template reads the search and filter state from here as well: an empty result says that no
   * venues were found if the user narrowed the list, and otherwise offers the way to the verified
   * venues.
   */
  protected readonly venues = new FilteredList({
    request: options => this.userSvc.venueSubscriptions(options),
    // The filter choices are taken from a list response, and the optional access allows for there
    // being none.
    filters: first => [categoryFilter(first?.categories), sortFilter(first?.sortOptions)],
    failure: 'Could not get venue subscriptions',
  });

  constructor() {
    trackPageViews('VenueSubscriptionsPage');
    // Only a loaded, empty list is updated. Before loading, the length is undefined, which is not
    // 0, so the first load is not doubled. A list with rows is left alone too, so a venue whose
    // bell was just turned off keeps its row and can be turned on again.
    updateOn(['alerts:update'], () => this.venues.list?.length === 0 && this.venues.loader.update());
  }

  ngOnInit(): void {
    void this.venues.load();
  }

  /**
   * The parameter type demands a subscription status, since the bell of each row reads it without
   * a check for its absence.
   */
  protected changeNotifications(venue: Venue & { subscribe_status: SubscribeStatus }): Promise<void> {
    // The row's own venue object is passed, not a copy. The bell is drawn from the status on that
    // object.
    return this.venueAlerts.change(venue);
  }
}
