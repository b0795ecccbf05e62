import type { SubscribeStatus } from '../records';

const saving = new WeakMap<SubscribeStatus, Promise<void>>();

/**
 * Saves another choice of alerts. `status` shows at once whether any are on, and goes back when that fails. Changes of one status follow
 * each other, so that the last choice holds and a failed one goes back to what the server has. Rejects when its own request fails. `share`
 * gives this status to all records of the thing.
 */
export async function changeAlerts(
  status: SubscribeStatus,
  isOn: boolean,
  save: () => Promise<SubscribeStatus>,
  share: () => void,
): Promise<void> {
  share();
  const change = saveAfter(saving.get(status), status, isOn, save);
  saving.set(status, change);
  try {
    await change;
  } finally {
    if (saving.get(status) === change) saving.delete(status);
    // A record may have been loaded meanwhile.
    share();
  }
}

async function saveAfter(
  earlier: Promise<void> | undefined,
  status: SubscribeStatus,
  isOn: boolean,
  save: () => Promise<SubscribeStatus>,
): Promise<void> {
  if (earlier) {
    status.is_subscribed = isOn;
    await earlier.catch(() => undefined);
  }
  const confirmed = status.is_subscribed;
  status.is_subscribed = isOn;
  try {
    // The response may leave the type out.
    Object.assign(status, { subscribe_type: undefined }, await save());
  } catch (error) {
    status.is_subscribed = confirmed;
    throw error;
  }
}
