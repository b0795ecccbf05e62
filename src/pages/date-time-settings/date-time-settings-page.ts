/*
 * Shows the rows for choosing formats, with one preferences object that the page creates and reads
 * and the rows work on.
 */
import { Component } from '@angular/core';
import { FormatRows, formatPreferences } from '../../components/settings/format-rows';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { trackPageViews } from '../../core/phone/page-views';

/** How dates, distances and times are written. Each choice is stored at once. */
@Component({
  selector: 'page-date-time-settings',
  imports: [SETTINGS_PAGE, FormatRows],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" iosText="General" />
        <ion-title>{{ 'localization' | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <settings-section><format-rows [prefs]="prefs" /></settings-section>
    </ion-content>
  `,
})
export class DateTimeSettingsPage {
  protected readonly prefs = formatPreferences();

  constructor() {
    trackPageViews('DateTimeSettingsPage');
    // Not awaited, so the page can appear before the stored choices are read. The rows were given
    // the same object.
    void this.prefs.read();
  }
}
