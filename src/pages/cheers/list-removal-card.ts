/*
 * Lets the user choose how many to take off each list, then sends the quantities that remain.
 * CheersPage prepares the rows with removalRows, which makes the numbers the buttons count with.
 * Confirming saves all rows in one call and then emits dismissed, and the page answers by dropping
 * the card.
 */
import { Component, EventEmitter, Input, Output, inject } from '@angular/core';
import { TrackClick } from '../../components/controls/track-click';
import { PluralizePipe } from '../../components/text/text-pipes';
import { ApiService } from '../../core/api/api-service';
import { CustomListService } from '../../core/data/custom-list-service';
import { ListRemoveOption } from '../../core/records';
import { Icon } from '../../theme/icon';

/** Offers to remove the checked-in beer from the user's lists. */
@Component({
  selector: 'list-removal-card',
  imports: [Icon, PluralizePipe, TrackClick],
  host: { class: 'card' },
  template: `
    <button type="button" class="ib dismiss" aria-label="close" (click)="dismissed.emit()">
      <qv-icon class="i" name="close" />
    </button>
    <h2>Remove Beer from {{ 'List' | pluralize: rows.length }}?</h2>
    <p>This beer appears on {{ rows.length === 1 ? 'a list' : 'several lists' }}. What quantity would you like to remove?</p>
    @for (row of rows; track row.list_item_id) {
      <div class="row">
        <span class="t name">{{ row.list_name }} ({{ row.quantity }})</span>
        <button type="button" class="ib step" [attr.aria-label]="'remove fewer from ' + row.list_name" (click)="decrement(row)">−</button>
        <output class="num">{{ row.quantity_to_remove }}</output>
        <button type="button" class="ib step" [attr.aria-label]="'remove more from ' + row.list_name" (click)="increment(row)">+</button>
      </div>
    }
    <p class="s2">
      <b>Note</b> This will remove the above quantity of beers from {{ rows.length === 1 ? 'that list' : 'those lists' }}. If there is a
      quantity of 1 that beer will be completely removed from the list.
    </p>
    <button type="button" class="btn line" qvTrack="Cheers:confirmDeleteList" (click)="confirmListUpdate()">Confirm</button>
    <button type="button" class="btn text" qvTrack="Cheers:closeCardList" (click)="dismissed.emit()">Don't Remove</button>
  `,
})
export class ListRemovalCard {
  /** Changed in place. */
  @Input({ required: true }) rows!: ListRemoveOption[];
  /**
   * Also emitted when the user declines, so it does not tell the parent whether anything was
   * removed.
   */
  @Output() readonly dismissed = new EventEmitter<void>();

  private readonly customListSvc = inject(CustomListService);
  private readonly qv = inject(ApiService);

  /**
   * Needs real numbers: with the text '1', adding 1 would give '11'. At a quantity of 3 the count
   * goes from 2 to 3 and then stays there.
   */
  protected increment(row: ListRemoveOption): void {
    row.quantity_to_remove = Math.min(row.quantity, row.quantity_to_remove + 1);
  }

  protected decrement(row: ListRemoveOption): void {
    row.quantity_to_remove = Math.max(0, row.quantity_to_remove - 1);
  }

  /**
   * Sends what is left, not what is removed: 5 on the list with 2 to remove is sent as 3. Rows set
   * to 0 are sent too, with their quantity unchanged.
   */
  protected async confirmListUpdate(): Promise<void> {
    await this.qv.attempt(async () => {
      // Awaited before the event, so a failed update leaves the card and its chosen numbers in
      // place.
      await this.customListSvc.updateQuantity(
        this.rows.map(({ list_item_id, quantity, quantity_to_remove }) => ({ list_item_id, quantity: quantity - quantity_to_remove })),
      );
      this.dismissed.emit();
    }, 'Could not update list');
  }
}

/** The server may send quantities as text. Entries whose quantity is not a number are left out. */
export function removalRows(options: ListRemoveOption[]): ListRemoveOption[] {
  // An empty array makes flatMap drop the entry. The others are copied, so the buttons change the
  // copies and not the check-in's own records.
  return options.flatMap(option => {
    // Math.max passes NaN on, so the isNaN test below still sees unreadable text. '12' becomes 12
    // and '-3' becomes 0.
    const quantity = Math.max(0, parseInt(String(option.quantity)));
    // An unreadable wish counts as 0 and does not drop the row. The result is then held within the
    // quantity: 5 wanted of 2 becomes 2.
    const wanted = parseInt(String(option.quantity_to_remove)) || 0;
    return isNaN(quantity) ? [] : { ...option, quantity, quantity_to_remove: Math.min(quantity, Math.max(0, wanted)) };
  });
}
