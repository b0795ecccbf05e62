/*
 * Shows a venue's menus as radio buttons in a modal, led by an option for all of them. A click,
 * Enter or Space on an option closes the modal with that option as its result, while Cancel closes
 * it without one, so the opener must be ready for an undefined result.
 */
import { Component, Input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { QvCard } from '../../components/controls/qv-card';
import { PAGE_FRAME } from '../../components/page-frame';
import { trackPageViews } from '../../core/phone/page-views';
import type { MenuOption } from '../../core/records';
import { injectCloseModal } from '../../navigation/close-modal';

/**
 * MenusPage passes the same id 'all' as the selected one while it shows every menu, which is how
 * this option comes to be marked. One shared object also gives the template's tracking a stable
 * identity.
 */
const allMenus: MenuOption = { menu_id: 'all', menu_name: 'All Menus' };

/** Picks one of a venue's menus, or all of them. */
@Component({
  selector: 'page-menu-filter',
  imports: [PAGE_FRAME, IonButton, IonButtons, IonRadio, IonRadioGroup, QvCard],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-button (click)="closeModal()">Cancel</ion-button></ion-buttons>
        <ion-title>Select Menu</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-card>
        <ion-radio-group aria-label="Menu" [value]="params.selected">
          @for (option of options; track option) {
            <!-- The group reports only changes, and the marked option must close the modal too. -->
            <ion-radio
              class="row tap one-line"
              labelPlacement="end"
              justify="start"
              [value]="option.menu_id"
              (click)="closeModal(option)"
              (keydown.enter)="closeModal(option)"
              (keydown.space)="closeModal(option)"
              >{{ option.menu_name }}</ion-radio
            >
          }
        </ion-radio-group>
      </qv-card>
    </ion-content>
  `,
})
export class MenuFilterPage {
  /**
   * The caller lists only the venue's own menus, as the option for all is added here. The selected
   * value must equal the menu_id of an option, or no radio button is marked.
   */
  @Input({ required: true }) params!: { menuOptions: MenuOption[]; selected: MenuOption['menu_id'] };
  readonly closeModal = injectCloseModal<MenuOption>();

  constructor() {
    trackPageViews('MenuFilterPage');
  }

  /**
   * Each read builds a new array around the same option objects. The template tracks by object, so
   * the radio buttons stay in place.
   */
  protected get options(): MenuOption[] {
    return [allMenus, ...this.params.menuOptions];
  }
}
