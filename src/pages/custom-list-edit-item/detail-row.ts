import { Component, ElementRef, EventEmitter, Input, Output, inject } from '@angular/core';
import { DatePicker } from '../../components/controls/date-picker';
import { MoreArrow } from '../../components/rows/more-arrow';
import { DateFormatPipe } from '../../components/text/date-pipes';
import type { Day } from '../../core/records';
import { prefersReducedMotion } from '../../platform/reduced-motion';
import { Icon } from '../../theme/icon';

/**
 * A detail in the form. A tap opens its picker; sliding the row to the left uncovers a button that clears it. The browser does the
 * sliding, so the keyboard and screen readers reach the button too.
 */
@Component({
  selector: 'detail-row',
  imports: [DateFormatPipe, DatePicker, Icon, MoreArrow],
  template: `
    @if (day === undefined) {
      <button type="button" class="row one-line tap" (click)="open.emit()">
        <span class="t name">{{ label }}</span>
        <span class="value" [class.unset]="!value">{{ value || 'Select' }}</span>
        <more-arrow />
      </button>
    } @else {
      <label class="row one-line tap">
        <span class="t name">{{ label }}</span>
        <span class="value" [class.unset]="!day">{{ (day | dateFormat) || 'Select' }}</span>
        <qv-icon class="i go down" name="chevron" />
        <input
          #input
          type="date"
          min="1000-01-01"
          [max]="max"
          [value]="day"
          (change)="input.validity.valid && dayChange.emit(input.value)"
          (blur)="input.value = day"
        />
      </label>
    }
    <button
      type="button"
      class="wipe"
      [disabled]="!value && !day"
      [attr.aria-label]="'Clear ' + label"
      (blur)="close()"
      (click)="removeElement($event)"
    >
      <qv-icon class="i" name="trash" />
    </button>
  `,
})
export class DetailRow {
  @Input({ required: true }) label!: string;
  @Input() value = '';
  /** Makes this the row of a date, with the phone's own date picker. Empty for no date. */
  @Input() day?: Day | '';
  @Input() max: Day = '9999-12-31';
  @Output() readonly dayChange = new EventEmitter<Day | ''>();
  @Output() readonly open = new EventEmitter<void>();
  @Output() readonly clear = new EventEmitter<void>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected close(): void {
    this.host.scrollTo({ left: 0, behavior: prefersReducedMotion() ? 'instant' : 'smooth' });
  }

  protected removeElement(event: MouseEvent): void {
    this.close();
    // The button is disabled now, and a keyboard needs a place to go on from. Under a finger the focus would open the date picker.
    if (event.detail === 0) this.host.querySelector<HTMLElement>('button, input')!.focus();
    if (this.day) this.dayChange.emit('');
    else this.clear.emit();
  }
}
