/*
 * Stands one component in for four of the app's pages, so that stacks, modals, alerts and closing
 * can be tried without real content. Its buttons push or open 'BeerPage', one of the four names,
 * so with `testPages` in use each step leads to the same component again. What an overlay resolves
 * to lands in `answer`, and the view hooks write to `lifecycle`; the template shows both as text.
 */
import { Component, Input, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BackButton, CloseButton } from '../../src/navigation/back-buttons';
import { injectCloseModal } from '../../src/navigation/close-modal';
import { injectClosePage } from '../../src/navigation/close-page';
import { Overlays } from '../../src/navigation/overlays';
import { PageStack } from '../../src/navigation/page-stack';
import type { PageName } from '../../src/navigation/page-types';
import { pageTable } from '../../src/pages/page-table';

/** A page that pushes itself, for testing the stacks. */
@Component({
  selector: 'test-page',
  imports: [BackButton, CloseButton, IonContent, IonHeader, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        @if (params?.isModal) {
          <qv-close-button slot="start" />
        }
        <qv-back-button slot="start" />
        <ion-title>{{ title }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <p class="lifecycle">{{ lifecycle.join(', ') }}</p>
      <p class="answer">{{ answer }}</p>
      <label><input type="checkbox" [checked]="isClosable" (change)="isClosable = !isClosable" />May close</label>
      <button class="btn main" (click)="push('BeerPage', { title: title + ' next' })">Push</button>
      <button class="btn line" (click)="openModal()">Open modal</button>
      <button class="btn line" (click)="ask()">Ask</button>
      <button class="btn line" (click)="closeModal('from ' + title)">Close with a result</button>
      <button class="btn line" (click)="closeLater()">Close after a response</button>
      <div style="height: 2000px"></div>
      <p>The end</p>
    </ion-content>
  `,
})
class TestPage {
  @Input() params?: { title?: string; isModal?: boolean };

  readonly closeModal = injectCloseModal<string>();
  private readonly closePage = injectClosePage();
  protected readonly stack = inject(PageStack);
  private readonly overlays = inject(Overlays);
  // Untyped: the parameters of the pages that this one replaces do not matter here.
  protected readonly push = this.stack.push.bind(this.stack) as (page: string, params: object) => Promise<boolean>;

  /**
   * Entries are appended and not cleared, so a page that was left and entered again shows both
   * visits in order.
   */
  protected readonly lifecycle: string[] = [];
  protected answer = '';
  protected isClosable = true;

  /**
   * Pushing adds ' next' to the current title, so depth can be read from it: 'First', 'First
   * next', 'First next next'.
   */
  protected get title(): string {
    return this.params?.title ?? 'First';
  }

  ionViewWillEnter(): void {
    this.lifecycle.push('will enter');
  }

  ionViewDidEnter(): void {
    this.lifecycle.push('did enter');
  }

  ionViewWillLeave(): void {
    this.lifecycle.push('will leave');
  }

  ionViewDidLeave(): void {
    this.lifecycle.push('did leave');
  }

  /**
   * Gives the state of the checkbox at the moment of the call; it starts ticked.
   */
  mayClose(): boolean {
    return this.isClosable;
  }

  /**
   * The answer changes only when the modal's promise resolves: 'from Modal' would show as 'modal:
   * from Modal'.
   */
  protected async openModal(): Promise<void> {
    const open = this.overlays.modal.bind(this.overlays) as (page: string, params: object) => Promise<unknown>;
    this.answer = `modal: ${await open('BeerPage', { title: 'Modal', isModal: true })}`;
  }

  /**
   * The page closes on a response of any status, but a failed request makes `fetch` reject and
   * `closePage` is not reached.
   */
  protected async closeLater(): Promise<void> {
    await fetch('/late-response');
    await this.closePage();
  }

  /**
   * 'No' carries no value, so it reads 'alert: undefined', as does a missing answer.
   */
  protected async ask(): Promise<void> {
    const answer = await this.overlays.alert({ header: 'Really?', choices: [{ text: 'No' }, { text: 'Yes', value: true }] });
    this.answer = `alert: ${answer?.value}`;
  }
}

const names: PageName[] = ['MapPage', 'ProfilePage', 'InboxPage', 'BeerPage'];

/**
 * `load` comes after the spread and so replaces the real one, while the other settings of the
 * entry stay.
 */
export const testPages = Object.fromEntries(names.map(name => [name, { ...pageTable[name], load: async () => ({ [name]: TestPage }) }]));
