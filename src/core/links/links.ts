import { Injectable, inject } from '@angular/core';
import { Browser } from '../../platform/browser';
import { Platform } from '../../platform/platform';
import { report } from '../api/report';

const WEB_SCHEME = /^(https?|ftps?):\/\//i;
/** A colon and up to five digits behind a host are its port. */
const OTHER_SCHEME = /^[a-z][a-z\d+.-]*:(?!\d{1,5}(?:[/?#]|$))/i;

/** The URL with its scheme; undefined when that is not a web scheme. */
export function webAddress(url: string): string | undefined {
  if (WEB_SCHEME.test(url)) return url;
  return OTHER_SCHEME.test(url) ? undefined : `http://${url}`;
}

/** Opens external web pages. */
@Injectable({ providedIn: 'root' })
export class Links {
  private readonly platform = inject(Platform);
  private readonly browser = inject(Browser);

  async visitURL(url: string): Promise<void> {
    const address = webAddress(url);
    if (!address) return report(`Not a web address: ${url}`);
    try {
      // The in-app browser can only show http(s) URLs.
      if (this.platform.isIos && /^http/i.test(address)) await this.browser.openInApp(address);
      else await this.browser.openInSystem(address);
    } catch (error) {
      report(error);
    }
  }
}
