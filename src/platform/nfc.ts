import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { CapacitorNfc, type NdefRecord, type NfcEvent } from '@capgo/capacitor-nfc';
import { injectListen, type Stop } from './listen';

export type { NdefRecord };

/** Android itself opens a tag that is still near when the app stops reading. */
const TIME_TO_LEAVE = 2_000;

@Injectable({ providedIn: 'root' })
export class Nfc {
  private readonly listen = injectListen();
  private ending?: ReturnType<typeof setTimeout>;

  /** Why tags cannot be read; null when the phone has NFC and it is switched on. */
  async obstacle(): Promise<string | null> {
    if (!Capacitor.isNativePlatform()) return 'NO_NFC';
    const { status } = await CapacitorNfc.getStatus();
    return status === 'NO_NFC' || status === 'NFC_DISABLED' ? status : null;
  }

  /**
   * Rejects when NFC is off. iOS reads only the next tag, and shows its own sheet meanwhile. Android reads until `stopReading`, and lets
   * nobody pay by phone until then.
   */
  async startReading(): Promise<void> {
    if (!Capacitor.isNativePlatform()) throw new Error('NFC is not available.');
    clearTimeout(this.ending);
    await CapacitorNfc.startScanning();
  }

  /** Gives the user time to take the phone off the tag. */
  stopReading(): void {
    clearTimeout(this.ending);
    this.ending = setTimeout(() => {
      CapacitorNfc.stopScanning().catch(error => console.warn('Still reading tags.', error));
    }, TIME_TO_LEAVE);
  }

  /** The records of each tag that is read. */
  onTag(callback: (records: NdefRecord[]) => void): Stop {
    if (!Capacitor.isNativePlatform()) return () => undefined;
    return this.listen<NfcEvent>(
      listener => CapacitorNfc.addListener('nfcEvent', listener),
      event => callback(event.tag.ndefMessage ?? []),
    );
  }
}
