/*
 * Checks that an entry's fields land in its beer only when they hold something, and that a
 * Facebook placeholder picture is dropped.
 */
import { FacebookProfile, fromBeerAndBrewery, fromFacebookUser } from './models';
import { Beer, Brewery } from '.';

describe('fromBeerAndBrewery', () => {
  // In the first row `false || 3` gives 3, which replaces `has_had`; in the second `false || 0` is
  // falsy, so the old value stays.
  it.each([
    [{ has_had: false, your_count: 3 }, { has_had: 3 }],
    [{ has_had: false, your_count: 0 }, { has_had: 'before' }],
    [{ rating_score: 0, count: 0 }, {}],
    [
      { rating_score: 4, count: 2, created_at: 'today' },
      { user_rating_score: 4, count: 2 },
    ],
    [{ friends: { items: [] } }, { friends: [] }],
  ])('folds %o into the beer', (entry, folded) => {
    // The text 'before' marks fields the beer already had, so an overwritten one can be told from
    // one left alone.
    const beer = { has_had: 'before', friends: 'before' } as unknown as Beer;
    const brewery = {} as Brewery;
    expect(fromBeerAndBrewery({ beer, brewery, ...entry } as never)).toBe(beer);
    expect(beer).toEqual({ has_had: 'before', friends: 'before', brewery, ...folded });
  });
});

it('takes over the picture of a Facebook profile when there is one', () => {
  const pictureOf = (picture?: { url: string; is_silhouette: boolean }) =>
    fromFacebookUser({ picture: picture && { data: picture } } as FacebookProfile).picture;
  expect(pictureOf({ url: 'me.jpg', is_silhouette: false })).toBe('me.jpg');
  expect(pictureOf({ url: 'nobody.jpg', is_silhouette: true })).toBeNull();
  expect(pictureOf()).toBeNull();
});
