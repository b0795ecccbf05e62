/*
 * Shows the photo of one list item and offers the actions for that item. The page is opened with
 * the stack of the page that opened it, and viewing the item works on that stack through
 * StackBelow. A check-in instead closes this page and opens a modal of its own.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Tappable } from '../../components/controls/tappable';
import { ListItemRow } from '../../components/lists/list-item-row';
import { choicesOfListed, titleOfListed, viewListed } from '../../components/lists/listed-item';
import { PAGE_FRAME } from '../../components/page-frame';
import { darkenStatusBar } from '../../components/photos/dark-status-bar';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { trackPageViews } from '../../core/phone/page-views';
import type { CustomListItem } from '../../core/records';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { StackBelow } from '../../navigation/stack-below';

/** The user's own photo of something on a list. */
@Component({
  selector: 'page-custom-list-item-photo-detail',
  imports: [PAGE_FRAME, DateFormatPipe, IonFooter, ListItemRow, Tappable],
  providers: [StackBelow, { provide: PageStack, useExisting: StackBelow }],
  host: { class: 'viewer' },
  templateUrl: './custom-list-item-photo-detail-page.html',
})
export class CustomListItemPhotoDetailPage implements OnInit {
  @Input() params!: { item: CustomListItem; parentNavCtrl: PageStack };

  private readonly overlays = inject(Overlays);
  /**
   * The same instance that the providers give to anything inside this page that asks for a
   * PageStack.
   */
  private readonly stack = inject(StackBelow);

  constructor() {
    trackPageViews('CustomListItemPhotoDetailPage');
    darkenStatusBar();
  }

  ngOnInit(): void {
    // Has to be set before view or checkin uses the stack. The constructor is too early, as params
    // has not arrived there.
    this.stack.stack = this.params.parentNavCtrl;
  }

  protected get item(): CustomListItem {
    return this.params.item;
  }

  protected view(): void {
    viewListed(this.stack, this.item);
  }

  protected async viewOptions(): Promise<void> {
    const choices = choicesOfListed(this.item, { checkin: () => this.checkin(), view: () => this.view() });
    // The sheet gives back the value of the choice, here a function to run. Cancel has no value,
    // so nothing is called.
    const action = await this.overlays.sheet(titleOfListed(this.item), [...choices, { text: 'Cancel' }]);
    await action?.();
  }

  private async checkin(): Promise<void> {
    // Waits until this page is closed, so that the check-in is not opened on top of it.
    await this.stack.closeModal();
    await this.overlays.modal('CheckinPage', { beer: this.item.beer, fromList: true, listMeta: this.item });
  }
}
