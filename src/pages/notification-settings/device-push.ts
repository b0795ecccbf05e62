/*
 * Turns push notifications on or off for this phone and offers a switch for each type. Both rest
 * on the phone's entry in the user's settings: its presence gives isRegistered, its push_types
 * give the switches. Enabling clears a local "disabled" flag and waits for the push set-up;
 * disabling sets the flag and then removes the phone from the server. Enabling does not set
 * isRegistered itself: the settings page reloads on 'push:complete', which calls load() again.
 */
import { Injectable, inject } from '@angular/core';
import { isRefusal } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import { report } from '../../core/api/report';
import { UserService } from '../../core/data/user-service';
import { PushService } from '../../core/phone/push-service';
import type { PushDevice, UserSettings } from '../../core/records';
import { ServerSwitches, formFlag } from '../../core/settings/server-setting';
import { SettingsService } from '../../core/settings/settings-service';
import { EventBus } from '../../navigation/events';
import { DeviceInfo } from '../../platform/device-info';
import { Push } from '../../platform/push';
import { SystemSettings } from '../../platform/system-settings';

/**
 * A `kind` serves twice: 'toast' is read from push_types.toast and sent as push_toast. Both names
 * must exist on the server's side.
 */
const TYPES = [
  { label: 'Toasts', kind: 'toast' },
  { label: 'Comments', kind: 'comment' },
  { label: 'Friends, tags, and mentions', kind: 'friends' },
  { label: 'New badges', kind: 'badges' },
] as const;

/** This phone's registration for push notifications, and the types that it receives. */
@Injectable()
export class DevicePush {
  private readonly device = inject(DeviceInfo);
  private readonly events = inject(EventBus);
  private readonly push = inject(Push);
  private readonly pushSvc = inject(PushService);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly systemSettings = inject(SystemSettings);
  private readonly userSvc = inject(UserService);

  /** Unknown until the server has answered. */
  isRegistered?: boolean;
  private readonly switches = new ServerSwitches<PushDevice | undefined>(() => this.entryIn(this.userSvc.settings()));
  /**
   * A phone without an entry shows every type as off, since a missing entry never equals 1.
   */
  readonly types = TYPES.map(({ label, kind }) => ({
    label,
    setting: this.switches.add(
      entry => entry?.push_types[kind] === 1,
      async on => this.pushSvc.updatePushSetting(await this.device.id(), { [`push_${kind}`]: formFlag(on) }),
      report,
    ),
  }));

  async load(response = this.userSvc.settings()): Promise<void> {
    // The page passes in a request that it shares with the e-mail switches. A missing entry turns
    // into false, which differs from the undefined that means "not known yet".
    this.isRegistered = !!(await this.switches.load(this.entryIn(response)));
  }

  async enablePushNotifications(): Promise<void> {
    try {
      await this.qv.loading.during(() => this.storeDisabled(false).then(() => this.register()));
      // The system asks only once, so the button would seem to do nothing.
      if ((await this.push.permission()) === 'denied') {
        const message = "Notifications are turned off for Quorvel. Please allow them in your phone's settings.";
        if (await this.qv.confirm('Push Notifications', message, 'Settings', 'Not Now')) await this.systemSettings.openNotifications();
      }
    } catch (error) {
      this.qv.logError(error);
    }
  }

  async disablePushNotifications(): Promise<void> {
    if (!(await this.qv.confirm('Warning', 'Are you sure you want to turn off your notifications for this device?', 'Yes', 'No'))) return;
    await this.qv.loading.during(() => this.storeDisabled(true).then(() => this.unregister())).catch(error => this.qv.logError(error));
  }

  private async entryIn(response: Promise<UserSettings>): Promise<PushDevice | undefined> {
    // The settings and the phone's id do not depend on each other, so they are awaited together. A
    // user without any registered phone gives undefined here, not an error.
    const [{ settings }, id] = await Promise.all([response, this.device.id()]);
    return settings.push_devices?.device_udid?.items?.find(({ device_udid }) => device_udid === id);
  }

  /** Ends with the set-up, whatever its outcome. The subscription is its own, so that the overlay goes even if the page has gone. */
  private register(): Promise<void> {
    return new Promise(done => {
      // Subscribing comes before initPush(), or an event published straight away would be missed
      // and the promise would never settle.
      const unsubscribe = this.events.subscribe('push:complete', () => {
        unsubscribe();
        done();
      });
      void this.pushSvc.initPush();
    });
  }

  private async unregister(): Promise<void> {
    try {
      await this.pushSvc.deactivate(await this.device.id());
      this.isRegistered = false;
    } catch (error) {
      // The server may have removed the phone all the same.
      if (!isRefusal(error)) await this.load().catch(report);
      // After a refusal isRegistered is unchanged; after another error load() has asked the server
      // again. If the phone turns out to be gone, the aim is reached and no error is shown.
      if (!this.isRegistered) return;
      this.qv.handleError(error, 'Could not remove device from notifications');
      // The server still sends to this phone, so the app must go on listening.
      await this.storeDisabled(false);
    }
  }

  private storeDisabled(isDisabled: boolean): Promise<boolean> {
    return this.settingsSvc.local(this.settingsSvc.DISABLE_PUSH_NOTIFICATIONS, isDisabled);
  }
}
