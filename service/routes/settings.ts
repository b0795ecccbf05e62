/*
 * Reads and changes the caller's preferences. On/off settings go through the `setters` table,
 * which maps the flat names of the form to places in the nested settings object; free preferences
 * live in a map by name. Changes are made in place on the person, so the next read shows them.
 */
import type { Flag, UserSettings } from '../../src/core/records';
import { ApiError } from '../api-error';
import { items } from '../format';
import type { Router } from '../router';

/**
 * Receives the whole settings object, because not all fields lie at the same depth.
 */
type Setter = (settings: UserSettings, value: Flag) => void;

/** The form fields of an update, and what each of them sets. */
const setters: Record<string, Setter> = {
  // The one field here that sits at the top level; the rest are under `settings`.
  account_private: (all, value) => (all.is_private = value),
  is_search: ({ settings }, value) => (settings.is_search = value),
  oc_privacy: ({ settings }, value) => (settings.is_oc_opt = value),
  badges_to_twitter: ({ settings }, value) => (settings.badge.badges_to_twitter = value),
  badges_to_facebook: ({ settings }, value) => (settings.badge.badges_to_facebook = value),
  checkins_to_twitter: ({ settings }, value) => (settings.checkin.checkin_to_twitter = value),
  checkins_to_facebook: ({ settings }, value) => (settings.checkin.checkin_to_facebook = value),
  // Form and stored names differ (`4sq` and `foursquare`, `checkins` and `checkin`), so the table
  // cannot be replaced by using the field as the key.
  checkins_to_4sq: ({ settings }, value) => (settings.checkin.checkin_to_foursquare = value),
  is_toast_option: ({ settings }, value) => (settings.notifications.toast = value),
  is_comment_option: ({ settings }, value) => (settings.notifications.comment = value),
  is_friend_option: ({ settings }, value) => (settings.notifications.friend = value),
};

/** The caller's settings. */
export function settingsRoutes({ get, post }: Router): void {
  // The number of blocked people is worked out on each read and is not part of the stored
  // settings.
  get('/account/usersettings', ({ caller }) => ({ user: { ...caller.settings, user_block_count: caller.blocks.size } }));
  get('/user/prefs', ({ caller }) => items([...caller.prefs.values()]));
  post('/user/prefs', request => {
    const pref_name = request.text('pref_name');
    if (!pref_name) throw new ApiError('A preference needs a name.');
    // Saving a name again replaces the whole entry, its attribute included.
    request.caller.prefs.set(pref_name, { pref_name, pref_value: request.text('pref_value'), pref_attr: request.text('pref_attr') });
    return {};
  });
  post('/beer/subscribewish', request => {
    request.caller.settings.wish_list_subscribe_status = request.flag('toggle_option') ? 1 : 0;
    return {};
  });
  post('/account/updatesettings', request => {
    for (const [field, set] of Object.entries(setters)) {
      // An absent field is skipped, so a form with a single switch leaves the others alone. Flags
      // are stored as 1 or 0, not as booleans.
      if (request.has(field)) set(request.caller.settings, request.flag(field) ? 1 : 0);
    }
    return {};
  });
}
