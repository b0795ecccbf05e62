/*
 * Holds a form's working copy of a list item and sends it to the server in one of two ways.
 * Without a list, saving edits the existing entry, merges the reply into the opener's record and
 * closes the modal with it. With a list, saving first adds the item, then sends its details, then
 * the photo that was held back until the item had an id. What an earlier try achieved is
 * remembered, so saving again goes on from there. Photos of existing items do not wait for saving
 * and go out as soon as they are picked.
 */
import { Component, Input, OnChanges, SimpleChanges, inject } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import dayjs from 'dayjs';
import { FormField } from '../../components/controls/form-field';
import { QvCard } from '../../components/controls/qv-card';
import { ListItemRow } from '../../components/lists/list-item-row';
import { PAGE_FRAME } from '../../components/page-frame';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { Alerts } from '../../core/api/alerts';
import { isRefusal } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import { CustomListService } from '../../core/data/custom-list-service';
import { UserService } from '../../core/data/user-service';
import { dayText } from '../../core/dates';
import { ToastService } from '../../core/phone/toast-service';
import { PhotoService } from '../../core/photos/photo-service';
import type { CustomList, CustomListItem, Id } from '../../core/records';
import type { CloseModal } from '../../navigation/close-modal';
import { EventBus } from '../../navigation/events';
import { PageStack } from '../../navigation/page-stack';
import { Files } from '../../platform/files';
import { DetailRow } from './detail-row';
import { ListCandidate, NO_PRICE, dayOf, detailsOf, setDay } from './list-item-details';

const PHOTO_FAILURE = 'Unable to upload your photo. Please try again';

/** Edits the details of an item, or adds an item together with them. */
@Component({
  selector: 'list-item-editor',
  imports: [PAGE_FRAME, CenteredSpinner, DetailRow, FormField, FormsModule, IonButton, IonButtons, ListItemRow, QvCard],
  templateUrl: './list-item-editor.html',
})
export class ListItemEditor implements OnChanges {
  /** The form works on a copy of it. */
  @Input({ required: true }) record!: CustomListItem;
  @Input() loading = false;
  /** The record of the opener. It changes only with what the server has accepted. */
  @Input({ required: true }) openersRecord!: ListCandidate;
  /** The list that a new item goes to. */
  @Input() list?: CustomList;
  @Input({ required: true }) closeModal!: CloseModal<CustomListItem>;
  @Input({ required: true }) closePage!: () => Promise<void>;

  private readonly alerts = inject(Alerts);
  private readonly customListSvc = inject(CustomListService);
  private readonly events = inject(EventBus);
  private readonly files = inject(Files);
  private readonly photoSvc = inject(PhotoService);
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);
  private readonly toastSvc = inject(ToastService);
  private readonly userSvc = inject(UserService);

  protected readonly dayOf = dayOf;
  protected readonly setDay = setDay;
  protected readonly noPrice = NO_PRICE;
  protected readonly maxDate = dayText(dayjs().add(100, 'year').toDate());
  protected item!: CustomListItem;
  /** A photo for an item that does not exist yet. */
  private uploadTmpFile = '';
  /** The new item, once the server has it. Its details may still have to be saved. */
  private createdId?: Id;
  /** The server may have it: the response was lost. */
  private mayBeCreated = false;

  ngOnChanges({ record }: SimpleChanges): void {
    // Only a new record restarts the form; a change of loading alone must not wipe what was typed.
    // The copy is shallow, which is enough because the methods here replace whole fields and do
    // not alter the objects inside them.
    if (record) this.item = { ...this.record };
  }

  async mayClose(): Promise<boolean> {
    // Compares what would be sent, so a missing date and the zero date count as the same. The
    // photo is not among the details: a pending one counts as an edit of its own, while one
    // already sent does not.
    const isEdited = !!this.uploadTmpFile || JSON.stringify(detailsOf(this.item)) !== JSON.stringify(detailsOf(this.record));
    return !isEdited || this.alerts.confirmDiscard('Discard Edits', 'You will lose what you have entered for this item. Are you sure?');
  }

  protected get isNew(): boolean {
    return !!this.list;
  }

  protected decrement(): void {
    this.item.quantity = Math.max(1, this.quantity - 1);
  }

  protected increment(): void {
    this.item.quantity = this.quantity + 1;
  }

  protected selectServingType(): void {
    const { container } = this.item;
    void this.stack.push('ServingStylePage', {
      selectedContainerId: container ? container.container_id : undefined,
      onServingTypeSelected: type => (this.item.container = type ?? 0),
    });
  }

  protected selectPurchaseLocation(): void {
    void this.stack.push('AddLocationPage', { isPurchased: true, onVenueSelected: venue => (this.item.purchase_location = venue) });
  }

  protected setPrice(): void {
    const { purchase_price } = this.item;
    void this.stack.push('CustomListEditSetPricePage', {
      price: purchase_price === NO_PRICE ? null : purchase_price,
      // The number is only tested, not stored: '8.50' stays text as entered, while null or ''
      // fails parseFloat and becomes NO_PRICE, which detailsOf sends as 0.
      onPriceEntered: price => (this.item.purchase_price = isNaN(parseFloat(price ?? '')) ? NO_PRICE : price!),
    });
  }

  /** The photo of an existing item is sent at once. */
  protected async addPhoto(): Promise<void> {
    const file = await this.photoSvc.actionSheet();
    if (!file) return;
    const address = this.files.viewable(file);
    if (this.isNew) {
      // There is no id to attach the photo to yet, so create sends the file later.
      this.uploadTmpFile = file;
      this.showPhoto(address, address);
      return;
    }
    const { list_item_id } = this.item;
    await this.qv.attempt(
      async () => {
        await this.customListSvc.addCustomListItemPhoto(file, list_item_id);
        this.showPhoto(address, address);
        // Has its own catch: the upload has succeeded by now, and a failed reload must not be
        // reported as a failed upload.
        const sent = await this.userSvc.customListDetail(list_item_id).catch(error => this.qv.handleError(error, 'Could not load lists'));
        if (sent) this.keepPhoto(sent.photo, sent.photo_raw);
        this.toastSvc.toast('Your photo has been uploaded.');
      },
      error => this.reportPhoto(error),
    );
    // It is still shown if the item could not be loaded again.
    if (this.item.photo !== address) this.photoSvc.discard(file);
  }

  protected async removePhoto(): Promise<void> {
    if (!(await this.qv.confirm('Remove Photo', 'Are you sure you want to remove this photo?', 'Remove'))) return;
    if (this.isNew) {
      this.uploadTmpFile = '';
      this.showPhoto(null, null);
      return;
    }
    await this.qv.attempt(async () => {
      await this.customListSvc.removeCustomListItemPhoto(this.item.list_item_id);
      this.keepPhoto(null, null);
      this.toastSvc.toast('Your photo has been removed.');
    }, 'Could not remove photo');
  }

  protected async save(): Promise<void> {
    if (this.list) await this.create(this.list);
    else await this.update();
  }

  protected cancel(): void {
    void this.closeModal();
  }

  /** Some records carry it as text. */
  private get quantity(): number {
    // Without the conversion, '3' + 1 would give '31' instead of 4. Missing or unreadable text
    // counts as 0, so a step up gives 1 and a step down is held at 1.
    return Number(this.item.quantity) || 0;
  }

  private async create(list: CustomList): Promise<void> {
    const isDone = await this.qv.attempt(async () => {
      // Example: the add succeeds with id 7, but the edit after it fails. The next save finds 7
      // here and goes straight to the edit.
      this.createdId ??= (await this.addTo(list.list_id)).list_item_id;
      await this.customListSvc.editCustomListItem(this.createdId, detailsOf(this.item));
      if (this.uploadTmpFile) {
        // A failed photo is reported but does not stop the rest, since the item and its details
        // are saved by now.
        await this.customListSvc.addCustomListItemPhoto(this.uploadTmpFile, this.createdId).catch(error => this.reportPhoto(error));
        this.photoSvc.discard(this.uploadTmpFile);
      }
      await this.closePage();
      return true;
    }, 'Could not add item to list');
    if (isDone) this.events.publish('close:addtolist');
  }

  private async addTo(listId: Id): Promise<CustomListItem> {
    const { item_id, item_type } = this.item;
    // Looks for the entry only when an earlier try ended in doubt, so a first save costs no extra
    // request.
    const held = this.mayBeCreated && (await this.customListSvc.entryOf(listId, this.item));
    if (held) return held;
    try {
      return await this.customListSvc.addItemEnhanced(listId, item_id, item_type);
    } catch (error) {
      // A refusal is an answer, so nothing was added. Any other error leaves that open, and once
      // open it stays so: a refusal on a later try does not settle the earlier one.
      this.mayBeCreated ||= !isRefusal(error);
      throw error;
    }
  }

  private async update(): Promise<void> {
    await this.qv.attempt(async () => {
      const saved = await this.customListSvc.editCustomListItem(this.item.list_item_id, detailsOf(this.item));
      // Changes the opener's object in place and returns that same object, so whoever holds it
      // sees the saved values.
      await this.closeModal(Object.assign(this.openersRecord, saved));
    }, 'Could not edit the list item');
  }

  private showPhoto(photo: string | null, photo_raw: string | null): void {
    Object.assign(this.item, { photo, photo_raw });
  }

  private keepPhoto(photo: string | null, photo_raw: string | null): void {
    this.showPhoto(photo, photo_raw);
    Object.assign(this.openersRecord, { photo, photo_raw });
  }

  private reportPhoto(error: unknown): void {
    this.qv.logError(error);
    void this.qv.displayError(PHOTO_FAILURE);
  }
}
