/*
 * Turns two small text tables into the beer lists and friend groups of a world, then adds the
 * beers demo has alerts for and the ones demo looked up lately. People, beers and the start time
 * must be in the world already, because the tables refer to people and beers by name. A wrong name
 * in the tables throws, while the alerts and recent searches skip a beer that isn't found.
 */
import { newList } from '../world/lists';
import { rows } from '../world/table';
import { day } from '../world/time';
import type { World } from '../world/world';
import { lookup } from './lookup';

/** Owner, list, visibility (0 private, 1 public, 2 friends), "x" when a check-in may take a beer off, a few words, beers with their number. */
const lists = `
demo | Wish List | 1 | x | | Eldest Daughter, Sint-Wolbert 11, Snow Wheel, Polite Thunder, Gatto di Sale, Hyggelig Panik, Paper Crane Pilsner, Windfall
demo | Cellar | 0 | x | Under the stairs, behind the skis. | Frost on the Anvil 3, Slow Thaw 4, Snowman's Regret 2, Sint-Wolbert 8 6, Night Ferry 5, Lantern Hill Pale Ale 6
demo | Bring to the Quiz | 2 | x | Bribes. | Third Bell 2, Fog Signal 4, Chaff & Nonsense 2
demo | Small but Mighty | 1 | | Under four percent and still talking. | Slate & Slumber, The Last Bus Home, Quiet Carriage, Hedge Fund, Not My Lap
miraholt | Window Seat Beers | 1 | | One for each kind of weather. | Lantern Hill Pale Ale, Salt on the Window, Porch Bulb, A Grand Soft Day
joelindner | To Copy in the Shed | 1 | | I can do that. I think. | Fog Signal, Porch Bulb, Any Minute Now
tildegrove | Prizes | 2 | | For second place. First place gets to choose. | Grist to Meet You, Kilt Trip
`;

const groups = `
Harbour Wall | miraholt, joelindner, inesalbrecht, tomasweil, norafalk, svendahl
Quiz Team | ruthokoro, oyinade, lidiamoss
Bottle Share | priyanair, elkebrandt, hanakimura, gusferrante, dario_v
`;

/** Creates beer lists and friend groups, and demo's beer alerts and recent searches. */
export function seedLists(world: World): void {
  const { person } = lookup(world);
  const beers = new Map([...world.beers.values()].map(beer => [beer.name, beer]));
  for (const [owner, name, isPublic, removal, text, entries] of rows(lists)) {
    // The number of lists already in the world sets the age of the next one: with two there, it is
    // created 20 + 2 * 9 = 38 days before the start.
    const created = world.started - (20 + world.lists.length * 9) * day;
    const isWishList = name === 'Wish List';
    const parts = entries.split(', ');
    const facts = {
      list_id: isWishList ? 0 : world.nextId(),
      name,
      text,
      isPublic: Number(isPublic) as 0 | 1 | 2,
      keepsDetails: !isWishList,
      offersRemoval: removal === 'x',
      changed: created + (parts.length - 1) * day,
      items: parts.map((entry, i) => {
        // The whole entry is tried as a name first, because names can end in a number.
        // "Sint-Wolbert 11" is a beer and counts once; "Sint-Wolbert 8 6" is not, so " 6" is cut
        // off and six of "Sint-Wolbert 8" are stored.
        const amount = beers.has(entry) ? '' : (/ \d+$/.exec(entry)?.[0] ?? '');
        const beer = beers.get(entry.slice(0, entry.length - amount.length));
        if (!beer) throw new Error(`No beer is called ${entry}`);
        // One beer goes in per day, so the last one's date equals `changed`: eight beers end seven
        // days after the list was created.
        return { list_item_id: world.nextId(), beer, quantity: Number(amount) || 1, created: created + i * day };
      }),
    };
    world.lists.push(newList(person(owner), facts, created));
  }
  const demo = person('demo');
  for (const [name, members] of rows(groups)) {
    demo.groups.push({ list_id: world.nextId(), name, members: new Set(members.split(', ').map(one => person(one).uid)) });
  }
  for (const name of ['Copperline', 'Lantern Hill Pale Ale', 'Eldest Daughter']) {
    const beer = beers.get(name);
    if (beer) demo.beerAlerts.add(beer.bid);
  }
  demo.recentItems = ['Fog Signal', 'Sint-Wolbert 11', 'The Last Bus Home', 'Polite Thunder'].flatMap(name => {
    const beer = beers.get(name);
    return beer ? [{ item_type: 'Beer', id: beer.bid }] : [];
  });
}
