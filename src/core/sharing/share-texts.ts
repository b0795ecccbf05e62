/*
 * Turns a check-in or a badge into the wording and page address for each share target, without
 * side effects. The parts of a sentence are built once and combined per network, since each has
 * its own way to name a brewery or venue. `withQuery` then puts the finished texts into the
 * networks' share pages, whose origins the caller passes in.
 */
import { withQuery } from '../api/paths';
import { siteUrl } from '../links/site-url';
import { Badge, Checkin } from '../records';

/** The text or URL for each share target. */
export interface ShareTexts {
  /**
   * Plain text to be pasted by the user; the other members are addresses of pages to open.
   */
  instagram: string;
  tweetPage: string;
  facebookPage: string;
  googlePlusPage: string;
}

/** The origins of the social networks' sites, including the scheme. */
export interface ShareSites {
  /**
   * Paths are appended with their own slash, so an origin must not end in one.
   */
  twitterSite: string;
  facebookSite: string;
  googlePlusSite: string;
}

export function shareTexts(checkin: Checkin, sites: ShareSites): ShareTexts {
  const { beer, brewery, checkin_comment: comment, rating_score: rating } = checkin;
  // A check-in without a place holds an empty array here, which has no `venue_id`.
  const venue = 'venue_id' in checkin.venue ? checkin.venue : undefined;
  const drinking = `Drinking ${withArticle(beer.beer_name)} by `;
  const at = venue ? ` at ${venue.venue_name}` : '';
  const general = `${drinking}${brewery.brewery_name}${at} on Quorvel`;

  const breweryMention = brewery.contact?.twitter ? `@${brewery.contact.twitter}` : brewery.brewery_name;
  const venueMention = venue ? (venue.contact?.twitter ? ` at ${venue.contact.twitter}` : ` @ ${venue.venue_name}`) : '';
  const twitter = `${comment ? `${comment} - ` : ''}${drinking}${breweryMention}${venueMention} on Quorvel`;

  // Without a comment, the rating is written without "/5".
  const verdict = [comment, rating && (comment ? `${rating}/5` : rating)].filter(Boolean).join(' ');
  // The verdict brings its own dash, so without comment and rating a single dash remains: "Amber
  // by Hop & Co - Shared using…". With a rating of 3.75 it reads "Amber by Hop & Co - 3.75 -
  // Shared using…".
  const instagram = `${beer.beer_name} by ${brewery.brewery_name}${at} - ${verdict ? `${verdict} - ` : ''}Shared using @quorvel #quorvel`;

  // The tweet and Google+ carry this short address with "http:"; Facebook gets the longer page
  // under the user's name instead.
  const link = siteUrl('/c', checkin.checkin_id).replace('https:', 'http:');
  const page = siteUrl('/user', checkin.user.user_name, 'checkin', checkin.checkin_id);
  return {
    instagram,
    tweetPage: withQuery(`${sites.twitterSite}/intent/tweet`, { text: twitter, related: 'quorvel', url: link }),
    facebookPage: withQuery(`${sites.facebookSite}/sharer.php`, { l: general, u: page }),
    googlePlusPage: `${sites.googlePlusSite}/share?url=${link}`,
  };
}

/** For a badge that the user has earned. */
export function badgeShareTexts({ badge_name, user_badge_id }: Badge, sites: ShareSites): Omit<ShareTexts, 'googlePlusPage'> {
  const earned = `I just earned the "${badge_name}" badge on `;
  const link = siteUrl('/b', user_badge_id);
  return {
    instagram: `${earned}@quorvel #quorvel #quorvelbadge`,
    tweetPage: withQuery(`${sites.twitterSite}/intent/tweet`, { text: `${earned}Quorvel`, related: 'quorvel', url: link }),
    facebookPage: withQuery(`${sites.facebookSite}/sharer.php`, { l: `${earned}Quorvel`, u: link }),
  };
}

/** Only lower-case vowels take "an". */
function withArticle(name: string): string {
  return `${/^[aeiou]/.test(name) ? 'an' : 'a'} ${name}`;
}
