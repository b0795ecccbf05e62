/*
 * Supplies the settings, serving types, countries, position and messages that a client needs at
 * its start, and acknowledges its reports without storing them. The anonymous routes work before a
 * sign-in, while the others read from the caller.
 */
import { items } from '../format';
import type { Router } from '../router';
import { countries, countryId } from '../world/countries';

/** What the app requests and reports when it starts. */
export function startupRoutes({ world, get, post, anonymous }: Router): void {
  // Shared by the routes whose reports have no effect here.
  const acknowledge = () => ({});

  anonymous.get('/ping', acknowledge);
  anonymous.get('/helpers/list_user_countries', () =>
    items(countries.map(country_name => ({ country_id: countryId(country_name), country_name }))),
  );
  anonymous.post('/helpers/store_app_opens', acknowledge);

  // Carries just the check-in part of the caller's settings, not the whole object.
  get('/helpers/appInit', request => ({
    settings: { user: { settings: { checkin: request.caller.settings.settings.checkin } } },
    servingTypes: request.records.servings(),
    appConfig: [{ name: 'local_badge_setting_tile', setting: true }],
    emailVerify: { is_email_verified: request.caller.user_name !== 'newcomer' },
    features: { check_in_comment_extend: false, comment_extended: false },
  }));
  get('/helpers/appKeys', () => ({ algolia: { app_id: 'quorvel', search_key: 'local' } }));
  // Gives the harbour as the position, whatever address the request came from.
  get('/helpers/ip', () => ({ http_code: 200, data: { latitude: world.harbour.lat, longitude: world.harbour.lng } }));
  get('/account/messages', ({ caller }) => items(caller.messages));
  post('/account/hidemessage/:id', request => {
    // The parameter is text, so the id is turned into text before comparing. An unknown id changes
    // nothing and still succeeds.
    request.caller.messages = request.caller.messages.filter(({ message_id }) => String(message_id) !== request.param());
    return {};
  });
  for (const path of ['/helpers/store_user_app_version', '/helpers/updatelocation']) {
    post(path, acknowledge);
  }
}
