/*
 * Turns the venue that the opener passed in into the texts and lists of the detail page.
 * Everything is derived once, when the page starts, and nothing is requested here, so the page
 * shows only as much as the opener's record holds. Missing opening hours or attributes lead to
 * empty values rather than to an error. Whether the venue is an online store is settled first,
 * since the opening hours depend on it.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { PAGE_FRAME } from '../../components/page-frame';
import { ClosedNotice } from '../../components/places/closed-notice';
import { MapService } from '../../components/places/map-service';
import { parseHours } from '../../components/places/opening-hours';
import { socialLinksOf } from '../../components/places/venue-links';
import { VenueStats } from '../../components/places/venue-stats';
import { formattedCategories, formattedLocation, isOnlineStore } from '../../components/places/venue-texts';
import { SubjectDescription } from '../../components/subject/subject-description';
import { SubjectHead } from '../../components/subject/subject-head';
import { SocialLink, SocialLinks, WebsiteRow } from '../../components/subject/subject-links';
import { ApiService } from '../../core/api/api-service';
import { trackPageViews } from '../../core/phone/page-views';
import { Venue, VenueDetails } from '../../core/records';

/** What a verified venue publishes about itself. */
@Component({
  selector: 'page-verified-venue-detail',
  imports: [PAGE_FRAME, ClosedNotice, QvCard, SocialLinks, SubjectDescription, SubjectHead, VenueStats, WebsiteRow],
  templateUrl: './verified-venue-detail-page.html',
})
export class VerifiedVenueDetailPage implements OnInit {
  @Input() params!: { venue: Venue & Partial<VenueDetails> };

  private readonly mapSvc = inject(MapService);
  private readonly qv = inject(ApiService);

  protected isOnlineStore = false;
  protected formattedCategories = '';
  protected formattedLocation = '';
  protected socialLinks: SocialLink[] = [];
  /**
   * Stays empty for an online store, whatever hours its record has.
   */
  protected week: ReturnType<typeof parseHours> = [];
  /** The payment types, then what the venue offers. */
  protected detailLines: string[] = [];

  constructor() {
    trackPageViews('VerifiedVenueDetailPage');
  }

  /**
   * The params are set before this hook but not yet in the constructor, so the derivation has to
   * happen here. A later change to the venue would not reach these fields.
   */
  ngOnInit(): void {
    const { venue } = this.params;
    this.isOnlineStore = isOnlineStore(venue);
    this.formattedCategories = formattedCategories(venue);
    this.formattedLocation = formattedLocation(venue);
    this.socialLinks = socialLinksOf(venue);
    this.week = this.isOnlineStore ? [] : parseHours(venue.hours?.items);
    this.detailLines = detailLines(venue.attributes);
  }

  protected useLocation(): Promise<void> {
    if (!this.isOnlineStore) return this.mapSvc.launchCopyAddress(this.formattedLocation);
    this.qv.trackEventView('VerifiedVenueDetailPage:LaunchMap');
    return this.mapSvc.launch(this.params.venue);
  }
}

/** Payment types are shown only for a venue that has attributes. */
function detailLines(attributes?: VenueDetails['attributes']): string[] {
  // Without attribute items the result is empty, even if payment types are known.
  if (!attributes?.items?.length) return [];
  // All payment types share one line. It is undefined without a list and an empty string for an
  // empty list.
  const paymentTypes = attributes.payments?.items?.map(payment => payment.payment_name).join(', ');
  // Only an `option` of exactly 1 counts as offered. The number of taps is left out even then.
  const offered = attributes.items.filter(({ option, key_name }) => option === 1 && key_name !== 'number_of_taps');
  // With the payments "Cash" and "Card", "Patio" at option 1 and "Wi-Fi" at option 0, the result
  // is "Cash, Card" and "Patio". The filter drops a missing or empty payment line, and attributes
  // without a clean name.
  return [paymentTypes, ...offered.map(attribute => attribute.clean_name)].filter(Boolean);
}
