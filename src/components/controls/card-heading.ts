import { Component, EventEmitter, Output } from '@angular/core';
import { MoreArrow } from '../rows/more-arrow';

/** A card's heading that opens the page with all of its content. */
@Component({
  selector: 'card-heading',
  imports: [MoreArrow],
  template: '<h2><button type="button" class="hit" (click)="open.emit()"><ng-content /><more-arrow /></button></h2>',
})
export class CardHeading {
  @Output() readonly open = new EventEmitter<void>();
}
