import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { noToasts, prependToast, removeToast } from '../../core/data/checkin-data';
import { CheckinService } from '../../core/data/checkin-service';
import { HapticService } from '../../core/phone/haptic-service';
import type { Checkin, User } from '../../core/records';
import { EventBus } from '../../navigation/events';

/**
 * Toggles the user's toast on a check-in, optimistically. The API can only toggle, so each check-in has one request at a time: taps
 * meanwhile change the wanted state, and another request follows if the server's state still differs.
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

  /** `confirmed` tracks the state that the server last reported. */
  private async send(checkin: Checkin, user: User, confirmed: Checkin): Promise<void> {
    try {
      // If the check-in was toasted on another device, the record is stale and the first request does the opposite.
      let staleResponses = 0;
      while (this.wanted.get(checkin) !== !!confirmed.toasts.auth_toast && staleResponses < 2) {
        const { auth_toast } = await this.checkinSvc.toast(checkin.checkin_id);
        if (!auth_toast === !confirmed.toasts.auth_toast) staleResponses++;
        else flip(confirmed, user);
      }
      // The record may have been reloaded while the request was pending.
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
