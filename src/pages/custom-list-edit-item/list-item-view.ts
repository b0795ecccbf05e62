/*
 * Shows one list item from the loader that the page hands in and offers what can be done with it.
 * The item is read from the loader's current value each time, so a refresh or a saved edit shows
 * up without a second copy to keep in step. The menu pairs its texts with functions, and the one
 * that is picked runs after the sheet has returned it. Moving and removing close this page once
 * they succeed, because the item is then no longer on the list it was opened from.
 */
import { Component, Input, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { ListItemRow } from '../../components/lists/list-item-row';
import { choicesOfListed, titleOfListed, viewListed } from '../../components/lists/listed-item';
import { PAGE_FRAME } from '../../components/page-frame';
import { MoreArrow } from '../../components/rows/more-arrow';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { ApiService } from '../../core/api/api-service';
import { CustomListService } from '../../core/data/custom-list-service';
import { formatDate } from '../../core/dates';
import type { Loader } from '../../core/lists/loader';
import type { CustomListItem } from '../../core/records';
import { Formats } from '../../core/settings/formats';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { DateField, NO_PRICE, dayOf } from './list-item-details';

/** An item with its details, and what can be done with it. */
@Component({
  selector: 'list-item-view',
  imports: [PAGE_FRAME, CenteredSpinner, DateFormatPipe, IonButton, IonButtons, ListItemRow, MoreArrow, QvCard, Tappable],
  templateUrl: './list-item-view.html',
})
export class ListItemView {
  @Input({ required: true }) record!: Loader<CustomListItem>;
  @Input() authUser = false;
  @Input({ required: true }) closePage!: () => Promise<void>;

  private readonly customListSvc = inject(CustomListService);
  private readonly formats = inject(Formats);
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);

  protected get item(): CustomListItem {
    return this.record.value!;
  }

  /** False only during the first request: what is shown stays while it is refreshed. */
  protected get isReady(): boolean {
    return this.record.hasLoaded || !this.record.loading;
  }

  /** What the list keeps about its beers, also where this one has nothing. */
  protected get details(): { heading: string; text: string; isVenue?: boolean }[] {
    const { container, item_type, list_meta, purchase_location, purchase_price, quantity } = this.item;
    if (item_type !== 'beer') return [];
    // dayOf turns the zero date into an empty text before it is formatted.
    const date = (field: DateField) => formatDate(dayOf(this.item, field), this.formats.datePattern());
    const shop = purchase_location?.venue_name;
    // The list's flags decide which rows stay, not the item's values: if only quantity and price
    // are kept, a quantity of 3 and NO_PRICE give 'Quantity' with '3' and 'Purchase Price' with an
    // empty text.
    return [
      { isKept: list_meta.is_quantity, heading: 'Quantity', text: String(quantity) },
      { isKept: list_meta.is_serving_style, heading: 'Serving Style', text: container ? container.container_name : '' },
      { isKept: list_meta.is_purchase_date, heading: 'Purchase Date', text: date('purchase_date') },
      { isKept: list_meta.is_purchase_location, heading: 'Purchase Location', text: shop ?? '', isVenue: !!shop },
      { isKept: list_meta.is_purchase_price, heading: 'Purchase Price', text: purchase_price === NO_PRICE ? '' : purchase_price },
      { isKept: list_meta.is_bottled_date, heading: 'Bottled Date', text: date('bottled_date') },
      { isKept: list_meta.is_best_by_date, heading: 'Best By Date', text: date('best_by_date') },
    ].filter(({ isKept }) => isKept);
  }

  protected viewItemPage(): void {
    viewListed(this.stack, this.item);
  }

  protected viewVenuePage(): void {
    const venue = this.item.purchase_location;
    // Without an id nothing is opened, even if the location has a name to show.
    if (venue?.venue_id) void this.stack.push('VenuePage', { venue });
  }

  protected expandPhoto(): void {
    void this.overlays.modal('CustomListItemPhotoDetailPage', { item: this.item, parentNavCtrl: this.stack });
  }

  protected async edit(): Promise<void> {
    const saved = await this.overlays.modal('CustomListEditItemPage', { item: this.item, edit: true });
    // Cancelling closes the modal without a value, so the record stays as it is. A saved item is
    // the same object that was passed in, with the server's reply merged into it.
    if (saved) this.record.set(saved);
  }

  protected async viewOptions(): Promise<void> {
    const { item } = this;
    const { beer, item_type } = item;
    const actions = {
      checkin: () => this.overlays.modal('CheckinPage', { beer, fromList: true, listMeta: item }),
      view: () => this.viewItemPage(),
    };
    // The choices for adding, moving and removing appear only on the user's own list, and 'Find
    // It' only for a beer.
    const action = await this.overlays.sheet(titleOfListed(item), [
      ...choicesOfListed(item, actions),
      ...(this.authUser
        ? [
            { text: 'Add to List', value: () => this.overlays.modal('AddToListPage', { item }) },
            { text: 'Move to List', value: () => this.moveToList() },
            { text: 'Remove from List', value: () => this.removeFromList(), destructive: true },
          ]
        : []),
      ...(item_type === 'beer' ? [{ text: 'Find It', value: () => this.stack.push('FindItPage', { beer: beer! }) }] : []),
      { text: 'Cancel' },
    ]);
    // 'Cancel' has no value, so there is nothing to call.
    await action?.();
  }

  private async moveToList(): Promise<void> {
    const { list_meta } = this.item;
    const customList = await this.overlays.modal('AddToListPage', { item: this.item, move: list_meta.list_id, orgList: list_meta });
    if (!customList) return;
    // Closed before the new list opens, so that going back from there does not lead to this item
    // on its old list.
    await this.closePage();
    // Moving is offered only on the user's own list, so the owner passed on is the signed-in user.
    const username = (await this.qv.getUser())?.user_name;
    await this.stack.push('CustomListDetailPage', { customList, username, isAuthUser: true });
  }

  private async removeFromList(): Promise<void> {
    if (!(await this.qv.confirmDelete('Delete', 'This will remove this item from this list. Are you sure?'))) return;
    const { item_id, item_type, list_meta } = this.item;
    await this.qv.attempt(async () => {
      // The entry is named by list, item and kind, not by its list_item_id. A failure skips the
      // closing below, so the page stays open.
      await this.customListSvc.removeItemEnhanced(list_meta.list_id, item_id, item_type);
      await this.closePage();
    }, 'Could not remove item from the list.');
  }
}
