import { Injectable, inject } from '@angular/core';
import { ApiService } from '../api/api-service';
import { Id } from '../records';

/** The signed-in user's list of beers to try. `UserService.wishlist` brings anybody's. */
@Injectable({ providedIn: 'root' })
export class WishListService {
  private readonly qv = inject(ApiService);

  addItem(bid: Id, isRecommended = false): Promise<object> {
    return this.qv.post('/user/wishlist/add', { bid, is_rec: isRecommended ? 1 : 0 });
  }

  removeItem(bid: Id): Promise<object> {
    return this.qv.post('/user/wishlist/delete', { bid });
  }
}
