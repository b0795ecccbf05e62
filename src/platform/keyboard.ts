/*
 * Reports when the keyboard appears or disappears, through listeners that run in Angular's zone,
 * and closes it on request. In a browser `on` registers nothing and returns a stop function
 * without effect.
 */
import { Injectable } from '@angular/core';
import { Capacitor, type PluginListenerHandle } from '@capacitor/core';
import { Keyboard as Plugin } from '@capacitor/keyboard';
import { injectListen, type Stop } from './listen';

/** The on-screen keyboard. */
@Injectable({ providedIn: 'root' })
export class Keyboard {
  private readonly listen = injectListen();

  on(phase: 'WillShow' | 'DidShow' | 'WillHide' | 'DidHide', callback: () => void): Stop {
    if (!Capacitor.isNativePlatform()) return () => undefined;
    // The plugin's typings accept only literal event names, while the name is put together here:
    // "WillShow" becomes "keyboardWillShow".
    const register = Plugin.addListener as (event: string, listener: () => void) => Promise<PluginListenerHandle>;
    return this.listen<void>(listener => register(`keyboard${phase}`, listener), callback);
  }

  async hide(): Promise<void> {
    if (Capacitor.isNativePlatform()) await Plugin.hide();
    else (document.activeElement as HTMLElement | null)?.blur();
  }
}
