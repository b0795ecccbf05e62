/*
 * Tells whether the phone has a mail account and opens a draft in its composer. `compose` checks
 * neither platform nor account, so `isPossible` has to come first; the plugin is loaded on first
 * use.
 */
import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import type { OpenOptions } from 'capacitor-email-composer';

/** The phone's e-mail composer. */
@Injectable({ providedIn: 'root' })
export class Mail {
  async isPossible(): Promise<boolean> {
    if (!Capacitor.isNativePlatform()) return false;
    const { EmailComposer } = await import('capacitor-email-composer');
    return (await EmailComposer.hasAccount()).hasAccount;
  }

  async compose(mail: Pick<OpenOptions, 'to' | 'subject' | 'body' | 'isHtml'>): Promise<void> {
    const { EmailComposer } = await import('capacitor-email-composer');
    await EmailComposer.open(mail);
  }
}
