import type { Id, Mention as CommentEntity } from '../../core/records';

/** One mentioned user, and where the name stands in the text. */
export interface Mention {
  startIndex: number;
  value: string;
  userId: Id;
}

/** The users that a text mentions. Each name stands in the text where its mention says. */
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

  /** The mention whose name covers this place. The place behind a name is free. */
  findAt(position: number): Mention | undefined {
    return this.mentions.find(mention => mention.startIndex <= position && position < endOf(mention));
  }

  /** As the requests send them, in the order of the text. */
  toUserIdValues(): string[] {
    return this.mentions.map(mention => `${mention.userId}|${mention.startIndex},${endOf(mention) - 1}`);
  }

  /** Some units of the text have been replaced by others: what stands behind them moves, what they touched is mentioned no more. */
  replaceRange(start: number, end: number, length: number): void {
    this.mentions = this.mentions
      .filter(mention => endOf(mention) <= start || end <= mention.startIndex)
      .map(mention => (mention.startIndex < end ? mention : { ...mention, startIndex: mention.startIndex + length - (end - start) }));
  }

  /** Forgets mentions whose names do not stand in the text. */
  keepThoseIn(text: string): void {
    this.mentions = this.mentions.filter(({ startIndex, value }) => value && text.startsWith(value, startIndex));
  }

  /**
   * Follows what the user did to the text. Keyboards replace whole words and correct earlier ones, so what changed is found by looking.
   * A name that lost a character goes as a whole: the answer is the text and the cursor that then remain.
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
    this.keepThoseIn(after);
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
