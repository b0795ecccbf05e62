import { inject, Injectable } from '@angular/core';
import { StatusBar as Plugin } from '@capacitor/status-bar';
import { Platform } from './platform';

@Injectable({ providedIn: 'root' })
export class StatusBar {
  private readonly platform = inject(Platform);

  /** Only Android colours its status bar. */
  async colour(hex: string): Promise<void> {
    if (this.platform.isDevice && this.platform.isAndroid) await Plugin.setBackgroundColor({ color: hex });
  }
}
