import type { Mention as CommentEntity, Id } from '../../core/records';

/** One mentioned user, and the position of the name in the text. */
export interface Mention {
  startIndex: number;
  value: string;
  userId: Id;
}

/** The users that a text mentions, with positions kept in step with the text. */
export class MentionSet {
  constructor(private mentions: Mention[] = []) {}

  static fromComment(text: string, entities: CommentEntity[]): MentionSet {
    return new MentionSet(
      entities.map(({ id, indices: [start, last] }) => ({ startIndex: start, value: text.slice(start, last + 1), userId: id })),
    );
  }

  copy(): MentionSet {
    return new MentionSet([...this.mentions]);
  }

  add(mention: Mention): void {
    this.remove(mention.startIndex);
    this.mentions.push(mention);
    this.mentions.sort((a, b) => a.startIndex - b.startIndex);
  }

  remove(startIndex: number): void {
    this.mentions = this.mentions.filter(mention => mention.startIndex !== startIndex);
  }

  clear(): void {
    this.mentions = [];
  }

  /** The mention that covers this position. The position right after a name is not part of it. */
  findAt(position: number): Mention | undefined {
    return this.mentions.find(mention => mention.startIndex <= position && position < endOf(mention));
  }

  /** The mentions in the request format, in text order. */
  toUserIdValues(): string[] {
    return this.mentions.map(mention => `${mention.userId}|${mention.startIndex},${endOf(mention) - 1}`);
  }

  /** A range was replaced by `length` characters: later mentions shift, and those that overlap it are dropped. */
  replaceRange(start: number, end: number, length: number): void {
    this.mentions = this.mentions
      .filter(mention => endOf(mention) <= start || end <= mention.startIndex)
      .map(mention => (mention.startIndex < end ? mention : { ...mention, startIndex: mention.startIndex + length - (end - start) }));
  }

  /** Drops mentions whose names are not at their position in the text. */
  dropMissingFrom(text: string): void {
    this.mentions = this.mentions.filter(({ startIndex, value }) => value && text.startsWith(value, startIndex));
  }

  /**
   * Applies a user's edit. Keyboards replace whole words and autocorrect earlier ones, so the change is found by comparing the texts. A
   * name that lost a character is removed completely. Returns the resulting text and cursor position.
   */
  edit(before: string, after: string, selectionStart: number, cursor: number): { text: string; cursor: number } {
    const start = Math.min(selectionStart, cursor, commonLength(before, after));
    const behind = commonLength(reversed(before.slice(start)), reversed(after.slice(start)));
    const end = before.length - behind;
    const length = after.length - behind - start;
    const broken = length === 0 && [...before.slice(start, end)].length === 1 && this.findAt(start);

    if (broken) {
      const { startIndex } = broken;
      this.replaceRange(startIndex, endOf(broken), 0);
      after = before.slice(0, startIndex) + before.slice(endOf(broken));
      cursor = startIndex;
    } else {
      this.replaceRange(start, end, length);
    }
    this.dropMissingFrom(after);
    return { text: after, cursor };
  }
}

function endOf(mention: Mention): number {
  return mention.startIndex + mention.value.length;
}

function commonLength(a: string, b: string): number {
  let length = 0;
  while (length < a.length && a[length] === b[length]) length++;
  return length;
}

function reversed(text: string): string {
  return text.split('').reverse().join('');
}
