/*
 * Puts the actions on a comment around the element that displays it. The toggle button moves state
 * between default and active, and active projects the permitted buttons into written-comment.
 * Reply is emitted to the parent, edit waits for a modal and copies its result into the records,
 * and delete, once confirmed, hides the element first and asks the server afterwards. A successful
 * delete is announced on the event bus; a failed one brings the comment back.
 */
import { Component, EventEmitter, Input, Output, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { CheckinService } from '../../core/data/checkin-service';
import { updateCopies } from '../../core/lists/copies';
import type { Comment, Id } from '../../core/records';
import { EventBus } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';
import { Icon } from '../../theme/icon';
import { MoreArrow } from '../rows/more-arrow';
import { WrittenComment } from './written-comment';

/** One comment of a check-in. A tap offers to reply to it, edit it or delete it. */
@Component({
  selector: 'checkin-comment',
  imports: [Icon, MoreArrow, WrittenComment],
  host: { '[hidden]': "state === 'removed'" },
  template: `
    <written-comment [comment]="comment">
      @if (state === 'active') {
        <div class="acts">
          @if (canReply) {
            <button type="button" class="ib" aria-label="reply to comment" (click)="onReplyClick()">
              <qv-icon name="reply" />
            </button>
          }
          @if (comment.comment_editor) {
            <button type="button" class="ib" aria-label="edit comment" (click)="onEditClick()">
              <qv-icon name="edit" />
            </button>
          }
          @if (comment.comment_owner) {
            <button type="button" class="ib bad" aria-label="delete comment" (click)="remove()">
              <qv-icon name="trash" />
            </button>
          }
        </div>
      }
    </written-comment>
    @if (canReply || comment.comment_editor || comment.comment_owner) {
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
export class CheckinComment {
  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly events = inject(EventBus);
  private readonly overlays = inject(Overlays);

  @Input({ required: true }) comment!: Comment;
  @Input({ required: true }) checkinId!: Id;
  @Input() disableReply = false;
  @Output() readonly reply = new EventEmitter<Comment>();

  protected state: 'default' | 'active' | 'removed' = 'default';

  /**
   * Used both for the reply button and for deciding whether the toggle appears. On the user's own
   * comment with neither the editor nor the owner flag set, there is nothing to offer, so no
   * toggle is rendered.
   */
  protected get canReply(): boolean {
    return !this.disableReply && this.comment.user.relationship !== 'self';
  }

  protected toggleActive(): void {
    this.state = this.state === 'default' ? 'active' : 'default';
  }

  protected onReplyClick(): void {
    this.state = 'default';
    this.reply.emit(this.comment);
  }

  protected async onEditClick(): Promise<void> {
    this.state = 'default';
    const updated = await this.overlays.modal('CommentEditModalPage', { comment: this.comment }, { cssClass: 'dialog' });
    if (!updated) return;
    Object.assign(this.comment, updated);
    // The assignment above reaches only holders of this very object. Other objects with the same
    // comment_id are addressed by that id.
    updateCopies('comment_id', this.comment.comment_id, updated);
  }

  protected async remove(): Promise<void> {
    const { comment } = this;
    if (!(await this.qv.confirm('Remove Comment?', 'Are you sure you want to remove this comment?', 'Remove'))) return;
    this.state = 'removed';
    try {
      await this.checkinSvc.removeComment(comment.comment_id, this.checkinId);
      // Published only once the request has succeeded, so that listeners do not drop a comment
      // whose removal was refused.
      this.events.publish('checkin:commentdelete', { comment });
    } catch (error) {
      this.qv.handleError(error, 'Could not remove comment');
      this.state = 'active';
    }
  }
}
