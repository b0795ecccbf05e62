/*
 * Registers phones for push messages and keeps two records of them in step: the person's
 * `pushTokens`, from token to device id, and the device list in the settings, which holds the
 * kinds of message wanted. Registration writes both, removal clears both, and the switches in
 * between touch the list alone.
 */
import { ApiError } from '../api-error';
import type { Router } from '../router';
import type { Person } from '../world/types';

/** Push devices. A push token belongs to one account at a time. */
export function pushRoutes({ world, get, post }: Router): void {
  // Searches all accounts, so it also finds a token that somebody other than the caller holds.
  const holder = (token: string) => [...world.people.values()].find(person => person.pushTokens.has(token));
  get('/helpers/check_push_device', request => {
    const owner = holder(request.text('device_udid'));
    return { result: owner && owner !== request.caller ? 'duplicate-register' : 'ok' };
  });
  post('/helpers/checkvalidtoken', request => ({ is_registered: holder(request.text('push_token')) ? 'registered' : 'not-registered' }));
  const register = (person: Person, token: string, udid: string) => {
    // Must run before the `set` below: it takes the token from whoever holds it, and so keeps it
    // with one account. If the holder is the caller, the token is simply written anew.
    holder(token)?.pushTokens.delete(token);
    person.pushTokens.set(token, udid);
    const { items } = person.settings.settings.push_devices.device_udid;
    // A known device keeps the kinds its owner chose; a new one starts with all of them on.
    // Without a device id the token is kept but no list entry is made.
    if (udid && !items.some(device => device.device_udid === udid)) {
      items.push({ device_udid: udid, push_types: { toast: 1, comment: 1, friends: 1, badges: 1 } });
    }
  };
  for (const path of ['/helpers/register', '/helpers/updatepushdeviceid', '/helpers/primary_push']) {
    post(path, request => {
      // The device id is looked up while the former holder still has the token, since `register`
      // deletes it there.
      const token = request.text('push_token');
      // A token that moves from another account comes without its device id.
      register(request.caller, token, request.text('device_udid') || (holder(token)?.pushTokens.get(token) ?? ''));
      return {};
    });
  }
  post('/account/updatepush', request => {
    const { items } = request.caller.settings.settings.push_devices.device_udid;
    const kinds = items.find(device => device.device_udid === request.text('udid'))?.push_types;
    if (!kinds) throw new ApiError('This phone is not registered.');
    // Kinds that were not sent keep their value.
    for (const kind of ['toast', 'comment', 'friends', 'badges'] as const)
      if (request.has(`push_${kind}`)) kinds[kind] = request.flag(`push_${kind}`) ? 1 : 0;
    return {};
  });
  post('/helpers/removedevice', request => {
    const devices = request.caller.settings.settings.push_devices.device_udid;
    const udid = request.text('device_udid');
    devices.items = devices.items.filter(device => device.device_udid !== udid);
    // One device can have several tokens, so the loop goes on after a match. Deleting from a Map
    // while iterating over it is allowed.
    for (const [token, device] of request.caller.pushTokens) if (device === udid) request.caller.pushTokens.delete(token);
    return {};
  });
  post('/helpers/store_push', () => ({}));
}
