import { TestBed } from '@angular/core/testing';
import { EventBus, Topic } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';
import { DeviceInfo } from '../../platform/device-info';
import { Platform } from '../../platform/platform';
import { Push, PushMessage } from '../../platform/push';
import { ApiResponse } from '../api/api-response';
import { ApiService } from '../api/api-service';
import { PushService } from './push-service';

describe('PushService', () => {
  const published: [Topic, unknown][] = [];
  const sent: [string, object?][] = [];
  const replies: Record<string, object | (() => object)> = {};
  let listeners: {
    token?: (token: string) => void;
    error?: (error: string) => void;
    message?: (message: PushMessage, button?: string) => void;
  };
  let answer: { value: true } | undefined;
  let service: PushService;
  const push = {
    isAvailable: true,
    offerActions: vi.fn(async () => undefined),
    register: vi.fn(async () => undefined),
    onToken: (callback: (token: string) => void) => ((listeners.token = callback), () => delete listeners.token),
    onError: (callback: (error: string) => void) => ((listeners.error = callback), () => delete listeners.error),
    onMessage: (callback: (message: PushMessage, button?: string) => void) => (
      (listeners.message = callback),
      () => delete listeners.message
    ),
  };
  const request = async (url: string, form?: object) => {
    sent.push(form ? [url, form] : [url]);
    const reply = replies[url.split('?')[0]];
    if (reply instanceof Error || reply instanceof ApiResponse) throw reply;
    return typeof reply === 'function' ? reply() : (reply ?? {});
  };
  const qv = { get: request, post: request, ping: async () => true, logError: vi.fn(), displayError: vi.fn(), visitURL: vi.fn() };

  beforeEach(() => {
    vi.useFakeTimers();
    localStorage.clear();
    vi.clearAllMocks();
    published.length = sent.length = 0;
    for (const url of Object.keys(replies)) delete replies[url];
    listeners = {};
    answer = undefined;
    TestBed.configureTestingModule({
      providers: [
        { provide: Platform, useValue: { isDevice: true, isIos: true } },
        {
          provide: DeviceInfo,
          useValue: { model: async () => 'X1', osVersion: async () => '9', id: async () => 'id', platformName: () => 'iOS' },
        },
        { provide: Push, useValue: push },
        { provide: ApiService, useValue: qv },
        {
          provide: Overlays,
          useValue: {
            alert: async () => answer,
            toast: async () => undefined,
            loading: { during: (work: () => unknown) => work(), pausedFor: (ask: () => unknown) => ask() },
          },
        },
      ],
    });
    service = TestBed.inject(PushService);
    const events = TestBed.inject(EventBus);
    vi.spyOn(events, 'publish').mockImplementation((topic: Topic, payload?: unknown) => void published.push([topic, payload]));
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  const message = (foreground: boolean, fields: object): PushMessage => ({ title: 'News', additionalData: { foreground, ...fields } });

  it.each([
    [
      true,
      { pushType: 'friend' },
      [
        ['profile:pending', 1],
        ['tab:friends', 1],
      ],
    ],
    [
      true,
      { pushType: 'eventlist' },
      [
        ['system:notification:update', 'venue'],
        ['tab:notifications', 1],
      ],
    ],
    [
      true,
      { pushType: 'pushTest' },
      [
        ['system:notification:update', ''],
        ['tab:notifications', 1],
      ],
    ],
    [false, { pushType: 'checkin', action_id: 123, push_id: '0' }, [['system:notification', { pageType: 'detail', actionId: '123' }]]],
    [false, { extras: { pushType: 'friend', action_id: 'ann' } }, [['system:notification', { pageType: 'profile', actionId: 'ann' }]]],
    [false, { pushType: 'pushTest' }, []],
    [false, { pushType: 'badgenotice', action_id: 'https://x' }, []],
  ])('in front %s: %j', async (foreground, fields, events) => {
    service.handlePushAlert(message(foreground, fields));
    await vi.advanceTimersByTimeAsync(500);
    expect(published).toEqual(events);
    expect(sent).toEqual([]);
  });

  it('tells the server of an opened message that has a number', () => {
    service.handlePushAlert(message(false, { pushType: 'checkin', action_id: '1', push_id: '42' }));
    expect(sent).toEqual([['/helpers/store_push', { push_id: 42 }]]);
  });

  describe('"push:complete" comes once', () => {
    it.each<[string, () => void, string[]]>([
      [
        'for a new phone',
        () => ((replies['/helpers/checkvalidtoken'] = { is_registered: 'not-registered' }), listeners.token!('t')),
        ['check_push_device', 'checkvalidtoken', 'register'],
      ],
      ['for a known phone', () => listeners.token!('t'), ['check_push_device', 'checkvalidtoken', 'updatepushdeviceid']],
      ['when the check fails', () => ((replies['/helpers/check_push_device'] = new Error()), listeners.token!('t')), ['check_push_device']],
      [
        'when another account keeps the phone',
        () => ((replies['/helpers/check_push_device'] = { result: 'duplicate-register' }), listeners.token!('t')),
        ['check_push_device'],
      ],
      [
        'when this account takes the phone over',
        () => (
          (answer = { value: true }),
          (replies['/helpers/check_push_device'] = { result: 'duplicate-register' }),
          listeners.token!('t')
        ),
        ['check_push_device', 'primary_push'],
      ],
      ['when the push service fails', () => listeners.error!('no'), []],
      ['when the push service is silent', () => vi.advanceTimersByTime(30_000), []],
    ])('%s', async (_, happen, requests) => {
      await service.initPush();
      expect(published).toEqual([]);
      happen();
      await vi.advanceTimersByTimeAsync(60_000);
      expect(published).toEqual([['push:complete', undefined]]);
      expect(sent.map(([url]) => /\/helpers\/(\w+)/.exec(url)![1])).toEqual(requests);
    });

    it('when the user allows no notifications', async () => {
      push.register.mockRejectedValueOnce(new Error('Not allowed'));
      await service.initPush();
      expect(published).toEqual([['push:complete', undefined]]);
    });
  });

  const turnOff = () => localStorage.setItem('CapacitorStorage.disablePush', 'true');

  it.each([
    ['has turned notifications off', turnOff],
    ['has begun anew', () => service.initPush()],
  ])('repeats a registration that the server could not take until the user %s', async (_, change) => {
    vi.spyOn(console, 'error').mockReturnValue();
    const address = '/helpers/checkvalidtoken';
    const headers = new Headers({ 'Content-Type': 'application/json' });
    replies[address] = new ApiResponse('POST', `https://api.example${address}`, 500, headers, '{"meta":{},"response":{}}');
    const tries = () => sent.filter(([url]) => url === address).length;
    await service.initPush();
    listeners.token!('t');
    await vi.advanceTimersByTimeAsync(5_000);
    expect(tries()).toBe(2);
    await change();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(tries()).toBe(2);
  });

  it.each([
    ['check_push_device', { result: 'duplicate-register' }],
    ['checkvalidtoken', { is_registered: 'not-registered' }],
  ])('goes no further when the user turns notifications off during "%s"', async (request, reply) => {
    answer = { value: true };
    replies[`/helpers/${request}`] = () => (turnOff(), reply);
    await service.initPush();
    listeners.token!('t');
    await vi.advanceTimersByTimeAsync(0);
    expect(sent.at(-1)![0]).toContain(request);
    expect(published).toEqual([['push:complete', undefined]]);
  });

  it.each([
    [{ toasts: { auth_toast: false } }, 1],
    [{ toasts: { auth_toast: true } }, 0],
  ])('toasts a check-in from its notification only once: %j', async (checkin, toasts) => {
    replies['/checkin/view/7'] = { checkin: { beer: {}, brewery: {}, media: { items: [] }, ...checkin } };
    await service.initPush();
    listeners.message!(message(false, { action_id: '7' }), 'toastCheckin');
    await vi.advanceTimersByTimeAsync(500);
    expect(sent.filter(([url]) => url.startsWith('/checkin/toast'))).toHaveLength(toasts);
    expect(published).toEqual([['system:notification', { pageType: 'detail', actionId: '7' }]]);
  });
});
