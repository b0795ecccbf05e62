/*
 * Checks geocoding, finding a beer nearby and trending beers: where the town lies for a client,
 * and which check-ins may show up there. Order matters within the tests, as positions and
 * check-ins sent earlier change what later requests return.
 */
import { expect, test } from 'vitest';
import type { BeerDetails, Items, Place, Sighting, TrendingBeer } from '../src/core/records';
import { signIn } from './test-client';
import { distance } from './world/geo';

type Found = { distro_check: { available: boolean }; verified: Items<Sighting>; unverified: Items<Sighting> };

const harbour = 'lat=55.42&lng=-1.6';

test('geocoding knows the town, its streets and the towns of the breweries', async () => {
  const demo = await signIn('demo');
  const places = (text: string) => demo.get<Place[]>(`/location/coords?q=${encodeURIComponent(text)}`);
  const home = { lat: 48.2, lng: 16.4 };
  // This request tells the service where the client is. The town is then expected at that very
  // spot, 0 miles away.
  await demo.get(`/venue/trending?lat=${home.lat}&lng=${home.lng}`);
  const cases: [text: string, milesFrom: number, milesTo: number][] = [
    ['Skerrymouth', 0, 0],
    ['15 fish st, Skerrymouth', 0.01, 2],
    ['Nether Sallow', 5, 15],
    ['tystmala, Sweden', 500, 700],
  ];
  for (const [text, from, to] of cases) {
    const [{ lat, lon }] = await places(text);
    const miles = distance(home, { lat: Number(lat), lng: Number(lon) });
    expect(miles, text).toBeGreaterThanOrEqual(from);
    expect(miles, text).toBeLessThanOrEqual(to);
  }
  // An unknown place, a street of the town under another country and a text without names give an
  // empty list, not an error.
  for (const text of ['Atlantis', 'Fish Street, Sweden', ' , ']) expect(await places(text), text).toEqual([]);
});

test('a search before any position does not move the town to the searched place', async () => {
  const demo = await signIn('demo');
  const [{ lat, lon }] = await demo.get<Place[]>('/location/coords?q=Ammerbrunn');
  // No position was sent before this one. Were the town placed around the searched point, its
  // venues could turn up within these 75 miles.
  const found = await demo.get<Found>(`/beer/find/5011?lat=${lat}&lng=${lon}&radius=75`);
  expect(found).toMatchObject({ distro_check: { available: false }, verified: { count: 0 }, unverified: { count: 0 } });
});

test('a check-in makes a beer findable at a public venue, but never at a home', async () => {
  const demo = await signIn('demo');
  const [pub, home] = [316, 357];
  for (const id of [pub, home]) await demo.post('/checkin/add', `bid=5018&foursquare_id=fsq-${id}`);
  const { unverified } = await demo.get<Found>(`/beer/find/5018?${harbour}&radius=10`);
  // Both check-ins are by the same user, and only the one at the pub may leave a trace.
  expect(unverified.items).toMatchObject([{ venue: { venue_id: pub }, total_users: 1 }]);
});

test('a new check-in makes a beer trend at its venue, but not one at a home', async () => {
  const demo = await signIn('demo');
  const [pub, home] = [316, 357];
  const trending = async (query: string) =>
    (await demo.get<Items<TrendingBeer>>(`/beer/trending?${harbour}&type=local&radius=10&type_id=${query}`)).items;
  const { beer } = await demo.get<{ beer: BeerDetails }>('/beer/info/5018?compact=true');
  const find = async () => (await trending(String(beer.beer_style_id))).find(one => one.beer.bid === beer.bid);
  const before = await find();
  await demo.post('/checkin/add', `bid=5018&foursquare_id=fsq-${home}`);
  // Only has_had may change, as the caller has now had the beer. If it was not trending, `before`
  // is undefined and the result must stay so.
  expect(await find()).toEqual(before && { ...before, has_had: true });
  await demo.post('/checkin/add', `bid=5018&foursquare_id=fsq-${pub}`);
  // One more distinct user than before, counted from 0 if the beer was not trending yet.
  expect(await find()).toMatchObject({ venue: { venue_id: pub }, distinct_users: (before?.distinct_users ?? 0) + 1 });
});
