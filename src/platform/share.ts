import { Injectable } from '@angular/core';
import type { ShareOptions } from '@capacitor/share';

/** The system's share sheet. */
@Injectable({ providedIn: 'root' })
export class Share {
  /** Closing the sheet without sharing is not an error. */
  async share(what: ShareOptions): Promise<void> {
    const { Share: plugin } = await import('@capacitor/share');
    await plugin.share(what).catch((error: Error) => {
      if (error.name !== 'AbortError' && !/cancell?ed/i.test(error.message)) throw error;
    });
  }
}
