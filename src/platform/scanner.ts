import { Injectable } from '@angular/core';

export interface ScannedCode {
  /** Empty when the user backed out. */
  text: string;
  isQr: boolean;
}

/** Bar codes and QR codes. */
@Injectable({ providedIn: 'root' })
export class Scanner {
  async scan(): Promise<ScannedCode> {
    const { CapacitorBarcodeScanner, CapacitorBarcodeScannerScanOrientation, CapacitorBarcodeScannerTypeHint } =
      await import('@capacitor/barcode-scanner');
    const { ScanResult, format } = await CapacitorBarcodeScanner.scanBarcode({
      hint: CapacitorBarcodeScannerTypeHint.ALL,
      scanOrientation: CapacitorBarcodeScannerScanOrientation.LANDSCAPE,
    });
    return { text: ScanResult, isQr: format === CapacitorBarcodeScannerTypeHint.QR_CODE };
  }
}
