import { Injectable } from '@angular/core';
import { App } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';
import { Device } from '@capacitor/device';

/** The phone and the installed build. */
@Injectable({ providedIn: 'root' })
export class DeviceInfo {
  async model(): Promise<string> {
    return (await Device.getInfo()).model;
  }

  async osVersion(): Promise<string> {
    return (await Device.getInfo()).osVersion;
  }

  /** "iOS", "Android" or "web". */
  platformName(): string {
    return { ios: 'iOS', android: 'Android' }[Capacitor.getPlatform()] ?? 'web';
  }

  /** The same for every start of this installation. */
  async id(): Promise<string> {
    return (await Device.getId()).identifier;
  }

  /** Version name and build code of the installed app; empty in a browser. */
  async app(): Promise<{ version: string; build: string }> {
    if (!Capacitor.isNativePlatform()) return { version: '', build: '' };
    const { version, build } = await App.getInfo();
    return { version, build };
  }
}
