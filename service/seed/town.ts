/*
 * Builds the town from tables, in an order where each step uses what the earlier ones stored:
 * beers need breweries, venues need beers for their taps, friendships need people, and events need
 * venues and guests. One seeded Random runs through all the steps, so an extra draw in one of them
 * shifts what is drawn after it. Ids come from a fixed base plus the current size of each map,
 * which makes table order part of the data. The first two people are special: friendships and
 * event guests are worked out by position.
 */
import { Random } from '../world/random';
import { befriend } from '../world/relationships';
import { styleNamed } from '../world/styles';
import { day, hour, minute } from '../world/time';
import type { Beer, Brewery, Person, Venue } from '../world/types';
import type { World } from '../world/world';
import { beerTable } from './beers';
import { breweryFacts } from './breweries';
import { eventTable, quizTopics } from './events';
import { lookup } from './lookup';
import { peopleTable, type PersonRow } from './people';
import { descriptionEndings, descriptions } from './texts';
import { venueTable } from './venues';

/** Creates the breweries, beers, venues, people, friendships and events. */
export function seedTown(world: World): void {
  const random = new Random('settle');
  const breweries = breweryFacts.map((facts, index): Brewery => ({ brewery_id: 101 + index, ...facts }));
  for (const brewery of breweries) world.breweries.set(brewery.brewery_id, brewery);
  addBeers(world, random, breweries);
  addVenues(world, random, breweries);
  for (const row of peopleTable) addPerson(world, random, row);
  addFriendships(world, random);
  addEvents(world, random);
}

/**
 * The uid is the number of people so far plus one, so rows have to be added in order and nobody
 * removed in between. In `marks`, "s" means supporter, "m" moderator and "p" a private account.
 * The newcomer joins at the very start of the world, without a picture or a location, and takes no
 * random draw for the date.
 */
export function addPerson(world: World, random: Random, [user_name, first_name, last_name, marks, bio, face]: PersonRow): Person {
  const person = world.addPerson({
    uid: 1 + world.people.size,
    user_name,
    password: user_name,
    first_name,
    last_name,
    email: `${user_name}@skerrymouth.example`,
    location: user_name === 'newcomer' ? '' : 'Skerrymouth',
    bio,
    face: user_name === 'newcomer' ? undefined : face,
    cover: bio ? `/pictures/covers/${user_name}` : undefined,
    supporter: marks.includes('s'),
    moderator: marks.includes('m'),
    joined: world.started - (user_name === 'newcomer' ? 0 : random.integer(200, 2500) * day),
  });
  person.settings.is_private = marks.includes('p') ? 1 : 0;
  return person;
}

/**
 * A "# " line names the brewery for the beers below it. A beer has to stand below the one it
 * derives from, because `named` holds just the beers read so far.
 */
function addBeers(world: World, random: Random, breweries: Brewery[]): void {
  let brewery = breweries[0];
  const named = new Map<string, Beer>();
  for (const line of beerTable.trim().split('\n')) {
    if (line.startsWith('# ')) {
      brewery = breweries.find(one => one.name === line.slice(2)) ?? brewery;
      continue;
    }
    const [name, styleName, abv, ibu, art] = line.split(' | ');
    const style = styleNamed(styleName);
    // "Slow Thaw: Oak" is a variant of "Slow Thaw", "Slow Thaw (2024)" a vintage; fewer people get to drink them.
    const variantOf = named.get(name.split(': ')[0]);
    // A plain name looks itself up here and finds nothing, since it is stored further down, after
    // both lookups. "Slow Thaw (2024)" is cut to "Slow Thaw" and finds its parent.
    const vintageOf = named.get(name.split(' (')[0]);
    const parent = variantOf ?? vintageOf;
    // Drawing the exponent instead of the count spreads beers evenly from about 63 to 10,000
    // ratings by order of magnitude, so small counts are common. A derived beer gets an eighth of
    // its parent's: 4,000 becomes 500.
    const count = Math.round(parent ? parent.ratings.count / 8 : 10 ** random.between(1.8, 4));
    const beer: Beer = {
      bid: 5001 + world.beers.size,
      name,
      brewery,
      style,
      abv: Number(abv),
      ibu: Number(ibu),
      art,
      text: `${random.pick(descriptions[style.family])} ${random.pick(descriptionEndings)}`,
      retired: name.includes('(') || random.chance(0.04),
      ratings: { count, sum: count * random.between(3.2, 4.35) },
      variantOf,
      vintageOf,
    };
    named.set(name, beer);
    world.beers.set(beer.bid, beer);
  }
}

function addVenues(world: World, random: Random, breweries: Brewery[]): void {
  const beers = [...world.beers.values()].filter(beer => !beer.retired && beer.brewery.type !== 'Home Brewery');
  for (const [name, category, street, marks, owner] of venueTable) {
    // The sea lies to the east.
    const [up, left] = [random.between(-0.009, 0.009), random.next() ** 1.5 * 0.018];
    const brewery = breweries.find(one => one.name === owner);
    // This changes the object that `world.breweries` holds, so the brewery gets its street from
    // the table of venues.
    if (brewery && category === 'Brewery') brewery.street = street;
    const verified = marks.includes('v');
    // `left` is subtracted from the harbour's longitude, so places lie west of it, and the power
    // of 1.5 crowds them near the water: a draw of 0.25 gives 0.125 * 0.018 = 0.00225 degrees.
    const venue: Venue = {
      venue_id: 301 + world.venues.size,
      name,
      category,
      street,
      at: street.includes('Sallow') ? { lat: 55.31 + up, lng: -1.72 } : { lat: world.harbour.lat + up, lng: world.harbour.lng - left },
      verified,
      closed: marks.includes('c'),
      home: marks.includes('p'),
      brewery,
      taps: [],
    };
    if (verified) {
      // Without an owner there are no house beers, and the guests are drawn from all beers that
      // may be on tap.
      const house = beers.filter(beer => beer.brewery === brewery);
      const guests = random.sample(
        beers.filter(beer => beer.brewery !== brewery),
        category === 'Bottle Shop' ? 60 : 14,
      );
      venue.taps = [...house, ...guests].map(beer => ({ beer, since: world.started - random.between(0.05, 30) * day }));
    }
    world.venues.set(venue.venue_id, venue);
  }
}

function addFriendships(world: World, random: Random): void {
  const people = [...world.people.values()];
  // The gap skips the second person, who gets no friends or requests here.
  const [demo, , ...others] = people;
  const strangers = ['kofimensah', 'pauljansen', 'tildegrove', 'samirhaddad', 'oscarlund', 'wrenatkins'];
  const meet = (a: Person, b: Person, odds: number) => random.chance(odds) && befriend(a, b);
  others.forEach((person, index) => {
    meet(demo, person, strangers.includes(person.user_name) ? 0 : 1);
    // Starting behind the person's own index offers each pair one chance: four people make 3 + 2 +
    // 1 = 6 pairs.
    for (const other of others.slice(index + 1)) meet(person, other, 0.6);
  });
  for (const person of others) {
    if (['kofimensah', 'pauljansen', 'tildegrove'].includes(person.user_name)) demo.requests.add(person.uid);
    if (person.user_name === 'samirhaddad') person.requests.add(demo.uid);
  }
}

function addEvents(world: World, random: Random): void {
  const { venue } = lookup(world);
  const people = [...world.people.keys()].slice(2);
  const add = ({ start: when, hours, venue: host, ...facts }: (typeof eventTable)[number]) => {
    const guests = random.sample(people, random.integer(4, 16));
    // Cutting one sample in two keeps a guest from being both going and interested: of ten guests
    // with `going` at 4, the other six are interested.
    const going = random.integer(2, guests.length);
    // An event that is on now began about two hours ago, rounded to a quarter of an hour: at 15:07
    // that is 13:07, so 13:00.
    const start = when === 'now' ? Math.round((world.started - 2 * hour) / (15 * minute)) * 15 * minute : timeOfDay(world.started, ...when);
    const event_id = 801 + world.events.size;
    // The announcement lies before both the event and the world's start, so coming events are
    // known already. The size is read before the event is stored: with seven events it is 1 + 21 %
    // 20 = 2 days earlier.
    world.events.set(event_id, {
      event_id,
      ...facts,
      venue: venue(host),
      announced: Math.min(start, world.started) - (1 + ((3 * world.events.size) % 20)) * day,
      start,
      end: start + (hours ?? 5) * hour,
      hasOpenEnd: !hours,
      going: new Set(guests.slice(0, going)),
      interested: new Set(guests.slice(going)),
    });
    return world.events.get(event_id)!;
  };
  eventTable.forEach(add);
  const demo = [...world.people.keys()][0];
  // Quizzes go back week by week at 20:00, from 6 days ago to 13 and 20. Demo is added by hand
  // because the guests are drawn without the first two people.
  quizTopics.forEach((topic, index) =>
    add({
      name: `Pub Quiz: ${topic}`,
      venue: 'Three Wet Dogs',
      start: [-6 - 7 * index, 20],
      hours: 3,
      text: `Six rounds. One of them was about ${topic.toLowerCase()}, the others about rivers.`,
    }).going.add(demo),
  );
}

/** A time of day in hours, some days after `from`. */
function timeOfDay(from: number, days: number, hours: number): number {
  // Working on the local calendar keeps the hour the same when the clocks change, and `setDate`
  // crosses months by itself: 1 March with -6 days is 23 February in a year without a leap day.
  // Hours may have a fraction: 19.5 is 19:30.
  const date = new Date(from);
  date.setDate(date.getDate() + days);
  return date.setHours(Math.floor(hours), (hours % 1) * 60, 0, 0);
}
