import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { CheckinData, countedIn } from '../../core/data/checkin-data';
import { CheckinService } from '../../core/data/checkin-service';
import { updateCopies } from '../../core/lists/copies';
import { updateStatistics } from '../../core/lists/statistics';
import { HapticService } from '../../core/phone/haptic-service';
import { ToastService } from '../../core/phone/toast-service';
import { PhotoUploadService } from '../../core/photos/photo-upload-service';
import type { Checkin, NewCheckin } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { EventBus } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';
import type { PageStack } from '../../navigation/page-stack';
import { PhotoUploads } from './photo-uploads';

/** A check-in waits no longer than this for what is still being loaded. */
const MAX_WAIT_MS = 5000;

/** Posts new check-ins, and does the follow-up work after their form has closed. */
@Injectable({ providedIn: 'root' })
export class CheckinFinish {
  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly photoUploadSvc = inject(PhotoUploadService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly toastSvc = inject(ToastService);
  private readonly hap = inject(HapticService);
  private readonly events = inject(EventBus);
  private readonly overlays = inject(Overlays);
  private readonly uploads = inject(PhotoUploads);
  /** A form can still be tapped while it animates out: this prevents posting it twice. */
  private readonly posted = new WeakSet<CheckinData>();

  /**
   * Closes the modal of `stack` when the server has the check-in. When it refuses, the user is told why and the form stays. `missing` fills
   * in what the form has not loaded yet, such as the rating that the user gave the beer before.
   */
  async post(data: CheckinData, stack: PageStack, missing?: Promise<unknown>): Promise<void> {
    if (this.posted.has(data)) return;
    this.posted.add(data);
    this.hap.haptic();
    const accepted = await this.qv.attempt(
      async () => {
        if (missing) await Promise.race([missing, new Promise(done => setTimeout(done, MAX_WAIT_MS))]);
        return this.send(data, stack);
      },
      error => {
        this.hap.hapticError();
        this.posted.delete(data);
        this.qv.handleError(error, 'Could not create check-in.');
      },
    );
    if (!accepted) return;
    await accepted.closing;
    this.hap.hapticSuccess();
    this.settingsSvc.local(this.settingsSvc.HAS_CHECKED_IN_BEFORE, true).catch(error => this.qv.logError(error));
    void this.showOutcome(accepted.checkin, data.is_reco).then(async () => {
      if (!(await accepted.isPhotoSent)) await this.uploads.tellFailure();
    });
  }

  /** Reloads an edited check-in and publishes it. `before` is the record without the edit. A failure is only logged. */
  async announceEdit(before: Checkin): Promise<Checkin | undefined> {
    const { checkin_id } = before;
    const former = countedIn(before);
    try {
      const checkin = await this.checkinSvc.view(checkin_id, true);
      const { bid, auth_rating } = checkin.beer;
      // A notification names the check-in too, and has a time of its own.
      updateCopies('checkin_id', checkin_id, { ...checkin, created_at: undefined });
      updateCopies('bid', bid, { has_had: true, auth_rating });
      updateStatistics(former, countedIn(checkin));
      if (bid !== former.bid) {
        void this.checkinSvc.updateBeerList(bid);
        void this.checkinSvc.recheckBeer(former.bid);
      }
      this.events.publish('checkin:update', checkin);
      return checkin;
    } catch (error) {
      return void this.qv.logError(error);
    }
  }

  /** Does not wait for the modal to close, so that it leaves together with the loading overlay. */
  private async send(data: CheckinData, stack: PageStack) {
    const checkin = await this.checkinSvc.add(data);
    // The check-in exists now: nothing below may throw, or a retry would make a second one.
    void this.checkinSvc.updateBeerList(data.bid!);
    const { checkin_id } = checkin;
    const isPhotoSent = !data.is_photo || (!!checkin_id && this.uploads.send(checkin, data.photo_data!));
    if (checkin_id) this.photoUploadSvc.push(checkin);
    return { checkin, isPhotoSent, closing: stack.closeModal() };
  }

  /** Shows the cards for what was earned, if any, then the success message. Behind them the app navigates to the new check-in. */
  private async showOutcome(checkin: NewCheckin, isReco: 0 | 1): Promise<void> {
    const earned = [checkin.badges, checkin.promotions, checkin.list_remove_options];
    const keepsPlace = await this.settingsSvc.local(this.settingsSvc.DEFAULT_CHECKIN_PLACEHOLDER).catch(error => {
      this.qv.logError(error);
      return true;
    });
    // The form may have been opened from a page in a modal, which would cover the feed.
    if (!keepsPlace) await this.overlays.closeModals();
    // After the cards Ionic would return the focus to where the check-in began, and scroll the feed there, past the new check-in.
    (document.activeElement as HTMLElement | null)?.blur();
    if (earned.some(list => list?.items?.length))
      await this.overlays.modal('CheersPage', { checkin }, { whenShown: () => void this.announce(checkin, isReco, keepsPlace) });
    else await this.announce(checkin, isReco, keepsPlace);
    this.toastSvc.toast(successMessage(checkin), 7000);
  }

  private async announce({ beer }: Checkin, is_reco: 0 | 1, keepsPlace: boolean): Promise<void> {
    const arrival = keepsPlace ? undefined : this.goToFeed();
    this.events.publish('discover:reload', { beer, is_reco });
    await arrival;
  }

  /** Resolves once the feed is shown: an earlier toast would be dismissed along with the closing pages. */
  private goToFeed(): Promise<void> {
    return new Promise(arrived => {
      const end = this.events.subscribe('feed:new', () => {
        end();
        arrived();
      });
      this.events.publish('tab:post-checkin-reset');
    });
  }
}

function successMessage({ stats }: NewCheckin): string {
  if (!stats?.beer) return 'Success!';
  const { beer, beer_month } = stats;
  return `Success! This is your ${beer} check-in to this beer${beer === '1st' || !beer_month ? '!' : ` - ${beer_month} this month!`}`;
}
