import { Injectable, inject } from '@angular/core';
import { injectListen, type Stop } from './listen';
import { Platform } from './platform';

/** Opens external web pages. */
@Injectable({ providedIn: 'root' })
export class Browser {
  private readonly platform = inject(Platform);
  private readonly listen = injectListen();

  /** Opens the page in the system's in-app browser. */
  async openInApp(url: string): Promise<void> {
    if (!this.platform.isDevice) return this.openTab(url);
    const { DefaultSystemBrowserOptions, InAppBrowser } = await import('@capacitor/inappbrowser');
    await InAppBrowser.openInSystemBrowser({ url: encoded(url), options: DefaultSystemBrowserOptions });
  }

  /** Opens the page in the phone's browser app. */
  async openInSystem(url: string): Promise<void> {
    if (!this.platform.isDevice) return this.openTab(url);
    const { InAppBrowser } = await import('@capacitor/inappbrowser');
    await InAppBrowser.openInExternalBrowser({ url: encoded(url) });
  }

  /**
   * Opens a web view and closes it once it has loaded a page that `isLast` accepts. Resolves with that page's URL, or with null when the
   * user closes it first. Devices only: a browser cannot observe such a window.
   */
  async openUntil(url: string, isLast: (page: string) => boolean): Promise<string | null> {
    if (!this.platform.isDevice) throw new Error('Not available in a browser.');
    const { DefaultWebViewOptions, InAppBrowser } = await import('@capacitor/inappbrowser');
    const stops: Stop[] = [];
    try {
      return await new Promise<string | null>((resolve, reject) => {
        stops.push(
          this.listen<{ url?: string }>(
            listener => InAppBrowser.addListener('browserPageNavigationCompleted', listener),
            ({ url: page = '' }) => {
              if (!isLast(page)) return;
              resolve(page);
              // On iOS it cannot be closed before it has opened.
              void opening.then(() => InAppBrowser.close());
            },
          ),
          this.listen<void>(
            listener => InAppBrowser.addListener('browserClosed', listener),
            () => resolve(null),
          ),
        );
        const opening = InAppBrowser.openInWebView({ url: encoded(url), options: { ...DefaultWebViewOptions, showURL: false } });
        opening.catch(reject);
      });
    } finally {
      stops.forEach(stop => stop());
    }
  }

  private openTab(url: string): void {
    window.open(url, '_blank', 'noopener');
  }
}

/** iOS 16 opens only what has no letters beyond ASCII, no spaces and none of the signs that a browser leaves alone. */
const encoded = (url: string): string => new URL(url).href.replace(/[\\^`{|}]/g, encodeURIComponent);
