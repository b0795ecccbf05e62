/*
 * Checks the search from the building of queries to the shaped results. The first suite calls the
 * query builders directly. The second runs the real SearchService and HostedSearch on a stubbed
 * fetch, which notes the queries of each request in asked and replies with the next entry of
 * answers. A test therefore lists its answers in the order of its requests, with one result per
 * query inside each.
 */
import { TestBed } from '@angular/core/testing';
import { Overlays } from '../../navigation/overlays';
import { Platform } from '../../platform/platform';
import { pageQuery, searchQueries } from './hosted-search';
import { SearchService } from './search-service';

describe('queries', () => {
  // The columns are the typed text, the query sent, the index and the analytics flag. Length
  // counts after the quotes are straightened and includes them, so "ip" with 2 characters is below
  // the limit of 3. A lone quote both starts and ends the text and so selects the exact index,
  // while an opening quote without a closing one does not.
  it.each([
    ['ipa', 'ipa', 'beer', true],
    ['ip', 'ip', 'beer', false],
    ['brewer’s', "brewer's", 'beer', true],
    ['“ipa”', '"ipa"', 'beer_exact', true],
    ['"a', '"a', 'beer', false],
    ['"', '"', 'beer_exact', false],
  ])('%s', (text, query, indexName, analytics) => {
    expect(searchQueries(text)[0]).toMatchObject({ query, indexName, analytics });
    // toEqual also proves that requests for later pages carry no analytics settings.
    expect(pageQuery('beer', text, 1)).toEqual({ query, indexName, page: 1 });
  });

  it('place the venues by the position, or by the network without one', () => {
    // The venue query is the third, after beers and breweries.
    const venues = (latitude: number, longitude: number) => searchQueries('inn', { latitude, longitude })[2];
    expect(venues(52.1, 4.3)).toMatchObject({ aroundLatLng: '52.1, 4.3' });
    expect(venues(52.1, 0)).toMatchObject({ aroundLatLngViaIP: 'true' });
    expect(searchQueries('inn')[2]).toMatchObject({ aroundLatLngViaIP: 'true' });
  });
});

describe('SearchService', () => {
  const beers = (count: number, more: object = {}) =>
    Array.from({ length: count }, (_, index) => ({ bid: index + 1, beer_name: 'Ale', ...more }));
  // One entry per request, each with the queries of that request.
  const asked: { indexName: string; query: string; page: number }[][] = [];
  let answers: object[][];
  let service: SearchService;

  beforeEach(() => {
    localStorage.clear();
    asked.length = 0;
    answers = [];
    // Answers are used up in order, so a request too many gets no results and makes the search
    // reject.
    vi.spyOn(globalThis, 'fetch').mockImplementation(async (_, init) => {
      asked.push(JSON.parse(init!.body as string).requests);
      return Response.json({ results: answers.shift() });
    });
    TestBed.configureTestingModule({ providers: [{ provide: Overlays, useValue: {} }] });
    service = TestBed.inject(SearchService);
  });
  afterEach(() => vi.restoreAllMocks());

  it('loads on with the text that found the list', async () => {
    const queryID = 'first';
    // 25 hits fill a page, so the list offers another one. The empty third answer ends it.
    answers = [
      [{ hits: beers(25), page: 0, queryID }, { hits: [] }, { hits: [] }],
      [{ hits: beers(25), page: 1 }],
      [{ hits: [], page: 2 }],
    ];
    const { beers: list } = await service.algoliaSearch('“ale”');
    await list.loadMore();
    // The curly quotes of the first search must reach the second request as straight ones, on the
    // same exact index.
    expect(asked[1]).toMatchObject([{ indexName: 'beer_exact', query: '"ale"', page: 1 }]);
    // Item 26 is the second hit of the second page, and positions start again on each page. That
    // page's answer has no query id, so the one of the first search must have been handed on.
    expect(list.items[26]).toMatchObject({ position: 2, queryID });
    await list.loadMore();
    expect(asked[2]).toMatchObject([{ page: 2 }]);
    expect([list.length, list.hasMorePages]).toEqual([50, false]);
  });

  it('keeps homebrews apart, which do not count for a next page', async () => {
    // The 25 hits would fill a page, but only the 22 left without homebrews are counted, which is
    // too few for a next one.
    answers = [[{ hits: [...beers(3, { homebrew: 1 }), ...beers(22, { homebrew: 0 })], page: 0 }]];
    const results = await service.algoliaSearch('ale', undefined, true);
    expect([results.homebrews.length, results.beers.length, results.beers.hasMorePages]).toEqual([3, 22, false]);
    expect(results.beers.items[0].position).toBe(4);
    // A search for beers only gets a single result, so the other lists fall back to empty ones.
    expect([results.breweries.length, results.venues.length]).toEqual([0, 0]);
  });

  // The stored value is JSON within JSON: the outer quotes belong to the storage, and the text
  // inside is parsed again as the list of ids. A list that is cut off must count as empty and not
  // fail the search.
  it.each([
    ['"[2]"', [false, true]],
    ['""', [false, false]],
    ['"[2"', [false, false]],
  ])('marks the beers that the user has had by %s', async (stored, hasHad) => {
    localStorage.setItem('CapacitorStorage.userBeerListIds', stored);
    answers = [[{ hits: beers(2) }]];
    const { beers: list } = await service.algoliaSearch('ale', undefined, true);
    expect(list.items.map(beer => beer.has_had)).toEqual(hasHad);
  });

  it('shapes venues', async () => {
    const near = {
      venue_id: 1,
      venue_picture: 'http://x/categories/food/pizza.png',
      _rankingInfo: { geoDistance: 1500 },
      _geoloc: { lat: 1, lng: 2 },
    };
    // The second venue has nothing but an id, which covers the fallbacks for absent fields.
    answers = [[{ hits: [] }, { hits: [] }, { hits: [near, { venue_id: 2 }] }]];
    const [pizzeria, unknown] = (await service.algoliaSearch('pizza')).venues;
    expect(pizzeria).toMatchObject({ metres: 1500, location: { lat: 1, lng: 2 }, position: 1 });
    expect(pizzeria.venue_icon?.sm).toBe('https://x/categories_v2/food/pizza_bg_64.png');
    expect(pizzeria.venue_icon?.lg).toBe('https://x/categories_v2/food/pizza_bg_88.png');
    expect(unknown.metres).toBeUndefined();
  });

  it('says how users stand to the one who searches', async () => {
    // User 9 has a friend, but not the searching user 7.
    answers = [[{ hits: [{ uid: 7 }, { uid: 8, user_friends: [7] }, { uid: 9, user_friends: [8] }], page: 0 }]];
    const found = await service.algoliaSearchFriends('a', 7, false);
    expect(found.items.map(({ user }) => user.relationship)).toEqual(['self', 'friends', 'none']);
  });

  it.each(['browser', 'phone'])('fails in a %s with the words of the search, and with its own kind of time-out', async device => {
    // HostedSearch reads isDevice at each request, so changing it after the service was created
    // still switches the path.
    Object.assign(TestBed.inject(Platform), { isDevice: device === 'phone' });
    vi.mocked(fetch).mockResolvedValueOnce(Response.json({ message: 'Invalid key' }, { status: 403 }));
    await expect(service.algoliaSearch('a')).rejects.toThrow('Invalid key');

    vi.useFakeTimers();
    // This request never answers and ends only when its signal aborts, as a real fetch would.
    vi.mocked(fetch).mockImplementationOnce(
      (_, init) => new Promise((_resolve, reject) => init?.signal?.addEventListener('abort', () => reject(init.signal!.reason))),
    );
    // The expectation is attached before the clock moves, so the rejection is already handled when
    // it comes. 3000 ms is the limit that algoliaSearch sets.
    const late = expect(service.algoliaSearch('a')).rejects.toMatchObject({ name: 'AlgoliaSearchRequestTimeoutError' });
    await vi.advanceTimersByTimeAsync(3000);
    await late;
    vi.useRealTimers();
  });
});
