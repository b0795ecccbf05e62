import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { User } from '../core/records';
import { MentionSet } from './mention-set';

/** The growing field for notes and comments, in which "@" and a name mention friends. */
@Component({ selector: 'comment-input', template: '' })
export class CommentInput {
  @Input() placeholder = '';
  @Input() comment = '';
  @Input() mentions = new MentionSet();
  @Input() maxCommentLength = 140;
  @Output() readonly commentChange = new EventEmitter<string>();
  @Output() readonly mentionChange = new EventEmitter<MentionSet>();
  @Output() readonly focus = new EventEmitter<void>();
  @Output() readonly blur = new EventEmitter<FocusEvent>();

  /** Puts the cursor at a place in the text, or at its end. */
  setFocus(_position?: number): void {}

  clear(): void {}

  /** Puts a user's short name into the text. */
  addMention(_position: number, _user: User): void {}
}
