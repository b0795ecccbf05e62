/*
 * Checks what editing an account, signing up and adding to the catalogue change, and that refused
 * requests say why. Each test signs in, sends a form and then reads the result back with a
 * separate request, so it sees what was stored and not just what was answered. The tests count on
 * the initial data: one saves the name Robyn, and later ones expect Robin again.
 */
import { describe, expect, it } from 'vitest';
import type { Beer, BeerDetails, Brewery, UserDetails } from '../src/core/records';
import { service, signIn } from './test-client';

describe('the own account', () => {
  it('keeps the fields that are missing and clears the empty ones', async () => {
    const demo = await signIn('demo');
    // `bio` is sent empty and gets cleared, while `last_name` is not sent at all and stays.
    await demo.post('/account/updateprofile', 'first_name=Robyn&bio=&email_address=demo@skerrymouth.example');
    const { user } = await demo.get<{ user: UserDetails }>('/user/info');
    expect(user).toMatchObject({ first_name: 'Robyn', last_name: 'Vale', bio: '' });
  });

  // The first row pairs a valid new name with a refused address, so it would reveal a form that is
  // saved in part. The capitals in MiraHolt show that names and addresses are compared without
  // regard to case.
  it.each([
    ['updateprofile', 'first_name=Robyn&email_address=MiraHolt@skerrymouth.example', 'already linked'],
    ['updateusername', 'user_name=MiraHolt', 'taken'],
    ['updateusername', 'user_name=a/b', '3 to 30'],
    ['changepassword', 'old_password=wrong&new_password=longenough', 'not right'],
    ['changepassword', 'old_password=demo&new_password=short', 'at least 6'],
  ])('refuses %s with %s, and changes nothing', async (endpoint, form, sentence) => {
    const demo = await signIn('demo');
    expect((await demo.request('POST', `/account/${endpoint}`, form)).meta.error_detail).toContain(sentence);
    // A new sign-in with the old name and password also proves that neither was changed.
    const again = await signIn('demo');
    expect((await again.get<{ user: UserDetails }>('/user/info')).user.first_name).toBe('Robin');
  });

  // The rename has to come first, because it frees the name for the new account. After that the
  // new sign-in must reach the new account, and the older session must still belong to the renamed
  // one.
  it('does not pass to somebody who signs up with its former credentials', async () => {
    const mira = await signIn('miraholt');
    await mira.post('/account/updateusername', 'user_name=mira');
    await mira.post('/account/add', 'user_name=miraholt&password=miraholt');
    const other = await signIn('miraholt');
    expect((await other.get<{ user: UserDetails }>('/user/info')).user.user_name).toBe('miraholt');
    expect((await mira.get<{ user: UserDetails }>('/user/info')).user.user_name).toBe('mira');
  });
});

// Today's date is accepted just like an empty one. The third row is computed from the current
// year, so that person is 4 or 5 whenever the test runs.
it.each([
  ['', undefined],
  [new Date().toISOString().slice(0, 10), undefined],
  [`${new Date().getFullYear() - 5}-01-31`, 'You are too young to join us.'],
  ['1990-02-28', undefined],
])('a birthday "%s" at the sign-up is answered with %s', async (birthday, refusal) => {
  const demo = await signIn('demo');
  const { meta } = await demo.request('POST', '/account/add', `user_name=somebody&password=somebody&user_birthday=${birthday}`);
  expect(meta.error_detail).toBe(refusal);
});

describe('adding to the catalogue', () => {
  it('takes a brewery by its name alone, and a beer with a decimal comma and markup in its name', async () => {
    const demo = await signIn('demo');
    // The brewery comes first because the beer's form needs its id.
    const { brewery } = await demo.post<{ brewery: Brewery }>('/brewery/add', 'brewery_name=Quiet Quarry');
    const form = `brewery_id=${brewery.brewery_id}&beer_name=<script>&beer_type=1&beer_abv=4,2`;
    const { bid } = (await demo.post<{ beer: Beer }>('/beer/add', form)).beer;
    const { beer } = await demo.get<{ beer: BeerDetails }>(`/beer/info/${bid}`);
    expect(beer).toMatchObject({ beer_abv: 4.2, rating_score: 0, brewery: { brewery_name: 'Quiet Quarry' } });
    // The name contains a tag, which must not get into the picture as markup, and fields left out
    // must not show up as "undefined".
    expect((await service.inject(`/pictures/beers/${bid}`)).body).not.toMatch(/<script|undefined/i);
  });

  // In a form `+` stands for a space, so the first name consists of blanks only.
  it.each([
    ['beer_name=+++&beer_type=1', 'enter the name'],
    ['beer_name=New&beer_type=999', 'this style'],
    ['beer_name=New&beer_type=1&beer_abv=strong', 'ABV'],
    ['beer_name=third bell&beer_type=1', 'already'],
  ])('refuses a beer with %s', async (form, sentence) => {
    const demo = await signIn('demo');
    expect((await demo.request('POST', '/beer/add', `brewery_id=101&${form}`)).meta.error_detail).toContain(sentence);
  });
});
