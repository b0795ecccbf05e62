import { Injectable, inject } from '@angular/core';
import { DeviceInfo } from '../../platform/device-info';
import { Mail } from '../../platform/mail';
import { Platform } from '../../platform/platform';
import { ApiService } from '../api/api-service';
import { buildSettings } from '../build-settings';

export const NOT_ON_WEB = 'This action is not supported on the web.';

interface PhoneFacts {
  model: string;
  system: string;
  osVersion: string;
}

/** The two ways to tell the makers what one thinks of the app: a review in the store, or an e-mail. */
@Injectable({ providedIn: 'root' })
export class FeedbackService {
  private readonly device = inject(DeviceInfo);
  private readonly mail = inject(Mail);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);

  openStore(): Promise<void> {
    const { appStore, appStoreId, playStore, androidPackage } = buildSettings;
    return this.qv.visitURL(
      this.platform.isIos
        ? `${appStore}/us/app/apple-store/id${appStoreId}?mt=8&action=write-review`
        : `${playStore}/store/apps/details?id=${androidPackage}`,
    );
  }

  /** Opens the e-mail composer with an HTML body, or tells the user why it cannot. */
  async writeMail(body: (phone: PhoneFacts) => string): Promise<void> {
    if (!this.platform.isDevice) return this.qv.displayError(NOT_ON_WEB);
    try {
      if (!(await this.mail.isPossible()))
        return await this.qv.displayError(
          'You do not currently have any Email Accounts installed on this phone. Please enable an Email Account to send us feedback.',
        );
      const system = this.device.platformName();
      const [model, osVersion] = await Promise.all([this.device.model(), this.device.osVersion()]);
      await this.mail.compose({
        to: [buildSettings.feedbackAddress],
        subject: `Quorvel ${system} App - Feedback`,
        body: body({ model, system, osVersion }),
        isHtml: true,
      });
    } catch (error) {
      this.qv.logError(error);
      await this.qv.displayError('We were unable to send this email. Please try again.');
    }
  }
}
