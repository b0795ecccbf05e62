import { Injectable, inject } from '@angular/core';
import { Overlays } from '../../navigation/overlays';
import { Platform } from '../../platform/platform';
import { ScannedCode, Scanner } from '../../platform/scanner';
import { ApiService } from '../api/api-service';
import { ListedBeer } from '../records/models';
import { SettingsService } from '../settings/settings-service';
import { SearchService } from './search-service';

/** For this long after the scanner has closed, the back button still belongs to it. */
const BACK_BUTTON_MS = 1000;

/** Scans codes and finds the beers that carry them. */
@Injectable({ providedIn: 'root' })
export class ScanService {
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly scanner = inject(Scanner);
  private readonly searchSvc = inject(SearchService);
  private readonly settingsSvc = inject(SettingsService);

  private isScanning = false;

  /** The text is empty when the user backed out. Undefined when there was no scan, which the user has been told. */
  async scan(): Promise<ScannedCode | undefined> {
    if (!this.platform.isDevice) return void this.qv.handleError(undefined, 'This feature is not available via the web');
    if (this.isScanning) return undefined;
    this.isScanning = true;
    // The press that closes the scanner must not close a page as well.
    const releaseBack = this.platform.onBack(() => releaseBack());
    try {
      return await this.scanner.scan({ beep: await this.settingsSvc.local(this.settingsSvc.ENABLE_SCAN_SOUND) });
    } catch (error) {
      return void this.qv.displayError((error as Error).message);
    } finally {
      this.isScanning = false;
      setTimeout(releaseBack, BACK_BUTTON_MS);
    }
  }

  /**
   * The beer of a product code. Unless exactly one is known, the user picks it or searches for it. The code is returned with a beer that
   * the user has not confirmed.
   */
  async findBeer(barcode: string): Promise<{ beer: ListedBeer; barcode?: string } | undefined> {
    const matches = await this.qv.attempt(
      () => this.searchSvc.searchBarcode(barcode),
      error => this.qv.logError(error),
    );
    if (!matches) return undefined;
    const { verified, unverified } = matches;
    if (verified.length === 1) return { beer: verified[0], barcode };
    const beer = await this.askForBeer(barcode, verified, unverified);
    return beer && { beer };
  }

  private async askForBeer(barcode: string, verified: ListedBeer[], unverified: ListedBeer[]): Promise<ListedBeer | undefined> {
    if (verified.length) return this.overlays.modal('BarcodeBeerListPage', { barcode, beers: verified });
    if (unverified.length > 1) return this.overlays.modal('BarcodeBeerListPage', { barcode, beers: unverified, unverified: true });
    const wantsSearch = await this.qv.confirm(
      'No Match',
      'We couldn’t find any beers that match that barcode. Please try searching for the beer. Once you select a beer, we’ll automatically match the barcode to the beer.',
      'Search',
    );
    return wantsSearch ? this.overlays.modal('BarcodeBeerListPage', { barcode }) : undefined;
  }
}
