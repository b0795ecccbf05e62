import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { withQuery } from '../../core/api/paths';
import { CheckinService } from '../../core/data/checkin-service';
import { siteUrl } from '../../core/links/site-url';
import type { Checkin } from '../../core/records';
import { ShareService } from '../../core/sharing/share-service';
import { injectClosePage } from '../../navigation/close-page';
import { EventBus } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';

const QUESTION = 'What would you like to do?';

/** The action sheets of a check-in. They resolve with whether it has changed on the server. */
@Injectable()
export class CheckinActions {
  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly shareSvc = inject(ShareService);
  private readonly events = inject(EventBus);
  private readonly overlays = inject(Overlays);
  private readonly closePage = injectClosePage();

  async chooseAsAuthor(checkin: Checkin): Promise<boolean> {
    const action = await this.overlays.sheet(QUESTION, [
      { text: 'Edit', value: async () => !!(await this.overlays.modal('CheckinPage', { checkin })) },
      { text: 'Share', value: () => this.shareSvc.share(checkin).then(() => false) },
      { text: 'Cancel' },
    ]);
    return (await action?.()) ?? false;
  }

  async chooseAsVisitor(checkin: Checkin): Promise<boolean> {
    const user = await this.qv.getUser();
    const isTagged = !!user && !!(checkin as Partial<Checkin>).friend_tags?.items.some(tag => tag.user.uid === user.uid);
    const action = await this.overlays.sheet(QUESTION, [
      { text: 'Flag Check-in', value: () => this.flag(checkin).then(() => false) },
      ...(isTagged ? [{ text: 'Remove Friend Tag', value: () => this.removeFriendTag(checkin) }] : []),
      { text: 'Cancel' },
    ]);
    return (await action?.()) ?? false;
  }

  /** Deletes the check-in, then leaves the page. */
  async remove(checkin: Checkin): Promise<void> {
    const isSure = await this.qv.confirmDelete(
      'Delete Check-in',
      'Are you sure you want to delete this check-in? You will lose all badges associated with this check-in. There is no going back!',
    );
    if (!isSure || !(await this.request(() => this.checkinSvc.remove(checkin), 'Could not delete check-in.'))) return;
    this.events.publish('feed:delete', checkin);
    await this.closePage();
  }

  private async removeFriendTag(checkin: Checkin): Promise<boolean> {
    const isSure = await this.qv.confirmDelete(
      'Delete Friend Tag',
      'Are you sure you want to delete this tag? There is no going back! The owner of the check-in will not be notified.',
    );
    return isSure && this.request(() => this.checkinSvc.removeFriendTag(checkin.checkin_id), 'Could not delete friend tag.');
  }

  /** The web site asks for the reasons. */
  private async flag({ checkin_id }: Checkin): Promise<void> {
    try {
      const access_token = await this.qv.getAccessToken();
      await this.qv.visitURL(withQuery(siteUrl('/checkin/flag', checkin_id), { access_token }));
    } catch (error) {
      this.qv.logError(error);
    }
  }

  private async request(send: () => Promise<unknown>, failure: string): Promise<boolean> {
    return !!(await this.qv.attempt(() => send().then(() => true), failure));
  }
}
