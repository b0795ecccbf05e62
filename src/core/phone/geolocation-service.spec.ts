import { TestBed } from '@angular/core/testing';
import { Overlays } from '../../navigation/overlays';
import { Platform } from '../../platform/platform';
import { Position } from '../../platform/position';
import { GeolocationService } from './geolocation-service';

describe('GeolocationService', () => {
  const here = { latitude: 52, longitude: 4 };
  const provider = { current: vi.fn(async () => here) };
  const overlays = {
    alert: vi.fn(async (_: { subHeader?: string; detail?: HTMLElement }) => undefined),
    unlessOpen: (_: string, open: () => unknown) => open(),
  };

  function serviceOn(platform: 'ios' | 'android' | 'browser'): GeolocationService {
    const phone = { isDevice: platform !== 'browser', isIos: platform === 'ios', isAndroid: platform === 'android' };
    const fakes = [
      { provide: Platform, useValue: phone },
      { provide: Position, useValue: provider },
      { provide: Overlays, useValue: overlays },
    ];
    return TestBed.configureTestingModule({ providers: fakes }).inject(GeolocationService);
  }
  const set = (key: string, value: unknown) => localStorage.setItem(`CapacitorStorage.${key}`, JSON.stringify(value));

  beforeEach(() => {
    localStorage.clear();
    vi.clearAllMocks();
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it('asks nobody while location is switched off in the app', async () => {
    set('locationAccepted', false);
    const service = serviceOn('ios');
    for (const force of [false, true]) expect(await service.getCurrentPosition({}, force)).toBeUndefined();
    expect(provider.current).not.toHaveBeenCalled();
  });

  it('shares a position for two minutes, unless a fresh one is forced', async () => {
    vi.useFakeTimers({ toFake: ['Date'] });
    const service = serviceOn('browser');
    const start = Date.now();
    for (const [second, force, asked] of [
      [0, false, 1],
      [119, false, 1],
      [119, true, 2],
      [240, false, 3],
    ] as const) {
      vi.setSystemTime(start + second * 1000);
      expect(await service.getCurrentPosition({}, force)).toEqual(here);
      expect(provider.current).toHaveBeenCalledTimes(asked);
    }
  });

  it.each([
    ['android', true, false],
    ['android', false, true],
    ['ios', true, true],
  ] as const)('on %s with enhanced location %s', async (platform, enhanced, enableLocationFallback) => {
    set('use_native_location', enhanced);
    await serviceOn(platform).getCurrentPosition({ timeout: 50 });
    expect(provider.current).toHaveBeenCalledWith({ timeout: 50, enableHighAccuracy: true, maximumAge: 60_000, enableLocationFallback });
  });

  it('answers the position although it cannot be kept', async () => {
    const service = serviceOn('browser');
    await service.getCurrentPosition();
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new Error('full');
    });
    expect(await service.getCurrentPosition({}, true)).toEqual(here);
  });

  it.each([
    ['location is off in the app', undefined, {}, /You have disabled Quorvel/],
    ['location is off, in the words of the caller', undefined, { whenDisabled: 'It is off.' }, /It is off/],
    ['the phone refuses', { code: 1 }, {}, /have not allowed/],
    ['something else fails', new Error('broken'), {}, /No luck/],
  ])('tells the user once why there is no position when %s', async (_, error, options, told) => {
    vi.spyOn(console, 'error').mockReturnValue();
    if (error) provider.current.mockRejectedValueOnce(error);
    else set('locationAccepted', false);
    expect(await serviceOn('browser').locate('No luck.', options)).toBeUndefined();
    await vi.waitFor(() => expect(overlays.alert).toHaveBeenCalledOnce());
    const [{ subHeader, detail }] = overlays.alert.mock.lastCall!;
    expect(subHeader ?? detail?.textContent).toMatch(told);
  });

  it.each([
    ['ios', 3, /not successful. Please try again/, 'Settings'],
    ['android', 'TIMEOUT', /disable Enhanced Location/, 'Settings'],
    ['android', 'GOOGLE_PLAY_OUTDATED', /out of date/, 'Update'],
    ['browser', 1, /have not allowed/, 'Settings'],
    ['browser', undefined, /unknown error/, 'Settings'],
  ] as const)('explains on %s the failure %s', (platform, code, subHeader, text) => {
    void serviceOn(platform).handleError({ code });
    expect(overlays.alert).toHaveBeenCalledWith(
      expect.objectContaining({ subHeader: expect.stringMatching(subHeader), choices: [{ text: 'Ok' }, { text, value: true }] }),
    );
  });
});
