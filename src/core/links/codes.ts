import { Injectable, inject } from '@angular/core';
import { DeepLinkTarget, EventBus } from '../../navigation/events';
import { Nfc } from '../../platform/nfc';
import { Platform } from '../../platform/platform';
import { Failures } from '../api/failures';
import { apiPath, withQuery } from '../api/paths';
import { Requests } from '../api/requests';
import { buildSettings } from '../build-settings';
import { Links } from './links';
import { readCode } from './read-code';
import { readTag } from './read-tag';
import { siteUrl } from './site-url';

/** Opens the page that a scanned code or NFC tag points to. */
@Injectable({ providedIn: 'root' })
export class Codes {
  private readonly requests = inject(Requests);
  private readonly failures = inject(Failures);
  private readonly links = inject(Links);
  private readonly events = inject(EventBus);
  private readonly platform = inject(Platform);
  private readonly nfc = inject(Nfc);
  private stopListening?: () => void;

  async open(code: string): Promise<void> {
    const meaning = readCode(code);
    if (!meaning) return;
    if ('pageType' in meaning) this.route(meaning);
    else if ('address' in meaning) await this.links.visitURL(meaning.address);
    else await this.openBrewery(meaning.breweryPage, code);
  }

  /** The text of a tag. */
  async openTag(text: string): Promise<void> {
    if (text.includes(buildSettings.nfcDomain)) await this.resolveOnWeb(`https://${text.replace(/^https?:\/\//i, '')}`);
    else await this.open(text);
  }

  /** Opens what later tags point to. The phone reads them only while a page asks it to. */
  listenForTags(): void {
    this.stopListening?.();
    this.stopListening = this.nfc.onTag(records => {
      const text = readTag(records);
      if (text === undefined) return;
      if (this.platform.isAndroid) this.events.publish('nfc:close', { nfcData: text });
      else void this.openTag(text);
    });
  }

  private async openBrewery(name: string, code: string): Promise<void> {
    try {
      const { brewery_id } = await this.requests.get<{ brewery_id?: number }>(apiPath('/helpers/brewery_slug', name));
      if (brewery_id) this.route({ pageType: 'brewery', actionId: String(brewery_id) });
      else await this.resolveOnWeb(code);
    } catch (error) {
      void this.failures.logError(error);
    }
  }

  private resolveOnWeb(url: string): Promise<void> {
    return this.links.visitURL(withQuery(siteUrl('/short/t'), { url, source: 'nfc' }));
  }

  /** Navigates after a short delay, so that the scanner can close first. */
  private route(target: DeepLinkTarget): void {
    setTimeout(() => this.events.publish('system:notification', target), 100);
  }
}
