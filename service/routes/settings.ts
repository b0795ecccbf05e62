import type { Flag, UserSettings } from '../../src/core/records';
import type { Api } from '../api';
import { Refusal } from '../refusal';
import { storePicture } from '../uploads';
import type { Person } from '../world/types';

type Setter = (settings: UserSettings, value: Flag) => void;

/** The fields of a change, and what each of them sets. */
const setters: Record<string, Setter> = {
  account_private: (all, value) => (all.is_private = value),
  is_search: ({ settings }, value) => (settings.is_search = value),
  oc_privacy: ({ settings }, value) => (settings.is_oc_opt = value),
  badges_to_twitter: ({ settings }, value) => (settings.badge.badges_to_twitter = value),
  badges_to_facebook: ({ settings }, value) => (settings.badge.badges_to_facebook = value),
  checkins_to_twitter: ({ settings }, value) => (settings.checkin.checkin_to_twitter = value),
  checkins_to_facebook: ({ settings }, value) => (settings.checkin.checkin_to_facebook = value),
  checkins_to_4sq: ({ settings }, value) => (settings.checkin.checkin_to_foursquare = value),
  is_toast_option: ({ settings }, value) => (settings.notifications.toast = value),
  is_comment_option: ({ settings }, value) => (settings.notifications.comment = value),
  is_friend_option: ({ settings }, value) => (settings.notifications.friend = value),
};

/** The caller's settings, linked accounts and phones. */
export function settings({ world, get, post, open }: Api): void {
  get('/account/usersettings', ask => ({ user: ask.caller.settings }));
  post('/account/updatesettings', ask => {
    for (const [field, set] of Object.entries(setters)) {
      if (ask.has(field)) set(ask.caller.settings, ask.is(field) ? 1 : 0);
    }
    return {};
  });
  post('/account/updateavatar', async ask => {
    // After a sign-up with Facebook the picture's address comes in place of the picture.
    ask.caller.avatar = ask.has('facebook_url') ? '/pictures/people/miraholt' : (await storePicture(world, ask.request)).path;
    return {};
  });

  // Facebook, played by the town: one visitor, whose account is known once it has been linked.
  const linked = (token: string): Person | undefined => [...world.people.values()].find(person => person.facebook?.token === token);
  open.post('/account/checksocial', ask => {
    const person = linked(ask.text('social_token'));
    return person ? { result: 'existing', access_token: person.token } : { result: 'new', email: '' };
  });
  open.post('/helpers/facebook_call', ask => ({
    id: '70210',
    name: 'Fenna Brook',
    first_name: 'Fenna',
    last_name: 'Brook',
    email: 'fenna@skerrymouth.example',
    birthday: '04/17/1990',
    picture: { data: { url: ask.show.address('/pictures/people/miraholt'), is_silhouette: false } },
  }));
  get('/helpers/facebook_permissions', ask => {
    if (!ask.caller.facebook) throw new Refusal('No Facebook account is linked.', 404);
    return { data: [{ permission: 'publish_actions', status: 'granted' }] };
  });
  post('/account/addsocial', ask => {
    const token = ask.text('social_token');
    const owner = linked(token);
    if (owner && owner !== ask.caller) throw new Refusal('This Facebook account is linked to somebody else.');
    ask.caller.facebook = { token, id: ask.text('account_id') };
    ask.caller.settings.contact.facebook = ask.text('account_name');
    return {};
  });

  // Push devices: a push token belongs to one account at a time.
  const holder = (token: string) => [...world.people.values()].find(person => person.pushTokens.has(token));
  get('/helpers/check_push_device', ask => {
    const owner = holder(ask.text('device_udid'));
    return { result: owner && owner !== ask.caller ? 'duplicate-register' : 'ok' };
  });
  post('/helpers/checkvalidtoken', ask => ({ is_registered: holder(ask.text('push_token')) ? 'registered' : 'not-registered' }));
  const register = (person: Person, token: string, udid: string) => {
    holder(token)?.pushTokens.delete(token);
    person.pushTokens.set(token, udid);
    const { items } = person.settings.settings.push_devices.device_udid;
    if (udid && !items.some(device => device.device_udid === udid)) {
      items.push({ device_udid: udid, push_types: { toast: 1, comment: 1, friends: 1, badges: 1 } });
    }
  };
  for (const path of ['/helpers/register', '/helpers/updatepushdeviceid', '/helpers/primary_push']) {
    post(path, ask => {
      register(ask.caller, ask.text('push_token'), ask.text('device_udid'));
      return {};
    });
  }
  post('/account/updatepush', ask => {
    const { items } = ask.caller.settings.settings.push_devices.device_udid;
    const kinds = items.find(device => device.device_udid === ask.text('udid'))?.push_types;
    if (!kinds) throw new Refusal('This phone is not registered.');
    for (const kind of ['toast', 'comment', 'friends', 'badges'] as const)
      if (ask.has(`push_${kind}`)) kinds[kind] = ask.is(`push_${kind}`) ? 1 : 0;
    return {};
  });
  post('/helpers/removedevice', ask => {
    const devices = ask.caller.settings.settings.push_devices.device_udid;
    const udid = ask.text('device_udid');
    devices.items = devices.items.filter(device => device.device_udid !== udid);
    for (const [token, device] of ask.caller.pushTokens) if (device === udid) ask.caller.pushTokens.delete(token);
    return {};
  });
}
