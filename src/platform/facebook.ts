import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';

/** Sign-in through the Facebook app. When the user cancels, the call rejects with "User cancelled." */
@Injectable({ providedIn: 'root' })
export class Facebook {
  /** The token of an earlier sign-in. */
  async currentToken(): Promise<string | null> {
    if (!Capacitor.isNativePlatform()) return null;
    const { FacebookLogin } = await import('@capacitor-community/facebook-login');
    return (await FacebookLogin.getCurrentAccessToken()).accessToken?.token ?? null;
  }

  async login(permissions: string[]): Promise<string> {
    if (!Capacitor.isNativePlatform()) throw new Error('Facebook is not available.');
    const { FacebookLogin } = await import('@capacitor-community/facebook-login');
    const { accessToken } = await FacebookLogin.login({ permissions });
    if (!accessToken) throw 'User cancelled.';
    return accessToken.token;
  }

  async logout(): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    const { FacebookLogin } = await import('@capacitor-community/facebook-login');
    await FacebookLogin.logout();
  }
}
