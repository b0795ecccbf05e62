import { Injectable } from '@angular/core';

export interface PushPayload {
  pushType: string;
  /** The id of the thing to open, or a web address for the type "badgenotice". */
  action_id: string;
  /** Missing or "0": nothing to store. */
  push_id?: string;
}

export interface PushMessage {
  title?: string;
  additionalData: Partial<PushPayload> & {
    /** The message came while the app was in front; otherwise the user opened it. */
    foreground: boolean;
    /** Where iOS may put the payload. */
    extras?: PushPayload;
  };
}

export type PushSwitch = 'push_toast' | 'push_comment' | 'push_friends' | 'push_badges';

/** Connects the app to push notifications and installs its home-screen entries. */
@Injectable({ providedIn: 'root' })
export class PushService {
  /** Publishes "push:complete" at the end when `notifyWhenDone` is set. */
  async initPush(_notifyWhenDone = false): Promise<void> {}

  handlePushAlert(_message: PushMessage): void {}

  updatePushSetting(_udid: string, _fields: Partial<Record<PushSwitch, '1' | '0'>>): Promise<unknown> {
    return Promise.resolve({});
  }

  /** Takes the device off the server's list. */
  deactivate(_udid: string): Promise<unknown> {
    return Promise.resolve({});
  }

  sendSimpleToast(_text: string): void {}

  async initAppShortcuts(): Promise<void> {}

  async init3DTouch(): Promise<void> {}
}
