import { NgTemplateOutlet } from '@angular/common';
import { Component, Input } from '@angular/core';
import { present } from '../../core/data/checkin-data';
import type { Checkin } from '../../core/records';
import { RatingStars } from '../controls/rating-stars';
import { ServerText } from '../text/server-text';
import { MentionHighlightPipe } from '../writing/mention-highlight-pipe';

/**
 * What the author says about the beer: comment, serving style and rating. Projected content follows the comment; the slot "end" follows the
 * rating.
 */
@Component({
  selector: 'checkin-notes',
  imports: [MentionHighlightPipe, NgTemplateOutlet, RatingStars, ServerText],
  host: { class: 'more' },
  template: `
    @let container = present(checkin.serving_types);
    <ng-template #serving>
      @if (container?.container_id) {
        <span class="serve inl s2">
          <img [src]="container!.container_image_url" alt="" width="20" height="20" />{{ container!.container_name }}
        </span>
      }
    </ng-template>
    @if (checkin.checkin_comment) {
      <div class="words">
        @if (!checkin.rating_score) {
          <ng-container [ngTemplateOutlet]="serving" />
        }
        @if (checkin.entities?.length) {
          <p class="said" [serverText]="checkin | mentionHighlight: linkMentions"></p>
        } @else {
          <p class="said">{{ checkin.checkin_comment }}</p>
        }
      </div>
    } @else if (!checkin.rating_score) {
      <ng-container [ngTemplateOutlet]="serving" />
    }
    <ng-content />
    @if (checkin.rating_score; as rating) {
      <div class="rate">
        <rating-stars [rating]="rating" /><span class="num">{{ rating.toFixed(2) }}</span>
        <ng-container [ngTemplateOutlet]="serving" />
      </div>
    }
    <ng-content select="[slot=end]" />
  `,
})
export class CheckinNotes {
  @Input({ required: true }) checkin!: Checkin;
  /** The mentioned people are links to their profiles. */
  @Input() linkMentions = false;

  protected readonly present = present;
}
