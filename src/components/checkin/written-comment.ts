import { Component, ElementRef, Injector, Input, OnChanges, afterNextRender, inject, viewChild } from '@angular/core';
import { LinkInterceptorService } from '../../core/links/link-interceptor-service';
import type { Comment } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { Avatar } from '../people/avatar';
import { openAccount } from '../people/open-account';
import { RelativeTimePipe } from '../text/date-pipes';
import { MentionHighlightPipe } from '../writing/mention-highlight-pipe';

/** What somebody wrote about a check-in, and when. Content stands below the text. */
@Component({
  selector: 'written-comment',
  imports: [Avatar, MentionHighlightPipe, RelativeTimePipe],
  host: { class: 'cm' },
  template: `
    <qv-avatar [user]="comment.user" role="presentation" (click)="viewProfile($event)" />
    <div class="t">
      <div class="top">
        <button type="button" class="name" (click)="viewProfile($event)">{{ comment.user.first_name }} {{ comment.user.last_name }}</button>
        <span class="s3">{{ comment.created_at | relativeTime: 'comment' }}</span>
      </div>
      <p #text class="said" [innerHTML]="comment | mentionHighlight: true"></p>
      <ng-content />
    </div>
  `,
})
export class WrittenComment implements OnChanges {
  private readonly linkInterceptorSvc = inject(LinkInterceptorService);
  private readonly stack = inject(PageStack);
  private readonly injector = inject(Injector);

  @Input({ required: true }) comment!: Comment;

  private readonly text = viewChild.required<ElementRef<HTMLElement>>('text');

  ngOnChanges(): void {
    this.linkMentions();
  }

  /** Makes the names lead to their people, once the text is on the page. */
  linkMentions(): void {
    afterNextRender(() => this.linkInterceptorSvc.interceptUser(this.text().nativeElement), { injector: this.injector });
  }

  protected viewProfile(event: Event): void {
    event.stopPropagation();
    openAccount(this.stack, this.comment.user);
  }
}
