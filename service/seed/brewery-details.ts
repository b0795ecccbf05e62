/*
 * Extends breweries that already exist in the world, then adds a closed one and a last batch of
 * beers. Accounts come first, since the likes need them; owners, pubs and partners are then linked
 * by name as object references. The closed brewery goes in before the beers, because two of them
 * are its own. One random generator serves the whole run, so an extra draw early on can change the
 * values after it.
 */
import { Random } from '../world/random';
import { styleNamed } from '../world/styles';
import { rows } from '../world/table';
import type { Brewery } from '../world/types';
import type { World } from '../world/world';
import { lookup } from './lookup';
import { descriptionEndings, descriptions } from './texts';

/** Beers that nobody in town has had yet: brewery, name, style, alcohol, bitterness, and the picture on the label. */
const moreBeers = `
Drumlin Beerworks | Visibility Poor | Stout - Oatmeal | 5.8 | 30 | cloud
Drumlin Beerworks | Shipping Forecast | Bitter - Best | 4.2 | 32 | boat
Drumlin Beerworks | Backing Southerly | Pale Ale - American | 5.0 | 38 | windmill
Drumlin Beerworks | Occasionally Moderate | Mild - Dark | 3.5 | 18 | rain
Drumlin Beerworks | Glacier Left This | Lager - Pale | 4.7 | 20 | mountain
Drumlin Beerworks | Uphill Both Ways | IPA - American | 6.8 | 64 | hill
Drumlin Beerworks | Haar Today | IPA - Hazy | 5.9 | 36 | fog
Drumlin Beerworks | Do Not Touch the Horn | IPA - Double | 8.6 | 76 | bell
Drumlin Beerworks | Sheep in the Road | Brown Ale | 4.9 | 24 | gate
Drumlin Beerworks | Gorse Code | Saison | 5.6 | 25 | sun
Drumlin Beerworks | Wet Dog Walk | Porter - English | 5.3 | 31 | bone
Drumlin Beerworks | Bramble Scramble | Sour - Fruited | 4.6 | 8 | cherry
Drumlin Beerworks | Brighter Later | IPA - Hazy | 5.2 | 33 | sun
Ebb Mill Brewery | Last Orders at the Mill | Bitter - Best | 4.1 | 30 | wheel
Ebb Mill Brewery | Sluice Gate | Porter - English | 5.2 | 33 | gate
`;

/** A brewery, and the beers of others that it helped to make. */
const collaborations = `
Drumlin Beerworks | Seaweed Salesman | Hedge Fund | Moth to a Fridge | Alpine Cheek
Hollin Yard Brewery | Dune Grass Diplomacy | Wasp Diplomacy | Miller's Elbow
Vesper Row | Lantern Hill Pale Ale | Dusk Has Opinions
Brinewick Brewing | Salt Meadow | Gatto di Sale
Joe's Shed | Replacement Bus
`;

/**
 * Reads from the owned brewery to its owner; both names must exist in the world when the links are
 * made.
 */
const ownersOf = { 'Drumlin Beerworks': 'Ropewalk Cellars', 'Sleeping Signal Brewery': 'Gullstone Brewery' };

const gullstonePubs = ['Gull & Grievance', 'The Apologetic Pelican', 'The Draughty Castle', 'The Unsinkable'];

const visitingNotes = [
  'Visitors are welcome on Saturday afternoons, when somebody will show you round and explain more than you asked.',
  'We brew twice a week and fill cans on Fridays. Bring your own bottle and we will fill that too.',
  'Our spent grain goes to a farm up the road, and comes back as cheese. We consider this a fair trade.',
];

/**
 * Added to a brewery's id to make its account's uid: brewery 101 gets 900101. People's uids have
 * to stay below this range.
 */
const FIRST_ACCOUNT = 900_000;

/** Adds what the pages of breweries show: accounts with their likes, owners, collaborations, more beers, and one that has closed. */
export function seedBreweryDetails(world: World): void {
  const random = new Random('breweries');
  const { beer, brewery, person, venue } = lookup(world);

  for (const one of world.breweries.values()) {
    // Skipped breweries get neither an account nor a visiting note, so code that reads account
    // must cope with undefined.
    if (one.type === 'Home Brewery' || one.type === 'Nano Brewery') continue;
    one.account = { uid: FIRST_ACCOUNT + one.brewery_id, likes: new Set(), otherLikes: random.integer(40, 14_000) };
    // Appends to the text in place, after a blank line; a second run on the same world would add a
    // second note.
    one.text += `\n\n${random.pick(visitingNotes)}`;
  }
  for (const name of ['Drumlin Beerworks', 'Vesper Row']) brewery(name).account?.likes.add(person('demo').uid);
  for (const [name, owner] of Object.entries(ownersOf)) brewery(name).owner = brewery(owner);
  for (const name of gullstonePubs) venue(name).brewery = brewery('Gullstone Brewery');
  // The first cell is the brewery and the rest are beers, as many as the row has. A beer holds one
  // partner, so a later row naming it again would win.
  for (const [name, ...beers] of rows(collaborations)) for (const one of beers) beer(one).partner = brewery(name);

  // The spread supplies what is not listed below it, such as town, region and country. The account
  // has to be cleared by hand, or the closed brewery would share the account object of the one it
  // is copied from.
  const closed: Brewery = {
    ...brewery('Windmill & Sons'),
    brewery_id: 101 + world.breweries.size,
    name: 'Ebb Mill Brewery',
    type: 'Micro Brewery',
    art: 'wheel',
    text: 'The tide turned our wheel for ninety years. Thank you for all the empties.',
    street: 'Tide Mill Yard',
    at: venue('The Wayward Goose').at,
    account: undefined,
    closed: true,
  };
  world.breweries.set(closed.brewery_id, closed);

  for (const [maker, name, styleName, abv, ibu, art] of rows(moreBeers)) {
    // The size grows with each beer added, so the ids run on without gaps; they are free as long
    // as no existing bid is at or above 5001 plus the size.
    const [bid, style, count] = [5001 + world.beers.size, styleNamed(styleName), random.integer(12, 60)];
    // The sum is derived from the count, so that dividing them gives an average between 3.2 and
    // 3.9: 40 ratings at 3.5 make a sum of 140.
    world.beers.set(bid, {
      bid,
      name,
      brewery: brewery(maker),
      style,
      abv: Number(abv),
      ibu: Number(ibu),
      art,
      text: `${random.pick(descriptions[style.family])} ${random.pick(descriptionEndings)}`,
      retired: !!brewery(maker).closed,
      ratings: { count, sum: count * random.between(3.2, 3.9) },
    });
  }
}
