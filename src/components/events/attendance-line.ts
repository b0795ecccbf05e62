import pluralize from 'pluralize';
import type { Event, User } from '../../core/records';
import type { IconName } from '../../theme/icon';

/** Who goes to an event, in a few words, with an icon or somebody's picture. */
export interface AttendanceLine {
  text: string;
  icon?: IconName;
  picture?: string;
}

const people = (total: number) => pluralize('person', total, true);
const totalOf = ({ total_attending }: Event) => total_attending?.total ?? 0;

/** The user's own plans, else the friends', else how many people there are. */
export function ownAttendance(event: Event): AttendanceLine | undefined {
  const total = totalOf(event);
  if (event.attendee_status === 1) return { icon: 'going-on', text: total > 1 ? `Going • ${people(total)}` : 'Going' };
  if (!total || !event.friends_attending) return undefined;
  const [first, ...others] = event.friends_attending.items;
  if (!first) return { text: people(total) };
  const { first_name, user_avatar } = first.user;
  return { picture: user_avatar, text: others.length ? `${first_name} and ${pluralize('friend', others.length, true)}` : first_name };
}

/** The plans of the person in whose list the event stands, and whether the user shares them. */
export function listedAttendance(event: Event, person: Pick<User, 'first_name' | 'user_avatar'>): AttendanceLine | undefined {
  const { listed_status: theirs, attendee_status: own } = event;
  if (theirs === 3) return undefined;
  const plan = theirs === 1 ? 'going' : 'interested';
  const isShared = theirs === own;
  const total = totalOf(event);
  const others = total > (isShared ? 2 : 1) ? ` • ${people(total)}` : '';
  return isShared
    ? { icon: `${plan}-on`, text: `You and ${person.first_name} are ${plan}${others}` }
    : { picture: person.user_avatar, text: `${person.first_name} is ${plan}${others}` };
}
