import { Injectable, inject } from '@angular/core';
import { Preferences } from '../../platform/preferences';
import { User, UserDetails } from '../records';
import { StorageService } from '../settings/storage-service';

const TOKEN = 'access_token';
const USER = 'user';

/** The user has signed out while a request was under way. Its response is for nobody now: it is neither stored nor shown, nor is this error. */
export class SessionEnded extends Error {}

/** Who is signed in. Signed in means that a token is stored. */
@Injectable({ providedIn: 'root' })
export class Session {
  private readonly storage = inject(StorageService);
  private readonly stores = inject(Preferences);
  private token?: string;
  private ended = false;
  private whenClean?: Promise<void>;

  /** False from the first moment of a sign-out, and until the stored token has been read. */
  get isSignedIn(): boolean {
    return !!this.token;
  }

  async getAccessToken(): Promise<string | undefined> {
    try {
      await (this.whenClean ??= this.dropFormerToken());
      return (this.token ??= (await this.storage.secure.get(TOKEN)) ?? (await this.adoptOldToken()) ?? undefined) || undefined;
    } catch (error) {
      console.error(`Error getting credentials: ${(error as Error).message}`);
      throw error;
    }
  }

  async setAccessToken(token: string): Promise<void> {
    try {
      await (this.whenClean ??= this.dropFormerToken());
      await this.storage.secure.set(TOKEN, token);
    } catch (error) {
      console.error(`Error setting credentials: ${(error as Error).message}`);
      throw error;
    }
    this.token = token;
    this.ended = false;
  }

  /** Does something for the signed-in user. Rejects with `SessionEnded`, whatever the outcome, if that user has signed out meanwhile. */
  async during<T>(work: (token?: string) => Promise<T>): Promise<T> {
    const token = await this.getAccessToken();
    const result = work(token);
    await result.catch(() => undefined);
    if (token && token !== this.token) throw new SessionEnded('The user has signed out.');
    return result;
  }

  /** Calls back when another tab of the browser has signed this user out, or somebody else in. */
  onEndElsewhere(callback: () => void): void {
    this.stores.onChangeElsewhere(async () => {
      if (this.token && this.token !== (await this.storage.secure.get(TOKEN))) callback();
    });
  }

  /** Call when the server rejects a token. Returns true if the user must be signed out: only once, and only for the current token. */
  refuse(token: string | null): boolean {
    if (!token || token !== this.token || this.ended) return false;
    return (this.ended = true);
  }

  getUser(): Promise<UserDetails | null> {
    return this.storage.getLocal<UserDetails>(USER).catch(() => null);
  }

  async setUser<U extends Pick<User, 'uid' | 'user_name'>>(user: U): Promise<U> {
    await this.storage.setLocal(USER, user);
    return user;
  }

  async isAuthedUser(user: number | string): Promise<boolean> {
    const own = await this.getUser();
    if (!own) throw new Error('Nobody is signed in.');
    return user === (typeof user === 'number' ? own.uid : own.user_name);
  }

  /** Removes the token, the user and all settings. The cache stays. */
  async clear(): Promise<void> {
    this.token = ''; // signed out even if deleting the stored token fails
    const steps = [
      this.removeToken(),
      this.storage.clear(),
      this.storage.localStorageClear(),
      this.stores.removeStray(TOKEN).catch(() => undefined),
    ];
    const failed = (await Promise.allSettled(steps)).find(step => step.status === 'rejected');
    if (failed) throw failed.reason;
  }

  private removeToken(): Promise<void> {
    return this.storage.secure.remove(TOKEN).catch(() => this.storage.secure.set(TOKEN, ''));
  }

  /** iOS keeps the keychain when the app is deleted, but not the settings. An update keeps both. */
  private async dropFormerToken(): Promise<void> {
    if (await this.stores.isNewInstallation) await this.removeToken();
  }

  /** Earlier installations kept the token among the settings. */
  private async adoptOldToken(): Promise<string | null> {
    const token = await this.storage.get<string>(TOKEN);
    if (token) {
      await this.storage.secure.set(TOKEN, token);
      await this.storage.remove(TOKEN);
    }
    return token;
  }
}
