import { Component, Input, inject } from '@angular/core';
import type { Comment } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { Avatar } from '../people/avatar';
import { openAccount } from '../people/open-account';
import { RelativeTimePipe } from '../text/date-pipes';
import { ServerText } from '../text/server-text';
import { MentionHighlightPipe } from '../writing/mention-highlight-pipe';

/** A comment with its author and time. Projected content goes below the text. */
@Component({
  selector: 'written-comment',
  imports: [Avatar, MentionHighlightPipe, RelativeTimePipe, ServerText],
  host: { class: 'cm' },
  template: `
    <qv-avatar [user]="comment.user" role="presentation" (click)="viewProfile($event)" />
    <div class="t">
      <div class="top">
        <button type="button" class="name" (click)="viewProfile($event)">{{ comment.user.first_name }} {{ comment.user.last_name }}</button>
        <span class="s3">{{ comment.created_at | relativeTime: 'comment' }}</span>
      </div>
      <p class="said" [serverText]="comment | mentionHighlight: true"></p>
      <ng-content />
    </div>
  `,
})
export class WrittenComment {
  private readonly stack = inject(PageStack);

  @Input({ required: true }) comment!: Comment;

  protected viewProfile(event: Event): void {
    event.stopPropagation();
    openAccount(this.stack, this.comment.user);
  }
}
