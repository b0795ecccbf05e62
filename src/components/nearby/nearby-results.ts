import { Component, EventEmitter, Input, Output } from '@angular/core';
import { QvCard } from '../controls/qv-card';
import { Tappable } from '../controls/tappable';
import { CenteredSpinner } from '../state/centered-spinner';
import { EmptyItem } from '../state/empty-item';
import { Loaded } from '../state/loaded';
import { DistancePipe } from '../text/distance-pipe';
import { TopOf } from '../state/top-of';
import type { NearbySearch } from './nearby-search';

/**
 * The page's cards for the results of a nearby search, or a row that leads to the radius sheet, below any child marked `empty`.
 * Children marked `notice` are that row's text, where the page has its own.
 */
@Component({
  selector: 'nearby-results',
  imports: [CenteredSpinner, DistancePipe, EmptyItem, Loaded, QvCard, Tappable, TopOf],
  styles: ':host { display: block; }',
  template: `
    @if (of.loading && !of.refreshing && of.results.value?.length) {
      <centered-spinner />
    }
    <qv-loaded skeleton="rows-in-card" [qvTopOf]="of.searchCount" [of]="of.results" [more]="more" [showsFailure]="of.showsEarlierResults">
      <ng-content />
      <div empty>
        <ng-content select="[empty]" />
        <qv-card>
          <empty-item qvTap (click)="changeDistance.emit()">
            <ng-content select="[notice]">
              <span class="name">Couldn't find {{ missing }} within {{ of.radius.value | distance }} {{ where }}.</span>
              <span class="s2">Tap here to change your search radius.</span>
            </ng-content>
          </empty-item>
        </qv-card>
      </div>
    </qv-loaded>
  `,
})
export class NearbyResults<T extends { length: number }> {
  @Input({ required: true }) of!: NearbySearch<T>;
  /** What was searched for: "any verified venues". */
  @Input() missing = '';
  @Input() where = 'of your location';
  /** Told to the user when a next page cannot be loaded. */
  @Input() more?: string;
  @Output() readonly changeDistance = new EventEmitter<void>();
}
