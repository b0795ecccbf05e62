import { TestBed } from '@angular/core/testing';
import { Overlays } from '../../navigation/overlays';
import { apiBase } from '../build-settings';
import type { PagedList } from '../lists/paged-list';
import type { Beer, Checkin, Items, Photo } from '../records';
import { BadgeService } from './badge-service';
import { BeerService } from './beer-service';
import { BreweryService } from './brewery-service';
import { CheckinService } from './checkin-service';
import { GroupService } from './group-service';
import { UserService } from './user-service';
import { VenueService } from './venue-service';

describe('domain services', () => {
  let asked: string[];
  let answers: unknown[];

  const start = () => ({
    beers: TestBed.inject(BeerService),
    breweries: TestBed.inject(BreweryService),
    checkins: TestBed.inject(CheckinService),
    users: TestBed.inject(UserService),
    venues: TestBed.inject(VenueService),
  });
  const checkin = { checkin_id: 1, checkin_comment: 'a&b', beer: { bid: 7 }, venue: { venue_id: 3 } } as Checkin;

  /** Requests beyond the prepared responses fail. */
  beforeEach(() => {
    localStorage.clear();
    [asked, answers] = [[], []];
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, { method, body }: RequestInit = {}) => {
      const address = String(url).replace(apiBase, '');
      asked.push(method === 'POST' ? `POST ${address} ${body ?? ''}`.trim() : address);
      const response = answers.shift();
      return response ? Response.json({ response }) : Response.json({}, { status: 500 });
    });
    const overlays = {
      alert: async () => undefined,
      unlessOpen: async () => undefined,
      loading: { pausedFor: (ask: () => unknown) => ask() },
    };
    TestBed.configureTestingModule({ providers: [{ provide: Overlays, useValue: overlays }] });
  });
  afterEach(() => vi.restoreAllMocks());

  it.each<[string, (svc: ReturnType<typeof start>) => Promise<unknown>]>([
    ['/user/info?rating_breakdown=true', ({ users }) => users.info(undefined, undefined, false, true)],
    ['/user/info/a%2Fb?compact=enhanced&limit=5&badges=true&badgeLimit=5', ({ users }) => users.info('a/b', 'enhanced', true)],
    ['/beer/recommend?limit=10', ({ users }) => users.recommended(52, 0, 0)],
    ['/custom_lists/nearby?lat=1&lng=2&radius=5&dist_pref=km', ({ beers }) => beers.nearbyList(1, 2, 0, 'km', 5)],
    ['/beer/info/7?compact=enhanced', ({ beers }) => beers.info(7, 52)],
    ['/beer/info/7?compact=enhanced&lat=52&lng=4&dist_pref=m&radius=10', ({ beers }) => beers.info(7, 52, 4)],
    ['/brewery/info/7?collaborations=true&friends=true&lat=52&lng=4&dis_pref=m', ({ breweries }) => breweries.info(7, 52, 4)],
    ['/venue/aroundretail?lat=1&lng=2&q=a%26b&dist_pref=m', ({ venues }) => venues.nearbyRetailSearch('a&b', 1, 2, 'Current Location ')],
    [
      '/inventory/view/3?format=pagination&styles=true&breweries=true&countries=true&s_limit=15&s_offset=0&track=false',
      ({ venues }) => venues.menus(3, { includeMeta: true }),
    ],
    [
      '/inventory/view/3?format=flat_containers&sort=date&s_limit=15&s_offset=0&track=false',
      ({ venues }) => venues.menus(3, { sort: 'date' }),
    ],
    ['POST /beer/rate/7 checkin_id_rate=1&rating_score=4.5', ({ checkins }) => checkins.updateRating(checkin, 4.5)],
    ['POST /checkin/addlocation/1 foursquare_id=f3', ({ checkins }) => checkins.addLocation(1, 'f3')],
    ['POST /checkin/removelocation/1', ({ checkins }) => checkins.removeLocation(1)],
    ['/helpers/verifiyemail', ({ users }) => users.verifiyEmailCheck()],
    ['POST /share/facebook checkin_id=1&shout=a%26b&venue_id=3', ({ users }) => users.shareToFacebook(checkin)],
    ['POST /share/facebook checkin_id=1&shout=a%26b&venue_id=false', ({ users }) => users.shareToFacebook({ ...checkin, venue: [] })],
    ['/user/info', ({ users }) => users.refresh()],
    ['/user/totalfriends', ({ users }) => users.totalFriends()],
    ['/user/checkins/ann', ({ users }) => users.checkins('ann')],
    ['/search/friends?q=a%26b', ({ users }) => users.search('a&b')],
    ['/notifications/status', ({ users }) => users.notificationsStatus()],
    ['POST /beer/ignore_recommendation/7', ({ users }) => users.removeRecommendation(7)],
    [
      '/user/badges/ann?type=all&showPack=true&sort=unlocked&displayLocalBadges=true&localBadgesLimit=9',
      ({ users }) => users.badges('ann', 'unlocked'),
    ],
    ['/search/beerauto?q=a%26b&brewery_id=5', ({ beers }) => beers.searchAuto('a&b', { breweryId: 5 })],
    ['/search/brewery?q=a%26b', ({ breweries }) => breweries.search('a&b')],
    ['/account/uberstatus', ({ venues }) => venues.uberRideInfo()],
    ['/account/uberstatus?includeVenue=true', ({ venues }) => venues.uberRideInfo(true)],
    [
      '/venue/breweries?lat=40.12346&lng=-75.1&radius=10&dis_pref=m',
      ({ venues }) => venues.nearbyBreweries({ lat: 40.1234567, lng: -75.1 }),
    ],
  ])('ask for %s', async (url, ask) => {
    await ask(start()).catch(() => undefined);
    expect(asked).toEqual([url]);
  });

  it('load the beers of a menu section until the section is complete', async () => {
    const beers = (count: number) => Array.from({ length: count }, () => ({ beer: {}, brewery: {} }));
    const section = (section_id: number, total_count: number) => ({ section_id, total_count, items: beers(15) });
    const menu = { sections: { items: [section(1, 15), section(2, 20)] } };
    answers = [
      { format: 'pagination', items: [{ menu }] },
      { meta: { offset: 15, limit: 15 }, total_count: 20, items: beers(5) },
    ];
    const [short, long] = (await start().venues.menus(3, {})).menus[0].sections.items.map(({ items }) => items);
    await short.loadMore();
    await long.loadMore();
    expect([long.length, long.hasMorePages]).toEqual([20, false]);
    expect(asked.slice(1)).toEqual(['/inventory/seemore/3?section_id=2&offset=15&limit=15&track=false']);
  });

  it.each([
    [49, []],
    [50, ['?offset=50', '?offset=100']],
  ])('page what counts towards a badge while pages have 50 entries: %i', async (first, pages) => {
    const entries = (count: number) => ({
      items: Array.from({ length: count }, () => ({ beer: {}, brewery: { brewery_name: 'Hop & Co' } })),
    });
    answers = [{ badge: { badge_status_list: entries(first) } }, entries(50), entries(3)];
    const { badge_status_list, beer } = await TestBed.inject(BadgeService).userBadge(7);
    const list = badge_status_list as unknown as PagedList<{ beer: Beer }>;
    for (const _ of [1, 2, 3]) await list.loadMore();
    expect(asked).toEqual(['/badges/view/7', ...pages.map(page => `/badges/item_list/7${page}`)]);
    expect(list.items.every(entry => entry.beer.brewery?.brewery_name === 'Hop & Co')).toBe(true);
    expect(beer).toBeUndefined();
  });

  it.each<[string, (svc: ReturnType<typeof start>) => Promise<{ media?: Items<Photo> }>]>([
    ['beer', ({ beers }) => beers.info(7)],
    ['brewery', () => TestBed.inject(BreweryService).info(7)],
    ['user', ({ users }) => users.info('ann')],
    ['venue', ({ venues }) => venues.info(7)],
  ])('name the breweries of the photos that come with a %s', async (kind, ask) => {
    const media = { items: [{ beer: {}, brewery: { brewery_name: 'Hop & Co' } }] };
    const beer_list = { items: [], collaborations: { beers: { items: [] } } };
    answers = [{ [kind]: { media, beer_list } }];
    expect((await ask(start())).media?.items[0].beer.brewery?.brewery_name).toBe('Hop & Co');
  });

  it.each([
    ["of another user's events", { attendee_status: 2, auth_attendee_status: 1 }, 1],
    ['of the own events, where the server may send only one', { attendee_status: 1 }, 1],
  ])("find the caller's plans on a list %s", async (_, event, own) => {
    answers = [{ items: [event] }];
    const events = await start().users.events('ann', 0);
    expect(events.items[0]).toMatchObject({ attendee_status: own, listed_status: event.attendee_status });
  });

  it('sign up although the picture cannot be sent', async () => {
    answers = [{ access_token: 'new' }];
    const user = { user_name: 'ann', picture: 'https://pictures.example/ann.jpg' };
    expect(await start().users.add(user)).toBe('new');
    expect(asked.map(url => url.split('?')[0])).toEqual(['POST /account/add', 'POST /account/updateavatar']);
  });

  it('page badges until a page is empty, however short the pages before it, unless the first one is short', async () => {
    const badges = (count: number) => Array.from({ length: count }, () => ({}));
    const { users } = start();
    answers = [
      ...[50, 20, 0].map(count => ({ badges: { items: badges(count) }, sort_key: 'unlocked' })),
      { badges: { items: badges(49) } },
    ];
    const all = await users.badgesDetail('ann', 'beer', 'unlocked', 50);
    while (all.hasMorePages) await all.loadMore();
    expect([all.length, all.sort_key, asked.map(url => /offset=\d+/.exec(url)![0])]).toEqual([
      70,
      'unlocked',
      ['offset=0', 'offset=50', 'offset=70'],
    ]);
    expect((await users.badgesDetail('ann', 'beer', undefined, 50)).hasMorePages).toBe(false);

    [asked, answers] = [[], [25, 10, 0].map(count => ({ items: badges(count) }))];
    const local = await users.userLocalBadges();
    while (local.hasMorePages) await local.loadMore();
    expect(asked).toEqual(['?offset=0&limit=25', '?offset=25', '?offset=35'].map(query => `/user/localbadges${query}`));
  });

  it('name nobody twice when a friend has been made before the next page', async () => {
    const people = (...uids: number[]) => uids.map(uid => ({ user: { uid } }));
    const first = Array.from({ length: 25 }, (_, index) => index + 1);
    answers = [{ items: people(...first) }, { items: people(25, 26, 99) }];
    const friends = await start().users.friends('ann');
    friends.items.unshift(...(people(99) as typeof friends.items));
    await friends.loadMore();
    expect(friends.items.map(({ user }) => user.uid)).toEqual([99, ...first, 26]);
    expect([asked.at(-1), friends.hasMorePages]).toEqual(['/user/friends/ann?offset=25', false]);
  });

  it("page a group's members from the number still held, without repeating one", async () => {
    const members = (...uids: number[]) => ({ users: { items: uids.map(uid => ({ user: { uid } })) } });
    answers.push(members(1, 2, 3), members(3, 4), members());
    const list = await TestBed.inject(GroupService).members(9);
    list.remove(({ user }) => user.uid === 2);
    await list.loadMore();
    await list.loadMore();
    expect(asked).toEqual(['', '?offset=2', '?offset=3'].map(query => `/activitylist/members/9${query}`));
    expect(list.items.map(({ user }) => user.uid)).toEqual([1, 3, 4]);
    expect(list.hasMorePages).toBe(false);
  });
});
