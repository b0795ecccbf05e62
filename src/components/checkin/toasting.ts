import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { prependToast, removeToast } from '../../core/data/checkin-data';
import { CheckinService } from '../../core/data/checkin-service';
import { Toggles } from '../../core/data/toggles';
import { updateCopies } from '../../core/lists/copies';
import { HapticService } from '../../core/phone/haptic-service';
import type { Checkin } from '../../core/records';
import { noToasts } from '../../core/records/defaults';
import { EventBus } from '../../navigation/events';

/** Toggles the user's toast on a check-in. Every card of the check-in shows it at once. */
@Injectable({ providedIn: 'root' })
export class Toasting {
  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly hap = inject(HapticService);
  private readonly events = inject(EventBus);
  private readonly toggles = new Toggles();

  async toggle(checkin: Checkin): Promise<void> {
    this.hap.haptic();
    const user = await this.qv.getUser();
    if (!user) return this.qv.logError('Nobody is signed in who could toast.');
    const { checkin_id } = checkin;
    const show = (isToasted: boolean) => {
      const toasts = (checkin.toasts ??= noToasts());
      if (toasts.auth_toast !== isToasted) {
        toasts.auth_toast = isToasted;
        if (isToasted) prependToast(checkin, user);
        else removeToast(checkin, user.uid);
      }
      updateCopies('checkin_id', checkin_id, { toasts });
    };
    try {
      const toggle = async () => !!(await this.checkinSvc.toast(checkin_id)).auth_toast;
      if (await this.toggles.change(checkin_id, !checkin.toasts?.auth_toast, toggle, show)) this.events.publish('checkin:update', checkin);
    } catch (error) {
      this.qv.handleError(error, 'Error toasting check-in.');
    }
  }
}
