import type { Relationship } from '../../src/core/records';
import type { Person } from './types';

const bothWays = (a: Person, b: Person) => [
  [a, b],
  [b, a],
];

/** The relationship as user records show it. The sender of a declined request is not told, and still sees it as pending. */
export function relationship(viewer: Person, person: Person): Relationship {
  if (person === viewer) return 'self';
  if (viewer.friends.has(person.uid)) return 'friends';
  if (viewer.requests.has(person.uid)) return 'pending_you';
  if (viewer.declined.has(person.uid)) return 'ignored';
  return person.requests.has(viewer.uid) || person.declined.has(viewer.uid) ? 'pending_them' : 'none';
}

/** Whether either of the two blocks the other. */
export const isBlocked = (a: Person, b: Person): boolean => a.blocks.has(b.uid) || b.blocks.has(a.uid);

/** A private account shows its activity to friends only, and a block hides it in both directions. */
export function seesActivity(viewer: Person, person: Person): boolean {
  if (person === viewer || viewer.friends.has(person.uid)) return true;
  return !person.settings.is_private && !isBlocked(viewer, person);
}

export function befriend(a: Person, b: Person): void {
  for (const [one, other] of bothWays(a, b)) {
    one.friends.add(other.uid);
    dropRequest(one, other);
  }
}

/** Forgets a friend request, whether it is open or was declined. */
export function dropRequest(sender: Person, receiver: Person): void {
  receiver.requests.delete(sender.uid);
  receiver.declined.delete(sender.uid);
}

/** Alerts and groups are for friends only, so they end with the friendship. */
export function unfriend(a: Person, b: Person): void {
  for (const [one, other] of bothWays(a, b)) {
    one.friends.delete(other.uid);
    one.friendAlerts.delete(other.uid);
    for (const group of one.groups) group.members.delete(other.uid);
  }
}

/** Ends the friendship and all requests between the two. Lifting the block does not restore them. */
export function block(blocker: Person, person: Person, at: number): void {
  unfriend(blocker, person);
  dropRequest(blocker, person);
  dropRequest(person, blocker);
  blocker.blocks.set(person.uid, at);
}
