import { Component, EventEmitter, Output } from '@angular/core';

/** The "more" sign of a row. It answers the press itself, and the tap goes no further. */
@Component({
  selector: 'more-button',
  template: '<button type="button" class="ib" aria-label="more" (mousedown)="press($event)" (click)="click($event)"></button>',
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
