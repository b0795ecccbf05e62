import { Injectable } from '@angular/core';
import { App } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';
import type { ClickEvent, Shortcut } from '@capawesome/capacitor-app-shortcuts';
import { AppShortcuts } from '@capawesome/capacitor-app-shortcuts';
import { injectListen, type Stop } from './listen';

export type { Shortcut };

/** The shortcuts shown by a long press on the app's icon. */
@Injectable({ providedIn: 'root' })
export class Shortcuts {
  private readonly listen = injectListen();

  /** Replaces all entries. */
  async set(shortcuts: Shortcut[]): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    // On Android each entry would also open the link that has started the app. The entries of an earlier start remain.
    if (Capacitor.getPlatform() === 'android' && (await App.getLaunchUrl())?.url) return;
    await AppShortcuts.set({ shortcuts });
  }

  onPicked(callback: (id: string) => void): Stop {
    if (!Capacitor.isNativePlatform()) return () => undefined;
    return this.listen<ClickEvent>(
      listener => AppShortcuts.addListener('click', listener),
      event => callback(event.shortcutId),
    );
  }
}
