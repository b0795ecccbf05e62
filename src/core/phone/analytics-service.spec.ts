import { TestBed } from '@angular/core/testing';
import { Platform } from '../../platform/platform';
import { buildSettings } from '../build-settings';
import { AnalyticsService } from './analytics-service';

describe('AnalyticsService', () => {
  const { analyticsAddress, iosTrackingId, iosFlurryKey, androidTrackingId, androidFlurryKey } = buildSettings;
  const google = { trackingId: iosTrackingId, userId: '42' };
  const flurry = { apiKey: iosFlurryKey };

  beforeEach(() => void (buildSettings.analyticsAddress = 'https://analytics.example'));
  afterEach(() => void (buildSettings.analyticsAddress = analyticsAddress));

  it.each<[string, string, (svc: AnalyticsService) => void, object[]]>([
    [
      'a page view',
      'ios',
      svc => svc.trackPage('BeerPage'),
      [
        { ...google, screen: 'BeerPage' },
        { ...flurry, event: 'Page vistied', parameters: { event: 'BeerPage' } },
        { ...flurry, pageView: true },
      ],
    ],
    [
      'an event',
      'ios',
      svc => svc.trackEvent('Beer:Share'),
      [
        { ...google, category: 'click', action: 'Beer:Share' },
        { ...flurry, event: 'Click', parameters: { event: 'Beer:Share' } },
      ],
    ],
    [
      'an event of a category',
      'android',
      svc => svc.trackEvent('no camera', 'cameraError'),
      [
        { trackingId: androidTrackingId, userId: '42', category: 'cameraError', action: 'no camera' },
        { apiKey: androidFlurryKey, event: 'cameraError', parameters: { event: 'no camera' } },
      ],
    ],
    ['the position', 'ios', svc => svc.setFlurryLocation(52, 4), [{ ...flurry, location: { latitude: 52, longitude: 4 } }]],
    ['nothing', 'browser', svc => svc.trackPage('BeerPage'), []],
  ])('sends %s (%s)', async (_, platform, report, expected) => {
    const sent: unknown[] = [];
    navigator.sendBeacon = (address, body) => {
      expect(address).toBe('https://analytics.example');
      return sent.push(JSON.parse(body as string)) > 0;
    };
    const phone = { isDevice: platform !== 'browser', isIos: platform === 'ios', isAndroid: platform === 'android' };
    TestBed.configureTestingModule({ providers: [{ provide: Platform, useValue: phone }] });
    const service = TestBed.inject(AnalyticsService);
    await service._initGoogleAnalytics();
    await service._initFlurryAnalytics();
    service._collectUserId('42');
    report(service);
    expect(sent).toEqual(expected);
  });
});
