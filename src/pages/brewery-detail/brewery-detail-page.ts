/*
 * Shows the details of one brewery, either from the record it was opened with or from a request.
 * `ngOnInit` decides which: a complete record goes straight into `details`, and a partial one
 * makes it load. The getters for address and links read through `brewery`, so they work with the
 * partial record first and follow the loaded one later.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { PAGE_FRAME } from '../../components/page-frame';
import { addressLine } from '../../components/rows/address-line';
import { SubjectDescription } from '../../components/subject/subject-description';
import { SubjectHead } from '../../components/subject/subject-head';
import { SocialLink, SocialLinks, WebsiteRow, profileLink } from '../../components/subject/subject-links';
import { SubjectStats } from '../../components/subject/subject-stats';
import { buildSettings } from '../../core/build-settings';
import { BreweryService } from '../../core/data/brewery-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { BreweryDetails } from '../../core/records';

type KnownBrewery = Pick<BreweryDetails, 'brewery_id'> & Partial<BreweryDetails>;

/**
 * The presence of `stats` stands for the whole record. A caller that passes `stats` must therefore
 * pass the other details too, as nothing is requested then.
 */
const hasDetails = (brewery: KnownBrewery): brewery is BreweryDetails => !!brewery.stats;

/** A brewery's description, links and check-in counts. */
@Component({
  selector: 'page-brewery-detail',
  imports: [PAGE_FRAME, QvCard, SocialLinks, SubjectDescription, SubjectHead, SubjectStats, WebsiteRow],
  templateUrl: './brewery-detail-page.html',
})
export class BreweryDetailPage implements OnInit {
  @Input() params!: { brewery: KnownBrewery };

  private readonly brewerySvc = inject(BreweryService);

  protected readonly details = loader<BreweryDetails>(
    () => this.brewerySvc.info(this.params.brewery.brewery_id),
    'We could not get the brewery details',
  );

  /**
   * Loaded details win over the passed record, which may hold little more than the id.
   */
  protected get brewery(): KnownBrewery {
    return this.details.value ?? this.params.brewery;
  }

  protected get formattedLocation(): string {
    const { location } = this.brewery;
    return addressLine(location?.brewery_address, location?.brewery_city, location?.brewery_state);
  }

  protected get links(): SocialLink[] {
    // `contact` is missing in a partial record, and the empty object then leaves all four names
    // undefined.
    const { twitter, facebook, instagram, foursquare } = this.brewery.contact ?? {};
    const { twitterSite, instagramSite, foursquareSite } = buildSettings;
    return [
      ...profileLink('Twitter', 'twitter', twitterSite, twitter?.replace('@', '')),
      ...(facebook ? [{ label: 'Facebook', icon: 'facebook', url: facebook } as const] : []),
      ...profileLink('Instagram', 'instagram', instagramSite, instagram),
      ...profileLink('Foursquare', 'foursquare', `${foursquareSite}/user`, foursquare),
    ];
  }

  constructor() {
    trackPageViews('BreweryDetailPage');
  }

  ngOnInit(): void {
    const { brewery } = this.params;
    if (hasDetails(brewery)) this.details.set(brewery);
    else void this.details.load();
  }
}
