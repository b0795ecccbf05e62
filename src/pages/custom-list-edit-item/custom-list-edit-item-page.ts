import { Component, Input, OnInit, ViewEncapsulation, inject, viewChild } from '@angular/core';
import { isRefusal } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import { CustomListService } from '../../core/data/custom-list-service';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import { ToastService } from '../../core/phone/toast-service';
import type { Beer, Brewery, CustomList, CustomListItem, Venue } from '../../core/records';
import { injectCloseModal } from '../../navigation/close-modal';
import { injectClosePage } from '../../navigation/close-page';
import { updateOn } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';
import type { PageHooks } from '../../navigation/page-types';
import { ListCandidate, newItem } from './list-item-details';
import { ListItemEditor } from './list-item-editor';
import { ListItemView } from './list-item-view';

interface ListItemParams {
  item: ListCandidate;
  /** Opens the form. In a modal it returns the saved item. */
  edit?: boolean;
  /** The form fetches the item first. */
  override?: boolean;
  /** For an item that is not on the list yet: its beer, brewery or venue, and the list. */
  metaItem?: Beer | Brewery | Venue;
  list?: CustomList;
  itemType?: CustomListItem['item_type'];
  /** The list is the user's own. */
  authUser?: boolean;
  username?: string;
  /** The item has just been added, and the user is to be told. */
  itemAdded?: boolean;
}

/** One item of a list with its details, to look at or to edit. */
@Component({
  selector: 'page-custom-list-edit-item',
  imports: [ListItemEditor, ListItemView],
  template: `
    @if (params.edit) {
      <list-item-editor
        [record]="record.value!"
        [loading]="record.loading"
        [openersRecord]="params.item"
        [list]="newItemsList"
        [closeModal]="closeModal"
        [closePage]="closePage"
      />
    } @else {
      <list-item-view [record]="record" [authUser]="!!params.authUser" [closePage]="closePage" />
    }
  `,
  styleUrl: './custom-list-edit-item-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class CustomListEditItemPage implements OnInit, PageHooks {
  @Input() params!: ListItemParams;
  readonly closeModal = injectCloseModal<CustomListItem>();

  private readonly editor = viewChild(ListItemEditor);
  protected readonly closePage = injectClosePage();
  private readonly customListSvc = inject(CustomListService);
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);
  private readonly toastSvc = inject(ToastService);
  private readonly userSvc = inject(UserService);

  protected readonly record = loader(
    () => this.userSvc.customListDetail(this.params.item.list_item_id!),
    error => {
      this.qv.handleError(error, 'Could not load lists');
      // The form opens with the record that the opener has. One that came later would replace what the user has typed.
      if (this.params.edit) this.record.cancel();
    },
  );

  constructor() {
    trackPageViews('CustomListEditPage');
    updateOn(['customlist:newbeer'], () => !this.params.edit && this.record.load(undefined, error => void this.leaveIfGone(error)));
  }

  async ngOnInit(): Promise<void> {
    const { edit, item, itemAdded, itemType = 'beer', list, metaItem, override } = this.params;
    this.record.value = metaItem && list ? newItem({ ...item, item_type: itemType }, list, metaItem) : (item as CustomListItem);
    if (!metaItem && (!edit || override)) await this.record.load();
    if (itemAdded) this.toastSvc.toast('Item has been added to your list!');
  }

  /** A swipe back cannot ask before it discards the form. */
  ionViewDidEnter(): void {
    if (this.params.edit) this.stack.allowSwipeBack(false);
  }

  ionViewWillLeave(): void {
    this.stack.allowSwipeBack(true);
  }

  async mayClose(): Promise<boolean> {
    return this.editor()?.mayClose() ?? true;
  }

  protected get newItemsList(): CustomList | undefined {
    return this.params.metaItem && this.params.list;
  }

  /** A check-in may have taken the item off its list. A refusal can have other reasons, so the list is asked. */
  private async leaveIfGone(error: unknown): Promise<void> {
    const item = this.record.value!;
    try {
      if (!isRefusal(error)) throw error;
      const entry = await this.customListSvc.entryOf(item.list_meta.list_id, item);
      if (entry?.list_item_id !== item.list_item_id) await this.closePage();
    } catch (reason) {
      this.qv.logError(reason);
    }
  }
}
