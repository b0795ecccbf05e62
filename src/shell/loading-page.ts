import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { CenteredSpinner } from '../components/state/centered-spinner';

/** Shown until it is known whether a user is signed in. index.html shows the same picture before the scripts have loaded. */
@Component({
  selector: 'page-loading',
  imports: [CenteredSpinner, IonContent],
  template: '<ion-content class="cover"><centered-spinner /></ion-content>',
})
export class LoadingPage {}
