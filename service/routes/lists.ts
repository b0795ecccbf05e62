import { ApiError } from '../api-error';
import { items } from '../format';
import type { Router } from '../router';

export function listRoutes({ world, get, post }: Router): void {
  get('/custom_lists/userlists', request => {
    const { caller, records } = request;
    return items(request.page(world.listsOf(caller, caller), 25).map(list => records.list(list)));
  });

  post('/custom_lists/updatequantity', request => {
    let rows: unknown;
    try {
      rows = JSON.parse(request.text('data'));
    } catch {
      rows = undefined;
    }
    if (!Array.isArray(rows)) throw new ApiError('The quantities could not be read.');
    const mine = world.lists.filter(list => list.owner === request.caller);
    for (const { list_item_id, quantity } of rows as { list_item_id: unknown; quantity: unknown }[]) {
      const list = mine.find(one => one.items.some(item => item.list_item_id === Number(list_item_id)));
      const item = list?.items.find(one => one.list_item_id === Number(list_item_id));
      const left = Number(quantity);
      if (!list || !item || !Number.isInteger(left) || left < 0) continue;
      item.quantity = left;
      if (left === 0) list.items = list.items.filter(one => one !== item);
    }
    return {};
  });
}
