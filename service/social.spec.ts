/*
 * Drives the service through its HTTP routes as several signed-in users and checks what each of
 * them sees after another one acts: friendships, private accounts, blocks, lists of alerts, groups
 * and the inbox. The small readers at the top pick one piece out of a reply, and the tests compare
 * such pieces before and after a step. Importing the test client gives each test a fresh service,
 * so tests do not depend on each other. Within a test the steps build on the state that earlier
 * ones left, so their order matters.
 */
import { describe, expect, it } from 'vitest';
import type {
  Checkin,
  CheckinBlock,
  CheckinListReply,
  Group,
  Items,
  Notification,
  Promotion,
  UnreadCount,
  User,
  UserDetails,
  UserEntry,
  VenueUpdate,
} from '../src/core/records';
import { signIn, type Client } from './test-client';

/**
 * Requests that act on a user take the id, while signing in and profiles take the name, so each
 * pair must match the seeded world.
 */
const uid = { demo: 1, newcomer: 2, miraholt: 3, joelindner: 4 };

const profile = async (viewer: Client, name: string) =>
  (await viewer.get<{ user: UserDetails }>(`/user/info/${name}?compact=enhanced&badges=true`)).user;
const names = ({ items }: Items<UserEntry>) => items.map(({ user }) => user.user_name);
/**
 * The counts stand beside the response, in the part of the reply that `get` drops, hence the raw
 * `request`. With the path of the inbox it gives the counts that came along with the inbox itself.
 */
const unread = async (client: Client, path = '/ping'): Promise<UnreadCount> =>
  (await client.request('GET', path)).notifications.unread_count;
const inbox = async (client: Client) => (await client.get<{ notifications: Items<Notification> }>('/notifications')).notifications.items;
const groups = async (client: Client) => (await client.get<{ lists: Items<Group> }>('/activitylist')).lists.items;

describe('friends', () => {
  it('go through the states of a request', async () => {
    const [kim, demo] = [await signIn('newcomer'), await signIn('demo')];
    // A second source for the same relationship. It differs from the profile after a rejection:
    // the profile still tells Kim "pending_them", while this route says "ignored_them".
    const lookUp = async (viewer: Client, name: string) => (await viewer.get<User>(`/user/relationship/${name}`)).relationship;
    // A fresh world already holds requests to demo, so the table counts only the difference from
    // here.
    const waiting = (await unread(demo)).friends;
    // Who acts, the step, then Kim's and demo's view as "record/lookup", and whether demo has a request to answer.
    const steps = [
      [kim, 'request', 'pending_them/pending_them', 'pending_you/pending_you', 1],
      [kim, 'removerequest', 'none/none', 'none/none', 0],
      [kim, 'request', 'pending_them/pending_them', 'pending_you/pending_you', 1],
      [demo, 'reject', 'pending_them/ignored_them', 'ignored/ignored_you', 0],
      [kim, 'request', 'pending_them/ignored_them', 'ignored/ignored_you', 0],
      [demo, 'accept', 'friends/friends', 'friends/friends', 0],
      [kim, 'remove', 'none/none', 'none/none', 0],
      [demo, 'request', 'pending_you/pending_you', 'pending_them/pending_them', 0],
      [kim, 'request', 'friends/friends', 'friends/friends', 0],
    ] as const;
    // The rows share one world, and each starts from what the row before left. Asking again after
    // a rejection changes nothing, while asking someone whose own request is still open makes both
    // friends at once.
    for (const [actor, step, kimSees, demoSees, open] of steps) {
      await actor.get(`/friend/${step}/${actor === kim ? uid.demo : uid.newcomer}`);
      // The step stands on both sides so that a failed comparison shows which row it came from.
      expect([
        step,
        `${(await profile(kim, 'demo')).relationship}/${await lookUp(kim, 'demo')}`,
        `${(await profile(demo, 'newcomer')).relationship}/${await lookUp(demo, 'newcomer')}`,
        (await unread(demo)).friends - waiting,
      ]).toEqual([step, kimSees, demoSees, open]);
    }
  });

  it('alone see a private account and lists for friends', async () => {
    const [kim, ivy] = [await signIn('newcomer'), await signIn('ivyrennick')];
    const { checkin_id } = await ivy.post<Checkin>('/checkin/add', 'bid=5001');
    const paths = [`/checkin/view/${checkin_id}`, ...['beers', 'venues', 'photos', 'checkins'].map(list => `/user/${list}/ivyrennick`)];
    // The set folds the five answers into one value: a single path that answers differently adds a
    // second status and fails the comparison.
    const statuses = async () => new Set(await Promise.all(paths.map(async path => (await kim.request('GET', path)).status)));

    expect(await statuses()).toEqual(new Set([400]));
    // The profile of a private account still answers a stranger, but with its lists emptied,
    // unlike the paths above, which refuse.
    expect(await profile(kim, 'ivyrennick')).toMatchObject({ checkins: { items: [] }, media: { items: [] }, badges: { items: [] } });
    // Kim is not a friend of demo in a fresh world, so just the two public lists may come through.
    expect((await profile(kim, 'demo')).customlists?.items.map(list => list.is_public)).toEqual([1, 1]);

    await kim.get(`/friend/request/${(await profile(kim, 'ivyrennick')).uid}`);
    await ivy.get(`/friend/accept/${uid.newcomer}`);
    expect(await statuses()).toEqual(new Set([200]));
    // Friendship opens the account to Kim, yet its check-ins still stay out of this feed.
    expect(names((await kim.get<CheckinListReply>('/thepub')).checkins)).not.toContain('ivyrennick');
  });

  it('lose each other, with alerts and groups, when one blocks the other', async () => {
    const [demo, mira] = [await signIn('demo'), await signIn('miraholt')];
    const byDemo = await demo.post<Checkin>('/checkin/add', 'bid=5001');
    const byMira = await mira.post<Checkin>('/checkin/add', 'bid=5001');
    // This toast creates the row in demo's inbox that the third trace below looks for. The other
    // two traces come with the seeded world.
    await mira.post(`/checkin/toast/${byDemo.checkin_id}`);
    const tracesOfMira = async () => [
      names(await demo.get('/user/subscribes?type=all')).includes('miraholt'),
      (await groups(demo)).some(group => names(group.members!.users).includes('miraholt')),
      (await inbox(demo)).some(row => row.checkin_id === byDemo.checkin_id),
    ];
    // Without this check the three false values after the block would also pass if the traces had
    // never been there.
    expect(await tracesOfMira()).toEqual([true, true, true]);

    await demo.post('/account/block', `target_id=${uid.miraholt}`);
    expect(await tracesOfMira()).toEqual([false, false, false]);
    // demo has rexbarlow blocked from the start, so the new block joins an existing one. The order
    // of the names is compared too.
    expect(names(await demo.get('/user/blockusers'))).toEqual(['miraholt', 'rexbarlow']);
    // Both directions are tried, each against the other user's check-in. demo, who set the block,
    // reads "blocked_you" on the profile of miraholt, who in turn reads "blocked_them" on demo's.
    // Comments and friend requests are refused to both.
    for (const [viewer, name, checkin, block_status] of [
      [demo, 'miraholt', byMira, 'blocked_you'],
      [mira, 'demo', byDemo, 'blocked_them'],
    ] as const) {
      expect(await profile(viewer, name)).toMatchObject({ relationship: 'none', block_status, checkins: { items: [] } });
      expect(names((await viewer.get<CheckinListReply>('/thepub')).checkins)).not.toContain(name);
      expect((await viewer.request('POST', `/checkin/addcomment/${checkin.checkin_id}`, 'comment=Hello')).status).toBe(400);
      expect((await viewer.request('GET', `/friend/request/${uid[name]}`)).status).toBe(400);
    }

    // The same request is a switch: sent again, it lifts the block. The relationship stays "none"
    // afterwards.
    await demo.post('/account/block', `target_id=${uid.miraholt}`);
    expect(await profile(mira, 'demo')).toMatchObject({ relationship: 'none', block_status: 'none' });
  });

  it('move between the lists of alerts', async () => {
    const demo = await signIn('demo');
    // Each pair tells whether miraholt is in the lists "all" and "nearby". A new type replaces the
    // one before: type 2 leaves only "nearby", type 1 moves the user to "all", and type 3 takes
    // the user out of both.
    for (const [type, lists] of [
      [2, [false, true]],
      [1, [true, false]],
      [3, [false, false]],
    ] as const) {
      await demo.post(`/user/subscribe/${uid.miraholt}`, `notification_type=${type}`);
      const isIn = async (list: string) => names(await demo.get(`/user/subscribes?type=${list}`)).includes('miraholt');
      expect([await isIn('all'), await isIn('nearby')]).toEqual(lists);
    }
  });
});

it("a group has its members' check-ins, and only its owner can reach it", async () => {
  const [demo, mira] = [await signIn('demo'), await signIn('miraholt')];
  const { list } = await demo.post<{ list: Group }>('/activitylist/create', `list_name=Two&users_id%5B%5D=${uid.miraholt}`);
  // Gives back the raw reply, because one of the calls below must be refused and `post` would
  // throw on that.
  const change = (client: Client, action: string, form?: string) => client.request('POST', `/activitylist/${action}/${list.list_id}`, form);
  await change(demo, 'addfriend', `users_id%5B%5D=${uid.joelindner}`);
  // The group began with miraholt, so after this joelindner is its one member, and both pages of
  // check-ins below must be by that user alone.
  await change(demo, 'removefriend', `users_id%5B%5D=${uid.miraholt}`);
  await change(demo, 'editlist', 'list_name=Shed');

  const view = await demo.get<{ list: Group; checkins: CheckinBlock }>(`/activitylist/view/${list.list_id}`);
  // The client puts /v4 in front of a path itself, so this prefix and whatever precedes it are cut
  // from the address of the next page.
  const next = await demo.get<CheckinListReply>(view.checkins.pagination.next_url!.replace(/.*\/v4/, ''));
  expect(view.list).toMatchObject({ list_name: 'Shed', member_count: 1 });
  expect(new Set([...names(view.checkins), ...names(next.checkins)])).toEqual(new Set(['joelindner']));
  // Ids fall from one page to the next, so the second page must begin below the last id of the
  // first and not repeat it.
  expect(next.checkins.items[0].checkin_id).toBeLessThan(view.checkins.items.at(-1)!.checkin_id);
  // An offset past the only member gives an empty list, not an error.
  expect(await demo.get(`/activitylist/members/${list.list_id}?offset=1`)).toMatchObject({ users: { items: [] } });

  expect((await change(mira, 'delete')).status).toBe(400);
  await change(demo, 'delete');
  expect((await groups(demo)).map(group => group.list_id)).not.toContain(list.list_id);
});

describe('the inbox', () => {
  const nothing = { friends: 0, comments: 0, toasts: 0, others: 0, news: 0, venues: 0 };

  it('tells what others did, counts it until it is read, and forgets what was taken back', async () => {
    const [kim, demo, mira] = [await signIn('newcomer'), await signIn('demo'), await signIn('miraholt')];
    const rows = async () => (await inbox(kim)).map(row => [row.notification_type, names({ items: row.users }), row.checkin_owner]);
    expect([await unread(kim), await rows()]).toEqual([nothing, []]);

    const own = (await kim.post<Checkin>('/checkin/add', 'bid=5001')).checkin_id;
    // Kim's own toast does not alert Kim: three toasts give two unread ones. In the same way Kim's
    // comment below is left out, and demo's two comments share one row.
    for (const client of [kim, demo, mira]) await client.post(`/checkin/toast/${own}`);
    for (const client of [demo, demo, kim]) await client.post(`/checkin/addcomment/${own}`, 'comment=Cheers');
    const other = (await mira.post<Checkin>('/checkin/add', 'bid=5001&shout=Kim&users_id%5B%5D=2%7C0%2C2')).checkin_id;
    // This check-in belongs to miraholt, and Kim is only tagged in it. The owner's comments reach
    // Kim as a "comment" row, but demo's plain one does not; demo appears only through the next
    // comment, which tags Kim.
    for (const client of [mira, kim, demo, mira]) await client.post(`/checkin/addcomment/${other}`, 'comment=Cheers');
    await demo.post(`/checkin/addcomment/${other}`, 'comment=Kim&users_id%5B%5D=2%7C0%2C2');

    // Delivering the inbox marks it as read, though that same reply still carries the old counts.
    // So this must come before the ping, which then finds zeros, and before `rows`, which reads
    // the inbox too.
    expect(await unread(kim, '/notifications')).toEqual({ ...nothing, toasts: 2, comments: 4, others: 1 });
    expect(await unread(kim)).toEqual(nothing);
    // Newest first, among the rows as well as among the users of a row: miraholt toasted after
    // demo.
    expect(await rows()).toEqual([
      ['commentTag', ['demo'], false],
      ['comment', ['miraholt'], false],
      ['checkinTag', ['miraholt'], false],
      ['comment', ['demo'], true],
      ['toast', ['miraholt', 'demo'], true],
    ]);

    // A second toast takes the first one back, which leaves demo alone in that row. Deleting the
    // other check-in removes its three rows, the tags included.
    await mira.post(`/checkin/toast/${own}`);
    await mira.post(`/checkin/delete/${other}`);
    expect(await rows()).toEqual([
      ['comment', ['demo'], true],
      ['toast', ['demo'], true],
    ]);
  });

  it('starts with every kind of row for demo, whose promotions are not open to others', async () => {
    const [demo, kim] = [await signIn('demo'), await signIn('newcomer')];
    expect(Object.values(await unread(demo))).not.toContain(0);
    const kinds = new Set((await inbox(demo)).map(row => row.notification_type));
    expect(kinds).toEqual(new Set(['toast', 'comment', 'commentTag', 'checkinTag', 'checkinFriendTag', 'promo']));

    const isActive = async (id: number) => (await demo.get<Promotion>(`/promotions/view/${id}`)).promo_active;
    expect([await isActive(1), await isActive(2)]).toEqual([true, false]);
    expect((await kim.request('GET', '/promotions/view/1')).status).toBe(400);
  });

  it.each([
    [1, ['beer', 'events']],
    [2, ['beer']],
    [3, ['events']],
    [4, []],
  ])('has the updates of a venue that alert type %i asks for', async (type, kinds) => {
    const kim = await signIn('newcomer');
    await kim.post('/venue/subscribe/304', `notification_type=${type}`);
    const { items } = await kim.get<Items<VenueUpdate>>('/notifications/subscriptions');
    // Sorted, so the order of the updates does not matter here. The empty result for type 4 also
    // shows that newcomer gets no updates from other venues.
    expect(items.map(update => update.objects.type).sort()).toEqual(kinds);
  });
});
