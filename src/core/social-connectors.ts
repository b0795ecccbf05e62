import { Injectable } from '@angular/core';

export interface FacebookLoginResult {
  accessToken: string;
  /** What the server knows of the Facebook account; missing when the phone was signed in to Facebook already. */
  facebookCallResponse?: { id: string; name: string };
}

@Injectable({ providedIn: 'root' })
export class FacebookService {
  login(): Promise<FacebookLoginResult> {
    return Promise.reject('User cancelled.');
  }

  writePermissions(): Promise<FacebookLoginResult> {
    return Promise.reject('User cancelled.');
  }

  /** `linked` is the Facebook account of the user's record. */
  checkWritePermission(_linked: string): Promise<'authorized' | 'Not authorized'> {
    return Promise.resolve('Not authorized');
  }

  /** Links the Facebook account to the signed-in user. */
  async connect(): Promise<unknown> {
    return undefined;
  }

  async logout(): Promise<void> {}
}

/** "success", "dupe" (linked to another account) or any other word for a failure. */
export type ConnectResult = 'success' | 'dupe' | (string & {});

@Injectable({ providedIn: 'root' })
export class FoursquareConnectService {
  connect(): Promise<ConnectResult> {
    return Promise.resolve('error');
  }
}

@Injectable({ providedIn: 'root' })
export class TwitterConnectService {
  connect(): Promise<ConnectResult> {
    return Promise.resolve('error');
  }
}
