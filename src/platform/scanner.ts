import { Injectable } from '@angular/core';
import type { CapacitorBarcodeScannerOptions, CapacitorBarcodeScannerScanResult } from '@capacitor/barcode-scanner';
import { registerPlugin } from '@capacitor/core';

// Registered by hand: importing the package would bundle its large browser scanner, which the app does not use.
const plugin = registerPlugin<{ scanBarcode(options: CapacitorBarcodeScannerOptions): Promise<CapacitorBarcodeScannerScanResult> }>(
  'CapacitorBarcodeScanner',
);
const landscape = 2;
const anyFormat = 17;
const qrCode = 0;

export interface ScannedCode {
  /** Empty when the user cancelled. */
  text: string;
  isQr: boolean;
}

/** Bar codes and QR codes, on a device. */
@Injectable({ providedIn: 'root' })
export class Scanner {
  async scan(options: { beep: boolean }): Promise<ScannedCode> {
    try {
      const { ScanResult: text, format } = await plugin.scanBarcode({
        hint: anyFormat,
        scanInstructions: ' ',
        scanButton: false,
        scanText: ' ',
        cameraDirection: 1,
        scanOrientation: landscape,
      });
      if (text && options.beep) beep();
      return { text, isQr: format === qrCode };
    } catch (error) {
      if ((error as { code?: string }).code === 'OS-PLUG-BARC-0006') return { text: '', isQr: false };
      throw error;
    }
  }
}

function beep(): void {
  const audio = new AudioContext();
  const tone = audio.createOscillator();
  tone.frequency.value = 1800;
  tone.connect(audio.destination);
  tone.onended = () => void audio.close();
  tone.start();
  tone.stop(audio.currentTime + 0.1);
}
