import { Component, Input, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import type { BadgeDetails, NewBadge } from '../../core/records';
import { DateFormatPipe } from '../text/date-pipes';
import { ServerText } from '../text/server-text';
import { PluralizePipe } from '../text/text-pipes';

/** One badge: its picture, and its owner's progress. */
@Component({
  selector: 'badge-card',
  imports: [DateFormatPipe, PluralizePipe, ServerText],
  templateUrl: './badge-card.html',
})
export class BadgeCard {
  private readonly qv = inject(ApiService);

  /** A badge that a check-in has just unlocked comes without the details. */
  @Input({ required: true }) badge!: NewBadge & Partial<BadgeDetails>;
  @Input() showCreateDate = true;
  /** When false, a badge that has not been earned shows only its picture and name. */
  @Input() showProgress = true;
  /** The badge is the signed-in user's. */
  @Input() isAuthUser = false;

  protected get isLocked(): boolean {
    return this.badge.user_badge_id === 0;
  }

  protected get isTrackable(): boolean {
    return this.badge.badge_status?.status === 'trackable';
  }

  /** The user has enough qualifying check-ins, but the badge or level has not been awarded. */
  protected get isOverdue(): boolean {
    const { actual_count: count, required } = this.badge.badge_status ?? {};
    return (this.isLocked || this.isAuthUser) && !!count && Number(count) >= Number(required);
  }

  protected viewBadgeUpdateStatus(url: string): void {
    void this.qv.visitURL(url);
  }
}
