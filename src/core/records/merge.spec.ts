/*
 * Runs `merged` on pairs of records and checks both the result and that neither input changed.
 */
import { merged } from './merge';

describe('merged', () => {
  it.each([
    ['keeps what the newer record lacks', { a: 1, in: { b: 2, c: 3 } }, { a: undefined, in: { c: 4 } }, { a: 1, in: { b: 2, c: 4 } }],
    [
      'takes a shorter array whole',
      { in: { items: [{ id: 1, x: 1 }, { id: 2 }] } },
      { in: { items: [{ id: 2 }] } },
      { in: { items: [{ id: 2 }] } },
    ],
    [
      'lets a field be emptied',
      { venue: { id: 1 }, bio: 'Hi', photo: { id: 1 } },
      { venue: [], bio: '', photo: null },
      { venue: [], bio: '', photo: null },
    ],
    ['fills a field that was empty', { venue: [] }, { venue: { id: 1 } }, { venue: { id: 1 } }],
  ])('%s', (_, older, newer, expected) => {
    // A deep copy is needed: a shallow one would share the nested records, so a write into `in`
    // would alter both sides and go unnoticed.
    const before = structuredClone([older, newer]);
    expect(merged(older, newer)).toEqual(expected);
    expect([older, newer]).toEqual(before);
  });
});
