import { Component, Input, inject } from '@angular/core';
import { PAGE_FRAME } from '../../components/page-frame';
import { MODAL, PageStack } from '../../navigation/page-stack';

/** The placeholder for every page that has not been built yet. */
@Component({
  selector: 'page-not-here',
  imports: [PAGE_FRAME],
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
