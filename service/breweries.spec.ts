/*
 * Exercises breweries, beers and photos through signed-in clients. The tests that change something
 * read a state, send the change and read again, so that most expectations are relative to the
 * first reading and not fixed totals. Where visibility or following matters, a second account asks
 * the same question, to show that the answer depends on who asks.
 */
import { describe, expect, it } from 'vitest';
import type { BeerRatings, StyleInfo } from '../src/core/data/beer-service';
import type { BeerDetails, BeerItem, BreweryDetails, FilterLists, Items, PhotoListReply } from '../src/core/records';
import { signIn, type Client } from './test-client';

const DRUMLIN = 102;
const info = async (client: Client) => (await client.get<{ brewery: BreweryDetails }>(`/brewery/info/${DRUMLIN}`)).brewery;
const names = ({ items }: Items<BeerItem>) => items.map(({ beer }) => beer.beer_name);

describe('breweries', () => {
  it('are liked through their account, once for each person', async () => {
    const [kim, demo] = [await signIn('newcomer'), await signIn('demo')];
    const before = (await info(kim)).claimed_status!;
    await kim.get(`/friend/request/${before.uid}`);
    // Repeats the request on purpose: the follower count below must rise by one, not by two.
    await kim.get(`/friend/request/${before.uid}`);
    expect((await info(kim)).claimed_status).toEqual({ ...before, follow_status: true, follower_count: before.follower_count + 1 });
    await kim.get(`/friend/remove/${before.uid}`);
    expect((await info(kim)).claimed_status).toEqual(before);
    // The other account still follows after kim has stopped, so a removal must touch one person's
    // state and not the brewery's as a whole.
    expect((await info(demo)).claimed_status?.follow_status).toBe(true);
  });

  it('list their regular beers, and all others on request', async () => {
    const demo = await signIn('demo');
    const list = (query: string) =>
      demo.get<{ total_count_filtered: number; beers: Items<BeerItem> } & FilterLists>(`/brewery/beer_list/${DRUMLIN}?${query}`);
    // The vintage "Wild Quince (2024)" matches the search too, but must stay out until all beers
    // are asked for.
    expect(names((await list('q=quince&showAllBeers=false')).beers)).toEqual(['Wild Quince']);
    expect(names((await list('q=quince&showAllBeers=true&sort=highest_abv')).beers)).toEqual(['Wild Quince (2024)', 'Wild Quince']);

    const [first, second] = [await list('showAllBeers=true&styles=true'), await list('showAllBeers=true&offset=15')];
    // The second page starts at offset 15. The set drops repeated names, so its size reaches
    // beer_count only if the two pages together cover the list without overlap.
    expect(new Set([...names(first.beers), ...names(second.beers)]).size).toBe((await info(demo)).beer_count);
    const [a, b] = first.styles!.items;
    // A comma in type_id means either style. The two counts can be added because a beer has one
    // style.
    expect((await list(`showAllBeers=true&type_id=${a.type_id},${b.type_id}`)).total_count_filtered).toBe(a.total_count! + b.total_count!);
  });

  it('are named on the beers that they helped to make', async () => {
    const demo = await signIn('demo');
    // The beer is listed under its own maker, hence the check that this is another brewery; the
    // beer's details must then name this one as the partner.
    const [{ beer, brewery }] = (await info(demo)).beer_list.collaborations.beers.items;
    expect(brewery.brewery_id).not.toBe(DRUMLIN);
    const details = await demo.get<{ beer: BeerDetails }>(`/beer/info/${beer.bid}`);
    expect(details.beer.collaborations_with?.items).toMatchObject([{ brewery: { brewery_id: DRUMLIN } }]);
  });
});

describe('a beer', () => {
  it('counts a new rating overall, by serving style, and in the style guide', async () => {
    const kim = await signIn('newcomer');
    const counts = async () => {
      const { ratings, containers } = await kim.get<BeerRatings>('/beer/ratings/5027');
      return [ratings.rating_count, containers.items.find(one => one.container_id === 2)!.rating_count];
    };
    const style = () => kim.get<StyleInfo>('/beer/styleguide/7');
    const before = await counts();
    // Before the first check-in the field is absent, not an empty list.
    expect((await style()).your_beers).toBeUndefined();
    await kim.post('/checkin/add', 'bid=5027&rating=4.5&container_id=2');
    // One check-in with container 2 must raise both numbers, the overall count and that of the
    // serving style.
    expect(await counts()).toEqual(before.map(count => count + 1));
    expect((await style()).your_beers?.items).toMatchObject([{ count: 1, beer: { bid: 5027, auth_rating: 4.5 } }]);
  });

  it('is listed while its alert is on', async () => {
    const kim = await signIn('newcomer');
    const listed = async (query = '') => names(await kim.get<Items<BeerItem>>(`/beer/subscribes${query}`));
    for (const bid of [5001, 5027]) await kim.post(`/beer/subscribe/${bid}`);
    expect(await listed('?brewery_id=101')).toEqual(['Copperline']);
    // The same path switches the alert off when it is on, which leaves 5027 alone in the list.
    await kim.post('/beer/subscribe/5001');
    expect(await listed()).toEqual(['Lantern Hill Pale Ale']);
  });
});

it("the photos of a private account's check-ins are shown to friends only", async () => {
  const [ben, demo, kim] = [await signIn('benhalloran'), await signIn('demo'), await signIn('newcomer')];
  // The photo must have a venue with an id, because the third path below is built from it.
  const photo = (await ben.get<PhotoListReply>('/user/photos')).media.items.find(one => 'venue_id' in one.venue)!;
  const { venue_id } = photo.venue as { venue_id: number };
  for (const path of [`/beer/photos/${photo.beer.bid}`, `/brewery/photos/${photo.brewery.brewery_id}`, `/venue/photos/${venue_id}`]) {
    const sees = async (client: Client) =>
      (await client.get<PhotoListReply>(`${path}?limit=50`)).media.items.some(one => one.photo_id === photo.photo_id);
    // The path is passed as the message, so that a failure tells which of the three lists it came
    // from.
    expect([await sees(demo), await sees(kim)], path).toEqual([true, false]);
  }
});
