import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { changeAlerts } from '../../core/data/alert-status';
import { VenueService } from '../../core/data/venue-service';
import { updateCopies } from '../../core/lists/copies';
import type { Id, SubscribeStatus } from '../../core/records';
import { VenueSubscriptionType } from '../../core/records/models';
import { EventBus } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';

const TYPES = [
  { text: 'All Alerts', value: VenueSubscriptionType.All, type: 'all' },
  { text: 'New Beers', value: VenueSubscriptionType.Beer, type: 'beers' },
  { text: 'New Events', value: VenueSubscriptionType.Events, type: 'events' },
  { text: 'None', value: VenueSubscriptionType.None, type: 'none' },
];

/** A venue that a link names has only its id, as a text. */
export interface AlertingVenue {
  venue_id: Id | string;
  subscribe_status?: SubscribeStatus;
}

/** Which of a venue's news the user is alerted about. */
@Injectable({ providedIn: 'root' })
export class VenueAlerts {
  private readonly events = inject(EventBus);
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly venueSvc = inject(VenueService);

  /** Asks the user for the alert type and saves it. */
  async change(venue: AlertingVenue): Promise<void> {
    const choices = TYPES.map(({ type, ...choice }) => ({ ...choice, checked: type === venue.subscribe_status?.subscribe_type }));
    const type = await this.overlays.sheet('What type of alerts would you like to receive?', [...choices, { text: 'Cancel' }]);
    if (type !== undefined) await this.save(venue, type);
  }

  /** The venue's `is_subscribed` changes at once, and reverts on failure. */
  async save(venue: AlertingVenue, type: VenueSubscriptionType): Promise<void> {
    const status = (venue.subscribe_status ??= { is_subscribed: false });
    try {
      await changeAlerts(
        status,
        type !== VenueSubscriptionType.None,
        () => this.venueSvc.subscribe(venue.venue_id, type),
        () => updateCopies('venue_id', venue.venue_id, { subscribe_status: status }),
      );
    } catch (error) {
      this.qv.handleError(error, "Could not update the venue's alerts");
    }
    this.events.publish('alerts:update');
  }
}
