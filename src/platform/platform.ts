import { Injectable, inject } from '@angular/core';
import { App, type RestoredListenerEvent } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';
import { isPlatform } from '@ionic/core/components';
import { BrowserHistory } from './browser-history';
import { injectListen, type Stop } from './listen';

/** Which platform the app runs on, and its app-wide events: pause, resume, back button, opened links. */
@Injectable({ providedIn: 'root' })
export class Platform {
  private readonly listen = injectListen();
  private readonly history = inject(BrowserHistory);
  private readonly backHandlers: (() => void)[] = [];

  /** The app was installed on a phone; false in every browser. */
  readonly isDevice = Capacitor.isNativePlatform();
  /** True for a phone's browser too. */
  readonly isIos = isPlatform('ios');
  /** True for a phone's browser too. */
  readonly isAndroid = isPlatform('android');
  readonly isIpad = isPlatform('ipad');

  constructor() {
    if (this.isDevice)
      this.listen<unknown>(
        listener => App.addListener('backButton', listener),
        () => this.pressBack(),
      );
  }

  /** Capacitor's plugins are usable from the start, so there is nothing to wait for. */
  ready(): Promise<void> {
    return Promise.resolve();
  }

  onPause(callback: () => void): Stop {
    return this.listen<void>(listener => App.addListener('pause', listener), callback);
  }

  onResume(callback: () => void): Stop {
    return this.listen<void>(listener => App.addListener('resume', listener), callback);
  }

  /**
   * Android may end the app while another one works for it, such as the camera. The next start then brings the result, and only the first
   * listener receives it.
   */
  onRestoredResult(callback: (result: RestoredListenerEvent) => void): Stop {
    return this.listen<RestoredListenerEvent>(listener => App.addListener('appRestoredResult', listener), callback);
  }

  /** The back button of Android or of the browser. Only the newest handler is called, until it is removed. */
  onBack(handler: () => void): Stop {
    this.backHandlers.push(handler);
    return () => {
      const index = this.backHandlers.lastIndexOf(handler);
      if (index >= 0) this.backHandlers.splice(index, 1);
    };
  }

  pressBack(): void {
    this.backHandlers.at(-1)?.();
  }

  /** Links in the app's own scheme, the one that started the app included. */
  onOpenUrl(callback: (url: string) => void): Stop {
    return this.listen<{ url: string }>(
      listener => App.addListener('appUrlOpen', listener),
      event => callback(event.url),
    );
  }

  async exitApp(): Promise<void> {
    if (this.isDevice) await App.exitApp();
    else this.history.leave();
  }
}
