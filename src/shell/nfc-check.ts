import { Injectable, inject } from '@angular/core';
import { ApiService } from '../core/api/api-service';
import { SettingsService } from '../core/settings/settings-service';
import { DeviceInfo } from '../platform/device-info';
import { Nfc } from '../platform/nfc';
import { Platform } from '../platform/platform';

/** Checks once whether the phone can read NFC tags, and on Android starts listening for them. */
@Injectable({ providedIn: 'root' })
export class NfcCheck {
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly device = inject(DeviceInfo);
  private readonly nfc = inject(Nfc);
  private readonly platform = inject(Platform);

  async setupNFC(): Promise<void> {
    const { NFC_ENABLED, NFC_CHECKED } = this.settingsSvc;
    try {
      const [isEnabled, isChecked] = await this.settingsSvc.localMulti(NFC_ENABLED, NFC_CHECKED);
      if (!isEnabled) {
        if (isChecked || !(await this.canHaveNfc())) return;
        const obstacle = await this.nfc.obstacle();
        await this.settingsSvc.local(obstacle ? NFC_CHECKED : NFC_ENABLED, true);
        if (obstacle) throw new Error(obstacle);
      }
      if (this.platform.isAndroid) this.qv.addNfcListener();
    } catch (error) {
      this.qv.logError(error);
    }
  }

  /** Always true for today's phone builds, which need a newer iOS. */
  private async canHaveNfc(): Promise<boolean> {
    return this.platform.isAndroid || (this.platform.isIos && parseFloat(await this.device.osVersion()) >= 11);
  }
}
