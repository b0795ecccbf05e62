import { Component, Input, inject } from '@angular/core';
import { TrackClick } from '../../components/controls/track-click';
import { RowPicture } from '../../components/rows/row-picture';
import { ApiService } from '../../core/api/api-service';
import { BeerService } from '../../core/data/beer-service';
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
        (click)="toggleNotifications()"
      >
        <qv-icon [name]="beer.subscribe_status?.is_subscribed ? 'bell-on' : 'bell'" />
      </button>
    </div>
  `,
})
export class RecommendedCard {
  @Input({ required: true }) beer!: ListedBeer;
  /** The last product barcode that was scanned. */
  @Input() barcode?: string;

  private readonly beerSvc = inject(BeerService);
  private readonly qv = inject(ApiService);
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);
  private isToggling = false;

  protected viewBeer(): void {
    void this.stack.push('BeerPage', { beer: this.beer, barcode: this.barcode, is_rec: true });
  }

  /** The bell toggles at once, and reverts if the request fails. Until then, further taps do nothing: the API can only toggle. */
  protected async toggleNotifications(): Promise<void> {
    if (this.isToggling) return;
    this.isToggling = true;
    const { beer } = this;
    const before = beer.subscribe_status;
    beer.subscribe_status = { ...before, is_subscribed: !before?.is_subscribed };
    try {
      beer.subscribe_status = await this.beerSvc.toggleSubscription(beer.bid);
    } catch (error) {
      beer.subscribe_status = before;
      this.qv.handleError(error, 'Could not change the subscription status.');
    }
    this.isToggling = false;
  }

  protected addToList(): void {
    void this.overlays.modal('AddToListPage', { item: { item_id: this.beer.bid, item_type: 'beer' }, is_rec: true });
  }

  protected findIt(): void {
    void this.stack.push('FindItPage', { beer: this.beer });
  }
}
