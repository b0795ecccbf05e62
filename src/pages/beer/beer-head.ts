/*
 * Draws the top card of a beer's page and turns its taps into modals or pushed pages. Checking in
 * and adding to a list open as modals, while the style and the check-in lists are pushed onto the
 * stack. The beer may still be a partial record, so the handlers that need an optional value test
 * it first and do nothing without it.
 */
import { Component, Input, inject } from '@angular/core';
import { TrackClick } from '../../components/controls/track-click';
import { BeerAlerts } from '../../components/rows/beer-alerts';
import { MoreArrow } from '../../components/rows/more-arrow';
import { RowPicture } from '../../components/rows/row-picture';
import { AbvIbuPipe } from '../../components/text/number-pipes';
import { ApiService } from '../../core/api/api-service';
import { CheckinPagedList } from '../../core/lists/list-requests';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { Icon } from '../../theme/icon';
import { ShownBeer } from './known-beer';
import { RatingRow } from './rating-row';

/** The head card of the beer's page: name and style, actions and ratings. */
@Component({
  selector: 'beer-head',
  imports: [AbvIbuPipe, Icon, MoreArrow, RatingRow, RowPicture, TrackClick],
  host: { class: 'card subject' },
  templateUrl: './beer-head.html',
})
export class BeerHead {
  @Input({ required: true }) beer!: ShownBeer;
  @Input() isLoading = false;
  /** It was chosen among the recommended ones. */
  @Input() isRecommended = false;
  /** The friends' check-ins loaded so far. */
  @Input() friendsCheckins?: CheckinPagedList;

  protected readonly stack = inject(PageStack);
  protected readonly qv = inject(ApiService);
  protected readonly alerts = inject(BeerAlerts);
  private readonly overlays = inject(Overlays);

  protected checkin(): void {
    void this.overlays.modal('CheckinPage', { beer: this.beer, is_rec: this.isRecommended });
  }

  protected viewAddToList(): void {
    // Only the id and the type identify the beer here, whereas `checkin` passes the whole record.
    void this.overlays.modal('AddToListPage', { item: { item_id: this.beer.bid, item_type: 'beer' }, is_rec: this.isRecommended });
  }

  protected viewStyleGuide(): void {
    const styleId = this.beer.beer_style_id;
    if (styleId) void this.stack.push('StyleDetailPage', { styleId });
  }

  protected viewYourCheckins(): void {
    // A count of 0 and missing stats both stop the tap, so no empty list is opened.
    if (this.beer.stats?.user_count) void this.stack.push('CheckinFilterPage', { filterId: this.beer.bid, filterType: 'beer' });
  }

  protected viewFriendsCheckins(): void {
    if (!this.beer.friends_ratings?.rating_count) return;
    // Hands over the check-ins that the parent has loaded so far. The input is optional, so
    // `checkins` may be undefined here.
    void this.stack.push('CheckinFilterPage', {
      filterId: this.beer.bid,
      filterType: 'beer',
      checkinFilterType: 'friends',
      checkins: this.friendsCheckins,
      title: "Friends' Check-ins",
    });
  }
}
