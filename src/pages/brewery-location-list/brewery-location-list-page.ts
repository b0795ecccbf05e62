/*
 * Lists the places it is given and opens a venue's page on a tap. It makes no request, so the
 * caller must pass all the places to be shown.
 */
import { Component, Input, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { VenueItem } from '../../components/rows/venue-item';
import { trackPageViews } from '../../core/phone/page-views';
import type { Venue } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';

/** A brewery's own places. */
@Component({
  selector: 'page-brewery-location-list',
  imports: [PAGE_FRAME, QvCard, Tappable, VenueItem],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Brewery Locations</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-card>
        @for (place of params.venues; track place) {
          <venue-item qvTap [venue]="place.venue" (click)="stack.push('VenuePage', { venue: place.venue })" />
        }
      </qv-card>
    </ion-content>
  `,
})
export class BreweryLocationListPage {
  /**
   * The empty default lets the template read `params.venues` when the page is opened without
   * params. Missing venues simply give a card without rows. Each venue sits in a wrapper object,
   * which the template unwraps before passing it on.
   */
  @Input() params: { venues?: { venue: Venue }[] } = {};

  protected readonly stack = inject(PageStack);

  constructor() {
    trackPageViews('BreweryLocationListPage');
  }
}
