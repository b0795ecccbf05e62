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

  onChange(callback: (connected: boolean) => void): Stop {
    return this.listen<ConnectionStatus>(
      listener => Plugin.addListener('networkStatusChange', listener),
      status => callback(status.connected),
    );
  }
}
