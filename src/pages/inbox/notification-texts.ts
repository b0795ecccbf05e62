import type { Notification, UserEntry } from '../../core/records';

const MAX_NAMES = 5;

/** "A and B", "A, B, and C"; from five people on the first four and the last, then how many of `count` are not named. */
export function joinNames(friends: UserEntry[], count: number): string {
  const names = friends.map(({ user }) => [user.first_name, user.last_name].filter(Boolean).join(' '));
  if (names.length <= 2) return names.join(' and ');
  const last = names.pop();
  if (friends.length < MAX_NAMES) return `${names.join(', ')}, and ${last}`;
  const shown = [...names.slice(0, MAX_NAMES - 1), last].join(', ');
  return count > MAX_NAMES ? `${shown} and ${count - MAX_NAMES} others` : shown;
}

/** The words between who acted and the beer. Undefined for a promotion and for kinds that this version does not know. */
export function actionText({ notification_type, checkin_owner }: Notification): string | undefined {
  const whose = checkin_owner ? 'your' : 'their';
  switch (notification_type) {
    case 'toast':
      return 'toasted your check-in of';
    case 'comment':
      return `commented on ${whose} check-in of`;
    case 'checkinTag':
      return `mentioned you on ${whose} check-in of`;
    case 'commentTag':
      return `mentioned you in the comment of ${whose} check-in of`;
    case 'checkinFriendTag':
      return 'tagged you in their check-in of';
    default:
      return undefined;
  }
}

/** Takes the tags out of markup. This does not sanitise: show the result only as text. */
export function removeLinks(markup: string | undefined): string {
  return markup?.replace(/<[^>]+>/g, '') ?? '';
}
