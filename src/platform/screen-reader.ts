import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';

@Injectable({ providedIn: 'root' })
export class ScreenReader {
  /** Whether a screen reader is running. A browser cannot tell. */
  async isOn(): Promise<boolean> {
    if (!Capacitor.isNativePlatform()) return false;
    const { ScreenReader: plugin } = await import('@capacitor/screen-reader');
    return (await plugin.isEnabled()).value;
  }
}
