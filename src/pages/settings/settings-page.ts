/*
 * Shows the top menu of the settings, whose rows push other pages, open web links or hand over to
 * the feedback service. On a device it also looks up the app version, build number and device id
 * when the page is created. These fill the small print at the bottom, and the version and build go
 * into the feedback mail as well. In a browser the lookups are skipped and the small print stays
 * hidden.
 */
import { Component, ViewEncapsulation, inject } from '@angular/core';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { ApiService } from '../../core/api/api-service';
import { report } from '../../core/api/report';
import { buildSettings } from '../../core/build-settings';
import { FeedbackService, NOT_ON_WEB } from '../../core/phone/feedback-service';
import { trackPageViews } from '../../core/phone/page-views';
import { PageStack } from '../../navigation/page-stack';
import { DeviceInfo } from '../../platform/device-info';
import { Platform } from '../../platform/platform';

/** The root of the account and settings pages. */
@Component({
  selector: 'page-settings',
  imports: [SETTINGS_PAGE],
  styleUrl: './settings-page.css',
  encapsulation: ViewEncapsulation.None,
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" iosText="Profile" />
        <ion-title>Settings</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <settings-section>
        <button link-row detail="Profile, Privacy, Social" (click)="stack.push('AccountPage')">Account</button>
        <button link-row detail="Push Notifications, Email, Sound" (click)="stack.push('NotificationSettingsPage')">Notifications</button>
        <button link-row detail="Date and Time, Location, Camera" (click)="stack.push('GeneralSettingsPage')">General</button>
      </settings-section>
      <settings-section>
        <button link-row (click)="stack.push('HelpPage')">Help</button>
        <button link-row (click)="viewFeedback()">Feedback</button>
        <button link-row (click)="qv.visitURL(links.newsSite)">Product Updates</button>
        <button link-row (click)="qv.visitURL(links.shop)">Store</button>
        <button link-row (click)="qv.visitURL(links.blog)">Blog</button>
        <button link-row (click)="stack.push('FollowUsPage')">Follow Us</button>
        <button link-row (click)="rateUs()">Rate Us</button>
      </settings-section>
      @if (quorvelVersion || deviceId) {
        <settings-section class="smallprint s2">
          @if (quorvelVersion) {
            <p>
              Quorvel Version: {{ quorvelVersion }} (<b>{{ quorvelBuildNumber }}</b
              >)
            </p>
          }
          @if (deviceId) {
            <p>
              Device ID: <b>{{ deviceId }}</b>
            </p>
          }
        </settings-section>
      }
    </ion-content>
  `,
})
export class SettingsPage {
  protected readonly qv = inject(ApiService);
  protected readonly stack = inject(PageStack);
  private readonly device = inject(DeviceInfo);
  private readonly feedbackSvc = inject(FeedbackService);
  private readonly platform = inject(Platform);

  /**
   * Exposed as a field because a template can reach only members of its component, not imported
   * constants.
   */
  protected readonly links = buildSettings;
  /**
   * Empty means not known. The template tests this field and deviceId for emptiness, so the small
   * print appears as soon as either one arrives, and each paragraph only with its own value.
   */
  protected quorvelVersion = '';
  protected quorvelBuildNumber = '';
  protected deviceId = '';

  constructor() {
    trackPageViews('SettingsPage');
    // Not awaited: the menu can be used at once while the values are still being fetched.
    if (this.platform.isDevice) this.load();
  }

  protected viewFeedback(): Promise<void> {
    // A line break in the mail source followed by 23 spaces. HTML folds such white space into one
    // space, so the breaks that the reader sees come from the br tags.
    const newLine = '\n' + ' '.repeat(23);
    // The service calls this function with the device details and gets the mail text back. The
    // text starts with five br tags and a dashed line, which leaves room above the details.
    // Version and build are read when the function runs, not when the page opens.
    return this.feedbackSvc.writeMail(({ model, system, osVersion }) =>
      [
        `${'<br />'.repeat(5)}-----<br />`,
        `Device: ${model} <br />${system} Version: ${osVersion}<br />`,
        `App Version: ${this.quorvelVersion} (${this.quorvelBuildNumber})`,
      ].join(newLine),
    );
  }

  protected rateUs(): Promise<void> {
    // Both branches return a promise, so the caller need not know whether the store was opened or
    // the message for browsers was shown.
    return this.platform.isDevice ? this.feedbackSvc.openStore() : this.qv.displayError(NOT_ON_WEB);
  }

  private load(): void {
    // The two lookups run side by side and fail separately: an error goes to report and leaves
    // only its own fields empty, so a missing id does not hide the version.
    this.device.id().then(id => (this.deviceId = id), report);
    this.device.app().then(({ version, build }) => {
      // Version and build come from one answer and are set together; the template tests only the
      // version before it shows both.
      this.quorvelVersion = version;
      this.quorvelBuildNumber = build;
    }, report);
  }
}
