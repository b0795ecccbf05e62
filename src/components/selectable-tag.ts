import { Component, Input } from '@angular/core';
import { IonIcon } from '@ionic/angular';

/** A flavour as a luggage label. The page that holds it handles the taps. */
@Component({
  selector: 'tag',
  imports: [IonIcon],
  host: { role: 'button', tabindex: '0', class: 'tag', '[class.selected]': 'selected', '[attr.aria-pressed]': 'selected' },
  template: `{{ text }}<ion-icon aria-hidden="true" [src]="selected ? 'assets/icons/check.svg' : 'assets/icons/plus.svg'" />`,
})
export class SelectableTag {
  @Input({ required: true }) text!: string;
  @Input() selected = false;
}
