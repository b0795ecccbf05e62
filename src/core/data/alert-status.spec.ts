/*
 * Tests two overlapping changes of one status, on and then off. Each save is answered by hand,
 * which fixes the order of events.
 */
import { describe, expect, it, vi } from 'vitest';
import type { SubscribeStatus } from '../records';
import { changeAlerts } from './alert-status';

describe('changeAlerts', () => {
  const all = { is_subscribed: true, subscribe_type: 'all' };
  const none = { is_subscribed: false, subscribe_type: 'none' };

  // In the second row the first save succeeds and the second fails, so the status ends at `all`,
  // which the server confirmed, and not at the `none` it began with.
  it.each([
    { first: undefined, second: undefined, end: none },
    { first: all, second: undefined, end: all },
    { first: undefined, second: none, end: none },
  ])('ends with what the server holds after two quick choices: $first, $second', async ({ first, second, end }) => {
    const status = { ...none } as SubscribeStatus;
    const replies: ((reply?: object) => void)[] = [];
    const save = () =>
      new Promise<SubscribeStatus>((resolve, reject) =>
        replies.push(reply => (reply ? resolve(reply as SubscribeStatus) : reject(new Error('Not now.')))),
      );
    const changes = Promise.allSettled([changeAlerts(status, true, save, vi.fn()), changeAlerts(status, false, save, vi.fn())]);
    expect(status.is_subscribed, 'the last choice shows at once').toBe(false);
    // The second save must not start before the first has settled.
    expect(replies).toHaveLength(1);
    replies[0]!(first);
    await expect.poll(() => replies.length).toBe(2);
    replies[1]!(second);
    await changes;
    expect(status).toEqual(end);
  });
});
