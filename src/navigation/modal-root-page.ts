import { Component, Input } from '@angular/core';
import type { PageName } from './page-types';
import { MODAL, PageStack } from './page-stack';

/** The page that every modal holds: a stack of its own, so that a task can push and pop pages and still close as one piece. */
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
