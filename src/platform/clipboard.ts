/*
 * Writes plain text to the clipboard through Capacitor's plugin, which is imported on use.
 */
import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class Clipboard {
  async copy(text: string): Promise<void> {
    const { Clipboard: plugin } = await import('@capacitor/clipboard');
    await plugin.write({ string: text });
  }
}
