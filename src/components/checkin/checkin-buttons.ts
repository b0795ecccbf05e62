import { Component, EventEmitter, Input, Output, inject } from '@angular/core';
import type { Checkin, ToastBlock } from '../../core/records';
import { Toasting } from './toasting';

/** The comment and toast buttons of a check-in, for its author and the author's friends. */
@Component({
  selector: 'checkin-buttons',
  host: { class: 'acts' },
  template: `
    @let icon = toasts?.auth_toast ? toasts?.custom_active_icon : toasts?.custom_icon;
    <button type="button" class="tap" [attr.aria-describedby]="cardId" (click)="comment.emit($event)">
      <span class="i i22 comment-sign"></span>Comment
    </button>
    <button
      type="button"
      class="tap"
      aria-label="toast"
      [attr.aria-describedby]="cardId"
      [attr.aria-pressed]="!!toasts?.auth_toast"
      (click)="toast($event)"
    >
      @if (icon) {
        <img class="i i22" [src]="icon" alt="" />
      } @else {
        <span class="i i22 toast-sign"></span>
      }
      Toast
    </button>
  `,
})
export class CheckinButtons {
  private readonly toasting = inject(Toasting);

  @Input({ required: true }) checkin!: Checkin;
  /** The id of the card among others, whose name tells whose check-in the buttons are for. */
  @Input() cardId?: string;
  @Output() readonly comment = new EventEmitter<Event>();

  /** Some responses omit the toasts. */
  protected get toasts(): ToastBlock | undefined {
    return this.checkin.toasts;
  }

  protected toast(event: Event): void {
    event.stopPropagation();
    void this.toasting.toggle(this.checkin);
  }
}
