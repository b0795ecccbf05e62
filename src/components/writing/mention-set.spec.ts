/*
 * Tests how mentions keep their place while a text is edited. A case writes a text, its mentions
 * and the cursor as one marked string. `read` takes such a string apart, `edit` changes the set in
 * place and returns the new text and cursor, and `write` puts them together again, so that one
 * string comparison covers all three.
 */
import { MentionSet } from './mention-set';

/** "Hi [Joe S.]|" is a text that mentions Joe S., with the cursor behind the name. "{" begins a selection. */
function read(marked: string) {
  const mentions = new MentionSet();
  let text = '';
  let cursor = 0;
  let selectionStart: number | undefined;
  let nameStart = 0;
  for (const unit of marked.split('')) {
    // The end of the name doubles as the user id, which keeps the ids of names in one text apart:
    // "[Joe S.]" at the start gets 6.
    if (unit === '[') nameStart = text.length;
    else if (unit === ']') mentions.add({ startIndex: nameStart, value: text.slice(nameStart), userId: text.length });
    else if (unit === '|') cursor = text.length;
    else if (unit === '{') selectionStart = text.length;
    else text += unit;
  }
  // Without "{" the selection is empty and begins at the cursor. `??` keeps a selection that
  // begins at 0.
  return { text, mentions, cursor, selectionStart: selectionStart ?? cursor };
}

function write(text: string, mentions: MentionSet, cursor: number): string {
  const marks = mentions.toUserIdValues().flatMap(value => {
    const [start, last] = value.split('|')[1].split(',').map(Number);
    return [{ at: start, mark: '[' }, { at: last + 1, mark: ']' }]; // prettier-ignore
  });
  // Marks go in from the back, so that the positions still to come stay valid. Of marks at one
  // position, the one inserted last stands first, which gives "]|[": a cursor at the edge of a
  // name is written outside it.
  return [...marks, { at: cursor, mark: '|' }]
    .sort((a, b) => b.at - a.at || '[|]'.indexOf(a.mark) - '[|]'.indexOf(b.mark))
    .reduce((marked, { at, mark }) => marked.slice(0, at) + mark + marked.slice(at), text);
}

describe('MentionSet', () => {
  // In "the same letter typed before the name", "JJoe S." becomes "JJJoe S." and the texts agree
  // for 2 characters. Only the old cursor at 1 keeps the edit from seeming to begin inside the
  // name, which would drop it.
  it.each([
    // name, text before, text after the keyboard's edit, expected result
    ['typing in front moves a name', '|[Joe S.] hi', 'J|Joe S. hi', 'J|[Joe S.] hi'],
    ['typing behind a name leaves it', '[Joe S.]|', 'Joe S.!|', '[Joe S.]!|'],
    ['backspace at its end takes the name', '[Joe S.]| [Ann B.] ', 'Joe S| Ann B. ', '| [Ann B.] '],
    ['delete at its start takes the name', '|[Joe S.] [Ann B.]', '|oe S. Ann B.', '| [Ann B.]'],
    ['backspace in a name of equal letters', 'a [Aaaa|a S.] b', 'a Aaa|a S. b', 'a | b'],
    ['typing inside a name keeps its text only', 'Hi [Jo|e S.] and [Ann B.]', 'Hi Jox|e S. and Ann B.', 'Hi Jox|e S. and [Ann B.]'],
    ['a selection across a name', '{Hi [Joe| S.] [Ann B.]', 'x| S. Ann B.', 'x| S. [Ann B.]'],
    ['a keyboard that replaces the last word', '[Joe S.] ist| [Ann B.]', 'Joe S. is | Ann B.', '[Joe S.] is | [Ann B.]'],
    ['a keyboard that corrects an earlier word', 'teh [Joe S.] x|', 'the Joe S. x |', 'the Joe S. x |'],
    ['the same letter typed before the name', 'J|[Joe S.]', 'JJ|Joe S.', 'JJ|[Joe S.]'],
    ['a name whose emoji is deleted', 'Hi [Bo 🍺|]!', 'Hi Bo |!', 'Hi |!'],
    ['all text replaced', '{[Joe S.] and [Ann B.]|', 'n|', 'n|'],
  ])('%s', (_case, was, typed, remains) => {
    const { text, mentions, selectionStart } = read(was);
    const after = read(typed);
    const result = mentions.edit(text, after.text, selectionStart, after.cursor);
    expect(write(result.text, mentions, result.cursor)).toBe(remains);
  });

  it('speaks as the server does: both ends inclusive', () => {
    const mentions = MentionSet.fromComment('hi Joe S.', [{ id: 42, username: 'joe', indices: [3, 8] }]);
    expect(mentions.toUserIdValues()).toEqual(['42|3,8']);
    expect(mentions.findAt(8)?.value).toBe('Joe S.');
    expect(mentions.findAt(9)).toBeUndefined();
  });

  it('forgets names that a cut has shortened', () => {
    const { text, mentions } = read('[Joe S.] and [Ann B.]');
    // The cut takes the last "." of "Ann B.", so only Joe S. is still found at his position.
    mentions.dropMissingFrom(text.slice(0, -1));
    expect(mentions.toUserIdValues()).toEqual(['6|0,5']);
  });
});
