/*
 * Draws one of two things in the same frame, depending on `badge_pack_name`: a pack with its
 * completed and total counts, or a single badge with its picture, level and date. The "Retired"
 * label can follow either, and needs a status of exactly 0, so a missing status shows none.
 */
import { Component, Input } from '@angular/core';
import type { Badge } from '../../core/records';
import { DateFormatPipe } from '../text/date-pipes';

/** A badge with its level and date, or a badge pack with its progress. Goes into a button of class "tap". */
@Component({
  selector: 'badge-tile',
  imports: [DateFormatPipe],
  host: { class: 'badge-tile' },
  template: `
    <span class="disc">
      @if (badge.badge_pack_name) {
        <img src="assets/icons/badge-pack.svg" alt="" />
        <span class="pack-ring" [style.--done]="done">{{ progress?.completed }}/{{ progress?.total }}</span>
      } @else {
        <img
          [src]="badge.media?.[size === 'sm' ? 'badge_image_sm' : 'badge_image_md'] || placeholder"
          alt=""
          loading="lazy"
          decoding="async"
        />
        @if (level) {
          <span class="level" [class.highest]="badge.level_top_status">{{ level }}</span>
        }
      }
    </span>
    <span class="name">{{ badge.badge_pack_name || badge.badge_name }}</span>
    @if (!badge.badge_pack_name) {
      <span class="s3">{{ badge.earned_at | dateFormat: 'mediumDate' }}</span>
    }
    @if (badge.badge_active_status === 0) {
      <span class="lab">Retired</span>
    }
  `,
})
export class BadgeTile {
  @Input({ required: true }) badge!: Badge;
  /** The level mark; 0 for none. */
  @Input({ required: true }) level!: number;
  @Input() size: 'sm' | 'md' = 'md';

  /**
   * Stands in when the badge has no media or an empty address for the chosen size.
   */
  protected readonly placeholder = 'assets/icons/placeholder-badge.svg';

  protected get progress() {
    return this.badge.badge_pack_progress;
  }

  /**
   * The share from which the ring is drawn: 3 of 12 gives 0.25. Missing progress or a total of 0
   * gives 0 instead of a division by zero.
   */
  protected get done(): number {
    return this.progress?.total ? this.progress.completed / this.progress.total : 0;
  }
}
