import type { Api } from '../api';
import { items } from '../records';
import { town, distance } from '../world/places';

export function venues({ world, get }: Api): void {
  get('/venue/around', ask => {
    const here = ask.position ?? town;
    const wanted = ask.text('q').trim().toLowerCase();
    const open = [...world.venues.values()].filter(venue => !venue.closed && venue.name.toLowerCase().includes(wanted));
    const nearest = open.sort((a, b) => distance(here, a.at) - distance(here, b.at)).filter(venue => distance(here, venue.at) <= 60);
    const recent = new Set(world.tastings(ask.caller).flatMap(checkin => checkin.venue ?? []));
    return {
      foursquare: { ...items(nearest.slice(0, ask.limit(25)).map(venue => ask.show.venue(venue))), response: { code: 200 } },
      recent: items([...recent].slice(0, 5).map(venue => ask.show.venue(venue))),
    };
  });
}
