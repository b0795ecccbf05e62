/*
 * Sets up one profile page and starts its loading. The component provides its own Profile,
 * ProfileLinks and RelationshipActions, so the cards in its template and the actions all work on
 * one record that no other open profile shares. Control runs from the input parameters through
 * `ngOnInit` to `Profile.open`, which fills the fields that the cards read.
 */
import { Component, Input, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { RatingsChart } from '../../components/charts/ratings-chart';
import { CheckinFeed } from '../../components/checkin/checkin-feed';
import { CardHeading } from '../../components/controls/card-heading';
import { QvCard } from '../../components/controls/qv-card';
import { TrackClick } from '../../components/controls/track-click';
import { PAGE_FRAME } from '../../components/page-frame';
import { FriendsSummaryRow } from '../../components/people/friends-summary-row';
import { PhotoSummaryRow } from '../../components/photos/photo-summary-row';
import { LoadFailure } from '../../components/state/load-failure';
import { LoadMore } from '../../components/state/load-more';
import { NumberFormatPipe } from '../../components/text/number-pipes';
import { PluralizePipe } from '../../components/text/text-pipes';
import { trackPageViews } from '../../core/phone/page-views';
import type { User } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { Profile } from './profile';
import { ProfileBadges } from './profile-badges';
import { ProfileEvents } from './profile-events';
import { ProfileHead } from './profile-head';
import { ProfileLinks } from './profile-links';
import { ProfileLists } from './profile-lists';
import { ProfileMenu } from './profile-menu';
import { RelationshipActions } from './relationship-actions';

/** One user's profile. Without parameters it is the first page of the Profile tab, and shows the signed-in user. */
@Component({
  selector: 'page-profile',
  imports: [
    PAGE_FRAME,
    CardHeading,
    CheckinFeed,
    FriendsSummaryRow,
    LoadFailure,
    LoadMore,
    NumberFormatPipe,
    PhotoSummaryRow,
    PluralizePipe,
    ProfileBadges,
    ProfileEvents,
    ProfileHead,
    ProfileLists,
    ProfileMenu,
    QvCard,
    RatingsChart,
    TrackClick,
  ],
  providers: [Profile, ProfileLinks, RelationshipActions],
  templateUrl: './profile-page.html',
  styleUrl: './profile-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class ProfilePage implements OnInit {
  /** `user` is shown until the full record is there. */
  @Input() params: { username: string; user?: User } | undefined;

  protected readonly actions = inject(RelationshipActions);
  protected readonly links = inject(ProfileLinks);
  /**
   * The same instance that RelationshipActions and the child cards inject. Taking Profile out of
   * `providers` above would break this link between them.
   */
  protected readonly profile = inject(Profile);
  protected readonly stack = inject(PageStack);

  /**
   * Adds up the bars of the rating breakdown: counts of 3, 5 and 2 give 10. The starting value 0
   * matters, since `ratings` is empty before the load and `reduce` without it would throw on an
   * empty array.
   */
  protected get totalRatingCount(): number {
    return this.profile.ratings.reduce((sum, { count }) => sum + count, 0);
  }

  constructor() {
    trackPageViews('ProfilePage');
  }

  /**
   * Loading starts here and not in the constructor, because Angular sets `params` only after
   * construction. Without parameters both arguments are undefined, and Profile then takes the
   * signed-in user.
   */
  ngOnInit(): void {
    void this.profile.open(this.params?.username, this.params?.user);
  }
}
