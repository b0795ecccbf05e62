import { Component, Input, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { BadgeCard } from '../../components/badges/badge-card';
import { RetroNotice } from '../../components/badges/retro-notice';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { FriendsSummaryRow } from '../../components/people/friends-summary-row';
import { BeerItem } from '../../components/rows/beer-item';
import { VenueItem } from '../../components/rows/venue-item';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { LoadFailure } from '../../components/state/load-failure';
import { Skeleton } from '../../components/state/skeleton';
import { BadgeService } from '../../core/data/badge-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { BadgeDetails, Beer, NewBadge, Venue } from '../../core/records';
import { merged } from '../../core/records/merge';
import { ShareService } from '../../core/sharing/share-service';
import { PageStack } from '../../navigation/page-stack';
import { SpecialStatus } from './special-status';
import { StatusList } from './status-list';

/** What a list tells of a badge, and later its details. */
type KnownBadge = NewBadge & Partial<BadgeDetails>;

/** One badge: what earned it, where it can be earned, and what counts towards it. */
@Component({
  selector: 'page-badge-detail',
  imports: [
    PAGE_FRAME,
    BadgeCard,
    BeerItem,
    CenteredSpinner,
    FriendsSummaryRow,
    LoadFailure,
    QvCard,
    RetroNotice,
    Skeleton,
    SpecialStatus,
    StatusList,
    Tappable,
    VenueItem,
  ],
  templateUrl: './badge-detail-page.html',
  styleUrl: './badge-detail-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class BadgeDetailPage implements OnInit {
  /** The record belongs to the page that opened this one, and gets the details. `authUser`: it is looked at for the signed-in user. */
  @Input() params!: { badge: Pick<KnownBadge, 'badge_id'> & Partial<KnownBadge>; authUser?: boolean };

  private readonly badgeSvc = inject(BadgeService);
  private readonly stack = inject(PageStack);
  protected readonly shareSvc = inject(ShareService);

  protected badge!: KnownBadge;
  protected readonly details = loader(() => this.fetch(), 'Could not load badge detail.');

  constructor() {
    trackPageViews('BadgeDetailPage');
  }

  ngOnInit(): void {
    this.badge = this.params.badge as KnownBadge;
    void this.details.load();
  }

  /** The badge belongs to the signed-in user. */
  protected get isAuthedUser(): boolean {
    return this.details.hasLoaded && this.badge.user?.relationship === 'self';
  }

  protected get isRetroactive(): boolean {
    const { category_id, retro_status_badge, user_badge_id } = this.badge;
    return !!retro_status_badge && !!user_badge_id && (category_id === 1 || category_id === 2);
  }

  /** The server also names groups in which nothing counts yet. */
  protected get hasSpecialStatus(): boolean {
    return !!this.badge.special_status_list?.items?.some(group => group.items.length);
  }

  protected viewVenue(venue: Venue): void {
    void this.stack.push('VenuePage', { venue });
  }

  protected viewBeer(beer: Beer): void {
    void this.stack.push('BeerPage', { beer });
  }

  private async fetch(): Promise<BadgeDetails> {
    const { badge } = this;
    const fresh = badge.user_badge_id
      ? await this.badgeSvc.userBadge(badge.user_badge_id)
      : await this.badgeSvc.status(badge.badge_id, this.params.authUser);
    // `merged` copies only fields, and the list would lose the methods that load its next page.
    return Object.assign(badge, merged(badge, fresh), { badge_status_list: fresh.badge_status_list });
  }
}
