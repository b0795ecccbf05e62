/*
 * Takes a price from the user and hands it to the opener as text with two decimals. On iOS each
 * input is reformatted by centsFirst and a paste is read by withCents; elsewhere the text stays as
 * typed until it is saved. Both ways end in setPrice, which reports the price through the callback
 * in params and then leaves the page.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { FormField } from '../../components/controls/form-field';
import { QvCard } from '../../components/controls/qv-card';
import { PAGE_FRAME } from '../../components/page-frame';
import { trackPageViews } from '../../core/phone/page-views';
import { PageStack } from '../../navigation/page-stack';
import { Platform } from '../../platform/platform';
import { centsFirst, withCents } from './price-text';

const NO_AMOUNT = 'Please enter an amount, such as 12.50.';

/** Enters what an item of a list has cost. */
@Component({
  selector: 'page-custom-list-edit-set-price',
  imports: [PAGE_FRAME, FormField, FormsModule, IonButton, IonButtons, QvCard],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Set Price</ion-title>
        <ion-buttons slot="end"><ion-button (click)="setPrice()">Save</ion-button></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-card>
        <form class="cardpad" (submit)="$event.preventDefault(); setPrice()">
          <qv-field label="Price" [error]="error">
            @if (isIos) {
              <input
                #field
                type="tel"
                placeholder="Enter a Price"
                [value]="price ?? ''"
                (input)="onPriceChangediOS(field)"
                (paste)="paste($event)"
              />
            } @else {
              <!-- A field of type "number" drops the comma of "12,50" where the phone's language has a decimal point. -->
              <input
                name="price"
                inputmode="decimal"
                placeholder="Enter a Price"
                autocomplete="off"
                [(ngModel)]="price"
                (ngModelChange)="error = ''"
              />
            }
          </qv-field>
          <button type="submit" class="btn main">Save</button>
        </form>
      </qv-card>
    </ion-content>
  `,
})
export class CustomListEditSetPricePage implements OnInit {
  @Input() params!: {
    price: string | null;
    /** Called without a price when none was entered. */
    onPriceEntered: (price: string | null) => void;
  };

  private readonly stack = inject(PageStack);
  protected readonly isIos = inject(Platform).isIos;
  protected price: string | null = null;
  protected error = '';

  constructor() {
    trackPageViews('CustomListEditSetPricePage');
  }

  ngOnInit(): void {
    // Inputs are not set yet in the constructor, hence the copy here. Edits change the copy, and
    // params.price keeps the old value.
    this.price = this.params.price;
  }

  /** The phone's number pad has no decimal point. */
  protected onPriceChangediOS(field: HTMLInputElement): void {
    // The field is written directly as well, because its binding acts only when price changes.
    // Deleting a digit of "0.00" leaves "0.0", which becomes "0.00" again: price is unchanged, and
    // the field would go on showing "0.0".
    this.price = field.value = centsFirst(field.value);
    this.error = '';
  }

  /** A pasted price is complete, and may come with its currency: "12,50 €". */
  protected paste(event: ClipboardEvent): void {
    // Otherwise the browser would insert the text and raise an input event, and centsFirst would
    // make "0.12" of a "12" pasted into the empty field, not "12.00".
    event.preventDefault();
    const price = withCents(event.clipboardData!.getData('text'));
    // Text without a readable amount leaves the earlier price in place.
    this.price = price ?? this.price;
    this.error = price === null ? NO_AMOUNT : '';
  }

  protected setPrice(): void {
    const price = withCents(this.price);
    // Text that is no amount, such as "45k", keeps the page open. An empty or blank field passes
    // and is reported as null.
    if (price === null && this.price?.trim()) {
      this.error = NO_AMOUNT;
      return;
    }
    this.params.onPriceEntered(price);
    void this.stack.pop();
  }
}
