/*
 * Prepares what the venue cards show and answers the taps on them. A change of inputs derives the
 * location text and the social links from the venue again, so both stay in step with it. The tap
 * handlers read the same venue at the moment of the tap and hand it on to another page, to the map
 * or to the web site. None of them waits for the outcome, as the `void` before each call shows.
 */
import { Component, EventEmitter, Input, OnChanges, Output, inject } from '@angular/core';
import { CardHeading } from '../../components/controls/card-heading';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { TrackClick } from '../../components/controls/track-click';
import { EventCard } from '../../components/events/event-card';
import { PhotoSummaryRow } from '../../components/photos/photo-summary-row';
import { MapService } from '../../components/places/map-service';
import { socialLinksOf } from '../../components/places/venue-links';
import { VenueStats } from '../../components/places/venue-stats';
import { formattedLocation } from '../../components/places/venue-texts';
import { BeerItem } from '../../components/rows/beer-item';
import { BreweryItem } from '../../components/rows/brewery-item';
import { MoreArrow } from '../../components/rows/more-arrow';
import { SocialLink, SocialLinks, WebsiteRow } from '../../components/subject/subject-links';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { ApiService } from '../../core/api/api-service';
import { encode, withQuery } from '../../core/api/paths';
import { siteUrl } from '../../core/links/site-url';
import { PageStack } from '../../navigation/page-stack';
import { Icon } from '../../theme/icon';
import { ShownVenue } from './known-venue';

/** The cards between a venue's head and its activity: new beers, events, brewery, counts, address, links and photos. */
@Component({
  selector: 'venue-facts',
  imports: [
    BeerItem,
    BreweryItem,
    CardHeading,
    DateFormatPipe,
    EventCard,
    Icon,
    MoreArrow,
    PhotoSummaryRow,
    QvCard,
    SocialLinks,
    Tappable,
    TrackClick,
    VenueStats,
    WebsiteRow,
  ],
  templateUrl: './venue-facts.html',
})
export class VenueFacts implements OnChanges {
  @Input({ required: true }) venue!: ShownVenue;
  @Output() readonly viewMenus = new EventEmitter<void>();

  protected readonly stack = inject(PageStack);
  private readonly mapSvc = inject(MapService);
  private readonly qv = inject(ApiService);

  protected formattedLocation = '';
  protected socialLinks: SocialLink[] = [];

  /**
   * Angular calls this before the first rendering and again when a bound input gets another value.
   * A change made inside the same venue object does not count as one, so the two fields would keep
   * their old contents.
   */
  ngOnChanges(): void {
    this.formattedLocation = formattedLocation(this.venue);
    this.socialLinks = socialLinksOf(this.venue);
  }

  protected viewEvents(): void {
    void this.stack.push('VenueEventsPage', { venue: this.venue });
  }

  protected viewMorePhotos(): void {
    void this.stack.push('VenuePhotosPage', { venue: this.venue });
  }

  protected launchMap(): void {
    this.qv.trackEventView('VenuePage:LaunchMap');
    void this.mapSvc.launch(this.venue);
  }

  protected claimVenue(): void {
    const { venue_id, venue_name, location } = this.venue;
    // Where `location` is not an object, `place` stays undefined and the four address values are
    // left undefined. A null passes the `typeof` test, which is why each read below still uses
    // `?.`.
    const place = typeof location === 'object' ? location : undefined;
    // The web site takes these values encoded twice.
    const encoded = (text?: string) => (text ? encode(text) : undefined);
    // A missing or empty text becomes undefined here instead of an encoded empty string. The id
    // and the source skip the extra encoding.
    const query = {
      venue_name: encoded(venue_name),
      city: encoded(place?.venue_city),
      state: encoded(place?.venue_state),
      address: encoded(place?.venue_address),
      country: encoded(place?.venue_country),
      internal_venue_id: venue_id,
      source: 'app',
    };
    void this.qv.visitURL(withQuery(siteUrl('/business'), query));
  }
}
