/*
 * Draws a card with five fixed places, filled from the start of profile.badges. With two badges,
 * places 0 and 1 become buttons and the other three show the placeholder. The heading and SEE ALL
 * both push the full badge page, while a badge pushes its own detail page.
 */
import { Component, Input, inject } from '@angular/core';
import { CardHeading } from '../../components/controls/card-heading';
import { ApiService } from '../../core/api/api-service';
import type { Badge } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { KnownUser, Profile } from './profile';

/** The five badges that the user earned last. */
@Component({
  selector: 'profile-badges',
  imports: [CardHeading],
  host: { class: 'card' },
  template: `
    <div class="cardhead">
      <card-heading (open)="qv.trackEventView('Profile:ViewBadges'); viewBadges()">Badges</card-heading>
      <button type="button" class="aside caps" (click)="viewBadges()">SEE ALL</button>
    </div>
    <p class="cardsub s2">{{ user.stats?.total_badges }} Unlocked</p>
    <div class="badge-row">
      @for (place of [0, 1, 2, 3, 4]; track place) {
        @if (profile.badges.at(place); as badge) {
          <button type="button" (click)="viewBadge(badge)">
            <img [src]="badge.media?.badge_image_md ?? placeholder" [alt]="'badge ' + badge.badge_name" loading="lazy" />
          </button>
        } @else {
          <img [src]="placeholder" alt="badge unearned" />
        }
      }
    </div>
  `,
})
export class ProfileBadges {
  @Input({ required: true }) user!: KnownUser;

  protected readonly profile = inject(Profile);
  protected readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);

  /**
   * Serves two cases: a place with no badge, and a badge whose media lacks a medium image.
   */
  protected readonly placeholder = 'assets/icons/placeholder-badge.svg';

  protected viewBadges(): void {
    void this.stack.push('BadgesPage', { username: this.user.user_name, authUser: this.profile.isAuthedProfile });
  }

  protected viewBadge(badge: Badge): void {
    // A badge without an id, or with id 0, stays visible but a tap on it does nothing.
    if (badge.badge_id) void this.stack.push('BadgeDetailPage', { badge, authUser: this.profile.isAuthedProfile });
  }
}
