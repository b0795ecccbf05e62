/*
 * Registers signing in and signing up, which need no access token, and answers both with the token
 * for later requests. A sign-up passes its fields through the account rules before the person is
 * added, so a refusal leaves the world unchanged.
 */
import { randomBytes } from 'node:crypto';
import { checkAge, validEmail, validPassword, validUserName } from '../account-rules';
import { ApiError } from '../api-error';
import type { Router } from '../router';

/** Signing in and signing up. */
export function accountRoutes({ world, anonymous }: Router): void {
  anonymous.post('/xauth', request => {
    const person = world.personNamed(request.text('user_name'));
    // An unknown name and a wrong password get the same answer.
    if (!person || person.password !== request.text('user_password')) throw new ApiError('Your username or password is not right.');
    return { access_token: person.token };
  });

  anonymous.post('/account/add', request => {
    const user_name = validUserName(world, request.text('user_name'));
    const password = validPassword(request.text('password'));
    const email = validEmail(world, request.text('email_address'));
    // Its result is not used: it can stop the sign-up only by throwing, so it must stay ahead of
    // addPerson.
    checkAge(request.text('user_birthday'));
    const person = world.addPerson({
      user_name,
      password,
      email,
      // Not derived from the credentials, which may be those that a renamed account once had.
      token: randomBytes(20).toString('hex'),
      first_name: request.text('first_name') || user_name,
      last_name: request.text('last_name'),
    });
    return { access_token: person.token };
  });
}
