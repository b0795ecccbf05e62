import { Injectable, inject } from '@angular/core';
import { Platform } from '../../platform/platform';
import { buildSettings } from '../build-settings';

/** Reports usage to the two analytics back ends. One that has no id in this build receives nothing. */
@Injectable({ providedIn: 'root' })
export class AnalyticsService {
  private readonly platform = inject(Platform);
  private trackingId = '';
  private flurryKey = '';
  private userId?: string;

  async _initGoogleAnalytics(): Promise<void> {
    this.trackingId = this.idOf(buildSettings.iosTrackingId, buildSettings.androidTrackingId);
  }

  async _initFlurryAnalytics(): Promise<void> {
    this.flurryKey = this.idOf(buildSettings.iosFlurryKey, buildSettings.androidFlurryKey);
  }

  _collectUserId(id: string): void {
    this.userId = id;
  }

  trackPage(name: string): void {
    this.tellGoogle({ screen: name });
    this.tellFlurry({ event: 'Page vistied', parameters: { event: name } });
    this.tellFlurry({ pageView: true });
  }

  trackEvent(action: string, category?: string): void {
    this.tellGoogle({ category: category || 'click', action });
    this.tellFlurry({ event: category || 'Click', parameters: { event: action } });
  }

  setFlurryLocation(latitude: number, longitude: number): void {
    this.tellFlurry({ location: { latitude, longitude } });
  }

  private idOf(ios: string, android: string): string {
    if (!this.platform.isDevice) return '';
    return this.platform.isIos ? ios : this.platform.isAndroid ? android : '';
  }

  private tellGoogle(fact: object): void {
    if (this.trackingId) send({ trackingId: this.trackingId, userId: this.userId, ...fact });
  }

  private tellFlurry(fact: object): void {
    if (this.flurryKey) send({ apiKey: this.flurryKey, ...fact });
  }
}

/** Fire and forget: a lost event does no harm. */
function send(fact: object): void {
  if (buildSettings.analyticsAddress) navigator.sendBeacon(buildSettings.analyticsAddress, JSON.stringify(fact));
}
