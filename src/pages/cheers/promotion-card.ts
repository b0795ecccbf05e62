/*
 * Sorts a promotion into one of four kinds and carries out what its buttons ask for. ngOnInit
 * works out the kind, the heading and the alert offer once, and the template builds on them. The
 * click methods start their work without waiting: web pages open through ApiService, app pages
 * through PageStack, and alert choices go to VenueAlerts.
 */
import { DecimalPipe } from '@angular/common';
import { Component, EventEmitter, Input, OnInit, Output, inject } from '@angular/core';
import { TrackClick } from '../../components/controls/track-click';
import { VenueAlerts } from '../../components/places/venue-alerts';
import { DistancePipe } from '../../components/text/distance-pipe';
import { ServerText } from '../../components/text/server-text';
import { ApiService } from '../../core/api/api-service';
import { withQuery } from '../../core/api/paths';
import { siteUrl } from '../../core/links/site-url';
import { Badge, Promotion } from '../../core/records';
import { VenueSubscriptionType } from '../../core/records/models';
import { PageStack } from '../../navigation/page-stack';
import { Icon } from '../../theme/icon';

type PromotedVenue = NonNullable<Promotion['venue']>;

/**
 * Keyed by promo_type_enhanced. A type that is not listed gives undefined, which venueHeading
 * allows for.
 */
const venueHeadings: Record<string, string | undefined> = {
  verified_venue_festival: 'Nearby Festival',
  reused_verified_venue: 'Nearby Verified Venue',
  new_verified_venue: 'New Verified Venue',
  '': 'New Verified Venue',
};

/** A promotion that came with a check-in: a venue nearby, badges to earn there, an offer or a tip. */
@Component({
  selector: 'promotion-card',
  imports: [DecimalPipe, DistancePipe, Icon, ServerText, TrackClick],
  host: { class: 'card' },
  templateUrl: './promotion-card.html',
})
export class PromotionCard implements OnInit {
  @Input({ required: true }) promotion!: Promotion;
  @Output() readonly dismissed = new EventEmitter<void>();

  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);
  private readonly venueAlerts = inject(VenueAlerts);

  /**
   * Stays undefined for a type that the lookup in ngOnInit does not know.
   */
  protected kind!: 'venue' | 'badges' | 'offer' | 'tip' | undefined;
  protected venueHeading?: string;
  /** The user has not subscribed before, and can do so on this card. */
  protected offersAlerts = false;

  ngOnInit(): void {
    const { promo_type, promo_type_enhanced: type } = this.promotion;
    // promo_type decides first: 'verified_venue' is a venue card whatever the enhanced type says.
    // Otherwise the enhanced type is looked up, so 'standard' gives 'offer'.
    this.kind =
      promo_type === 'verified_venue' ? 'venue' : ({ local_badges: 'badges', standard: 'offer', did_you_know: 'tip' } as const)[type];
    this.venueHeading = venueHeadings[type || ''];
    // Read once, so subscribing on this card does not change it. It is also true when there is no
    // venue, and so does not show that one exists.
    this.offersAlerts = !this.promotion.venue?.subscribe_status.is_subscribed;
  }

  protected get isFestival(): boolean {
    return this.promotion.promo_type_enhanced === 'verified_venue_festival';
  }

  /**
   * Switching off is a save as well, with the type None, so both directions take the same path.
   */
  protected subscribeToVenue(venue: PromotedVenue, on: boolean): void {
    void this.venueAlerts.save(venue, on ? VenueSubscriptionType.All : VenueSubscriptionType.None);
  }

  /**
   * The address is built from the venue's id, and group_id is added as a query parameter.
   */
  protected subscribeToGroup({ venue_id, group_id }: PromotedVenue): void {
    void this.qv.visitURL(withQuery(siteUrl('/venue/promo', venue_id), { group_id }));
  }

  protected viewActionLink(): void {
    void this.qv.visitURL(this.promotion.promo_link);
  }

  protected viewLocalBadges(): void {
    void this.stack.push('LocalBadgesPage', { authUser: true });
  }

  protected viewBadge(badge: Badge): void {
    void this.stack.push('BadgeDetailPage', { badge, authUser: true });
  }
}
