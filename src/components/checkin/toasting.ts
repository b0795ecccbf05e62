import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { noToasts, prependToast, removeToast } from '../../core/data/checkin-data';
import { CheckinService } from '../../core/data/checkin-service';
import { HapticService } from '../../core/phone/haptic-service';
import type { Checkin, User } from '../../core/records';
import { EventBus } from '../../navigation/events';

/**
 * Gives the user's toast to a check-in or takes it back, on screen at once. The server only knows how to toggle, so that each
 * check-in has one request at a time: taps meanwhile change what is wanted, and the next request is sent if it still differs.
 */
@Injectable({ providedIn: 'root' })
export class Toasting {
  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly hap = inject(HapticService);
  private readonly events = inject(EventBus);
  private readonly wanted = new Map<Checkin, boolean>();

  async toggle(checkin: Checkin): Promise<void> {
    this.hap.haptic();
    const user = await this.qv.getUser();
    if (!user) return this.qv.logError('Nobody is signed in who could toast.');
    checkin.toasts ??= noToasts();
    const confirmed = structuredClone(checkin.toasts);
    const isSending = this.wanted.has(checkin);
    flip(checkin, user);
    this.wanted.set(checkin, checkin.toasts.auth_toast);
    if (!isSending) await this.send(checkin, user, { ...checkin, toasts: confirmed });
  }

  /** `confirmed` follows what the server has answered. */
  private async send(checkin: Checkin, user: User, confirmed: Checkin): Promise<void> {
    try {
      // A record is out of date when the check-in was toasted elsewhere, and the first request then does the opposite.
      let surprises = 0;
      while (this.wanted.get(checkin) !== !!confirmed.toasts.auth_toast && surprises < 2) {
        const { auth_toast } = await this.checkinSvc.toast(checkin.checkin_id);
        if (!auth_toast === !confirmed.toasts.auth_toast) surprises++;
        else flip(confirmed, user);
      }
      // The record may have been read again while the request was on its way.
      if (checkin.toasts.auth_toast !== confirmed.toasts.auth_toast) flip(checkin, user);
      this.events.publish('checkin:update', checkin);
    } catch (error) {
      checkin.toasts = confirmed.toasts;
      this.qv.handleError(error, 'Error toasting checkin.');
    } finally {
      this.wanted.delete(checkin);
    }
  }
}

function flip(checkin: Checkin, user: User): void {
  checkin.toasts.auth_toast = !checkin.toasts.auth_toast;
  if (checkin.toasts.auth_toast) prependToast(checkin, user);
  else removeToast(checkin, user.uid);
}
