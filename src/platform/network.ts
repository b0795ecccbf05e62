import { Injectable } from '@angular/core';
import { Network as Plugin, type ConnectionStatus, type ConnectionType } from '@capacitor/network';
import { injectListen, type Stop } from './listen';

@Injectable({ providedIn: 'root' })
export class Network {
  private readonly listen = injectListen();

  async type(): Promise<ConnectionType> {
    return (await Plugin.getStatus()).connectionType;
  }

  onChange(callback: (connected: boolean) => void): Stop {
    return this.listen<ConnectionStatus>(
      heard => Plugin.addListener('networkStatusChange', heard),
      status => callback(status.connected),
    );
  }
}
