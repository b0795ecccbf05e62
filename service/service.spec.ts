/*
 * Sends requests to the service inside the process and checks what comes back, from check-ins and
 * search to pictures, error sentences and the rules for foreign pages. Most tests sign in through
 * a small client that returns the content of a reply, or go through `request` or `inject` when the
 * status matters. They share one service and its world, so a test that counts something reads the
 * numbers first and compares with those. Two tests build their own: one compares whole worlds, the
 * other needs a service that also serves an app.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { describe, expect, it, onTestFinished, vi } from 'vitest';
import type { BeerDetails, Checkin, CheckinListReply, NewCheckin, UserDetails } from '../src/core/records';
import { createWorld } from './seed/create-world';
import { buildService } from './start';
import { service, signIn, type Client } from './test-client';

const beerOf = async (person: Client, bid: number) => (await person.get<{ beer: BeerDetails }>(`/beer/info/${bid}`)).beer;

describe('check-ins', () => {
  // The newcomer has no check-ins, which is why the first one counts as "1st" twice and the total
  // has to be back at 0 after the deletion.
  it('change what the beer and the user show, until they are deleted', async () => {
    const kim = await signIn('newcomer');
    const before = await beerOf(kim, 5010);
    // Decoded, the friend is `3|0,6`: user 3, mentioned at positions 0 to 6 of the text. The reply
    // has to return the same as an entity with its user name.
    const added = await kim.post<NewCheckin>(
      '/checkin/add',
      'bid=5010&rating=4.25&shout=Mira%20H.%20was%20right&users_id%5B%5D=3%7C0%2C6&foursquare_id=fsq-301',
    );

    expect(added.stats).toEqual({ beer: '1st', beer_month: '1st' });
    expect(added.badges.items.map(badge => badge.badge_name)).toContain('First Ring');
    expect(added.entities).toEqual([{ id: 3, username: 'miraholt', indices: [0, 6] }]);
    expect(await beerOf(kim, 5010)).toMatchObject({
      has_had: true,
      auth_rating: 4.25,
      rating_count: before.rating_count + 1,
      stats: { total_count: before.stats.total_count + 1, user_count: 1 },
    });
    expect((await kim.get<CheckinListReply>('/checkin/recent')).checkins.items[0].checkin_id).toBe(added.checkin_id);

    // An edit replaces the check-in instead of merging into it. The form leaves out the friend and
    // the venue, so both must be gone afterwards, and a missing venue is an empty array, not null.
    await kim.post(`/checkin/edit/${added.checkin_id}`, 'bid=5010&rating=3&shout=Mira%20H.%20was%20right');
    const { checkin } = await kim.get<{ checkin: Checkin }>(`/checkin/view/${added.checkin_id}`);
    expect(checkin).toMatchObject({ rating_score: 3, venue: [], entities: [] });

    await kim.post(`/checkin/delete/${added.checkin_id}`);
    // Deleting must take the rating out of the beer's average as well as its count. Demanding the
    // exact old score catches a sum that was left behind.
    expect(await beerOf(kim, 5010)).toMatchObject({
      has_had: false,
      auth_rating: 0,
      rating_count: before.rating_count,
      rating_score: before.rating_score,
    });
    expect((await kim.get<{ user: UserDetails }>('/user/info')).user.stats.total_checkins).toBe(0);
  });

  it('are toasted and untoasted, and commented by whoever may', async () => {
    const [demo, mira] = [await signIn('demo'), await signIn('miraholt')];
    const { items } = (await demo.get<CheckinListReply>('/checkin/recent')).checkins;
    const { checkin_id, toasts } = items.find(one => one.user.user_name === 'miraholt')!;

    const toasted = await demo.post<Pick<Checkin, 'toasts'>>(`/checkin/toast/${checkin_id}`);
    expect(toasted.toasts).toMatchObject({ auth_toast: true, total_count: toasts.total_count + 1 });
    expect(toasted.toasts.items[0].user.user_name).toBe('demo');
    // The same address toasts and takes the toast back, so the second call must lead to the count
    // from before the first.
    const again = await demo.post<Pick<Checkin, 'toasts'>>(`/checkin/toast/${checkin_id}`);
    expect(again.toasts).toMatchObject({ auth_toast: false, total_count: toasts.total_count });

    const { comments } = await demo.post<Pick<Checkin, 'comments'>>(`/checkin/addcomment/${checkin_id}`, 'comment=Cheers');
    // Comments are read from the end, where the new one is, while a new toast stands at the front
    // of its list.
    const mine = comments.items[comments.items.length - 1];
    expect(mine).toMatchObject({ comment: 'Cheers', comment_editor: true, comment_owner: true });
    // The owner of a check-in may delete somebody else's comment on it but not change its words,
    // so the same person is refused here and succeeds in the next step.
    expect(await mira.request('POST', `/checkin/editcomment/${mine.comment_id}`, 'comment=Boo')).toMatchObject({ status: 400 });
    const left = await mira.post<Pick<Checkin, 'comments'>>(`/checkin/deletecomment/${mine.comment_id}`);
    expect(left.comments.total_count).toBe(comments.total_count - 1);
  });

  // The check-in added after the first page moves the rest down by one. Paging by offset would
  // then start page two with the 50th item again, and the set would be smaller than the array;
  // paging by id isn't affected.
  it('come page by page, each once, also when one is added meanwhile', async () => {
    const demo = await signIn('demo');
    const seen: number[] = [];
    let next: string | undefined = '/checkin/recent?limit=50';
    while (next) {
      const { checkins, pagination }: CheckinListReply = await demo.get(next);
      seen.push(...checkins.items.map(one => one.checkin_id));
      if (seen.length === 50) await demo.post('/checkin/add', 'bid=5001');
      // The reply gives a whole address, but the client expects a path without the version prefix.
      // On the last page there is no address, `next` becomes undefined and the loop ends.
      next = pagination.next_url?.replace(/.*\/v4/, '');
    }
    expect(seen.length).toBeGreaterThan(300);
    expect(new Set(seen).size).toBe(seen.length);
  });

  it('keep the photo that is sent for them, and nothing that is no photo', async () => {
    const demo = await signIn('demo');
    const { checkin_id } = await demo.post<NewCheckin>('/checkin/add', 'bid=5001');
    // The form has two parts called "file", the picture and a plain path, and the service has to
    // take the picture. Wrapping the form in a Response encodes it. Body and content type must
    // come from the same Response, because the boundary in the header separates the parts in the
    // body.
    const send = async (content: Buffer) => {
      const body = new FormData();
      body.append('file', new Blob([new Uint8Array(content)], { type: 'image/jpeg' }), 'beer.jpg');
      body.append('file', '/phone/beer.jpg');
      const form = new Response(body);
      const payload = Buffer.from(await form.arrayBuffer());
      return service.inject({
        method: 'POST',
        url: `/v4/photo/add/${checkin_id}?access_token=${demo.token}`,
        headers: { 'content-type': form.headers.get('content-type')! },
        payload,
      });
    };
    const jpeg = Buffer.from([0xff, 0xd8, 0xff, 0xe0, 1, 2, 3]);
    const { media } = (await send(jpeg)).json().response;
    const picture = await service.inject(new URL(media.photo_img_lg).pathname);
    expect([picture.headers['content-type'], picture.rawPayload]).toEqual(['image/jpeg', jpeg]);
    // This is sent with the same file name and image type as the real picture, so the refusal has
    // to come from looking at the bytes.
    expect((await send(Buffer.from('<script>'))).statusCode).toBe(400);
  });
});

// Each row is a method, a path, a form and the sentence expected for it. Unknown things get status
// 400 here as well, not 404. Some rows lean on the sample data: demo has uid 1, which makes a
// request to 1 one to oneself, and user 2 is neither a friend nor asking to be one. The shout has
// 141 characters, one more than allowed.
it.each([
  ['GET', '/beer/info/1', '', 'This Beer ID is invalid.'],
  ['GET', '/checkin/view/nothing', '', 'This check-in is no longer here.'],
  ['GET', '/user/info/nobody', '', 'There is no user with this name.'],
  ['GET', '/venue/localbadges/?lat=north&lng=1', '', 'The value of lat is not a number.'],
  ['POST', '/checkin/add', 'bid=5001&rating=6', 'A rating goes from 0 to 5 in quarters.'],
  ['POST', '/checkin/add', `bid=5001&shout=${'a'.repeat(141)}`, 'Your comment is longer than 140 characters.'],
  ['POST', '/custom_lists/updatequantity', 'data={', 'The quantities could not be read.'],
  ['GET', '/user/stats?age=100000', '', 'Statistics cover 7, 30, 45, 60 or 90 days.'],
  ['GET', '/user/beers?start_date=yesterday', '', 'The value of start_date is not a date.'],
  ['GET', '/friend/request/1', '', 'This is your own account.'],
  ['GET', '/friend/accept/2', '', 'There is no friend request from this user.'],
  ['POST', '/user/subscribe/2', 'notification_type=1', 'You can only get alerts about your friends.'],
  ['POST', '/activitylist/create', 'list_name=Strangers&users_id%5B%5D=2', 'Only your friends can be in a group.'],
  ['POST', '/photo/add/1', '', 'This check-in is no longer here.'],
] as const)('refuses %s %s in a sentence', async (method, path, form, sentence) => {
  const demo = await signIn('demo');
  expect(await demo.request(method, path, form || undefined)).toMatchObject({ status: 400, meta: { error_detail: sentence } });
});

// The two starts differ in season and time of day, so a check-in that depended on the calendar
// would show. Times are compared as distances from the start, because the absolute ones have to
// differ. Replacing `Date` alone leaves timers real, and the real clock returns before the next
// world is built.
it('is the same town whenever it starts', () => {
  const feed = (now: string) => {
    vi.useFakeTimers({ now: new Date(now), toFake: ['Date'] });
    const { checkins, started } = createWorld();
    vi.useRealTimers();
    return checkins.map(one => [one.checkin_id, one.by.uid, one.beer.bid, one.text, one.photo?.path, Math.round(started - one.at)]);
  };
  expect(feed('2027-03-01T04:00:00')).toEqual(feed('2026-07-31T15:00:00'));
});

it('answers 401 to strangers', async () => {
  expect((await service.inject('/v4/user/info?access_token=unknown')).statusCode).toBe(401);
});

it.each([
  ['localhost:8100', undefined, true],
  ['[::1]:8100', 'http://[::1]:8100', true],
  ['127.0.0.1:8100', 'http://localhost:4200', true],
  ['localhost:8100', 'capacitor://localhost', true],
  ['10.0.2.2:8100', 'http://10.0.2.2:8100', true],
  ['localhost:8100', 'http://10.0.2.2:8100', false],
  ['localhost:8100', 'https://evil.example', false],
  ['localhost:8100', 'https://localhost.evil.example', false],
  ['localhost:8100', 'null', false],
  // A name that its owner has pointed at this machine.
  ['evil.example:8100', undefined, false],
  ['evil.example:8100', 'http://evil.example:8100', false],
])('called as %s by a page of %s, it answers: %s', async (host, origin, isAnswered) => {
  const ask = (method: 'OPTIONS' | 'GET', url: string) => service.inject({ method, url, headers: { host, ...(origin && { origin }) } });
  const replies = [
    await ask('OPTIONS', '/v4/photo/add/1'),
    await ask('GET', '/v4/user/info'),
    await ask('GET', '/pictures/categories/pub'),
  ];
  expect(replies.map(reply => reply.statusCode)).toEqual(isAnswered ? [204, 401, 200] : [403, 403, 403]);
  for (const { headers } of replies) expect(headers['access-control-allow-origin']).toBe(isAnswered ? origin : undefined);
});

// An app with client-side routes needs its index page for unknown paths such as `/beer/5001`.
// Under `/v4` the same fallback would hand HTML to code that expects JSON, so both methods must
// get a 404 with a message there. The folder's removal is registered before anything is written,
// so it is also cleaned up when the test fails.
it('answers an unknown API address with 404, also while it serves the app', async () => {
  const app = mkdtempSync(join(tmpdir(), 'quorvel-'));
  onTestFinished(() => rmSync(app, { recursive: true }));
  writeFileSync(join(app, 'index.html'), '<app-root>');
  const withApp = buildService(app);

  for (const method of ['GET', 'POST'] as const) {
    const reply = await withApp.inject({ method, url: '/v4/no/such/endpoint' });
    expect([reply.statusCode, reply.json().meta]).toEqual([404, { error_detail: 'There is nothing at this address.' }]);
  }
  expect((await withApp.inject('/beer/5001')).body).toBe('<app-root>');
});

// A plain object inherits "constructor" and "__proto__", so looking a name up with brackets would
// find something there. Only own entries may count; "nothing" is the ordinary unknown name beside
// them.
it.each(['constructor', '__proto__', 'nothing'])('answers 404 where nothing is called "%s"', async name => {
  for (const kind of ['categories', 'categories_v2', 'servings'])
    expect((await service.inject(`/pictures/${kind}/${name}`)).statusCode).toBe(404);
  expect((await service.inject({ method: 'POST', url: `/search/1/indexes/${name}/query`, payload: '{}' })).statusCode).toBe(404);
});

it('has every picture that its records name', async () => {
  const demo = await signIn('demo');
  const paths = [
    '/checkin/recent?limit=50',
    '/user/info?compact=enhanced&badges=true',
    '/beer/info/5012?compact=enhanced',
    '/checkin/serving_types',
    '/helpers/cms',
    '/beer/recommend',
    '/user/stats?age=90',
    '/notifications',
    '/user/blockusers',
  ];
  const replies = await Promise.all(paths.map(path => demo.request('GET', path)));
  // Picture paths are cut from the raw JSON, up to the closing quote, so a new field with a
  // picture is covered without naming it here. If nothing matched, the set would be empty and the
  // loop would check nothing; the minimum of 80 prevents that.
  const pictures = new Set(JSON.stringify(replies).match(/\/pictures\/[^"]+/g));
  const photos = [...pictures].filter(path => path.includes('/photos/'));
  // Photos take long to render; one of them will do.
  photos.slice(1).forEach(path => pictures.delete(path));
  expect(pictures.size).toBeGreaterThan(80);
  for (const path of pictures) {
    const { statusCode, headers } = await service.inject(path);
    // The path stands on both sides so that a failure shows which picture it was.
    expect([path, statusCode, String(headers['content-type']).split('/')[0]]).toEqual([path, 200, 'image']);
  }
});

describe('hosted search', () => {
  // The query is JSON sent as plain text, and the service has to parse it all the same. One
  // request goes in, so the first result is its answer; `more` adds fields to that request.
  const search = async (indexName: string, query: string, more = {}) => {
    const reply = await service.inject({
      method: 'POST',
      url: '/search/1/indexes/*/queries',
      headers: { 'content-type': 'text/plain' },
      payload: JSON.stringify({ requests: [{ indexName, query, ...more }] }),
    });
    return reply.json().results[0].hits as Record<string, unknown>[];
  };

  // The rows cover word beginnings, also of a later word ("ammer"), and words spread over fields,
  // as "drumlin" isn't in the beer's name. Letters with marks must match plain ones. The "ø" needs
  // a rule of its own, because Unicode doesn't decompose it into "o" and a mark as it does with
  // "ů".
  it.each([
    ['beer', 'fog si', 'beer_name', 'Fog Signal'],
    ['beer', 'drumlin quince', 'beer_name', 'Wild Quince'],
    ['beer', 'pulnocni', 'beer_name', 'Půlnoční Ponožka'],
    ['beer', 'smorh', 'beer_name', 'Smørhimmel'],
    ['brewery', 'ammer', 'brewery_name', 'Kloster Ammerbrunn'],
    ['venue', 'barrel', 'venue_name', 'Quay & Barrel'],
    ['user', 'mira', 'user_name', 'miraholt'],
  ])('finds in %s for "%s"', async (index, query, member, name) => {
    expect((await search(index, query)).map(hit => hit[member])).toContain(name);
  });

  // The half-typed "fog sig" finds nothing in the exact index, although "fog si" is enough in the
  // ordinary one. The filter asks for friends of uid 1, which is demo. For the venue, position and
  // filter arrive as an encoded query string in `params`, and a distance in the hit shows that it
  // was read.
  it('matches whole words, filters, and measures the way', async () => {
    expect(await search('beer_exact', '"fog sig"')).toEqual([]);
    expect((await search('beer_exact', '"fog signal"'))[0]).toMatchObject({ brewery_name: 'Drumlin Beerworks' });
    const friends = await search('user', '', { filters: 'user_friends:1' });
    expect(friends.length).toBeGreaterThan(11);
    expect(friends.map(hit => hit['user_name'])).not.toContain('newcomer');
    const [venue] = await search('venue', 'quay & barrel', {
      params: 'getRankingInfo=true&aroundLatLng=55.42%2C%20-1.6&filters=is_hidden%3A0',
    });
    expect(venue).toMatchObject({ _rankingInfo: { geoDistance: expect.any(Number) } });
  });
});
