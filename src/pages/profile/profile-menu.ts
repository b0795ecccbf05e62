/*
 * Draws the rows that lead from a profile to its detail pages. Some rows push a page by name on
 * the PageStack, with the user or the user name where the target needs it, and others go through
 * ProfileLinks. The shared Profile decides whether the rows for the signed-in user are drawn, and
 * the component keeps no state of its own.
 */
import { Component, Input, inject } from '@angular/core';
import { TrackClick } from '../../components/controls/track-click';
import { MoreArrow } from '../../components/rows/more-arrow';
import { PageStack } from '../../navigation/page-stack';
import { KnownUser, Profile } from './profile';
import { ProfileLinks } from './profile-links';

/** The rows that lead to the user's beers, venues and friends, and on the own profile to statistics and subscriptions. */
@Component({
  selector: 'profile-menu',
  imports: [MoreArrow, TrackClick],
  host: { class: 'card' },
  template: `
    @if (profile.isAuthedProfile) {
      <button type="button" class="row tap one-line" (click)="stack.push('UserStatisticsPage')">
        <span class="t name">Statistics</span><more-arrow />
      </button>
    }
    <button type="button" class="row tap one-line" qvTrack="Profile:ViewBeers" (click)="links.viewBeers()">
      <span class="t name">Beers</span><more-arrow />
    </button>
    <button
      type="button"
      class="row tap one-line"
      qvTrack="Profile:ViewVenues"
      (click)="stack.push('UserVenueListPage', { username: user.user_name })"
    >
      <span class="t name">Venues</span><more-arrow />
    </button>
    <button type="button" class="row tap one-line" qvTrack="Profile:ViewFriends" (click)="links.viewFriends()">
      <span class="t name">Friends</span><span class="num">{{ user.stats?.total_friends }}</span
      ><more-arrow />
    </button>
    @if (profile.isAuthedProfile) {
      <button
        type="button"
        class="row tap one-line"
        qvTrack="Profile:ViewVenueSubscriptions"
        (click)="stack.push('VenueSubscriptionsPage')"
      >
        <span class="t name">Venue Subscriptions</span><more-arrow />
      </button>
      <button type="button" class="row tap one-line" qvTrack="Profile:ViewBeerSubscriptions" (click)="stack.push('BeerSubscriptionsPage')">
        <span class="t name">Beer Subscriptions</span><more-arrow />
      </button>
      <button
        type="button"
        class="row tap one-line"
        qvTrack="Profile:viewUserSubscriptions"
        (click)="stack.push('UserSubscriptionsPage', { user })"
      >
        <span class="t name">Friend Notifications</span><more-arrow />
      </button>
    }
  `,
})
export class ProfileMenu {
  /**
   * May still be the partial record. The friend count is therefore read through `stats?.` and
   * stays blank until the statistics are there.
   */
  @Input({ required: true }) user!: KnownUser;

  protected readonly links = inject(ProfileLinks);
  /**
   * Read by the template for the rows of the own profile. On the Profile tab these show at once,
   * as there is no user name. On a profile opened by name they wait until the record says `self`,
   * so they can appear after the others.
   */
  protected readonly profile = inject(Profile);
  protected readonly stack = inject(PageStack);
}
