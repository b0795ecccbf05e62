/*
 * Shows beers in one of two ways, decided by whether the opener passes a list. A given list is
 * drawn directly, each row opening the page of its beer, and nothing is requested. Without a list
 * the page loads the collaborations of the given brewery, with pull to refresh and further pages
 * handled through the loader. The template and ngOnInit test the same parameter, so they must stay
 * in step.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { BeerItem } from '../../components/rows/beer-item';
import { BreweryBeers } from '../../components/rows/brewery-beers';
import { BreweryService } from '../../core/data/brewery-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { Beer, Brewery } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';

/** The beers that the page is given, or else the collaborations of a brewery. */
@Component({
  selector: 'page-simple-beer-list',
  imports: [PAGE_FRAME, BeerItem, BreweryBeers, QvCard, Tappable],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>{{ params.title || 'Collaborations' }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      @if (params.beers; as entries) {
        <qv-card>
          @for (entry of entries; track entry) {
            @let beer = entry.beer;
            <beer-item qvTap [beer]="beer" [showAbvIbu]="false" [hasHad]="beer.has_had" (click)="stack.push('BeerPage', { beer })" />
          }
        </qv-card>
      } @else {
        <qv-refresher slot="fixed" [refresh]="collaborations.reload" />
        <qv-loaded skeleton="rows-in-card" more="Could not load next page of beers." [of]="collaborations">
          <qv-card><brewery-beers [beers]="collaborations.value?.items" /></qv-card>
        </qv-loaded>
      }
    </ion-content>
  `,
})
export class SimpleBeerListPage implements OnInit {
  /**
   * An empty beers array still counts as a given list: it is truthy, so an empty card is shown and
   * the brewery is not asked. A missing title becomes 'Collaborations' in both modes.
   */
  @Input() params!: { brewery?: Pick<Brewery, 'brewery_id'>; beers?: { beer: Beer }[]; title?: string };

  private readonly brewerySvc = inject(BreweryService);
  protected readonly stack = inject(PageStack);

  /**
   * The function reads params when it is called, not when the field is created, since inputs are
   * not set at that point. Being async, it gives a promise in both cases: without a brewery it
   * resolves to undefined and sends no request.
   */
  protected readonly collaborations = loader(
    async () => this.params.brewery && this.brewerySvc.collabBeers(this.params.brewery.brewery_id),
    'Could not load brewery beers',
  );

  constructor() {
    trackPageViews('SimpleBeerListPage');
  }

  ngOnInit(): void {
    // Loading a list that the template would never show is avoided here.
    if (!this.params.beers) void this.collaborations.load();
  }
}
