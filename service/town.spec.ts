/*
 * Checks that the first real position asked about settles the town for good, that its places stand
 * on land, and which map tiles exist. The tests use the HTTP routes, and one also builds a world
 * directly to look at all its places.
 */
import { expect, it } from 'vitest';
import type { Brewery, Items, Venue } from '../src/core/records';
import { createWorld } from './seed/create-world';
import { service, signIn } from './test-client';
import { farShore, riverAt, riverWidth, shoreAt, spotOf } from './world/town-plan';

it.each([
  ['where it was', 55.42, -1.6],
  ['on the equator', 0.2, -78.5],
  ['at the date line', -16.8, -179.999],
  ['just west of a foreign brewery', 50.8, 6.8],
])('settles the town %s, once, with every place on dry land', async (_where, lat, lng) => {
  const demo = await signIn('demo');
  const around = async (query: string) =>
    (await demo.get<{ foursquare: Items<Venue> }>(`/venue/around?${query}`)).foursquare.items.map(venue => venue.location);
  // A position this close to 0, 0 does not settle the town; otherwise the next request would find
  // nothing around it.
  expect(await around('lat=0.00004&lng=-0.00004')).toEqual([]);
  const first = await around(`lat=${lat}&lng=${lng}`);
  expect(first).toHaveLength(25);
  // A distant position finds nothing, and the repeated request after it shows that the town has
  // not moved.
  expect(await around('lat=35.7&lng=139.7')).toEqual([]);
  expect(await around(`lat=${lat}&lng=${lng}`)).toEqual(first);

  const world = createWorld();
  world.settleTown({ lat, lng });
  // Water lies between `shoreAt(y)` and `farShore`, and within `riverWidth` on either side of
  // `riverAt(x)`. Land beyond the far shore counts as dry.
  const flooded = [...world.venues.values(), ...world.breweries.values()].filter(({ at }) => {
    const { x, y } = spotOf(at, world.harbour);
    return x < farShore && (x > shoreAt(y) || Math.abs(y - riverAt(x)) < riverWidth);
  });
  expect(flooded.map(place => place.name)).toEqual([]);
});

it('leaves a brewery without an address off the map, also when the town settles beside 0, 0', async () => {
  const demo = await signIn('demo');
  const { brewery } = await demo.post<{ brewery: Brewery }>('/brewery/add', 'brewery_name=Quiet Quarry');
  // A brewery without an address reports 0, 0. This search starts about one degree from there, so
  // it could turn up if that were taken for a real place.
  const { breweries } = await demo.get<{ breweries: Items<Brewery> }>('/venue/breweries?lat=1.01&lng=-0.02&radius=75&limit=50');
  expect(breweries.items.map(one => one.brewery_name)).toContain('Drumlin Beerworks');
  expect(breweries.items.map(one => one.brewery_name)).not.toContain('Quiet Quarry');
  const later = await demo.get<{ brewery: Brewery }>(`/brewery/info/${brewery.brewery_id}?compact=true`);
  expect(later.brewery.location).toMatchObject({ lat: 0, lng: 0 });
});

it('draws a tile for the town that a simultaneous request settles', async () => {
  const demo = await signIn('demo');
  const tile = '/pictures/map/14/15073/9832';
  // The tile's address redirects. The request for its target is deliberately not awaited, so it is
  // under way while the next line settles the town. At zoom 14 the town's column is (151.2 + 180)
  // / 360 * 16384, about 15073.3, which is the tile asked for.
  const early = service.inject(String((await service.inject(tile)).headers.location)).then(reply => reply.body);
  await demo.get('/venue/around?lat=-33.87&lng=151.2');
  expect(await early).toBe((await service.inject(tile)).body);
  expect(await early).toContain('<svg');
});

// Zoom 14 has 16384 columns, numbered from 0 to 16383, so the first case is just one too far.
it.each(['14/16384/0', '-1/0/0', '99/0/0', '14/x/1'])('has no tile %s', async tile => {
  expect((await service.inject(`/pictures/map/${tile}`)).statusCode).toBe(404);
});
