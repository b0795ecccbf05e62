import { Component, DestroyRef, Input, inject } from '@angular/core';
import { StatusBar } from '../platform/status-bar';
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

  constructor() {
    const statusBar = inject(StatusBar);
    void statusBar.countModal(1);
    inject(DestroyRef).onDestroy(() => void statusBar.countModal(-1));
  }
}
