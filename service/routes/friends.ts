/*
 * Moves friendships through asking, accepting, refusing and ending, and serves friend lists,
 * blocks and alerts. A pending request is the sender's uid in the receiver's `requests`; a refused
 * one moves to `declined`, where it still counts as asked. Each entry of the step table becomes a
 * route that finds the target, applies the step and answers with the target's record as it is
 * afterwards.
 */
import type { Relationship } from '../../src/core/records';
import { ApiError } from '../api-error';
import type { ApiRequest } from '../api-request';
import { dateText, items, matchesSearch } from '../format';
import type { Router } from '../router';
import { befriend, block, dropRequest, isBlocked, relationship, unfriend } from '../world/relationships';
import { hour } from '../world/time';
import type { Person } from '../world/types';

/** The steps of a friendship. Repeating one changes nothing, so a client may retry after a lost response. */
const steps: Record<string, (caller: Person, target: Person) => void> = {
  // Crossing requests make a friendship at once: if the target has already asked the caller, even
  // if the caller declined, no second request is stored. Otherwise the uid is added only where no
  // relationship exists yet.
  request(caller, target) {
    if (isBlocked(caller, target)) throw new ApiError('You cannot send a friend request to this user.');
    if (hasAsked(target, caller)) befriend(caller, target);
    else if (relationship(caller, target) === 'none') target.requests.add(caller.uid);
  },
  removerequest: dropRequest,
  accept(caller, target) {
    // Existing friends pass as well, so a repeated accept succeeds even when no request is left.
    if (!hasAsked(target, caller) && !caller.friends.has(target.uid)) throw new ApiError(noRequest);
    befriend(caller, target);
  },
  reject(caller, target) {
    if (!hasAsked(target, caller)) throw new ApiError(noRequest);
    // The uid leaves the pending list but is kept in `declined`, so the caller can still accept
    // later and a repeated reject finds it again.
    caller.requests.delete(target.uid);
    caller.declined.add(target.uid);
  },
  remove: unfriend,
};

const noRequest = 'There is no friend request from this user.';

/** By `notification_type`, from 1. */
const alertTypes = ['all', 'nearby', 'none'] as const;

/** Friends, friend requests, blocks, and alerts about friends' check-ins. */
export function friendRoutes({ world, get, post }: Router): void {
  const otherPerson = (request: ApiRequest, uid = request.param()): Person => {
    // The uid comes from the path unless the route passes another, as blocking does. Refusing the
    // caller's own account keeps people from befriending or blocking themselves.
    const person = request.find(world.people, 'There is no such user.', uid);
    if (person === request.caller) throw new ApiError('This is your own account.');
    return person;
  };

  get('/user/friends/:name?', request => {
    const { caller, records, namedPerson } = request;
    // The Set keeps the first mention of each friend, so the order follows the caller's check-ins
    // and someone tagged in several of them appears once.
    const taggedLately = () =>
      records.users(
        new Set(
          world
            .checkinsOf(caller)
            .flatMap(one => one.tagged)
            .filter(uid => caller.friends.has(uid)),
        ),
      );
    return {
      friends: items(isBlocked(caller, namedPerson) ? [] : records.users(namedPerson.friends)),
      ...(request.text('intent') === 'friendTagging' ? { intent: items(taggedLately().slice(0, 25)) } : {}),
    };
  });
  get('/user/pending', ({ caller, records }) => items(records.users(caller.requests).reverse()));
  get('/search/friends', request => {
    const found = request.records
      .users(request.caller.friends)
      .filter(({ user }) => matchesSearch(request.text('q'), user.first_name, user.last_name, user.user_name));
    return items(request.page(found, 25));
  });
  get('/user/nearby', request => {
    // Only check-ins of the last two hours with a venue pass, so the harbour in the next step is a
    // fallback that is not reached. The Set then leaves one entry per friend, however many
    // check-ins they made.
    const lately = world.checkins.filter(one => Date.now() - one.at < 2 * hour && one.venue && request.caller.friends.has(one.by.uid));
    const near = request.near(lately, one => one.venue?.at ?? world.harbour, request.number('radius') ?? 5);
    return items(request.records.users(new Set(near.map(({ item }) => item.by.uid))).slice(0, request.limit(10)));
  });

  // Unlike user records, this lookup names a declined request in both directions.
  get('/user/relationship/:name', ({ caller, namedPerson }): { relationship: Relationship } => {
    // If both have declined each other, the caller's own refusal decides the answer.
    if (caller.declined.has(namedPerson.uid)) return { relationship: 'ignored_you' };
    return { relationship: namedPerson.declined.has(caller.uid) ? 'ignored_them' : relationship(caller, namedPerson) };
  });
  for (const [name, step] of Object.entries(steps)) {
    get(`/friend/${name}/:id`, request => {
      // This search has to come before `otherPerson`, which looks among people and throws if it
      // finds nobody. Steps other than `request` and `remove` go on to that lookup even for a
      // brewery's uid.
      const brewery = [...world.breweries.values()].find(one => one.account?.uid === Number(request.param()));
      if (brewery?.account && (name === 'request' || name === 'remove')) {
        // A brewery's account accepts every request: its friends are those who like it.
        brewery.account.likes[name === 'request' ? 'add' : 'delete'](request.caller.uid);
        return { target_user: { uid: brewery.account.uid, account_type: 'brewery', brewery_details: { brewery_id: brewery.brewery_id } } };
      }
      const target = otherPerson(request);
      step(request.caller, target);
      return { target_user: request.records.user(target) };
    });
  }

  // A Map lists its entries in the order they were added, so reversing shows the latest block
  // first. Each uid is looked up on its own so that its record can carry the date of its block.
  get('/user/blockusers', ({ caller, records }) =>
    items([...caller.blocks].reverse().flatMap(([uid, at]) => records.users([uid]).map(entry => ({ ...entry, created_at: dateText(at) })))),
  );
  post('/account/block', request => {
    const target = otherPerson(request, request.text('target_id'));
    // The same call blocks and unblocks. `delete` returns true if a block was there, which lifts
    // it; only otherwise is a new one placed, so sending the call twice undoes it.
    if (!request.caller.blocks.delete(target.uid)) block(request.caller, target, world.now());
    return {};
  });

  get('/user/subscribes', request => {
    const { caller, records } = request;
    const friends = [...caller.friends].filter(uid => caller.friendAlerts.get(uid) === request.text('type'));
    return items(records.users(request.page(friends, 25)).map(({ user }) => ({ user, subscribe: records.friendAlerts(user.uid) })));
  });
  post('/user/subscribe/:id', request => {
    const { uid } = otherPerson(request);
    const { friends, friendAlerts } = request.caller;
    // The number counts from 1: 1 gives `all` and 3 gives `none`. A missing number leads to index
    // -1 and 4 to index 3; both are undefined and refused.
    const type = alertTypes[(request.number('notification_type') ?? 0) - 1];
    if (!type) throw new ApiError('Which alerts would you like?');
    if (!friends.has(uid)) throw new ApiError('You can only get alerts about your friends.');
    // `none` is not stored; having no entry stands for it.
    if (type === 'none') friendAlerts.delete(uid);
    else friendAlerts.set(uid, type);
    return { subscribe: request.records.friendAlerts(uid) };
  });
}

/**
 * `declined` counts too, which is what lets a refused request be accepted later or answered by a
 * request in return.
 */
const hasAsked = (sender: Person, receiver: Person) => receiver.requests.has(sender.uid) || receiver.declined.has(sender.uid);
