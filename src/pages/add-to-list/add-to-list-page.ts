import { Component, Input, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { ListRow } from '../../components/lists/list-row';
import { PAGE_FRAME } from '../../components/page-frame';
import { MoreArrow } from '../../components/rows/more-arrow';
import { isRefusal } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import { BeerService } from '../../core/data/beer-service';
import { BreweryService } from '../../core/data/brewery-service';
import { CustomListService } from '../../core/data/custom-list-service';
import { VenueService } from '../../core/data/venue-service';
import { WishListService } from '../../core/data/wish-list-service';
import { loader } from '../../core/lists/loader';
import type { PagedList } from '../../core/lists/paged-list';
import { trackPageViews } from '../../core/phone/page-views';
import { ToastService } from '../../core/phone/toast-service';
import type { Beer, Brewery, CustomList, CustomListItem, Flag, Id, Venue } from '../../core/records';
import { injectCloseModal } from '../../navigation/close-modal';
import { Overlays } from '../../navigation/overlays';
import { updateOn, whileAlive } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';

interface AddToListParams {
  item: Pick<CustomListItem, 'item_id' | 'item_type'> & Partial<CustomListItem>;
  /** The beer was recommended to the user. */
  is_rec?: boolean | Flag;
  /** Takes the item off `orgList`, where it is now. */
  move?: boolean | Id;
  orgList?: { list_id?: Id; is_wish_list?: boolean | Flag; edit_item_view?: boolean | Flag };
}

const ADDED = 'Item has been added to your list!';
const DETAILS_LOST =
  'Your wish list keeps no details. The quantity, the notes and everything else that you entered for this item will be lost.';

/** Puts something on one of the user's lists, or moves it there from another. Only a move returns the list. */
@Component({
  selector: 'page-add-to-list',
  imports: [PAGE_FRAME, IonButton, IonButtons, ListRow, MoreArrow],
  templateUrl: './add-to-list-page.html',
})
export class AddToListPage implements OnInit {
  @Input() params!: AddToListParams;
  readonly closeModal = injectCloseModal<CustomList>();

  private readonly beerSvc = inject(BeerService);
  private readonly brewerySvc = inject(BreweryService);
  private readonly customListSvc = inject(CustomListService);
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);
  private readonly toastSvc = inject(ToastService);
  private readonly venueSvc = inject(VenueService);
  private readonly wishListSvc = inject(WishListService);

  protected readonly customLists = loader(() => this.loadLists(), 'Could not load lists');
  private metaItemDetail?: Beer | Brewery | Venue;
  /** A list that was created here stands first. */
  private newListId?: Id;
  /** The list that may have got the item by a move whose response was lost. */
  private unanswered: Id | null = null;

  constructor() {
    trackPageViews('AddToListPage');
    whileAlive('close:addtolist', () => this.finish());
    updateOn(['customlist:newbeer'], () => this.customLists.load());
  }

  ngOnInit(): void {
    void this.customLists.load();
  }

  protected get isMove(): boolean {
    return !!this.params.move;
  }

  /** The wish list holds beers only. */
  protected isDisabled(list: CustomList): boolean {
    return (!!list.is_in_list && list.list_id !== this.unanswered) || (!!list.is_wish_list && this.params.item.item_type !== 'beer');
  }

  protected async viewCreateCustomList(): Promise<void> {
    const list = await this.overlays.modal('CreateCustomListPage');
    if (!list) return;
    this.newListId = list.list_id;
    // The form's record does not say which details the list keeps.
    await this.qv.loading.during(() => this.customLists.load());
    await this.stack.scrollToTop();
  }

  protected async addBeerToCustomList(list: CustomList): Promise<void> {
    const { item, is_rec } = this.params;
    if (this.isMove) return this.moveTo(list);
    if (list.edit_item_view && !list.is_wish_list) return this.viewEditor(list);
    const isAdded = await this.change(async () => {
      if (list.is_wish_list) await this.wishListSvc.addItem(item.item_id, !!is_rec);
      else await this.customListSvc.addItemEnhanced(list.list_id, item.item_id, item.item_type);
      return undefined;
    });
    if (isAdded) this.toastSvc.toast(ADDED);
  }

  private async loadLists(): Promise<PagedList<CustomList>> {
    this.metaItemDetail = await this.itemDetail();
    const lists = await this.customListSvc.ofUser(undefined, this.params.item);
    const isNew = (list: CustomList) => list.list_id === this.newListId;
    if (this.newListId && (await lists.find(isNew))) lists.items.unshift(...lists.remove(isNew));
    return lists;
  }

  private itemDetail(): Promise<Beer | Brewery | Venue> {
    const { item_id, item_type } = this.params.item;
    if (item_type === 'beer') return this.beerSvc.infoCompact(item_id);
    return item_type === 'brewery' ? this.brewerySvc.infoCompact(item_id) : this.venueSvc.infoCompact(item_id);
  }

  /** The list keeps details: its editor adds the item together with them. */
  private async viewEditor(list: CustomList): Promise<void> {
    const { item } = this.params;
    await this.stack.push('CustomListEditItemPage', {
      list,
      itemType: item.item_type,
      metaItem: this.metaItemDetail,
      item,
      edit: true,
      authUser: true,
      override: true,
    });
  }

  private async moveTo(list: CustomList): Promise<void> {
    const { orgList } = this.params;
    const isLosingDetails = list.is_wish_list && orgList?.edit_item_view;
    if (isLosingDetails && !(await this.qv.confirm('Move To List', DETAILS_LOST, 'Move'))) return;
    let isOnBoth = false;
    const isDone = await this.change(async () => {
      isOnBoth = !(await this.carryOver(list));
      return isOnBoth ? undefined : list;
    });
    if (isOnBoth) void this.qv.displayError(`This is on “${list.list_name}” now, but it could not be removed from its former list.`);
    else if (isDone) this.toastSvc.toast('Item has been moved to your list!');
  }

  /** Adds before it removes, so that the item is never without a list. Resolves with false when it is on both now. */
  private async carryOver(list: CustomList): Promise<boolean> {
    const { item, orgList } = this.params;
    const { item_id, item_type, list_item_id } = item;
    const isOneStep = !list.is_wish_list && !orgList?.is_wish_list;
    await this.putOn(list, () => {
      if (isOneStep) return this.customListSvc.move(list_item_id!, list.list_id);
      return list.is_wish_list ? this.wishListSvc.addItem(item_id) : this.customListSvc.addItemEnhanced(list.list_id, item_id, item_type);
    });
    if (isOneStep) return true;
    const remove = () =>
      orgList?.is_wish_list
        ? this.wishListSvc.removeItem(item_id)
        : this.customListSvc.removeItemEnhanced(orgList!.list_id!, item_id, item_type);
    try {
      await remove().catch(error => {
        if (isRefusal(error)) throw error;
        // A second request finds out whether only the response was lost.
        return remove();
      });
      return true;
    } catch (error) {
      this.qv.logError(error);
      return false;
    }
  }

  /** After a lost response, the list tells whether it has the item: at once or, without a network, at the next try. */
  private async putOn(list: CustomList, send: () => Promise<unknown>): Promise<void> {
    if (list.list_id === this.unanswered && (await this.isOn(list))) return;
    try {
      await send();
    } catch (error) {
      if (isRefusal(error)) throw error;
      this.unanswered = list.list_id;
      if (!(await this.isOn(list).catch(() => false))) throw error;
    }
  }

  private async isOn({ list_id }: CustomList): Promise<boolean> {
    const lists = await this.customListSvc.ofUser(undefined, this.params.item);
    return !!(await lists.find(list => list.list_id === list_id))?.is_in_list;
  }

  /** Closes the page with the result of the work. After a failure it stays open, for another try. */
  private async change(work: () => Promise<CustomList | undefined>): Promise<boolean> {
    const isDone = await this.qv.attempt(async () => {
      // The overlay stays until the modal has closed: it keeps a further tap from adding again.
      await this.closeModal(await work());
      return true;
    }, 'Could not add item to list');
    return !!isDone;
  }

  /** The item was added by the editor. */
  private async finish(): Promise<void> {
    await this.closeModal();
    this.toastSvc.toast(ADDED);
  }
}
