import { Component, EventEmitter, Input, Output } from '@angular/core';
import { SegmentBar, SegmentOption } from '../controls/segment-bar';

/** The heading above a page's feeds, with the segments that choose among them. The projected content is the heading. */
@Component({
  selector: 'feed-head',
  imports: [SegmentBar],
  host: { class: 'feed-head' },
  template: '<h2><ng-content /></h2><qv-segment [options]="options" [value]="value" (valueChange)="valueChange.emit($event)" />',
})
export class FeedHead<V extends string> {
  @Input({ required: true }) options!: readonly SegmentOption<V>[];
  @Input({ required: true }) value!: V;
  @Output() readonly valueChange = new EventEmitter<V>();
}
