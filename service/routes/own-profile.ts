/*
 * Writes the caller's own name, contact details, password and pictures straight onto the person
 * object of the request. Each handler answers with an empty object, so a client has to fetch the
 * profile again to see the outcome. Picture uploads go through `storePicture`, and just the path
 * it returns is kept on the person.
 */
import { validEmail, validPassword, validUserName } from '../account-rules';
import { ApiError } from '../api-error';
import type { Router } from '../router';
import { storePicture } from '../uploads';

/** Changes to the caller's profile, photos and credentials. The access token stays valid through all of them. */
export function ownProfileRoutes({ world, post }: Router): void {
  post('/account/updateprofile', request => {
    const { caller } = request;
    if (request.has('email_address')) caller.email = validEmail(world, request.text('email_address'), caller);
    // Fields that were not sent stay as they are, while a field sent empty is stored as an empty
    // text.
    for (const field of ['first_name', 'last_name', 'location', 'bio'] as const) {
      if (request.has(field)) caller[field] = request.text(field).trim();
    }
    return {};
  });
  post('/account/updateusername', request => {
    request.caller.user_name = validUserName(world, request.text('user_name'), request.caller);
    return {};
  });
  post('/account/changepassword', request => {
    if (request.text('old_password') !== request.caller.password) throw new ApiError('Your current password is not right.');
    request.caller.password = validPassword(request.text('new_password'));
    return {};
  });

  // With `facebook_url` present the request body is not stored at all, and a fixed picture path is
  // used.
  post('/account/updateavatar', async request => {
    // After a sign-up with Facebook the picture's address comes in place of the picture.
    request.caller.avatar = request.has('facebook_url') ? '/pictures/people/miraholt' : (await storePicture(world, request.raw)).path;
    return {};
  });
  post('/account/deleteavatar', ({ caller }) => {
    // `face` goes along with `avatar`, since the people pictures are drawn from it.
    caller.avatar = caller.face = undefined;
    return {};
  });
  post('/account/updatecover', async request => {
    // The path is assigned after the upload has been stored, so a failed upload leaves the former
    // cover in place.
    request.caller.cover = (await storePicture(world, request.raw)).path;
    return {};
  });
  post('/account/deletecover', ({ caller }) => {
    caller.cover = undefined;
    return {};
  });
}
