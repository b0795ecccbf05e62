import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';

/** Pages of the phone's own settings; a browser opens none. */
@Injectable({ providedIn: 'root' })
export class SystemSettings {
  /** The page of this app. */
  async openApp(): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
    await NativeSettings.open({ optionAndroid: AndroidSettings.ApplicationDetails, optionIOS: IOSSettings.App });
  }

  /** Android's location switch; iOS keeps it on the page of the app. */
  async openLocation(): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
    await NativeSettings.open({ optionAndroid: AndroidSettings.Location, optionIOS: IOSSettings.App });
  }
}
