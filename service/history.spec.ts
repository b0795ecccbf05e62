/*
 * Checks the statistics, filters and pages that are computed from check-ins. The first group gives
 * an empty account five check-ins at set times, so that its numbers can be worked out by hand. The
 * later tests use demo's larger history, where they compare answers with each other instead of
 * with fixed values, and an account without check-ins.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { BeerItem, FilterLists, Items, Pagination, Photo, UserDetails, UserStatistics, Venue } from '../src/core/records';
import { signIn, type Client } from './test-client';

type Beers = { total_count: number; found: number; beers: Items<BeerItem> } & FilterLists;
type Venues = { venues: Items<{ venue: Venue; total_count: number }>; categories: Items<{ sub_category: Record<string, unknown> }> };

const stats = async (client: Client, age: number) => (await client.get<{ stats: UserStatistics }>(`/user/stats?age=${age}`)).stats;

describe('a short history', () => {
  const [copperline, nightFerry, fogSignal] = [5001, 5002, 5012];
  let kim: Client;

  // Only `Date` is faked, so real timers keep running and requests can finish. The clock is set
  // before each check-in, in ascending order.
  beforeEach(async () => {
    kim = await signIn('newcomer');
    // Years ahead, because the world's clock never goes back.
    vi.useFakeTimers({ toFake: ['Date'] });
    // The first time is fixed to UTC because the time zone filters below depend on it. The others
    // have no zone and are read as local time. Some leave out the rating, the container or the
    // venue on purpose.
    for (const [time, form] of [
      ['2099-03-01T23:30:00Z', `bid=${copperline}&rating=2&foursquare_id=fsq-301&container_id=1`],
      ['2099-03-18T12:00:00', `bid=${copperline}&rating=3&foursquare_id=fsq-301&container_id=2`],
      ['2099-03-20T12:00:00', `bid=${nightFerry}&rating=4.5&foursquare_id=fsq-302&container_id=2`],
      ['2099-03-20T13:00:00', `bid=${fogSignal}&foursquare_id=fsq-302`],
      ['2099-03-20T14:00:00', `bid=${nightFerry}&rating=4`],
    ]) {
      vi.setSystemTime(new Date(time));
      await kim.post('/checkin/add', form);
    }
  });
  // Gives the real clock back, so that later tests don't run in 2099.
  afterEach(() => void vi.useRealTimers());

  it('adds up to the statistics of each range', async () => {
    // The clock still stands at 20 March, so seven days start on the 14th. The 20th has three
    // check-ins but one venue, since the last check-in has none.
    const week = await stats(kim, 7);
    expect(
      Object.entries(week.checkins_history).map(([day, counts]) => `${day.slice(8)}: ${counts.total_checkins}/${counts.total_venues}`),
    ).toEqual(['14: 0/0', '15: 0/0', '16: 0/0', '17: 0/0', '18: 1/1', '19: 0/0', '20: 3/1']);
    // Four check-ins in 7 days give 0.57. Two of the three beers are new, 66.7 percent, because
    // the third was already drunk on 1 March; likewise one of two venues. The brewery's average is
    // (3 + 4.5 + 4) / 3 = 3.83.
    expect(week).toMatchObject({
      total_checkins: 4,
      average_checkins_per_day: 0.57,
      new_beers: 2,
      new_beers_perc: 66.7,
      new_venues: 1,
      new_venues_perc: 50,
      top_serving_styles: {
        start_date: '2099-03-14',
        end_date: '2099-03-20',
        containers: { items: [{ container_id: 2, total_count: 2 }] },
      },
      top_ratings_breweries: {
        brewery_ratings: { items: [{ brewery: { brewery_name: 'Vesper Row' }, average_score: 3.83, total_count: 3 }] },
      },
    });
    expect(week.top_beers.beers.items[0]).toMatchObject({ beer: { bid: nightFerry }, total_count: 2 });
    // Thirty days include 1 March, so everything counts as new.
    expect(await stats(kim, 30)).toMatchObject({ total_checkins: 5, new_beers: 3, new_venues_perc: 100 });
  });

  it('is searched, filtered and sorted by beer', async () => {
    // Beers without a rating come last in both rating orders. `container_id=1` finds a beer by its
    // earlier check-in, although its latest had another container. 23:30 UTC on 1 March is 05:00
    // on the 2nd at +5.5 hours, but 18:30 on the 1st at -5.
    for (const [query, bids] of [
      ['start_date=false&end_date=false', [nightFerry, fogSignal, copperline]],
      ['sort=highest_rated', [nightFerry, copperline, fogSignal]],
      ['sort=lowest_rated', [copperline, nightFerry, fogSignal]],
      ['q=VESPER%20fer', [nightFerry]],
      ['brewery_id=102', [fogSignal]],
      ['container_id=1', [copperline]],
      ['start_date=2099-03-02&end_date=2099-03-02&timezoneOffset=5.5', [copperline]],
      ['start_date=2099-03-02&end_date=2099-03-02&timezoneOffset=-5', []],
    ] as const) {
      const { beers, found, total_count } = await kim.get<Beers>(`/user/beers?${query}`);
      // The query is part of both sides, so a failure names its row. `found` follows the filter,
      // while `total_count` stays at 3.
      expect([query, beers.items.map(item => item.beer.bid), found, total_count]).toEqual([query, bids, bids.length, 3]);
    }
    const demo = await signIn('demo');
    // The score is the latest rating, 4, and not the mean of 4.5 and 4.
    expect((await demo.get<Beers>('/user/beers/newcomer')).beers.items[0]).toMatchObject({ count: 2, rating_score: 4 });
  });

  it('is filtered by the categories of its venues', async () => {
    // The category's id comes from the answer itself, and filtering by it leaves one of the two
    // venues.
    const [bar] = (await kim.get<Venues>('/user/venues?categories=1')).categories.items;
    const { venues } = await kim.get<Venues>(`/user/venues?sub_category_id=${bar.sub_category['sub_category_id']}`);
    expect(venues.items).toMatchObject([{ venue: { venue_name: 'The Late Heron' }, total_count: 2 }]);
  });
});

it("pages demo's beers and photos, and every filter choice finds as many beers as it says", async () => {
  const demo = await signIn('demo');
  const { user } = await demo.get<{ user: UserDetails }>('/user/info');
  // Distinct beers add up to the user's total only if pages neither overlap nor skip any. This
  // holds as long as three pages of 25 cover all of demo's beers.
  const pages = await Promise.all([0, 25, 50].map(offset => demo.get<Beers>(`/user/beers?offset=${offset}`)));
  expect(pages[1].beers.items).toHaveLength(25);
  expect(new Set(pages.flatMap(page => page.beers.items.map(item => item.beer.bid))).size).toBe(user.stats.total_beers);

  const lists = await demo.get<Required<Beers>>('/user/beers?styles=true&breweries=true&countries=true&containers=true');
  for (const choice of [lists.styles, lists.breweries, lists.countries, lists.containers].flatMap<{ total_count?: number }>(list =>
    list.items.slice(0, 2),
  )) {
    // A choice's id field has the same name as the query parameter that filters by it, so one loop
    // can try all four kinds.
    const [field, id] = Object.entries(choice).find(([name]) => name.endsWith('_id'))!;
    expect([field, (await demo.get<Beers>(`/user/beers?${field}=${id}`)).found]).toEqual([field, choice.total_count]);
  }

  type Photos = { media: Items<Photo>; pagination: Pagination };
  const first = await demo.get<Photos>('/user/photos/demo');
  // The client takes paths without the part up to `/v4`, so that is cut off the link. Ids fall
  // from page to page, newest first.
  const second = await demo.get<Photos>(first.pagination.next_url!.replace(/.*\/v4/, ''));
  expect(second.media.items[0].checkin_id).toBeLessThan(first.media.items.at(-1)!.checkin_id);
});

// Without check-ins the shares would be 0 divided by 0, which must come out as 0 and not as NaN.
it('has zeros, not gaps, in the statistics of somebody without check-ins', async () => {
  expect(await stats(await signIn('newcomer'), 7)).toMatchObject({
    average_checkins_per_day: 0,
    new_beers_perc: 0,
    new_venues_perc: 0,
    top_beers: { beers: { items: [] } },
  });
});
