/*
 * Runs Connection against a faked ping and a fake clock, so that minutes of waiting pass at once
 * and requests can be counted. The first two tests drive the asking through missedAnswer and
 * foundNetwork. The others drive insist, which repeats failed work, and wake it by events or
 * passing time where it waits.
 */
import { TestBed } from '@angular/core/testing';
import { EventBus } from '../../navigation/events';
import { ApiResponse } from './api-response';
import { ApiService } from './api-service';
import { Connection } from './connection';

describe('Connection', () => {
  const ping = vi.fn(async () => false);
  const back = vi.fn();
  let connection: Connection;
  let events: EventBus;

  // The mocks are shared by the tests, so their recorded calls are cleared here. The clock is
  // faked before Connection can set a timer.
  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({ providers: [{ provide: ApiService, useValue: { ping } }] });
    connection = TestBed.inject(Connection);
    events = TestBed.inject(EventBus);
    events.subscribe('system:network-correct', back);
  });
  afterEach(() => vi.useRealTimers());

  it('asks at growing distances, however many requests got no answer, and tells once when the service is back', async () => {
    ping.mockResolvedValue(false);
    for (let i = 0; i < 9; i++) connection.missedAnswer();
    const asked: number[] = [];
    // Seconds until the next ping is due: the wait doubles from 2, and 64 is cut to 60. The
    // missedAnswer in each round adds no ping, since the outage is already known.
    for (const seconds of [0, 2, 4, 8, 16, 32, 60, 60]) {
      await vi.advanceTimersByTimeAsync(seconds * 1000);
      connection.missedAnswer();
      asked.push(ping.mock.calls.length);
    }
    expect(asked).toEqual([1, 2, 3, 4, 5, 6, 7, 8]);
    expect(back).not.toHaveBeenCalled();
    ping.mockResolvedValue(true);
    await vi.advanceTimersByTimeAsync(600_000);
    expect([ping.mock.calls.length, back.mock.calls.length]).toEqual([9, 1]);
  });

  it('takes a request that was lost alone for no outage, but a new network for one that has ended', async () => {
    ping.mockResolvedValue(true);
    connection.missedAnswer();
    await vi.advanceTimersByTimeAsync(600_000);
    expect([ping.mock.calls.length, back.mock.calls.length]).toEqual([1, 0]);
    // foundNetwork marks the service as lost before it asks, so the same good answer that
    // published nothing above now publishes once.
    connection.foundNetwork();
    await vi.advanceTimersByTimeAsync(600_000);
    expect([ping.mock.calls.length, back.mock.calls.length]).toEqual([2, 1]);
  });

  const lost = new ApiResponse('GET', 'https://x.example', 0);
  const refused = new ApiResponse('GET', 'https://x.example', 400, new Headers({ 'Content-Type': 'application/json' }), '{"meta":{}}');
  it.each([
    ['until it succeeds', [lost, lost, undefined], 3, lost],
    ['until it is refused', [lost, refused], 2, lost],
    ['once when it is refused at once', [refused], 1, refused],
  ])('does background work %s, and tells only of the first failure', async (_, outcomes, times, told) => {
    const work = vi.fn(async () => {
      const error = outcomes[work.mock.calls.length - 1];
      if (error) throw error;
    });
    const failure = vi.fn();
    void connection.insist(work, failure);
    for (let i = 0; i < 5; i++) {
      await vi.advanceTimersByTimeAsync(0);
      events.publish('system:network-correct');
    }
    expect([work.mock.calls.length, failure.mock.calls]).toEqual([times, [[told]]]);
  });

  it('does background work again when the service itself has failed, though nothing tells when it has recovered', async () => {
    ping.mockResolvedValue(true);
    const failed = new ApiResponse('GET', 'https://x.example', 500, refused.headers, refused.text);
    const work = vi
      .fn(async () => {})
      .mockRejectedValueOnce(failed)
      .mockRejectedValueOnce(failed);
    void connection.insist(work, () => undefined);
    // insist doubles its own wait before using it, so the retries come after 4 and then 8 seconds.
    // The ping succeeds without publishing, so only these timers wake it.
    await vi.advanceTimersByTimeAsync(600_000);
    expect(work).toHaveBeenCalledTimes(3);
  });

  it('repeats at once what was sent before the network came back and failed after that', async () => {
    // The first attempt publishes the event and then rejects, so insist sees a changed count of
    // returns and repeats without waiting. The clock stands still here: a wait would leave the
    // test hanging.
    const outcomes = [
      () => Promise.resolve().then(() => (events.publish('system:network-correct'), Promise.reject(lost))),
      async () => undefined,
    ];
    const work = vi.fn(() => outcomes[work.mock.calls.length - 1]());
    await connection.insist(work, () => undefined);
    expect(work).toHaveBeenCalledTimes(2);
  });

  it('does no background work for a user who has signed out', async () => {
    const work = vi.fn(() => Promise.reject(lost));
    const ended = connection.insist(work, () => undefined);
    await vi.advanceTimersByTimeAsync(0);
    // Logout ends the wait and drops both subscriptions, so the next event starts nothing.
    events.publish('user:logout');
    events.publish('system:network-correct');
    await ended;
    expect(work).toHaveBeenCalledTimes(1);
  });
});
