import { Component, Input } from '@angular/core';
import { IonContent, IonHeader, IonIcon, IonTitle, IonToolbar } from '@ionic/angular';
import { BackButton } from '../../navigation/back-buttons';

/** Stands for every page that has not been built yet. */
@Component({
  selector: 'page-not-here',
  imports: [BackButton, IonContent, IonHeader, IonIcon, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Not here yet</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="msg">
        <ion-icon class="art" src="assets/icons/empty.svg" aria-hidden="true" />
        <p>This page is not here yet.</p>
      </div>
    </ion-content>
  `,
})
export class NotHerePage {
  @Input() params?: object;
}
