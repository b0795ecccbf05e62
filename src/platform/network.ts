import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Network as Plugin, type ConnectionStatus, type ConnectionType } from '@capacitor/network';
import { injectListen, type Stop } from './listen';

@Injectable({ providedIn: 'root' })
export class Network {
  private readonly listen = injectListen();

  /** Only a device knows its connection: in a browser the plugin guesses it from the speed. */
  async type(): Promise<ConnectionType> {
    if (!Capacitor.isNativePlatform()) return 'unknown';
    return Plugin.getStatus().then(
      status => status.connectionType,
      () => 'unknown',
    );
  }

  /** That there is a network does not mean that it leads anywhere. */
  onChange(callback: (connected: boolean) => void): Stop {
    if (Capacitor.isNativePlatform())
      return this.listen<ConnectionStatus>(
        listener => Plugin.addListener('networkStatusChange', listener),
        status => callback(status.connected),
      );
    // The plugin would fetch code for the same two events.
    const tell = () => callback(navigator.onLine);
    const events = ['online', 'offline'];
    for (const event of events) window.addEventListener(event, tell);
    return () => events.forEach(event => window.removeEventListener(event, tell));
  }
}
