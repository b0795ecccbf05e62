import { Component, Input } from '@angular/core';
import type { PageName } from './page-types';
import { MODAL, PageStack } from './page-stack';

/** The root of every modal. It gives the modal its own page stack, so that pages in it can push and pop. */
@Component({
  selector: 'page-modal-root',
  imports: [PageStack],
  providers: [{ provide: MODAL, useExisting: ModalRootPage }],
  template: '<qv-page-stack [root]="{ page: params.rootPage, params: params.params }" />',
})
export class ModalRootPage {
  @Input() params!: { rootPage: PageName; params?: unknown };

  /** Set by Ionic. */
  modal!: HTMLIonModalElement;
}
