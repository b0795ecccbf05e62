import type { Attendance, Event } from '../../core/records';
import { ownAttendance, listedAttendance } from './attendance-line';

const event = (own: Attendance, total?: number, friends: string[] = [], listed = own) =>
  ({
    attendee_status: own,
    listed_status: listed,
    total_attending: total === undefined ? undefined : { total },
    friends_attending: { items: friends.map(first_name => ({ user: { first_name, user_avatar: `${first_name}.jpg` } })) },
  }) as Event;

it.each<[Attendance, number | undefined, string[], string | undefined, string?]>([
  [1, 1, [], 'Going'],
  [1, 38, ['Joe'], 'Going • 38 people'],
  [2, 5, ['Joe'], 'Joe', 'Joe.jpg'],
  [3, 5, ['Joe', 'Ines'], 'Joe and 1 friend', 'Joe.jpg'],
  [3, 5, ['Joe', 'Ines', 'Mei'], 'Joe and 2 friends', 'Joe.jpg'],
  [2, 1, [], '1 person'],
  [3, 0, [], undefined],
  [3, undefined, ['Joe'], undefined],
])('with status %i, %s people and the friends %j the line is "%s"', (status, total, friends, text, picture) => {
  const line = ownAttendance(event(status, total, friends));
  expect([line?.text, line?.picture]).toEqual([text, picture]);
});

it.each<[Attendance, Attendance, number, string | undefined]>([
  [1, 1, 2, 'You and Ines are going'],
  [1, 1, 3, 'You and Ines are going • 3 people'],
  [1, 3, 1, 'Ines is going'],
  [1, 2, 2, 'Ines is going • 2 people'],
  [2, 2, 3, 'You and Ines are interested • 3 people'],
  [2, 1, 1, 'Ines is interested'],
  [3, 1, 9, undefined],
])('in Ines\'s list, with her status %i, the user\'s %i and %i people, the line is "%s"', (theirs, own, total, text) => {
  expect(listedAttendance(event(own, total, [], theirs), { first_name: 'Ines', user_avatar: '' })?.text).toBe(text);
});
