import { Component, Input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { BeerItem } from '../../components/rows/beer-item';
import { MoreArrow } from '../../components/rows/more-arrow';
import { EmptyItem } from '../../components/state/empty-item';
import { trackPageViews } from '../../core/phone/page-views';
import { Beer } from '../../core/records';
import { injectCloseModal } from '../../navigation/close-modal';

/** Shows beers that a new one may be a duplicate of. Returns the one that the user meant, or true if it is none of them. */
@Component({
  selector: 'page-create-beer-check',
  imports: [PAGE_FRAME, BeerItem, EmptyItem, IonButton, IonButtons, MoreArrow, QvCard, Tappable],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-button (click)="closeModal()">Cancel</ion-button></ion-buttons>
        <ion-title>Search</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-card>
        <h2>Are any of these beers what you are looking for?</h2>
        @for (beer of params.beers; track beer) {
          <beer-item
            qvTap
            [beer]="beer"
            [hasHad]="beer.has_had"
            [showAbvIbu]="false"
            rating="none"
            [showMore]="false"
            (click)="closeModal(beer)"
          >
            <more-arrow slot="custom-content-header" />
          </beer-item>
        }
        <empty-item qvTap (click)="closeModal(true)">
          <span class="name">Still can't find a match?</span>
          <span class="s2">Tap here to add your beer.</span>
        </empty-item>
      </qv-card>
    </ion-content>
  `,
})
export class CreateBeerCheckPage {
  @Input() params!: { beers: Beer[] };
  readonly closeModal = injectCloseModal<Beer | true>();

  constructor() {
    trackPageViews('CreateBeerCheck');
  }
}
