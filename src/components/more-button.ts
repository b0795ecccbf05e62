import { Component, EventEmitter, Output } from '@angular/core';
import { IonIcon } from '@ionic/angular';

/** The "more" sign of a row. It answers the press itself, and the tap goes no further. */
@Component({
  selector: 'more-button',
  imports: [IonIcon],
  template: `
    <button type="button" class="ib" aria-label="more" (mousedown)="press($event)" (click)="click($event)">
      <ion-icon src="assets/icons/more.svg" aria-hidden="true" />
    </button>
  `,
})
export class MoreButton {
  @Output() readonly open = new EventEmitter<void>();
  private pressedAt = -Infinity;

  protected press(event: MouseEvent): void {
    event.stopPropagation();
    this.pressedAt = event.timeStamp;
    this.open.emit();
  }

  /** Keyboards click without a press. */
  protected click(event: MouseEvent): void {
    event.stopPropagation();
    if (event.timeStamp - this.pressedAt > 1000) this.open.emit();
  }
}
