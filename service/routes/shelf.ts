/*
 * Holds small personal collections: the history of opened results, the quantities of list items
 * and the groups a person has made. The history is stored as kind and id and turned into records
 * by `recent` on each read. Quantities are changed on the items of the world's lists themselves,
 * and groups are only read here. Lists and groups are narrowed to those the caller owns.
 */
import type { RecentItem } from '../../src/core/records';
import type { Api } from '../api';
import { Refusal } from '../refusal';
import { items } from '../wire';
import type { Person } from '../world/types';
import type { Records } from '../records';

const kinds = ['Beer', 'Brewery', 'Venue'] as const;

/** What the caller keeps: search results opened lately, amounts on lists, groups of friends. */
export function shelf({ world, get, post }: Api): void {
  const recent = (person: Person, show: Records) =>
    items(
      person.recentItems.flatMap(({ item_type, id }): RecentItem[] => {
        // Looks just in the map of the entry's own kind, since a beer and a venue may share an id.
        // Entries without a match are left out of the answer.
        const beer = item_type === 'Beer' && world.beers.get(id);
        if (beer) return [{ item_type, meta: { beer: show.beer(beer), brewery: show.brewery(beer.brewery) } }];
        const brewery = item_type === 'Brewery' && world.breweries.get(id);
        if (brewery) return [{ item_type, meta: show.brewery(brewery) }];
        const venue = item_type === 'Venue' && world.venues.get(id);
        return venue ? [{ item_type, meta: show.venue(venue) }] : [];
      }),
    );
  get('/account/recently_added', ask => recent(ask.caller, ask.show));
  post('/account/recently_added', ask => {
    const item_type = kinds.find(kind => kind === ask.text('item_type'));
    const id = ask.number('item_id');
    if (!item_type || !id) throw new Refusal('This search result could not be kept.');
    // Drops an earlier entry of the same kind and id, so the one put in front below is its sole
    // copy.
    const others = ask.caller.recentItems.filter(item => item.item_type !== item_type || item.id !== id);
    // Newest first, and at most ten: an eleventh result pushes out the last one.
    ask.caller.recentItems = [{ item_type, id }, ...others].slice(0, 10);
    return recent(ask.caller, ask.show);
  });
  post('/account/recently_added_bulk', () => ({}));
  post('/account/delete_recently_added', ask => {
    ask.caller.recentItems = [];
    return {};
  });

  // Takes a JSON array of rows in the form field `data`, each with a list item and its new
  // quantity.
  post('/custom_lists/updatequantity', ask => {
    let rows: unknown;
    try {
      rows = JSON.parse(ask.text('data'));
    } catch {
      // Broken JSON then meets the same refusal as JSON that is no array.
      rows = undefined;
    }
    if (!Array.isArray(rows)) throw new Refusal('The quantities could not be read.');
    // Rows are looked up in these lists alone, so an item on somebody else's list counts as
    // unknown.
    const mine = world.lists.filter(list => list.owner === ask.caller);
    for (const { list_item_id, quantity } of rows as { list_item_id: unknown; quantity: unknown }[]) {
      const list = mine.find(one => one.items.some(item => item.list_item_id === Number(list_item_id)));
      const item = list?.items.find(one => one.list_item_id === Number(list_item_id));
      const left = Number(quantity);
      // A row that does not fit is skipped and the rest still apply, so a success answer does not
      // mean that every row was used. "3" is taken as 3, while 2.5 and -1 are passed over.
      if (!list || !item || !Number.isInteger(left) || left < 0) continue;
      item.quantity = left;
      // An item with nothing left goes off the list. `list.items` gets a new array, so the next
      // row searches the shortened list.
      if (left === 0) list.items = list.items.filter(one => one !== item);
    }
    return {};
  });

  // With `target_id` each group also tells whether that user is a member; without it the field is
  // absent.
  get('/activitylist', ask => ({
    lists: items(
      world.groups
        .filter(group => group.owner === ask.caller)
        .map(({ list_id, name, members }) => ({
          list_id,
          list_name: name,
          member_count: members.length,
          members: { users: items(ask.show.users(members)) },
          ...(ask.has('target_id') ? { is_in_list: members.includes(ask.number('target_id') ?? 0) } : {}),
        })),
    ),
  }));
}
