import { encode } from '../../core/api/paths';
import { buildSettings } from '../../core/build-settings';
import type { Venue } from '../../core/records';
import type { SocialLink } from '../subject/subject-links';

/** The venue's pages on the networks where it has one. */
export function socialLinksOf({ contact, foursquare }: Partial<Pick<Venue, 'contact' | 'foursquare'>>): SocialLink[] {
  const { twitterSite, yelpSite, facebookSite, foursquareSite } = buildSettings;
  const link = (label: string, icon: SocialLink['icon'], base: string, name?: string) =>
    name ? [{ label, icon, url: `${base}/${encode(String(name))}` }] : [];
  return [
    ...link('Twitter', 'twitter', twitterSite, contact?.twitter?.replace('@', '')),
    ...link('Yelp', 'star-line', `${yelpSite}/biz`, contact?.yelp),
    ...link('Facebook', 'facebook', facebookSite, contact?.facebook),
    ...link('Foursquare', 'foursquare', `${foursquareSite}/v`, foursquare?.foursquare_id),
  ];
}
