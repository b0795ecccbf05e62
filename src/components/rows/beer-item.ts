import { DecimalPipe } from '@angular/common';
import { Component, Input, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { HapticService } from '../../core/phone/haptic-service';
import type { BeerDetails, Venue } from '../../core/records';
import type { ListedBeer } from '../../core/records/models';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { RatingLine } from '../controls/rating-line';
import { AbvIbuPipe } from '../text/number-pipes';
import { MoreArrow } from './more-arrow';
import { MoreButton } from './more-button';
import { RowPicture } from './row-picture';

/**
 * Whose rating a row shows: the average of everyone, also "counted" or as a search "found" it, the user's "own" before it, or "both" in
 * lines with a heading.
 */
export type ShownRating = 'everyone' | 'counted' | 'found' | 'own' | 'both' | 'none';

/**
 * The row of one beer. The page handles taps outside the row's own controls. Slots: "custom-content-subheader" under the text,
 * "custom-content-header" after the "more" button; all other content goes below.
 */
@Component({
  selector: 'beer-item',
  imports: [AbvIbuPipe, DecimalPipe, MoreArrow, MoreButton, RatingLine, RowPicture],
  host: { class: 'row' },
  templateUrl: './beer-item.html',
})
export class BeerItem {
  private readonly qv = inject(ApiService);
  private readonly hap = inject(HapticService);
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);

  @Input({ required: true }) beer!: ListedBeer & Partial<Pick<BeerDetails, 'beer_label_hd'>>;
  @Input() showLabel = true;
  /** A tap on the label opens it full size. */
  @Input() showOpenImage = false;
  /** The user has had this beer; a count of check-ins above 0 means the same. */
  @Input() hasHad: boolean | number | undefined = false;
  /** Offers the user's check-ins of the beer even without `hasHad`. */
  @Input() enableDistinct = false;
  @Input() isNew = false;
  @Input() showBeerStyle = true;
  /** The style opens the style guide. */
  @Input() showStyleArrow = false;
  @Input() showAbvIbu = true;
  @Input() inProduction: number | undefined = 1;
  @Input() rating: ShownRating = 'everyone';
  @Input() showMore = true;
  /** "More" opens the quick check-in instead of the action sheet. */
  @Input() showQuickCheckin = false;
  @Input() enableFindIt = true;
  @Input() isRecommended = false;
  /** "Check-in" starts at this venue, from its menu. */
  @Input() hasVenue?: Venue;
  /** The prefix of the row's analytics events; without it none are sent. */
  @Input() beerAnalyticsSource = '';

  protected viewStyleGuide(event: Event): void {
    event.stopPropagation();
    const styleId = this.beer.beer_style_id;
    if (styleId) void this.stack.push('StyleDetailPage', { styleId });
  }

  protected async beerActions(): Promise<void> {
    this.hap.haptic();
    if (this.showQuickCheckin) {
      this.trackEvent('openBeerActionsQuick');
      const params = { beer: this.beer, showDistinct: this.showDistinct };
      return this.follow(await this.overlays.modal('QuickCheckinPage', params, { cssClass: 'inset' }));
    }
    this.trackEvent('openBeerActionsStd');
    const action = await this.overlays.sheet(this.beer.beer_name, [
      { text: 'Check-in', value: () => this.checkinFromSheet() },
      { text: 'Add to List', value: () => this.tracked('addToList', () => this.addToList()) },
      ...(this.showDistinct ? [{ text: 'View Your Check-ins', value: () => this.tracked('distinct', () => this.viewDistinct()) }] : []),
      ...(this.enableFindIt ? [{ text: 'Find It', value: () => this.tracked('findIt', () => this.findIt()) }] : []),
      { text: 'View Beer Details', value: () => this.tracked('beerDetails', () => this.viewBeerDetails()) },
      { text: 'Cancel' },
    ]);
    action?.();
  }

  protected trackEvent(name: string): void {
    if (this.beerAnalyticsSource) this.qv.trackEventView(`${this.beerAnalyticsSource}:${name}:V2`);
  }

  private get showDistinct(): boolean {
    return this.enableDistinct || !!this.hasHad;
  }

  private tracked(name: string, action: () => void): void {
    this.trackEvent(`beerActions:${name}`);
    action();
  }

  /** Carries out the action that the user chose in the quick check-in. */
  private follow(result: { method: string; rating?: number; venue?: Venue } | undefined): void {
    switch (result?.method) {
      case 'findIt':
        return this.findIt();
      case 'addToList':
        return this.addToList();
      case 'detail':
        return this.viewBeerDetails();
      case 'fullCheckin':
        return void this.checkinBeer(result.venue, result.rating);
      case 'yourCheckins':
        return this.viewDistinct();
    }
  }

  private checkinFromSheet(): void {
    if (this.hasVenue) this.qv.trackEventView('checkinViaMenu');
    else this.trackEvent('beerActions:checkin');
    void this.checkinBeer(this.hasVenue);
  }

  private async checkinBeer(venue?: Venue, rating?: number): Promise<void> {
    const menu = venue ? { fromMenu: true, menuMeta: { venue } } : { fromMenu: false, menuMeta: null };
    await this.stack.leaveViewer();
    await this.overlays.modal('CheckinPage', { beer: this.beer, ...menu, is_rec: this.isRecommended, rating });
  }

  private addToList(): void {
    const item = { item_id: this.beer.bid, item_type: 'beer' as const };
    void this.overlays.modal('AddToListPage', { item, is_rec: this.isRecommended });
  }

  private viewBeerDetails(): void {
    void this.stack.push('BeerPage', { beer: this.beer, is_rec: this.isRecommended });
  }

  private viewDistinct(): void {
    void this.stack.push('CheckinFilterPage', { filterId: this.beer.bid, filterType: 'beer' });
  }

  private findIt(): void {
    void this.stack.push('FindItPage', { beer: this.beer });
  }
}
