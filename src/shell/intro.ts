import { Injectable, inject } from '@angular/core';
import { ApiService } from '../core/api/api-service';
import { PushService } from '../core/phone/push-service';
import { SettingsService } from '../core/settings/settings-service';
import { Overlays } from '../navigation/overlays';
import { Platform } from '../platform/platform';
import { Position } from '../platform/position';
import { Push } from '../platform/push';

export interface IntroFlags {
  firstTime: boolean;
  locationPermission: boolean;
  pushPermission: boolean;
}

/** The intro slides: all of them at the first start, later only those for permissions that are still missing. */
@Injectable({ providedIn: 'root' })
export class Intro {
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly position = inject(Position);
  private readonly push = inject(Push);
  private readonly pushSvc = inject(PushService);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  /** Which slides to show; usually none. Also sets up push notifications where that needs no permission prompt. */
  async check(): Promise<IntroFlags | undefined> {
    try {
      const { DISABLE_PUSH_NOTIFICATIONS, CHECKIN_WARNING, ENABLE_LOCATION } = this.settingsSvc;
      const [isPushOff, firstTime, wantsLocation] = await this.settingsSvc.localMulti(
        DISABLE_PUSH_NOTIFICATIONS,
        CHECKIN_WARNING,
        ENABLE_LOCATION,
      );
      const flags = { firstTime, pushPermission: false, locationPermission: false };
      if (this.platform.isDevice) {
        // With location services off, the permission cannot be read. Show that slide once, not at every start.
        const allowed = await this.position.permission().catch(() => (firstTime ? 'prompt' : 'granted'));
        flags.locationPermission = wantsLocation && allowed !== 'granted';
        if (!isPushOff) {
          // Only iOS needs the user's permission before push notifications can be set up. It asks once: whoever has declined is left alone.
          const pushes = this.platform.isIos ? await this.push.permission() : 'granted';
          flags.pushPermission = pushes === 'prompt';
          if (pushes === 'granted') void this.pushSvc.initPush();
        }
      }
      return Object.values(flags).includes(true) ? flags : undefined;
    } catch (error) {
      this.qv.logError(error);
      return undefined;
    }
  }

  /** Resolves when the user has finished the intro. Never rejects. */
  async show(flags: IntroFlags): Promise<void> {
    try {
      await this.overlays.modal('IntroExplainerPage', flags);
      await this.settingsSvc.local(this.settingsSvc.CHECKIN_WARNING, false);
    } catch (error) {
      this.qv.logError(error);
    }
  }
}
