/*
 * Renders a venue's map card: a row that opens the venue's page, a line for its first local badge,
 * and buttons for its menus and a ride. The row of buttons exists only if the venue is verified or
 * a ride is on offer, so that no empty bar is left. The answer of the ride check is kept in a
 * template variable, since both that condition and the ride button need it.
 */
import { Component, Input, inject } from '@angular/core';
import { Tappable } from '../../components/controls/tappable';
import { TrackClick } from '../../components/controls/track-click';
import { coordsOf } from '../../components/map/map-pin';
import { MoreArrow } from '../../components/rows/more-arrow';
import { VenueItem } from '../../components/rows/venue-item';
import { RideService } from '../../core/phone/ride-service';
import type { MapVenue } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import type { Coordinates } from '../../platform/position';
import { Icon } from '../../theme/icon';

/** A venue's card under the map. */
@Component({
  selector: 'map-venue-card',
  imports: [Icon, MoreArrow, Tappable, TrackClick, VenueItem],
  host: { class: 'card' },
  template: `
    @let venue = mapVenue.venue;
    @let offersRide = checkRideDisplay();
    <venue-item qvTap qvTrack="MapPage:ViewVenuePageMap" [venue]="venue" (click)="stack.push('VenuePage', { venue })" />
    @if (mapVenue.local_badges?.items?.at(0); as badge) {
      <button
        type="button"
        class="badge-line tap"
        qvTrack="MapPage:ViewLocalBadge"
        (click)="stack.push('BadgeDetailPage', { badge, authUser: false })"
      >
        <img class="i" [src]="badge.badge_image?.sm" alt="" />Check-in here to unlock a badge!<more-arrow />
      </button>
    }
    @if (venue.is_verified || offersRide) {
      <div class="actions">
        @if (venue.is_verified) {
          <button type="button" class="tap" qvTrack="MapPage:ViewMenus" (click)="stack.push('MenusPage', { venue })">
            <qv-icon class="i22" name="reader" />Menu
          </button>
        }
        @if (offersRide) {
          <button type="button" class="tap" qvTrack="MapPage:GetRideVenue" (click)="rideSvc.showRideOptions(venue)">
            <qv-icon class="i22" name="ride" />Get a Ride
          </button>
        }
      </div>
    }
  `,
})
export class MapVenueCard {
  @Input({ required: true }) mapVenue!: MapVenue;
  /**
   * Without the user's position the card still works, but offers no ride.
   */
  @Input() userCoords?: Coordinates;

  protected readonly rideSvc = inject(RideService);
  protected readonly stack = inject(PageStack);

  /**
   * The template calls this whenever the card is checked for changes, so it must stay cheap and
   * free of side effects. Both ends of the ride must be known before the service is asked about
   * the distance.
   */
  protected checkRideDisplay(): boolean {
    const [from, to] = [this.userCoords, coordsOf(this.mapVenue.venue)];
    return !!from && !!to && this.rideSvc.checkRideDistance(from.latitude, from.longitude, to.latitude, to.longitude);
  }
}
