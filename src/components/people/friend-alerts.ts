import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { changeAlerts } from '../../core/data/alert-status';
import { UserService } from '../../core/data/user-service';
import { updateCopies } from '../../core/lists/copies';
import type { Id, SubscribeStatus } from '../../core/records';
import { UserSubscriptionType } from '../../core/records/models';
import { Overlays } from '../../navigation/overlays';

const TYPES = [
  { text: 'All', value: UserSubscriptionType.All, type: 'all' },
  { text: 'Nearby', value: UserSubscriptionType.Nearby, type: 'nearby' },
  { text: 'None', value: UserSubscriptionType.None, type: 'none' },
];

/** Which of a friend's check-ins the user is alerted about. */
@Injectable({ providedIn: 'root' })
export class FriendAlerts {
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly userSvc = inject(UserService);

  /**
   * Asks the user for the alert type and saves it. `status` changes at once, and reverts on failure. With `reload`, the loading overlay
   * stays until the save and that reload have finished.
   */
  async change(uid: Id, status: SubscribeStatus, reload?: () => Promise<unknown>): Promise<void> {
    const choices = TYPES.map(({ type, ...choice }) => ({ ...choice, checked: type === status.subscribe_type }));
    const type = await this.overlays.sheet('What type of alerts would you like to receive?', [...choices, { text: 'Cancel' }]);
    if (type === undefined) return;
    const save = () =>
      changeAlerts(
        status,
        type !== UserSubscriptionType.None,
        () => this.userSvc.subscribe(uid, type),
        () => updateCopies('uid', uid, { subscribe: status }),
      );
    try {
      await (reload ? this.qv.loading.during(() => save().then(reload)) : save());
    } catch (error) {
      this.qv.handleError(error, 'Could not update your subscription.');
    }
  }
}
