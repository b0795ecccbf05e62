import { Component, Input, inject } from '@angular/core';
import type { Badge } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { BadgeTile } from './badge-tile';

/** One badge or badge pack, as wide as its column. A tap opens it. */
@Component({
  selector: 'badge-grid-horizontal',
  imports: [BadgeTile],
  template: `
    <button type="button" class="tap" (click)="viewBadge()">
      <badge-tile [badge]="badge" [level]="badge.has_badge ? badge.level_status : 0" />
    </button>
  `,
})
export class BadgeGridHorizontal {
  private readonly stack = inject(PageStack);

  @Input({ required: true }) badge!: Badge;
  /** The badges are the signed-in user's. */
  @Input() authUser = true;
  /** Whose badges they are. */
  @Input() username?: string;

  protected viewBadge(): void {
    const { authUser, badge, username } = this;
    if (badge.badge_pack_name) void this.stack.push('BadgePackPage', { username, packId: badge.badge_pack!, authUser });
    // The details of a badge that another user has not earned are about the signed-in user, and must not change that user's list.
    else void this.stack.push('BadgeDetailPage', { badge: authUser || badge.user_badge_id ? badge : { ...badge }, authUser });
  }
}

/** Badges and badge packs, three to a row. */
@Component({
  selector: 'badge-grid',
  imports: [BadgeGridHorizontal],
  host: { class: 'badge-grid' },
  template: `
    @for (badge of badges; track badge) {
      <badge-grid-horizontal [badge]="badge" [authUser]="authUser" [username]="username" />
    }
  `,
})
export class BadgeGrid {
  @Input({ required: true }) badges!: Badge[];
  @Input() authUser = true;
  @Input() username?: string;
}
