/*
 * Puts a posted comment and its mentions into an input, sends the edited text and closes the modal
 * with the resulting record. The input changes pendingComment and shares the MentionSet with the
 * page, and save() reads both. Enter and the Ok button both lead to save(), while cancelling
 * closes without a value, so the caller can tell the two apart.
 */
import { Component, Input, OnInit, ViewEncapsulation, inject, viewChild } from '@angular/core';
import { CommentInput } from '../../components/writing/comment-input';
import { MentionList } from '../../components/writing/mention-list';
import { MentionSet } from '../../components/writing/mention-set';
import { ApiService } from '../../core/api/api-service';
import { CheckinService } from '../../core/data/checkin-service';
import type { Comment } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { injectCloseModal } from '../../navigation/close-modal';
import { MODAL } from '../../navigation/page-stack';

/** The dialog for editing a posted comment. Returns the updated comment. */
@Component({
  selector: 'page-comment-edit-modal',
  imports: [CommentInput, MentionList],
  template: `
    <h2>Edit Comment</h2>
    <comment-input
      class="field"
      [(comment)]="pendingComment"
      [mentions]="mentions"
      [suggestions]="friends"
      [maxCommentLength]="maxCommentLength"
      (enter)="save()"
    />
    <mention-list #friends />
    <button type="button" class="btn main" (click)="save()">Ok</button>
    <button type="button" class="btn text" (click)="cancel()">Cancel</button>
  `,
  styleUrl: './comment-edit-modal-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class CommentEditModalPage implements OnInit {
  @Input() params!: { comment: Comment };
  readonly closeModal = injectCloseModal<Comment>();

  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly settingsSvc = inject(SettingsService);

  protected pendingComment = '';
  protected mentions = new MentionSet();
  protected maxCommentLength = 255;
  private readonly input = viewChild.required(CommentInput);
  /**
   * True while a save is under way, so that Enter followed by Ok does not send the comment twice.
   */
  private saving = false;

  constructor() {
    // The page may be created before the modal shows, and a hidden input cannot take the focus.
    inject(MODAL, { optional: true })?.modal.addEventListener('ionModalDidPresent', () => this.input().setFocus(), { once: true });
  }

  /**
   * Text and mentions are set before the first await, so the input does not wait for the setting
   * to be read.
   */
  async ngOnInit(): Promise<void> {
    const { comment, entities } = this.params.comment;
    this.pendingComment = comment;
    this.mentions = MentionSet.fromComment(comment, entities ?? []);
    const isExtended = await this.settingsSvc.local(this.settingsSvc.COMMENT_EXTENDED);
    // A comment already longer than the limit raises it, so that it can be edited whole: with the
    // limit of 140, a text of 180 characters gets 180 and one of 100 gets 140.
    this.maxCommentLength = Math.max(isExtended ? 255 : 140, comment.length);
  }

  /**
   * Asks for the focus as well as the constructor's listener, which exists only where a MODAL is
   * provided.
   */
  ionViewDidEnter(): void {
    this.input().setFocus();
    this.qv.trackPage('CommentEditModalPage');
  }

  protected async save(): Promise<void> {
    if (this.saving) return;
    this.saving = true;
    await this.qv.attempt(async () => {
      const { comment_id } = this.params.comment;
      // If this call fails, closeModal is not reached and the dialog stays open with the edited
      // text.
      const updated = await this.checkinSvc.updateComment(comment_id, this.pendingComment, this.mentions.toUserIdValues());
      // A response without the comment still means that it was saved.
      await this.closeModal(updated ?? { ...this.params.comment, comment: this.pendingComment, entities: [] });
    }, 'Could not add comment to check-in.');
    // Lets Ok and Enter work again if the dialog is still open after a failure.
    this.saving = false;
  }

  protected cancel(): void {
    void this.closeModal();
  }
}
