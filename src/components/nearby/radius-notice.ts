import { Component, EventEmitter, Input, Output } from '@angular/core';
import { QvCard } from '../controls/qv-card';
import { Tappable } from '../controls/tappable';
import { EmptyItem } from '../state/empty-item';
import { DistancePipe } from '../text/distance-pipe';

/** Stands in place of an empty nearby list, and leads to the radius sheet. */
@Component({
  selector: 'radius-notice',
  imports: [DistancePipe, EmptyItem, QvCard, Tappable],
  template: `
    <qv-card>
      <empty-item qvTap (click)="changeRadius.emit()">
        <span class="name">Couldn't find {{ missing }} within {{ radius | distance }} of your location.</span>
        <span class="s2">Tap here to change your search radius.</span>
      </empty-item>
    </qv-card>
  `,
})
export class RadiusNotice {
  /** What was searched for: "any verified venues". */
  @Input({ required: true }) missing!: string;
  @Input({ required: true }) radius!: number;
  @Output() readonly changeRadius = new EventEmitter<void>();
}
