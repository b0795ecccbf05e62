import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** Stands in place of an empty list, with an explanation. The page may listen for clicks on it. */
@Component({
  selector: 'empty-item',
  imports: [IonIcon],
  host: { class: 'row tap' },
  template: '<ion-icon class="i" src="assets/icons/help.svg" aria-hidden="true" /><div class="t"><ng-content /></div>',
})
export class EmptyItem {}
