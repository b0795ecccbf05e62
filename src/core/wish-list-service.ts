/*
 * Adds beers to the user's wish list and removes them, each by a single POST whose answer is
 * passed on unchanged. Failures reach the caller.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from './api-service';
import { Id } from './records';

@Injectable({ providedIn: 'root' })
export class WishListService {
  private readonly qv = inject(ApiService);

  /** `isRecommended`: the beer came from a recommendation. */
  addItem(bid: Id, isRecommended = false): Promise<object> {
    // The flag is sent as 1 or 0, not as a boolean.
    return this.qv.post('/user/wishlist/add', { bid, is_rec: isRecommended ? 1 : 0 });
  }

  removeItem(bid: Id): Promise<object> {
    return this.qv.post('/user/wishlist/delete', { bid });
  }
}
