/*
 * Tests `ApiService` together with the real services behind it, from the address that reaches
 * `fetch` to the alert that the user sees. `start` builds a new set of services and collects
 * alerts and notices in `shown` and bus events in `published`, while `answer` decides what the
 * server replies. Session data lives in `localStorage`, which outlasts `start`, so a test can call
 * it again to play a restart of the app. Many tests empty the two lists as they read them, so the
 * order of their steps matters.
 */
import { TestBed } from '@angular/core/testing';
import { EventBus, Topic } from '../../navigation/events';
import { AlertRequest, Overlays } from '../../navigation/overlays';
import { Network } from '../../platform/network';
import { Platform } from '../../platform/platform';
import { apiBase } from '../build-settings';
import { User } from '../records';
import { ApiResponse } from './api-response';
import { ApiService } from './api-service';
import { SessionEnded } from './session';

/**
 * The hint follows the message without a space, because `textContent` ignores the line breaks
 * between them. Links appear as their host only.
 */
const HELP = 'Still having problems? Let us know at help.quorvel.example You can also check out our status page at status.quorvel.example';
const OUTAGE = "Check out Quorvel's status page at status.quorvel.example for updates.";
const DEFAULT = 'Oh no! Something has gone wrong. Please try again.';
const JSON_TYPE = { 'Content-Type': 'application/json' };

let qv: ApiService;
let shown: string[];
let published: [Topic, unknown][];
let closeAlerts: () => void;

/** Sets up the real services, faking only the overlays and the network. */
function start(isDevice = false, network = 'wifi'): void {
  shown = [];
  published = [];
  const open: (() => void)[] = [];
  // `splice(0)` empties the list while closing, so no alert is closed twice.
  closeAlerts = () => open.splice(0).forEach(close => close());
  const overlays = {
    alert: ({ header, message, detail }: AlertRequest<unknown>) => {
      shown.push(`${header}: ${message ?? detail?.textContent}`);
      // An alert stays open until `closeAlerts`, so code that waits for its dismissal really
      // waits.
      return new Promise<void>(close => open.push(close));
    },
    toast: async ({ message }: { message: string }) => shown.push(message),
    // Opens without looking for an equal overlay. Where a test expects a single alert for several
    // failures, this fake has not merged them.
    unlessOpen: (_: string, open: () => unknown) => open(),
  };
  // A new injector means new service instances, which know nothing of earlier tokens or counts
  // except what is stored.
  TestBed.resetTestingModule().configureTestingModule({
    providers: [
      { provide: Overlays, useValue: overlays },
      { provide: Platform, useValue: { isDevice } },
      { provide: Network, useValue: { type: async () => network } },
    ],
  });
  const events = TestBed.inject(EventBus);
  for (const topic of ['tab:friends', 'profile:pending', 'tab:notifications', 'user:logout'] as const)
    events.subscribe(topic, payload => published.push([topic, payload]));
  qv = TestBed.inject(ApiService);
}

/**
 * Each call gets a new `Response`, because a body can be read only once.
 */
const answer = (body: string, status = 200, headers: HeadersInit = JSON_TYPE) =>
  vi.stubGlobal(
    'fetch',
    vi.fn(async () => new Response(body, { status, headers })),
  );
const asked = () => vi.mocked(fetch).mock.lastCall!;
const refusal = (body: object, status = 400, url = `${apiBase}/x`) =>
  new ApiResponse('GET', url, status, new Headers(JSON_TYPE), JSON.stringify(body));

beforeEach(() => {
  localStorage.clear();
  vi.spyOn(console, 'error').mockReturnValue();
  start();
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

describe('requests', () => {
  it.each([
    ['/user/info', `${apiBase}/user/info?access_token=t0k%3D`],
    ['/user/info?a=1', `${apiBase}/user/info?a=1&access_token=t0k%3D`],
    [`${apiBase}/feed?max_id=5&access_token=other`, `${apiBase}/feed?max_id=5&access_token=other`],
    ['https://elsewhere.example/feed', 'https://elsewhere.example/feed'],
  ])('asks for %s with the token where it belongs', async (url, address) => {
    answer('{}');
    await qv.request(url);
    // Before the sign-in a path goes out without a token. The dot in the pattern also removes the
    // "?" or "&" in front of it. Full addresses must stay as they are, signed in or not.
    expect(asked()[0]).toBe(url.startsWith('/') ? address.replace(/.access_token.*/, '') : address);
    await qv.setAccessToken('t0k=');
    await qv.request(url);
    expect(asked()[0]).toBe(address);
  });

  it('sends forms, and the credentials of the app where nobody is signed in', async () => {
    answer('{"response":{"access_token":"new"}}');
    await qv.setAccessToken('t0k');
    expect(await qv.postAsClient('/xauth', { user_name: 'a b' })).toEqual({ access_token: 'new' });
    // The pattern ends right after the secret, so it also proves that the user's token, though
    // set, is not sent along.
    expect(asked()[0]).toMatch(/\/v4\/xauth\?client_id=\w{32}&client_secret=\w{32}$/);
    expect(asked()[1]).toMatchObject({ method: 'POST', body: 'user_name=a%20b' });
  });

  it('passes on the unread counts', async () => {
    const unread_count = { friends: 4, comments: 2, news: 1, toasts: 0, others: 0, venues: 3 };
    answer(JSON.stringify({ notifications: { unread_count } }));
    await qv.request('/x');
    // Friends count on their own. The notifications are the sum of the others: 2 + 1 + 0 + 0 + 3 =
    // 6.
    expect(published).toEqual([
      ['tab:friends', 4],
      ['profile:pending', 4],
      ['tab:notifications', 6],
    ]);
  });

  it.each([
    ['friends', 'tab:friends'],
    ['toasts', 'tab:notifications'],
  ] as const)('counts no %s by a response that is older than what is known', async (kind, tab) => {
    // Holds one function per request, so that the test can answer them in any order.
    const replies: ((unread: number) => void)[] = [];
    const body = (unread: number) => `{"notifications":{"unread_count":{"${kind}":${unread}}}}`;
    const counts = () => published.flatMap(([topic, count]) => (topic === tab ? [count] : []));
    vi.stubGlobal('fetch', () => new Promise(done => replies.push(unread => done(new Response(body(unread), { headers: JSON_TYPE })))));
    const requests = [1, 2, 3].map(() => qv.request('/x'));
    // `replies` fills only as the requests reach `fetch`; answering earlier would find no entry.
    await vi.waitUntil(() => replies.length === 3);
    replies[1](1);
    await requests[1];
    // The first request is answered after the second. Its 0 is older than the known 1 and must not
    // replace it.
    replies[0](0);
    await requests[0];
    expect(counts(), 'an earlier request').toEqual([1]);

    // A push, or the page that shows them.
    TestBed.inject(EventBus).publish(tab, 2);
    // The third request left before the push, so its 0 says nothing about the 2 that came since.
    // Only the request below, sent afterwards, may set the count to 0.
    replies[2](0);
    await requests[2];
    expect(counts(), 'a request from before the push').toEqual([1, 2]);
    const next = qv.request('/x');
    await vi.waitUntil(() => replies.length === 4);
    replies[3](0);
    await next;
    expect(counts()).toEqual([1, 2, 0]);
  });

  it('tells an empty answer, a refusal and a lost network apart', async () => {
    // One empty body, three outcomes: `request` gives null, `get` rejects because its caller needs
    // data, and `change` is content.
    answer('');
    expect(await qv.request('/x')).toBeNull();
    await expect(qv.get('/x')).rejects.toThrow('no data');
    await expect(qv.change('/x', {})).resolves.toBeUndefined();
    // `answer` still labels this page as JSON, so parsing is attempted and fails.
    answer('<html>');
    await expect(qv.request('/x')).rejects.toThrow(SyntaxError);
    answer('{"meta":{"error_detail":"No."}}', 400);
    await expect(qv.request('/x')).rejects.toMatchObject({ status: 400, meta: { error_detail: 'No.' } });
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
    await expect(qv.getAsClient('/x')).rejects.toMatchObject({ status: 0 });
    expect(await qv.ping()).toBe(false);
    // A hotel's sign-in page answers every request.
    answer('<html>');
    expect(await qv.ping()).toBe(false);
    answer('{}');
    expect(await qv.ping()).toBe(true);
  });

  it.each([200, 401])('keeps a late response with status %i from the next user, without a word', async status => {
    const replies: ((reply: Response) => void)[] = [];
    vi.stubGlobal('fetch', () => new Promise(done => replies.push(done)));
    await qv.setAccessToken('first');
    // One address gets its token from the session, the other brings it along, as a link to a next
    // page does. Errors are caught as values, so that `Promise.all` yields both.
    const late = ['/x', `${apiBase}/next?access_token=first`].map(url => qv.request(url).catch((error: unknown) => error));
    await vi.waitUntil(() => replies.length === 2);
    await qv.clear();
    await qv.setAccessToken('second');
    for (const reply of replies) reply(new Response('{"notifications":{"unread_count":{"friends":4}}}', { status, headers: JSON_TYPE }));
    for (const error of await Promise.all(late)) {
      expect(error).toBeInstanceOf(SessionEnded);
      qv.handleError(error, 'Could not.');
      qv.handleFailure(error, () => shown.push('The page has an alert of its own.'));
    }
    // Gives pending work a turn, since an alert that came later would go unnoticed. `published`
    // must stay empty too: neither the count of 4 nor a 401 may touch the second user's session.
    await new Promise(done => setTimeout(done));
    expect([shown, published]).toEqual([[], []]);
  });

  it.each([
    ['loads', 'Your request to Quorvel has timed out. Please check your network connection and try again.'],
    ['hangs', 'You appear to have a very slow internet connection. Please check your connection.'],
    ['fails', undefined],
  ])('gives up after 30 seconds and, when a small picture %s, says why', async (picture, notice) => {
    vi.useFakeTimers();
    // This request never gets an answer and ends only when its signal aborts.
    vi.stubGlobal('fetch', (_: string, { signal }: RequestInit) => new Promise((_, fail) => (signal!.onabort = fail)));
    vi.stubGlobal(
      'Image',
      class {
        onload?: () => void;
        onerror?: () => void;
        set src(_: string) {
          // Assigning `src` starts the pretended download. A picture that hangs calls neither
          // handler.
          setTimeout(() => (picture === 'loads' ? this.onload : picture === 'fails' ? this.onerror : undefined)?.(), 100);
        }
      },
    );
    const replies = Promise.all([qv.request('/x'), qv.request('/y'), qv.change('/z', {}).catch((error: Error) => error.name)]);
    // The 3 seconds beyond the time limit leave room for the picture, including the wait for one
    // that hangs.
    await vi.advanceTimersByTimeAsync(33_000);
    expect(await replies).toEqual([null, null, 'TimeoutError']);
    // Three requests give up together, yet there is one notice at most.
    expect(shown).toEqual(notice ? [notice] : []);
  });
});

describe('who is signed in', () => {
  it('is remembered until the sign-out, with typed comparisons', async () => {
    await qv.setAccessToken('t0k');
    await qv.setUser({ uid: 42, user_name: 'anna' } as User);
    // The number 42 matches the id, but the text '42' is compared with the user name. Case counts,
    // so 'Anna' is not 'anna'.
    expect(await Promise.all([42, '42', 'anna', 'Anna'].map(user => qv.isAuthedUser(user)))).toEqual([true, false, true, false]);
    // After this restart the token can only come from storage.
    start();
    expect(await qv.getAccessToken()).toBe('t0k');
    // An entry that does not belong to the session, which `clear` must leave alone.
    localStorage.setItem('_qv_cachestorage/_qv_cache/x', '1');
    await qv.clear();
    expect([await qv.getAccessToken(), await qv.getUser()]).toEqual([undefined, null]);
    expect(Object.keys(localStorage)).toEqual(['_qv_cachestorage/_qv_cache/x']);
    await expect(qv.isAuthedUser(42)).rejects.toThrow();
  });

  it('ends once when the server refuses the current token', async () => {
    const refuse = async (token: string) => {
      // The token in the address tells which session the server has refused.
      qv.handleError(refusal({}, 401, `${apiBase}/x?access_token=${token}`));
      // Waits for this refusal's alert and removes it, so that the next call counts from zero
      // again.
      await vi.waitFor(() => expect(shown.splice(0)).toHaveLength(1));
    };
    const signOuts = () => published.splice(0).length;
    await refuse('old');
    expect(signOuts()).toBe(0);
    await qv.setAccessToken('new');
    // Of these three only the first 'new' ends the session: 'old' is not the current token, and
    // the second 'new' repeats what is known.
    for (const token of ['old', 'new', 'new']) await refuse(token);
    expect(signOuts()).toBe(1);
    await qv.clear();
    await refuse('new');
    expect(signOuts()).toBe(0);
    // Signing in anew makes even the same token count again.
    await qv.setAccessToken('new');
    await refuse('new');
    expect(signOuts()).toBe(1);
  });
});

describe('failures', () => {
  const lost = new ApiResponse('GET', `${apiBase}/x`, 0);
  const VIA_WIFI =
    'It appears we are having issues connecting to Quorvel via your WiFi Network. Please check your connection by visiting quorvel.example on your mobile browser or try again later.';
  const FLIGHT = 'Connection: You do not appear to be connected to the internet. Please check your connection and try again.';

  it.each<[string, unknown, string[], string?]>([
    ['a refusal in the words of the server', refusal({ meta: { error_detail: '<b>Taken</b>' } }), [`Error: Taken${HELP}`]],
    ['an outage', refusal({ meta: { outage: {} } }, 500), [`Error: ${DEFAULT}${OUTAGE}`]],
    ['an error page', new ApiResponse('GET', apiBase, 502, new Headers(), '<h1>Bad gateway'), [`Error: ${DEFAULT}${HELP}`]],
    ['a failure of the app in the words of the caller', new Error('x is undefined'), [`Error: Could not.${HELP}`]],
    ['a server out of reach', lost, [`Error: ${VIA_WIFI}${OUTAGE}`]],
    ['a refusal without a network', refusal({}), [FLIGHT], 'none'],
    ['a failure of the app without a network', new Error('x'), [`Error: Could not.${HELP}`, FLIGHT], 'none'],
  ])('shows %s', async (_, error, alerts, network = 'wifi') => {
    start(network === 'none', network);
    qv.handleError(error, 'Could not.');
    // Lets all pending work finish, so that the comparison would also catch a surplus alert.
    await new Promise(done => setTimeout(done));
    expect(shown).toEqual(alerts);
  });

  it('shows one connection alert for a burst, and the next after it was left', async () => {
    const burst = () => [1, 2, 3].forEach(() => qv.handleError(lost));
    burst();
    await vi.waitFor(() => expect(shown).toHaveLength(1));
    closeAlerts();
    // Lets the code that waited for the dismissal go on before the next burst.
    await new Promise(done => setTimeout(done));
    burst();
    await vi.waitFor(() => expect(shown).toHaveLength(2));
  });
});
