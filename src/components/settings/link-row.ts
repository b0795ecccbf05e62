import { Component, Input } from '@angular/core';
import { MoreArrow } from '../rows/more-arrow';

/** A row that opens a page or a link: `<button link-row (click)="…">Help</button>`. */
@Component({
  selector: 'button[link-row]',
  imports: [MoreArrow],
  host: { type: 'button', class: 'row tap one-line' },
  template: `
    <span class="t">
      <span class="name"><ng-content /></span>
      @if (detail) {
        <span class="s2">{{ detail }}</span>
      }
    </span>
    @if (count !== undefined) {
      <span>{{ count }}</span>
    }
    <more-arrow />
  `,
})
export class LinkRow {
  /** A second line under the name. */
  @Input() detail?: string;
  /** A number at the row's end. */
  @Input() count?: number;
}
