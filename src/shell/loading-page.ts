import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { CenteredSpinner } from '../components/state/centered-spinner';

/** The first page: shown until it is known whether somebody is signed in. index.html draws the same picture before the code is there. */
@Component({
  selector: 'page-loading',
  imports: [CenteredSpinner, IonContent],
  template: '<ion-content class="cover"><centered-spinner /></ion-content>',
})
export class LoadingPage {}
