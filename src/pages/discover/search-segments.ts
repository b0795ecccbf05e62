import { Component, inject } from '@angular/core';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { DiscoverSearch, Segment } from './discover-search';

/** Beers, breweries or venues of the results. */
@Component({
  selector: 'search-segments',
  imports: [IonLabel, IonSegment, IonSegmentButton, IonToolbar],
  template: `
    <ion-toolbar>
      <ion-segment mode="md" [value]="search.segment" (ionChange)="select($event.detail.value)">
        <ion-segment-button value="beer"><ion-label>Beer</ion-label></ion-segment-button>
        <ion-segment-button value="brewery"><ion-label>Brewery</ion-label></ion-segment-button>
        <ion-segment-button value="venue"><ion-label>Venue</ion-label></ion-segment-button>
      </ion-segment>
    </ion-toolbar>
  `,
})
export class SearchSegments {
  protected readonly search = inject(DiscoverSearch);

  protected select(segment: unknown): void {
    this.search.segment = segment as Segment;
  }
}
