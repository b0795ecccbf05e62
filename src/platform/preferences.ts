import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Preferences as Plugin } from '@capacitor/preferences';

/** A key-value store for JSON values. A key that was never written reads as null. */
export interface Store {
  get<T>(key: string): Promise<T | null>;
  set(key: string, value: unknown): Promise<void>;
  remove(key: string): Promise<void>;
  clear(): Promise<void>;
}

/** A store in `localStorage`, separated from the others by a key prefix. */
class LocalStore implements Store {
  constructor(private readonly prefix: string) {}

  async get<T>(key: string): Promise<T | null> {
    return decode<T>(localStorage.getItem(this.prefix + key));
  }

  async set(key: string, value: unknown): Promise<void> {
    localStorage.setItem(this.prefix + key, JSON.stringify(value ?? null));
  }

  async remove(key: string): Promise<void> {
    localStorage.removeItem(this.prefix + key);
  }

  async clear(): Promise<void> {
    for (const key of Object.keys(localStorage)) if (key.startsWith(this.prefix)) localStorage.removeItem(key);
  }
}

/** The native preferences, which survive clearing the web view's data. */
class NativeStore implements Store {
  async get<T>(key: string): Promise<T | null> {
    return decode<T>((await Plugin.get({ key })).value);
  }

  set(key: string, value: unknown): Promise<void> {
    return Plugin.set({ key, value: JSON.stringify(value ?? null) });
  }

  remove(key: string): Promise<void> {
    return Plugin.remove({ key });
  }

  clear(): Promise<void> {
    return Plugin.clear();
  }
}

const decode = <T>(text: string | null) => (text === null ? null : (JSON.parse(text) as T));

@Injectable({ providedIn: 'root' })
export class Preferences {
  /** Settings. A browser accesses `localStorage` directly, under the same keys that the plugin would use. */
  readonly main: Store = Capacitor.isNativePlatform() ? new NativeStore() : new LocalStore('CapacitorStorage.');
  readonly local: Store = new LocalStore('_qv_local/');
  readonly cache: Store = new LocalStore('_qv_cachestorage/_qv_cache/');

  /** Whether the app had stored nothing when it started. The plugin runs calls in order, so nothing can be written before this one. */
  readonly isNewInstallation: Promise<boolean> = Capacitor.isNativePlatform()
    ? Plugin.keys().then(
        ({ keys }) => !keys.length,
        () => false,
      )
    : Promise.resolve(false);

  /** Calls back when another tab of the browser has changed something, also while this page was out of sight and heard of nothing. */
  onChangeElsewhere(callback: () => void): void {
    for (const event of ['storage', 'pageshow']) window.addEventListener(event, callback);
  }

  /** Removes a value that older iOS versions of the app kept in a separate preferences group. */
  async removeStray(key: string): Promise<void> {
    if (Capacitor.getPlatform() !== 'ios') return;
    // The plugin runs calls in order, so no later call sees the temporary group.
    await Promise.all([
      Plugin.configure({ group: 'NativeStorage' }),
      Plugin.remove({ key }),
      Plugin.configure({ group: 'CapacitorStorage' }),
    ]);
  }
}
