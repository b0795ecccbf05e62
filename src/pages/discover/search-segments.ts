/*
 * Shows a bar with three kinds of result and binds the choice both ways to `segment` of the
 * injected `DiscoverSearch`, so this component keeps no choice of its own.
 */
import { Component, inject } from '@angular/core';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { SegmentBar } from '../../components/segment-bar';
import { DiscoverSearch } from './discover-search';

/** Beers, breweries or venues of the results. */
@Component({
  selector: 'search-segments',
  imports: [IonToolbar, SegmentBar],
  template: `
    <ion-toolbar>
      <qv-segment [options]="options" [(value)]="search.segment" />
    </ion-toolbar>
  `,
})
export class SearchSegments {
  protected readonly search = inject(DiscoverSearch);
  /**
   * `as const` keeps each value a literal type instead of widening it to `string`.
   */
  protected readonly options = [
    { value: 'beer', text: 'Beer' },
    { value: 'brewery', text: 'Brewery' },
    { value: 'venue', text: 'Venue' },
  ] as const;
}
