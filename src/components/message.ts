import { Component, Input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** What stands where there is nothing to show: one sentence and, behind it, at most one button that leads on. */
@Component({
  selector: 'qv-message',
  imports: [IonIcon],
  host: { class: 'msg' },
  template: `
    @if (kind === 'empty') {
      <ion-icon class="art" src="assets/icons/empty.svg" aria-hidden="true" />
    } @else {
      <ion-icon class="sad" src="assets/icons/sad.svg" aria-hidden="true" />
    }
    <ng-content />
  `,
})
export class Message {
  @Input() kind: 'empty' | 'error' = 'empty';
}
