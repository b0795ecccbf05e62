import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Network as Plugin, type ConnectionStatus, type ConnectionType } from '@capacitor/network';
import { injectListen, type Stop } from './listen';

@Injectable({ providedIn: 'root' })
export class Network {
  private readonly listen = injectListen();

  /** "none" is the word of a device: a browser cannot be sure. */
  async type(): Promise<ConnectionType> {
    const type = await Plugin.getStatus().then(
      status => status.connectionType,
      () => 'unknown' as const,
    );
    return type === 'none' && !Capacitor.isNativePlatform() ? 'unknown' : type;
  }

  onChange(callback: (connected: boolean) => void): Stop {
    return this.listen<ConnectionStatus>(
      heard => Plugin.addListener('networkStatusChange', heard),
      status => callback(status.connected),
    );
  }
}
