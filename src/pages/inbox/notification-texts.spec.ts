import type { Notification, UserEntry } from '../../core/records';
import { actionText, joinNames, removeLinks } from './notification-texts';

const person = (first_name: string, last_name = '') => ({ user: { first_name, last_name } }) as UserEntry;

describe('the names of those who acted', () => {
  it.each([
    ['', 0, ''],
    ['A', 1, 'A'],
    ['AB', 2, 'A and B'],
    ['ABC', 3, 'A, B, and C'],
    ['ABCD', 4, 'A, B, C, and D'],
    ['ABCDE', 5, 'A, B, C, D, E'],
    ['ABCDE', 9, 'A, B, C, D, E and 4 others'],
    ['ABCDEFG', 7, 'A, B, C, D, G and 2 others'],
  ])('%s of %i people', (letters, count, text) => {
    expect(
      joinNames(
        [...letters].map(letter => person(letter)),
        count,
      ),
    ).toBe(text);
  });

  it('leaves no gap for a missing last name', () => {
    expect(joinNames([person('Ann', 'Lee'), person('Bo'), person('Cy')], 3)).toBe('Ann Lee, Bo, and Cy');
  });
});

it.each([
  ['toast', false, 'toasted your check-in of'],
  ['comment', true, 'commented on your check-in of'],
  ['comment', false, 'commented on their check-in of'],
  ['checkinFriendTag', true, 'tagged you in their check-in of'],
  ['somethingNew', true, undefined],
])('says whose check-in a %s is about (own: %s)', (notification_type, checkin_owner, text) => {
  expect(actionText({ notification_type, checkin_owner } as Notification)).toBe(text);
});

it('takes tags out of a description, also those that span lines', () => {
  expect(removeLinks('<p>One <a\nhref="x">pretzel</a> <> each</p>')).toBe('One pretzel <> each');
  expect(removeLinks(undefined)).toBe('');
});
