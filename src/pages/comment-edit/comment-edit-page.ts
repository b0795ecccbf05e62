/*
 * Edits a comment that belongs to a form on the calling page, and sends nothing to the server
 * itself. Text and mentions come in through params, are changed by the input and the mention list,
 * and go back through the onCommentSave callback. Leaving with the back button does not call it,
 * so the edits are dropped.
 */
import { Component, Input, OnInit, ViewEncapsulation, inject, viewChild } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { QvCard } from '../../components/controls/qv-card';
import { TrackClick } from '../../components/controls/track-click';
import { PAGE_FRAME } from '../../components/page-frame';
import { CommentInput } from '../../components/writing/comment-input';
import { MentionList } from '../../components/writing/mention-list';
import { MentionSet } from '../../components/writing/mention-set';
import { PageStack } from '../../navigation/page-stack';

/**
 * The limit for new text. A longer comment that was passed in raises the input's maximum but not
 * the counter's base.
 */
const LIMIT = 140;

interface EditedComment {
  commentStr: string;
  mentions: MentionSet;
}

/** A full-screen editor for the comment of the check-in form. */
@Component({
  selector: 'page-comment-edit',
  imports: [PAGE_FRAME, CommentInput, IonFooter, MentionList, QvCard, TrackClick],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Edit Comment</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-card>
        <comment-input
          #input
          placeholder="How was it? Leave a note..."
          [(comment)]="commentStr"
          [mentions]="mentions"
          [suggestions]="friends"
          [maxCommentLength]="maxCommentLength"
        />
      </qv-card>
    </ion-content>
    <ion-footer class="do-not-hide">
      <mention-list #friends />
      <div class="write-bar">
        <button
          type="button"
          class="ib"
          aria-label="Add new mention"
          qvTrack="CommentEdit:AppendCommentMention"
          [disabled]="left <= 0"
          (click)="input.startMention()"
        >
          <qv-icon name="at" />
        </button>
        <span class="s3">{{ left }}</span>
        <button type="button" class="btn main" (click)="save()">Save</button>
      </div>
    </ion-footer>
  `,
  styleUrl: './comment-edit-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class CommentEditPage implements OnInit {
  /**
   * Text and mentions may be missing, which starts an empty comment. The callback is required,
   * since save() has no other way to return the result.
   */
  @Input() params!: Partial<EditedComment> & { onCommentSave: (edited: EditedComment) => void };

  private readonly stack = inject(PageStack);

  protected commentStr = '';
  protected mentions = new MentionSet();
  protected maxCommentLength = LIMIT;
  private readonly commentInput = viewChild.required(CommentInput);

  /** Works on a copy: the calling page's comment changes only on "Save". */
  ngOnInit(): void {
    const { commentStr = '', mentions } = this.params;
    this.commentStr = commentStr;
    // The text is a string and cannot be changed from here, but a MentionSet is an object the
    // caller also holds, hence the copy.
    this.mentions = mentions?.copy() ?? new MentionSet();
    // Keeps a long text editable as it is: 150 characters give a maximum of 150, and 20 characters
    // give 140.
    this.maxCommentLength = Math.max(LIMIT, commentStr.length);
  }

  ionViewDidEnter(): void {
    setTimeout(() => this.commentInput().setFocus(), 175);
  }

  /**
   * May be negative: a passed text of 150 characters gives 140 - 150 = -10, and the mention button
   * is disabled from 0 down. Length counts UTF-16 units, so many emoji take two or more.
   */
  protected get left(): number {
    return LIMIT - this.commentStr.length;
  }

  /**
   * The callback runs before the page is popped, so the caller has the new text before it shows
   * again. Both values go together, because the mentions belong to this text.
   */
  protected save(): void {
    const { commentStr, mentions } = this;
    this.params.onCommentSave({ commentStr, mentions });
    void this.stack.pop();
  }
}
