import { Injectable, inject } from '@angular/core';
import { Browser } from '../../platform/browser';
import { Facebook } from '../../platform/facebook';
import { ApiResponse } from '../api/api-response';
import { ApiService } from '../api/api-service';
import { withQuery } from '../api/paths';
import { buildSettings } from '../build-settings';
import { UserService } from '../data/user-service';
import { siteUrl } from '../links/site-url';
import { FacebookProfile } from '../records/models';

export interface FacebookLoginResult {
  accessToken: string;
  /** What the server knows of the Facebook account. */
  facebookCallResponse: FacebookProfile;
}

/** When the user cancels, the calls reject with "User cancelled." */
@Injectable({ providedIn: 'root' })
export class FacebookService {
  private readonly qv = inject(ApiService);
  private readonly userSvc = inject(UserService);
  private readonly facebook = inject(Facebook);

  /** The phone may be signed in to Facebook already. */
  async login(): Promise<Pick<FacebookLoginResult, 'accessToken'>> {
    const known = await this.facebook.currentToken();
    const permissions = ['email', 'public_profile', 'user_birthday', 'user_friends', 'user_link'];
    return { accessToken: known ?? (await this.facebook.login(permissions)) };
  }

  async writePermissions(): Promise<FacebookLoginResult> {
    await this.facebook.login(['public_profile']);
    // The sign-in window must finish closing before it can be opened again.
    await new Promise(resolve => setTimeout(resolve, 1000));
    const accessToken = await this.facebook.login(['publish_actions']);
    return { accessToken, facebookCallResponse: await this.userSvc.facebookCall(accessToken) };
  }

  /** `linked` is the Facebook account of the user's record. */
  async checkWritePermission(linked: string): Promise<'authorized' | 'Not authorized'> {
    if (!linked) return 'Not authorized';
    try {
      const { data } = await this.userSvc.facebookCallPermission();
      const isGranted = data?.find(({ permission }) => permission === 'publish_actions')?.status === 'granted';
      return isGranted ? 'authorized' : 'Not authorized';
    } catch (error) {
      if (!(error instanceof ApiResponse && error.status === 404)) await this.startOver(error);
      return 'Not authorized';
    }
  }

  /** Links the Facebook account to the signed-in user, unless the server already knows it. */
  async connect(): Promise<void> {
    const { accessToken } = await this.login();
    if ((await this.userSvc.checkSocial('facebook', accessToken)).result === 'existing') return;
    const { id, name } = await this.userSvc.facebookCall(accessToken);
    await this.userSvc.addSocial('facebook', accessToken, id, name);
  }

  logout(): Promise<void> {
    return this.facebook.logout();
  }

  private async startOver(error: unknown): Promise<void> {
    this.qv.logError(error);
    await this.logout().catch(() => {
      throw 'Unable to connect with Facebook';
    });
  }
}

/** Whether a call failed only because the user backed out of the Facebook sign-in. */
export function isFacebookCancel(error: unknown): boolean {
  return error === 'User cancelled.' || (error as { errorMessage?: string } | undefined)?.errorMessage === 'User cancelled dialog';
}

/** "success", "dupe" (linked to another account), "closed" (by the user), or any other word for a failure. */
export type ConnectResult = string;

/** Accounts that are linked on the service's own web pages. */
abstract class WebConnectService {
  private readonly qv = inject(ApiService);
  private readonly browser = inject(Browser);
  protected abstract readonly network: string;

  async connect(): Promise<ConnectResult> {
    const token = await this.qv.getAccessToken();
    const start = withQuery(siteUrl(`/auth/${this.network}/`), { access_token: token });
    const last = await this.browser.openUntil(start, isResultPage);
    return last === null ? 'closed' : connectResult(last);
  }
}

/** What to tell the user when an account could not be linked. */
export function connectFailure(network: string, result?: ConnectResult): string {
  return result === 'dupe'
    ? 'This social account has already been linked to a Quorvel account. Please try again.'
    : `Could not authorize ${network}`;
}

/** Whether an address is the service's own page that ends the linking. Other sites may use the same path, or carry it in a query. */
export function isResultPage(address: string): boolean {
  const [page] = address.split(/[?#]/);
  return page.startsWith(`${buildSettings.webSite}/`) && page.includes('/account/settings/social');
}

export function connectResult(address: string): ConnectResult {
  return /[?&#]result=([^&#]+)/.exec(address)?.[1] ?? 'error';
}

@Injectable({ providedIn: 'root' })
export class FoursquareConnectService extends WebConnectService {
  protected readonly network = 'foursquare';
}

@Injectable({ providedIn: 'root' })
export class TwitterConnectService extends WebConnectService {
  protected readonly network = 'twitter';
}
