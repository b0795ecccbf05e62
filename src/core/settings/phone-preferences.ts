import { inject } from '@angular/core';
import { ApiService } from '../api/api-service';
import { SettingKey, SettingsService } from './settings-service';

/**
 * The preferences that one page shows and changes. Create it in a field initializer, with a key for each field:
 *
 *     prefs = new PhonePreferences(keys => ({ haptics: keys.HAPTIC_ENABLED }));
 *     <switch-row [checked]="prefs.values.haptics" (checkedChange)="prefs.save('haptics', $event)">
 */
export class PhonePreferences<V extends Record<string, unknown>> {
  /** Holds only what was read or chosen. */
  readonly values: Partial<V> = {};

  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly settingsMap: { [F in keyof V]: SettingKey<V[F]> };
  private readonly fields: (keyof V)[];

  constructor(settingsMap: (keys: SettingsService) => { [F in keyof V]: SettingKey<V[F]> }) {
    this.settingsMap = settingsMap(this.settingsSvc);
    this.fields = Object.keys(this.settingsMap);
  }

  /** Reads all values behind the loading overlay. One that cannot be read stays undefined. */
  load(): Promise<void> {
    return this.qv.loading.during(() => this.read());
  }

  async read(): Promise<void> {
    const readField = async (field: keyof V) => {
      const stored = await this.settingsSvc.local(this.settingsMap[field]);
      // A choice made meanwhile is newer.
      this.values[field] ??= stored;
    };
    await Promise.all(this.fields.map(field => readField(field).catch(error => this.qv.logError(error))));
  }

  /** Shows the value at once, and stores it in the background. */
  save<F extends keyof V & string>(field: F, value: V[F]): void {
    this.choose(field, value);
    this.store(field, value).catch(error => this.qv.logError(error));
  }

  /** Shows the value and reports the change to analytics, without storing it. */
  choose<F extends keyof V & string>(field: F, value: V[F]): void {
    this.values[field] = value;
    this.qv.trackEventView(`AccountPage:${field}:${value}`);
  }

  async store<F extends keyof V>(field: F, value: V[F]): Promise<void> {
    await this.settingsSvc.local(this.settingsMap[field], value);
  }

  async storeAll(): Promise<void> {
    const known = this.fields.filter(field => this.values[field] !== undefined);
    await Promise.all(known.map(field => this.store(field, this.values[field]!)));
  }
}
