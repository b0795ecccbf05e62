/*
 * Lists a user's custom lists and opens, creates, edits or deletes them. The loader holds the
 * lists, and the page changes them in place: a created list is appended, an edited one gets its
 * new fields, and a deleted one is removed when the event for it arrives. An update event reloads
 * the lists, but only for the signed-in user's own.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { ListDeletion } from '../../components/lists/list-deletion';
import { ListRow } from '../../components/lists/list-row';
import { PAGE_FRAME } from '../../components/page-frame';
import { MoreButton } from '../../components/rows/more-button';
import { CustomListService } from '../../core/data/custom-list-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { CustomList } from '../../core/records';
import { Overlays } from '../../navigation/overlays';
import { updateOn, whileAlive } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';

/** All lists of a user, the wish list among them. */
@Component({
  selector: 'page-custom-lists',
  imports: [PAGE_FRAME, IonButton, IonButtons, ListRow, MoreButton, QvCard, Tappable],
  templateUrl: './custom-lists-page.html',
})
export class CustomListsPage implements OnInit {
  @Input() params!: { username: string; isAuthUser: boolean };

  private readonly customListSvc = inject(CustomListService);
  private readonly listDeletion = inject(ListDeletion);
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);

  /**
   * Reads the username at each load, as params is not set yet when this field is created.
   */
  protected readonly customLists = loader(() => this.customListSvc.ofUser(this.params.username), 'Could not load lists');

  constructor() {
    // Analytics counts the views of this page and of a single list under one name.
    trackPageViews('CustomListDetailPage');
    // Before the first load there is no value, and nothing to remove.
    whileAlive('customlist:delete', listId => this.customLists.value?.remove(({ list_id }) => list_id === listId));
    updateOn(['customlist:update'], () => this.params.isAuthUser && this.customLists.update());
  }

  ngOnInit(): void {
    void this.customLists.load();
  }

  protected viewCustomList(customList: CustomList, start: { addToList?: boolean; shareList?: boolean } = {}): void {
    // Passes username and isAuthUser on, together with the flag for what the list page should
    // start with, if one was given.
    void this.stack.push('CustomListDetailPage', { customList, ...this.params, ...start });
  }

  protected async viewCreateCustomList(): Promise<void> {
    // Gives nothing back when no list was created, and the lists then stay as they are.
    const list = await this.overlays.modal('CreateCustomListPage');
    const { value: lists } = this.customLists;
    // The reload that follows may have been quicker.
    if (list && lists && !lists.items.some(({ list_id }) => list_id === list.list_id)) lists.items.push(list as CustomList);
  }

  protected async viewItemOptions(list: CustomList): Promise<void> {
    // Each value is a function, so the sheet only returns the choice and the action starts after
    // it. Cancel has none.
    const action = await this.overlays.sheet<() => unknown>(list.list_name, [
      { text: 'Add To List', value: () => this.viewCustomList(list, { addToList: true }) },
      { text: 'Share List', value: () => this.viewCustomList(list, { shareList: true }) },
      { text: 'Edit Details', value: () => this.editList(list) },
      { text: 'Delete List', destructive: true, value: () => this.listDeletion.removeIfSure(list.list_id) },
      { text: 'Cancel' },
    ]);
    await action?.();
  }

  private async editList(list: CustomList): Promise<void> {
    // Changes the object that is already in the lists, so its place in them is kept. Closing the
    // modal without a result assigns undefined, which Object.assign ignores.
    Object.assign(list, await this.overlays.modal('CreateCustomListPage', { customList: list }));
  }
}
