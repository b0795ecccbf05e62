import { Component, inject } from '@angular/core';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { ApiService } from '../../core/api/api-service';
import { trackPageViews } from '../../core/phone/page-views';
import { SettingsService } from '../../core/settings/settings-service';
import { PageStack } from '../../navigation/page-stack';
import { Platform } from '../../platform/platform';

/** The menu of the preferences on this phone, and their reset. */
@Component({
  selector: 'page-general-settings',
  imports: [SETTINGS_PAGE],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>General</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <settings-section>
        <button link-row (click)="stack.push('DateTimeSettingsPage')">{{ 'localization' | translate }}</button>
        <button link-row (click)="stack.push('LocationSettingsPage')">{{ 'location' | translate }}</button>
        <button link-row (click)="stack.push('CameraSettingsPage')">{{ 'camera' | translate }}</button>
        @if (isAndroid) {
          <button link-row (click)="stack.push('AccessibilitySettingsPage')">{{ 'accessibility' | translate }}</button>
        }
        <button link-row (click)="stack.push('AdvancedSettingsPage')">{{ 'advanced' | translate }}</button>
      </settings-section>
      <settings-section>
        <button action-row (click)="resetDefaults()">Reset Settings to Default</button>
      </settings-section>
    </ion-content>
  `,
})
export class GeneralSettingsPage {
  protected readonly isAndroid = inject(Platform).isAndroid;
  protected readonly stack = inject(PageStack);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  constructor() {
    trackPageViews('GeneralSettingsPage');
  }

  protected async resetDefaults(): Promise<void> {
    const question =
      'Are you sure you want to reset app settings to their default state? This will not remove beers that you have checked-in.';
    if (!(await this.qv.confirm('Reset Settings', question))) return;
    try {
      await this.qv.loading.during(() => this.settingsSvc.clearCache());
      void this.qv.displayInfo('Settings Reset to Default', '');
    } catch (error) {
      void this.qv.displayInfo('We had a problem resetting your local settings to default. Please try again.', 'Info');
      this.qv.logError(error);
    }
  }
}
