/*
 * Renders the state of the shared `MapResults` and chooses between three views. Venues come first,
 * in sections, if there are any; otherwise a failure without breweries offers a retry, and all
 * else goes to the brewery rows. An empty list there shows a skeleton while loading, then a text
 * that depends on whether an area is known. Venues that find nothing end in that same empty text.
 */
import { Component, Input, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { NO_POSITION } from '../../components/nearby/nearby-search';
import { BreweryItem } from '../../components/rows/brewery-item';
import { VenueItem } from '../../components/rows/venue-item';
import { EmptyItem } from '../../components/state/empty-item';
import { LoadFailure } from '../../components/state/load-failure';
import { Skeleton } from '../../components/state/skeleton';
import { RoundedDistancePipe } from '../../components/text/distance-pipe';
import { PageStack } from '../../navigation/page-stack';
import { MapResults } from './map-results';

/** The map's results as rows. */
@Component({
  selector: 'map-list',
  imports: [BreweryItem, EmptyItem, LoadFailure, QvCard, RoundedDistancePipe, Skeleton, Tappable, VenueItem],
  template: `
    @if (results.segment === 'venues' && venueSections.length) {
      @for (section of venueSections; track section.heading) {
        <qv-card>
          <h2>{{ section.heading }}</h2>
          @for (item of section.items; track $index) {
            <venue-item qvTap [venue]="item.venue" [isDetailPush]="true" (click)="stack.push('VenuePage', { venue: item.venue })">
              @if (item.distance && item.distance < 50) {
                <b class="s2 away">{{ item.distance | roundedDistance }} away</b>
              }
            </venue-item>
          }
        </qv-card>
      }
    } @else if (results.hasFailed && !results.mapBreweries?.length) {
      <load-failure (retry)="results.refresh({ withOverlay: true })" />
    } @else {
      <qv-card>
        @for (brewery of results.mapBreweries; track $index) {
          <brewery-item
            qvTap
            [brewery]="brewery"
            [showLocation]="true"
            [showBreweryType]="true"
            [showRating]="true"
            [isDetailPush]="true"
            (click)="stack.push('BreweryPage', { brewery })"
          />
        } @empty {
          @if (loading) {
            <qv-skeleton of="rows" />
          } @else {
            <empty-item>
              {{ results.area ? "We couldn't find any " + results.segment + ' in this area! Try another area?' : noPosition }}
              @if (results.area && results.filter) {
                <span class="s2"
                  >Your filter shows only <b>{{ results.filter }}</b>.</span
                >
              }
            </empty-item>
          }
        }
      </qv-card>
    }
  `,
})
export class MapList {
  /**
   * Matters only while there are no rows: results that are already there stay visible during a
   * load.
   */
  @Input() loading = false;

  /**
   * Stands in for the "couldn't find any" text as long as `results.area` is not set, since nothing
   * has been searched yet.
   */
  protected readonly noPosition = NO_POSITION;
  /**
   * `MapPage` provides this object, so the list sees the same segment, area and filter as the page
   * and its retry refreshes both.
   */
  protected readonly results = inject(MapResults);
  protected readonly stack = inject(PageStack);

  /**
   * Leaves out empty sections: no verified venues and three others give the single section
   * "Venues", and none at all gives length 0, which sends the template on to its other branches.
   * The array is new at each read, so the template tracks sections by heading, and the headings
   * must stay distinct.
   */
  protected get venueSections() {
    return [
      { heading: 'Quorvel Verified Venues', items: this.results.verifiedVenues },
      { heading: 'Venues', items: this.results.nonVerifiedVenues },
    ].filter(section => section.items.length);
  }
}
