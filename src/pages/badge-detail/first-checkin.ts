import { Component, Input } from '@angular/core';
import { DateFormatPipe } from '../../components/text/date-pipes';
import type { DateText } from '../../core/records';

/** The words of a row: what was checked in, and when for the first time. */
@Component({
  selector: 'first-checkin',
  imports: [DateFormatPipe],
  host: { class: 't' },
  template: `
    <span class="name"><ng-content /></span>
    <span class="s2">First Check-in: {{ at | dateFormat: 'mediumDate' }}</span>
  `,
})
export class FirstCheckin {
  @Input({ required: true }) at?: DateText;
}
