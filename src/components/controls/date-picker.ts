import { Directive } from '@angular/core';

/** Opens the date picker wherever the field is clicked. By themselves, desktop browsers open it only from the small icon in the field. */
@Directive({ selector: 'input[type=date]', host: { '(click)': 'open($event)' } })
export class DatePicker {
  protected open(event: Event): void {
    // Firefox would close it again from its own icon.
    event.preventDefault();
    (event.target as HTMLInputElement).showPicker();
  }
}
