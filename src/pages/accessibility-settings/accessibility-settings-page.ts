/*
 * Shows a single switch bound to one phone preference. The constructor reports the page view and
 * starts loading the preference. The switch reads its state from `prefs` and hands each change
 * straight back to it, so the page has no save step.
 */
import { Component } from '@angular/core';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { trackPageViews } from '../../core/phone/page-views';
import { PhonePreferences } from '../../core/settings/phone-preferences';

/** Whether the check-in form offers its rating selector for Android's screen reader. */
@Component({
  selector: 'page-accessibility-settings',
  imports: [SETTINGS_PAGE],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" iosText="General" />
        <ion-title>{{ 'accessibility' | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <settings-section [heading]="'accessibility_options' | translate" [text]="'accessibility_explainer' | translate">
        <switch-row [checked]="prefs.values.defaultAndroidScreenReader" (checkedChange)="prefs.save('defaultAndroidScreenReader', $event)">
          {{ 'accessibility_rating' | translate }}
        </switch-row>
      </settings-section>
    </ion-content>
  `,
})
export class AccessibilitySettingsPage {
  /**
   * Maps the name that the template reads and saves under to the preference's key. The template
   * has to use the left-hand name in both places.
   */
  protected readonly prefs = new PhonePreferences(keys => ({ defaultAndroidScreenReader: keys.ENABLE_ANDROID_PHONE_MOBILITY }));

  constructor() {
    trackPageViews('AccessibilitySettingsPage');
    // Not awaited, as a constructor cannot wait: the page may be drawn before the value has
    // arrived.
    void this.prefs.load();
  }
}
