/*
 * Brings together the user's notification choices: push types through DevicePush, the distance for
 * nearby alerts through AlertDistance, and e-mail through switches of its own. The helpers are
 * provided by the component, so each opened page gets its own instances. load() requests the
 * settings once, gives that one promise to both groups of switches, then reads the sound and unit
 * from the phone and finally loads the distance. It runs at the start and again after
 * 'push:complete', so that a new registration shows.
 */
import { Component, OnInit, inject } from '@angular/core';
import { findOption } from '../../components/settings/options';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { LoadFailure } from '../../components/state/load-failure';
import { ApiService } from '../../core/api/api-service';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { UserSettings } from '../../core/records';
import { ServerSwitches, formFlag } from '../../core/settings/server-setting';
import { SettingsService } from '../../core/settings/settings-service';
import { whileAlive } from '../../navigation/page-lifecycle';
import { DeviceInfo } from '../../platform/device-info';
import { Platform } from '../../platform/platform';
import { SystemSettings } from '../../platform/system-settings';
import { AlertDistance } from './alert-distance';
import { DevicePush } from './device-push';
import { TestPanel } from './test-panel';

const SOUNDS = [
  { value: 's', text: 'Sound' },
  { value: 'v', text: 'Vibrate' },
  { value: 's_v', text: 'Sound and Vibrate' },
  { value: 'n', text: 'None' },
] as const;
/**
 * Comes to 's' | 'v' | 's_v' | 'n', and follows the list when an entry is added or removed.
 */
type Sound = (typeof SOUNDS)[number]['value'];

/**
 * The server's names differ between reading and writing: 'friend' is read from
 * settings.notifications.friend but sent as is_friend_option.
 */
const EMAILS = [
  { label: 'Toasts', kind: 'toast', field: 'is_toast_option' },
  { label: 'Comments', kind: 'comment', field: 'is_comment_option' },
  { label: 'Friend Requests', kind: 'friend', field: 'is_friend_option' },
] as const;

/** Which notifications reach the user by push and by e-mail. */
@Component({
  selector: 'page-notification-settings',
  imports: [SETTINGS_PAGE, CenteredSpinner, LoadFailure],
  providers: [AlertDistance, DevicePush, TestPanel],
  templateUrl: './notification-settings-page.html',
})
export class NotificationSettingsPage implements OnInit {
  protected readonly distance = inject(AlertDistance);
  protected readonly platform = inject(Platform);
  protected readonly push = inject(DevicePush);
  protected readonly systemSettings = inject(SystemSettings);
  private readonly device = inject(DeviceInfo);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly userSvc = inject(UserService);

  protected readonly page = loader(() => this.load(), 'We were not able to load your settings. Please try again.');
  protected readonly emailSwitches = new ServerSwitches<UserSettings>(() => this.userSvc.settings());
  protected readonly emails = EMAILS.map(({ label, kind, field }) => ({
    label,
    setting: this.emailSwitches.add(
      ({ settings }) => settings.notifications[kind] === 1,
      on => this.userSvc.updateAccountSettings({ [field]: formFlag(on) }),
    ),
  }));
  /** Only before Android 8, the oldest that phone builds support today: from there on, the phone's settings decide. */
  protected hasSoundChoice = false;
  protected readonly sounds = SOUNDS;
  protected androidSoundNotification?: Sound;
  /**
   * On a phone the list is empty and TestPanel is never created. inject() works here because
   * fields are set during construction; it would throw inside load(). `platform` has to be
   * declared above this line.
   */
  protected readonly testCards = this.platform.isDevice ? [] : inject(TestPanel).cards;

  constructor() {
    trackPageViews('NotificationSettingsPage');
    whileAlive('push:complete', this.page.reload);
  }

  ngOnInit(): void {
    void this.page.load();
    // Kept apart from load(), so an unreadable version does not fail the page. "7.1.2" parses to 7
    // and shows the choice, "13" hides it, and text without a number gives NaN, which is not below
    // 8.
    this.device.osVersion().then(
      version => (this.hasSoundChoice = parseInt(version, 10) < 8),
      error => this.qv.logError(error),
    );
  }

  protected convertSound(value: Sound): string {
    // A sound that was never chosen, or is not in the list, reads as "Vibrate".
    return findOption(SOUNDS, value)?.text ?? 'Vibrate';
  }

  protected async saveSound(sound: Sound): Promise<void> {
    this.androidSoundNotification = await this.settingsSvc.local(this.settingsSvc.ANDROID_NOTIFICATION_SOUND, sound);
    await this.qv.displayError(
      'Your settings have been changed. Please restart the application for the settings to take effect.',
      'Info',
      '',
    );
  }

  private async load(): Promise<void> {
    const settings = this.userSvc.settings();
    // In a browser the second item is simply `false`, which Promise.all accepts as already done.
    await Promise.all([this.emailSwitches.load(settings), this.platform.isDevice && this.push.load(settings)]);
    const { ANDROID_NOTIFICATION_SOUND, DISTANCE_PREF } = this.settingsSvc;
    // A failure to read these two is only logged and the page still loads, whereas a failure of
    // the switches above makes the whole load fail.
    try {
      const [sound, unit] = await this.settingsSvc.localMulti(ANDROID_NOTIFICATION_SOUND, DISTANCE_PREF);
      this.androidSoundNotification = sound;
      this.distance.setUnit(unit);
    } catch (error) {
      this.qv.logError(error);
    }
    // Comes after setUnit(), so the options already carry the right unit when the distance
    // arrives.
    await this.distance.load();
  }
}
