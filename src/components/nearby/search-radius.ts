import { inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { Formats } from '../../core/settings/formats';
import { type SettingKey, SettingsService } from '../../core/settings/settings-service';
import { Overlays } from '../../navigation/overlays';

export const RADIUS_CHOICES = [1, 5, 10, 15, 20, 25, 30, 50, 75];

export interface RadiusSetup {
  /** The setting that stores the radius. A function, for pages whose parameters decide it. */
  key: () => SettingKey<number>;
  /** The sheet's title. */
  title: string;
  choices?: number[];
}

/** The radius of a nearby search in the user's distance unit, with the sheet that changes it. Create it in a field initializer. */
export class SearchRadius {
  value = 20;

  private readonly formats = inject(Formats);
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  constructor(private readonly setup: RadiusSetup) {}

  /** Reads the stored radius, which pages may share. One that is empty or unreadable leaves the value as it is. */
  async read(): Promise<number> {
    const stored = await this.settingsSvc.local(this.setup.key()).catch(error => this.qv.logError(error));
    return (this.value = parseInt(String(stored), 10) || this.value);
  }

  /** Opens the sheet and stores the choice. Resolves to false when it was cancelled. */
  async choose(): Promise<boolean> {
    const { key, title, choices = RADIUS_CHOICES } = this.setup;
    const unit = this.formats.unit() === 'm' ? 'mile' : 'kilometer';
    const chosen = await this.overlays.sheet(title, [
      ...choices.map(value => ({
        text: `${value} ${unit}${value === 1 ? '' : 's'}`,
        value,
        checked: value === this.value,
      })),
      { text: 'Cancel' },
    ]);
    if (!chosen) return false;
    this.value = chosen;
    await this.settingsSvc.local(key(), chosen).catch(error => this.qv.logError(error));
    return true;
  }
}
