/*
 * Checks the steps that `levels` picks: a highest count of 21 needs steps of 10, since 21 / 4 is
 * 5.25.
 */
import { levels } from './line-chart';

describe('the level lines of a chart', () => {
  it.each([
    [0, [0, 1]],
    [4, [0, 1, 2, 3, 4]],
    [5, [0, 2, 4, 6]],
    [21, [0, 10, 20, 30]],
    [180, [0, 50, 100, 150, 200]],
  ])('are whole and reach a highest count of %i', (highest, expected) => {
    expect(levels(highest)).toEqual(expected);
  });
});
