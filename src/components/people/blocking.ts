import { Injectable, inject } from '@angular/core';
import { ApiResponse } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import type { OnFailure } from '../../core/api/failures';
import { UserService } from '../../core/data/user-service';
import type { Id } from '../../core/records';
import { EventBus } from '../../navigation/events';

const BLOCK_QUESTION =
  'Are you sure you want to block this user? This user will not be able to see your activity while logged into the app or website.';
const UNBLOCK_QUESTION = 'Are you sure you want to un-block this user? You will need to re-friend them to interact with their content.';

/**
 * Blocks and un-blocks users. The API can only toggle, so a button on an outdated page would do the opposite of what it says: every page
 * that offers one reloads on "user:block".
 */
@Injectable({ providedIn: 'root' })
export class Blocking {
  private readonly events = inject(EventBus);
  private readonly qv = inject(ApiService);
  private readonly userSvc = inject(UserService);

  /** Asks the user first. `title` heads the question, `failure` the error alert. */
  async toggle(uid: Id, { isBlocked, title, failure }: { isBlocked: boolean; title: string; failure: string }): Promise<void> {
    const question = isBlocked ? UNBLOCK_QUESTION : BLOCK_QUESTION;
    if (!(await this.qv.confirm(title, question))) return;
    const isDone = await this.qv.attempt(() => this.userSvc.blockUser(uid, isBlocked).then(() => true), this.alertTitled(failure));
    // Also after a failure: the request may have reached the server.
    this.events.publish('user:block', { uid, hasFailed: !isDone });
  }

  /** Errors about blocks have their sentence as the alert's title. */
  alertTitled(title: string): OnFailure {
    return error => {
      this.qv.logError(error);
      void this.qv.displayError(error instanceof ApiResponse ? error.meta.error_detail : undefined, title);
    };
  }
}
