/*
 * Shows two comment inputs, one empty and one filled with a comment and two mentions, which share
 * the one mention list below them. Typing in the second updates `comment`, and with it the count
 * of characters left.
 */
import { Component } from '@angular/core';
import { CommentInput } from '../../src/components/writing/comment-input';
import { MentionList } from '../../src/components/writing/mention-list';
import { MentionSet } from '../../src/components/writing/mention-set';
import { QvCard } from '../../src/components/controls/qv-card';

@Component({
  selector: 'show-writing',
  imports: [CommentInput, MentionList, QvCard],
  template: `
    <h3 class="lab">Comments with mentions</h3>
    <qv-card class="pad">
      <comment-input class="field" [suggestions]="friends" />
      <comment-input class="field" [(comment)]="comment" [mentions]="mentions" [suggestions]="friends" />
      <p class="s3">{{ 140 - comment.length }} left, mentions {{ mentions.toUserIdValues().join(' and ') || 'nobody' }}</p>
      <mention-list #friends />
    </qv-card>
  `,
})
export class Writing {
  protected comment = 'Tomas W. finally agrees. And so does Joe L.';
  /**
   * The indices are positions in the text above, 0 for the T of Tomas and 37 for the J of Joe, so
   * they must move with it.
   */
  protected readonly mentions = MentionSet.fromComment(this.comment, [
    { id: 1, username: 'tomas', indices: [0, 7] },
    { id: 2, username: 'joe', indices: [37, 42] },
  ]);
}
