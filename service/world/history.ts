/*
 * Fills the world with generated check-ins and then with two scripted ones. Visits are drawn for
 * each person, sorted by time and added as check-ins; a second pass over the stored check-ins
 * gives them texts, toasts and comments. The scripted pair comes last, since that pass would
 * overwrite its toasts. Times are counted back from `world.started`, and the random choices share
 * one `Dice`.
 */
import { badgeFacts } from './badges';
import { Dice } from './random';
import { flavours, servings, typical } from './servings';
import { notes, replies } from './talk';
import type { Beer, Checkin, MentionedText, Person, Venue } from './types';
import type { World } from './world';

const minute = 60_000;
const day = 1440 * minute;

/** The last weeks in Skerrymouth: who drank what, and what the others said about it. */
export function fillHistory(world: World): void {
  const dice = new Dice('history');
  const people = [...world.people.values()].filter(person => person.user_name !== 'newcomer');
  const beers = [...world.beers.values()];
  const venues = [...world.venues.values()].filter(venue => !venue.closed);
  const weight = (beer: Beer) => (beer.brewery.city === 'Skerrymouth' ? 3 : 1) * (beer.retired ? 0.3 : 1);
  // Repeats a beer by its weight, so that a plain pick favours local ones: 6 places for a current
  // Skerrymouth beer, 2 for a current one from elsewhere, 2 for a retired local one and 1 for the
  // other retired ones. Rounding up keeps every beer on the shelf.
  const shelf = beers.flatMap(beer => Array<Beer>(Math.ceil(weight(beer) * 2)).fill(beer));

  const visits = people.flatMap(by => {
    const [count, days] = by.user_name === 'demo' ? [66, 90] : [dice.whole(12, 34), 24];
    // More of them lately, so that every feed begins with today, and never two beers at once.
    const ages = Array.from({ length: count }, () => dice.next() ** 1.4 * days * day).sort((a, b) => a - b);
    // Ages rise with `i`, so the added 20 minutes keep one person's visits at least that far
    // apart: three equal ages would give 25, 45 and 65 minutes plus that age. The first 25 minutes
    // leave room for the scripted check-ins at 21 and 12.
    return ages.map((age, i) => ({ by, at: world.started - 25 * minute - age - i * 20 * minute }));
  });
  // Adds everybody's visits from oldest to newest; `startTalking` counts on finding the newest
  // first in `world.checkins`.
  for (const { by, at } of visits.sort((a, b) => a.at - b.at)) {
    const venue = dice.chance(0.78) ? dice.pick(venues) : undefined;
    // Without a venue, or at one without taps, the beer comes from the shelf.
    const beer = venue?.taps.length && dice.chance(0.7) ? dice.pick(venue.taps).beer : dice.pick(shelf);
    // Needs a beer with at least one rating, as 0 / 0 would make the new rating NaN. The rating
    // strays up to 0.9 from this average, is held between 0.5 and 5 and rounded to quarters: 3.6 +
    // 0.5 = 4.1 becomes 4.
    const usual = beer.ratings.sum / beer.ratings.count;
    const checkin = world.addCheckin({
      by,
      at,
      beer,
      venue,
      text: '',
      rating: dice.chance(0.07) ? 0 : Math.round(Math.min(5, Math.max(0.5, usual + dice.between(-0.9, 0.9))) * 4) / 4,
      container: dice.chance(0.85) ? (venue?.category === 'Pub' || venue?.category === 'Brewery' ? 1 : dice.whole(1, servings.length)) : 0,
      flavours: dice.chance(0.3) ? dice.some(typical[beer.style.family].split(','), 3).map(name => flavours.indexOf(name) + 1) : [],
      tagged: dice.chance(0.15) ? dice.some([...by.friends], dice.whole(1, 4)) : [],
    });
    if (dice.chance(0.36)) takePhoto(world, checkin);
  }
  startTalking(world, dice);
  openWithTheFront(world);
  // Relies on the demo user being the first person in `world.people`.
  const demo = people[0];
  // Whatever happened in the last twelve hours before the start counts as unread.
  demo.inboxReadAt = world.started - 0.5 * day;
}

export function takePhoto(world: World, checkin: Checkin): void {
  const photo_id = world.nextId();
  checkin.photo = { photo_id, path: `/pictures/photos/${photo_id}` };
}

function startTalking(world: World, dice: Dice): void {
  const unsaid = new Map<string, string[]>();
  // Takes lines from a pile for each kind and draws a new pile when it is empty, so that a line
  // does not return while others are left in the pile.
  const say = (kind: keyof typeof notes | 'reply') => {
    let rest = unsaid.get(kind) ?? [];
    if (!rest.length) rest = dice.some(kind === 'reply' ? replies : notes[kind], 100);
    unsaid.set(kind, rest);
    return rest.pop() ?? '';
  };
  // Newest first: what is read most gets the freshest lines.
  world.checkins.forEach((checkin, index) => {
    const { by, at } = checkin;
    // Skips friends whose uid is not in `world.people`.
    const friends = [...by.friends].flatMap(uid => world.people.get(uid) ?? []);
    if (dice.chance(index < 200 ? 0.72 : 0.3)) {
      Object.assign(checkin, mention(say(dice.chance(0.25) ? 'any' : checkin.beer.style.family), dice.pick(friends)));
    }
    const until = (world.started - at) * 0.9;
    // Cubing the draw crowds reactions soon after the check-in. For one ten hours old `until` is
    // nine hours, and a draw of 0.5 lands 0.125 * 9 hours, about 67 minutes, after it. The factor
    // 0.9 keeps them before the start.
    const moments = (count: number) => Array.from({ length: count }, () => at + dice.next() ** 3 * until).sort((a, b) => a - b);
    const fans = dice.some(friends, dice.chance(0.8) ? dice.whole(1, 9) : 0);
    // Toasts are kept newest first, comments oldest first.
    checkin.toasts = moments(fans.length)
      .map((when, i) => ({ by: fans[i].uid, at: when }))
      .reverse();
    if (!dice.chance(checkin.text ? 0.45 : 0.15)) return;
    const talkers = dice.some(friends, dice.whole(1, 4));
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
function mention(text: string, friend: Person): MentionedText {
  const first = text.indexOf('@');
  if (first < 0) return { text, mentions: [] };
  const name = `${friend.first_name} ${friend.last_name[0]}.`;
  // `last` is the index of the name's final character, not the one after it: "Hi @!" with "Ann B."
  // gives 3 and 8.
  return { text: text.replace('@', name), mentions: [{ uid: friend.uid, first, last: first + name.length - 1 }] };
}

/** The two check-ins that every friend's feed begins with. */
function openWithTheFront(world: World): void {
  const person = (user_name: string) => world.named(user_name)!;
  // What is on tap tonight is still brewed.
  const beer = (name: string) =>
    Object.assign(
      [...world.beers.values()].find(one => one.name === name)!,
      { retired: false },
    );
  const venue = (name: string): Venue => [...world.venues.values()].find(one => one.name === name)!;
  const ago = (minutes: number) => world.started - minutes * minute;
  const toasts = (...names: string[]) => names.map((name, i) => ({ by: person(name).uid, at: ago(2 + i) }));
  const event = [...world.events.values()].find(one => one.name.startsWith('Tap Takeover'));

  const lantern = world.addCheckin({
    by: person('miraholt'),
    at: ago(21),
    beer: beer('Lantern Hill Pale Ale'),
    ...mention('The one that made me like bitter things. @ finally agrees.', person('tomasweil')),
    venue: venue('The Late Heron'),
    event,
    rating: 3.75,
    container: 1,
    tagged: ['tomasweil', 'priyanair', 'svendahl'].map(name => person(name).uid),
    toasts: toasts('joelindner', 'norafalk'),
  });
  // Given outright, whatever the hour, although the badge's own rule asks for three check-ins at
  // night.
  lantern.badges = [
    { user_badge_id: world.nextBadgeId(), badge_id: badgeFacts.find(badge => badge.name === 'Night Shift')!.badge_id, at: lantern.at },
  ];
  takePhoto(world, lantern);
  const said: [string, string][] = [
    ['tomasweil', 'I agreed under pressure.'],
    ['norafalk', 'Save me a seat at the window next time!'],
    ['inesalbrecht', 'Is this the place with the terrible chairs?'],
    ['miraholt', 'They have cushions now. It is a new age.'],
    ['priyanair', 'Half a star more and we can stay friends.'],
  ];
  // Runs from 15 minutes ago to 7, oldest first.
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
