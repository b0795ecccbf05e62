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

  get<T>(key: string): Promise<T | null> {
    return this.stores.main.get<T>(key);
  }

  set(key: string, value: unknown): Promise<void> {
    return this.stores.main.set(key, value);
  }

  remove(key: string): Promise<void> {
    return this.stores.main.remove(key);
  }

  clear(): Promise<void> {
    return this.stores.main.clear();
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
}
