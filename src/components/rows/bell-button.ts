import { Component, EventEmitter, Input, Output } from '@angular/core';
import { Icon } from '../../theme/icon';

/** The bell at the end of a row that one can subscribe to. Its click does not reach the row. */
@Component({
  selector: 'bell-button',
  imports: [Icon],
  template: `
    <button type="button" class="ib" [attr.aria-label]="label" [attr.aria-pressed]="isOn" (click)="$event.stopPropagation(); ring.emit()">
      <qv-icon [name]="isOn ? 'bell-on' : 'bell'" />
    </button>
  `,
  styles: ':host { display: contents }',
})
export class BellButton {
  @Input({ required: true }) label!: string;
  @Input() isOn = false;
  @Output() readonly ring = new EventEmitter<void>();
}
