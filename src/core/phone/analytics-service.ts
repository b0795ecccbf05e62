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

  _collectUserId(id: string | undefined): void {
    this.userId = id;
  }

  trackPage(name: string): void {
    this.sendToGoogle({ screen: name });
    this.sendToFlurry({ event: 'Page vistied', parameters: { event: name } });
    this.sendToFlurry({ pageView: true });
  }

  trackEvent(action: string, category?: string): void {
    this.sendToGoogle({ category: category || 'click', action });
    this.sendToFlurry({ event: category || 'Click', parameters: { event: action } });
  }

  setFlurryLocation(latitude: number, longitude: number): void {
    this.sendToFlurry({ location: { latitude, longitude } });
  }

  private idOf(ios: string, android: string): string {
    if (!this.platform.isDevice) return '';
    return this.platform.isIos ? ios : this.platform.isAndroid ? android : '';
  }

  private sendToGoogle(payload: object): void {
    if (this.trackingId) send({ trackingId: this.trackingId, userId: this.userId, ...payload });
  }

  private sendToFlurry(payload: object): void {
    if (this.flurryKey) send({ apiKey: this.flurryKey, ...payload });
  }
}

/** Fire and forget: a lost event does no harm. */
function send(payload: object): void {
  if (buildSettings.analyticsAddress) navigator.sendBeacon(buildSettings.analyticsAddress, JSON.stringify(payload));
}
