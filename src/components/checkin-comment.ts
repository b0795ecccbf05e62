/*
 * Renders one comment and carries out the reply, edit and delete actions on it. The state field
 * drives the view: default shows the text alone, active adds the action buttons, and removed hides
 * the whole element through the host binding. Replying only emits the comment to the parent, while
 * editing goes through a modal and deleting through the check-in service. After a new input or an
 * edit, linkMentions hands the rendered paragraph to the link interceptor.
 */
import { AsyncPipe } from '@angular/common';
import { Component, ElementRef, EventEmitter, Injector, Input, OnChanges, Output, afterNextRender, inject, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ApiService } from '../core/api-service';
import { CheckinService } from '../core/checkin-service';
import { LinkInterceptorService } from '../core/link-interceptor-service';
import type { Comment } from '../core/records';
import { EventBus } from '../navigation/events';
import { Overlays } from '../navigation/overlays';
import { PageStack } from '../navigation/page-stack';
import { Avatar } from './avatar';
import { RelativeTimePipe } from './date-pipes';
import { MentionHighlightPipe } from './mention-highlight-pipe';
import { MoreArrow } from './more-arrow';
import { openAccount } from './open-account';

/** One comment of a check-in. Where it may be opened, it offers to reply, edit and delete. */
@Component({
  selector: 'checkin-comment',
  imports: [AsyncPipe, Avatar, IonIcon, MentionHighlightPipe, MoreArrow, RelativeTimePipe],
  host: { class: 'cm', '[hidden]': "state === 'removed'" },
  template: `
    <qv-avatar [user]="comment.user" role="presentation" (click)="viewProfile($event)" />
    <div class="t">
      <div class="top">
        <button type="button" class="name" (click)="viewProfile($event)">{{ comment.user.first_name }} {{ comment.user.last_name }}</button>
        <span class="s3">{{ comment.created_at | relativeTime: 'comment' | async }}</span>
      </div>
      <p #text class="said" [innerHTML]="comment | mentionHighlight: true"></p>
      @if (state === 'active') {
        <div class="acts">
          @if (!disableReply && comment.user.relationship !== 'self') {
            <button type="button" class="ib" aria-label="reply to comment" (click)="onReplyClick($event)">
              <ion-icon src="assets/icons/reply.svg" aria-hidden="true" />
            </button>
          }
          @if (comment.comment_editor) {
            <button type="button" class="ib" aria-label="edit comment" (click)="onEditClick($event)">
              <ion-icon src="assets/icons/edit.svg" aria-hidden="true" />
            </button>
          }
          @if (comment.comment_owner) {
            <button type="button" class="ib bad" aria-label="delete comment" (click)="remove()">
              <ion-icon src="assets/icons/trash.svg" aria-hidden="true" />
            </button>
          }
        </div>
      }
    </div>
    @if (activatable) {
      <button
        type="button"
        class="ib toggle"
        aria-label="comment actions"
        [attr.aria-pressed]="state === 'active'"
        (click)="toggleActive()"
      >
        <more-arrow />
      </button>
    }
  `,
})
export class CheckinComment implements OnChanges {
  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly linkInterceptorSvc = inject(LinkInterceptorService);
  private readonly events = inject(EventBus);
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);
  private readonly injector = inject(Injector);

  @Input({ required: true }) comment!: Comment;
  @Input() activatable = true;
  @Input() disableReply = false;
  @Output() readonly reply = new EventEmitter<Comment>();

  /**
   * Removed is set before the server has answered, so it is not final: a failed request turns it
   * back into active.
   */
  protected state: 'default' | 'active' | 'removed' = 'default';
  private readonly text = viewChild.required<ElementRef<HTMLElement>>('text');

  ngOnChanges(): void {
    // Angular calls this only when an input gets a new value, before the view is updated with it.
    // A change inside the same comment object goes unnoticed here, which is why onEditClick calls
    // linkMentions itself.
    this.linkMentions();
  }

  protected viewProfile(event: Event): void {
    event.stopPropagation();
    openAccount(this.stack, this.comment.user);
  }

  protected toggleActive(): void {
    this.state = this.state === 'default' ? 'active' : 'default';
  }

  protected onReplyClick(event: Event): void {
    event.stopPropagation();
    this.state = 'default';
    this.reply.emit(this.comment);
  }

  protected async onEditClick(event: Event): Promise<void> {
    event.stopPropagation();
    this.state = 'default';
    const updated = await this.overlays.modal('CommentEditModalPage', { comment: this.comment }, { cssClass: 'dialog' });
    if (!updated) return;
    // Writes the new fields into the existing object, so whoever holds the same comment sees them
    // too.
    Object.assign(this.comment, updated);
    this.linkMentions();
  }

  protected async remove(): Promise<void> {
    // Taken before the first await: if the input is given another comment while the dialog or the
    // request is open, the request and the event still name the one that was tapped.
    const { comment } = this;
    if (!(await this.qv.confirm('Remove Comment?', 'Are you sure you want to remove this comment?', 'Remove'))) return;
    this.state = 'removed';
    try {
      await this.checkinSvc.removeComment(comment.comment_id);
      this.events.publish('checkin:commentdelete', { comment });
    } catch (error) {
      this.qv.handleError(error, 'Could not remove comment');
      // Shows the comment again with its buttons open, as they were when delete was tapped.
      this.state = 'active';
    }
  }

  /** Once the text is on the page. */
  private linkMentions(): void {
    // The paragraph can be read only after the first render, as a required view child throws
    // before it. The injector is passed because neither caller runs in an injection context, which
    // afterNextRender would otherwise need.
    afterNextRender(() => this.linkInterceptorSvc.interceptUser(this.text().nativeElement), { injector: this.injector });
  }
}
