import { Injectable, inject } from '@angular/core';
import { choicesOfListed, titleOfListed, viewListed } from '../../components/lists/listed-item';
import { ApiService } from '../../core/api/api-service';
import { CustomListService } from '../../core/data/custom-list-service';
import { WishListService } from '../../core/data/wish-list-service';
import { ToastService } from '../../core/phone/toast-service';
import type { CustomList, CustomListItem } from '../../core/records';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { ShownItem, ShownList } from './shown-list';

/** What can be done with one item of a list. The pages that it opens announce their changes, which updates the list. */
@Injectable()
export class ListItemActions {
  private readonly customListSvc = inject(CustomListService);
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly shown = inject(ShownList);
  private readonly stack = inject(PageStack);
  private readonly toastSvc = inject(ToastService);
  private readonly wishListSvc = inject(WishListService);

  /** Opens the item's details where the list keeps them, else what is listed. */
  viewListDetail(item: ShownItem): void {
    const { isOwner, list, params } = this.shown;
    if (list.edit_item_view)
      void this.stack.push('CustomListEditItemPage', { item: item as CustomListItem, username: params.username, authUser: isOwner });
    else viewListed(this.stack, item);
  }

  async viewOptions(item: ShownItem): Promise<void> {
    const { beer } = item;
    const { isOwner, isWishList, list } = this.shown;
    const actions = {
      checkin: () => this.overlays.modal('CheckinPage', { beer, fromList: true, listMeta: item as CustomListItem }),
      view: () => viewListed(this.stack, item),
    };
    const action = await this.overlays.sheet<() => unknown>(isWishList ? '' : titleOfListed(item), [
      ...(isWishList ? [] : choicesOfListed(item, actions)),
      ...(isOwner && list.edit_item_view ? [{ text: 'Edit Item', value: () => this.editItem(item as CustomListItem) }] : []),
      ...(isOwner
        ? [
            { text: 'Move to List', value: () => this.moveItem(item) },
            { text: 'Add to List', value: () => this.overlays.modal('AddToListPage', { item: this.forPicker(item) }) },
            { text: 'Remove from List', destructive: true, value: () => this.removeItem(item) },
          ]
        : []),
      ...(beer ? [{ text: 'Find It', value: () => this.stack.push('FindItPage', { beer }) }] : []),
      { text: 'Cancel' },
    ]);
    await action?.();
  }

  private async editItem(item: CustomListItem): Promise<void> {
    const params = { item, username: this.shown.params.username, edit: true, override: true };
    if (await this.overlays.modal('CustomListEditItemPage', params)) this.toastSvc.toast('Your item has been updated!');
  }

  private async moveItem(item: ShownItem): Promise<void> {
    const orgList = this.shown.list as CustomList;
    const move = this.shown.isWishList || orgList.list_id;
    await this.overlays.modal('AddToListPage', { item: this.forPicker(item), move, orgList });
  }

  private async removeItem(item: ShownItem): Promise<void> {
    const { item_id, item_type } = item;
    if (!(await this.qv.confirmDelete('Delete', 'This will remove this item from this list. Are you sure?'))) return;
    const removed = await this.qv.attempt(
      () =>
        this.shown.isWishList
          ? this.wishListSvc.removeItem(item_id)
          : this.customListSvc.removeItemEnhanced((this.shown.list as CustomList).list_id, item_id, item_type),
      'Could not remove item from the list.',
    );
    if (removed) this.shown.takeOut(item);
  }

  /** An entry of the wish list has no id of its own and no details. */
  private forPicker(item: ShownItem): CustomListItem {
    const { item_id, item_type } = item;
    return (this.shown.isWishList ? { item_id, item_type } : item) as CustomListItem;
  }
}
