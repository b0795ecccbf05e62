/*
 * Completes the entries of demo's existing cellar list with purchase details, then builds two more
 * lists for demo. The cellar rows are matched to entries by beer name and written into them in
 * place, so that list has to be filled beforehand. The new lists go through one helper that
 * derives their dates from their entries. All dates are counted from the start of the world.
 */
import { newList, type Subject } from '../world/lists';
import { servings } from '../world/servings';
import { rows } from '../world/table';
import { day, dayOf } from '../world/time';
import type { ItemList, ListEntry } from '../world/types';
import type { World } from '../world/world';
import { lookup } from './lookup';

/** Beer, serving, price, shop, days since it was bought and since it was bottled, days until its best-by date, "x" with a photo, notes. */
const cellar = `
Frost on the Anvil | Bottle | 9.50 | Bottle & Barometer | 300 | 340 | 1500 | x | One each winter. Do not open the 2024 with Joe around.
Slow Thaw | Bottle | 4.80 | Grape, Grain & Gossip | 120 | 150 | 420 | |
Snowman's Regret | Bottle | 14.00 | Bottle & Barometer | 45 | 70 | 1800 | x | Behind the skis, so that I forget it.
Sint-Wolbert 8 | Bottle | 3.90 | Cask & Compass | 200 | 260 | 900 | |
Night Ferry | Can | 3.20 | Bottle & Barometer | 20 | 35 | 12 | | Drink these first!
Lantern Hill Pale Ale | Can | 2.90 | | 9 | 16 | 75 | |
`;

const detour = `
beer | Wild Quince | 71
brewery | Undertow & Daughters | 52
beer | Night Ferry: Rum Cask | 37
venue | Bottle & Barometer | 23
beer | Frost on the Anvil | 15
brewery | Abdij Sint-Wolbert | 9
venue | The Leaning Lighthouse | 4
beer | Eldest Daughter | 1
`;

/** Notes on what lies in demo's cellar, a list of beers, breweries and venues, and one that fills more than a page. */
export function seedCellar(world: World): void {
  const find = lookup(world);
  const demo = find.person('demo');
  // A negative number of days gives a time in the future, which the best-by dates rely on.
  const ago = (days: number) => world.started - days * day;
  const entry = (subject: Subject, created: number): ListEntry => ({ list_item_id: world.nextId(), ...subject, quantity: 1, created });
  // The list's dates come from its entries: Worth the Detour, with entries from 71 days to 1 day
  // ago, was last changed a day ago. The entries must not be empty, as Math.max of nothing is
  // -Infinity.
  const add = (facts: Pick<ItemList, 'name' | 'text' | 'isPublic' | 'keepsDetails'>, items: ListEntry[]) => {
    const dates = items.map(one => one.created);
    const changed = Math.max(...dates);
    world.lists.push(newList(demo, { list_id: world.nextId(), ...facts, items, changed }, Math.min(...dates)));
  };

  const held = world.lists.find(list => list.owner === demo && list.name === 'Cellar')?.items ?? [];
  for (const [name, serving, price, shop, bought, bottled, left, photo, notes] of rows(cellar)) {
    // Takes the first entry with this beer. Without a cellar list, held is empty and the first row
    // throws.
    const item = held.find(one => one.beer?.name === name);
    if (!item) throw new Error(`${name} is not in the cellar`);
    // Changes the entry inside the list itself. The container is the serving's place in servings
    // counted from one, with 0 for an unknown name. Night Ferry shows the dates: bought 20 days
    // ago, bottled 35 days ago, best by 12 days from now.
    Object.assign(item, {
      container: servings.findIndex(([one]) => one === serving) + 1,
      price: Number(price),
      boughtAt: shop ? find.venue(shop) : undefined,
      bought: dayOf(ago(Number(bought))),
      bottled: dayOf(ago(Number(bottled))),
      bestBy: dayOf(ago(-Number(left))),
      notes,
      photo: photo && `/pictures/entries/${item.list_item_id}`,
    } satisfies Partial<ListEntry>);
  }

  // Any kind other than beer or venue is looked up as a brewery.
  const subject = (kind: string, name: string): Subject =>
    kind === 'beer' ? { beer: find.beer(name) } : kind === 'venue' ? { venue: find.venue(name) } : { brewery: find.brewery(name) };
  add(
    { name: 'Worth the Detour', text: 'What to drink, where to get it, and whom to thank.', isPublic: 2, keepsDetails: false },
    rows(detour).map(([kind, name, days]) => entry(subject(kind, name), ago(Number(days)))),
  );

  // Takes the first 60 matches in the order of the beer map. They are dated a day apart, from 90
  // days ago for the first to 31 for a sixtieth.
  const strong = [...world.beers.values()].filter(beer => !beer.retired && beer.abv >= 6.5).slice(0, 60);
  add(
    { name: 'Rainy Day Fund', text: 'One for each wet Sunday until spring.', isPublic: 0, keepsDetails: true },
    strong.map((beer, i) => entry({ beer }, ago(90 - i))),
  );
}
