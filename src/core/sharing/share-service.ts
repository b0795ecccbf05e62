/*
 * Builds the texts and pages for a check-in or a badge, asks on an action sheet where they should
 * go, and runs the chosen target. The targets are closures made beforehand, so `choose` just calls
 * what the sheet resolves to. Web targets pass through `open`, which tracks an event and then
 * visits the page; Instagram gets a downloaded picture through the system's share sheet, with the
 * text on the clipboard. The link and text methods skip the action sheet and go straight to the
 * system's share once `canShare` has agreed.
 */
import { Injectable, inject } from '@angular/core';
import { Overlays } from '../../navigation/overlays';
import { Apps } from '../../platform/apps';
import { Clipboard } from '../../platform/clipboard';
import { Files } from '../../platform/files';
import { Platform } from '../../platform/platform';
import { Share } from '../../platform/share';
import { ApiService } from '../api/api-service';
import { buildSettings } from '../build-settings';
import { UserService } from '../data/user-service';
import { ToastService } from '../phone/toast-service';
import { Badge, Checkin, Flag, Id, UserSettings } from '../records';
import { SettingsService } from '../settings/settings-service';
import { ShareTexts, badgeShareTexts, shareTexts } from './share-texts';

/** Shares the user's own check-ins and badges to outside services. */
@Injectable({ providedIn: 'root' })
export class ShareService {
  private readonly qv = inject(ApiService);
  private readonly userSvc = inject(UserService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly toastSvc = inject(ToastService);
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly apps = inject(Apps);
  private readonly clipboard = inject(Clipboard);
  private readonly files = inject(Files);
  private readonly systemShare = inject(Share);

  /** Opens an action sheet with the share targets. */
  async share(checkin: Checkin): Promise<void> {
    const texts = shareTexts(checkin, buildSettings);
    // Undefined for a check-in without media, which leaves Instagram off the sheet below.
    const photo = checkin.media.items[0]?.photo.photo_img_og;
    const targets = [
      { text: 'Twitter', value: () => this.open(texts.tweetPage, 'shareTwitterCheckin') },
      { text: 'Facebook', value: () => this.shareToFacebook(texts) },
      { text: 'Google+', value: () => this.open(texts.googlePlusPage, this.platform.isAndroid ? 'shareGooglePlusCheckin' : '') },
    ];
    // Instagram needs a picture file and an installed app, so it is offered on a device with a
    // photo at hand and nowhere else.
    if (photo && this.platform.isDevice) {
      const share = () => this.shareToInstagram({ picture: photo, file: 'shared-checkin.jpg' }, texts.instagram, 'shareInstagramCheckin');
      targets.push({ text: 'Instagram', value: share });
    }
    await this.choose(targets);
  }

  /** The same for a badge that the user has earned. */
  async shareBadge(badge: Badge): Promise<void> {
    const texts = badgeShareTexts(badge, buildSettings);
    const targets = [
      { text: 'Twitter', value: () => this.open(texts.tweetPage, 'shareTwitterBadge') },
      { text: 'Facebook', value: () => this.open(texts.facebookPage, 'shareFacebookBadge') },
    ];
    // A badge may come without media; the other two targets still work then.
    const picture = badge.media?.badge_image_lg;
    if (picture && this.platform.isDevice) {
      const share = () => this.shareToInstagram({ picture, file: 'shared-badge.png' }, texts.instagram, 'shareInstagramBadge');
      targets.push({ text: 'Instagram', value: share });
    }
    await this.choose(targets);
  }

  /** Shares a page of the web site by its short URL, on phones. Rejects on a failure, unless `sheetFailure` tells of it. */
  async shareLink(text: string, page: string, dialogTitle: string, sheetFailure?: string, listId?: Id): Promise<void> {
    if (!this.canShare()) return;
    // This request stands outside the `catch` below: if shortening fails, the caller gets the
    // rejection even when `sheetFailure` is given.
    const { domain, data } = await this.qv.shortenUrl(page, listId);
    await this.systemShare.share({ title: text, text, url: `${domain}/${data.tag}`, dialogTitle }).catch(error => {
      if (!sheetFailure) throw error;
      this.qv.handleError(error, sheetFailure);
    });
  }

  /** The same by its full URL, and without a subject. */
  async shareFullLink(text: string, url: string): Promise<void> {
    if (this.canShare()) await this.systemShare.share({ text, url });
  }

  /** Shares a text that contains its link. */
  async shareText(text: string): Promise<void> {
    if (this.canShare()) await this.systemShare.share({ text });
  }

  /** Handles the link with which the Facebook app returns to this one. */
  parseSocial(url: string, checkinId: Id): void {
    const postId = new URLSearchParams(url.split(/[?#]/)[1]).get('post_id') ?? undefined;
    // Not awaited: the toast appears at once, and a failed tracking call is logged without telling
    // the user.
    this.userSvc.trackFacebookShare(checkinId, postId).catch(error => this.qv.logError(error));
    this.toastSvc.toast('Your check-in has been shared to Facebook!');
  }

  /** Tells the user if the answer is no. */
  private canShare(): boolean {
    // The message is shown here, so callers just stop on `false` and must not report it a second
    // time.
    if (!this.platform.isDevice) this.qv.handleError(undefined, 'Unable to access this feature via the web');
    return this.platform.isDevice;
  }

  private async choose(targets: { text: string; value: () => Promise<void> }[]): Promise<void> {
    // "Cancel" is added last and has no `value`, so choosing it leaves nothing to call and the
    // share ends quietly.
    const target = await this.overlays.sheet('Where would you like to share?', [...targets, { text: 'Cancel' }]);
    await target?.();
  }

  private open(page: string, event: string): Promise<void> {
    // An empty event name means that the visit is not tracked, as with Google+ on platforms other
    // than Android.
    if (event) this.qv.trackEventView(event);
    return this.qv.visitURL(page);
  }

  private async shareToFacebook({ facebookPage }: ShareTexts): Promise<void> {
    await this.qv.attempt(async () => {
      // The settings are fetched anew for each share, before the page opens, so a change of
      // privacy counts at the next attempt. A private account gets the explanation in place of the
      // page, and no event is tracked.
      if (isPrivate(await this.userSvc.settings())) {
        await this.qv.displayInfo(
          'Your account is private on Quorvel, and you are unable to share on Facebook. To enable sharing to Facebook, please make your account public.',
        );
      } else await this.open(facebookPage, 'shareFacebookCheckinV2');
    }, 'We had a problem sharing your check-in to Facebook. Please try again.');
  }

  private async shareToInstagram({ picture, file: name }: { picture: string; file: string }, text: string, event: string): Promise<void> {
    // Tracked before the check for the app, so the event counts attempts, including those that end
    // because Instagram is not installed.
    this.qv.trackEventView(event);
    // iOS is asked by URL scheme, Android by package name; the two are not interchangeable.
    if (!(await this.apps.isInstalled(this.platform.isIos ? 'instagram://' : 'com.instagram.android'))) {
      this.qv.handleError(undefined, 'We could not find Instagram on your device. You must have Instagram installed to share.');
      return;
    }
    // Must be awaited before the share sheet opens, or the two would compete for the screen. It
    // handles its own errors, so a failure in there does not stop the share.
    await this.explainClipboard();
    try {
      await this.clipboard.copy(text);
      // The loading sign covers the download alone and is gone before the share sheet comes up.
      // The file is saved under the fixed name that the caller chose, "shared-checkin.jpg" or
      // "shared-badge.png".
      const file = await this.qv.loading.during(() => this.files.download(picture, name));
      await this.systemShare.share({ files: [file] });
    } catch (error) {
      this.qv.handleError(error, 'We had a problem sharing your photo to Instagram. Do you have Instagram installed?');
    }
  }

  /** Instagram accepts no text with a photo, so the text goes to the clipboard. */
  private async explainClipboard(): Promise<void> {
    const { SHARE_INSTAGRAM_WARNING } = this.settingsSvc;
    try {
      // A stored flag means that the user has seen the explanation on an earlier share.
      if (await this.settingsSvc.local(SHARE_INSTAGRAM_WARNING)) return;
      await this.overlays.alert({
        header: 'Share to Instagram',
        message:
          'Your check-in comment has been copied to your clipboard. After Instagram is opened, you can paste the text into the comment box.',
        choices: [{ text: 'OK' }],
      });
      // Stored after the alert has been awaited, so if showing it fails, the explanation comes
      // again next time.
      await this.settingsSvc.local(SHARE_INSTAGRAM_WARNING, true);
    } catch (error) {
      this.qv.logError(error);
    }
  }
}

/** Older servers name the flag without "is". */
function isPrivate(settings: UserSettings & { private?: boolean | Flag }): boolean {
  // One truthy flag is enough, under either name; if both are missing, the account counts as
  // public.
  return !!(settings.is_private || settings.private);
}
