import { Injectable, inject } from '@angular/core';
import { ApiService } from '../core/api/api-service';
import { FeedbackService } from '../core/phone/feedback-service';
import { SettingsService } from '../core/settings/settings-service';
import { Choice, Overlays } from '../navigation/overlays';
import { DeviceInfo } from '../platform/device-info';
import { Platform } from '../platform/platform';

const MAX_COUNTER = 7;

/** Asks returning users how they like the app, and sends them to the app store or to a feedback e-mail. */
@Injectable({ providedIn: 'root' })
export class AppRateService {
  private readonly device = inject(DeviceInfo);
  private readonly feedbackSvc = inject(FeedbackService);
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  /** Counts an app start. The prompt shows only when it is `allowed` and the user has checked in before. */
  async promptRating(allowed: boolean): Promise<void> {
    const svc = this.settingsSvc;
    try {
      if (await svc.local(svc.DISABLE_APP_RATE)) return;
      const count = await svc.local(svc.APP_RATE_COUNTER);
      if (count < MAX_COUNTER || !allowed) await svc.local(svc.APP_RATE_COUNTER, count + 1);
      else if (await svc.local(svc.HAS_CHECKED_IN_BEFORE)) await this.ask();
    } catch (error) {
      this.qv.logError(error);
    }
  }

  private async ask(): Promise<void> {
    this.qv.trackEventView('promptRatingShown');
    const { APP_RATE_OPEN } = this.settingsSvc;
    // This flag disables the back button while the prompt is open.
    await this.settingsSvc.local(APP_RATE_OPEN, true);
    const answer = await this.runDialogs().finally(() => this.settingsSvc.local(APP_RATE_OPEN, false));
    // If a link dismissed the prompt, it was not answered and may show again.
    await this.settingsSvc.local(this.settingsSvc.DISABLE_APP_RATE, !!answer && answer !== 'ratingRateLater');
    if (answer === 'ratingRateNow') return this.openStore();
    await this.settingsSvc.local(this.settingsSvc.APP_RATE_COUNTER, 0);
    if (answer === 'ratingFeedbackYes') await this.writeToUs();
  }

  private async runDialogs(): Promise<string | undefined> {
    const enjoyment = await this.choose('Enjoying Quorvel?', 'Have you been enjoying your experience with the app?', [
      { text: 'Not Really', value: 'ratingEnjoyingNo' },
      { text: 'Yes, I am', value: 'ratingEnjoyingYes' },
    ]);
    return enjoyment && (enjoyment === 'ratingEnjoyingYes' ? this.askToRate() : this.askForFeedback());
  }

  private askForFeedback(): Promise<string | undefined> {
    return this.choose('Have Some Feedback?', 'Please take a moment to let us know how we can improve your Quorvel experience.', [
      { text: 'No, Thanks', value: 'ratingFeedbackNo' },
      { text: 'Okay!', value: 'ratingFeedbackYes' },
    ]);
  }

  private askToRate(): Promise<string | undefined> {
    return this.choose('Rate Quorvel!', 'Please take a moment to rate Quorvel on the App Store.', [
      { text: 'No, Thanks', value: 'ratingRateNo' },
      { text: 'Maybe Later', value: 'ratingRateLater' },
      { text: 'Rate Now', value: 'ratingRateNow' },
    ]);
  }

  /** The value of each choice is the name of its analytics event. */
  private async choose(header: string, message: string, choices: Choice<string>[]): Promise<string | undefined> {
    const answer = await this.overlays.alert({ header, message, choices, backdropDismiss: false });
    if (answer) this.qv.trackEventView(answer.value);
    return answer?.value;
  }

  private async openStore(): Promise<void> {
    if (this.platform.isDevice) await this.settingsSvc.local(this.settingsSvc.LAST_RATED_VERSION, (await this.device.app()).build);
    await this.feedbackSvc.openStore();
  }

  private writeToUs(): Promise<void> {
    return this.feedbackSvc.writeMail(
      ({ model, system, osVersion }) =>
        `${'<br/>'.repeat(5)}-----<br/>Device: ${model}<br/>${system} Version: ${osVersion}<br/>App Version: ${this.qv.appVersion} (via Rating Widget)`,
    );
  }
}
