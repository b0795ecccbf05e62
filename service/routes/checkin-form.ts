/*
 * Supplies what a check-in form needs around a beer: the caller's earlier rating, flavours to
 * pick, shops to name as the place of purchase, and events at the venue. It also attaches a photo
 * to a check-in or takes it off again, and both are limited to the caller's own check-ins.
 * Uploaded pictures are held in world.uploads under a name made from the photo's id, which the
 * check-in's path repeats.
 */
import type { Api } from '../api';
import { Refusal } from '../refusal';
import { items } from '../records';
import { distance, town } from '../world/places';
import { flavours } from '../world/servings';

const shops = ['Bottle Shop', 'Brewery', 'Supermarket'];

/** What the form of a check-in asks for, and where its photo goes. */
export function checkinForm({ world, get, post }: Api): void {
  get('/beer/userrating/:id', ask => {
    const beer = ask.find(world.beers, 'This Beer ID is invalid.');
    return {
      rating_score: ask.show.beer(beer).auth_rating,
      subscribe_status: { is_subscribed: ask.caller.beerAlerts.has(beer.bid) },
      warning_text: '',
      show_warning: '',
      checkin_comment_text: '',
    };
  });

  get('/beer/flavor_profile/:id', ask => {
    const beer = ask.find(world.beers, 'This Beer ID is invalid.');
    const named = world.checkins.filter(one => one.beer === beer).flatMap(one => one.flavours);
    // Five fixed steps from the beer's id fill up the choice when few flavours were named. With 40
    // flavours, beer 10 would get 11, 18, 24, 32 and 5; the remainder wraps around and the 1 is
    // added because ids start there.
    const usual = [0, 7, 13, 21, 34].map(step => ((beer.bid + step) % flavours.length) + 1);
    // Named flavours come first, so they win the eight places, and the Set drops a usual one that
    // was named already.
    return items([...new Set([...named, ...usual])].slice(0, 8).map(id => ask.show.flavour(id)));
  });

  get('/venue/aroundretail', ask => {
    const here = ask.position ?? town;
    // An empty search matches every name, so the form can list the nearest shops before anything
    // is typed.
    const wanted = ask.text('q').trim().toLowerCase();
    const found = [...world.venues.values()]
      .filter(venue => !venue.closed && !venue.home && shops.includes(venue.category) && venue.name.toLowerCase().includes(wanted))
      .sort((a, b) => distance(here, a.at) - distance(here, b.at));
    const nearest = items(found.slice(0, ask.limit(25)).map(venue => ask.show.venue(venue)));
    // The same shops go out in one of two shapes, depending on which kind of list the request asks
    // for.
    return ask.is('recent') ? { venues: nearest } : { foursquare: { ...nearest, response: { code: 200 } }, recent: items([]) };
  });

  get('/venue/currentevents/:id', ask => {
    const checkin = world.checkins.find(one => one.checkin_id === ask.number('checkinId'));
    // An event counts if it is on now or was on when the check-in was made, so an older check-in
    // can still be given its event. Without a check-in both moments are the present.
    const moments = [Date.now(), checkin?.at ?? Date.now()];
    const events = [...world.events.values()].filter(
      ({ venue, start, end }) => ask.param() === `fsq-${venue.venue_id}` && moments.some(moment => start <= moment && moment <= end),
    );
    return items(ask.slice(events, 15).map(event => ask.show.event(event)));
  });

  post('/photo/add/:id', async ask => {
    const checkin = world.checkins.find(one => one.checkin_id === Number(ask.param()) && one.by === ask.caller);
    if (!checkin) throw new Refusal('This check-in is no longer here.');
    const photo = await ask.request.file();
    if (!photo) throw new Refusal('There is no photo.');
    const photo_id = world.nextId();
    // The whole file is read before anything is stored, so a failed read leaves the check-in with
    // its former photo.
    world.uploads.set(`${photo_id}.jpg`, { type: 'image/jpeg', data: await photo.toBuffer() });
    checkin.photo = { photo_id, path: `/pictures/uploads/${photo_id}.jpg` };
    return { media: { photo_id, ...ask.show.images(checkin.photo.path) } };
  });

  post('/photo/delete/:id', ask => {
    // The id here is the photo's, not the check-in's as in the route that adds one.
    const checkin = world.checkins.find(one => one.photo?.photo_id === Number(ask.param()) && one.by === ask.caller);
    if (!checkin) throw new Refusal('This photo is no longer here.');
    delete checkin.photo;
    return {};
  });
}
