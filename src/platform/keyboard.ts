import { Injectable } from '@angular/core';
import { Keyboard as Plugin } from '@capacitor/keyboard';
import { Capacitor, type PluginListenerHandle } from '@capacitor/core';
import { injectListen, type Stop } from './listen';

/** The on-screen keyboard. */
@Injectable({ providedIn: 'root' })
export class Keyboard {
  private readonly listen = injectListen();

  onWillShow = (callback: () => void) => this.on('keyboardWillShow', callback);
  onDidShow = (callback: () => void) => this.on('keyboardDidShow', callback);
  onWillHide = (callback: () => void) => this.on('keyboardWillHide', callback);
  onDidHide = (callback: () => void) => this.on('keyboardDidHide', callback);

  async hide(): Promise<void> {
    if (Capacitor.isNativePlatform()) await Plugin.hide();
    else (document.activeElement as HTMLElement | null)?.blur();
  }

  private on(event: string, callback: () => void): Stop {
    if (!Capacitor.isNativePlatform()) return () => undefined;
    const register = Plugin.addListener as (event: string, heard: () => void) => Promise<PluginListenerHandle>;
    return this.listen<void>(heard => register(event, heard), callback);
  }
}
