import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { CapacitorNfc, type NdefRecord, type NfcEvent } from '@capgo/capacitor-nfc';
import { injectListen, type Stop } from './listen';

export type { NdefRecord };

@Injectable({ providedIn: 'root' })
export class Nfc {
  private readonly listen = injectListen();

  /** Why tags cannot be read; null when the phone has NFC and it is switched on. */
  async obstacle(): Promise<string | null> {
    if (!Capacitor.isNativePlatform()) return 'NO_NFC';
    const { status } = await CapacitorNfc.getStatus();
    return status === 'NO_NFC' || status === 'NFC_DISABLED' ? status : null;
  }

  /** Starts listening for tags. iOS reads only the next one, and shows its own sheet meanwhile. */
  async startReading(): Promise<void> {
    if (!Capacitor.isNativePlatform()) throw new Error('NFC is not available.');
    await CapacitorNfc.startScanning();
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
