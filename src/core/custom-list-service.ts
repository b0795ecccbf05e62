/*
 * Posts changes to the entries of the user's lists, one request per call, and returns the reply as
 * it comes. No copy of a list is kept here, so callers update what they show themselves.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from './api-service';
import { apiPath } from './paths';
import { CustomListItem, Id } from './records';

/** The user's own lists. */
@Injectable({ providedIn: 'root' })
export class CustomListService {
  private readonly qv = inject(ApiService);

  /** A quantity of 0 takes the entry off its list. */
  updateQuantity(rows: Pick<CustomListItem, 'list_item_id' | 'quantity'>[]): Promise<object> {
    // The rows travel as one JSON text in the field `data`, so several entries change in one
    // request.
    return this.qv.post('/custom_lists/updatequantity', { data: JSON.stringify(rows) });
  }

  addItemEnhanced(listId: Id, itemId: Id, itemType: CustomListItem['item_type']): Promise<CustomListItem> {
    return this.qv.post(apiPath('/custom_lists/additemenhanced', listId), { item_id: itemId, item_type: itemType });
  }

  removeItemEnhanced(listId: Id, itemId: Id, itemType: CustomListItem['item_type']): Promise<object> {
    return this.qv.post(apiPath('/custom_lists/removeitemenhanced', listId), { item_id: itemId, item_type: itemType });
  }
}
