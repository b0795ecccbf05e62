/*
 * Draws one beer with its label, name, brewery and style, and offers four actions: view it, add it
 * to a list, find it, or switch its notifications. The card holds no state of its own. Three
 * actions open another page or a modal, while the bell passes the beer to `BeerAlerts` and takes
 * its look from the beer's `subscribe_status`.
 */
import { Component, Input, inject } from '@angular/core';
import { TrackClick } from '../../components/controls/track-click';
import { BeerAlerts } from '../../components/rows/beer-alerts';
import { RowPicture } from '../../components/rows/row-picture';
import { ListedBeer } from '../../core/records/models';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { Icon } from '../../theme/icon';

/** One recommended beer. */
@Component({
  selector: 'recommended-card',
  imports: [Icon, RowPicture, TrackClick],
  template: `
    <button type="button" class="tap beer" qvTrack="DiscoverPage:recommend:viewBeer" (click)="viewBeer()">
      <row-picture [src]="beer.beer_label" />
      <span class="name">{{ beer.beer_name }}</span>
      <span class="s2">{{ beer.brewery?.brewery_name }}</span>
      <span class="s3">{{ beer.beer_style }}</span>
    </button>
    <div class="acts">
      <button
        type="button"
        class="ib"
        [attr.aria-label]="'add ' + beer.beer_name + ' to list'"
        qvTrack="DiscoverPage:recommend:addToList"
        (click)="addToList()"
      >
        <qv-icon name="list-add" />
      </button>
      <button
        type="button"
        class="ib"
        [attr.aria-label]="'find ' + beer.beer_name"
        qvTrack="DiscoverPage:recommend:findIt"
        (click)="findIt()"
      >
        <qv-icon name="find" />
      </button>
      <button
        type="button"
        class="ib"
        [attr.aria-label]="'subscribe to notifications for ' + beer.beer_name"
        [attr.aria-pressed]="!!beer.subscribe_status?.is_subscribed"
        qvTrack="DiscoverPage:recommend:subscriberBeer"
        (click)="alerts.toggle(beer)"
      >
        <qv-icon [name]="beer.subscribe_status?.is_subscribed ? 'bell-on' : 'bell'" />
      </button>
    </div>
  `,
})
export class RecommendedCard {
  /**
   * The brewery and the subscription status may be missing. `aria-pressed` turns a missing status
   * into false, since Angular would remove the attribute for undefined.
   */
  @Input({ required: true }) beer!: ListedBeer;
  /** The last product barcode that was scanned. */
  @Input() barcode?: string;

  protected readonly alerts = inject(BeerAlerts);
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);

  protected viewBeer(): void {
    // The beer page also gets the barcode, and `is_rec` marks the beer as coming from a
    // recommendation.
    void this.stack.push('BeerPage', { beer: this.beer, barcode: this.barcode, is_rec: true });
  }

  protected addToList(): void {
    // The modal takes an item by id and type, not the whole beer; `is_rec` goes along here as
    // well.
    void this.overlays.modal('AddToListPage', { item: { item_id: this.beer.bid, item_type: 'beer' }, is_rec: true });
  }

  protected findIt(): void {
    void this.stack.push('FindItPage', { beer: this.beer });
  }
}
