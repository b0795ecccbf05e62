/*
 * Checks the map requests through a signed-in demo client: the category and type filters, the
 * limit on results, and the venues of the caller's own check-ins. A first reply supplies the
 * totals or positions that a later reply must agree with, so the filter tests name no totals of
 * their own.
 */
import { expect, it } from 'vitest';
import type { Brewery, BreweryType, Items, MapVenue, Venue, VenueCategoryCount } from '../src/core/records';
import { signIn } from './test-client';
import type { Point } from './world/geo';

const area = 'lat=55.42&lng=-1.6&radius=1.259&limit=15';

it('narrows the venues of an area to a category, and still offers all its categories', async () => {
  type Reply = { venues: Items<MapVenue>; categories: Items<VenueCategoryCount> };
  const demo = await signIn('demo');
  const all = await demo.get<Reply>(`/venue/map?${area}&categories=true`);
  expect(all.venues.items).toHaveLength(15);
  // Collects the offenders instead of testing venue by venue, so a failure prints those that are
  // too far away or closed.
  expect(all.venues.items.filter(({ distance, venue }) => distance > 1.259 || venue.is_closed)).toEqual([]);

  const pubs = all.categories.items.find(one => one.sub_category.sub_category_name === 'Pub')!;
  // The filter takes several ids separated by commas. The added id 1 must contribute no venue,
  // since the next line expects pubs only.
  const filtered = await demo.get<Reply>(`/venue/map?${area}&categories=true&sub_category_id=${pubs.sub_category.sub_category_id},1`);
  expect(filtered.venues.items.map(({ venue }) => venue.primary_category)).toEqual(Array(pubs.total_count).fill('Pub'));
  expect(filtered.categories).toEqual(all.categories);

  expect((await demo.get<Reply>('/venue/map?lat=0&lng=0&radius=5')).venues.items).toEqual([]);
});

it('shows a venue that the limit left out when the map is zoomed in on it', async () => {
  const demo = await signIn('demo');
  const venuesIn = async (query: string) =>
    (await demo.get<{ venues: Items<MapVenue> }>(`/venue/map?${query}`)).venues.items.map(({ venue }) => venue);
  const all = await venuesIn('lat=55.42&lng=-1.6&radius=25&limit=50');
  // With more than 15 venues here, a limit of 15 on this same area has to leave some out.
  expect(all.length).toBeGreaterThan(15);
  for (const venue of all) {
    const { lat, lng } = venue.location as Point;
    // The radius of a phone's map at zoom 17.
    expect(await venuesIn(`lat=${lat}&lng=${lng}&radius=0.137&limit=15`)).toContainEqual(venue);
  }
});

it('narrows the breweries of an area to a type', async () => {
  type Reply = { breweries: Items<Brewery>; brewery_types: Items<BreweryType> };
  const demo = await signIn('demo');
  const [type] = (await demo.get<Reply>(`/venue/breweries?${area}&mode=v3&brewery_types=true`)).brewery_types.items;
  const { breweries } = await demo.get<Reply>(`/venue/breweries?${area}&mode=v3&brewery_type_id[]=${type.brewery_type_id}`);
  expect(breweries.items.map(one => one.brewery_type)).toEqual(Array(type.total_count).fill(type.brewery_type_name_plain));
});

it("lists each venue of the caller's check-ins in a period once", async () => {
  const demo = await signIn('demo');
  const ids = async (age: number) =>
    (await demo.get<{ checkins: Items<{ venue: Venue }> }>(`/user/map?age=${age}`)).checkins.items.map(({ venue }) => venue.venue_id);
  const [week, quarter] = [await ids(7), await ids(90)];
  expect(week.length).toBeLessThan(quarter.length);
  // A Set keeps first occurrences in order, so this holds only if the quarter has no duplicates,
  // contains the whole week and starts with it.
  expect(quarter).toEqual([...new Set([...week, ...quarter])]);
});
