/*
 * Loads a short index of a user's badges and leads from each category to its full list. When the
 * badges are the signed-in user's own and none of them is local, a second load looks for local
 * badges nearby. For another user, or with at least one local badge, that load is not started
 * here. Both the username and the ownership flag travel on to the pages opened.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { BadgeGridHorizontal } from '../../components/badges/badge-grid';
import { BadgesNearby } from '../../components/badges/badges-nearby';
import { CardHeading } from '../../components/controls/card-heading';
import { QvCard } from '../../components/controls/qv-card';
import { TrackClick } from '../../components/controls/track-click';
import { PAGE_FRAME } from '../../components/page-frame';
import { MoreArrow } from '../../components/rows/more-arrow';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import { trackCreationAndViews } from '../../core/phone/page-views';
import type { BadgeSegment } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';

/** The newest badges of each category. */
@Component({
  selector: 'page-badges',
  imports: [PAGE_FRAME, BadgeGridHorizontal, CardHeading, MoreArrow, QvCard, TrackClick],
  templateUrl: './badges-page.html',
})
export class BadgesPage implements OnInit {
  /** No name means the signed-in user. `authUser` says that the badges are their own. */
  @Input() params: { username?: string; authUser?: boolean } | undefined;

  private readonly stack = inject(PageStack);
  private readonly userSvc = inject(UserService);

  /** Somebody without a local badge is invited to those nearby. */
  protected readonly badges = loader(() => this.userSvc.badgeIndex(this.params?.username, 3), 'Could not load badge list').onLoaded(
    ({ local_badges }) => this.authUser && !local_badges.length && void this.nearby.found.load(),
  );
  /**
   * May stand below `badges`, whose callback uses it, because the callback runs only after a load
   * that `ngOnInit` starts.
   */
  protected readonly nearby = new BadgesNearby();

  /**
   * Each `segment` is passed on unchanged when the full list is opened, so it must be a segment
   * that `BadgeListPage` has a title and a sort key for.
   */
  protected readonly categories: { segment: BadgeSegment; title: string; event: string }[] = [
    { segment: 'local_badges', title: 'Local Badges', event: 'MoreLocal' },
    { segment: 'beer', title: 'Beer Badges', event: 'MoreBeer' },
    { segment: 'venue', title: 'Venue Badges', event: 'MoreVenue' },
    { segment: 'special', title: 'Special Badges', event: 'MoreSpecial' },
  ];

  constructor() {
    trackCreationAndViews('BadgesPage');
  }

  ngOnInit(): void {
    void this.badges.load();
  }

  /**
   * Without `params` or without the flag this is false, so badges count as the user's own only
   * when the opener says so.
   */
  protected get authUser(): boolean {
    return !!this.params?.authUser;
  }

  protected viewMoreBadges(segment: BadgeSegment): void {
    // The username may be undefined here, which the list page also takes to mean the signed-in
    // user.
    void this.stack.push('BadgeListPage', { username: this.params?.username, segment, authUser: this.authUser });
  }

  protected viewAllLocalBadges(): void {
    // Hands over what the nearby search has found so far, so the next page receives the result
    // with its parameters.
    void this.stack.push('LocalBadgesPage', { badges: this.nearby.found.value, authUser: this.authUser });
  }
}
