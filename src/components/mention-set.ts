import type { Mention as CommentEntity } from '../core/records';

/** One mentioned user, and where the name stands in the text. */
export interface Mention {
  startIndex: number;
  value: string;
  userId: number;
}

/** The users that a text mentions. */
export class MentionSet {
  static fromComment(_text: string, _entities: CommentEntity[]): MentionSet {
    return new MentionSet();
  }

  /** As the requests send them, in the order of the text. */
  toUserIdValues(): string[] {
    return [];
  }
}
