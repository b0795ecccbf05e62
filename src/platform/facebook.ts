import { Injectable } from '@angular/core';
import type { FacebookCurrentAccessTokenResponse } from '@capacitor-community/facebook-login';
import { Capacitor } from '@capacitor/core';

/** Sign-in through the Facebook app. When the user cancels, the call rejects with "User cancelled." */
@Injectable({ providedIn: 'root' })
export class Facebook {
  /** The token of an earlier sign-in. */
  async currentToken(): Promise<string | null> {
    if (!Capacitor.isNativePlatform()) return null;
    const { FacebookLogin } = await import('@capacitor-community/facebook-login');
    const answer = (await FacebookLogin.getCurrentAccessToken()) as FacebookCurrentAccessTokenResponse | undefined;
    // Android keeps the token when it has expired.
    return answer?.accessToken?.isExpired ? null : tokenOf(answer);
  }

  async login(permissions: string[]): Promise<string> {
    if (!Capacitor.isNativePlatform()) throw new Error('Facebook is not available.');
    const { FacebookLogin } = await import('@capacitor-community/facebook-login');
    const token = tokenOf(await FacebookLogin.login({ permissions }));
    if (!token) throw 'User cancelled.';
    return token;
  }

  async logout(): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    const { FacebookLogin } = await import('@capacitor-community/facebook-login');
    await FacebookLogin.logout();
  }
}

/** Without a token, iOS answers with nothing at all. */
const tokenOf = (answer: { accessToken: { token: string } | null } | undefined): string | null => answer?.accessToken?.token ?? null;
