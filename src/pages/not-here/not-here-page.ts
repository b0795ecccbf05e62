import { Component, Input } from '@angular/core';
import { IonContent, IonHeader, IonTitle, IonToolbar } from '@ionic/angular';
import { BackButton } from '../../navigation/back-buttons';

/** Stands for every page that has not been built yet. */
@Component({
  selector: 'page-not-here',
  imports: [BackButton, IonContent, IonHeader, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Not here yet</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="qv-message">
        <img class="art" src="assets/icons/empty.svg" alt="" />
        <p>This page is not here yet.</p>
      </div>
    </ion-content>
  `,
})
export class NotHerePage {
  @Input() params?: object;
}
