import { inject, Injectable } from '@angular/core';
import { injectListen, type Stop } from './listen';
import { Platform } from './platform';

/** Web pages outside the app's own. */
@Injectable({ providedIn: 'root' })
export class Browser {
  private readonly platform = inject(Platform);
  private readonly listen = injectListen();

  /** In the browser view that the system lays over the app. */
  async openInApp(url: string): Promise<void> {
    if (!this.platform.isDevice) return this.openTab(url);
    const { Browser: plugin } = await import('@capacitor/browser');
    await plugin.open({ url });
  }

  /** In the phone's browser. */
  async openInSystem(url: string): Promise<void> {
    if (!this.platform.isDevice) return this.openTab(url);
    const { InAppBrowser } = await import('@capacitor/inappbrowser');
    await InAppBrowser.openInExternalBrowser({ url });
  }

  /** In a window of the app that tells which pages it loads. A browser build cannot watch one. */
  async openWindow(url: string): Promise<BrowserWindow> {
    if (!this.platform.isDevice) throw new Error('Not available in a browser.');
    const { DefaultWebViewOptions, InAppBrowser } = await import('@capacitor/inappbrowser');
    await InAppBrowser.openInWebView({ url, options: { ...DefaultWebViewOptions, showURL: false } });
    return {
      onPage: callback =>
        this.listen<{ url: string | undefined }>(
          heard => InAppBrowser.addListener('browserPageNavigationCompleted', heard),
          event => callback(event.url ?? ''),
        ),
      onClosed: callback => this.listen<void>(heard => InAppBrowser.addListener('browserClosed', heard), callback),
      close: () => InAppBrowser.close(),
    };
  }

  private openTab(url: string): void {
    window.open(url, '_blank', 'noopener');
  }
}

export interface BrowserWindow {
  onPage(callback: (url: string) => void): Stop;
  onClosed(callback: () => void): Stop;
  close(): Promise<void>;
}
