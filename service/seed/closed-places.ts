import { rows } from '../world/table';
import { day } from '../world/time';
import type { World } from '../world/world';
import { lookup } from './lookup';

/** Who, what, rating, days ago and a few words. */
const lastRounds = `
oscarlund | Sluice Gate | 3.5 | 420 | Lost a game here for the last time. On purpose.
wrenatkins | Last Orders at the Mill | 4 | 401 | There is a jackdaw in the chimney. I hope it gets to keep the place.
tildegrove | Sluice Gate | 3.75 | 397 | Final quiz. Question one: what will we do on Thursdays now?
samirhaddad | Last Orders at the Mill | 4.25 | 396 | One for the mill, one for the house, and then the lights went out.
`;

/** Below the counter of the world, as those of strangers: feeds page by id, and these are the oldest. */
const FIRST_ID = 800;

/** The last check-ins at the venue and of the brewery that have closed for good. */
export function seedClosedPlaces(world: World): void {
  const { beer, person, venue } = lookup(world);
  rows(lastRounds).forEach(([name, drunk, rating, daysAgo, text], index) =>
    world.addCheckin({
      checkin_id: FIRST_ID + index,
      at: world.started - Number(daysAgo) * day,
      by: person(name),
      beer: beer(drunk),
      venue: venue('The Old Customs House'),
      rating: Number(rating),
      text,
    }),
  );
  world.checkins.sort((a, b) => b.checkin_id - a.checkin_id);
}
