import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';

/** Other apps on the phone. */
@Injectable({ providedIn: 'root' })
export class Apps {
  /** Takes a URL scheme ("scheme://") on iOS and a package name on Android. Always false in a browser. */
  async isInstalled(schemeOrPackage: string): Promise<boolean> {
    if (!Capacitor.isNativePlatform()) return false;
    const { AppLauncher } = await import('@capacitor/app-launcher');
    return (await AppLauncher.canOpenUrl({ url: schemeOrPackage })).value;
  }

  /** Hands a link to the system, which opens the app that is registered for it. */
  async open(url: string): Promise<void> {
    const { AppLauncher } = await import('@capacitor/app-launcher');
    const { completed } = await AppLauncher.openUrl({ url });
    if (!completed) throw new Error('No app opens this link.');
  }
}
