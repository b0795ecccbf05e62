import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';

@Injectable({ providedIn: 'root' })
export class ScreenReader {
  /** Whether the phone reads the screen aloud; a browser does not tell. */
  async isOn(): Promise<boolean> {
    if (!Capacitor.isNativePlatform()) return false;
    const { ScreenReader: plugin } = await import('@capacitor/screen-reader');
    return (await plugin.isEnabled()).value;
  }
}
