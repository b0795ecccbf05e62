/*
 * Checks linking an account to outside services: the form of the linking page, which answers with
 * a redirect, and the social sign-in, which is linked, found and unlinked again.
 */
import { expect, it } from 'vitest';
import type { UserSettings } from '../src/core/records';
import { service, signIn } from './test-client';

// `%40` is an @ and `+` a space, so the fourth row sends a blank name. The third has a free name
// as well, which shows that a denial takes precedence.
it.each([
  ['a free name', 'account=%40robin', true, 'success', '@robin'],
  ["somebody else's name", 'account=%40miraholt', true, 'dupe', ''],
  ['a denial', 'account=%40robin&deny=', true, 'denied', ''],
  ['no name', 'account=+', true, 'error', ''],
  ['an unknown access token', 'account=%40robin', false, 'error', ''],
])('the linking page answers %s', async (_, payload, isSignedIn, result, linked) => {
  const demo = await signIn('demo');
  const { headers } = await service.inject({
    method: 'POST',
    url: `/auth/twitter/?access_token=${isSignedIn ? demo.token : 'unknown'}`,
    headers: { 'content-type': 'application/x-www-form-urlencoded' },
    payload,
  });
  expect(headers.location).toBe(`/account/settings/social?result=${result}`);
  // This reads demo's account even when the form was sent with an unknown token, and so proves
  // that nothing was linked.
  expect((await demo.get<{ user: UserSettings }>('/account/usersettings')).user.contact.twitter).toBe(linked);
});

it('an unlinked Facebook account no longer signs in', async () => {
  const demo = await signIn('demo');
  const form = 'social_type=facebook&social_token=t&account_id=1&account_name=Robin';
  // The same form is used throughout, so the change from `existing` to `new` can only come from
  // the removal.
  await demo.post('/account/addsocial', form);
  expect(await demo.post('/account/checksocial', form)).toMatchObject({ result: 'existing' });
  await demo.post('/account/removesocial', 'social_type=facebook');
  expect(await demo.post('/account/checksocial', form)).toMatchObject({ result: 'new' });
});
