import { Injectable } from '@angular/core';
import type { ShareOptions } from '@capacitor/share';

/** The system's share sheet. */
@Injectable({ providedIn: 'root' })
export class Share {
  /** Closing the sheet without sharing is not an error, nor is a double tap: its second request finds the sheet open. */
  async share(what: ShareOptions): Promise<void> {
    const { Share: plugin } = await import('@capacitor/share');
    await plugin.share(what).catch((error: Error) => {
      if (error.name !== 'AbortError' && !/cancell?ed|sharing is in progress/i.test(error.message)) throw error;
    });
  }
}
