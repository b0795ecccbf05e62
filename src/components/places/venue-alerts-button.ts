/*
 * Makes a plain button show and change a venue's alerts. A click hands the venue to `VenueAlerts`,
 * which asks for the type and saves it; the bell, the label and the pressed state are then read
 * back from the same venue object.
 */
import { Component, Input, inject } from '@angular/core';
import type { Venue } from '../../core/records';
import { Icon } from '../../theme/icon';
import { VenueAlerts } from './venue-alerts';

/** `<button type="button" venue-alerts-button [venue]="venue" qvTrack="Venue:ChangeNotifications"></button>` */
@Component({
  selector: 'button[venue-alerts-button]',
  imports: [Icon],
  host: { class: 'btn line', '[attr.aria-pressed]': 'isSubscribed', '(click)': 'venueAlerts.change(venue)' },
  template: `
    <qv-icon class="i20" [name]="isSubscribed ? 'bell-on' : 'bell'" />
    {{ isSubscribed ? 'Notifications On' : 'Turn On Notifications' }}
  `,
})
export class VenueAlertsButton {
  /**
   * Handed on as the object itself, because `save` adds a missing `subscribe_status` to it and the
   * getter below reads it there.
   */
  @Input({ required: true }) venue!: Pick<Venue, 'venue_id' | 'subscribe_status'>;

  protected readonly venueAlerts = inject(VenueAlerts);

  /**
   * A venue without a status counts as not subscribed.
   */
  protected get isSubscribed(): boolean {
    return !!this.venue.subscribe_status?.is_subscribed;
  }
}
