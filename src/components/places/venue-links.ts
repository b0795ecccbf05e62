/*
 * Turns a venue's contact and Foursquare data into links, joining each handle or id to a site
 * address from the build settings. The order is fixed, and both `contact` and `foursquare` may be
 * missing.
 */
import { buildSettings } from '../../core/build-settings';
import type { Venue } from '../../core/records';
import { SocialLink, profileLink } from '../subject/subject-links';

/** The venue's pages on the networks where it has one. */
export function socialLinksOf({ contact, foursquare }: Partial<Pick<Venue, 'contact' | 'foursquare'>>): SocialLink[] {
  const { twitterSite, yelpSite, facebookSite, foursquareSite } = buildSettings;
  return [
    ...profileLink('Twitter', 'twitter', twitterSite, contact?.twitter?.replace('@', '')),
    ...profileLink('Yelp', 'star-line', `${yelpSite}/biz`, contact?.yelp),
    ...profileLink('Facebook', 'facebook', facebookSite, contact?.facebook),
    ...profileLink('Foursquare', 'foursquare', `${foursquareSite}/v`, foursquare?.foursquare_id),
  ];
}
