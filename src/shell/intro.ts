import { Injectable, inject } from '@angular/core';
import { ApiService } from '../core/api-service';
import { PushService } from '../core/push-service';
import { SettingsService } from '../core/settings-service';
import { Overlays } from '../navigation/overlays';
import { Platform } from '../platform/platform';
import { Position } from '../platform/position';
import { Push } from '../platform/push';

/** Explains the app at the first start, and later on only what the phone does not allow yet. */
@Injectable({ providedIn: 'root' })
export class Intro {
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly position = inject(Position);
  private readonly push = inject(Push);
  private readonly pushSvc = inject(PushService);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  /** Resolves when there is nothing (more) to explain. Never fails. */
  async setupAppIntro(): Promise<void> {
    try {
      const { DISABLE_PUSH_NOTIFICATIONS, CHECKIN_WARNING, ENABLE_LOCATION } = this.settingsSvc;
      const [isPushOff, firstTime, wantsLocation] = await this.settingsSvc.localMulti(
        DISABLE_PUSH_NOTIFICATIONS,
        CHECKIN_WARNING,
        ENABLE_LOCATION,
      );
      const flags = { firstTime, pushPermission: false, locationPermission: false };
      if (this.platform.isDevice) {
        flags.locationPermission = wantsLocation && (await this.position.permission()) !== 'granted';
        // Only iOS waits for the user's word before pushes can be set up.
        flags.pushPermission = !isPushOff && this.platform.isIos && (await this.push.permission()) !== 'granted';
        if (!isPushOff && !flags.pushPermission) void this.pushSvc.initPush();
      }
      if (!flags.firstTime && !flags.pushPermission && !flags.locationPermission) return;
      await this.overlays.modal('IntroExplainerPage', flags);
      await this.settingsSvc.local(CHECKIN_WARNING, false);
    } catch (error) {
      this.qv.logError(error);
    }
  }
}
