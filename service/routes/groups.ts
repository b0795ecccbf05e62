/*
 * Keeps the caller's groups and serves their members and check-ins. The groups live in an array on
 * the caller, each with a Set of user ids, and `ownGroup` searches only that array, so someone
 * else's group gives the same error as one that does not exist. Each change finds the group,
 * applies one action and answers with its summary.
 */
import type { Group as GroupRecord, Id } from '../../src/core/records';
import { ApiError } from '../api-error';
import type { ApiRequest } from '../api-request';
import { checkinPage, firstCheckins } from '../checkin-pages';
import { items } from '../format';
import type { Router } from '../router';
import type { Checkin, Group } from '../world/types';

/** The caller's groups of friends, and their feeds. */
export function groupRoutes({ world, get, post }: Router): void {
  // `is_in_list` appears only when the request names a `target_id`, so a client can mark which
  // groups hold that person.
  get('/activitylist', request => ({
    lists: items(
      request.caller.groups.map(group => ({
        ...summary(group),
        members: { users: items(request.records.users(group.members)) },
        ...(request.has('target_id') ? { is_in_list: group.members.has(request.number('target_id') ?? 0) } : {}),
      })),
    ),
  }));

  get('/activitylist/view/:id', request => {
    const group = ownGroup(request);
    // The first check-ins come with the path of the route below, which uses the same member test,
    // so further pages continue the same feed.
    return { list: summary(group), checkins: firstCheckins(request, world, byMembers(group), `/activitylist/checkins/${group.list_id}`) };
  });
  get('/activitylist/checkins/:id', request => checkinPage(request, world, byMembers(ownGroup(request))));
  get('/activitylist/members/:id', request => ({ users: items(request.records.users(request.page([...ownGroup(request).members], 25))) }));

  post('/activitylist/create', request => {
    // The name and the friends are checked before an id is taken and the group is stored, so a
    // refused request leaves nothing behind. A uid sent twice counts once in the Set.
    const group = { name: sentName(request), members: new Set(sentFriends(request)), list_id: world.nextId() };
    request.caller.groups.push(group);
    return { list: summary(group) };
  });

  // What `apply` returns is ignored. The summary is made afterwards from the group in hand, so it
  // shows the new state and still works after `delete` has taken the group off the caller.
  const change = (action: string, apply: (group: Group, request: ApiRequest) => unknown) =>
    post(`/activitylist/${action}/:id`, request => {
      const group = ownGroup(request);
      apply(group, request);
      return { list: summary(group) };
    });
  change('editlist', (group, request) => (group.name = sentName(request)));
  change('delete', (group, { caller }) => (caller.groups = caller.groups.filter(other => other !== group)));
  change('addfriend', (group, request) => sentFriends(request).forEach(uid => group.members.add(uid)));
  // These ids are not checked against the caller's friends, so a member who is no longer a friend
  // can still be removed.
  change('removefriend', (group, request) => request.ids('users_id').forEach(uid => group.members.delete(uid)));
}

const summary = ({ list_id, name, members }: Group): GroupRecord => ({ list_id, list_name: name, member_count: members.size });

const byMembers = (group: Group) => (checkin: Checkin) => group.members.has(checkin.by.uid);

function ownGroup(request: ApiRequest): Group {
  // A param that is not a number becomes NaN, which equals no id and so ends in the error below.
  const group = request.caller.groups.find(({ list_id }) => list_id === Number(request.param()));
  if (!group) throw new ApiError('This group is no longer here.');
  return group;
}

function sentName(request: ApiRequest): string {
  const name = request.text('list_name');
  if (!name) throw new ApiError('Please give the group a name.');
  return name;
}

function sentFriends(request: ApiRequest): Id[] {
  const uids = request.ids('users_id');
  // One uid that is not a friend refuses the whole list, so no part of it is applied. `every` is
  // true for an empty list, so a group may start without members.
  if (!uids.every(uid => request.caller.friends.has(uid))) throw new ApiError('Only your friends can be in a group.');
  return uids;
}
