import { Injectable, inject } from '@angular/core';
import { ApiService } from '../api/api-service';
import { Id } from '../records';
import { CustomListService } from './custom-list-service';
import { Deletions } from './lost-responses';

/** The signed-in user's list of beers to try. `UserService.wishlist` brings anybody's. */
@Injectable({ providedIn: 'root' })
export class WishListService {
  private readonly customListSvc = inject(CustomListService);
  private readonly deletions = inject(Deletions);
  private readonly qv = inject(ApiService);

  addItem(bid: Id, isRecommended = false): Promise<object> {
    return this.customListSvc.changeItems(this.qv.post('/user/wishlist/add', { bid, is_rec: isRecommended ? 1 : 0 }));
  }

  removeItem(bid: Id): Promise<object> {
    return this.customListSvc.changeItems(this.deletions.send('/user/wishlist/delete', () => this.isListed(bid), { bid }));
  }

  private async isListed(bid: Id): Promise<boolean> {
    const lists = await this.customListSvc.ofUser(undefined, { item_id: bid, item_type: 'beer' });
    return !!(await lists.find(list => !!list.is_wish_list))?.is_in_list;
  }
}
