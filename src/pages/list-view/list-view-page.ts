import { Component, Input, OnInit, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { BeerList } from '../../components/rows/beer-list';
import { VenueItem } from '../../components/rows/venue-item';
import { PluralizePipe } from '../../components/text/text-pipes';
import { ApiService } from '../../core/api/api-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { BeerItem, DiscoverTile, Items, Venue } from '../../core/records';
import { fromBeerAndBrewery } from '../../core/records/models';
import { PageStack } from '../../navigation/page-stack';

/** A list of beers or venues that the service features. */
@Component({
  selector: 'page-list-view',
  imports: [PAGE_FRAME, BeerList, PluralizePipe, QvCard, Tappable, VenueItem],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Featured List</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      @if (list.value?.title || list.loading) {
        <!-- While the list loads, its heading only keeps its place, so that the rows do not jump. -->
        <div class="feed-head" [style.visibility]="list.loading ? 'hidden' : null">
          <h2>{{ list.value?.title ?? '-' }}</h2>
          <p class="s2 cardsub">{{ list.value?.kind ?? 'beers' | pluralize: list.value?.length ?? 0 : true }}</p>
        </div>
      }
      <qv-loaded skeleton="rows-in-card" [of]="list">
        <qv-card>
          <beer-list [beers]="list.value?.beers ?? []" [showAbvIbu]="false" />
          @for (venue of list.value?.venues; track venue) {
            <venue-item qvTap [venue]="venue" (click)="stack.push('VenuePage', { venue })" />
          }
        </qv-card>
      </qv-loaded>
    </ion-content>
  `,
})
export class ListViewPage implements OnInit {
  /** The endpoint is an address, or a path of the API. Without a type, the items tell what they are. */
  @Input() params!: { endpoint: string; template_type?: DiscoverTile['template_type'] };

  private readonly qv = inject(ApiService);
  protected readonly stack = inject(PageStack);

  protected readonly list = loader(async () => {
    const { endpoint, template_type } = this.params;
    const { items, title } = await this.qv.get<Items<BeerItem & { venue: Venue }> & { title?: string }>(endpoint);
    const kind = template_type ?? (items.some(item => 'beer' in item) ? 'beers' : 'venues');
    return {
      title,
      kind,
      length: items.length,
      beers: kind === 'beers' ? items.map(fromBeerAndBrewery) : [],
      venues: kind === 'venues' ? items.map(({ venue }) => venue) : [],
    };
  }, 'Could not load items');

  constructor() {
    trackPageViews('ListViewPage');
  }

  ngOnInit(): void {
    void this.list.load();
  }
}
