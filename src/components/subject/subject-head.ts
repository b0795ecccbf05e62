import { Component, Input } from '@angular/core';
import { RowPicture } from '../rows/row-picture';

/**
 * The head card of a venue, brewery or event. A child marked `mark` follows the name, one marked `beside` stands at the end of its row,
 * and all others go below.
 */
@Component({
  selector: 'subject-head',
  imports: [RowPicture],
  host: { class: 'card subject plain' },
  template: `
    <div class="what">
      <row-picture [src]="picture" [large]="large" placeholder="assets/icons/placeholder-venue.svg" />
      <div class="names">
        <div class="t">
          <h2>{{ name }} <ng-content select="[mark]" /></h2>
          <span class="s2">{{ kind }}</span>
        </div>
        <ng-content select="[beside]" />
      </div>
    </div>
    <ng-content />
  `,
})
export class SubjectHead {
  @Input({ required: true }) name: string | undefined;
  /** The line below the name. */
  @Input() kind?: string;
  @Input({ required: true }) picture: string | undefined;
  /** What a tap on the picture opens. */
  @Input() large?: string | false;
}
