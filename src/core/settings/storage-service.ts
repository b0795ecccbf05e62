import { Injectable, inject } from '@angular/core';
import { Platform } from '../../platform/platform';
import { Preferences } from '../../platform/preferences';
import { SecureStore } from '../../platform/secure-store';

/** What the app keeps on the phone. Values keep their type; a key that was never written gives null. */
@Injectable({ providedIn: 'root' })
export class StorageService {
  private readonly stores = inject(Preferences);
  /** For the access token. Browsers have no safer place than the main store. */
  readonly secure: Pick<SecureStore, 'get' | 'set' | 'remove'> = inject(Platform).isDevice ? inject(SecureStore) : this.stores.main;

  private readonly watchers: { key: string; listener: (value: unknown) => void }[] = [];

  get<T>(key: string): Promise<T | null> {
    return this.stores.main.get<T>(key);
  }

  async set(key: string, value: unknown): Promise<void> {
    await this.stores.main.set(key, value);
    this.notify(key, value);
  }

  async remove(key: string): Promise<void> {
    await this.stores.main.remove(key);
    this.notify(key, null);
  }

  async clear(): Promise<void> {
    await this.stores.main.clear();
    for (const { listener } of this.watchers) listener(null);
  }

  /** Calls the listener after each change of the key, with null when it was removed, for as long as the app runs. */
  onChange(key: string, listener: (value: unknown) => void): void {
    this.watchers.push({ key, listener });
  }

  getLocal<T>(key: string): Promise<T | null> {
    return this.stores.local.get<T>(key);
  }

  setLocal(key: string, value: unknown): Promise<void> {
    return this.stores.local.set(key, value);
  }

  localStorageClear(): Promise<void> {
    return this.stores.local.clear();
  }

  private notify(key: string, value: unknown): void {
    for (const watcher of this.watchers) if (watcher.key === key) watcher.listener(value);
  }
}
