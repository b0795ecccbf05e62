import { Injectable, inject } from '@angular/core';
import { ListDeletion } from '../../components/lists/list-deletion';
import { ApiService } from '../../core/api/api-service';
import { CustomListService } from '../../core/data/custom-list-service';
import { WishListService } from '../../core/data/wish-list-service';
import { siteUrl } from '../../core/links/site-url';
import { ToastService } from '../../core/phone/toast-service';
import type { CustomList, CustomListItem, Flag } from '../../core/records';
import { ShareService } from '../../core/sharing/share-service';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { Platform } from '../../platform/platform';
import { ShownList } from './shown-list';

/** What can be done with a whole list. */
@Injectable()
export class ListActions {
  private readonly customListSvc = inject(CustomListService);
  private readonly listDeletion = inject(ListDeletion);
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly shareSvc = inject(ShareService);
  private readonly shown = inject(ShownList);
  private readonly stack = inject(PageStack);
  private readonly toastSvc = inject(ToastService);
  private readonly wishListSvc = inject(WishListService);

  private get list(): CustomList {
    return this.shown.list as CustomList;
  }

  async pageActions(): Promise<void> {
    const { isOwner, isWishList } = this.shown;
    const { q, styleId, breweryId, countryId } = this.shown.items.options;
    const isNarrowed = q || styleId || breweryId || countryId;
    const forLists = isOwner && !isWishList;
    const action = await this.overlays.sheet<() => unknown>('What would you like to do?', [
      ...(isOwner ? [{ text: 'Add To List', value: () => this.viewBeerSearch() }] : []),
      ...(forLists ? [{ text: 'Edit Details', value: () => this.editList() }] : []),
      ...(isWishList ? [] : [{ text: 'Duplicate', value: () => this.confirmDuplicate() }]),
      ...(forLists ? [{ text: 'Delete', destructive: true, value: () => this.listDeletion.removeIfSure(this.list.list_id) }] : []),
      ...(isOwner && !isNarrowed ? [{ text: 'Find Beers Nearby', value: () => this.viewNearby() }] : []),
      ...(isOwner ? [{ text: 'Share List', value: () => this.confirmShare() }] : []),
      { text: 'Cancel' },
    ]);
    await action?.();
  }

  async editList(): Promise<void> {
    const saved = await this.overlays.modal('CreateCustomListPage', { customList: this.list });
    if (saved) Object.assign(this.list, saved);
  }

  async viewBeerSearch(): Promise<void> {
    const searchType = this.shown.isWishList ? 'beer' : 'all';
    const picked = await this.overlays.modal('BeerSearchPage', { searchType });
    if (picked) await this.addItemToCustomList(picked);
  }

  async shareList(): Promise<void> {
    const { first_name } = this.list.owner ?? {};
    const { isWishList } = this.shown;
    if (!this.platform.isDevice) return this.qv.displayInfo('This feature is not available on the web', 'Info');
    await this.qv.attempt(async () => {
      const owner = await this.shown.ownerName();
      if (!owner) throw new Error('Nobody knows whose list this is.');
      const page = siteUrl('/user', owner, ...(isWishList ? ['wishlist'] : ['lists', this.list.list_id]));
      const text = isWishList ? 'See My  Wishlist on Quorvel ' : `See ${first_name}'s ${this.list.list_name} on Quorvel `;
      await this.shareSvc.shareLink(text, page, 'Share This List', 'Could not share list', isWishList ? undefined : this.list.list_id);
    }, 'Could not share list');
  }

  private async addItemToCustomList({ item_id, item_type }: Pick<CustomListItem, 'item_id' | 'item_type'>): Promise<void> {
    const { list } = this;
    const added = await this.qv.attempt(
      () =>
        this.shown.isWishList ? this.wishListSvc.addItem(item_id) : this.customListSvc.addItemEnhanced(list.list_id, item_id, item_type),
      'Could not add item to list',
    );
    if (added) {
      if (list.edit_item_view)
        await this.overlays.modal('CustomListEditItemPage', {
          item: added as CustomListItem,
          edit: true,
          username: this.shown.params.username,
          authUser: true,
          override: true,
        });
      this.toastSvc.toast('Item has been added to your list!');
    }
  }

  private async confirmDuplicate(): Promise<void> {
    const isSure = await this.qv.confirm(
      'Duplicate List',
      'This will copy this list to your profile including all items in this list. However, no information that has been added to the list items including photos, notes, and other metadata will be copied.',
      'Duplicate',
    );
    if (!isSure) return;
    const copied = await this.qv.attempt(
      () => this.customListSvc.duplicateList(this.list).then(() => true),
      () => this.qv.handleError(undefined, 'Could not duplicate list'),
    );
    if (copied) this.toastSvc.toast('This list has been duplicated!');
  }

  private viewNearby(): void {
    void this.stack.push('CustomListNearbyPage', { listId: this.shown.isWishList ? 0 : this.list.list_id });
  }

  private async confirmShare(): Promise<void> {
    const warning = this.shown.isWishList ? undefined : shareWarning(this.list.is_public, this.list.owner?.is_private);
    if (!warning || (await this.qv.confirm('Warning!', warning))) await this.shareList();
  }
}

/** What to ask before a list is shared that not everybody can open. */
function shareWarning(visibility: CustomList['is_public'], isOwnerPrivate?: Flag): string | undefined {
  if (isOwnerPrivate)
    return 'Your account is private, so only your friends will be able to view this list.  Are you sure you want to share it?';
  if (visibility === 1) return undefined;
  const viewers = visibility === 0 ? 'you' : 'your friends';
  return `This list is only viewable by ${viewers} on Quorvel. Are you sure you want to share it?`;
}
