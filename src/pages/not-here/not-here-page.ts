import { Component, Input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Message } from '../../components/message';
import { BackButton } from '../../navigation/back-buttons';

/** Stands for every page that has not been built yet. */
@Component({
  selector: 'page-not-here',
  imports: [BackButton, IonContent, IonHeader, IonTitle, IonToolbar, Message],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Not here yet</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <qv-message>This page is not here yet.</qv-message>
    </ion-content>
  `,
})
export class NotHerePage {
  @Input() params: object | undefined;
}
