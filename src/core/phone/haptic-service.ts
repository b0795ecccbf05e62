import { Injectable, inject } from '@angular/core';
import { Haptics } from '../../platform/haptics';
import { Platform } from '../../platform/platform';
import { report } from '../api/report';
import { SettingsService } from '../settings/settings-service';

/** Haptic feedback, unless the user has switched it off. */
@Injectable({ providedIn: 'root' })
export class HapticService {
  private readonly haptics = inject(Haptics);
  private readonly platform = inject(Platform);
  private readonly settingsSvc = inject(SettingsService);

  haptic(): void {
    void this.play(() => this.haptics.tap());
  }

  hapticSuccess(): void {
    if (this.platform.isIos) void this.play(() => this.haptics.notify('success'));
  }

  hapticError(): void {
    if (this.platform.isIos) void this.play(() => this.haptics.notify('error'));
  }

  private async play(feedback: () => Promise<void>): Promise<void> {
    if (!this.platform.isDevice) return;
    try {
      if (await this.settingsSvc.local(this.settingsSvc.HAPTIC_ENABLED)) await feedback();
    } catch (error) {
      report(error);
    }
  }
}
