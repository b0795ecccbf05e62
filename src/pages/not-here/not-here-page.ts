import { Component, Input, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Message } from '../../components/state/message';
import { BackButton, CloseButton } from '../../navigation/back-buttons';
import { MODAL, PageStack } from '../../navigation/page-stack';

/** Stands for every page that has not been built yet. */
@Component({
  selector: 'page-not-here',
  imports: [BackButton, CloseButton, IonContent, IonHeader, IonTitle, IonToolbar, Message],
  template: `
    <ion-header>
      <ion-toolbar>
        @if (isModal) {
          <qv-close-button slot="start" />
        } @else {
          <qv-back-button slot="start" />
        }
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

  /** It is the first page of a modal: there is nothing to go back to. */
  protected readonly isModal = !!inject(MODAL, { optional: true }) && !inject(PageStack).opening;
}
