/*
 * Holds the chosen alert distance, with the server's preference as the source and a copy on the
 * phone. load() takes the server's value and copies it; setUserNotificationPref() sends a new one
 * and copies it if it held. The unit affects the labels and never the number.
 */
import { Injectable, inject } from '@angular/core';
import type { SettingOption } from '../../components/settings/options';
import { ApiService } from '../../core/api/api-service';
import { buildSettings } from '../../core/build-settings';
import { UserService } from '../../core/data/user-service';
import type { Unit } from '../../core/records';
import { ServerSetting } from '../../core/settings/server-setting';
import { SettingsService } from '../../core/settings/settings-service';

const PREF_NAME = 'user_notification_distance';
const DEFAULT = 20;

/** How near a friend's check-in must be for an alert. It is a number of the user's unit, and is never converted. */
@Injectable()
export class AlertDistance {
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly userSvc = inject(UserService);

  private unit: Unit = 'm';
  readonly setting = new ServerSetting<number>(
    DEFAULT,
    distance => this.send(distance),
    error => this.qv.handleError(error),
    async () => (await this.held()) ?? DEFAULT,
  );
  options = this.labelledOptions();

  setUnit(unit: Unit): void {
    this.unit = unit;
    this.options = this.labelledOptions();
  }

  handleMiles(distance: number): string {
    // The plural starts at 2: in miles, 1 gives "1 mile" and 5 gives "5 miles".
    return `${distance} ${this.unit === 'm' ? 'mile' : 'km'}${distance >= 2 ? 's' : ''}`;
  }

  async load(): Promise<void> {
    const take = this.setting.beginLoad();
    const distance = await this.held();
    // Without a stored choice the setting keeps what it has, DEFAULT at first, and no copy is
    // written.
    if (distance === undefined) return;
    take(distance);
    // The copy follows what the setting holds after take(), should that differ from `distance`.
    await this.store(this.setting.value);
  }

  setUserNotificationPref(distance: number): Promise<void> {
    return this.qv.loading.during(async () => {
      await this.setting.change(distance);
      // A change that did not stick must not reach the copy, so the value is compared first.
      if (this.setting.value === distance) await this.store(distance);
    });
  }

  viewFAQ(): Promise<void> {
    return this.qv.visitURL(`${buildSettings.shortLinks}/checkin-alerts`);
  }

  private labelledOptions(): SettingOption<number>[] {
    return [1, 5, 10, 20, 30].map(value => ({ value, text: this.handleMiles(value) }));
  }

  private async send(distance: number): Promise<void> {
    // The unit is sent along, because the number alone does not say whether it means miles or
    // kilometres.
    await this.userSvc.setPrefs(PREF_NAME, distance, await this.settingsSvc.local(this.settingsSvc.DISTANCE_PREF));
  }

  /** The distance that the server has; undefined if the user has never chosen one. */
  private async held(): Promise<number | undefined> {
    const pref = (await this.userSvc.prefs()).find(({ pref_name }) => pref_name === PREF_NAME);
    // A value of "20" becomes 20, while a missing preference stays undefined, so callers can tell
    // it from a real number.
    return pref && Number(pref.pref_value);
  }

  /** Only a copy: a failure here does not undo what the server has. */
  private async store(distance: number): Promise<void> {
    await this.settingsSvc.local(this.settingsSvc.USER_NOTIFICATION_DISTANCE, distance).catch(error => this.qv.logError(error));
  }
}
