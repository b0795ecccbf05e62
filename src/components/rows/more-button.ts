import { Component, EventEmitter, Input, Output } from '@angular/core';

/** The "more" button of a row. It reacts to the press, and keeps the click from reaching the row. */
@Component({
  selector: 'more-button',
  template: `<button
    type="button"
    class="ib"
    aria-label="more"
    [attr.aria-describedby]="describedBy"
    (mousedown)="press($event)"
    (click)="click($event)"
  ></button>`,
})
export class MoreButton {
  /** The id of the element that says what it belongs to. */
  @Input() describedBy?: string;
  @Output() readonly open = new EventEmitter<void>();
  private pressedAt = -Infinity;

  protected press(event: MouseEvent): void {
    event.stopPropagation();
    this.pressedAt = event.timeStamp;
    this.open.emit();
  }

  /** Opens for a click that no press came before: a keyboard's, whose `detail` is 0, or one that assistive technology makes. */
  protected click(event: MouseEvent): void {
    event.stopPropagation();
    if (!event.detail || event.timeStamp - this.pressedAt > 1000) this.open.emit();
  }
}
