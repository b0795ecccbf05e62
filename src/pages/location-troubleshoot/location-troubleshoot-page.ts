/*
 * Turns the coordinates in `params` into the address of a static map image and shows it above the
 * numbers. The address is built from the inputs alone, and closing the modal hands nothing back.
 */
import { Component, Input, ViewEncapsulation } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { buildSettings, contentBase } from '../../core/build-settings';
import { injectCloseModal } from '../../navigation/close-modal';

/**
 * Centre and marker are the same point, latitude first. For 51.5 and -0.1 the marker reads
 * `color:blue%7C51.5%2C-0.1`, as the bar and the comma are encoded. With `scale=2` the 640x640 map
 * arrives with twice as many pixels each way, for dense screens.
 */
function buildMapUrl(lat: number, lng: number): string {
  const markers = `color:blue${encodeURIComponent(`|${lat},${lng}`)}`;
  const query = `center=${lat},${lng}&zoom=16&scale=2&size=640x640&maptype=roadmap&markers=${markers}&key=${buildSettings.mapsKey}`;
  return `${contentBase}/maps/api/staticmap?${query}`;
}

/** Shows the position that the phone reported, so that the user can see whether it is right. */
@Component({
  selector: 'page-location-troubleshoot',
  imports: [IonContent],
  template: `
    <ion-content class="one-list">
      <div class="cardpad">
        <h1 class="lab">LOCATION</h1>
        <hr />
        <img [src]="mapUrl" alt="Map of your location" />
        <p>
          Your Location is: <b>{{ params.lat }}, {{ params.lng }}</b
          >.
        </p>
        <p><b>Great! We have your location correctly via the map above.</b></p>
        <button type="button" class="btn main" (click)="closeModal()">OK!</button>
      </div>
    </ion-content>
  `,
  styles: `
    page-location-troubleshoot ion-content {
      --padding-top: env(safe-area-inset-top);
      overflow-wrap: anywhere;
    }
    page-location-troubleshoot hr {
      margin: 0;
      border-top: 1px solid var(--qv-line);
    }
    page-location-troubleshoot img {
      width: 100%;
      aspect-ratio: 1;
      max-height: 40vh;
      object-fit: cover;
      border-radius: var(--qv-radius-m);
      background: var(--qv-sunken);
    }
  `,
  encapsulation: ViewEncapsulation.None,
})
export class LocationTroubleshootPage {
  /**
   * Must be set before the first render, since the template reads `params.lat` without a check.
   */
  @Input() params!: { lat: number; lng: number };
  readonly closeModal = injectCloseModal<never>();

  /**
   * Runs at each change detection, but equal coordinates give an equal string, so the image is not
   * loaded again.
   */
  protected get mapUrl(): string {
    return buildMapUrl(this.params.lat, this.params.lng);
  }
}
