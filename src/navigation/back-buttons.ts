import { Component, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PageStack } from './page-stack';

/** Leads back to the page below; not there on the first page of a stack. Stands in the toolbar's start slot. */
@Component({
  selector: 'qv-back-button',
  imports: [IonButton, IonButtons, IonIcon],
  template: `
    @if (shown) {
      <ion-buttons>
        <ion-button aria-label="Back" (click)="stack.pop()"><ion-icon slot="icon-only" src="assets/icons/back.svg" /></ion-button>
      </ion-buttons>
    }
  `,
})
export class BackButton implements OnInit {
  protected readonly stack = inject(PageStack);
  protected shown = false;

  async ngOnInit(): Promise<void> {
    this.shown = this.stack.opening || (await this.stack.canGoBack());
  }
}

/** Closes the modal, after its first page has agreed. */
@Component({
  selector: 'qv-close-button',
  imports: [IonButton, IonButtons, IonIcon],
  template: `
    <ion-buttons>
      <ion-button aria-label="Close" (click)="close()"><ion-icon slot="icon-only" src="assets/icons/close.svg" /></ion-button>
    </ion-buttons>
  `,
})
export class CloseButton {
  private readonly stack = inject(PageStack);

  protected async close(): Promise<void> {
    if (await this.stack.mayClose()) await this.stack.closeModal();
  }
}
