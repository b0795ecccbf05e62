/*
 * Shows the venues of a user's check-ins over a number of days, on a map and as a list below it.
 * One loader feeds both: its items are the rows, and after a load they are turned into pins and a
 * map centre. Pins and rows share their order, so a tap on either passes an index that leads to
 * the same venue. A new range is requested first and becomes the current one only once its load
 * has succeeded.
 */
import { Component, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { chooseRange } from '../../components/filters/date-range';
import { type MapPin, VenueMarkerZIndex, venuePin } from '../../components/map/map-pin';
import { QvMap } from '../../components/map/qv-map';
import { PAGE_FRAME } from '../../components/page-frame';
import { VenueItem } from '../../components/rows/venue-item';
import { EmptyItem } from '../../components/state/empty-item';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import type { Coordinates } from '../../platform/position';

/** The venues of the user's recent check-ins, as pins and as rows. */
@Component({
  selector: 'page-user-stats-map',
  imports: [PAGE_FRAME, EmptyItem, IonButton, IonButtons, QvCard, QvMap, Tappable, VenueItem],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Map</ion-title>
        <ion-buttons slot="end"><ion-button (click)="changeRange()">Range</ion-button></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <qv-map [hidden]="mapVenues.value?.length === 0" [pins]="pins" [center]="center" (pinTap)="viewVenue($event)" />
    <ion-content class="cards">
      <qv-card>
        <h2>Locations</h2>
        <qv-loaded [of]="mapVenues">
          @for (item of mapVenues.value; track $index) {
            <venue-item qvTap [venue]="item.venue" [showMore]="true" (click)="viewVenue($index)" />
          }
          <empty-item empty>You have not checked in at a venue in this period.</empty-item>
        </qv-loaded>
      </qv-card>
    </ion-content>
  `,
  styles: 'page-user-stats-map qv-map { flex: 0 0 40%; }',
  encapsulation: ViewEncapsulation.None,
})
export class UserStatsMapPage implements OnInit {
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);
  private readonly userSvc = inject(UserService);

  /**
   * The range in days of the list on screen, and the one that a plain load asks for.
   */
  private days = 90;
  protected pins: MapPin[] = [];
  /**
   * Stays undefined when no pin has a position.
   */
  protected center?: Coordinates;
  /**
   * The pins are derived on loading rather than in the template, which gives the map the same
   * array until new items arrive.
   */
  protected readonly mapVenues = loader(() => this.request(this.days), 'Could not load the venues').onLoaded(items => {
    // One pin per item, with none filtered out or sorted. Dropping the items without a position
    // here would shift the indexes, and a tap on a pin would open the wrong venue.
    this.pins = items.map(({ venue }) => ({ ...venuePin(venue), rank: VenueMarkerZIndex.Default }));
    // The first pin with a position sets the centre. If only the third item has one, the map
    // centres on the third.
    this.center = this.pins.find(pin => pin.at)?.at;
  });

  constructor() {
    trackPageViews('UserStatsMapPage');
  }

  ngOnInit(): void {
    void this.mapVenues.load();
  }

  protected async changeRange(): Promise<void> {
    // The current range is passed along to the chooser, and a falsy answer ends the change.
    const days = await chooseRange(this.overlays, this.days);
    if (!days) return;
    // The load is given its own request for the new days, because the loader's usual one still
    // reads the old range. With 90 current and 30 chosen, a failed load leaves 90 in place, so a
    // later load or chooser still matches the list shown.
    if (await this.overlays.loading.during(() => this.mapVenues.load(() => this.request(days)))) this.days = days;
  }

  protected viewVenue(index: number): void {
    // The index comes from a rendered pin or row, so the list is loaded by then and the non-null
    // assertion holds.
    void this.stack.push('VenuePage', { venue: this.mapVenues.value![index].venue });
  }

  private async request(days: number) {
    return (await this.userSvc.userMap(days)).checkins.items;
  }
}
