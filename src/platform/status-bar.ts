import { inject, Injectable } from '@angular/core';
import { SystemBars, SystemBarsStyle, SystemBarType } from '@capacitor/core';
import { StatusBar as Plugin } from '@capacitor/status-bar';
import { Platform } from './platform';

/** The colour of the bar on all pages but the dark ones. */
export const BAR_COLOUR = '#CB9928';

/** Older web views of Android end above the buttons, which then stand on the light background of the system. */
const isBehindButtons = Number(/Chrome\/(\d+)/.exec(navigator.userAgent)?.[1]) >= 140;

@Injectable({ providedIn: 'root' })
export class StatusBar {
  private readonly platform = inject(Platform);
  private current = '';
  private openModals = 0;

  /** Only Android colours its bar, and only before Android 15. Everywhere else the page shows behind the clock. */
  async colour(hex: string): Promise<void> {
    this.current = hex;
    if (!this.platform.isDevice) return;
    if (this.platform.isAndroid) await Plugin.setBackgroundColor({ color: hex });
    await this.chooseText();
  }

  /** The header of a modal is dark. */
  async countModal(change: 1 | -1): Promise<void> {
    this.openModals += change;
    if (this.platform.isDevice) await this.chooseText();
  }

  /** Clock, icons and Android's buttons would otherwise follow the phone's dark mode, which the app does not have. */
  private async chooseText(): Promise<void> {
    const isDarkPage = this.current !== BAR_COLOUR;
    await SystemBars.setStyle({ bar: SystemBarType.StatusBar, style: styleOn(isDarkPage || this.openModals > 0) });
    // iOS would take this for the status bar too.
    if (this.platform.isAndroid)
      await SystemBars.setStyle({ bar: SystemBarType.NavigationBar, style: styleOn(isDarkPage && isBehindButtons) });
  }
}

/** "Dark" means light text on a dark page. */
const styleOn = (isDark: boolean): SystemBarsStyle => (isDark ? SystemBarsStyle.Dark : SystemBarsStyle.Light);
