/*
 * Checks the wording that `shareTexts` produces for Twitter, Instagram and Facebook. The helper
 * `texts` builds a small check-in from the few values a row changes, and reads the texts back out
 * of the finished URLs, so the rows compare plain, decoded words.
 */
import { Checkin } from '../records';
import { shareTexts } from './share-texts';

/**
 * Short made-up origins: the tests look at the query parameters, not at the site.
 */
const sites = { twitterSite: 'https://tw', facebookSite: 'https://fb', googlePlusSite: 'https://gp' };

/**
 * An empty `venue` becomes an empty array, the form of a check-in without a place. To get a venue
 * with no further details, a row must pass some key, such as `contact: {}`.
 */
function texts({ beer = 'Amber', comment = '', rating = 0, venue = {}, brewery = {} }) {
  // The cast is needed because just the fields that `shareTexts` reads are filled in.
  const checkin = {
    checkin_id: 5,
    checkin_comment: comment,
    rating_score: rating,
    beer: { beer_name: beer },
    brewery: { brewery_name: 'Hop & Co', ...brewery },
    venue: Object.keys(venue).length ? { venue_id: 1, venue_name: 'The Inn', ...venue } : [],
    user: { user_name: 'ann' },
  } as unknown as Checkin;
  const { instagram, tweetPage, facebookPage } = shareTexts(checkin, sites);
  // `searchParams` undoes the URL encoding, so "Hop & Co" is compared with its real ampersand,
  // which would split the query if it were not encoded.
  const tweet = new URL(tweetPage).searchParams;
  return { instagram, tweet: tweet.get('text'), link: tweet.get('url'), facebook: new URL(facebookPage).searchParams.get('l') };
}

describe('shareTexts', () => {
  // The rows cover the article, a comment that goes in front, and mentions. An empty Twitter name
  // must fall back to the venue's own name after "@". The rating of 4 in the third row must not
  // show up in a tweet.
  it.each([
    [{}, 'Drinking a Amber by Hop & Co on Quorvel'],
    [{ beer: 'amber' }, 'Drinking an amber by Hop & Co on Quorvel'],
    [{ comment: 'So & so', rating: 4 }, 'So & so - Drinking a Amber by Hop & Co on Quorvel'],
    [{ venue: { contact: { twitter: '' } } }, 'Drinking a Amber by Hop & Co @ The Inn on Quorvel'],
    [{ venue: { contact: { twitter: 'inn' } }, brewery: { contact: { twitter: 'hop' } } }, 'Drinking a Amber by @hop at inn on Quorvel'],
  ])('for Twitter: %j', (checkin, text) => {
    expect(texts(checkin)).toMatchObject({ tweet: text, link: 'http://quorvel.example/c/5' });
  });

  // A rating of 0 is left out, 3.75 alone stays bare, and 4 beside a comment becomes "4/5".
  it.each([
    [{}, 'Amber by Hop & Co - Shared using @quorvel #quorvel'],
    [{ rating: 3.75 }, 'Amber by Hop & Co - 3.75 - Shared using @quorvel #quorvel'],
    [{ rating: 4, comment: 'Good' }, 'Amber by Hop & Co - Good 4/5 - Shared using @quorvel #quorvel'],
    [{ comment: 'Good', venue: { contact: {} } }, 'Amber by Hop & Co at The Inn - Good - Shared using @quorvel #quorvel'],
  ])('for Instagram: %j', (checkin, text) => expect(texts(checkin).instagram).toBe(text));

  it('for Facebook', () => expect(texts({ venue: { contact: {} } }).facebook).toBe('Drinking a Amber by Hop & Co at The Inn on Quorvel'));
});
