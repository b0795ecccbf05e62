import { Component, EventEmitter, Input, Output } from '@angular/core';
import { MoreArrow } from '../rows/more-arrow';
import { TrackClick } from './track-click';

/** A card's heading that opens the page with all of its content. */
@Component({
  selector: 'card-heading',
  imports: [MoreArrow, TrackClick],
  template: '<h2><button type="button" class="hit" [qvTrack]="track" (click)="open.emit()"><ng-content /><more-arrow /></button></h2>',
})
export class CardHeading {
  /** The analytics event of a tap. */
  @Input() track?: string;
  @Output() readonly open = new EventEmitter<void>();
}
