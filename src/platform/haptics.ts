/*
 * Gives a light tap or a success or error signal through a plugin that is loaded only on a device,
 * so a browser never fetches it.
 */
import { inject, Injectable } from '@angular/core';
import { Platform } from './platform';

/** Haptic feedback. Does nothing in a browser. */
@Injectable({ providedIn: 'root' })
export class Haptics {
  private readonly platform = inject(Platform);

  async tap(): Promise<void> {
    if (!this.platform.isDevice) return;
    const { Haptics: plugin, ImpactStyle } = await import('@capacitor/haptics');
    if (this.platform.isAndroid) return plugin.impact({ style: ImpactStyle.Light });
    // `selectionChanged` gives feedback only within a started selection, so the three calls are
    // awaited in this order.
    await plugin.selectionStart();
    await plugin.selectionChanged();
    await plugin.selectionEnd();
  }

  async notify(type: 'success' | 'error'): Promise<void> {
    if (!this.platform.isDevice) return;
    const { Haptics: plugin, NotificationType } = await import('@capacitor/haptics');
    await plugin.notification({ type: type === 'success' ? NotificationType.Success : NotificationType.Error });
  }
}
