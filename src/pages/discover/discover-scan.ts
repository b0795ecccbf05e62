/*
 * Turns a scan into a page to open. The stored setting, or a question to the user, decides between
 * barcode and NFC in scan, while processBarcode can also be called directly and skips that choice.
 * A product code is looked up as a beer, and a QR code leads straight to the page it names. The
 * barcode and the beer found are passed to the DiscoverSearch of the same page.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { readQrCode } from '../../core/links/read-code';
import { ScanService } from '../../core/search/scan-service';
import { SettingsService } from '../../core/settings/settings-service';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { Nfc } from '../../platform/nfc';
import { Platform } from '../../platform/platform';
import { DiscoverSearch } from './discover-search';

/** Opens what the user scans on the Discover page: a product code, a QR code of the web site, or an NFC tag. */
@Injectable()
export class DiscoverScan {
  private readonly nfc = inject(Nfc);
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly scanSvc = inject(ScanService);
  private readonly search = inject(DiscoverSearch);
  private readonly settingsSvc = inject(SettingsService);
  private readonly stack = inject(PageStack);

  /** Scans what the user has chosen in the settings, or chooses now. */
  async scan(): Promise<void> {
    const kind = await this.chosenKind();
    if (kind === 'barcode') await this.processBarcode();
    else if (kind === 'nfc') await this.processNfc();
  }

  async processBarcode(): Promise<void> {
    const code = await this.scanSvc.scan();
    if (!code) return;
    // A QR code leaves the barcode of the search untouched.
    if (code.isQr) return this.openQrCode(code.text);
    // Kept before the lookup, so the search still has the code when no beer is found. An empty
    // text clears the earlier one.
    this.search.barcode = code.text || undefined;
    const found = code.text && (await this.scanSvc.findBeer(code.text));
    if (!found) return;
    // Not awaited, so the beer opens without waiting for the list of recent items.
    void this.search.remember('Beer', found.beer.bid);
    void this.stack.push('BeerPage', found);
  }

  private async chosenKind(): Promise<'barcode' | 'nfc' | undefined> {
    const { NFC_ENABLED, SCAN_SETTING_OPTION } = this.settingsSvc;
    try {
      const [hasNfc, option] = await this.settingsSvc.localMulti(NFC_ENABLED, SCAN_SETTING_OPTION);
      // Without NFC there is nothing to choose, whatever the stored option says.
      if (!hasNfc) return 'barcode';
      if (option !== 'ask') return option;
    } catch (error) {
      // Unreadable settings must not block scanning, so the barcode is used.
      this.qv.logError(error);
      return 'barcode';
    }
    // Cancel has no value, and scan then does nothing.
    return this.overlays.sheet('What type of scan would you like?', [
      { text: 'Barcode', value: 'barcode' },
      { text: 'NFC', value: 'nfc' },
      { text: 'Cancel' },
    ]);
  }

  private openQrCode(text: string): void {
    // A code that cannot be read gives no page type, so none of the cases below opens a page.
    const { pageType, actionId: id = '' } = readQrCode(text) ?? {};
    // The pages get a record with nothing but its id.
    if (pageType === 'beer') void this.stack.push('BeerPage', { beer: { bid: id } });
    if (pageType === 'checkin') void this.stack.push('CheckinDetailPage', { checkin_id: id });
    if (pageType === 'brewery') void this.stack.push('BreweryPage', { brewery: { brewery_id: id } });
    if (pageType === 'venue') void this.stack.push('VenuePage', { venue: { venue_id: id } });
  }

  private async processNfc(): Promise<void> {
    this.qv.addNfcListener();
    // Logs its own failure, so callers need not handle one.
    const read = () => this.nfc.startReading().catch(error => this.qv.logError(error));
    // The system shows its own prompt.
    if (this.platform.isIos) return read();
    const obstacle = await this.nfc.obstacle().catch(error => this.qv.logError(error));
    if (obstacle) return this.qv.displayInfo("NFC is turned off. Please turn it on in your phone's settings.", 'Info');
    // Reading starts once the modal is on screen and is stopped after the modal has closed.
    await this.overlays.modal('NFCScanReadyPage', undefined, { cssClass: 'inset', whenShown: () => void read() });
    this.nfc.stopReading();
  }
}
