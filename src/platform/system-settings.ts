import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';

/** Opens pages of the phone's settings app. Does nothing in a browser. */
@Injectable({ providedIn: 'root' })
export class SystemSettings {
  /** The page of this app. */
  async openApp(): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
    await NativeSettings.open({ optionAndroid: AndroidSettings.ApplicationDetails, optionIOS: IOSSettings.App });
  }

  /** How notifications of this app look and sound. */
  async openNotifications(): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
    await NativeSettings.open({ optionAndroid: AndroidSettings.AppNotification, optionIOS: IOSSettings.AppNotification });
  }

  /** The location settings on Android; on iOS the app's own settings page, which has the switch. */
  async openLocation(): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
    await NativeSettings.open({ optionAndroid: AndroidSettings.Location, optionIOS: IOSSettings.App });
  }
}
