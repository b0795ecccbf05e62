/*
 * Brings in the outsiders with their friendships and old check-ins, then sets demo's blocks,
 * declined request, friend alerts and event answers, and fills in contact details for five people.
 * The town's people, beers, venues and events must exist by then, since they are looked up by name
 * or picked at random, and a missing name throws.
 */
import { Random } from '../world/random';
import { befriend, block } from '../world/relationships';
import { day } from '../world/time';
import type { World } from '../world/world';
import { addPhoto } from './checkins';
import { lookup } from './lookup';
import { outsiderTable } from './people';
import { addPerson } from './town';

/** Gives demo every kind of relationship, alerts about friends and events to attend, and links some social accounts. */
export function seedSocial(world: World): void {
  const { person, event } = lookup(world);
  const demo = person('demo');
  addOutsiders(world);
  block(demo, person('rexbarlow'), world.started - 12 * day);
  block(person('veraquist'), demo, world.started - 40 * day);
  demo.declined.add(person('oscarlund').uid);

  for (const name of ['miraholt', 'joelindner', 'hanakimura']) demo.friendAlerts.set(person(name).uid, 'all');
  for (const name of ['norafalk', 'svendahl']) demo.friendAlerts.set(person(name).uid, 'nearby');

  for (const name of ['Pub Quiz With Tilde', 'Skerry Beer Days']) event(name).going.add(demo.uid);
  event('Cat Portrait Night').interested.add(demo.uid);

  for (const name of ['miraholt', 'joelindner', 'wrenatkins', 'kofimensah', 'ivyrennick']) {
    const { uid, settings } = person(name);
    // The number is built from the uid so that no two people share one: uid 3 gives "88003".
    settings.contact = { twitter: `@${name}`, facebook: name, foursquare: String(88_000 + uid) };
  }
}

/** Their check-ins are older than all others, so they take ids below the world's counter: feeds page by id. */
function addOutsiders(world: World): void {
  const random = new Random('outsiders');
  const { person } = lookup(world);
  const beers = [...world.beers.values()];
  const venues = [...world.venues.values()];
  const outsiders = outsiderTable.map(row => addPerson(world, random, row));
  for (const outsider of outsiders) for (const name of ['inesalbrecht', 'gusferrante']) befriend(outsider, person(name));
  for (let index = 0; index < 6 * outsiders.length; index++) {
    // The index sets id, age and author together: index 0 is number 900 and 180 days old, index 1
    // is number 901 and 176 days old. A higher id therefore means a later time. The authors take
    // turns until each has six.
    const checkin = world.addCheckin({
      checkin_id: 900 + index,
      at: world.started - (180 - 4 * index) * day,
      by: outsiders[index % outsiders.length],
      beer: random.pick(beers),
      venue: random.pick(venues),
      rating: random.integer(10, 19) / 4,
      text: '',
    });
    if (index % 2) addPhoto(world, checkin);
  }
  // Highest id first, over old and new check-ins together, so the ids from 900 end up behind the
  // larger ones.
  world.checkins.sort((a, b) => b.checkin_id - a.checkin_id);
}
