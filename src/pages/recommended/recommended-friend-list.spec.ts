/*
 * Checks the sentence for zero to three names, and that six, one above the limit, give an empty
 * string.
 */
import { sentenceFor } from './recommended-friend-list';

it.each([
  [[], ''],
  [['Ann Lee'], 'Your friend Ann Lee had this recently.'],
  [['Ann Lee', 'Bo Ek'], 'Your friends Ann Lee and Bo Ek had this recently.'],
  [['Ann Lee', 'Bo Ek', 'Cy Oz'], 'Your friends Ann Lee, Bo Ek, and Cy Oz recently had this.'],
  [['A', 'B', 'C', 'D', 'E', 'F'], ''],
])('names the friends %j', (names, sentence) => {
  expect(sentenceFor(names)).toBe(sentence);
});
