/*
 * Fills the world with check-ins in three passes. First, random visits of nearly everybody are
 * drawn, put in order of time and added. Then texts, toasts and comments are laid over all
 * check-ins present. Two handwritten check-ins come last, so that the random pass cannot overwrite
 * them and they are newer than the rest. The mention helper, which puts a friend's name into a
 * text, serves both later passes.
 */
import { badgeFacts } from '../world/badges';
import { Random } from '../world/random';
import { flavours, servings, typical } from '../world/servings';
import { notes, replies } from './texts';
import type { Beer, Checkin, MentionedText, Person } from '../world/types';
import type { World } from '../world/world';
import { day, minute } from '../world/time';
import { lookup } from './lookup';

/** Creates the check-ins of the last weeks, with their photos, toasts and comments. */
export function seedCheckins(world: World): void {
  const random = new Random('history');
  const people = [...world.people.values()].filter(person => person.user_name !== 'newcomer');
  const beers = [...world.beers.values()];
  const venues = [...world.venues.values()].filter(venue => !venue.closed);
  const weight = (beer: Beer) => (beer.brewery.city === 'Skerrymouth' ? 3 : 1) * (beer.retired ? 0.3 : 1);
  // A beer is drawn as often as it has copies here: 6 for one from the town, 2 from elsewhere, 2
  // for a retired one from the town and 1 for a retired one from elsewhere. Rounding up keeps at
  // least one copy of each.
  const weightedBeers = beers.flatMap(beer => Array<Beer>(Math.ceil(weight(beer) * 2)).fill(beer));

  const visits = people.flatMap(by => {
    // Demo gets a fixed 66 visits over 90 days, the others 12 to 34 over 24 days. The power of 1.4
    // pulls ages towards today: a draw of 0.5 becomes about 0.38, or 9 days instead of 12.
    const [count, days] = by.user_name === 'demo' ? [66, 90] : [random.integer(12, 34), 24];
    // More of them lately, so that every feed begins with today, and never two beers at once.
    const ages = Array.from({ length: count }, () => random.next() ** 1.4 * days * day).sort((a, b) => a - b);
    // Ages rise with i, so the added 20 minutes for each step keep one person's visits at least
    // that far apart. The 25 minutes leave room for the handwritten check-ins of 21 and 12 minutes
    // ago.
    return ages.map((age, i) => ({ by, at: world.started - 25 * minute - age - i * 20 * minute }));
  });
  // Visits arrive grouped by person; sorting by time adds them to the world oldest first.
  for (const { by, at } of visits.sort((a, b) => a.at - b.at)) {
    const venue = random.chance(0.78) ? random.pick(venues) : undefined;
    // Without a venue, or at one without taps, the beer comes from the weighted list. Beers on tap
    // are picked with no regard to weight.
    const beer = venue?.taps.length && random.chance(0.7) ? random.pick(venue.taps).beer : random.pick(weightedBeers);
    const usual = beer.ratings.sum / beer.ratings.count;
    // About 7 in 100 get a rating of 0. The others stray up to 0.9 from the beer's average, are
    // held between 0.5 and 5 and then rounded to quarters: 3.7 with 0.2 added is 3.9, times 4 is
    // 15.6, rounded 16, so 4. Container and flavour numbers count from one, and container 0 stands
    // for none given.
    const checkin = world.addCheckin({
      by,
      at,
      beer,
      venue,
      text: '',
      rating: random.chance(0.07) ? 0 : Math.round(Math.min(5, Math.max(0.5, usual + random.between(-0.9, 0.9))) * 4) / 4,
      container: random.chance(0.85)
        ? venue?.category === 'Pub' || venue?.category === 'Brewery'
          ? 1
          : random.integer(1, servings.length)
        : 0,
      flavours: random.chance(0.3) ? random.sample(typical[beer.style.family].split(','), 3).map(name => flavours.indexOf(name) + 1) : [],
      tagged: random.chance(0.15) ? random.sample([...by.friends], random.integer(1, 4)) : [],
    });
    if (random.chance(0.36)) addPhoto(world, checkin);
  }
  addReactions(world, random);
  addNewestCheckins(world);
}

export function addPhoto(world: World, checkin: Checkin): void {
  // One id serves both as the photo's key and in its path, so the two always agree.
  const photo_id = world.nextId();
  checkin.photo = { photo_id, path: `/pictures/photos/${photo_id}` };
}

function addReactions(world: World, random: Random): void {
  const unused = new Map<string, string[]>();
  // Hands out the texts of a kind from a shuffled stock and draws a new stock only when the old
  // one is used up, which keeps repeats far apart.
  const say = (kind: keyof typeof notes | 'reply') => {
    let rest = unused.get(kind) ?? [];
    if (!rest.length) rest = random.sample(kind === 'reply' ? replies : notes[kind], 100);
    unused.set(kind, rest);
    return rest.pop() ?? '';
  };
  // Newest first, so that the top of the feeds has no repeated texts.
  world.checkins.forEach((checkin, index) => {
    const { by, at } = checkin;
    // A uid without a person in the world is dropped here, as flatMap removes the empty array.
    const friends = [...by.friends].flatMap(uid => world.people.get(uid) ?? []);
    if (random.chance(index < 200 ? 0.72 : 0.3)) {
      Object.assign(checkin, mention(say(random.chance(0.25) ? 'any' : checkin.beer.style.family), random.pick(friends)));
    }
    const until = (world.started - at) * 0.9;
    // Cubing the draw crowds reactions soon after the check-in: for one 10 days old, a draw of 0.5
    // falls 1.125 days after it. The factor of 0.9 above keeps them all in the past.
    const moments = (count: number) => Array.from({ length: count }, () => at + random.next() ** 3 * until).sort((a, b) => a - b);
    const fans = random.sample(friends, random.chance(0.8) ? random.integer(1, 9) : 0);
    // Toasts are turned round to stand newest first, while the comments below stay oldest first.
    checkin.toasts = moments(fans.length)
      .map((when, i) => ({ by: fans[i].uid, at: when }))
      .reverse();
    if (!random.chance(checkin.text ? 0.45 : 0.15)) return;
    const talkers = random.sample(friends, random.integer(1, 4));
    checkin.comments = moments(talkers.length).map((when, i) => ({
      comment_id: world.nextId(),
      by: talkers[i],
      at: when,
      mentions: [],
      text: say('reply'),
    }));
  });
}

/** Puts a friend's name where the text has an "@". */
export function mention(text: string, friend: Person): MentionedText {
  // Only the first "@" is replaced. Both ends of the mention are inclusive: an "@" at 17 replaced
  // by a name of 8 characters gives first 17 and last 24.
  const first = text.indexOf('@');
  if (first < 0) return { text, mentions: [] };
  const name = `${friend.first_name} ${friend.last_name[0]}.`;
  return { text: text.replace('@', name), mentions: [{ uid: friend.uid, first, last: first + name.length - 1 }] };
}

/** The two check-ins that every friend's feed begins with. */
function addNewestCheckins(world: World): void {
  const { person, venue, event, beer: beerNamed } = lookup(world);
  // These beers may have been marked as retired at random.
  const beer = (name: string) => Object.assign(beerNamed(name), { retired: false });
  const ago = (minutes: number) => world.started - minutes * minute;
  // Names are given newest first: the first toast is 2 minutes old, the next 3, and so on.
  const toasts = (...names: string[]) => names.map((name, i) => ({ by: person(name).uid, at: ago(2 + i) }));

  const lantern = world.addCheckin({
    by: person('miraholt'),
    at: ago(21),
    beer: beer('Lantern Hill Pale Ale'),
    ...mention('The one that made me like bitter things. @ finally agrees.', person('tomasweil')),
    venue: venue('The Late Heron'),
    event: event('Tap Takeover: Hollin Yard'),
    rating: 3.75,
    container: 1,
    tagged: ['tomasweil', 'priyanair', 'svendahl'].map(name => person(name).uid),
    toasts: toasts('joelindner', 'norafalk'),
  });
  const nightShift = badgeFacts.find(badge => badge.name === 'Night Shift')!;
  // Adding the check-in may already have earned badges. Those, and any earlier Night Shift, are
  // taken away first, so that the award below starts from a clean slate.
  lantern.by.badges = lantern.by.badges.filter(one => one.badge_id !== nightShift.badge_id && one.checkin !== lantern);
  lantern.badges = [];
  world.award(lantern, { badge: nightShift, level: 1, isRetro: false });
  addPhoto(world, lantern);
  const said: [string, string][] = [
    ['tomasweil', 'I agreed under pressure.'],
    ['norafalk', 'Save me a seat at the window next time!'],
    ['inesalbrecht', 'Is this the place with the terrible chairs?'],
    ['miraholt', 'They have cushions now. It is a new age.'],
    ['priyanair', 'Half a star more and we can stay friends.'],
  ];
  // The comments are 15, 13, 11, 9 and 7 minutes old, so they read in the order of the array.
  lantern.comments = said.map(([by, text], i) => ({ comment_id: world.nextId(), by: person(by), at: ago(15 - 2 * i), mentions: [], text }));

  world.addCheckin({
    by: person('joelindner'),
    at: ago(12),
    beer: beer('Fog Signal'),
    text: 'Orange peel, then a long dry goodbye. Would miss a train for this.',
    venue: venue('Quay & Barrel'),
    rating: 4.25,
    container: 1,
    toasts: toasts('inesalbrecht', 'norafalk', 'svendahl', 'priyanair', 'miraholt'),
  });
}
